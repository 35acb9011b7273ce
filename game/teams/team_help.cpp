#include "game/teams/team_help.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/program.h"
#include "game/online/realtime_db_controller.h"
#include "game/shell/home/home_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_online.h"
#include "game/teams/team_client.h"
#include "game/ui/mono_utils.h"

namespace {

constexpr int kCoins = 2;

constexpr Pref<std::string> kHelping{"TeamHelpSent", ""};   // Entries.
constexpr Pref<std::string> kClaiming{"TeamClaimSent", ""};

// The own request, as the shared database has it.
platform::HostedDb::Subscription watched;
[[maybe_unused]] const int kEnding = Program::onEnd.Connect([] { watched.reset(); });

Grant Coins() {
    return {.amount = kCoins, .from = VirtualCurrencyFrom::HELP_TEAMMATE};
}
Grant Hint() {
    return {.kind = VirtualCurrencyNameType::HINT,
            .amount = 1,
            .from = VirtualCurrencyFrom::HELP_TEAMMATE};
}

void ShowNotice(bool isFull) {
    if (std::exchange(RealtimeDBController::isShowHintRequestNoti, isFull) == isFull) return;
    if (HomeController::instance) HomeController::instance->UpdateHintRequestNoti();
}

void Watch(const TeamLogworkModel& request) {
    watched = RealtimeDBController::Player().Db().OnValue(
        {"teamLogwork", request.teamId, request.id}, [](const Json& value) {
            TeamLogworkModel entry;
            ShowNotice(value.Read(entry) && entry.IsDoneHelpHint() && !entry.requestHint.isClaim);
        });
}

void Pay(const Pref<std::string>& sent, const Grant& grant) {
    sent = "";
    MonoUtils::MoveReward(grant, {.from = {}});
}

DateTime EndOfDay(DateTime utc) {
    return utc.Date().AddDays(1);
}

}   // namespace

void TeamHelp::Help(const std::string& entry, Vec2 from, Done done) {
    kHelping = entry;
    TeamClient::Own().HelpHint(entry, [entry, from, done](const TeamClient::Entry& helped) {
        const bool isMine = kHelping.Get() == entry;
        kHelping = "";
        if (helped && isMine) MonoUtils::MoveReward(Coins(), {.from = from});
        done(helped.has_value());
    });
}

void TeamHelp::Claim(const std::string& entry, Vec2 from, Done done) {
    kClaiming = entry;
    TeamClient::Own().ClaimHint(entry, [entry, from, done](const TeamClient::Entry& claimed) {
        const bool isMine = kClaiming.Get() == entry;
        kClaiming = "";
        if (claimed && isMine) {
            MonoUtils::MoveReward(Hint(), {.from = from});
            ShowNotice(false);
        }
        done(claimed.has_value());
    });
}

int TeamHelp::SecondsUntilNext() {
    if (!Prefs::IsSendRequestHintMyTeam) return 0;
    const auto last =
        CUtils::ConvertStringToDateTime(CPlayerPrefs::GetString("DateTimeRequestHintMyTeam"));
    const DateTime now = Clock::UtcNow();
    if (last && last <= now && now < EndOfDay(*last))
        return static_cast<int>(EndOfDay(now).SecondsSince(now)) + 1;
    return 0;
}

void TeamHelp::Ask(Done done) {
    TeamClient::Own().RequestHint([done](bool ok) {
        if (ok) {
            Prefs::IsSendRequestHintMyTeam = true;
            CUtils::SetDateTimeRequestHintMyTeam(CUtils::ConvertDateTimeToString(Clock::UtcNow()));
            Begin();
        }
        done(ok);
    });
}

void TeamHelp::Begin() {
    TeamClient& me = TeamClient::Own();
    me.GetTeamLogWork([&me](const std::optional<TeamClient::Log>& log) {
        if (!log) return;
        const std::string player = me.User().id;
        for (const TeamLogworkModel& entry : *log) {
            if (entry.typeLog != TypeTeamLogWork::REQUEST_HINT) continue;
            const auto& helpers = entry.requestHint.userSupport;
            const bool hasHelped = std::ranges::find(helpers, player) != helpers.end();
            if (entry.id == kHelping.Get() && hasHelped) Pay(kHelping, Coins());
            if (entry.id == kClaiming.Get() && entry.requestHint.isClaim) Pay(kClaiming, Hint());
            if (entry.ownerId == player) Watch(entry);
        }
    });
}
