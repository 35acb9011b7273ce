/*
 * Runs the countdown of one gift at a time and hands out its contents. AddEvent saves the key's
 * colour and the drawn contents and starts at zero, PingTime counts up until the gift is ready,
 * and TakeGift gives it and clears it. State() is worked out from the saved reward type and time_,
 * so the two have to change together.
 */
#include "game/events/countdown_gift.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "game/analytics/analytics_events.h"
#include "game/events/weekday/event_kinds.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_events.h"

SCENE_CLASS(CountdownGift, Component)

namespace {

constexpr int kReady = -1;   // In place of the seconds.

struct KeyGift {
    TYPE_BUTTERFLY key;
    int seconds;
    int testSeconds;
    Const::Reward contents[3];   // One of them.
    int tournamentItems;
    std::string_view box;
};
// The rows have to stand in the order of the enum's numbers: AddEvent saves that number, and
// Gift() uses it as the index.
constexpr KeyGift kGifts[] = {
    {TYPE_BUTTERFLY::ORANGE_BTF,
     300,
     60,
     {Const::Coins(25), Const::Coins(30), Const::Bees(3)},
     3,
     "icons/gift_butterfly_orange"},
    {TYPE_BUTTERFLY::YELLOW_BTF,
     420,
     70,
     {Const::Coins(40), Const::Coins(50), Const::Bees(4)},
     4,
     "icons/gift_butterfly_yellow"},
    {TYPE_BUTTERFLY::VIOLET_BTF,
     600,
     80,
     {Const::Coins(75), Const::Coins(100), Const::Bees(5)},
     5,
     "icons/gift_butterfly_violet"},
};

// A colour that nobody knows counts as the first.
const KeyGift& Gift() {
    const int key = Prefs::TypeBTFOpenGift;
    return kGifts[key >= 0 && key < static_cast<int>(std::size(kGifts)) ? key : 0];
}

int Duration() {
    return ConfigController::instance.devTestMode ? Gift().testSeconds : Gift().seconds;
}

}   // namespace

CountdownGift::StateCountDown CountdownGift::State() {
    // The type is asked first, because OffCountDown leaves kReady in time_ too: without a type
    // that means off, with one it means ready.
    if (!instance || CUtils::GetRewardEventType().empty()) return StateCountDown::OFF;
    return instance->time_ == kReady ? StateCountDown::DONE : StateCountDown::ON;
}

int CountdownGift::GetTimeCountDownRemain() {
    // Stays at zero when devTestMode shortens a running gift: 200 seconds into one of 300, a
    // change to 60 would give -140.
    return State() == StateCountDown::ON ? std::max(Duration() - instance->time_, 0) : 0;
}

TYPE_BUTTERFLY CountdownGift::GetTypeKeyOpenGift() {
    return Gift().key;
}

Const::Reward CountdownGift::Contents() {
    return Gift().contents[std::clamp(Prefs::ContentsOpenGift.Get(), 0, 2)];
}

int CountdownGift::TournamentItems() {
    return Gift().tournamentItems;
}

std::string_view CountdownGift::Box() {
    return Gift().box;
}

// Ignored while another gift runs or waits. Listeners are called last, when all that they may read
// is saved.
void CountdownGift::AddEvent(TYPE_BUTTERFLY key) {
    if (!instance || IsOnEvent()) return;
    Prefs::TypeBTFOpenGift = static_cast<int>(key);
    Prefs::ContentsOpenGift = Random::Range(0, 3);
    Prefs::UnlockGiftCountDown = false;
    CUtils::SetRewardEventType({RewardEventType::BUTTERFLY});
    instance->Store(0);
    onCountDown();
}

std::optional<Const::Reward> CountdownGift::TakeGift() {
    if (State() != StateCountDown::DONE) return {};
    Analytics::ClaimCountdownGift(GetTypeKeyOpenGift());
    const Const::Reward contents = Contents();
    // Comes before OffCountDown, so that listeners still find the gift ready and can read what it
    // holds.
    onTaken();
    instance->OffCountDown();
    return contents;
}

// Who closed the game on a ready gift has lost it; a running one goes on after a short while.
void CountdownGift::OnStart() {
    time_ = CUtils::GeTimeCountDownEvent();
    if (State() == StateCountDown::DONE) {
        Analytics::MissCountdownGift(GetTypeKeyOpenGift());
        OffCountDown();
    }
    LoseIfAwayLong();
    CallEvery("PingTime", 1, 1, [this] { PingTime(); });
}

void CountdownGift::OnPause() {
    // Ticks change time_ in memory alone, so without this a restart would go back to an older
    // count.
    if (State() == StateCountDown::ON) Store(time_);
    CUtils::TimePauseGameCountDown = Clock::Now();
}

void CountdownGift::OnResume() {
    LoseIfAwayLong();
}

void CountdownGift::LoseIfAwayLong() {
    const DateTime left = CUtils::TimePauseGameCountDown;
    // A crash later on is no long way.
    CUtils::TimePauseGameCountDown = DateTime{};
    // 300 seconds away still keep the gift, 301 lose it. A running one goes as well, but only a
    // ready one is reported as missed.
    if (!IsOnEvent() || left == DateTime{} ||
        Clock::Now().SecondsSince(left) <= TIME_OUT_RESET_EVENT) {
        return;
    }
    if (State() == StateCountDown::DONE) Analytics::MissCountdownGift(GetTypeKeyOpenGift());
    OffCountDown();
}

void CountdownGift::PingTime() {
    if (State() != StateCountDown::ON) return;
    // With a duration of 300, the tick from 299 to 300 stores kReady; later ticks then stop at the
    // check above.
    if (++time_ >= Duration()) {
        Store(kReady);
        if (!Prefs::UnlockGiftCountDown) Analytics::UnlockCountdownGift(GetTypeKeyOpenGift());
        Prefs::UnlockGiftCountDown = true;
    }
    onCountDown();
}

void CountdownGift::Store(int time) {
    time_ = time;
    CUtils::SeTimeCountDownEvent(time);
}

void CountdownGift::OffCountDown() {
    CUtils::SetRewardEventType({});
    Prefs::UnlockGiftCountDown = false;
    Store(kReady);
    onCountDown();
}
