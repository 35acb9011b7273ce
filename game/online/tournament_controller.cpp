/*
 * Keeps the player's side of a weekly contest in the preferences: butterflies, gifts taken, and
 * whether the place was paid. Init compares the stored start with the clock's week and, when they
 * differ, notes the old week under its id and zeroes the counters. Paying takes two steps:
 * CheckShowResultEventInHome reads a final place into finalRank or unpaidRank, then TakeResult
 * turns it into prizes that are owed. Both places live in memory, so after a restart the check has
 * to run again before TakeResult yields a result. WeeksToSave and RestoreWeeks carry the same
 * notes through the saved game.
 */
#include "game/online/tournament_controller.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "game/analytics/analytics_online.h"
#include "game/events/weekend.h"
#include "game/locale/data_multi_language.h"
#include "game/online/leader_board_controller.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/tournament/tournament_group.h"
#include "game/online/tournament/tournament_season.h"
#include "game/state/config_controller.h"
#include "game/state/const_tables.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_progress.h"

namespace {

constexpr Log kLog{"Tournament"};
constexpr int kMedals = 3;
constexpr int kDay = 24 * 3600;
constexpr int kLongestAway = 366;   // Days after which a saved week is no longer paid.
constexpr const Pref<int>* kTimesWon[kMedals] = {
    &Prefs::TotalTournamentTop1, &Prefs::TotalTournamentTop2, &Prefs::TotalTournamentTop3};

// The start of the first week that was left before its prizes were taken: who plays on weekends
// only comes back when the next one has begun. How later ones were left says whether they are paid.
constexpr Pref<DateTime> kUnpaidWeek{"TournamentUnpaidWeek"};

// Places that are to be paid, once the final ranking was read. Of this run.
std::optional<int> finalRank;    // This week's,
std::optional<int> unpaidRank;   // and that of the first unpaid one.

int WeekOfYear(DateTime day) {
    // Counts the days of the first week that lie before 1 January. 2026 began on a Thursday, so
    // this is 4, and Sunday, 4 January falls in week (4 - 1 + 4) / 7 + 1 = 2.
    const int before = day.AddDays(1 - day.DayOfYear()).DayOfWeek();   // In its first week.
    return (day.DayOfYear() - 1 + before) / 7 + 1;
}

bool HasBegunWeek() {
    // False from the moment a new week starts until Init has run; until then the stored counters
    // belong to another week.
    return Prefs::DateTimeStartTournament.Get() == TournamentController::GetWeek().start;
}

std::string KeyOfLeft(const std::string& week) {
    return Join("TournamentLeft_", week);
}

// How a week was left.
struct Left {
    int items = 0;
    int keys = 0;
    int step = 0;   // Gifts taken.
    bool isClaimed = false;

    bool HasGift() const {
        const auto& gifts = Const::REWARD_SIDE_EVENT_TOURNAMENT;
        return step < std::ssize(gifts) && gifts[step].target <= items;
    }
    bool IsEmpty() const { return items == 0 && step == 0; }
    // A week stays unpaid while a reached gift is untaken, even if its place was paid. Without
    // butterflies there is no place to pay.
    bool IsUnpaid() const { return HasGift() || (items > 0 && !isClaimed); }
};

std::optional<Left> ReadLeft(const std::string& week) {
    const std::vector<int> left =
        CUtils::SplitNumbers(CPlayerPrefs::GetString(KeyOfLeft(week), ""), '|');
    // "29|0|1|0" reads as 29 butterflies, no keys, one gift taken, place unpaid. Any other count
    // of numbers is treated as no note at all.
    if (left.size() != 4) return std::nullopt;
    return Left{left[0], left[1], left[2], left[3] != 0};
}

void WriteLeft(const std::string& week, const Left& left) {
    CPlayerPrefs::SetString(
        KeyOfLeft(week),
        CUtils::JoinNumbers({left.items, left.keys, left.step, left.isClaimed}, '|'));
}

void Note(const std::string& week, DateTime start, const Left& left) {
    if (left.IsEmpty()) return;
    WriteLeft(week, left);
    const DateTime first = kUnpaidWeek;
    // The mark only moves back here, so an older unpaid week isn't skipped when a later one is
    // noted. TakeUnpaid moves it forward.
    if (left.IsUnpaid() && (first == DateTime() || start < first)) kUnpaidWeek = start;
}

// The week that has been begun last.
Left Begun() {
    return {Prefs::NumItemTournament, Prefs::NumKeyTournament, Prefs::StepCollectSideTournament,
            Prefs::IsClaimRewardTournament};
}

void NoteLeft() {
    Note(Prefs::IdWeekTournament, Prefs::DateTimeStartTournament, Begun());
}

// A clock that was turned back finds its week as it was left: nothing is lost or paid twice.
void ReturnToLeft(const std::string& week) {
    const std::optional<Left> left = ReadLeft(week);
    if (!left) return;
    Prefs::NumItemTournament = left->items;
    Prefs::NumKeyTournament = left->keys;
    Prefs::StepCollectSideTournament = left->step;
    Prefs::IsClaimRewardTournament = left->isClaimed;
    // A paid place counts as shown too, or its result would come up again.
    Prefs::IsShowResultTournament = left->isClaimed;
}

TournamentController::Week WeekOf(DateTime day) {
    return TournamentController::BuildTimeEvent(day, Prefs::IndexDayOfWeekShowButterflyTournament);
}

// Butterflies, or the days since 1970.
bool MayBeSaved(int number) {
    return number >= 0 && number <= 100'000;
}

// The first one before this week.
std::optional<TournamentController::Week> UnpaidWeek() {
    const DateTime now = TournamentController::GetWeek().start;
    // Walks from the mark in steps of seven days and passes over weeks that are settled or have no
    // note. This week is left out, as HasOwnResult deals with it.
    for (DateTime day = kUnpaidWeek; day != DateTime() && day < now; day = day.AddDays(7)) {
        const auto week = WeekOf(day);
        if (ReadLeft(week.id).value_or(Left()).IsUnpaid()) return week;
    }
    return std::nullopt;
}

void ResetAll(const TournamentController::Week& week) {
    kLog.Info("a new week: ", week.id);
    // Has to come first: it reads the old week's id and counters, which the lines below overwrite.
    NoteLeft();
    finalRank.reset();
    unpaidRank.reset();
    Prefs::DateTimeStartTournament = week.start;
    Prefs::IdWeekTournament = week.id;
    Prefs::GroupTournament = -1;
    Prefs::CurrentTournamentTheme = std::string(TournamentSeason::At(Clock::Now().Month()).name);
    Prefs::CurrentAvatarTournament = -1;
    Prefs::NumItemTournament = 0;
    Prefs::NumKeyTournament = 0;
    Prefs::NumTakeButterflyTournamentInLevel = 0;
    Prefs::StepCollectSideTournament = 0;
    Prefs::CurrentRankTournament = -1;
    Prefs::IsShowIntroTournamentDialog = false;
    Prefs::IsShowResultTournament = false;
    Prefs::IsClaimRewardTournament = false;
    Prefs::FirstPostTrackingTournament = true;
    // Has to come last, so that a noted week replaces the zeros just written.
    ReturnToLeft(week.id);
}

Grant Prize(int amount, VirtualCurrencyNameType kind = VirtualCurrencyNameType::COIN) {
    return {.kind = kind,
            .amount = amount,
            .from = VirtualCurrencyFrom::EVENT_COMPLETED,
            .valueType = VirtualCurrencyValueType::GAME,
            .extension = "tournament"};
}

void KeepBestRank(int rank) {
    // Lower is better and -1 means none yet. With a best of 4, another 4 changes nothing, not even
    // the times; a 2 is stored.
    if (Prefs::HighestRankTournament != -1 && rank >= Prefs::HighestRankTournament) return;
    const std::string monday = CUtils::GetNextMondayTime(Clock::Now()).Text("yyyy-MM-dd");
    Prefs::HighestRankTournament = rank;
    Prefs::HighestRankTournamentLocal = rank;
    Prefs::TimeUnlockRank = monday;
    Prefs::TimeUnlockRankLocal = monday;
}

// Stores and owes what a place brings.
TournamentController::Result Win(int rank) {
    TournamentController::Result result{.rank = rank,
                                        .coins = TournamentController::GetReward(rank)};
    // TakeUnpaid passes -1 for a place already paid: the result then has no coins, no portrait and
    // no ticket.
    if (rank < 0) return result;
    KeepBestRank(rank);
    if (rank < kMedals) {
        ++*kTimesWon[rank];
        // Must be asked before AddAvatar, after which the portrait would count as already won.
        result.hasPortrait =
            Prefs::CurrentAvatarTournament >= 0 && !TournamentController::IsClaimTournamentAvatar();
        if (result.hasPortrait) {
            TournamentController::AddAvatar(Prefs::CurrentAvatarTournament);
            LeaderBoardController::NoteNewAvatar();
        }
    }
    if (result.coins > 0) result.ticket = CurrencyController::Owe(Prize(result.coins));
    return result;
}

// With the gifts on its way, which can't be opened any more.
std::optional<TournamentController::Result> TakeUnpaid() {
    const auto week = UnpaidWeek();
    if (!week || !unpaidRank) return std::nullopt;
    Left left = ReadLeft(week->id).value_or(Left());
    TournamentController::Result result = Win(left.isClaimed ? -1 : *unpaidRank);
    result.isOfEarlierWeek = true;
    // Each reached gift becomes its own ticket. The raised step is written back with the claim
    // below, so the week isn't found unpaid again.
    for (; left.HasGift(); ++left.step) {
        const auto& gift = Const::REWARD_SIDE_EVENT_TOURNAMENT[left.step].reward;
        result.gifts.push_back(CurrencyController::Owe(Prize(gift.amount, gift.kind)));
    }
    left.isClaimed = true;
    WriteLeft(week->id, left);
    unpaidRank.reset();
    const auto next = UnpaidWeek();
    // With nothing left to pay, the mark rests on this week, where the next search has to begin
    // once it is over.
    kUnpaidWeek = next ? next->start : TournamentController::GetWeek().start;
    return result;
}

// This week's, after its end. Once more, if the game ended before its gifts were taken.
bool HasOwnResult() {
    // No butterflies, no result. One that was shown comes back while a reached gift is still
    // untaken.
    return TournamentController::GetTimeRemain() < 0 && TournamentController::GetItems() > 0 &&
           (!Prefs::IsShowResultTournament || TournamentController::CanClaimSideEventTournament());
}

}   // namespace

TournamentController::Week TournamentController::BuildTimeEvent(DateTime now, int firstDay) {
    const Weekend weekend = Weekend::At(now, firstDay);
    // The weekend's end is the midnight after it. For Friday 18 to Sunday 20 December 2026 the
    // last day is the 20th, which gives "2026-52"; a weekend across New Year takes its id from the
    // new year.
    const DateTime last = weekend.end.AddDays(-1);
    return {weekend.start, weekend.end.AddSeconds(-1), Join(last.Year(), '-', WeekOfYear(last))};
}

TournamentController::Week TournamentController::GetWeek() {
    return WeekOf(Clock::Now());
}

bool TournamentController::IsOpenToPlayer() {
    // Having reached level 60 is enough, since the next one is 61.
    return ConfigController::GetLevelMaxReached() + 1 >= LEVEL_START_EVENT;
}

void TournamentController::Init() {
    if (!HasBegunWeek()) {
        // Listeners run while the old week's counters are still in the preferences; ResetAll then
        // clears them.
        onLeaving();
        ResetAll(GetWeek());
        onChanged();
    }
    // The flag stays set until the event runs for this player, so somebody who reaches the
    // starting level midway through is still tracked, once a week.
    if (!IsOnTimeEvent() || !Prefs::FirstPostTrackingTournament) return;
    Prefs::FirstPostTrackingTournament = false;
    Analytics::TournamentOpen();
}

bool TournamentController::IsOnTimeEvent() {
    return IsOpenToPlayer() && GetTimeRemain() >= 0;
}

bool TournamentController::IsCanBuildItem() {
    return IsOnTimeEvent() && Prefs::IsLastLevel() && RealtimeDBController::IsOnline();
}

int TournamentController::GetTimeRemain() {
    // Gives 0 in the last second, which still belongs to the event, and -1 in the one after.
    return static_cast<int>(GetWeek().end.SecondsSince(Clock::Now()));
}

int TournamentController::GetItems() {
    return HasBegunWeek() ? Prefs::NumItemTournament : 0;
}

void TournamentController::AddItem(int items) {
    Init();   // On a Friday, at midnight.
    if (!IsOnTimeEvent()) return;
    Prefs::NumItemTournament += items;
    TournamentGroup::PushUserModelTournament();
    onChanged();
}

bool TournamentController::CanClaimSideEventTournament(int id) {
    const int step = Prefs::StepCollectSideTournament, ready = GetNumSideEvent(GetItems());
    // With one gift taken and two ready, ids 1 and 2 pass, while 0 and 3 don't.
    return id == -1 ? ready > 0 : id >= step && id < step + ready;
}

int TournamentController::GetNumSideEvent(int items) {
    const auto& steps = Const::REWARD_SIDE_EVENT_TOURNAMENT;
    const auto reached =
        std::ranges::count_if(steps, [items](const auto& step) { return step.target <= items; });
    // With targets of 10, 20 and 30, 25 butterflies and one gift taken, 2 - 1 = 1 is ready. Fewer
    // butterflies than the taken gifts needed would go below zero, hence the max. In a week not
    // yet begun, the stored step is ignored.
    return std::max(
        static_cast<int>(reached) - (HasBegunWeek() ? Prefs::StepCollectSideTournament : 0), 0);
}

int TournamentController::TakeSideEvent() {
    const int step = Prefs::StepCollectSideTournament;
    // Doesn't check whether the gift is reached: ask CanClaimSideEventTournament first. The step
    // is stored before the signal, so listeners see the gift as taken.
    Prefs::StepCollectSideTournament = step + 1;
    onChanged();
    return step;
}

void TournamentController::CheckShowResultEventInHome(std::function<void(bool)> done) {
    if (!HasShowResultEvent()) return done(false);
    // This week's own result goes before older ones.
    if (HasOwnResult())
        return TournamentGroup::GetLeaderBoardTournament([done](const TournamentRanking& ranking) {
            if (ranking.isRead && ranking.isFinal && ranking.rank >= 0) finalRank = ranking.rank;
            // A place read earlier in this run still counts if this reading fails. The state is
            // asked again because it may have changed before the answer came.
            done(finalRank && HasShowResultEvent());
        });
    const Week week = *UnpaidWeek();
    const Left left = ReadLeft(week.id).value_or(Left());
    TournamentGroup::ReadEarlierPlace(week, left.items, [=](std::optional<int> rank) {
        // An unread place leaves the week unpaid for a later try. If another week has become the
        // first unpaid one, this place doesn't belong to it.
        if (!rank || UnpaidWeek() != week) return done(false);
        unpaidRank = rank;
        // A week that brings neither gifts nor coins is settled without being shown, then the
        // search goes on. Each round settles one week, so it comes to an end.
        if (left.HasGift() || GetReward(*rank) > 0) return done(true);
        TakeUnpaid();
        CheckShowResultEventInHome(done);
    });
}

bool TournamentController::HasShowResultEvent() {
    return IsOpenToPlayer() && (HasOwnResult() || UnpaidWeek());
}

std::optional<TournamentController::Result> TournamentController::TakeResult() {
    if (!IsOpenToPlayer()) return std::nullopt;
    // HasOwnResult can hold for gifts alone after the place was paid, so the claim is checked too,
    // or the place would be paid twice. In these cases an earlier week gets its turn.
    if (!finalRank || !HasOwnResult() || Prefs::IsClaimRewardTournament) return TakeUnpaid();
    Prefs::IsShowResultTournament = true;
    Prefs::IsClaimRewardTournament = true;
    return Win(*finalRank);
}

// "20784|29|0|1|0": its first day, counted from 1970, butterflies, keys, gifts taken, and whether
// its place is paid. A blank comes between two weeks.
std::string TournamentController::WeeksToSave() {
    const DateTime begun = Prefs::DateTimeStartTournament, last = GetWeek().start;
    DateTime day = last;
    // Begins at the earliest of this week, the begun one and the mark; unset dates would otherwise
    // win as the smallest.
    for (const DateTime first : {begun, kUnpaidWeek.Get()})
        if (first != DateTime()) day = std::min(day, first);
    std::string weeks;
    for (; day <= last; day = day.AddDays(7)) {
        // The begun week is read from the live counters, since its note may be older or not
        // written yet.
        const Left left = day == begun ? Begun() : ReadLeft(WeekOf(day).id).value_or(Left());
        if (left.IsEmpty()) continue;
        if (!weeks.empty()) weeks += ' ';
        weeks += CUtils::JoinNumbers({static_cast<int>(day.UnixSeconds() / kDay), left.items,
                                      left.keys, left.step, left.isClaimed},
                                     '|');
    }
    return weeks;
}

void TournamentController::RestoreWeeks(const std::string& weeks) {
    // Brings the note of the begun week up to date, so that its butterflies take part in the
    // comparison below.
    NoteLeft();
    unpaidRank.reset();
    const int64_t today = Clock::Now().UnixSeconds() / kDay;
    for (const auto text : std::views::split(weeks, ' ')) {
        const std::vector<int> saved = CUtils::SplitNumbers({text.begin(), text.end()}, '|');
        if (saved.size() != 5 || !std::ranges::all_of(saved, MayBeSaved)) continue;
        const int64_t daysAgo = today - saved[0];
        // Skips weeks that lie ahead of the clock or more than a year back, which also keeps the
        // weekly walk from the mark short.
        if (daysAgo < 0 || daysAgo > kLongestAway) continue;
        const Week week = WeekOf(DateTime::FromUnix(int64_t{saved[0]} * kDay));
        // The higher count stays: 29 saved and 35 on this phone give 35. Keys, gifts and payment
        // follow the saved game.
        const int items = std::max(saved[1], ReadLeft(week.id).value_or(Left()).items);
        Note(week.id, week.start, {items, saved[2], saved[3], saved[4] != 0});
    }
    // The notes alone don't change the running counters; this copies them back for the begun week.
    ReturnToLeft(Prefs::IdWeekTournament);
}

int TournamentController::GetReward(int rank) {
    constexpr int kLast[] = {0, 1, 2, 3, 5, 9, TOP_RANK - 1};   // Of those who get the same.
    static_assert(std::size(kLast) == std::size(Const::REWARD_TOURNAMENT));
    if (rank < 0) return 0;
    // Finds the first group whose last place isn't before this one: ranks 4 and 5 both land on
    // index 4, 6 to 9 on index 5. Past the last rewarded place there is no group, so 0.
    const auto group = std::ranges::lower_bound(kLast, rank) - std::begin(kLast);
    return group < std::ssize(kLast) ? Const::REWARD_TOURNAMENT[group] : 0;
}

void TournamentController::AddAvatar(int id) {
    // Keeps each portrait in the list once, however often it is won.
    if (IsClaimTournamentAvatar(id)) return;
    std::vector<int> won = CUtils::SplitNumbers(Prefs::IdAvatarTournament.Get(), '|');
    won.push_back(id);
    Prefs::IdAvatarTournament = CUtils::JoinNumbers(won, '|');
}

bool TournamentController::IsClaimTournamentAvatar(int id) {
    const std::vector<int> won = CUtils::SplitNumbers(Prefs::IdAvatarTournament.Get(), '|');
    return std::ranges::find(won, id == -1 ? Prefs::CurrentAvatarTournament.Get() : id) !=
           won.end();
}

std::vector<int> TournamentController::AvatarsWon() {
    return CUtils::SplitNumbers(Prefs::IdAvatarTournament.Get(), '|');
}

bool TournamentController::RemoveNotiAvatarTournament(int id) {
    // Despite its name, this list holds the portraits already seen; an id missing from it is new.
    std::vector<int> seen = CUtils::SplitNumbers(Prefs::NewAvatarTournament.Get(), '|');
    if (std::ranges::find(seen, id) != seen.end()) return false;
    seen.push_back(id);
    Prefs::NewAvatarTournament = CUtils::JoinNumbers(seen, '|');
    return true;
}

std::string TournamentController::GetTournamentTitle() {
    // The season's name is part of the key, as in "tournament_winter", so a renamed season needs
    // new texts.
    return DataMultiLanguage::Get(Join("tournament_", TournamentSeason::Current().name));
}
