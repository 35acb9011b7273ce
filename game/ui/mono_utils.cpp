/*
 * Sends icons to the coin counter and books the rewards that they stand for. Rewards travel as a
 * burst of scattered icons, as a stream of one after another, or as a single icon. TakeOff counts
 * such a flight and Finish ends it and runs `done`; until then HasFlights makes GoldIndicator keep
 * the counter up. A ticket for coins stays open during the flight, while MoveReward books other
 * kinds before their icons start.
 */
#include "game/ui/mono_utils.h"

#include "engine/anim/tween.h"
#include "engine/core/scenes.h"
#include "engine/draw/picture.h"
#include "game/state/cutils.h"
#include "game/ui/effects/gold_fly.h"
#include "game/ui/effects/move_acorn_anim.h"
#include "game/ui/gold_indicator.h"
#include "game/ui/resolution_fixed3d.h"
#include "game/ui/sound.h"

// Flights. The timed motions are in mono_utils_motions.cpp.

namespace {

constexpr int kCoins = 6;        // Whatever the amount.
constexpr float kPause = 0.5f;   // Between the last landing and what follows.
constexpr float kBetweenIcons = 0.1f;
constexpr float kBend = -0.4f;   // World units.

Ref<Component> scene;
int inTheAir = 0;

TypeMaterial Material(VirtualCurrencyNameType kind) {
    // There is no default case, so a compiler that warns about switches can name a kind that was
    // added but forgotten here.
    switch (kind) {
        case VirtualCurrencyNameType::HINT:
            return TypeMaterial::HINT;
        case VirtualCurrencyNameType::PICKUP:
            return TypeMaterial::PICK_UP;
        case VirtualCurrencyNameType::FLASH:
            return TypeMaterial::ROCKET;
        case VirtualCurrencyNameType::SPIN:
            return TypeMaterial::SPIN;
        case VirtualCurrencyNameType::BEE:
            return TypeMaterial::BEE;
        case VirtualCurrencyNameType::COIN:
            break;
    }
    return TypeMaterial::GOLD;
}

void Schedule(float seconds, std::function<void()> task) {
    // Without a wait the task runs within this call, before the caller goes on.
    if (seconds <= 0) return task();
    MonoUtils::Scene().After(seconds, std::move(task));
}

void TakeOff() {
    MonoUtils::Scene();   // A new one begins to count.
    ++inTheAir;
}

void Finish(const Flight& flight) {
    // Counted down before `done` runs, so that `done` no longer finds this flight in the air and
    // may start another.
    --inTheAir;
    if (flight.done) flight.done();
}

// True: the counter is still coming.
bool LiftCounter() {
    return GoldIndicator::instance && GoldIndicator::instance->Lift();
}

void PulseCounter() {
    if (GoldIndicator::instance) GoldIndicator::instance->PulseCoin();
}

// Sends one icon on a slight curve; it grows from half its size.
GoldFly& FlyOne(const PicturePath& picture, Vec2 from, Vec2 to, float scale, float speed) {
    auto& icon = MonoUtils::Scene().Spawn<GoldFly>("gold_fly");
    icon.picture->SetPicture(picture);
    icon.SetWorldPosition(from);
    icon.scale = Vec2{scale, scale} / 2;
    ScaleTo(icon, scale, 0.3f).With(Ease::Linear);

    const float unit = ResolutionFixed3D::WorldUnit();
    const std::array way{from, CUtils::GetMiddlePoint(from, to, kBend * unit), to};
    const auto curve = SmoothPath(way, 8);
    // Length and speed both grow with the unit, so the time does not depend on it: 10 units at a
    // speed of 20 take half a second.
    MoveAlong(icon, curve, PathLength(curve) / (speed * unit)).With(Ease::OutSine).Then([&icon] {
        icon.OnMoveComplete();
    });
    return icon;
}

void FlyLast(const PicturePath& picture, int ticket, const Flight& flight, float scale) {
    GoldFly& icon =
        FlyOne(picture, flight.from, GoldIndicator::CoinPosition(), scale, flight.speed);
    icon.ticket = ticket;
    icon.credited = flight.credited;
    // The flight stays counted until this icon has landed, whatever became of those before it.
    icon.landed = [flight] { Finish(flight); };
}

// One after the other; the last one carries the rest.
Routine Stream(PicturePath picture, int count, Flight flight, float scale) {
    // The parameters are values because the routine runs on after its caller has returned;
    // references would dangle after the first wait.
    for (int i = 0; i < count; ++i) {
        co_await Seconds(kBetweenIcons);
        // Of 4 icons, three are only for show and the fourth ends the flight.
        if (i < count - 1) {
            FlyOne(picture, flight.from, GoldIndicator::CoinPosition(), scale, flight.speed);
        } else {
            FlyLast(picture, 0, flight, scale);
        }
    }
}

void StartStream(const PicturePath& picture, int count, const Flight& flight, float scale) {
    TakeOff();
    // TakeOff has counted it already, so even an empty flight has to pass through Finish.
    if (count <= 0) return Finish(flight);
    const bool comes = LiftCounter();
    // Captures copies, also of the reference parameters, since the task may run after this
    // function has returned.
    Schedule(comes ? 0.25f : 0, [=] {
        Sound::Play(Sound::flightStart);
        MonoUtils::Scene().Run(Stream(picture, count, flight, scale));
    });
}

// After the counter has come in, where it has to. The ticket is paid when the last one lands.
void StartBurst(MoveAcornAnim::Burst burst, int ticket, const Flight& flight, float wait) {
    TakeOff();
    if (burst.count <= 0) return Finish(flight);
    const bool comes = LiftCounter();
    burst.from = flight.from;
    burst.itemLanded = PulseCounter;
    burst.done = [ticket, flight] {
        // Booked before `credited` is told. The flight ends after a further pause, during which
        // the counter stays up.
        if (ticket) CurrencyController::Settle(ticket);
        if (flight.credited) flight.credited();
        Schedule(kPause, [flight] { Finish(flight); });
    };
    Schedule(comes ? wait : 0, [burst]() mutable {
        Sound::Play(Sound::flightStart);
        // Read after the wait, when the icons really start.
        burst.to = GoldIndicator::CoinPosition();
        MoveAcornAnim::Play(std::move(burst));
    });
}

}   // namespace

Component& MonoUtils::Scene() {
    // The static connects once, at the first call; from then on the icons go whenever scenes are
    // unloaded.
    [[maybe_unused]] static const int leaving = Scenes::onUnloading.Connect([] {
        if (scene) scene->Destroy();
    });
    if (!scene) {
        scene = Scenes::Persistent().Add("flights");
        scene->fill = Component::Fill::Both;
        scene->sorting = Sorting{Layer::UIEffect, 11};   // Over the lifted counter.
        // Flights that went with the old scene can no longer finish, and would otherwise hold the
        // counter up for good.
        inTheAir = 0;
    }
    return *scene;
}

void MonoUtils::MoveReward(const Grant& grant, Flight flight) {
    MoveReward(CurrencyController::Owe(grant), std::move(flight));
}

void MonoUtils::MoveReward(int ticket, Flight flight) {
    // Read before Settle, because the kind still decides below which icons fly.
    const auto grant = CurrencyController::Owed(ticket);
    if (grant && grant->kind == VirtualCurrencyNameType::COIN) {
        return MoveGolds(ticket, std::move(flight));
    }
    // For kinds other than coins no icon carries the ticket, so it is settled now. `credited` is
    // taken out of the flight so that it does not run again on landing.
    CurrencyController::Settle(ticket);
    if (auto credited = std::exchange(flight.credited, nullptr)) credited();
    if (!grant) {
        // Nothing is owed under this ticket, so nothing flies, but whoever waits for the end still
        // hears of it.
        if (flight.done) flight.done();
    } else if (flight.scatters) {
        MoveItems(Material(grant->kind), std::move(flight));
    } else {
        MoveGolds(Material(grant->kind), std::move(flight));
    }
}

void MonoUtils::MoveGolds(const Grant& grant, Flight flight) {
    MoveGolds(CurrencyController::Owe(grant), std::move(flight));
}

void MonoUtils::MoveGolds(int ticket, Flight flight) {
    // Half a second covers the counter's slide of 0.48 seconds; where the counter stands already,
    // the coins start at once.
    StartBurst({.count = kCoins}, ticket, flight, 0.5f);
}

void MonoUtils::MoveItems(TypeMaterial kind, Flight flight) {
    // Ticket 0 means none, so the burst settles nothing when it lands.
    StartBurst({.count = flight.icons,
                .picture = std::string(ChooseMaterial(kind)),
                .minScale = flight.minScale,
                .maxScale = flight.maxScale},
               0, flight, 0.25f);
}

void MonoUtils::MoveOneGold(int ticket, Flight flight) {
    TakeOff();
    FlyLast(ChooseMaterial(TypeMaterial::GOLD), ticket, flight, 1);
}

void MonoUtils::MoveGold(int ticket, Flight flight) {
    // The coin does not wait for the counter: CoinPosition already tells where it will come to
    // rest.
    LiftCounter();
    MoveOneGold(ticket, std::move(flight));
}

void MonoUtils::MoveGolds(TypeMaterial kind, Flight flight) {
    // A flight that asks for 12 icons gets 5, one that asks for 3 gets 3.
    StartStream(ChooseMaterial(kind), std::min(flight.icons, 5), flight, 1);
}

void MonoUtils::MoveGolds(PicturePath picture, Flight flight, float scale) {
    StartStream(picture, 4, flight, scale);
}

void MonoUtils::MoveOneGold(PicturePath picture, Flight flight, float scale) {
    TakeOff();
    FlyLast(picture, 0, flight, scale);
}

std::string_view MonoUtils::ChooseMaterial(TypeMaterial kind) {
    switch (kind) {
        case TypeMaterial::HINT:
            return "icons/lamp";
        case TypeMaterial::PICK_UP:
            return "icons/target";
        case TypeMaterial::ROCKET:
            return "icons/rocket";
        case TypeMaterial::SPIN:
            return "icons/spin";
        case TypeMaterial::BEE:
            return "icons/bee";
        case TypeMaterial::GOLD:
            break;
    }
    return "icons/coin";
}

std::string_view MonoUtils::ChooseMaterial(VirtualCurrencyNameType kind) {
    return ChooseMaterial(Material(kind));
}

void MonoUtils::MoveButterfly(Vec2 from, Task landed) {
    // Without a target it flies to the world's origin.
    Vec2 to = posTargetButterFly ? posTargetButterFly->WorldPosition() : Vec2{};
    // There is no TakeOff here, so a butterfly does not count as a flight and does not hold the
    // counter up.
    GoldFly& butterfly = FlyOne("icons/leaf_butterfly", from, to, 1.2f, 20);
    butterfly.credited = std::move(landed);
}

void MonoUtils::SetIndicatorGold_PlayerUp(Component& owner, bool leadsToShop) {
    if (GoldIndicator::instance) GoldIndicator::instance->LiftFor(owner, leadsToShop);
}

bool MonoUtils::HasFlights() {
    // After an unloading the count may still be that of the lost scene, so it says something only
    // while a scene exists.
    return scene && inTheAir > 0;
}
