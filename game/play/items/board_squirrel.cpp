/*
 * Moves one squirrel between the board's hidden squares and turns it into coins when it is caught.
 * Cells reach it through the `Squirrels` provider: `Show` leads to `Sit`, `Collect` to
 * `SquirrelBreak`, and a found answer to `CheckMoveSquirrel`. `square_` names its place in the
 * model, which during a hop is already the landing square. Catching it only sets `broken_`;
 * `LayCoins` must follow to lay the coins and let the squirrel go.
 */
#include "game/play/items/board_squirrel.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/play/item_provider.h"
#include "game/play/items/object_fly.h"
#include "game/play/items/squirrel.h"
#include "game/play/play_events.h"
#include "game/play/word_region.h"
#include "game/state/cutils.h"
#include "game/ui/mono_utils.h"
#include "game/ui/resolution_fixed3d.h"

SCENE_CLASS(BoardSquirrel, Component)

namespace {

constexpr float kSpeed = 20;   // World units a second.
constexpr float kBreakSeconds = 0.5f;

// Squares know the squirrel as one of the things that lie on them.
class Squirrels : public ItemProvider {
public:
    Squirrels() : ItemProvider(TypeCell::SQUIRREL) {}

    bool MayPlace(const BoardBase&) const override { return false; }   // The board places it.
    Component* Show(Cell& cell) override { return Of(cell.Board()).Sit(cell); }
    void Collect(Cell& cell) override { Of(cell.Board()).SquirrelBreak(cell); }
    void AnswerFound(BoardBase& board, int) override { Of(board).CheckMoveSquirrel(); }

private:
    // Expects a `WordRegion` with its `squirrel` set; neither is checked.
    static BoardSquirrel& Of(BoardBase& board) { return *static_cast<WordRegion&>(board).squirrel; }
} squirrels;

}   // namespace

BoardBase& BoardSquirrel::Board() const {
    return static_cast<BoardBase&>(*Parent());
}

std::vector<int> BoardSquirrel::FindCellEmpty() const {
    std::vector<int> free = Board().Model().PlainCells();
    // A plain square can still have a reward or an offered letter, and neither may be covered.
    std::erase_if(free, [this](int i) {
        const Cell& cell = Board().CellAt(i);
        return cell.IsHasReward5s || cell.OffersLetter();
    });
    return free;
}

void BoardSquirrel::Place() {
    const std::vector<int> free = FindCellEmpty();
    if (free.empty()) return;
    Cell& cell = Board().CellAt(CUtils::GetRandom(free));
    cell.InitState(TypeCell::SQUIRREL);
    // Comes after `InitState`, because `Appear` does nothing until `Sit` has made the squirrel.
    Appear();
    Board().SaveLevelProgress();
    PlayEvents::onSquirrelSat(cell);
}

Component* BoardSquirrel::Sit(Cell& cell) {
    // A squirrel that exists already is not moved here; on a hop the tween in `CheckMoveSquirrel`
    // takes it to the new square.
    square_ = cell.number;
    if (!squirrel_) {
        squirrel_ = Spawn<Squirrel>("squirrel");
        squirrel_->position = cell.Home();
        squirrel_->scale = {};
    }
    return squirrel_.Get();
}

void BoardSquirrel::Appear() {
    if (squirrel_) ScaleTo(*squirrel_, Board().ScaleCell(), 0.2f).With(Ease::OutBack);
}

void BoardSquirrel::FitToBoard() {
    if (!squirrel_) return;
    // A tween still running would write over the position and scale set below.
    KillTweens(*squirrel_, Tweened::All, true);
    const Vec2 before = squirrel_->scale;
    squirrel_->position = Board().CellAt(square_).Home();
    // Keeps the way it faces: an x scale of -0.8 becomes -0.5 when the cells' scale is 0.5.
    squirrel_->scale = {std::copysign(Board().ScaleCell(), before.x), Board().ScaleCell()};
}

void BoardSquirrel::CheckMoveSquirrel() {
    if (!squirrel_ || hopping_ || Board().CellAt(square_).IsShown()) return;
    Cell& start = Board().CellAt(square_);

    // To another answer if it can. A square where two of them cross is twice as likely.
    const std::vector<int> free = FindCellEmpty();
    std::vector<int> choices;
    for (int i : free) {
        for (int answer : Board().Model().cells[i].answers) {
            // One entry for each answer that doesn't run through the start. From a square on
            // answer 0, a square on {1, 2} enters twice, one on {0, 1} once, and one on {0} not at
            // all.
            if (!start.Data().IsPartOf(answer)) choices.push_back(i);
        }
    }
    if (choices.empty()) choices = free;
    if (choices.empty()) return;
    Cell& end = Board().CellAt(CUtils::GetRandom(choices));

    start.itemEvent = nullptr;   // The squirrel stays.
    start.InitState(TypeCell::NONE);
    end.InitState(TypeCell::SQUIRREL);
    // Saved before the flight, so a board loaded later has the squirrel on its landing square.
    Board().SaveLevelProgress();

    const Vec2 from = start.WorldPosition(), to = end.WorldPosition();
    const float far = Distance(from, to);
    const float side = end.Data().col > start.Data().col ? 1.0f : -1.0f;
    // Within a column the path bends past the end with the larger y: from (0, 0) to (0, 60) the
    // bend is (0, 70). Otherwise the middle of the way is pushed aside by a sixth of the distance.
    const Vec2 bend = end.Data().col == start.Data().col
                          ? Vec2{from.x, std::max(from.y, to.y) + far / 6}
                          : CUtils::GetMiddlePoint(from, to, side * far / 6);
    squirrel_->scale.x = std::abs(squirrel_->scale.x) * (side > 0 ? -1.0f : 1.0f);
    const float seconds = far / (kSpeed * ResolutionFixed3D::WorldUnit());
    hopping_ = true;
    squirrel_->SetAnimJump(1.2f * seconds, nullptr);
    const Vec2 way[] = {bend, to};
    MoveAlong(*squirrel_, way, seconds).With(Ease::Linear).Then([this, &end] {
        hopping_ = false;
        if (!end.IsShown()) PlayEvents::onSquirrelSat(end);   // Else it was caught in the air.
    });
}

// Only notes the catch and takes the squirrel from its cell, so that the cell no longer holds the
// picture that `LayCoins` still animates.
void BoardSquirrel::SquirrelBreak(Cell& cell) {
    if (!squirrel_) return;
    cell.itemEvent = nullptr;
    broken_ = true;
}

void BoardSquirrel::LayCoins() {
    // Clears the mark as it reads it, so further calls do nothing until the next catch.
    if (!std::exchange(broken_, false)) return;
    const std::vector<int> free = FindCellEmpty();
    // The coins are in the board at once; the ones that fly later only show them. The same list
    // goes to `Scatter`, so both agree on the squares.
    Board().Lay(free, TypeCell::GOLD_SQUIRREL);
    const Vec2 from = Board().CellAt(square_).WorldPosition();
    squirrel_->SetAnimBreak(kBreakSeconds, IfAlive([this, free, from] { Scatter(from, free); }));
    // Let go while the break still plays, so `CheckMoveSquirrel` ignores it and a later `Sit`
    // spawns a new one.
    squirrel_ = nullptr;
}

void BoardSquirrel::Scatter(Vec2 from, const std::vector<int>& squares) {
    for (int i : squares) {
        Cell& cell = Board().CellAt(i);
        Component& coin = MonoUtils::MoveCurve("coin_to_cell", Parent(),
                                               {.from = from,
                                                .to = cell.WorldPosition(),
                                                .startScale = 0.5f,
                                                .endScale = Board().ScaleCell()});
        // Tells the coin's landing which cell to set up.
        coin.Get<ObjectFly>()->ObjTransfer = cell;
    }
}
