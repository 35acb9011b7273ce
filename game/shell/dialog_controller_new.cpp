/*
 * Keeps the session and the calendar: it notices a new date, a long absence or a pause, and resets
 * the counters that belong to a day or a session. OnStart and OnResume ask an internet clock for
 * the device's error, which ExactDateTimeLocal takes off. CheckComeBackReady compares today with
 * the stored DayBegun and picks the daily reset or the one after a longer absence; both end in
 * ResetParametersForNewDay, which stores the new day. OnPause writes a deadline that OnResume
 * reads before renewing it. Saving goes through SaveData, which can merge bursts of requests, and
 * storage troubles are told to the player by named calls.
 */
#include "game/shell/dialog_controller_new.h"

#include "engine/core/clock.h"
#include "engine/core/layout.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/net/http.h"
#include "engine/store/json.h"
#include "engine/store/preference_store.h"
#include "game/analytics/analytics_play.h"
#include "game/analytics/analytics_remote.h"
#include "game/analytics/memory_manager.h"
#include "game/events/achievement_controller.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/garden/butterfly_harvest_controller.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/remove_ads_dialog.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/monetization/sales/sale_iap_dialog.h"
#include "game/monetization/shop/shop_dialog.h"
#include "game/monetization/shop/store_flow.h"
#include "game/monetization/spin/lucky_spin_dialog.h"
#include "game/shell/base_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"
#include "game/ui/notify_controller.h"
#include "game/vip/vip_puzzle_controller.h"
#include "platform/settings.h"

SCENE_CLASS(DialogControllerNew, Component)

namespace {

constexpr Log kLog{"Session"};
constexpr Log kTimeLog{"BlackFriday"};
constexpr Log kDialogLog{"Dialog"};

constexpr float kTellDelay = 0.5f;   // Seconds, as are the others.
constexpr float kTellAgain = 60;
constexpr float kSaveDelay = 2;

// What the internet clock answers, in UTC.
struct InternetTimeResponse {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, seconds = 0;
    JSON_FIELDS(year, month, day, hour, minute, seconds)
};

std::string InMinutes(int minutes) {
    return CUtils::ConvertDateTimeToString(Clock::Now().AddMinutes(minutes));
}

}   // namespace

void DialogControllerNew::OnCreate() {
    Service::OnCreate();
    // A second instance must not listen as well, or each trouble would be reported twice.
    if (instance.Get() != this) return;
    // Both are told once, maybe before the first frame.
    Listen(CPlayerPrefs::onUnreadable, [this](const std::string& key, bool tellPlayer) {
        Analytics::GameDataError(key);
        if (tellPlayer) Tell("Damage", [this] { ShowDialogSomeThinkWrong(); });
    });
    Listen(CPlayerPrefs::onUnsaved, [this](bool isShut) {
        // Both notices use the name "Unsaved", so one still waiting gives way to the later one.
        if (isShut) return TellThatNothingIsKept();
        Tell("Unsaved", [] { NotifyController::Show(Text::Key("notice_cannot_save"), 8); });
    });
}

void DialogControllerNew::OnStart() {
    isDailyRewardShown = ConfigController::instance.isNewUser;   // The first day has gifts enough.
    // "timeBack" marks a deadline that was never set. Left as it is, it couldn't be read as a
    // date, and CheckTimeBackHome would take it as due.
    if (CUtils::GetDateTimeBackHome() == "timeBack") {
        CUtils::SetDateTimeBackHome(InMinutes(Analytics::TimeBackHome));
        kLog.Info("INIT DATA TIME BACK HOME DEFAUL ", CUtils::GetDateTimeBackHome());
    }
    if (CUtils::GetDateTimeShowInter() == "timeShow") {
        CUtils::SetDateTimeShowInter(InMinutes(Analytics::PeriodIntertitialsActive));
        kLog.Info("INIT DATA TIME SHOW INTER DEFAUL ", CUtils::GetDateTimeShowInter());
    }
    CheckDateUTC();
    date_ = Clock::Now().Date();
    // The date is polled, so midnight is noticed while the game stays open.
    CallEvery("FollowDate", 1, 1, [this] { FollowDate(); });
    Listen(CurrencyController::onFlushWanted, [this] { SaveData(true); });
    GetInternetTimeLocal();
}

void DialogControllerNew::OnPause() {
    // The wait for the next interstitial begins anew with each pause.
    CUtils::SetDateTimeShowInter(InMinutes(Analytics::PeriodIntertitialsActive));
    kLog.Info("PAUSE GAME AND SET TIME SHOW INTERTIAL PAUSE (TIME A)",
              CUtils::GetDateTimeShowInter());
    AchievementController::StopCountTime();
    // The deadline for coming back. If TimeBackHome were 30, a pause at 10:00 would set 10:30; a
    // return at 10:10 stays on its screen, one at 10:40 starts a new session at home.
    CUtils::SetDateTimeBackHome(InMinutes(Analytics::TimeBackHome));
    SaveData(false);
}

void DialogControllerNew::OnResume() {
    AchievementController::StartCountTime();
    GetInternetTimeLocal();
    // Has to come before the deadline is renewed below, or no absence would ever be long enough.
    if (CheckTimeBackHome()) {
        LoadHomeEndResetSession();
    } else {
        // An empty date differs from today's, so FollowDate tells the scene even when the day is
        // the same.
        date_ = {};   // Home looks in any case.
        FollowDate();
    }
    CUtils::SetDateTimeBackHome(InMinutes(Analytics::TimeBackHome));
    SaveData(false);
}

void DialogControllerNew::FollowDate() {
    const DateTime today = Clock::Now().Date();
    if (std::exchange(date_, today) == today) return;
    if (auto* scene = BaseController::Live()) scene->CheckDataNewDay();
    onNewDate();
}

void DialogControllerNew::CheckComeBackReady() {
    // Today is handled here, so the polling in FollowDate doesn't announce it once more.
    date_ = Clock::Now().Date();
    CheckDateUTC();
    // The comeback test goes first, since a long absence would pass the daily one too. At most one
    // branch runs, because both do the daily reset.
    if (CheckForNewDay(Const::TIME_NEXT_SHOW_COMBACK)) {
        ResetAfterTwoDays();
    } else if (CheckForNewDay(Const::TIME_NEXT_SHOW_DAILY)) {
        CUtils::SetCountDailyActive(CUtils::GetCountDailyActive() + 1);
        isDailyRewardShown = false;
        ResetParametersForNewDay();
        // Or-ed in, so a reward noticed earlier isn't lost when there is none now.
        HasColectVipReward |= StoreFlow::HasVipReward();
    }
    if (Prefs::numDailyActiveAchivement == 0 &&
        !CUtils::GetIsClaimAchivementDailyActiveUserSevenDay()) {
        Prefs::numDailyActiveAchivement = 1;
    }
}

bool DialogControllerNew::CheckForNewDay(int periodDay) {
    // Empty when no day has been stored or the stored one can't be read. "t" stands for the first
    // case and counts as a new day; the second doesn't, so damaged data brings no daily gifts.
    const DateTime last = CUtils::DayBegun;
    if (last == DateTime{}) {
        const std::string stored = CUtils::GetDateTime();
        const bool isFirst = stored == "t";
        if (!isFirst) kLog.Warn("the stored day can't be read: ", stored);
        SetDateTimeShowDailyBonus();   // Days are told apart again from tomorrow.
        return isFirst;
    }
    // Whole days between dates, whatever the hour: from the 3rd to the 5th is 2, which meets
    // periods of 1 and 2 but not 3. A clock set back gives a negative number and no new day for a
    // positive period.
    return periodDay <= (Clock::Now().Date().ticks - last.ticks) / DateTime::kTicksPerDay;
}

void DialogControllerNew::SetDateTimeShowDailyBonus() {
    CUtils::DayBegun = Clock::Now().Date();
}

void DialogControllerNew::ResetParametersForNewDay() {
    kLog.Info("CALL NEW DAY");
    // Stored first, so a further check today finds the day already begun.
    SetDateTimeShowDailyBonus();
    SuperSaleShowThisSesson = false;
    BigestSaleShowThisSesson = false;
    NumLevelPassOnSession = 0;
    ++Prefs::numDailyActiveAchivement;

    Prefs::DataWheelSpin = "0-0-0-0-0-0-0-0";
    // The flag spares the VIP spins for one reset and is then used up.
    if (!Prefs::IsResetSpinVip) Prefs::NumSpinVip = 0;
    Prefs::IsResetSpinVip = false;
    Prefs::ViewBtnWordSpelling = true;
    CollectEventManager::BeginDay();
    UpdateNumSpin();
    Prefs::isClaimDailyRewardNewDay = false;
    ResetDailyData();
    // 7 goes back to 0, while 6 still stands.
    if (Prefs::numDailyRewardInArrow > 6) Prefs::numDailyRewardInArrow = 0;

    Prefs::numLevelInDayAchivement = 0;
    // Read before the flag is cleared below. After a claim the count goes from 7 to 8 by the
    // increment above, then to 0, and CheckComeBackReady raises it to 1, so today is the first day
    // of the next round.
    if (CUtils::GetIsClaimAchivementDailyActiveUserSevenDay()) Prefs::numDailyActiveAchivement = 0;
    CUtils::SetIsClaimAchivementDailyActiveUserSevenDay(false);
    CUtils::SetIsClaimAchivementCompleteFiveTeenLevelInDay(false);
    Prefs::HasClaimedQuestVideoRewardInDay = false;
    Prefs::HasClaimedQuestSpinInDay = false;
    Prefs::NumSpinAchievement = 0;
    Prefs::NumWatchVideoAchievement = 0;

    CUtils::SetCountInterShowInDay(0);
    using enum VideoRewardType;
    for (VideoRewardType kind : {SPIN, IN_GAME, WATCH_VIDEO, END_LEVEL, END_CHAPTER})
        CUtils::SetRewardCapping(kind, 0);
    CUtils::SetCountShowMaxOut(0);
    ConfigController::instance.showATTNewDay = true;
    CUtils::SetResubShowToday(false);
    CUtils::SetIsShowBeeShopDialogInDay(false);
    MemoryManager::onLowMemory = false;
    ButterflyHarvestController::ResetButterflyHarvestTimer();
}

// Leaves DayBegun alone: a new session on the same day doesn't bring the daily reset.
void DialogControllerNew::ResetParametersForNewSession() {
    auto& config = ConfigController::instance;
    config.numLevelPassThisSession = 0;
    AdsController::numWatchVideoOnSession = 0;
    config.SetSessionId(ConfigController::RandomID());
    CUtils::SetSesionCountMain(CUtils::GetSesionCountMain() + 1);
    BigestSaleShowThisSesson = false;
    MemoryManager::onLowMemory = false;
    VipPuzzleController::CheckForNewDayByStartOrPause();
}

void DialogControllerNew::ResetDailyData() {
    // Asked before the mark is cleared in the next line; the streak lives on only if the last
    // day's challenge was played.
    if (!CUtils::IsPlayedDailyChalleger()) Prefs::CountDailyStreak = 0;
    CUtils::SetIsPlayedDailyChalleger(false);
    Prefs::butterflyProcess = 0;
    if (CUtils::IsFirstPlayDaily()) ++Prefs::currentLevelDaily;
    CPlayerPrefs::DeleteKey("level_progressDaily");   // The half-played one of yesterday.
}

void DialogControllerNew::UpdateNumSpin() {
    // Free spins are given when none are left, so they don't pile up over the days.
    if (Prefs::NumLuckySpin > 0) return;
    // Owed and settled in one go, unlike the coins of ClaimAdsRewardDialog, whose ticket is held
    // until it closes.
    CurrencyController::Settle(CurrencyController::Owe({.kind = VirtualCurrencyNameType::SPIN,
                                                        .amount = Analytics::RewardSpinDailyFree,
                                                        .from = VirtualCurrencyFrom::DAILY_SPIN}));
}

void DialogControllerNew::SaveData(bool maybeDelay) {
    // The first request that may wait is saved at once and raises the flag; while it is up, each
    // further one restarts the delay. Requests at 0, 1 and 1.5 seconds thus save at 0 and at 3.5.
    // SaveData(false) saves at once in any case and leaves a waiting save in place.
    if (maybeDelay && onSaveData_) {
        CancelCalls("DelaySaveData");
        CallLater("DelaySaveData", kSaveDelay, [this] {
            onSaveData_ = false;
            CPlayerPrefs::Save();
        });
        return;
    }
    onSaveData_ |= maybeDelay;
    CPlayerPrefs::Save();
}

DateTime DialogControllerNew::ExactDateTimeLocal() const {
    DateTime now = Clock::Now();
    // The difference is device time minus internet time, both in UTC, so it suits local time as
    // well: with a device 5 minutes fast, 12:05 becomes 12:00. In the test mode the device's clock
    // counts as it is, so dates can be tried out.
    return ConfigController::instance.finalTestMode ? now : DateTime{now.ticks - deltaTimeTicks_};
}

void DialogControllerNew::GetInternetTimeLocal() {
    std::string server = platform::Setting("timeServer");
    // Without a configured server the difference stays as it was.
    if (server.empty()) return;
    Http::Get(server + "/api/time/current/zone?timeZone=UTC",
              IfAlive([this](const HttpAnswer& answer) {
                  if (!answer.Ok()) {
                      kTimeLog.Warn("Get internet time failed, keep device time: ", answer.error);
                      return;
                  }
                  // Tells of an answer that can be parsed but names no date; fields that it leaves
                  // out stay 0.
                  std::string error = "no such date";
                  auto time = FromJson<InternetTimeResponse>(answer.body, &error);
                  auto utc = time ? DateTime::From({time->year, time->month, time->day, time->hour,
                                                    time->minute, time->seconds})
                                  : std::nullopt;
                  if (utc) {
                      deltaTimeTicks_ = Clock::UtcNow().ticks - utc->ticks;
                  } else {
                      kTimeLog.Warn("Parse internet time failed: ", error);
                  }
              }));
}

DateTime DialogControllerNew::GetTimeEndDay() {
    // Counted from the UTC date, whereas DayBegun follows the local one; the two days can end at
    // different hours.
    return Clock::UtcNow().Date().AddSeconds(Const::kLastSecond);
}

void DialogControllerNew::ShowDialogSomeThinkWrong() {
    auto& dialogs = DialogController::instance;
    // Found by its layout's name, as GetDialog offers for dialogs without a type.
    dialogs->ShowDialog(dialogs->GetDialog("something_wrong_dialog"), DialogShow::REPLACE_CURRENT);
}

// Once, as soon as the player can read it.
void DialogControllerNew::Tell(const std::string& what, std::function<void()> show) {
    // A message of the same name that still waits is replaced, so it is shown once.
    CancelCalls(what);
    CallLater(what, kTellDelay, [this, what, show = std::move(show)] {
        bool starting = Scenes::Current() == Const::INDEX_SCENE_LOADING;
        // In the loading scene it asks again every half second until another scene is there.
        starting ? Tell(what, show) : show();
    });
}

// Again and again: on a phone a run may last for days.
void DialogControllerNew::TellThatNothingIsKept() {
    Tell("Unsaved", [this] {
        NotifyController::Show(Text::Key("notice_start_again"), 8);
        // Goes through Tell again, so the notices are about 60.5 seconds apart.
        CallLater("UnsavedAgain", kTellAgain, [this] { TellThatNothingIsKept(); });
    });
}

void DialogControllerNew::ShowDialogNewVersionUpdate() {
    constexpr std::string_view kLayout = "new_version_update";
    bool exists = Layouts::Exists(kLayout);
    if (exists && Scenes::Root()) Scenes::Root()->Spawn<Component>(kLayout);
    kDialogLog.Info("Version dialog is null: ", exists ? "False" : "True");
}

void DialogControllerNew::CheckDateUTC() {
    std::string today = Clock::UtcNow().Text("yyyy-M-d");
    // Compared as text, so any other date clears the two marks, an earlier one too.
    if (CUtils::GetDateUTC() == today) return;
    CUtils::SetEngagedRWToday(false);
    CUtils::SetEngagedISToday(false);
    CUtils::SetDateUTC(today);
}

// Whether the player was away long enough for a new session.
bool DialogControllerNew::CheckTimeBackHome() {
    // While one of these dialogs is on top, the player stays where they were, however long the
    // absence.
    auto& dialogs = DialogController::instance;
    if (dialogs->Current<ShopDialog>() || dialogs->Current<SaleIAPDialog>() ||
        dialogs->Current<RemoveAdsDialog>() || dialogs->Current<LuckySpinDialog>() ||
        dialogs->IsDialogShowing(DialogType::Rate) ||
        dialogs->IsDialogShowing(DialogType::ChangeBackgroundDialog)) {
        return false;
    }
    if (Scenes::Current() == Const::INDEX_SCENE_LOADING) return false;   // The start goes on.
    if (AdsController::IsAdOpen()) return false;   // What it pays belongs to this screen.
    DateTime now = Clock::Now();
    // A deadline that can't be read becomes `now` and so counts as due.
    DateTime due = CUtils::ConvertStringToDateTime(CUtils::GetDateTimeBackHome()).value_or(now);
    kLog.Info("TIME DURATE BACK HOME ", due.SecondsSince(now) / 60);
    return due <= now;
}

void DialogControllerNew::LoadHomeEndResetSession() {
    ResetParametersForNewSession();
    DialogController::instance->CloseCurrentDialog();
    CUtils::LoadScene(Const::INDEX_SCENE_HOME);
}

void DialogControllerNew::ResetAfterTwoDays() {
    Prefs::IsClaimComeBack = false;
    Prefs::CountDailyStreak = 0;
    CUtils::SetCountDailyActive(CUtils::GetCountDailyActive() + 1);
    // Must come before ResetParametersForNewDay, whose increment makes it 1: the days in a row
    // start again with today.
    Prefs::numDailyActiveAchivement = 0;
    IsShowOneLetterWhenTwoDay = true;
    Prefs::numDailyRewardInArrow = 0;
    isDailyRewardShown = true;   // The other gift is enough for today.
    ResetParametersForNewDay();
    HasSuperSaleShow = true;
    CUtils::SetCountShowSuperSale(0);
    HasColectVipReward |= StoreFlow::HasVipReward();
}
