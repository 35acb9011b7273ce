/*
 * Turns a component tree into batches of triangles and shows them through SDL, or rasterizes them
 * without a graphics card. Collect resets the state with Begin and walks the tree; what components
 * draw ends in Add, which drops, clips or fades the triangles and files them by sorting group and
 * sheet. Runs then hands out the batches in order, for Present as for Capture. Transform, alpha,
 * group and clipping are state shared along the walk, and each component puts back what it
 * changed. Corners are kept in screen pixels with y downwards, while components draw in units with
 * y upwards.
 */
#include "engine/draw/canvas.h"

#include <SDL.h>

#include <cstring>

#include "engine/core/clock.h"
#include "engine/core/screen.h"

namespace {

constexpr Log kLog{"Draw"};
// Two triangles over four corners, which must be given in order round the outline.
constexpr int kQuad[] = {0, 1, 2, 0, 2, 3};
constexpr float kNothing = 1e-4f;   // Pixels for a canvas unit.

// Far enough back that IsReady sees nothing as drawn before the first picture.
int64_t lastDrawn = -10;   // Frame.
bool drawnInSoftware = true;

uint32_t Packed(Color color, float alpha) {
    // The channels are multiplied by alpha, with red in the lowest byte. Opaque red at alpha 0.5
    // gives a = 127.5, rounded to 128 for both red and alpha: 0x80000080.
    float a = std::clamp(color.a * alpha, 0.0f, 1.0f) * 255;
    auto channel = [a](float value) {
        return static_cast<uint32_t>(std::clamp(value, 0.0f, 1.0f) * a + 0.5f);
    };
    return channel(color.r) | channel(color.g) << 8 | channel(color.b) << 16 |
           static_cast<uint32_t>(a + 0.5f) << 24;
}

// A point on the line between two corners.
Corner Between(const Corner& a, const Corner& b, float t) {
    uint32_t color = a.color;
    if (a.color != b.color) {
        color = 0;
        // Each byte is mixed on its own, so that no channel carries over into the next.
        for (int shift = 0; shift < 32; shift += 8) {
            float from = a.color >> shift & 255, to = b.color >> shift & 255;
            color |= static_cast<uint32_t>(Lerp(from, to, t) + 0.5f) << shift;
        }
    }
    return {Lerp(a.x, b.x, t), Lerp(a.y, b.y, t), color, Lerp(a.u, b.u, t), Lerp(a.v, b.v, t)};
}

uint32_t Faded(uint32_t color, float part) {
    uint32_t faded = 0;
    // Alpha goes down with the colours, since they are already multiplied by it.
    for (int shift = 0; shift < 32; shift += 8)
        faded |= static_cast<uint32_t>(static_cast<float>(color >> shift & 255) * part + 0.5f)
                 << shift;
    return faded;
}

// How much larger than its own size a mesh shows its picture, going by the first triangle.
float Enlarged(const Texture& texture, std::span<const Vertex> vertices,
               std::span<const int> indices) {
    if (indices.size() < 3) return 1;
    const Vertex &a = vertices[indices[0]], &b = vertices[indices[1]], &c = vertices[indices[2]];
    auto area = [](Vec2 p, Vec2 q) { return std::abs(p.x * q.y - p.y * q.x); };
    const Sides& pad = texture.Pad();
    float whole =
        (texture.Size().x + pad.left + pad.right) * (texture.Size().y + pad.top + pad.bottom);
    // Both areas are those of parallelograms, twice the triangle, which cancels out. A 100 by 100
    // picture without padding shown whole at 200 by 200 gives 40000 / 10000, and the root makes it
    // 2. A mesh that shows no area of the picture counts as 1.
    float shown = area(b.uv - a.uv, c.uv - a.uv) * whole;
    return shown > 0 ? std::sqrt(area(b.position - a.position, c.position - a.position) / shown)
                     : 1;
}

// Places along one side of a picture: of its slices on the screen and in the picture itself.
struct Axis {
    float place[4];
    float part[4];
    int count;
};

Axis Slices(float from, float length, float native, float before, float after, float padBefore,
            float padAfter, float keep) {
    // Padding lies outside the box, so the outer places go beyond it. Without slices, two places
    // are enough and the padding stretches along. With slices, only the middle stretches: native
    // 100, 20 before and after, no padding, length 200 and keep 1 give places 0, 20, 180, 200 and
    // parts 0, 0.2, 0.8, 1.
    float whole = native + padBefore + padAfter;
    if (before + after <= 0) {
        float stretch = native > 0 ? length / native : 0;
        return {{from - padBefore * stretch, from + length + padAfter * stretch}, {0, 1}, 2};
    }
    return {{from - padBefore * keep, from + before * keep, from + length - after * keep,
             from + length + padAfter * keep},
            {0, (padBefore + before) / whole, 1 - (padAfter + after) / whole, 1},
            4};
}

}   // namespace

Canvas::Canvas(SDL_Renderer* renderer) : renderer_(renderer) {
    // A canvas without a renderer only collects: it serves trials and shots, and Capture still
    // works on it.
    if (!renderer_) return;
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(renderer_, &info);
    inSoftware_ = info.flags & SDL_RENDERER_SOFTWARE || !Sheet::CanBeOn(renderer_);
    kLog.Info("drawing with ", inSoftware_ ? "no graphics card" : info.name);
}

// The renderer is not destroyed here and must outlive the canvas, as screen_ belongs to it.
Canvas::~Canvas() {
    if (screen_) SDL_DestroyTexture(screen_);
    if (renderer_) Sheet::ForgetRenderer();
}

// --- What components call ---

void Canvas::Mesh(std::span<const Vertex> vertices, std::span<const int> indices,
                  Texture* texture) {
    const Patch* picture =
        texture ? PixelsOf(*texture, Enlarged(*texture, vertices, indices)) : nullptr;
    // A picture whose pixels aren't there leaves the mesh out of this pass; DrawTree collects
    // again once missing ones are loaded.
    if (texture && !picture) return;
    Group& group = groups_[group_];
    // Plain colour is drawn with a white patch. The sheet of the last run is handed over so that
    // the mesh can join that run instead of breaking the batch.
    const Patch patch =
        picture ? *picture : Patch::White(group.runs.empty() ? nullptr : group.runs.back().sheet);
    float width = static_cast<float>(patch.sheet->Width());
    float height = static_cast<float>(patch.sheet->Height());
    // Keeps its storage between calls. Add copies the corners out before it returns, so the next
    // mesh may overwrite them.
    static std::vector<Corner> corners;
    corners.clear();
    for (const Vertex& vertex : vertices) {
        Vec2 p = toPixels_.Apply(vertex.position);
        // A soft edge reaches beyond its picture, where others stand, or nothing: SDL then refuses
        // all that is drawn with it.
        const Vec2 uv =
            picture ? Vec2{std::clamp(vertex.uv.x, 0.0f, 1.0f), std::clamp(vertex.uv.y, 0.0f, 1.0f)}
                    : Vec2{0.5f, 0.5f};
        // Turns a share of the picture into a share of its sheet: u = 0.5 in a patch at x 64, 32
        // wide, on a sheet 256 wide becomes (64 + 16) / 256 = 0.3125.
        corners.push_back(
            {p.x, p.y, Packed(vertex.color, alpha_),
             (static_cast<float>(patch.x) + uv.x * static_cast<float>(patch.width)) / width,
             (static_cast<float>(patch.y) + uv.y * static_cast<float>(patch.height)) / height});
    }
    Add(patch.sheet, corners, indices);
}

void Canvas::Fill(const Rect& area, Color color) {
    Vertex vertices[] = {{{area.x, area.Top()}, color},
                         {{area.Right(), area.Top()}, color},
                         {{area.Right(), area.y}, color},
                         {{area.x, area.y}, color}};
    Mesh(vertices, kQuad);
}

void Canvas::Picture(Texture& texture, const Rect& box, Color color) {
    Vec2 native = texture.Size();
    const Sides &slice = texture.Slice(), &pad = texture.Pad();
    if (native.x <= 0 || native.y <= 0 || box.Empty()) return;
    // Corners keep their size. They shrink in a box too small for them, and grow with the height
    // of a picture that only stretches sideways.
    bool across = slice.left + slice.right > 0, down = slice.top + slice.bottom > 0;
    float keep = std::max(box.width / native.x, box.height / native.y);
    // In a box 30 wide, sides of 20 and 20 get keep 0.75 and meet in the middle at 15 each. With
    // slices only left and right, a picture 25 high in a box 50 high gets keep 2, as long as the
    // box is wide enough for the doubled sides.
    if (across && down) {
        keep = std::min({1.0f, box.width / (slice.left + slice.right),
                         box.height / (slice.top + slice.bottom)});
    } else if (across) {
        keep = std::min(box.height / native.y, box.width / (slice.left + slice.right));
    } else if (down) {
        keep = std::min(box.width / native.x, box.height / (slice.top + slice.bottom));
    }
    Axis x = Slices(box.x, box.width, native.x, slice.left, slice.right, pad.left, pad.right, keep);
    // Picture rows run downwards and canvas y upwards, so this axis is laid out in negated y; the
    // sign is turned back where each corner is placed.
    Axis y = Slices(-box.Top(), box.height, native.y, slice.top, slice.bottom, pad.top, pad.bottom,
                    keep);

    const Patch* patch = PixelsOf(texture, keep);
    if (!patch) return;
    Corner corners[16];
    // Enough for the largest grid: 4 by 4 corners, and 3 by 3 cells of two triangles each, which
    // is 54 indices.
    int indices[54], count = 0;
    uint32_t packed = Packed(color, alpha_);
    for (int row = 0; row < y.count; ++row) {
        for (int column = 0; column < x.count; ++column) {
            Vec2 p = toPixels_.Apply({x.place[column], -y.place[row]});
            int at = row * x.count + column;
            corners[at] = {p.x, p.y, packed,
                           (patch->x + x.part[column] * patch->width) / patch->sheet->Width(),
                           (patch->y + y.part[row] * patch->height) / patch->sheet->Height()};
            // A cell is complete once its lower right corner is placed, so the first row and
            // column close none.
            if (row == 0 || column == 0) continue;
            for (int corner : {at - x.count - 1, at - x.count, at, at - x.count - 1, at, at - 1}) {
                indices[count++] = corner;
            }
        }
    }
    Add(patch->sheet, {corners, static_cast<size_t>(x.count * y.count)},
        {indices, static_cast<size_t>(count)});
}

void Canvas::Part(Texture& texture, const Rect& box, const Rect& part, Color color) {
    const Sides& pad = texture.Pad();
    Vec2 size = texture.Size();
    Vec2 whole{size.x + pad.left + pad.right, size.y + pad.top + pad.bottom};
    if (whole.x <= 0 || whole.y <= 0) return;
    // `part` is given in shares of the picture without its padding, counted from the top. With
    // size 100 and padding of 10 on both sides, 0 becomes 10 / 120 and 1 becomes 110 / 120.
    auto uv = [&](float x, float y) {
        return Vec2{(pad.left + x * size.x) / whole.x, (pad.top + y * size.y) / whole.y};
    };
    Vertex vertices[] = {{{box.x, box.Top()}, color, uv(part.x, part.y)},
                         {{box.Right(), box.Top()}, color, uv(part.Right(), part.y)},
                         {{box.Right(), box.y}, color, uv(part.Right(), part.Top())},
                         {{box.x, box.y}, color, uv(part.x, part.Top())}};
    Mesh(vertices, kQuad, &texture);
}

void Canvas::Pixels(const Patch& patch, const Rect& box, const Transform& toPixels, Color color) {
    float width = static_cast<float>(patch.sheet->Width());
    float height = static_cast<float>(patch.sheet->Height());
    float left = patch.x / width, right = (patch.x + patch.width) / width;
    float top = patch.y / height, bottom = (patch.y + patch.height) / height;
    uint32_t packed = Packed(color, alpha_);
    // Goes by the given transform instead of toPixels_, and box.y takes the top of the patch.
    // Alpha, clipping and fading still apply.
    auto corner = [&](float x, float y, float u, float v) {
        Vec2 p = toPixels.Apply({x, y});
        return Corner{p.x, p.y, packed, u, v};
    };
    Corner corners[] = {corner(box.x, box.y, left, top), corner(box.Right(), box.y, right, top),
                        corner(box.Right(), box.Top(), right, bottom),
                        corner(box.x, box.Top(), left, bottom)};
    Add(patch.sheet, corners, kQuad);
}

void Canvas::Cut(Vec2 from, Vec2 to, Vec2 inside) {
    Vec2 p = toPixels_.Apply(from), q = toPixels_.Apply(to), in = toPixels_.Apply(inside);
    // The line through p and q as a * x + b * y + c = 0, turned so that `inside` is positive. From
    // (0, 0) to (10, 0) in pixels gives b = -10; with (5, 5) inside, that comes to -50, so the
    // signs flip. The length isn't brought to 1, since Keep needs only signs and ratios.
    Side side{q.y - p.y, p.x - q.x, 0};
    side.c = -(side.a * p.x + side.b * p.y);
    if (side.a * in.x + side.b * in.y + side.c < 0) side = {-side.a, -side.b, -side.c};
    cuts_.push_back(side);
}

const Patch* Canvas::PixelsOf(Texture& texture, float enlarged) const {
    // density_ is pixels for a canvas unit and `enlarged` canvas units for one of the picture, so
    // the product is the pixels that one unit of the picture covers.
    return texture.Pixels(density_ * enlarged, !inSoftware_, isTrial_);
}

// --- Triangles ---

bool Canvas::Outside(std::span<const Corner> corners, bool& touchesEdge) const {
    // Starts inside out, so that the first corner sets all four sides and no corners at all count
    // as outside.
    Bounds box{1e9f, 1e9f, -1e9f, -1e9f};
    for (const Corner& corner : corners) {
        box.left = std::min(box.left, corner.x);
        box.top = std::min(box.top, corner.y);
        box.right = std::max(box.right, corner.x);
        box.bottom = std::max(box.bottom, corner.y);
    }
    // True when in doubt: any cut sends the triangles through clipping, which leaves those inside
    // whole.
    touchesEdge = !cuts_.empty() || box.left < clip_.left || box.top < clip_.top ||
                  box.right > clip_.right || box.bottom > clip_.bottom;
    for (const Side& fade : fades_) {
        if (std::ranges::any_of(corners, [&](const Corner& c) { return fade.At(c) < 1; }))
            touchesEdge = true;
    }
    return !(box.right > clip_.left && box.left < clip_.right && box.bottom > clip_.top &&
             box.top < clip_.bottom);
}

void Canvas::Add(const std::shared_ptr<Sheet>& sheet, std::span<const Corner> corners,
                 std::span<const int> indices) {
    bool touchesEdge = false;
    if (Outside(corners, touchesEdge)) return;
    Group& group = groups_[group_];
    // A run lasts until the sheet changes. It is opened before clipping, so it may end up without
    // indices.
    if (group.runs.empty() || group.runs.back().sheet != sheet) {
        group.runs.push_back({sheet, group.indices.size()});
    }
    if (touchesEdge) {
        for (size_t i = 0; i + 2 < indices.size(); i += 3) {
            AddClipped(group, corners[indices[i]], corners[indices[i + 1]],
                       corners[indices[i + 2]]);
        }
        return;
    }
    // Indices count from the start of the group's corners, so those of the mesh are shifted by
    // what is already there.
    int first = static_cast<int>(group.corners.size());
    group.corners.insert(group.corners.end(), corners.begin(), corners.end());
    for (int index : indices)
        group.indices.push_back(first + index);
}

// Clipping the triangles themselves keeps the batches whole and the edges exact.
void Canvas::AddClipped(Group& group, const Corner& a, const Corner& b, const Corner& c) {
    // Keep reads one list and fills the other; the swap makes its result the input for the next
    // side.
    static std::vector<Corner> shape, kept;
    shape = {a, b, c};
    const auto keep = [](const Side& side) {
        Keep(side, shape, kept);
        std::swap(shape, kept);
    };
    // Each side is positive inside: this one is x - clip_.left, so x = 4 with a left edge at 10
    // gives -6 and is cut off.
    keep({1, 0, -clip_.left});
    keep({-1, 0, clip_.right});
    keep({0, 1, -clip_.top});
    keep({0, -1, clip_.bottom});
    for (const Side& side : cuts_)
        keep(side);
    AddFaded(group, shape);
}

void Canvas::Keep(const Side& side, const std::vector<Corner>& shape, std::vector<Corner>& kept) {
    kept.clear();
    // Walks round the outline, keeping the corners inside and adding one wherever an edge crosses
    // the side. With p at 3 and q at -1, the new corner lies 3 / 4 of the way from p. A corner
    // right on the side counts as inside, and a shape wholly outside leaves `kept` empty.
    for (size_t i = 0; i < shape.size(); ++i) {
        const Corner &p = shape[i], &q = shape[(i + 1) % shape.size()];
        const float atP = side.At(p), atQ = side.At(q);
        if (atP >= 0) kept.push_back(p);
        // From the inside out, as in the triangle beside it: else a gap opens between them.
        if (atP >= 0 && atQ < 0) kept.push_back(Between(p, q, atP / (atP - atQ)));
        if (atP < 0 && atQ >= 0) kept.push_back(Between(q, p, atQ / (atQ - atP)));
    }
}

// A shape is split where it begins to fade: from there on its colours go down evenly.
void Canvas::AddFaded(Group& group, const std::vector<Corner>& shape, size_t fade) {
    if (fade < fades_.size()) {
        const Side& side = fades_[fade];
        // Not static like the lists in AddClipped, because the calls further down fill their own
        // while this one is in use.
        std::vector<Corner> kept;
        // A fade is 1 where it is full, so lowering c by 1 keeps the part that stays as it is. The
        // opposite side keeps the rest, whose corners are dimmed by their own value: 0.25 leaves a
        // quarter. Both parts then go through the remaining fades.
        Keep({side.a, side.b, side.c - 1}, shape, kept);
        AddFaded(group, kept, fade + 1);
        Keep({-side.a, -side.b, 1 - side.c}, shape, kept);
        for (Corner& corner : kept)
            corner.color = Faded(corner.color, std::clamp(side.At(corner), 0.0f, 1.0f));
        return AddFaded(group, kept, fade + 1);
    }
    int first = static_cast<int>(group.corners.size());
    group.corners.insert(group.corners.end(), shape.begin(), shape.end());
    // A fan from the first corner, which holds because a clipped triangle stays convex. Five
    // corners give 0 1 2, 0 2 3 and 0 3 4.
    for (int i = 2; i < static_cast<int>(shape.size()); ++i) {
        group.indices.insert(group.indices.end(), {first, first + i - 1, first + i});
    }
}

// --- The tree ---

void Canvas::SetTransform(const Transform& toWorld) {
    toWorld_ = toWorld;
    toPixels_ = toScreen_ * toWorld;
    // The root of the area scale: 2 by 2 gives 2, and so does 4 by 1. It needs the toScreen_ that
    // Begin sets.
    density_ = std::sqrt(std::abs(toPixels_.a * toPixels_.d - toPixels_.b * toPixels_.c));
}

size_t Canvas::GroupAt(const Sorting& sorting) {
    auto found = std::ranges::find(groups_, sorting, &Group::sorting);
    // A new group goes to the end, so group_ and the outer indices kept during the walk stay
    // valid. Sorting the groups has to wait until the walk is over.
    if (found == groups_.end()) found = groups_.insert(found, Group{.sorting = sorting});
    return static_cast<size_t>(found - groups_.begin());
}

void Canvas::ClipTo(const Rect& area) {
    Vec2 corners[] = {
        {area.x, area.y}, {area.x, area.Top()}, {area.Right(), area.Top()}, {area.Right(), area.y}};
    if (std::abs(toPixels_.b) + std::abs(toPixels_.c) > 1e-4f) {   // Turned.
        for (int i = 0; i < 4; ++i)
            Cut(corners[i], corners[(i + 1) % 4], area.Middle());
        return;
    }
    Vec2 p = toPixels_.Apply(corners[0]), q = toPixels_.Apply(corners[2]);
    // Only ever narrows the clip. The corners are ordered anew because y is flipped on the way to
    // pixels. Areas that don't overlap leave right below left, or bottom below top, and DrawShown
    // then skips the children.
    clip_ = {std::max(clip_.left, std::min(p.x, q.x)), std::max(clip_.top, std::min(p.y, q.y)),
             std::min(clip_.right, std::max(p.x, q.x)), std::min(clip_.bottom, std::max(p.y, q.y))};
}

void Canvas::FadeWithin(const Rect& area, const Sides& widths) {
    const auto fade = [this](Vec2 edge, Vec2 full) {
        const Vec2 from = toPixels_.Apply(edge), way = toPixels_.Apply(full) - from;
        const float length = way.x * way.x + way.y * way.y;
        // Less than a pixel of width makes no fade, which also keeps a width of 0 from dividing by
        // zero.
        if (length < 1) return;
        // Divided by the squared length, the value runs from 0 at the edge to 1 at the full width.
        // From x = 100 to 120 pixels, step.x is 0.05 and c is -5, so x = 110 gives 0.5.
        const Vec2 step = way / length;
        fades_.push_back({step.x, step.y, -(from.x * step.x + from.y * step.y)});
    };
    fade({area.x, 0}, {area.x + widths.left, 0});
    fade({area.Right(), 0}, {area.Right() - widths.right, 0});
    fade({0, area.y}, {0, area.y + widths.bottom});
    fade({0, area.Top()}, {0, area.Top() - widths.top});
}

void Canvas::DrawComponent(Component& component) {
    if (!component.ActiveSelf() || component.Removed() || component.alpha <= 0.002f) return;
    const float outerAlpha = alpha_;
    // Multiplies down the tree and is capped at 1, so a child can't be more opaque than its parent
    // lets it be.
    alpha_ *= std::min(1.0f, component.alpha);
    DrawShown(component);
    alpha_ = outerAlpha;
}

void Canvas::DrawShown(Component& component) {
    // Doesn't ask whether the component itself is active or has any alpha, so IsReady can try one
    // that is still hidden. Its children go through DrawComponent, which does ask.
    const Transform outer = toWorld_;
    const size_t outerGroup = group_;
    const Transform own = outer * component.ToParent();
    SetTransform(own);
    // Smooth edges are a pixel wide, and here a pixel has no width. A trial reads what pops up
    // next.
    if (density_ < kNothing && !isTrial_) return SetTransform(outer);
    // Holds for the children as well, until one brings its own sorting.
    if (component.sorting) group_ = GroupAt(*component.sorting);

    component.Draw(*this);
    if (component.ChildCount() > 0) {
        const Bounds outerClip = clip_;
        const size_t outerCuts = cuts_.size(), outerFades = fades_.size();
        // Clips and fades the children only: Draw came before and DrawOver comes after the old
        // state is back.
        if (component.clips) {
            ClipTo(component.ClipArea());
            FadeWithin(component.ClipArea(), component.ClipFades());
        }
        if (clip_.right > clip_.left && clip_.bottom > clip_.top) {
            for (const auto& child : component.OwnedChildren())
                DrawComponent(*child);
        }
        clip_ = outerClip;
        cuts_.resize(outerCuts);
        fades_.resize(outerFades);
        SetTransform(own);
    }
    component.DrawOver(*this);

    SetTransform(outer);
    group_ = outerGroup;
}

void Canvas::DrawTree(Component& root) {
    // Noted for IsReady, which needs to know when and in which way the tree was last drawn.
    lastDrawn = Clock::Frame();
    drawnInSoftware = inSoftware_;
    Collect(root);
    // Pictures that are seen for the first time are read together, then all is drawn anew.
    if (Texture::LoadMissing()) Collect(root);
    if (renderer_) Present();
}

bool Canvas::IsReady(Component& shown) {
    // When the tree was drawn neither in this frame nor in the one before, the answer is yes
    // without a trial.
    if (std::abs(Clock::Frame() - lastDrawn) > 1) return true;
    Canvas trial;
    trial.isTrial_ = true;
    trial.inSoftware_ = drawnInSoftware;
    trial.Begin();
    // Starts from the parent's place in the world, so that pictures are asked for at the density
    // they will really have.
    trial.SetTransform(shown.Parent() ? shown.Parent()->ToWorld() : Transform{});
    trial.DrawShown(shown);
    return !Texture::ReadMissing();
}

void Canvas::Collect(Component& root) {
    Begin();
    SetTransform(root.Parent() ? root.Parent()->ToWorld() : Transform{});
    DrawComponent(root);
    // Lower layers come first and so lie behind. From here on group_ no longer tells the right
    // group, until Begin sets it again.
    std::ranges::sort(groups_, {}, [](const Group& group) {
        return std::pair(group.sorting.layer, group.sorting.order);
    });
}

void Canvas::Begin() {
    Vec2 size = Screen::Pixels();
    width_ = static_cast<int>(size.x);
    height_ = static_cast<int>(size.y);
    // The origin moves to the middle of the screen and y turns downwards. At scale 2 on 800 by 600
    // pixels, (10, 20) becomes (420, 260).
    toScreen_ = {Screen::Scale(), 0, 0, -Screen::Scale(), size.x / 2, size.y / 2};
    clip_ = {0, 0, size.x, size.y};
    cuts_.clear();
    fades_.clear();
    alpha_ = 1;
    // Groups that stayed empty in the last picture go; the others keep their storage. This shifts
    // the indices, so group_ is looked up afterwards.
    std::erase_if(groups_, [](const Group& group) { return group.corners.empty(); });
    for (Group& group : groups_) {
        group.corners.clear();
        group.indices.clear();
        group.runs.clear();
    }
    group_ = GroupAt({});
}

std::vector<TriangleRun> Canvas::Runs() const {
    std::vector<TriangleRun> runs;
    for (const Group& group : groups_) {
        for (size_t i = 0; i < group.runs.size(); ++i) {
            size_t begin = group.runs[i].begin;
            // A run ends where the next begins, the last one with the group's indices. The spans
            // look into the groups themselves and must be used before the next Begin.
            size_t end = i + 1 < group.runs.size() ? group.runs[i + 1].begin : group.indices.size();
            runs.push_back({group.runs[i].sheet, group.corners,
                            std::span(group.indices).subspan(begin, end - begin)});
        }
    }
    return runs;
}

// Windows take blue in the lowest byte.
void Canvas::PresentInSoftware() {
    int width = 0, height = 0;
    if (screen_) SDL_QueryTexture(screen_, nullptr, nullptr, &width, &height);
    // Without a texture the size reads 0 by 0, so the first picture creates one. A new texture
    // holds nothing of the old picture, so picture_ is reset along with it.
    if (width != width_ || height != height_) {
        if (screen_) SDL_DestroyTexture(screen_);
        screen_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STREAMING,
                                    width_, height_);
        SDL_SetTextureBlendMode(screen_, SDL_BLENDMODE_NONE);
        picture_ = {};
    }
    const auto& changed = picture_.Draw(Runs(), width_, height_);
    // An unchanged picture isn't presented again, except the first time this happens, when isSeen_
    // is still false.
    if (changed.empty() && std::exchange(isSeen_, true)) return;
    for (const auto& [left, top, right, bottom] : changed) {
        const SDL_Rect area{left, top, right - left, bottom - top};
        void* there = nullptr;
        int pitch = 0;
        if (SDL_LockTexture(screen_, &area, &there, &pitch) != 0) continue;
        for (int y = top; y < bottom; ++y) {
            // The locked memory begins at the area's own corner, and pitch counts bytes, hence the
            // step over char before the cast.
            auto* to = reinterpret_cast<uint32_t*>(static_cast<char*>(there) + (y - top) * pitch);
            const uint32_t* from = picture_.Row(y) + left;
            // Swaps the lowest and the third byte and leaves green and alpha in place: 0xFF0000C8
            // becomes 0xFFC80000.
            for (int x = 0; x < area.w; ++x)
                to[x] = (from[x] & 0xFF00FF00) | (from[x] & 0xFF) << 16 | (from[x] >> 16 & 0xFF);
        }
        SDL_UnlockTexture(screen_);
    }
    SDL_RenderCopy(renderer_, screen_, nullptr, nullptr);
    SDL_RenderPresent(renderer_);
}

void Canvas::Present() {
    if (inSoftware_) return PresentInSoftware();
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    for (const TriangleRun& run : Runs()) {
        SDL_Texture* texture = run.sheet->On(renderer_);
        if (!texture || run.indices.empty()) continue;
        const Corner* first = run.corners.data();
        // SDL steps through the corners themselves, so in Corner y must follow x directly, v must
        // follow u, and the colour must be four bytes from red to alpha. All corners of the group
        // are passed, because the indices count from its start.
        const int refused = SDL_RenderGeometryRaw(
            renderer_, texture, &first->x, sizeof(Corner),
            reinterpret_cast<const SDL_Color*>(&first->color), sizeof(Corner), &first->u,
            sizeof(Corner), static_cast<int>(run.corners.size()), run.indices.data(),
            static_cast<int>(run.indices.size()), sizeof(int));
        // Logged once for a canvas, not in every frame.
        if (refused && !std::exchange(isRefused_, true))
            kLog.Error("what is drawn stays unseen: ", SDL_GetError());
    }
    SDL_RenderPresent(renderer_);
}

Image Canvas::Capture() const {
    Image image(width_, height_);
    if (image.Empty()) return image;
    // Rasterized anew from the collected batches over opaque black, so it needs no renderer, but a
    // Collect before it.
    std::vector<uint32_t> pixels(static_cast<size_t>(width_) * height_, 0xFF000000);
    Rasterize(Runs(), pixels.data(), width_, height_);
    std::memcpy(image.pixels.data(), pixels.data(), image.pixels.size());
    return image;
}

Image Canvas::Presented() const {
    if (!renderer_) return {};
    Image image(width_, height_);
    // Unlike Capture, this reads back what the renderer holds. If that fails, the error is logged
    // and the image is returned all the same.
    if (SDL_RenderReadPixels(renderer_, nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(),
                             width_ * 4) != 0)
        kLog.Error("the window's picture can't be read: ", SDL_GetError());
    return image;
}

Image Canvas::Shoot(Component& inTree) {
    Component* root = &inTree;
    while (root->Parent())
        root = root->Parent();
    Canvas canvas;
    // Must be read before DrawTree, which sets lastDrawn to this frame and would make it true in
    // any case.
    canvas.repeats_ = lastDrawn == Clock::Frame();
    canvas.DrawTree(*root);
    return canvas.Capture();
}
