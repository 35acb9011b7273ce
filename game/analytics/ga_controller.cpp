/*
 * Turns the wallet's signals, the events of ads and the progress through levels into reports for
 * the gameStats service. All of them pass through Deliver, which sends at once when
 * OpenRequested() is true and otherwise queues them in analyticsRun.waitingStats. Init opens the
 * service and gives it a callback that empties this queue in order. The wallet's signals are
 * connected while the program's globals are set up, so money that moves before Init is queued and
 * not missed. analyticsRun also remembers when the ad of a placement was opened.
 */
#include "game/analytics/ga_controller.h"

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/letters.h"
#include "engine/core/scenes.h"
#include "game/analytics/analytics_money.h"
#include "game/analytics/analytics_run.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_reports.h"
#include "platform/services.h"

namespace {

using Kind = VirtualCurrencyNameType;
using Word = const std::string&;
using platform::GameStats;
using enum GameStats::AdAction;
using enum GameStats::AdType;

constexpr Log kLog{"Event GA"};

GameStats& Stats() {
    return *platform::services.gameStats;
}

// At once, or when the service has been opened.
void Deliver(std::function<void()> send) {
    if (Stats().OpenRequested()) return send();
    analyticsRun.waitingStats.push_back(std::move(send));
}

void Send(const GameStats::AdEvent& ad) {
    kLog.Info(EnumName(ad.type), ' ', EnumName(ad.action), ' ', ad.network, ' ', ad.placement);
    // The event is captured by value, since the lambda may wait in the queue long after the caller
    // has returned.
    Deliver([ad] { Stats().Ad(ad); });
}

// Only a failed rewarded video comes through here; banners and interstitials are reported without
// a reason. A code that isn't listed becomes Unknown.
GameStats::AdFailure FailureOf(const platform::AdError& error) {
    using enum GameStats::AdFailure;
    switch (error.code) {
        case -5001:
            return NotLoaded;
        case -1009:
        case -1001:
        case -1000:
            return Offline;
        case 204:
            return NoneThere;
        default:
            return Unknown;
    }
}

void StartTimer(Word placement) {
    // Kept by placement alone, so a second show of the same placement before its close starts the
    // time anew.
    analyticsRun.adsOpened[placement] = Clock::RealTime();
}

std::optional<int64_t> StopTimer(Word placement) {
    // Extracting removes the entry, so one show gives one duration at most. A close or reward
    // without a show before it gets no duration, and 12.9 seconds are sent as 12.
    const auto opened = analyticsRun.adsOpened.extract(placement);
    if (opened.empty()) return std::nullopt;
    return static_cast<int64_t>(Clock::RealTime() - opened.mapped());
}

// A booster counts as the coins that it costs.
constexpr int kWorth[] = {
    1, 1, Const::HINT_COST, Const::GOLD_USE_TARGET_COST, Const::GOLD_USE_ROCKET_COST, 1};

void SendResource(bool earned, Kind kind, int amount, Word type, Word id) {
    const std::string name = Letters::Lower(EnumName(kind));
    kLog.Info(earned ? "earned " : "spent ", amount, ' ', name, ' ', type, ' ', id);
    // Although type and id are references, [=] copies the strings themselves, which lets the
    // report outlive the caller in the queue.
    Deliver([=] { Stats().Resource(earned, name, amount, type, id); });
}

void SendEventEarnResources(const CurrencyController::Earned& earned) {
    const Grant& grant = earned.grant;
    const bool isOfVideo = grant.valueType == VirtualCurrencyValueType::REWARDED_AD;
    // kWorth is indexed by the number of the kind, so its order must follow
    // VirtualCurrencyNameType, and a new kind needs an entry or the index runs past the end. A
    // grant of 3 of the kind at index 2 is sent as 3 * HINT_COST. Spins and bees name their pool
    // as the source even when a video brought them.
    SendResource(true, grant.kind, grant.amount * kWorth[static_cast<int>(grant.kind)],
                 Letters::Lower(EnumName(grant.valueType)),
                 grant.kind == Kind::SPIN  ? "spinPool"
                 : grant.kind == Kind::BEE ? "beePool"
                 : isOfVideo               ? Prefs::CurPlacementNameReward.Get()
                                           : earned.resourceId);
}

void SendEventSpendResources(Kind kind, int amount, std::string_view id = "") {
    SendResource(false, kind, amount, "game",
                 std::string(id.empty() ? Analytics::GetCurrentPuzzleName() : id));
}

[[maybe_unused]] const int kSignals[] = {
    CurrencyController::onEarned.Connect(SendEventEarnResources),
    CurrencyController::onUsed.Connect([](ItemName item) {
        // The signal names an item but no amount, so each one counts as a single item at its
        // worth.
        const Kind kind = Analytics::KindOf(item);
        SendEventSpendResources(kind, kWorth[static_cast<int>(kind)]);
    }),
    // Coins count as the booster that they paid.
    CurrencyController::onSpent.Connect([](const CurrencyController::Spent& spent) {
        // Relies on the boosters standing next to each other in ItemName, from HINT to FLASH.
        // Coins spent on an item that is neither in this range nor OTHER are not reported here.
        if (spent.item >= ItemName::HINT && spent.item <= ItemName::FLASH)
            SendEventSpendResources(Analytics::KindOf(spent.item), spent.coins);
        if (spent.item == ItemName::OTHER)
            SendEventSpendResources(Kind::COIN, spent.coins, "extra_life");
    }),
};

void SendProgression(bool complete, std::string_view puzzleName, int level) {
    // Checked before queueing, so a player who isn't tracked leaves nothing waiting either.
    if (!Prefs::GAAllowTrackingProgresion) return;
    kLog.Info(complete ? "completed " : "started ", puzzleName, ' ', level);
    // A string_view doesn't own its text, so the name is copied into mode before the report may
    // wait.
    Deliver(
        [=, mode = std::string(puzzleName)] { Stats().Progression(complete, mode, Join(level)); });
}

}   // namespace

void GAController::Init() {
    Stats().Open(GameAnalyticsController::GetAfUserId(), Scenes::Persistent().IfAlive([] {
        // The exchange empties the shared queue before the first report goes out, so one that is
        // added meanwhile lands in a new list and doesn't disturb the loop.
        for (const auto& send : std::exchange(analyticsRun.waitingStats, {}))
            send();
    }));
}

void GAController::ReportFirstCoins() {
    // Takes the same way as a real grant; the fields of the grant that aren't named keep their
    // defaults.
    SendEventEarnResources({{.amount = 200}, "first_open"});
}

void GAController::SendEventBannerAdClicked(Word network, Word placement) {
    Send({Clicked, Banner, network, placement});
}
void GAController::SendEventBannerAdsShow(Word network, Word placement) {
    Send({Show, Banner, network, placement});
}
void GAController::SendEventBannerAdsFailedShow(Word network, Word placement,
                                                const platform::AdError&) {
    Send({FailedShow, Banner, network, placement});
}

void GAController::SendEventInterstitialAdsClicked(Word network, Word placement) {
    Send({Clicked, Interstitial, network, placement});
}
void GAController::SendEventInterstitialAdsShow(Word network, Word placement) {
    Send({Show, Interstitial, network, placement});
    StartTimer(placement);
}
void GAController::SendEventInterstitialAdsFailedShow(Word network, Word placement,
                                                      const platform::AdError&) {
    Send({FailedShow, Interstitial, network, placement});
}
void GAController::SendEventInterClose(Word network, Word placement) {
    // The close goes out under the RewardReceived action, with the seconds since the show.
    Send({RewardReceived, Interstitial, network, placement, StopTimer(placement)});
}

void GAController::SendEventRewardedAdsClicked(Word network, Word placement) {
    Send({Clicked, RewardedVideo, network, placement});
}
void GAController::SendEventRewardedAdsShow(Word network, Word placement) {
    StartTimer(placement);
    Send({Show, RewardedVideo, network, placement});
}
void GAController::SendEventRewardedAdsFailedShow(Word network, Word placement,
                                                  const platform::AdError& error) {
    Send({FailedShow, RewardedVideo, network, placement, std::nullopt, FailureOf(error)});
}
void GAController::SendEventRewardedReceived(Word network, Word placement) {
    Send({RewardReceived, RewardedVideo, network, placement, StopTimer(placement)});
}

void GAController::SendEventProgressionStart(std::string_view puzzleName, int level) {
    SendProgression(false, puzzleName, level);
}
void GAController::SendEventProgressionComplete(std::string_view puzzleName, int level) {
    SendProgression(true, puzzleName, level);
}
