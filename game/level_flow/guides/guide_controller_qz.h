#pragma once

#include <string>
#include <vector>

#include "engine/anim/tween.h"
#include "engine/core/component.h"

class WheelLetter;

// The hand that draws a word on a wheel as a finger would. A play scene has one on its wheel; a
// dialog that explains the game puts its own among its letters.
class GuideControllerQZ : public Component {
public:
    // How it goes about it.
    struct Manner {
        float step;       // Seconds from letter to letter.
        bool showsWord;   // From the start; else line and letters come with the hand.
        int rounds;
        float pause;        // Seconds between two of them.
        bool endsByTouch;   // By any; else only when a word is begun.
    };
    static constexpr Manner kFirstWords{0.6f, true, 2, 2, false};
    static constexpr Manner kReminder{0.6f, false, 2, 2, true};
    static constexpr Manner kSlowly{1.5f, true, 1000, 6, false};   // For those who know the wheel.

    // The one on the running scene's wheel, made when it is first asked for.
    static inline Ref<GuideControllerQZ> Instance;
    static GuideControllerQZ& OnWheel();

    Ref<Component> hand;

    void Guide(std::string_view word, const Manner& manner);   // On the running scene's wheel.
    void Guide(std::vector<Ref<WheelLetter>> letters, const Manner& manner);
    void Cancel();
    bool IsDrawing() const { return !letters_.empty(); }

    // From now on it also shows the next answer when the player has been idle for so long.
    void OpenGuide(int idleSeconds, const Manner& manner = kReminder);
    void CloseGuide();
    // Idle seconds. Who wants it sooner raises it; beyond the limit it waits for the next touch.
    int time = 0;

    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;
    void Draw(Canvas& canvas) override;

private:
    void LoopTime();
    Routine DrawWord();
    void ShowWay(float way, bool showsWord);
    void Leave();

    std::vector<Ref<WheelLetter>> letters_;   // In the order of the word.
    std::vector<Vec2> line_;
    float lineAlpha_ = 0;
    int idleSeconds_ = 0;
    Manner manner_ = kReminder;   // Of the last word, or the next one.
};
