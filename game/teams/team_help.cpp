#include "game/teams/team_help.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/program.h"
#include "game/analytics/analytics_online.h"
#include "game/online/realtime_db_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_online.h"
#include "game/teams/team_client.h"
#include "game/ui/mono_utils.h"
#include "game/ui/toast.h"

namespace {

constexpr int kCoins = 2;

constexpr Pref<std::string> kHelping{"TeamHelpSent", ""};   // Entries, each followed by a blank.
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
    TeamHelp::onNotice();
}

// Several devices may see that it is full. One reports it.
void Report(const TeamLogworkModel& request) {
    if (request.requestHint.isSentTracking) return;
    TeamClient::Own().SetSentTrackingHintRequest(request.id, [request](bool isFirst) {
        const int days = static_cast<int>(TeamClient::Own().DaysSince(request));
        if (isFirst) Analytics::HintFullFilled(request.teamId, days);
    });
}

void Watch(const TeamLogworkModel& request) {
    watched = RealtimeDBController::Player().Db().OnValue(
        {"teamLogwork", request.teamId, request.id}, [](const Json& value) {
            TeamLogworkModel entry;
            const bool isFull =
                value.Read(entry) && entry.IsDoneHelpHint() && !entry.requestHint.isClaim;
            ShowNotice(isFull);
            if (isFull) Report(entry);
        });
}

// Several can be on their way at once. `send` begins when the note can't be lost any more: others
// would know of the help, and after a sudden end nobody would pay it.
void Note(const Pref<std::string>& sent, const std::string& entry, std::function<void()> send) {
    if (sent.Get().find(entry + ' ') == std::string::npos) sent = sent.Get() + entry + ' ';
    CPlayerPrefs::WhenSaved(std::move(send));
}

// False when it isn't noted, or not any more: then it has been paid.
bool Settle(const Pref<std::string>& sent, const std::string& entry) {
    std::string noted = sent;
    const size_t at = noted.find(entry + ' ');
    if (at == std::string::npos) return false;
    sent = noted.erase(at, entry.size() + 1);
    return true;
}

// An answer that got lost on its way may still have counted: the log tells. Without a network the
// note stays, and the next start looks.
void Check(const Pref<std::string>& sent, const std::string& entry) {
    TeamHelp::Begin([&sent, entry] { Settle(sent, entry); });
}

DateTime EndOfDay(DateTime utc) {
    return utc.Date().AddDays(1);
}

}   // namespace

void TeamHelp::Help(const std::string& entry, Vec2 from, Done done) {
    const auto helped = [entry, from, done](const TeamClient::Entry& helped) {
        if (!helped)
            Check(kHelping, entry);
        else if (Settle(kHelping, entry))
            MonoUtils::MoveReward(Coins(), {.from = from});
        done(helped.has_value());
    };
    Note(kHelping, entry, [entry, helped] { TeamClient::Own().HelpHint(entry, helped); });
}

void TeamHelp::Claim(const std::string& entry, Vec2 from, Done done) {
    const auto claimed = [entry, from, done](const TeamClient::Entry& claimed) {
        if (!claimed) {
            Check(kClaiming, entry);
        } else if (Settle(kClaiming, entry)) {
            MonoUtils::MoveReward(Hint(), {.from = from});
            Toast::ShowMessage(Text::Key("toast_help_team_one_hint"));
            ShowNotice(false);
        }
        done(claimed.has_value());
    };
    Note(kClaiming, entry, [entry, claimed] { TeamClient::Own().ClaimHint(entry, claimed); });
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

// A new request takes the last one's place. If that one is full, its hint is paid before.
void TeamHelp::Ask(Vec2 from, Done done) {
    const auto ask = [done] {
        TeamClient::Own().RequestHint([done](bool ok) {
            if (ok) {
                Prefs::IsSendRequestHintMyTeam = true;
                CUtils::SetDateTimeRequestHintMyTeam(
                    CUtils::ConvertDateTimeToString(Clock::UtcNow()));
                Begin();
            }
            done(ok);
        });
    };
    TeamClient& me = TeamClient::Own();
    me.GetTeamLogWork([&me, from, ask, done](const std::optional<TeamClient::Log>& log) {
        if (!log) return done(false);
        const auto full = std::ranges::find_if(*log, [&](const TeamLogworkModel& entry) {
            return entry.ownerId == me.User().id && entry.IsDoneHelpHint() &&
                   !entry.requestHint.isClaim;
        });
        if (full == log->end()) return ask();
        Claim(full->id, from, [ask, done](bool ok) { ok ? ask() : done(false); });
    });
}

void TeamHelp::Begin(std::function<void()> settled) {
    TeamClient& me = TeamClient::Own();
    me.GetTeamLogWork([&me, settled](const std::optional<TeamClient::Log>& log) {
        if (!log) return;
        const std::string player = me.User().id;
        for (const TeamLogworkModel& entry : *log) {
            if (entry.typeLog != TypeTeamLogWork::REQUEST_HINT) continue;
            const auto& helpers = entry.requestHint.userSupport;
            const bool hasHelped = std::ranges::find(helpers, player) != helpers.end();
            if (hasHelped && Settle(kHelping, entry.id))
                MonoUtils::MoveReward(Coins(), {.from = {}});
            if (entry.requestHint.isClaim && Settle(kClaiming, entry.id))
                MonoUtils::MoveReward(Hint(), {.from = {}});
            if (entry.ownerId == player) Watch(entry);
        }
        if (settled) settled();
    });
}
