/*
 * Turns shapes in local units into marks on a picture. A pen carries place, light, distance and
 * opacity; the methods that change one of these return a changed copy, so settings nest and a
 * caller's pen stays as it was. The drawing methods flatten a path through the place, pass colours
 * through the light except for glows and soft shapes, and hand the outline to the picture. Lines
 * become filled areas first. Nothing is painted here: the picture keeps the marks in the order of
 * the calls.
 */
#include "tools/painter/pen.h"

#include <algorithm>
#include <cmath>

namespace Painting {

namespace {

// The area that a round brush of this width covers along the lines, in pieces that all turn the
// same way, so that they add up where they overlap.
Picture::Outline Stroke(const Picture::Outline& lines, float width) {
    // The coverage code adds up signed areas and stops at 1, so overlaps of pieces with one
    // turning direction stay solid, while opposite ones would cancel to holes.
    Picture::Outline out;
    float half = width / 2;
    auto dot = [&](Point at) {
        // Broader dots get more corners: a width of 10 pixels gives 14.
        int corners = std::clamp(int(4 + half * 2), 6, 28);
        std::vector<Point>& disc = out.emplace_back();
        for (int i = 0; i < corners; ++i) {
            float angle = 6.2831853f * i / corners;
            disc.push_back(at + Point{std::cos(angle), std::sin(angle)} * half);
        }
    };
    for (const std::vector<Point>& line : lines) {
        std::vector<Point> points;
        for (Point point : line) {
            // Points that nearly coincide are dropped, or the division by the length below could
            // be one by zero.
            if (points.empty() ||
                std::hypot(point.x - points.back().x, point.y - points.back().y) > 0.05f) {
                points.push_back(point);
            }
        }
        // A line without extent still leaves a round dot.
        if (points.empty()) continue;
        dot(points.front());
        if (points.size() < 2) continue;
        dot(points.back());
        // Soft bends share their corners in one ribbon; a sharp one gets a dot.
        std::vector<Point> upper, lower;
        // Out along one side and back along the other, which turns the same way as the dots. The
        // clearing gives the moved-from list a known state for the next ribbon.
        auto finish = [&] {
            std::vector<Point> ribbon = std::move(upper);
            ribbon.insert(ribbon.end(), lower.rbegin(), lower.rend());
            out.push_back(std::move(ribbon));
            upper.clear(), lower.clear();
        };
        Point before{};
        for (size_t i = 0; i + 1 < points.size(); ++i) {
            Point along = points[i + 1] - points[i];
            float length = std::hypot(along.x, along.y);
            // At right angles to the piece and half the width long.
            Point side = Point{along.y, -along.x} * (half / length);
            if (i > 0) {
                // Cosine of the angle between this piece and the one before.
                float same = (side.x * before.x + side.y * before.y) / (half * half);
                if (same > 0.8f) {
                    // Where the two edges meet. Up to the limit of 0.8, about 37 degrees, this is
                    // at most 5 % farther out than half the width, so no spikes appear.
                    Point shared = (side + before) * (1 / (1 + same));
                    upper.push_back(points[i] + shared), lower.push_back(points[i] - shared);
                } else {
                    // The old ribbon ends square at the corner, the dot fills the gap, and the
                    // next piece starts a new ribbon there.
                    upper.push_back(points[i] + before), lower.push_back(points[i] - before);
                    finish();
                    dot(points[i]);
                }
            }
            if (upper.empty()) upper.push_back(points[i] + side), lower.push_back(points[i] - side);
            before = side;
        }
        upper.push_back(points.back() + before), lower.push_back(points.back() - before);
        finish();
    }
    return out;
}

}   // namespace

// Three ramps by brightness, each replacing the one before: darkened shade to shade at 0.35, on to
// air at 0.75, then up to 0.3 of the way to white. A brightness of 0.55 lies halfway between shade
// and air. The distance is squared, so haze gathers far away: with a haze of 0.6, half the
// distance gets 0.15 of the air.
Colour Light::On(Colour colour, float distance) const {
    // Things take the shade's colours by how light they are. Mixed with it they would be grey:
    // green and violet are. What is colourful, such as a roof or a flower, keeps some of that.
    const float light = Brightness(colour);
    Colour tone = Mix(Mix(shade, 0x000000, 0.4f), shade, light / 0.35f);
    if (light > 0.35f) tone = Mix(shade, air, (light - 0.35f) / 0.4f);
    if (light > 0.75f) tone = Mix(air, 0xFFFFFF, (light - 0.75f) * 1.2f);
    const float strength =
        std::max({colour.r, colour.g, colour.b}) - std::min({colour.r, colour.g, colour.b});
    // Nearly grey colours, up to a strength of 0.12, keep nothing of their own; from 0.47 on the
    // share stays at 0.42.
    const float kept = std::min(0.42f, 1.2f * std::max(0.0f, strength - 0.12f));
    tone = {tone.r + (colour.r - light) * kept, tone.g + (colour.g - light) * kept,
            tone.b + (colour.b - light) * kept};
    return Mix(Mix(colour, tone, shaded), air, haze * distance * distance);
}

Pen Pen::At(float x, float y, float scale, float degrees) const {
    Pen pen = *this;
    // Position, scale and turn count within the present place, so a part of a thing can be set in
    // that thing's own units.
    pen.place_ = place_ * Matrix::Place({x, y}, scale, scale, degrees);
    return pen;
}

Pen Pen::Mirrored() const {
    Pen pen = *this;
    pen.place_ = place_ * Matrix::Place({0, 0}, -1, 1, 0);
    return pen;
}

Pen Pen::Far(float distance) const {
    Pen pen = *this;
    // Replaces the distance, unlike the opacity of Faint, which multiplies.
    pen.distance_ = distance;
    return pen;
}

Pen Pen::Own(float part) const {
    Pen pen = *this;
    // With a part of 1 both become 0, and colours pass through the light unchanged.
    pen.light_.shaded *= 1 - part;
    pen.light_.haze *= 1 - part;
    return pen;
}

Pen Pen::Faint(float opacity) const {
    Pen pen = *this;
    pen.opacity_ *= opacity;
    return pen;
}

Pen Pen::Free() const {
    Pen pen = *this;
    pen.free_ = true;
    return pen;
}

Pen Pen::Below(float height) const {
    // The mark of Free goes along into copies made from that pen, so parts drawn with them aren't
    // shrunk either.
    if (free_) return *this;
    const float unit = picture_->width() / (kRight - kLeft);
    const float x = place_.e / unit + kLeft;
    // The picture's lower edge is kBottom, whatever its height; this is the pen's origin in canvas
    // units.
    const float foot = kBottom - (picture_->height() - place_.f) / unit;
    // Takes the pen as upright, since only the vertical scale counts.
    const float tall = std::abs(place_.d) * height / unit, room = foot - kBoard.bottom;
    // Things beside the board keep their height, with a margin for their breadth of 0.3 of it.
    if (x < kBoard.left - 0.3f * tall || x > kBoard.right + 0.3f * tall || tall <= room)
        return *this;
    // With the foot at 900 there is room for 360 units, so something 600 tall is scaled by 0.6.
    // Close under the board it stops at 0.3.
    return At(0, 0, std::max(room / tall, 0.3f));
}

Pen Pen::Reflected(float opacity) const {
    Pen pen = Faint(opacity);
    // Flips about the pen's origin, which therefore has to stand on the waterline.
    pen.place_ = place_ * Matrix::Place({0, 0}, 1, -1, 0);
    return pen;
}

void Pen::Fill(const Path& path, Colour colour, float opacity) const {
    Paint paint;
    paint.colour = light_.On(colour, distance_);
    paint.opacity = opacity * opacity_;
    picture_->Fill(path.Flatten(place_), paint);
}

void Pen::Fade(const Path& path, std::vector<Paint::Stop> stops) const {
    Paint paint;
    paint.kind = Paint::Down;
    paint.opacity = opacity_;
    for (Paint::Stop& stop : stops) {
        // Heights are taken on the pen's own vertical axis; the fade runs straight down the
        // picture even if the pen is turned.
        stop.at = place_({0, stop.at}).y;
        stop.colour = light_.On(stop.colour, distance_);
    }
    // The lookup of a height needs ascending stops, and there has to be at least one.
    if (stops.front().at > stops.back().at) std::ranges::reverse(stops);   // A reflection.
    paint.stops = std::move(stops);
    picture_->Fill(path.Flatten(place_), paint);
}

void Pen::Line(const Path& path, Colour colour, float width, float opacity) const {
    Paint paint;
    paint.colour = light_.On(colour, distance_);
    paint.opacity = opacity * opacity_;
    // The brush is applied after flattening, in pixels, so it stays round under unequal scales.
    picture_->Fill(Stroke(path.Flatten(place_), width * place_.Scale()), paint);
}

void Pen::Lit(const Path& path, const Tones& tones, float dx, float dy) const {
    Picture::Outline outline = path.Flatten(place_);
    float left = 1e9f, top = 1e9f, right = -1e9f, bottom = -1e9f;
    for (const auto& part : outline) {
        for (Point point : part) {
            left = std::min(left, point.x), right = std::max(right, point.x);
            top = std::min(top, point.y), bottom = std::max(bottom, point.y);
        }
    }
    // An outline without breadth or height would divide by zero in the slopes below.
    if (left >= right || top >= bottom) return;
    Paint shade;
    shade.colour = light_.On(tones.shade, distance_);
    shade.opacity = opacity_;
    picture_->Fill(outline, shade);

    float scale = place_.Scale();
    Picture::Outline body = outline;
    for (auto& part : body) {
        // By default the body goes up and left, which leaves the shade showing as a rim at the
        // lower right.
        for (Point& point : part)
            point = point + Point{dx, dy} * scale;
    }
    // Light at the upper left turns into the body's colour on the way to the lower right.
    constexpr float kAcross = 0.75f, kLength = kAcross * kAcross + 1, kReached = 0.6f;
    Paint paint;
    paint.kind = Paint::Slant;
    paint.opacity = opacity_;
    paint.colour = light_.On(tones.light, distance_);
    paint.second = light_.On(tones.base, distance_);
    paint.slopeX = kAcross / ((right - left) * kLength * kReached);
    paint.slopeY = 1 / ((bottom - top) * kLength * kReached);
    // The slant is 0 at the upper left corner of the moved box. Its width adds 0.8 and its height
    // 1.07, so the middle has 0.93 and the base colour is reached just beyond it.
    paint.offset = -(left + dx * scale) * paint.slopeX - (top + dy * scale) * paint.slopeY;
    picture_->Fill(body, paint, Blend::Normal, &outline);
}

// The light is left out: the colour comes out as given, by night too. The circle merely bounds the
// area, as the paint itself fades to nothing at the radius.
void Pen::Glow(Point centre, float radius, Colour colour, float opacity, Blend blend) const {
    Paint paint;
    paint.kind = Paint::Round;
    paint.colour = colour;
    paint.opacity = opacity * opacity_;
    paint.centre = place_(centre);
    paint.radius = radius * place_.Scale();
    picture_->Fill(Path::Circle(centre, radius).Flatten(place_), paint, blend);
}

// Here too the colour is used as given, without the light.
void Pen::Soft(const Path& path, float sigma, Colour colour, float opacity, Blend blend) const {
    picture_->FillSoft(path.Flatten(place_), sigma * place_.Scale(), colour, opacity * opacity_,
                       blend);
}

void Pen::SoftLine(const Path& path, float width, float sigma, Colour colour, float opacity) const {
    // Width and blur are both in local units and grow with the place.
    float scale = place_.Scale();
    picture_->FillSoft(Stroke(path.Flatten(place_), width * scale), sigma * scale, colour,
                       opacity * opacity_);
}

}   // namespace Painting
