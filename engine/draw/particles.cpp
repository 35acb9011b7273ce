/*
 * Keeps a list of living particles that Emit adds to, Move ages and removes, and Draw turns into
 * one textured quad each. OnFrame moves the old ones before it emits new ones, so that these are
 * first drawn where they begin. Play only sets the clock and a flag; the burst follows in the next
 * frame. Positions and velocities are in the component's own space or, with `staysBehind`, in the
 * world's, and Emit and Draw must agree on which.
 */
#include "engine/draw/particles.h"

#include <numbers>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"

SCENE_CLASS(Particles, Component, playsAtOnce, loops, duration, burst, rate, removesItself, life,
            speed, direction, spread, gravity, drag, round, onEdge, staysBehind, startSize, endSize,
            turn, spin, flutters, stretch, startColor, endColor, fadeIn, fadeOut, SetPicture,
            SetPictures, colors, Play, Stop, Clear)

namespace {

constexpr float kDegree = std::numbers::pi_v<float> / 180;
// For each component: Emit cuts its count to what is left below this.
constexpr int kMost = 2000;

// Chance of their own: a sparkle more doesn't change how the game goes on.
Random& Looks() {
    // One row of numbers for all Particles components, from a fixed start.
    static Random looks(7);
    return looks;
}

float Chance(Vec2 range) {
    return range.x == range.y ? range.x : Looks().Float(range.x, range.y);
}

// A light that fades from its middle.
const std::shared_ptr<Texture>& Dot() {
    // Made at the first call and shared by all particles without a picture.
    static const std::shared_ptr<Texture> dot = [] {
        constexpr int kSide = 64;
        Image image(kSide, kSide);
        for (int y = 0; y < kSide; ++y) {
            for (int x = 0; x < kSide; ++x) {
                float far = Vec2{x + 0.5f - kSide / 2, y + 0.5f - kSide / 2}.Length() / (kSide / 2);
                float left = std::max(0.0f, 1 - far);
                uint8_t* pixel = image.At(x, y);
                pixel[0] = pixel[1] = pixel[2] = 255;
                // The factor of 1.4 with the cap makes the inner third fully opaque; half way out,
                // 0.5 becomes 0.7 and the alpha 178.
                pixel[3] =
                    static_cast<uint8_t>(255 * std::min(1.0f, left * left * (3 - 2 * left) * 1.4f));
            }
        }
        return Texture::From(image);
    }();
    return dot;
}

}   // namespace

bool ReadValue(const LayoutValue& value, std::vector<Color>& out) {
    out.clear();
    for (std::string_view word : value.Words()) {
        // On failure `out` keeps the colours read so far and one more entry for the word that
        // failed.
        if (!ReadValue(LayoutValue{word}, out.emplace_back())) return false;
    }
    return true;
}

void Particles::SetPicture(PicturePath picture) {
    pictures_.clear();
    // Without a picture the list stays empty, which makes Draw take the dot.
    if (!picture.path.empty()) pictures_.push_back(Texture::Get(picture.path));
}

void Particles::SetPictures(std::vector<PicturePath> pictures) {
    pictures_.clear();
    for (const PicturePath& picture : pictures)
        pictures_.push_back(Texture::Get(picture.path));
}

// Particles that still live from an earlier round stay.
void Particles::Play() {
    playing_ = true;
    begins_ = true;   // Its first particles come with the next frame, when all has been set.
    time_ = waiting_ = 0;
}

void Particles::Stop() {
    playing_ = false;
}

void Particles::Clear() {
    playing_ = false;
    alive_.clear();
}

void Particles::OnEnable() {
    // What was left from the last time it was shown must not appear again.
    Clear();
    if (playsAtOnce) Play();
}

void Particles::Emit(int count) {
    const Rect area = Area();
    const Transform toWorld = staysBehind ? ToWorld() : Transform{};
    count = std::min(count, kMost - static_cast<int>(alive_.size()));
    for (int i = 0; i < count; ++i) {
        Vec2 place{Looks().Float(-1, 1), Looks().Float(-1, 1)};
        // `place` is drawn from -1 to 1 on both axes. In an ellipse its x becomes the angle and
        // the root of its y the distance, as without the root they would crowd in the middle. On a
        // box's edge the sides are chosen by their length: at 300 by 100, three of four particles
        // begin at the top or bottom.
        if (round) {
            float angle = place.x * 180 * kDegree;
            float far = onEdge ? 1 : std::sqrt(std::abs(place.y));
            place = Vec2{std::cos(angle), std::sin(angle)} * far;
        } else if (onEdge) {
            (Looks().Float(0, area.width + area.height) < area.width ? place.y : place.x) =
                Looks().Int(0, 2) == 0 ? -1.0f : 1.0f;
        }
        // Half the spread to either side: direction 90 with spread 60 gives 60 to 120 degrees.
        float heading = (direction + spread * Looks().Float(-0.5f, 0.5f)) * kDegree;
        Vec2 velocity = Vec2{std::cos(heading), std::sin(heading)} * Chance(speed);
        Vec2 from = toWorld.Apply(area.Middle() + place * area.Size() / 2);
        // The velocity is the difference of two transformed points, so that it is turned and
        // scaled but not shifted. The least life of 0.01 keeps Draw from dividing by zero.
        alive_.push_back(
            {.position = from,
             .velocity = toWorld.Apply(velocity) - toWorld.Apply({}),
             .size = Chance(startSize),
             .turn = Chance(turn),
             .spin = Chance(spin),
             .age = 0,
             .life = std::max(0.01f, Chance(life)),
             .color =
                 colors.empty() ? Color{} : colors[Looks().Int(0, static_cast<int>(colors.size()))],
             .picture = pictures_.empty() ? 0 : Looks().Int(0, static_cast<int>(pictures_.size())),
             .phase = Looks().Float(0, 6.28f)});
    }
}

void Particles::Move(float seconds) {
    // The power makes drag independent of the frame rate: with 0.5, one step of a second keeps a
    // half, and two steps of half a second keep 0.71 each, again a half.
    const float kept = std::pow(1 - std::clamp(drag, 0.0f, 0.999f), seconds);
    for (Particle& particle : alive_) {
        particle.age += seconds;
        particle.velocity = (particle.velocity + gravity * seconds) * kept;
        particle.position += particle.velocity * seconds;
        particle.turn += particle.spin * seconds;
    }
    // After this each particle's age is below its life, which the fades in Draw count on.
    std::erase_if(alive_, [](const Particle& particle) { return particle.age >= particle.life; });
}

void Particles::OnFrame() {
    const float delta = Clock::Delta();
    Move(delta);
    if (playing_) {
        if (std::exchange(begins_, false)) Emit(burst);
        time_ += delta;
        // Parts of a particle are carried over: a rate of 30 at 60 frames a second gives one in
        // every second frame.
        waiting_ += rate * delta;
        int due = static_cast<int>(waiting_);
        waiting_ -= static_cast<float>(due);
        Emit(due);
        if (time_ >= duration) {
            if (loops) {
                // Keeps what ran over, so rounds don't drift: 1.02 of 1 second goes on at 0.02.
                // With no duration each frame is a round with its own burst.
                time_ = duration > 0 ? std::fmod(time_, duration) : 0;
                Emit(burst);
            } else {
                playing_ = false;
            }
        }
    }
    // Playing() also counts the living, so it waits for the last one to fade.
    if (removesItself && !Playing()) Destroy();
}

void Particles::Draw(Canvas& canvas) {
    if (alive_.empty()) return;
    // World positions are taken back to the component's space as it is now, so they stay put while
    // it moves.
    const Transform toOwn = staysBehind ? ToWorld().Inverse() : Transform{};
    static constexpr int kQuad[] = {0, 1, 2, 0, 2, 3};
    for (const Particle& particle : alive_) {
        float part = particle.age / particle.life;
        Color tint = Lerp(startColor, endColor, part) * particle.color * color;
        // Neither fade can divide by zero: `part` is at least 0 and below 1, so each condition
        // holds only for a fade above 0.
        if (part < fadeIn) tint.a *= part / fadeIn;
        if (part > 1 - fadeOut) tint.a *= (1 - part) / fadeOut;
        Texture& texture = pictures_.empty() ? *Dot() : *pictures_[particle.picture];
        Vec2 native = texture.Size();
        if (tint.a <= 0 || native.y <= 0) continue;

        float height = particle.size * Lerp(1, endSize, part);
        float angle = particle.turn * kDegree;
        Vec2 half{height * native.x / native.y / 2, height / 2};
        // The cosine narrows the quad, then mirrors it as it turns negative; a full turn takes
        // about 0.7 seconds.
        if (flutters) half.x *= std::cos(particle.phase + particle.age * 9);
        if (stretch > 0) {
            // Streaks point along their flight and ignore `turn`. At 200 units a second, a stretch
            // of 0.1 adds 20 units, half at each end.
            angle = std::atan2(particle.velocity.y, particle.velocity.x);
            half.x += particle.velocity.Length() * stretch / 2;
        }
        Vec2 right = Vec2{std::cos(angle), std::sin(angle)} * half.x;
        Vec2 up = Vec2{-std::sin(angle), std::cos(angle)} * half.y;
        auto corner = [&](Vec2 place, Vec2 uv) {
            return Vertex{toOwn.Apply(particle.position + place), tint, uv};
        };
        Vertex corners[] = {corner(up - right, {0, 0}), corner(up + right, {1, 0}),
                            corner(right - up, {1, 1}), corner(-right - up, {0, 1})};
        canvas.Mesh(corners, kQuad, &texture);
    }
}
