#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/anim/tween.h"
#include "engine/core/component.h"
#include "engine/draw/label.h"
#include "engine/draw/texture.h"
#include "game/play/board_model.h"

class BoardBase;
class Picture;

// One square of the board: empty or filled with its letter, perhaps with something lying on it. The
// board's model knows its letter and state.
class Cell : public Component {
public:
    int number = 0;               // In the board's list.
    bool IsHasReward5s = false;   // Its letter is on offer for a video.
    Ref<Component> filled;        // The filled square with its letter.
    Ref<Picture> face;
    Ref<Picture> edge;   // Only on dark boards.
    Ref<Label> letterText;
    Ref<Component> itemEvent;   // What is drawn for the badge.

    BoardBase& Board() const;
    const BoardCell& Data() const;
    bool IsShown() const { return Data().shown; }

    void OnCreate() override;
    void Draw(Canvas& canvas) override;
    void Begin(int number);
    void Place(Vec2 home, float scale);   // Where the board has room for it.
    Vec2 Home() const { return home_; }
    void ChangeSpriteCell();   // Full at once, as on a board that was begun before.

    // Puts something on the square and draws it. A shown square keeps the badge and draws nothing.
    void InitState(TypeCell badge);
    Component& AddBadge(TypeCell badge, PicturePath picture = {});   // Draws it, or this instead.

    // As part of a found answer. The letter may come flying, from this place in the world.
    void ShowAnswer(float delay, std::optional<Vec2> from = {});
    void ShowHint();   // By a hint, whose letter flies in.
    // For whoever brings the letter: it counts as shown from the start, and is seen on arrival.
    // False when it was shown before.
    bool Promise();
    void EffectHintShowDone(float size = 0);   // In which it was seen, against the square's own.
    void CreateEffectStar();                   // Sparks, for letters that no word has brought.
    void VibrateCell(Vec2 by);                 // This word is known: shakes, and shines white.
    void Cheer(float delay);                   // The board is full: a light passes over it.

    // The button that offers the letter for a video.
    void ToggleAdsInCell(bool isOffAll);
    bool OffersLetter() const { return static_cast<bool>(letterOffer_); }

    // While it is empty it shines, for a guide.
    void HighLightCell(float delay);
    void OffHighLight();

    // A tap on a filled square looks its words up.
    void ShowDictionary();

    Touches TakenTouches() const override;
    void OnClick(const Pointer& pointer) override;

private:
    Tween Flash(float white, float seconds);   // There, and as long back.
    void Collect();
    void FlyIn(Vec2 from);
    void AnimateLetter(float size);   // From this one on.

    Ref<Component> letterOffer_;
    Vec2 home_;
    std::vector<int> completed_;   // Answers to be told as complete when this letter has come.
    float shine_ = 0;              // Of a guide's square.
    Tween shining_;
    Color color_;                          // Of filled squares.
    std::shared_ptr<Texture> emptyFace_;   // Null once it is full.
};
