#pragma once

#include <memory>
#include <vector>

#include "engine/core/component.h"
#include "engine/draw/texture.h"

struct LayoutValue;
bool ReadValue(const LayoutValue& value, std::vector<Color>& out);   // `#FFC23D #5485F3`

// Many small pictures that fly, turn and fade: sparkles, confetti, dust. They begin somewhere in
// the component's box. Pairs are the least and the most, drawn by chance for each particle.
//
// A layout whose root is Particles is an effect of its own: `Spawn<Particles>("confetti")`.
class Particles : public Component {
public:
    // When.
    bool playsAtOnce = true;      // Each time that it's shown; else `Play` starts it.
    bool loops = false;           // Else it ends after `duration`; the particles live on.
    float duration = 1;           // Seconds of one round.
    int burst = 0;                // So many at the beginning of a round,
    float rate = 0;               // and so many a second.
    bool removesItself = false;   // When the last one has gone.

    // Where to.
    Vec2 life{1, 1};            // Seconds.
    Vec2 speed{100, 200};       // Units a second.
    float direction = 90;       // Degrees, anticlockwise; 90 is up.
    float spread = 360;         // Degrees around the direction.
    Vec2 gravity;               // Units a second for each second: `0 -600` falls.
    float drag = 0;             // What part of its speed one loses in a second, 0 to 1.
    bool round = false;         // They begin in an ellipse instead of the box,
    bool onEdge = false;        // or only at its edge.
    bool staysBehind = false;   // They don't follow when the component moves.

    // How they look. `color` tints them all.
    Vec2 startSize{16, 24};      // Height, in units.
    float endSize = 1;           // In start sizes.
    Vec2 turn;                   // At the beginning, degrees.
    Vec2 spin;                   // Degrees a second.
    bool flutters = false;       // Turns its face away and back, as confetti does.
    float stretch = 0;           // Drawn longer by the way of so many seconds: streaks.
    std::vector<Color> colors;   // Each takes one of these, by chance.
    Color startColor;            // Over its life.
    Color endColor;
    float fadeIn = 0;   // Parts of its life.
    float fadeOut = 0.4f;

    // One of them is drawn by chance for each particle; a soft dot without any.
    void SetPicture(PicturePath picture);
    void SetPictures(std::vector<PicturePath> pictures);

    void Play();    // From the beginning.
    void Stop();    // No new ones; the others live on.
    void Clear();   // None at all.
    bool Playing() const { return playing_ || !alive_.empty(); }

    void OnEnable() override;
    void OnFrame() override;
    void Draw(Canvas& canvas) override;

private:
    struct Particle {
        Vec2 position;   // Seen from the pivot, or in the world when it stays behind.
        Vec2 velocity;
        float size, turn, spin;
        float age, life;
        Color color;
        int picture;
        float phase;
    };

    void Emit(int count);
    void Move(float seconds);

    std::vector<std::shared_ptr<Texture>> pictures_;
    std::vector<Particle> alive_;
    bool playing_ = false;
    bool begins_ = false;
    float time_ = 0;      // In this round.
    float waiting_ = 0;   // Parts of a particle that are due.
};
