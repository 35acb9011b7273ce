/*
 * Runs the daily scratch ticket: whether there is one, what it wins, when it pays, and the
 * countdown to the next. The prize is drawn and stored before the ticket is rubbed, so the amount
 * under the cover is the one that gets paid. CheckCanEarnStarShopNewDay shows either ticket or
 * countdown. A finished scratch pays, and once the coins have flown Tidy folds the ticket into the
 * countdown, which brings a new ticket when the day changes.
 */
#include "game/monetization/shop/daily_shopping_reward.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "engine/store/pref_ahead.h"
#include "engine/ui/slider.h"
#include "game/events/achievement_controller.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/time_text.h"
#include "game/monetization/sales/sales.h"
#include "game/monetization/shop/scratch.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_quests.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(DailyShoppingReward, Component, ticket, scratch, window, prize, goldText, scratchNoText,
            timer, starEffect)

namespace {

constexpr PrefDay kLastPaid{PrefDateText{"DateTimeScratchTicket"}};   // The ticket's day.
constexpr Pref<int> kPrize{"gold_daily_shopping_reward", 0};          // Coins; 0: none is drawn.

struct Prize {
    int coins;
    int below;   // The draw, out of a hundred.
};
// The bounds must rise, and the last must lie above the highest draw, or the search finds no
// prize. A draw of 55 gives 10 coins, 56 gives 20, 86 gives 50 and 98 gives 100: chances of 56,
// 30, 12 and 2 in a hundred.
constexpr Prize kPrizes[] = {{10, 56}, {20, 86}, {50, 98}, {100, 100}};

constexpr float kTicketHeight = 266;
constexpr float kTimerHeight = 150;
constexpr float kCoverFade = 0.25f;
constexpr float kBeforeTidying = 0.5f;
constexpr float kFolding = 0.3f;
constexpr float kFilling = 0.7f;

}   // namespace

bool DailyShoppingReward::CanEarnStarShopNewDay() {
    // The last paid day has to lie before today, so a clock set back to an earlier day brings no
    // second ticket.
    return kLastPaid.Get() < Clock::Now().Date();
}

int DailyShoppingReward::SetGoldEarn() {
    kPrize = std::ranges::upper_bound(kPrizes, Random::Range(0, 100), {}, &Prize::below)->coins;
    return kPrize;
}

int DailyShoppingReward::EarnFreeStarShopNewDay(DateTime day) {
    if (kLastPaid.Get() >= day) return 0;
    // The day is marked before the coins are credited, so a second call for the same day returns 0
    // above.
    kLastPaid = day;
    const int coins = kPrize > 0 ? kPrize : SetGoldEarn();
    const int owed =
        CurrencyController::Owe({.amount = coins, .from = VirtualCurrencyFrom::SHOP_COIN});
    AchievementController::UpdateProgressQuestDaily(QuestEventDaily::ScratchTicket);
    return owed;
}

void DailyShoppingReward::OnStart() {
    Listen(scratch->onBeginScratch, [this] { window->Show(); });
    Listen(scratch->onCompleteScratch, [this] { OnCompleteScratch(); });
    CheckCanEarnStarShopNewDay();
}

void DailyShoppingReward::CheckCanEarnStarShopNewDay() {
    const bool canEarn = CanEarnStarShopNewDay();
    ticket->SetActive(canEarn);
    scratchNoText->SetActive(!canEarn);
    size.y = canEarn ? kTicketHeight : kTimerHeight;
    if (!canEarn) return CountDownFrom(1);
    CancelCalls("CountDownTimer");
    // Remembered for the payment. A ticket shown before midnight and rubbed after it pays for the
    // old day, and the new day's ticket is still to come.
    day_ = Clock::Now().Date();
    scratch->Cover();
    window->Hide();
    goldText->SetText(Join("x", kPrize > 0 ? kPrize : SetGoldEarn()));
}

void DailyShoppingReward::OnCompleteScratch() {
    const int owed = EarnFreeStarShopNewDay(day_);
    Sound::Play(Sound::Others::SpinFinish);
    FadeTo(*scratch, 0, kCoverFade);
    // The shop may be closed while the coins are still flying; IfAlive then drops the last steps.
    MonoUtils::MoveReward(owed, {.from = prize->WorldPosition(), .done = IfAlive([this] {
                                                                     Sales::OnShowDialogSale();
                                                                     Run(Tidy());
                                                                 })});
}

// The ticket folds up into the time until the next one.
Routine DailyShoppingReward::Tidy() {
    co_await Seconds(kBeforeTidying);
    FadeTo(*ticket, 0, kFolding);
    SizeTo(*this, {size.x, kTimerHeight}, kFolding);
    co_await Seconds(kFolding);
    ticket->Hide();
    // Made opaque again while hidden, or the next ticket would appear invisible.
    ticket->alpha = 1;
    scratchNoText->Show();
    CountDownFrom(0);
    starEffect->Play();
    MonoUtils::ChangingSlider(*scratchNoText, 0, 1, kFilling);
}

void DailyShoppingReward::CountDownFrom(float fraction) {
    scratchNoText->SetValue(fraction);
    // Started from several places, so the earlier calls go first and only one countdown runs.
    CancelCalls("CountDownTimer");
    CallEvery("CountDownTimer", 0, 1, [this] { CountDownTimer(); });
    CountDownTimer();
}

void DailyShoppingReward::CountDownTimer() {
    if (CanEarnStarShopNewDay()) {
        // The day has changed: a new prize is drawn before the ticket is shown, because that shows
        // the stored one.
        SetGoldEarn();
        return CheckCanEarnStarShopNewDay();
    }
    const DateTime now = Clock::Now();
    // Runs to the next midnight of the clock: at 22:30 this is 5400 seconds.
    const double left = now.Date().AddDays(1).SecondsSince(now);
    timer->SetText(DataMultiLanguage::Get("shopDialog_timer_next_scratch",
                                          TimeText::FormatTimeEventButton(static_cast<int>(left))));
}
