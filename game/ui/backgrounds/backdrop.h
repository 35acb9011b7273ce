#pragma once

#include "engine/draw/picture.h"

using Sprite = std::shared_ptr<Texture>;   // Null for none.

// The triangles of a mesh whose vertices are listed row by row, for `Canvas::Mesh`.
std::vector<int> GridTriangles(int columns, int rows);

// A landscape behind a whole screen: at the bottom centre in its own size, larger only where the
// screen is. So tall screens see more of its sky, and wide ones its wings.
class Backdrop : public Picture {
public:
    static constexpr float kWidth = 860;   // Of every landscape.

    bool centred = false;   // Fills the screen around the picture's middle, as photos want it.

    bool isCovered = false;   // Nothing of it can be seen, so nothing is drawn.

    void OnCreate() override { fill = Fill::Both; }
    void Draw(Canvas& canvas) override;

    // The picture comes over the one that is there.
    void ChangeTo(Sprite picture, float seconds);
    // It spreads from the horizon, like a morning.
    void DawnTo(Sprite picture, float seconds);

    bool CoversAll() const {
        return Active() && GetTexture() && !before_ && alpha >= 1 && color.a >= 1;
    }
    Rect BoxOf(const Texture& picture) const {   // Where it stands, or would stand.
        return BoxIn(Area(), picture, centred);
    }
    static Rect BoxIn(const Rect& view, const Texture& picture, bool isCentred);

private:
    void DrawDawn(Canvas& canvas) const;

    Sprite before_;       // While another one comes over it.
    float arrived_ = 1;   // What part of the other one's time has passed.
    bool dawns_ = false;
};
