#pragma once

#include <string>
#include <vector>

#include "engine/anim/tween.h"
#include "engine/core/component.h"
#include "game/play/mode_rules.h"
#include "game/play/wheel/swipe_path.h"

// The finger on the wheel: selects letters, draws the line through them, and hands the word to the
// board on release. Lies in the wheel's centre, in the wheel's own units.
class DrawerBase : public Component {
public:
    static inline Ref<DrawerBase> current;   // Of the running scene, whatever its mode.

    bool isTouch = false;     // Input is open. Board, guides, boosters and dialogs switch it.
    bool opensSoon = false;   // A word can be drawn already, and is judged as soon as it is open.
    bool touch = false;       // The word being judged was drawn by hand, so a wrong one sounds.
    bool win = false;

    void SetSlots(const std::vector<Vec2>& places, float reach);
    bool IsOpen() const { return !Blocked(); }   // A word can be drawn.
    bool IsDragging() const { return !path_.Selected().empty(); }
    void Open();              // From now on words are judged; one may wait for it.
    void CanelEffectHint();   // The hint lamp rests from now on.

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void Draw(Canvas& canvas) override;

private:
    static const ModeRules& Rules();   // The board's.
    bool Blocked() const;
    void Follow(Vec2 finger);   // From here on.
    // The letter under a finger that hasn't moved yet answers at once, but is no word. -1: none.
    void Touched(int slot);
    void Drag();
    void Take(const SwipePath::Step& step);
    void BeginWord();
    void Release();
    void LetGo();
    void LoopingTime();

    SwipePath path_;
    bool following_ = false;   // The finger is down, and its way is known.
    bool waits_ = false;       // It has left, and its word is to be judged.
    int touched_ = -1;
    std::vector<Vec2> line_;   // As it is drawn.
    float lineAlpha_ = 0;
    Tween leaving_;        // Of the line.
    int time_ = 0;         // Idle seconds, for the hint lamp.
    bool count_ = false;   // It has already reminded once.
};
