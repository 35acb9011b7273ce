/*
 * Dresses the head of a dialog for the stored season, and keeps butterflies flying from one random
 * place to the next within their parent.
 */
#include "game/online/tournament/tournament_window.h"

#include <cmath>
#include <numbers>

#include "engine/anim/tween.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "game/online/tournament/tournament_season.h"

SCENE_CLASS(TournamentWindow, Component, landscape, cup, cupAt)
SCENE_CLASS(ButterflyMoveTournament, Picture)

namespace {

constexpr float kFlies[] = {10, 15};   // Seconds from one place to the next.

}   // namespace

void TournamentWindow::OnStart() {
    Component::OnStart();
    const TournamentSeason& season = TournamentSeason::Current();
    landscape->SetPicture(std::string(season.landscape));
    cup->SetPicture(std::string(season.cup));
    cup->position = cupAt;
}

void ButterflyMoveTournament::OnStart() {
    Picture::OnStart();
    Move();
}

void ButterflyMoveTournament::Move() {
    // Positions count from the middle: a butterfly 40 wide in a parent 400 wide may go from -180
    // to 180 and stays inside.
    const Vec2 room = (Parent()->size - size) / 2;
    const Vec2 next{Random::Range(-room.x, room.x), Random::Range(-room.y, room.y)};
    const Vec2 way = next - position;
    // The picture's head points along positive y: that way gives 90 - 90 = 0 degrees.
    rotation = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float> - 90;   // Head first.
    MoveTo(*this, next, Random::Range(kFlies[0], kFlies[1])).With(Ease::InOutSine).Then([this] {
        Move();
    });
}
