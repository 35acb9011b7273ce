/*
 * Gathers what the game knows of its player into one record of text fields, and keeps the player's
 * first hint and first purchase. UserProfile::Of asks preferences, counters and controllers afresh
 * at each call. LevelFunnel::Post writes the first times into one stored text, from which Of later
 * fills its purchase fields. Both go through Funnel, so the layout of that text is known in one
 * place.
 */
#include "game/online/profile/user_profile.h"

#include <charconv>

#include "engine/core/clock.h"
#include "engine/core/letters.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/analytics/user_detect_controller.h"
#include "game/online/realtime_db_controller.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_progress.h"

namespace {

constexpr double kDay = 86'400;   // Seconds.

// Levels and UTC ticks of the first hint and the first purchase; 0: not yet.
struct Funnel {
    std::array<int64_t, 4> values{};   // hint level, purchase level, hint time, purchase time.

    // Takes exactly four whole numbers or nothing: "12-0-5000-0" is a hint at level 12 and no
    // purchase. A negative number can't be kept, since its sign would read as a separator and
    // leave an empty part, which is refused.
    static std::optional<Funnel> Read() {
        const std::string text = CUtils::GetLevelFunnel();
        Funnel funnel;
        size_t count = 0;
        for (auto part : std::views::split(Letters::Trimmed(text), '-')) {
            // A fifth part has to be refused before it is read, or the index would run past the
            // array.
            if (count == funnel.values.size()) return std::nullopt;
            const std::string digits(part.begin(), part.end());
            const char* end = digits.data() + digits.size();
            const auto read = std::from_chars(digits.data(), end, funnel.values[count++]);
            // Without the check of the end, "12x" would pass as 12.
            if (read.ec != std::errc() || read.ptr != end) return std::nullopt;
        }
        return count == funnel.values.size() ? std::optional(funnel) : std::nullopt;
    }
    void Store() const {
        CUtils::SetLevelFunnel(Join(values[0], '-', values[1], '-', values[2], '-', values[3]));
    }
};

std::string YesNo(bool value) {
    return value ? "True" : "False";
}

// Never cuts: 7 digits asked to fill 6 places stay 7. The min keeps the unsigned subtraction from
// wrapping round.
std::string Padded(int number, size_t digits) {
    const std::string text = Join(number);
    return std::string(digits - std::min(digits, text.size()), '0') + text;
}

std::string GroupName(ABTestGroup group) {
    return group == ABTestGroup::A ? "A" : group == ABTestGroup::B ? "B" : "NONE";
}

}   // namespace

UserProfile UserProfile::Of(const std::string& player) {
    using User = UserDetectController;
    GameAnalyticsController::SaveTotalSessionTime();
    const auto& config = ConfigController::instance;
    const DateTime installed = CUtils::GetDateInstallApp();

    UserProfile profile;
    profile.userId = player;
    profile.language = Join(CUtils::GetIDLanguage());
    if (CUtils::GetUserHasTotalSessionTime())
        profile.totalSessionTime = FormatTime(CUtils::GetTotalSessionTime());
    profile.installTime = installed.Text("MM/dd/yyyy HH:mm:ss");
    profile.verInstall = CUtils::GetVerInstallApp();
    const std::string account = CUtils::GetUserIdFB();
    profile.facebookID = Letters::Trimmed(account).empty() ? "0" : account;
    profile.gold = Join(CurrencyController::GetBalance());
    profile.levelMax = Join(ConfigController::GetLevelMaxReached());
    profile.levelMaxDL = Join(Prefs::currentLevelDaily.Get());
    profile.levelMaxVip = Join(ConfigController::GetLevelMaxReachedVip());
    profile.removeAdsStatus = YesNo(CUtils::IsAdsRemoved());
    profile.payingUser = Join(User::numberOfInAppPurchases.Get());
    profile.payingPredict = Join(User::payingPredict.Get());
    profile.rewardedCount = Join(User::TotalViewReward.Get());
    profile.rewardedClick = Join(User::TotalClickAdsReward.Get());
    profile.interstitalCount = Join(User::TotalInterView + User::TotalAOAView);
    profile.interstitalClick = Join(User::TotalInterClick.Get());
    profile.revIAP = Join(User::TotalRevIAP.Get());
    profile.revAds = Join(User::TotalRevAds());
    // Unless the stored text can be read, both fields stay empty. With no purchase yet its time is
    // 0, long before the installation, and the negative days end as 0. A purchase after 36 hours
    // gives 1.5 days, which the cast makes 1.
    if (const auto funnel = Funnel::Read()) {
        const double days = DateTime{funnel->values[3]}.SecondsSince(installed) / kDay;
        profile.levelFirstBuyIAP = Join(funnel->values[1]);
        profile.ofssetDayBuyIAP = Join(std::max(0, static_cast<int>(days)));
    }
    // -1 stands for no amount, and the field stays empty; 0 is an amount like others.
    if (const int gold = CUtils::GetGoldMinBeforeBuyIAP(); gold != -1)
        profile.goldBeforeBuyIAP = Join(gold);
    profile.mediaSourceBuyIAP = CUtils::GetMediaSourceBuyIAP();
    profile.modeTest = YesNo(config.devTestMode || config.finalTestMode);
    profile.abTestGroup = GroupName(RealtimeDBController::GetABTestGroup());
    profile.user_pseudo_id = CUtils::GetUserPseudoId();
    return profile;
}

// For 3725 seconds: 3725 / 3600 is 1, 62 % 60 is 2 and 3725 % 60 is 5. Hours don't turn into days.
std::string UserProfile::FormatTime(int seconds) {
    return Join(Padded(seconds / 3600, 6), ':', Padded(seconds / 60 % 60, 2), ':',
                Padded(seconds % 60, 2));
}

void LevelFunnel::Post(PropertyInFunnel property) {
    if (!CUtils::IsNewUserFromV129()) return;
    auto funnel = Funnel::Read();
    // A level other than 0 is already there from the first time, and later calls leave it.
    if (!funnel || funnel->values[property] != 0) return;
    // Counted from 1: a current level of 0 is stored as 1, which the check above can tell from
    // "not yet".
    funnel->values[property] = ConfigController::GetLevelCurrent() + 1;
    // Times lie two places behind their levels: FIRST_HINT fills 0 and 2, FIRST_IAP 1 and 3.
    funnel->values[property + 2] = Clock::UtcNow().ticks;
    funnel->Store();
}
