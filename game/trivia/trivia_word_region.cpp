#include "game/trivia/trivia_word_region.h"

#include <algorithm>
#include <numeric>

#include "engine/core/letters.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "game/play/wheel/ring_words.h"
#include "game/play/wheel/wheel_base.h"
#include "game/state/prefs_progress.h"
#include "game/trivia/trivia_main_controller.h"

SCENE_CLASS(TriviaWordRegion, BoardBase)

namespace {

constexpr float kFromTop = 430;          // Of the squares' middle, below the question.
constexpr float kShareOfTaller = 0.5f;   // So much of a taller screen's height comes above them,
constexpr float kShareOfLower = 0.33f;   // and so much of what a lower one lacks goes there.

}   // namespace

void TriviaWordRegion::OnCreate() {
    BoardBase::OnCreate();
    instance = this;
}

void TriviaWordRegion::FitToScreen() {
    BoardBase::FitToScreen();
    const float height = Screen::Free().y;
    const float more = height - Screen::kReference.y;
    position.y = height / 2 - kFromTop - (more > 0 ? kShareOfTaller : kShareOfLower) * more;
}

void TriviaWordRegion::TimeIsUp() {
    levelComplete_ = true;
}

// Mixed anew for each question, but never so that the answer can be read round the wheel.
std::vector<int> TriviaWordRegion::StoredOrder() const {
    std::vector<int> order(Letters::Length(level_.word));
    std::iota(order.begin(), order.end(), 0);
    const std::vector<std::string> letters = Letters::Split(level_.word);
    const auto spells = [&letters](const std::vector<int>& slots) {
        return std::ranges::equal(slots, letters, {},
                                  [&letters](int letter) { return letters[letter]; });
    };
    const auto backwards = [](std::vector<int> slots) {   // The slots run anticlockwise.
        std::reverse(slots.begin() + 1, slots.end());
        return slots;
    };
    const auto next = [&] {
        do {
            Random::shared.Shuffle(std::span(order));
        } while (spells(order) || spells(backwards(order)));
        return order;
    };
    const RingWords answer(level_.word);
    const auto dirt = [&, crude = WheelBase::CrudeOn(letters)](const std::vector<int>& slots) {
        std::vector<std::string> ring;
        for (int letter : slots)
            ring.push_back(letters[letter]);
        return answer.CountOn(ring) + crude(slots);
    };
    return WheelOrder::Cleanest(next, dirt);
}

// The word is noted with the main level that the player has reached.
Position TriviaWordRegion::LevelPosition() const {
    return Prefs::CurrentPosition();
}

void TriviaWordRegion::OnFull() {
    TriviaMainController::instance->CountAnswer();
}
