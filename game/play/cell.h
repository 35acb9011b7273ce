#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/draw/label.h"
#include "game/play/board_model.h"

class BoardBase;
class Texture;

// One square of the board: empty or filled with its letter, perhaps with something lying on it. The
// board's model knows its letter and state.
class Cell : public Component {
public:
    int number = 0;               // In the board's list.
    bool IsHasReward5s = false;   // Its letter is on offer for a video.
    bool ShowByBee = false;       // A bee is on its way to show it.
    Ref<Label> letterText;
    Ref<Component> itemEvent;   // What is drawn for the badge.

    BoardBase& Board() const;
    const BoardCell& Data() const;
    bool IsShown() const { return Data().shown; }

    void OnCreate() override;
    void Draw(Canvas& canvas) override;
    void Begin(int number, Vec2 home, float scale);   // The board has given it its place.
    Vec2 Home() const { return home_; }
    void Fill();   // At once, as on a board that was begun before.

    // Puts something on the square and draws it. A shown square keeps the badge and draws nothing.
    void InitState(TypeCell badge);

    void ShowAnswer(float delay);    // As part of a found answer.
    void ShowHint(bool hasEffect);   // By a hint, whose letter flies in.
    void EffectHintShowDone();       // It has arrived.
    void Vibrate(Vec2 by);           // This word is known: shakes, and shines white.

    // The button that offers the letter for a video.
    void ToggleAdsInCell(bool isOffAll);
    bool OffersLetter() const;

    // The words through a filled square can be looked up.
    void OnButtonDicCanvas(float delay);   // Lifts it above a guide, and makes it shine.
    void HighLightCell();
    void OffButtonDicCanvas();
    void ShowDictionary();

private:
    void AnimateLetter(std::vector<int> completed);

    Vec2 home_;
    float filled_ = 0;   // How far the filled square has grown in the empty one.
    float flash_ = 0;    // 1 is white.
    Color color_;        // Of filled squares.
    std::shared_ptr<Texture> face_;
    std::shared_ptr<Texture> emptyFace_;
    std::shared_ptr<Texture> edge_;   // Only on dark boards.
};
