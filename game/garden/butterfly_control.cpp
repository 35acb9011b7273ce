/*
 * Keeps the butterflies on the screen in step with the garden's data and has them fly between
 * numbered points. SetPointMove() builds the points from the garden's seats and fills up the rest
 * of the picture. Each butterfly holds the index of its target, and these targets alone decide
 * which points are free. Its onReady signal leads to Wander(), which picks another flight or a
 * rest. Match() compares the screen with the data after a change.
 */
#include "game/garden/butterfly_control.h"

#include <algorithm>
#include <span>

#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_move.h"

SCENE_CLASS(ButterflyControl, Component)

namespace {

using Garden = ButterfliesGardenController;

// What one can sit on: from the middle of the screen's lower edge, and from which habitat on.
struct Seat {
    float x, y;
    int habitat;
};
// clang-format off
constexpr Seat kBeach[] = {{-149, 670, 0}, {7, 726, 0}, {-238, 746, 0}, {227, 716, 0},
                           {-118, 460, 1}, {163, 428, 3}, {-13, 556, 4}};
constexpr Seat kValley[] = {{-165, 604, 0}, {-271, 630, 0}, {-96, 668, 0}, {264, 410, 2},
                            {163, 616, 3}, {212, 690, 3}, {147, 872, 4}};
constexpr Seat kTrail[] = {{-261, 664, 0}, {-196, 722, 0}, {232, 700, 0}, {-229, 440, 1},
                           {212, 408, 1}, {-104, 396, 2}, {147, 552, 3}, {-178, 580, 4},
                           {258, 640, 4}};
constexpr Seat kVillage[] = {{-281, 566, 0}, {274, 570, 0}, {-207, 376, 1}, {242, 386, 1},
                             {-180, 522, 2}, {152, 530, 3}, {-2, 604, 4}, {-116, 410, 4}};
constexpr Seat kLavender[] = {{-224, 614, 0}, {-158, 640, 0}, {-132, 548, 0}, {212, 390, 1},
                              {283, 416, 1}, {-176, 376, 2}, {59, 686, 3}, {110, 868, 4}};
constexpr Seat kSnow[] = {{-269, 548, 0}, {272, 534, 0}, {189, 446, 1}, {77, 838, 3},
                          {-102, 742, 3}, {160, 742, 3}, {-200, 440, 4}};
constexpr Seat kSeaside[] = {{-269, 646, 0}, {-200, 646, 0}, {276, 446, 0}, {160, 352, 1},
                             {-104, 662, 2}, {4, 536, 2}, {179, 686, 3}, {-197, 446, 4}};
// clang-format on
constexpr std::span<const Seat> kSeats[] = {kBeach,    kValley, kTrail,  kVillage,
                                            kLavender, kSnow,   kSeaside};

// Where nothing but butterflies is, on every screen.
constexpr float kLowest = 346, kBelowTop = 176, kFromSide = 44;
constexpr float kWidest = 860;     // Of the picture.
constexpr Vec2 kHarvest{0, 385};   // Its button, from the lower edge.
// Holds for the points filled in, not for the seats of the tables.
constexpr float kFromHarvest = 116;
constexpr float kApart = 92;
constexpr int kPoints = 30;

constexpr float kRaised = 0.5f;   // Seconds.
constexpr float kCalled = 190;    // So far from the finger.

// The i-th of a sequence that fills 0 to 1 evenly, whenever it ends.
float Halton(int i, int base) {
    // Mirrors the digits of i behind the point: 6 is 110 in base 2, which becomes 0.011, or 0.375.
    float result = 0, part = 1;
    for (; i > 0; i /= base) {
        part /= static_cast<float>(base);
        result += part * static_cast<float>(i % base);
    }
    return result;
}

}   // namespace

void ButterflyControl::Init(int garden) {
    garden_ = garden;
    // The points must exist before a butterfly can be given one.
    SetPointMove(Garden::GetItemCollection(garden));
    for (const Garden::Butterfly& living : Garden::GetListButterShowInGarden(garden)) {
        ButterflyMove& butterfly = AddButterfly(living.type, living.size);
        butterfly.target = GetPointMove();
        butterfly.position = points_[butterfly.target];
        // Different counts from 0 to 3 keep them from all resting at the same time.
        butterfly.stepsMove = Random::Range(0, 4);
        butterflies_.push_back(butterfly);
    }
    OnNameButterInGarden();
}

// Works from the middle of the screen, so the lower edge lies at minus half the height. Targets
// are indexes into this list: after a rebuild a butterfly keeps its number, though another place
// may now stand behind it.
void ButterflyControl::SetPointMove(int habitat) {
    const Vec2 screen = Size();
    const float bottom = -screen.y / 2;
    std::vector<Vec2> points;
    for (const Seat& seat : kSeats[garden_])
        if (seat.habitat <= habitat) points.push_back({seat.x, bottom + seat.y});
    const float width = std::min(screen.x, kWidest) - 2 * kFromSide;
    const float height = screen.y - kLowest - kBelowTop;
    float apart = kApart;
    for (int i = 1; std::ssize(points) < kPoints; ++i) {
        // Each hundred tries lower the distance by a tenth, from 92 to 82.8 and so on, so that a
        // small area can still take all thirty points.
        if (i % 100 == 0) apart *= 0.9f;
        const Vec2 point{(Halton(i, 2) - 0.5f) * width, bottom + kLowest + Halton(i, 3) * height};
        const bool isFree = std::ranges::all_of(
            points, [&](Vec2 other) { return Distance(point, other) >= apart; });
        if (isFree && Distance(point, kHarvest + Vec2{0, bottom}) >= kFromHarvest)
            points.push_back(point);
    }
    points_ = std::move(points);
}

// Pairs off butterflies shown and butterflies stored, one to one. If two small ones of three have
// merged, one small one stays, two leave, and the new medium one starts from the given place.
void ButterflyControl::Match(Vec2 world, float shownSize) {
    auto living = Garden::GetListButterShowInGarden(garden_);
    std::erase_if(butterflies_, [&living](const Ref<ButterflyMove>& butterfly) {
        const auto same =
            std::ranges::find(living, Garden::Butterfly{butterfly->type, butterfly->tier});
        if (same == living.end()) {
            butterfly->Leave();
            return true;
        }
        // Removing the entry keeps a second equal butterfly from matching it again; what remains
        // in the end has yet to appear.
        living.erase(same);
        return false;
    });
    for (const Garden::Butterfly& born : living) {
        ButterflyMove& butterfly = AddButterfly(born.type, born.size);
        butterfly.Raise(DrawnAt().layer, DrawnAt().order + 1);   // Above the panel that it leaves.
        butterfly.After(kRaised, [&butterfly] { butterfly.PutBack(); });
        butterfly.SetWorldPosition(world);
        butterfly.Grow(shownSize / butterfly.size.x / ButterflyMove::kSizes[born.size], 1.6f);
        // Those that left are off the list by now, so their points can be chosen again.
        butterfly.target = GetPointMove();
        butterfly.Move(points_[butterfly.target], Random::Range(1.8f, 2.6f), 90);
        butterflies_.push_back(butterfly);
    }
}

void ButterflyControl::MoveWithNearPoints(Vec2 world) {
    const Vec2 finger = FromWorld(world);
    std::vector<int> near;
    for (int i = 0; i < std::ssize(points_); ++i)
        if (Distance(points_[i], finger) < kCalled && IsFree(i)) near.push_back(i);
    // Nearest first, so that with few butterflies the closest points are taken.
    std::ranges::sort(near, {}, [&](int point) { return Distance(points_[point], finger); });
    std::vector<ButterflyMove*> called = Butterflies();
    // Shuffles a list of pointers, so different ones come each time and butterflies_ keeps its
    // order.
    Random::shared.Shuffle(std::span(called));
    for (size_t i = 0; i < std::min(near.size(), called.size()); ++i) {
        Send(*called[i], near[i], 4);
        // With 0 left, the next Wander() goes straight to a rest.
        called[i]->stepsMove = 0;   // There it stays a while.
    }
}

void ButterflyControl::OnNameButterInGarden() {
    for (ButterflyMove* butterfly : Butterflies()) {
        const std::string& name = Garden::GetName(butterfly->type, garden_);
        const bool isOwn =
            butterfly->tier == 2 && name != Garden::GetDefaultName(butterfly->type, garden_);
        // An empty text clears the label of one that is not large or still has its default name.
        butterfly->ShowName(isOwn ? name : "");
    }
}

// Creates and connects a butterfly but does not list it: the caller sets its target and adds it to
// butterflies_, and until then IsFree() does not know it.
ButterflyMove& ButterflyControl::AddButterfly(int type, int size) {
    auto& butterfly = Spawn<ButterflyMove>("butterfly_move");
    butterfly.Init(garden_, type, size);
    Listen(butterfly.onReady, [this, &butterfly] { Wander(butterfly); });
    Listen(butterfly.onTouched, [this, &butterfly] { Send(butterfly, GetPointMove(), 5); });
    return butterfly;
}

std::vector<ButterflyMove*> ButterflyControl::Butterflies() const {
    std::vector<ButterflyMove*> all;
    for (const Ref<ButterflyMove>& butterfly : butterflies_)
        all.push_back(butterfly.Get());
    return all;
}

int ButterflyControl::GetPointMove() const {
    std::vector<int> free;
    for (int i = 0; i < std::ssize(points_); ++i)
        if (IsFree(i)) free.push_back(i);
    // With all points taken, two butterflies share one. Otherwise a listed butterfly never gets
    // its present point again, since its own target counts as taken.
    if (free.empty()) return Random::Range(0, static_cast<int>(points_.size()));
    return free[Random::Range(0, static_cast<int>(free.size()))];
}

bool ButterflyControl::IsFree(int point) const {
    // A point is taken from the moment a butterfly sets out for it, not from its arrival.
    return std::ranges::none_of(butterflies_, [point](const Ref<ButterflyMove>& butterfly) {
        return butterfly->target == point;
    });
}

void ButterflyControl::Send(ButterflyMove& butterfly, int point, float seconds) {
    butterfly.target = point;
    butterfly.Move(points_[point], seconds);
}

void ButterflyControl::Wander(ButterflyMove& butterfly) {
    // Counts down the flights before a rest. After the rest is chosen, 1 to 3 new flights are due,
    // as the upper bound 4 is excluded.
    if (butterfly.stepsMove-- > 0)
        return Send(butterfly, GetPointMove(), Random::Range(7.0f, 11.0f));
    butterfly.stepsMove = Random::Range(1, 4);
    butterfly.Rest(Random::Range(10.0f, 20.0f));
}
