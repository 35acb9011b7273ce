/*
 * Sends the bees out one after another and waits until they are gone. `Send` picks the answers and
 * starts one `MoveBee` routine for each bee, so several can be in the air together; `flying_`
 * counts them. Each routine pays for its bee and lays its coins through `Spend` before it first
 * waits, and the flight then shows what has already been decided. The board is saved once more at
 * the end.
 */
#include "game/play/items/board_bees.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/play/play_host.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_quests.h"
#include "game/ui/resolution_fixed3d.h"

SCENE_CLASS(BoardBees, Component)

namespace {

constexpr float kSpeed = 20;    // World units a second.
constexpr float kRest = 0.1f;   // Seconds, on the first square.

// The longest answers first. Equal ones change places, which decides who gets a bee.
std::vector<int> LongestAnswers(const BoardModel& board) {
    std::vector<int> answers(board.answers.size());
    for (size_t i = 0; i < answers.size(); ++i)
        answers[i] = static_cast<int>(i);
    const auto length = [&](int answer) { return Letters::Length(board.answers[answer]); };
    // The order of equal lengths depends on these swaps. With A and B of four letters and C of
    // five, C changes places with A, which gives C, B, A; a stable sort would give C, A, B and
    // send the second bee elsewhere.
    for (size_t p = 0; p < answers.size(); ++p) {
        for (size_t q = p + 1; q < answers.size(); ++q) {
            if (length(answers[p]) < length(answers[q])) std::swap(answers[p], answers[q]);
        }
    }
    return answers;
}

}   // namespace

// The component must be a direct child of a `BoardBase`, as the cast isn't checked.
BoardBase& BoardBees::Board() const {
    return static_cast<BoardBase&>(*Parent());
}

Routine BoardBees::Send() {
    const BoardModel& model = Board().Model();
    // While the timed offer runs, each call adds one bee before they are counted.
    if (Prefs::TimeLimitedFirefly.SecondsLeft() > 0) {
        CurrencyController::SetBee(CurrencyController::GetBee() + 1);
        CurrencyController::onEarned({{.kind = VirtualCurrencyNameType::BEE,
                                       .amount = 1,
                                       .from = VirtualCurrencyFrom::QUEST},
                                      "quest"});
    }
    const int count = std::min(CurrencyController::GetBee(), Const::BEE_NUM_IN_LEVEL);
    // With fewer answers than bees to send, none leaves: two bees and one answer end the routine
    // here.
    if (count <= 0 || static_cast<int>(model.answers.size()) < count) co_return;
    PlayHost::Current().SetNumBee(true, false);
    std::vector<int> answers = LongestAnswers(model);
    for (int place = 0; place < count; ++place) {
        co_await Seconds(0.5f);
        // The player goes on meanwhile: each bee chooses when it leaves.
        std::erase_if(answers, [&](int answer) { return model.CheckLineWordIsShow(answer); });
        // Bees that find no hidden answer stay unspent, because payment happens in `MoveBee`.
        if (answers.empty()) break;
        // Counted before the routine starts, since `MoveBee` takes it off again at its end and the
        // wait below relies on a matching count.
        ++flying_;
        Run(MoveBee(place, answers.front()));
        answers.erase(answers.begin());
    }
    co_await Until([this] { return flying_ == 0; });
    PlayHost::Current().SetNumBee(false, true);
    Board().SaveLevelProgress();
}

Routine BoardBees::MoveBee(int place, int answer) {
    BoardBase& board = Board();
    const std::vector<int> squares = board.Model().CellsOf(answer);
    const Load load = Spend(squares);
    Component& bee = SetOut();
    Component& body = *bee.Find("body");

    // One straight way, facing ahead. The picture looks to the left.
    const auto leg = [&](Vec2 to) {
        const Vec2 way = to - bee.position;
        body.scale.x = way.x > 1 ? -1.0f : 1.0f;
        // The floor keeps the time above zero when the bee is already at its goal.
        const float seconds =
            std::max(way.Length() / (kSpeed * ResolutionFixed3D::WorldUnit()), 0.01f);
        MoveTo(bee, to, seconds).With(Ease::Linear);
        // The wait lasts as long as the tween, so `co_await leg(...)` goes on when the bee
        // arrives.
        return Seconds(seconds);
    };
    for (int i : squares) {
        co_await leg(board.CellAt(i).Home());
        if (i == squares.front()) {
            if (load.showsLetter) board.CellAt(i).EffectHintShowDone();
            co_await Seconds(kRest);
        } else if (std::ranges::find(load.coins, i) != load.coins.end()) {
            // `Spend` has laid this coin already; the square is set up as the bee gets there.
            // Squares that weren't plain at the start are passed over.
            board.CellAt(i).InitState(TypeCell::BEE);
        }
    }
    co_await Seconds(2 * kRest);
    const Vec2 half = Screen::Size() / 2;
    const Vec2 ends[Const::BEE_NUM_IN_LEVEL] = {
        {half.x + 60, half.y}, {-half.x - 60, half.y * 0.9f}, {half.x + 60, half.y * 0.6f}};
    // The goals lie 60 beyond the side edges, in turn right, left and right. With a half size of
    // 400 by 300, place 1 leaves for (-460, 270).
    co_await leg(FromWorld(ends[place % Const::BEE_NUM_IN_LEVEL]));
    bee.Destroy();
    --flying_;
}

// The bee is spent and what it brings is saved in one step.
BoardBees::Load BoardBees::Spend(const std::vector<int>& squares) {
    BoardBase& board = Board();
    std::vector<int> coins;
    for (int i : squares) {
        // The first square gets the letter, so it takes no coin. Others must be plain, or the coin
        // would replace what lies there.
        if (i != squares.front() && board.Model().cells[i].Plain()) coins.push_back(i);
    }
    const bool showsLetter = board.CellAt(squares.front()).Promise();
    board.Lay(coins, TypeCell::BEE);
    board.BuildDictionaryAsync();
    board.CheckGameComplete();
    CurrencyController::Use(ItemName::BEE);
    ++Prefs::NumBeeUsed;
    if (CurrencyController::GetBee() == 0)
        CUtils::SetLevelVideoRewardBee(PlayHost::Current().LevelNumber() + 1);
    PlayHost::Current().SetNumBee(true, false);
    return {showsLetter, std::move(coins)};
}

Component& BoardBees::SetOut() {
    Component& bee = Spawn("bee");
    if (Component* button = PlayHost::Current().BeeButton()) {
        bee.SetWorldPosition(button->WorldPosition());
        PunchScale(*button, 0.15f, 0.2f, 5, 0);
    }
    bee.scale = {};
    ScaleTo(bee, std::min(Board().ScaleCell(), 1.0f), 0.5f).With(Ease::OutBack);
    // The body bobs within the bee, so this endless tween doesn't disturb the flight, which moves
    // the bee itself.
    MoveYTo(*bee.Find("body"), 7, 0.14f).With(Ease::InOutSine).Repeat(-1, true);
    return bee;
}
