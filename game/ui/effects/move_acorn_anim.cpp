/*
 * Runs one burst of flying icons. Play gives it a component and starts Throw, a routine that
 * spawns the icons one by one and moves each to its hover point. The end of that move calls
 * SendOn, and the end of the second one Land. They share `burst_`, and the stage times and the
 * delay, which shrink as the throwing goes on.
 */
#include "game/ui/effects/move_acorn_anim.h"

#include <numbers>

#include "engine/anim/tween.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/state/cutils.h"
#include "game/ui/effects/gold_fly.h"
#include "game/ui/mono_utils.h"
#include "game/ui/resolution_fixed3d.h"

SCENE_CLASS(MoveAcornAnim, Component)

namespace {

constexpr int kGroup = 6;
constexpr float kInnerRadius = 2;   // World units, as is the next one.
constexpr float kOuterRadius = 4;
constexpr float kFaster = 0.02f;     // What both ways gain after each full group.
constexpr float kShortest = 0.01f;   // Seconds.
constexpr float kLightFade = 0.2f;
constexpr float kArc = 0.12f;   // How far the way to the counter bends, of its length.

// The last group may have fewer; its icons don't wait for one another.
bool IsInLastGroup(int index, int count) {
    // With 14 icons this holds from index 12 on. With 12 it never does, which keeps HoverPoints
    // from dividing by a remainder of 0.
    return index >= count / kGroup * kGroup;
}

}   // namespace

void MoveAcornAnim::Play(Burst burst) {
    if (burst.count <= 0) {
        if (burst.done) burst.done();
        return;
    }
    auto& anim = MonoUtils::Scene().Add<MoveAcornAnim>("burst");
    // Filled before Run, as Throw reads it from its first steps on.
    anim.burst_ = std::move(burst);
    anim.Run(anim.Throw());
}

std::vector<Vec2> MoveAcornAnim::HoverPoints(Vec2 from, int count) {
    constexpr float kTurn = 2 * std::numbers::pi_v<float>;
    const float unit = ResolutionFixed3D::WorldUnit();
    std::vector<Vec2> points;
    for (int i = 0; i < count; ++i) {
        float sector = kTurn / (IsInLastGroup(i, count) ? count % kGroup : kGroup);
        // A shift of at most a quarter sector each way leaves neighbours at least half a sector
        // apart.
        float angle = sector * (i % kGroup) + Random::Range(-sector / 4, sector / 4);
        float radius = Random::Range(kInnerRadius, kOuterRadius) * unit;
        points.push_back(from + Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
    // Shuffled only within each group, so that one ring is filled before the next begins: for 14
    // icons 0 to 5, 6 to 11, and 12 to 13.
    for (int first = 0; first < count; first += kGroup)
        CUtils::Shuffle(points, first, std::min(first + kGroup, count) - 1);
    return points;
}

Routine MoveAcornAnim::Throw() {
    auto& light = Add<Picture>("light");
    light.SetPicture("effects/glow");
    light.SetNativeSize();
    light.color = Color::Hex(0xFFE6A6, 0.8f);
    light.SetWorldPosition(burst_.from);
    light.scale = {0.5f, 0.5f};
    light_ = light;

    const std::vector<Vec2> points = HoverPoints(burst_.from, burst_.count);
    for (int i = 0; i < burst_.count; ++i) {
        // The light grows with each icon, for six of them from 0.5 to about 0.92.
        ScaleTo(*light_, 0.5f + 0.5f * i / burst_.count, delay_);
        auto& item = Spawn<GoldFly>("gold_fly");
        item.picture->SetPicture(burst_.picture);
        item.SetWorldPosition(burst_.from);
        item.scale = {0, 0};
        ScaleTo(item, Random::Range(burst_.minScale, burst_.maxScale), stage1_);
        MoveWorldTo(item, points[i], stage1_).With(Ease::OutSine).Then([this, i, &item] {
            SendOn(i, item);
        });

        delay_ = std::max(0.95f * delay_, kShortest);
        if (i == burst_.count - 1) co_return;
        co_await Seconds(delay_);
        // The first six icons take 0.3 seconds to their hover points, the next six 0.28, and so on
        // down to `kShortest`.
        if ((i + 1) % kGroup == 0) {
            stage1_ = std::max(stage1_ - kFaster, kShortest);
            stage2_ = std::max(stage2_ - kFaster, kShortest);
        }
    }
}

void MoveAcornAnim::SendOn(int index, Component& item) {
    // The light goes when the last icon leaves its hover point, not when it lands.
    if (index == burst_.count - 1) FadeTo(*light_, 0, kLightFade);
    float wait = IsInLastGroup(index, burst_.count)
                     ? 0
                     : delay_ * 0.2f * static_cast<float>(kGroup - (index + 1) % kGroup);
    Vec2 bend = CUtils::GetMiddlePoint(item.WorldPosition(), burst_.to,
                                       kArc * Distance(item.WorldPosition(), burst_.to));
    MoveAlong(item, std::array{bend, burst_.to}, stage2_)
        .With(Ease::InSine)
        .After(wait)
        .Then([this, index, &item] { Land(index, item); });
}

void MoveAcornAnim::Land(int index, Component& item) {
    if (burst_.itemLanded) burst_.itemLanded();
    if (index == burst_.count - 1 && burst_.done) burst_.done();
    item.Get<IMoveableObject>()->OnMoveComplete();
    // Counts landings instead of looking at the index, since icons can land out of order. The
    // moves call back into this component, so it has to outlast all of them.
    if (++landed_ == burst_.count) DestroyAfter(0.5f);
}
