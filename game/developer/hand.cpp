/*
 * Works out where a finger goes to draw a word, pushes touches into Input and tells what covers
 * the play. A caller takes the points of WayOf in order: Press for the first, Move for the others,
 * Release at the last. All three send kFinger, by which listeners know these touches from a
 * player's.
 */
#include "game/developer/hand.h"

#include <algorithm>

#include "engine/core/world.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/play/wheel/wheel_base.h"
#include "game/play/wheel/wheel_letter.h"
#include "game/shell/dialog_controller.h"
#include "game/ui/guides/guide_veil.h"

std::vector<Vec2> Hand::WayOf(std::string_view word, int framesALetter) {
    std::vector<Vec2> way;
    const WheelBase* wheel = WheelBase::current.Get();
    if (!wheel || wheel->Indexes().empty()) return way;
    // Adds the steps from the last point in a straight line, without that point itself: with 4
    // frames at 1/4, 1/2, 3/4 and the end. The way must not be empty.
    const auto go = [&](Vec2 to) {
        const Vec2 from = way.back();
        for (int i = 1; i <= framesALetter; ++i)
            way.push_back(
                Lerp(from, to, static_cast<float>(i) / static_cast<float>(framesALetter)));
    };
    // The slots that spell it, each used once. Some have several letters.
    for (const Ref<WheelLetter>& letter : wheel->LettersOf(word)) {
        const auto& texts = wheel->LetterTexts();
        // The wheel may be shuffled, so a letter is first found among the texts, then the slot
        // that holds its index. With indexes {1, 2, 0}, the letter at 2 sits in slot 1.
        const auto at = std::ranges::find(texts, letter) - texts.begin();
        const auto& indexes = wheel->Indexes();
        const auto slot = std::ranges::find(indexes, at) - indexes.begin();
        const Vec2 place = wheel->SlotPosition(static_cast<int>(slot));
        if (way.empty()) {
            way.push_back(place);
            // One unit aside keeps the finger moving on the first letter as long as on the others.
            // Three letters at 4 frames make 1 + 4 + 4 + 4 = 13 points.
            go(place + Vec2{1, 0});
        } else {
            go(place);
        }
    }
    return way;
}

void Hand::Press(Vec2 at) {
    Input::Push({.kind = InputEvent::Kind::Down, .position = at, .finger = kFinger});
}
void Hand::Move(Vec2 at) {
    Input::Push({.kind = InputEvent::Kind::Move, .position = at, .finger = kFinger});
}
void Hand::Release(Vec2 at) {
    Input::Push({.kind = InputEvent::Kind::Up, .position = at, .finger = kFinger});
}

// Of several the last: it is drawn over the others.
Component* Hand::Asked() {
    Component* asked = nullptr;
    for (const GuideVeil* guide : World::Current()->Root().GetInChildren<GuideVeil>())
        if (guide->IsOpen() && guide->Asked()) asked = guide->Asked();
    return asked;
}

Hand::Cover Hand::TopCover() {
    // Asked first, as nothing below an ad can be touched until it ends.
    if (AdsController::IsAdOpen()) return {.kind = Cover::Kind::Ad};
    const Component* asked = Asked();
    // A guide may explain what stands in a dialog, which can't be left until then.
    if (DialogController::instance->IsDialogShowing() && !(asked && Input::IsOpenToTouch(*asked))) {
        const Ref<Button> close = DialogController::instance->current->closeButton;
        const bool isOpen = close && Input::IsOpenToTouch(*close);
        // A close button that is missing or covered gives null, which tells the caller to use the
        // back key.
        return {.kind = Cover::Kind::Dialog, .touched = isOpen ? close.Get() : nullptr};
    }
    if (asked) return {.kind = Cover::Kind::Guide, .touched = asked};
    return {};
}
