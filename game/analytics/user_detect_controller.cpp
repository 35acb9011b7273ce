/*
 * Sorts the player into a segment by level, purchases, ads seen and ad revenue, and keeps the
 * history of days and the country that are stored with CUtils. GetSegmentName tries loyal first,
 * then low, and falls back to the default. It reads the stored segment but doesn't store its
 * answer; that is up to the caller. CheckHistoryUser reads the history once, adds the days and
 * then the hangs, and writes it back as a whole.
 */
#include "game/analytics/user_detect_controller.h"

#include "engine/core/clock.h"
#include "engine/net/http.h"
#include "game/analytics/analytics_play.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_reports.h"
#include "platform/services.h"
#include "platform/settings.h"

namespace {

constexpr Log kLog{"Player"};
constexpr double kByMistake = 2;   // Seconds.
constexpr int kDaysKept = 30;
constexpr std::string_view kDay = "MM/dd/yyyy";
constexpr int kExitsAsked = 10;
constexpr int kDidNotRespond = 6;

// Up to today, which is marked as played.
void AddDays(CUtils::HistoryUser& history) {
    auto& days = history.statusDays;
    const DateTime today = Clock::Now().Date();
    // A day that can't be parsed compares as not later than today, so it survives this step.
    std::erase_if(days, [today](const CUtils::StatusDay& day) {   // The clock was set back.
        return DateTime::Parse(day.dayActive, kDay) > today;
    });
    auto last = days.empty() ? std::nullopt : DateTime::Parse(days.back().dayActive, kDay);
    // An empty list, or a last day that can't be read, starts the history anew. The default date
    // lies so far back that the loop below begins 29 days before today.
    if (!last) {
        days.clear();
        last = DateTime();
    }
    // Fills the gap since the last entry: after the 3rd, a start on the 6th adds the 4th, 5th and
    // 6th. A second start on the same day begins at tomorrow and adds none.
    for (DateTime day = std::max(last->AddDays(1), today.AddDays(1 - kDaysKept)); day <= today;
         day = day.AddDays(1)) {
        days.push_back({day.Text(kDay)});
    }
    if (days.size() > kDaysKept) days.erase(days.begin(), days.end() - kDaysKept);
    // Today is the last entry by now, whether added or found. The max marks it as played without
    // lowering a status that hangs have raised.
    days.back().status = std::max(days.back().status, 1);
}

void CountExit(CUtils::HistoryUser& history, const platform::ExitRecord& exit) {
    const DateTime at = Clock::ToLocal(exit.at);
    // A tick is 100 nanoseconds, so 10,000 of them make a millisecond.
    const int64_t milliseconds = (exit.at.ticks - DateTime::kUnixEpoch) / 10'000;
    const auto day =
        std::ranges::find(history.statusDays, at.Text(kDay), &CUtils::StatusDay::dayActive);
    // Passes over exits on days that aren't kept, and those no later than the last one counted for
    // their day. The same record read again at the next start therefore isn't counted twice.
    if (day == history.statusDays.end() || day->lastTimeAnr >= milliseconds) return;
    day->lastTimeAnr = milliseconds;
    ++day->status;
    ++Prefs::AnrCountUser;
    Analytics::DetectAnr(at.Text("MM/dd/yyyy HH:mm:ss"));
}

constexpr int kSegmentsFromLevel = 41;
constexpr int kSegmentLevels = 10;

// The newest one, as the player reads it. A solved level counts until its panel has gone.
int LevelMax() {
    // The negated flag adds 1 or 0: with 40 reached this is 41, but 40 while the win panel is
    // open.
    return ConfigController::GetLevelMaxReached() + !Analytics::IsWinPanelOpen();
}

int SeenAds() {
    return UserDetectController::TotalInterView + UserDetectController::TotalViewReward;
}

bool IsSegmentLoyal() {
    return LevelMax() >= 200 || UserDetectController::IsUserBuyIAP() || SeenAds() >= 100 ||
           UserDetectController::TotalRevAds() > 1.5;
}

bool IsSegmentLow(bool instantCheckGroup) {
    const int level = LevelMax();
    if (level < kSegmentsFromLevel) return false;
    // Compares afresh at 41, 51, 61 and so on, or when told to; at other levels the stored name
    // decides. At level 51 about 17 ads are expected, so a player with 16 is low and one with 17
    // isn't.
    const bool isLooked = instantCheckGroup || (level - kSegmentsFromLevel) % kSegmentLevels == 0;
    return isLooked ? UserDetectController::GetExpectedAdsImpresstion() > SeenAds()
                    : UserDetectController::SegmentNameUser.Get() == "SM_LOW";
}

struct Location {
    std::string countryCode;
    JSON_FIELDS(countryCode)
};

bool IsCountryCode(std::string_view text) {
    return text.size() == 2 &&
           std::ranges::all_of(text, [](char letter) { return letter >= 'A' && letter <= 'Z'; });
}

std::string CountryOfDevice() {
    const auto& device = *platform::services.device;
    const std::string region = device.Region(), language = device.Language();
    if (IsCountryCode(region)) return region;
    return language == "fr" ? "FR" : language == "de" ? "DE" : "US";
}

}   // namespace

UserDetectController::SegmentName UserDetectController::GetSegmentName(bool instantCheckGroup) {
    // Loyal is for good once stored, even if none of the conditions holds any longer.
    if (IsSegmentLoyal() || SegmentNameUser.Get() == "SM_LOYAL") return SegmentName::SM_LOYAL;
    return IsSegmentLow(instantCheckGroup) ? SegmentName::SM_LOW : SegmentName::SM_DEFAULT;
}

float UserDetectController::GetExpectedAdsImpresstion() {
    // A straight line over the level, rounded to a whole number: 51 * 0.55 - 10.76 = 17.29 gives
    // 17. The lowest levels come out negative, level 10 as -5, but IsSegmentLow doesn't ask before
    // level 41.
    return std::nearbyint(static_cast<float>(LevelMax()) * 0.55f - 10.76f);
}

void UserDetectController::AddRevAds(double usd) {
    constexpr double kFirstDay = 86'400;   // Seconds.
    CPlayerPrefs::SetDouble("total_rev_Ads", TotalRevAds() + usd);
    // The first day is the 24 hours after the install, not the time until midnight.
    if (Clock::UtcNow().SecondsSince(CUtils::GetDateInstallApp()) <= kFirstDay)
        CPlayerPrefs::SetDouble("total_rev_Ads_24h", TotalRevAds24H() + usd);
}

bool UserDetectController::IsUserIAPClickMistake() {
    // The time means something only while the flag is set. A tap after 1.9 seconds counts as a
    // mistake, one after 2 doesn't.
    return IsHintClickShowShop && Clock::Now().SecondsSince(timeStartShowShop) < kByMistake;
}

void UserDetectController::CheckHistoryUser() {
    CUtils::HistoryUser history = CUtils::GetHistoryUser();
    // Has to come before the exits: CountExit finds only days that are in the list, and today is
    // added here.
    AddDays(history);
    for (const platform::ExitRecord& exit : platform::services.device->ExitRecords(kExitsAsked))
        if (exit.reason == kDidNotRespond) CountExit(history, exit);
    CUtils::SetHistoryUser(history);
}

void UserDetectController::GetCountry() {
    if (!CUtils::GetCountry().empty()) return;
    const std::string server = platform::Setting("countryServer");
    if (server.empty()) return CUtils::SetCountry(CountryOfDevice());
    const auto answered = [](const HttpAnswer& answer) {
        const auto location = answer.Ok() ? FromJson<Location>(answer.body) : std::nullopt;
        const std::string country = location ? location->countryCode : "";
        const bool isCode = IsCountryCode(country);
        // Only two capital letters are stored. After a failed answer, or one such as "us", the
        // country stays empty and the next call asks again.
        if (isCode) CUtils::SetCountry(country);
        kLog.Info("country: ", isCode ? country : "unknown. " + answer.error);
    };
    Http::Send(
        {.url = server + "/json", .headers = {"Content-Type: application/json; charset=utf-8"}},
        answered);
}
