/*
 * Clears the way for a script by asking for the top cover, putting it away and waiting, over and
 * over. AnswerGuides() goes on until a word can be drawn, LeavePrompts() until nothing or an ad
 * lies on top. Both give up after a fixed number of rounds without failing.
 */
#include "tests/stage/player.h"

#include "engine/core/screen.h"
#include "game/developer/hand.h"
#include "game/play/board_base.h"
#include "game/play/wheel/drawer_base.h"

namespace {

using Kind = Hand::Cover::Kind;

// A place to touch comes before `back`. A cover with neither is left alone, and the caller's wait
// gives it time to change.
void PutAway(Stage& stage, const Hand::Cover& cover) {
    if (cover.touched)
        stage.Touch({Screen::ToPixels(cover.touched->WorldArea().Middle())});
    else if (cover.kind == Kind::Dialog)
        stage.Do("back");
}

}   // namespace

void AnswerGuides(Stage& stage) {
    constexpr int kPatience = 30;
    for (int i = 0; i < kPatience; ++i) {
        if (!BoardBase::current) throw StageFailure("the level has been left");
        if (BoardBase::current->LevelComplete()) return;
        const Hand::Cover cover = Hand::TopCover();
        // No cover isn't enough: the wheel must be open too, else the loop waits on.
        if (cover.kind == Kind::None && DrawerBase::current->IsOpen()) return;
        PutAway(stage, cover);
        stage.Wait(0.5f);
    }
}

void LeavePrompts(Stage& stage) {
    constexpr int kMost = 5;
    for (int i = 0; i < kMost; ++i) {
        const Hand::Cover cover = Hand::TopCover();
        if (cover.kind == Kind::None || cover.kind == Kind::Ad) return;
        // The guide isn't obeyed here, as PutAway() would do by touching its place.
        if (cover.kind == Kind::Guide)
            stage.Touch({Screen::ToPixels({0, 0})});
        else
            PutAway(stage, cover);
        stage.Wait(0.8f);
    }
}
