#include "game/play/board_base.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "game/play/board_shadow.h"
#include "game/play/cell.h"
#include "game/play/grid_parser.h"
#include "game/play/play_events.h"

SCENE_CLASS(BoardBase, Component)

namespace {

constexpr float kLargestSide = 80;
constexpr float kPopSeconds = 0.5f;
constexpr float kPopOvershoot = 1;   // More, and neighbours would touch.

// Between the top bar and the bubble. Taller screens give their height to the board.
void FitToScreen(Component& board) {
    const float taller = std::max(0.0f, Screen::Size().y - Screen::kReference.y);
    const float fromTop = 114 + 0.17f * taller;
    board.size = {610, 420 + 0.42f * taller};
    board.position = {0, Screen::Size().y / 2 - fromTop - board.size.y / 2};
}

}   // namespace

void BoardBase::OnCreate() {
    current = this;
    FitToScreen(*this);
}

void BoardBase::Load(const GameLevel& level) {
    level_ = level;
    model_ = GridParser::Parse(level.answers, level.dataGrid);
    BuildCells();
    Enter([this] { OnShown(); });
}

Cell& BoardBase::CellAt(int number) const {
    return *cells_[number];
}

Cell* BoardBase::CellIn(int row, int column) const {
    if (row < 0 || column < 0 || row >= model_.rows || column >= model_.columns) return nullptr;
    const int number = numbers_[row * model_.columns + column];
    return number < 0 ? nullptr : cells_[number].Get();
}

Vec2 BoardBase::CornerPlace(int row, int column) const {
    const float pitch = scaleCell_ * kLargestSide + kGap;
    return {(column - model_.columns / 2.0f) * pitch, (model_.rows / 2.0f - row) * pitch};
}

void BoardBase::BuildCells() {
    const auto fitting = [](float room, int squares) {
        return (room - kGap * (squares - 1)) / std::max(squares, 1);
    };
    const float side =
        std::min({fitting(size.x, model_.columns), fitting(size.y, model_.rows), kLargestSide});
    scaleCell_ = side / kLargestSide;
    Add<BoardShadow>();
    numbers_.assign(model_.rows * model_.columns, -1);
    for (int i = 0; i < static_cast<int>(model_.cells.size()); ++i) {
        const BoardCell& data = model_.cells[i];
        const float half = (side + kGap) / 2;
        Cell& cell = Spawn<Cell>("cell");
        cells_.push_back(cell);
        numbers_[data.row * model_.columns + data.col] = i;
        cell.Begin(i, CornerPlace(data.row, data.col) + Vec2{half, -half}, scaleCell_);
    }
}

float BoardBase::EntranceSeconds() const {
    return std::clamp(0.05f * static_cast<float>(cells_.size()), 0.5f, 1.0f);
}

void BoardBase::Enter(std::function<void()> done) {
    size_t longest = 0;
    for (const auto& line : model_.lines)
        longest = std::max(longest, line.size());
    const float step =
        longest < 2 ? 0 : (EntranceSeconds() - kPopSeconds) / static_cast<float>(longest - 1);
    std::set<int> begun;
    for (size_t place = 0; place < longest; ++place) {
        for (const auto& line : model_.lines) {
            if (place >= line.size() || !begun.insert(line[place]).second) continue;
            Cell& cell = CellAt(line[place]);
            const float delay = step * static_cast<float>(place);
            cell.scale = {};
            cell.alpha = 0;
            ScaleTo(cell, scaleCell_, kPopSeconds).With(Ease::OutBack, kPopOvershoot).After(delay);
            FadeTo(cell, 1, kPopSeconds).After(delay);
        }
    }
    After(EntranceSeconds(), std::move(done));
}

void BoardBase::ShowAnswer(int answer, bool isGuide) {
    int shown = 0;
    for (int i : model_.CellsOf(answer)) {
        if (model_.cells[i].shown && !isGuide) continue;
        CellAt(i).ShowAnswer(Rules().revealStagger * static_cast<float>(shown++));
    }
}

void BoardBase::ShowAnimFinishAnswer(int answer) {
    FoundAnswer found{Rules().mode, answer, Letters::Lower(Answer(answer)), {}};
    for (int i : model_.CellsOf(answer))
        found.places.push_back(CellAt(i).WorldPosition());
    PlayEvents::onAnswerShown(found);
}

void BoardBase::VibrateCells(int answer) {
    const std::vector<int> squares = model_.CellsOf(answer);
    const bool upright =
        squares.size() > 1 && model_.cells[squares[0]].col == model_.cells[squares[1]].col;
    for (int i : squares)
        CellAt(i).Vibrate(upright ? Vec2{0, 10} : Vec2{10, 0});
}

std::vector<int> BoardBase::TakeCompleted(const BoardCell& cell) {
    std::vector<int> completed;
    for (int answer : cell.answers) {
        if (model_.IsAnswerShown(answer) && lineWordShow_.insert(answer).second)
            completed.push_back(answer);
    }
    return completed;
}
