#include "game/play/board_shadow.h"

#include <algorithm>

#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"

SCENE_CLASS(BoardShadow, Component)

namespace {

// The picture has a tile for each way in which squares can stand around a corner. Its squares are
// 80 wide; between two of them lies the same gap as on every board.
constexpr int kTilesInRow = 4;
constexpr float kTile = 94;
constexpr float kSquare = 80;

struct Corner {
    int tile = 0;
    float presence = 1;   // Of the square around it that has come least.
};

Corner CornerAt(const BoardBase& board, int row, int column) {
    Corner corner;
    for (int i = 0; i < 4; ++i) {
        const Cell* cell = board.CellIn(row - 1 + i / 2, column - 1 + i % 2);
        if (!cell) continue;
        corner.tile |= 1 << i;
        corner.presence =
            std::min({corner.presence, cell->alpha, cell->scale.x / board.ScaleCell()});
    }
    return corner;
}

}   // namespace

void BoardShadow::OnCreate() {
    tiles_ = Texture::Get("ui/board_shadow");
}

void BoardShadow::Draw(Canvas& canvas) {
    const auto& board = static_cast<const BoardBase&>(*Parent());
    const BoardModel& model = board.Model();
    const float pitch = board.Pitch();
    // Where the parts of a tile end, seen from its corner. The gap keeps its width, what lies
    // beside it shrinks with the squares. Neighbours get the very same numbers, so nothing shows
    // between them.
    const auto onBoard = [&](int corner, int corners, int end) {
        const float from = -static_cast<float>(corners - 1) / 2;
        if (end == 0 || end == 3)
            return (from + static_cast<float>(corner + end / 3) - 0.5f) * pitch;
        return (from + static_cast<float>(corner)) * pitch +
               (end == 1 ? -BoardBase::kGap : BoardBase::kGap) / 2;
    };
    constexpr float kOnTile[] = {(kTile - kSquare - BoardBase::kGap) / 2,
                                 (kTile - BoardBase::kGap) / 2, (kTile + BoardBase::kGap) / 2,
                                 (kTile + kSquare + BoardBase::kGap) / 2};

    const Sides& pad = tiles_->Pad();
    const Vec2 whole{tiles_->Size().x + pad.left + pad.right,
                     tiles_->Size().y + pad.top + pad.bottom};

    vertices_.clear();
    indices_.clear();
    for (int row = 0; row <= model.rows; ++row) {
        for (int column = 0; column <= model.columns; ++column) {
            const auto [tile, presence] = CornerAt(board, row, column);
            if (tile == 0 || presence <= 0) continue;
            const int first = static_cast<int>(vertices_.size());
            for (int i = 0; i < 16; ++i) {
                const int x = i % 4, y = i / 4;
                const Vec2 place{onBoard(column, model.columns + 1, x),
                                 -onBoard(row, model.rows + 1, y)};
                const Vec2 uv{(pad.left + (tile % kTilesInRow) * kTile + kOnTile[x]) / whole.x,
                              (pad.top + (tile / kTilesInRow) * kTile + kOnTile[y]) / whole.y};
                vertices_.push_back({place, Color{}.WithAlpha(presence), uv});
                if (x == 3 || y == 3) continue;
                for (int corner : {0, 1, 5, 0, 5, 4})
                    indices_.push_back(first + i + corner);
            }
        }
    }
    canvas.Mesh(vertices_, indices_, tiles_.get());
}
