/*
 * Holds the played days in `data_`, by year and month, and writes all of it to Prefs as one text.
 * Reading gives copies, and a fresh record for what isn't stored, so a change lasts only when
 * SetDayData or SetMonthData puts it back. CompleteDay, UnlockDay and ClaimGift all read, change
 * and put back that way. ReloadData fills `data_` from the stored text and has to run before the
 * rest, as OnCreate does.
 */
#include "game/daily/daily_challenge_controller.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "game/events/achievement_controller.h"
#include "game/locale/data_multi_language.h"
#include "game/state/const_tables.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_quests.h"

SCENE_CLASS(DailyChallengeController, Component)

namespace {

using Form = DailyChallengeData::Form;

}   // namespace

int DailyChallengeController::GetDateIndex(DateTime date) {
    // The start date is 0 and the day after it 1; the division drops what is left of a day.
    return static_cast<int>((date.ticks - Const::DATE_START_DAILY_CHALLENGE.ticks) /
                            DateTime::kTicksPerDay);
}

std::string DailyChallengeController::GetMonthName(int month) {
    // Takes months from 1 to 12; any other number reads outside the table.
    constexpr std::string_view kMonths[] = {"jan", "feb", "mar", "apr", "may2", "jun",
                                            "jul", "aug", "sep", "oct", "nov",  "dec"};
    return DataMultiLanguage::Get(kMonths[month - 1]);
}

bool DailyChallengeController::OwesForButterflies() {
    return Prefs::butterflyProcess > 0 && instance->GetDayData(Clock::Now().Date()).c;
}

void DailyChallengeController::OnCreate() {
    Service::OnCreate();
    // An object that hasn't become the service stops here, before it sets the days and loads the
    // data.
    if (instance != this) return;
    IndexDayClick = Clock::Now().Date();
    IndexDayComplete = {};
    ReloadData();
}

DailyChallengeDayData DailyChallengeController::GetDayData(DateTime date) const {
    const DailyChallengeMonthData month = GetMonthData(date.Year(), date.Month());
    const DailyChallengeDayData* day = month.Find(date);
    return day ? *day : DailyChallengeDayData(date);
}

void DailyChallengeController::SetDayData(const DailyChallengeDayData& day) {
    const DateTime date = day.Date();
    DailyChallengeMonthData month = GetMonthData(date.Year(), date.Month());
    // Removing the old record first keeps one per day. The new one goes to the end, so the list is
    // in order of change, not of date.
    std::erase_if(month.dd,
                  [&day](const DailyChallengeDayData& old) { return old.dom == day.dom; });
    month.dd.push_back(day);
    SetMonthData(month);
}

DailyChallengeMonthData DailyChallengeController::GetMonthData(int year, int month) const {
    const auto months = data_.md.find(year);
    if (months != data_.md.end()) {
        const auto found = months->second.find(month);
        if (found != months->second.end()) return found->second;
    }
    // Looking up a month doesn't add it to `data_`; only SetMonthData does.
    return {.moy = month, .y = year};
}

void DailyChallengeController::SetMonthData(const DailyChallengeMonthData& month) {
    data_.md[month.y][month.moy] = month;
    Write();
}

void DailyChallengeController::CompleteDay(DateTime date) {
    DailyChallengeDayData day = GetDayData(date);
    day.SetCompleted();
    SetDayData(day);
    IndexDayComplete = date;
    // Solved after midnight, it doesn't lengthen the streak. But its day hasn't ended yet for a
    // player who was in the middle of it: home ends it, and doesn't find it missed.
    if (date == CUtils::DayBegun) CUtils::SetIsPlayedDailyChalleger(true);
    // A board of the 4th solved at 0:10 on the 5th is stored as completed but leaves the streak as
    // it is, and so does an older day from the calendar.
    if (date >= Clock::Now().Date()) {
        ++Prefs::CountDailyStreak;
        // Has to follow the increment, or the longest streak would lag one day behind.
        Prefs::MaxDailyStreak =
            std::max(Prefs::MaxDailyStreak.Get(), Prefs::CountDailyStreak.Get());
    }
    AchievementController::UpdateProgressQuestDaily(QuestEventDaily::PassLevelDaily);
    ++Prefs::numDailyInGameAchivement;
}

void DailyChallengeController::UnlockDay() {
    // The day comes from `IndexDayVideo`, which must be set before the call. A day without a
    // record gets one here.
    DailyChallengeDayData day = GetDayData(IndexDayVideo);
    day.ia = true;
    SetDayData(day);
}

int DailyChallengeController::NumCanClaimGift(int year, int month) const {
    const int caught = GetMonthData(year, month).GetItemCollected();
    int reached = 0;
    // Counts the targets that are met: with targets of 10, 20 and 30, 23 caught would give 2. The
    // callers use the count as a limit for gift numbers, so the targets in the table have to
    // ascend.
    for (const Const::DailyGift& gift : Const::REWARD_DAILY_CHALLENGE)
        reached += caught >= gift.target;
    return reached;
}

bool DailyChallengeController::CanClaimGiftDaily(int year, int month, int id) const {
    const int claimed = GetMonthData(year, month).sc, reached = NumCanClaimGift(year, month);
    // Gifts are claimed in order, so two numbers describe them all. With 1 claimed and 3 reached,
    // gifts 1 and 2 can be claimed, 0 has been and 3 isn't reached yet. A negative id asks whether
    // there is any.
    return id < 0 ? claimed < reached : claimed <= id && id < reached;
}

std::vector<int> DailyChallengeController::ClaimGift(int year, int month) {
    // Also keeps the index below inside the table, as no more gifts can be reached than it has.
    if (!CanClaimGiftDaily(year, month)) return {};
    DailyChallengeMonthData data = GetMonthData(year, month);
    // Takes the first unclaimed gift and moves the count on; with several reached, each call
    // claims one.
    const Const::DailyGift& gift = Const::REWARD_DAILY_CHALLENGE[data.sc++];
    // The claim is stored before the rewards are owed, so a game that ends in between can't claim
    // the same gift again.
    SetMonthData(data);
    std::vector<int> tickets;
    for (const Const::Reward& reward : {gift.first, gift.second}) {
        // An amount of 0 means that there is no such reward, so a gift can yield fewer than two
        // tickets.
        if (reward.amount == 0) continue;
        Grant grant{
            .kind = reward.kind, .amount = reward.amount, .from = VirtualCurrencyFrom::DAILY_GIFT};
        if (reward.kind != VirtualCurrencyNameType::COIN) {
            grant.from = VirtualCurrencyFrom::EVENT_COMPLETED;
            grant.valueType = VirtualCurrencyValueType::GAME;
            grant.extension = "daily_challenge";
        }
        tickets.push_back(CurrencyController::Owe(grant));
    }
    return tickets;
}

void DailyChallengeController::ReloadData() {
    const auto read = DailyChallengeData::Read(Prefs::DailyChallengeData.Get());
    data_ = read.value_or(DailyChallengeData{});
    // After a failed read `data_` is empty, and VerifyData would write that over the stored text.
    if (read) VerifyData();   // What can't be read stays as it is until a day is played.
}

// Boards that a former version has filled, but not ended.
void DailyChallengeController::VerifyData() {
    for (auto& [year, months] : data_.md) {
        for (auto& [number, month] : months) {
            for (DailyChallengeDayData& day : month.dd) {
                const std::string& board = day.GetDataLevel();
                // An empty board has no character other than '1' either, so it must be ruled out
                // first. "1111" is full, "1101" isn't.
                const bool isFull = !board.empty() && board.find_first_not_of('1') == board.npos;
                if (day.c || isFull) day.SetCompleted();
            }
        }
    }
    Write();
}

// Gifts that the other device could have claimed count as claimed, and half-played boards stay
// there.
void DailyChallengeController::SetData() {
    ReloadData();
    for (auto& [year, months] : data_.md) {
        for (auto& [number, month] : months) {
            // Sets claimed equal to reached, so the month offers nothing until another target is
            // met. NumCanClaimGift looks the month up in `data_` again, which is fine while the
            // loops change only the months' contents and not the maps.
            month.sc = NumCanClaimGift(year, number);
            std::erase_if(month.dd, [](const DailyChallengeDayData& day) { return !day.c; });
        }
    }
    Write();
}

void DailyChallengeController::Write() {
    Prefs::DailyChallengeData = data_.Text(Form::Compact);
}
