/*
 * Plays a gift box's short life with tweens: it flies in, shivers, throws off its lid, scatters
 * coins and fades away. ComeFrom and Open are meant to begin together, since Open first waits out
 * the flight that ComeFrom starts. Empty can come at a later moment or before the lid moves, and
 * the flag it sets then keeps Open from going past the shiver.
 */
#include "game/level_flow/gift_box.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/ui/sound.h"

SCENE_CLASS(GiftBox, Component, rays, coins, lid)

namespace {

constexpr float kComing = 0.4f;   // Seconds.
constexpr float kShiver = 0.3f;
constexpr float kSpringing = 0.45f;
constexpr float kEmptying = 0.3f;

// Where coins come to rest, seen from the middle of the box's upper edge.
struct Coin {
    Vec2 place;
    float size;
    float turn;
    float thin;   // Turned away from us.
};
constexpr Coin kCoins[] = {
    {{-84, 20}, 58, 20, 0.85f},  {{84, 18}, 60, -18, 0.9f},   {{32, 28}, 56, -8, 0.8f},
    {{-32, 44}, 68, 6, 1},       {{-132, 78}, 52, 30, 0.55f}, {{-58, 126}, 62, 8, 1},
    {{32, 110}, 58, -24, 0.7f},  {{116, 96}, 64, -14, 1},     {{10, 206}, 60, -10, 0.85f},
    {{186, 162}, 50, -30, 0.6f}, {{-88, 206}, 46, 24, 1},     {{104, 200}, 48, 12, 0.9f},
};
constexpr Vec2 kLidPlace{-186, 134};
constexpr Vec2 kInside{0, -40};

}   // namespace

void GiftBox::ComeFrom(Vec2 world) {
    // The place in the layout has to be read before the jump, because it is the goal of the
    // flight.
    const Vec2 home = position;
    SetWorldPosition(world);
    scale = {0.35f, 0.35f};
    MoveTo(*this, home, kComing).With(Ease::InOutQuad);
    ScaleTo(*this, 1, kComing).With(Ease::OutBack);
}

Routine GiftBox::Open() {
    co_await Seconds(kComing);
    PunchScale(*this, 0.06f, kShiver, 8, 0.6f);
    co_await Seconds(kShiver);
    // Asked 0.4 + 0.3 = 0.7 seconds after the start. A box emptied by then keeps its lid and makes
    // no coins or sound.
    if (isEmpty_) co_return;

    Sound::Play(Sound::Others::openBox);
    MoveTo(*lid, kLidPlace, kSpringing).With(Ease::OutCubic);
    RotateTo(*lid, 36, kSpringing).With(Ease::OutCubic);
    ScaleTo(*lid, 0.7f, kSpringing);
    rays->Show();
    // From turns the fade round: the rays begin at 0 and rise to the alpha they had.
    FadeTo(*rays, 0, 0.3f).From();
    float delay = 0;
    for (const Coin& coin : kCoins) {
        Picture& picture = coins->Add<Picture>();
        picture.SetPicture("icons/coin");
        picture.size = {coin.size, coin.size};
        picture.position = {coin.place.x * 0.3f, -30};
        picture.scale = {0.5f, 0.5f};
        MoveTo(picture, coin.place, kSpringing).With(Ease::OutBack, 1.2f).After(delay);
        ScaleTo(picture, Vec2{coin.thin, 1}, kSpringing).After(delay);
        RotateTo(picture, coin.turn, kSpringing).After(delay);
        // Coins start one after another in table order: the first at once, the twelfth after 11 *
        // 0.012 = 0.132 seconds.
        delay += 0.012f;
    }
    co_await Seconds(kSpringing);
}

void GiftBox::Empty() {
    isEmpty_ = true;
    // Without coins, when Open hasn't made them yet, this does nothing and the box alone fades.
    for (Component* coin : coins->Children()) {
        MoveTo(*coin, kInside, kEmptying).With(Ease::InBack, 1.2f);
        ScaleTo(*coin, 0.5f, kEmptying).With(Ease::InQuad);
    }
    FadeTo(*this, 0, kEmptying).With(Ease::InQuad);
}
