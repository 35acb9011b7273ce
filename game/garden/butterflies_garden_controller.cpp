/*
 * Keeps the state of all gardens as one stored text and answers every question from its parsed
 * form. Cocoons lower the number a garden still needs, butterflies brought follow from that
 * number, and hatching and merging move counts between the tiers of a kind. Prizes and habitat
 * levels are derived from those tiers. A change goes through Garden(), which gives a reference
 * into the shared copy, and ends with Store(), which writes it back and signals onChanged.
 * BeginWeek() has to run before a weekend counts as open.
 */
#include "game/garden/butterflies_garden_controller.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "game/analytics/analytics_garden.h"
#include "game/events/weekend.h"
#include "game/locale/data_multi_language.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_garden.h"

namespace {

using Butterfly = ButterfliesGardenController::Butterfly;

constexpr int kCocoonsOfWholeProgress = 640;      // From here on a garden's card says 100 %.
constexpr int kHabitats[] = {0, 4, 10, 20, 32};   // Hatched cocoons for each level.

// In memory for as long as the stored text is this one.
std::string storedText;
DataEventButterGarden gardens = DataEventButterGarden::Read("");

// Parses again only when the stored text differs from the one last read or written. Parsing
// replaces all gardens, so a reference from here must not be kept across an outside change of the
// preference. A negative id means this week's garden, and one past the end gives the last garden.
GardenModel& Garden(int id) {
    std::string stored = Prefs::DataEventButterGarden;
    if (stored != storedText) {
        gardens = DataEventButterGarden::Read(stored);
        storedText = std::move(stored);
    }
    if (id < 0) id = ButterfliesGardenController::GetCurrentGarden();
    return gardens.gardens[std::clamp(id, 0, DataEventButterGarden::kGardens - 1)];
}

void Store() {
    // Remembering the text that is written lets the next Garden() call see no difference and skip
    // the parsing. Listeners are called last, so they already find the new state.
    storedText = gardens.Text();
    Prefs::DataEventButterGarden = storedText;
    ButterfliesGardenController::onChanged();
}

// Measures a kind in hatched cocoons, which merging leaves unchanged: tiers {2, 1, 0} weigh 4, and
// so do {0, 2, 0} and {0, 0, 1}.
int Weight(const ButterflyModel& butterfly) {
    return butterfly.tier[0] + 2 * butterfly.tier[1] + 4 * butterfly.tier[2];
}

// Tells of a prize that this week's garden has just reached.
void ReportPrize() {
    // The count of reported prizes lives in the garden, so a prize is reported once even after a
    // restart. It is raised in memory here, and the callers must call Store() afterwards.
    int& reported = Garden(-1).tierComplete;
    if (!ButterfliesGardenController::CheckClaim(reported + 1)) return;
    ++reported;
    Analytics::UnlockCollectionPrize(ButterfliesGardenController::GetCurrentGarden() + 1, reported);
}

// Resolves -1 before a report adds 1, as reports number the gardens from 1.
int Valid(int garden) {
    return garden < 0 ? ButterfliesGardenController::GetCurrentGarden() : garden;
}

Weekend GetWeekend() {
    return Weekend::At(Clock::Now(), Prefs::DayOfWeekStartButterflyGaden);
}

bool IsOpenToPlayer() {
    // The level after the highest one reached counts, so 29 is enough for a start at 30.
    return ConfigController::GetLevelMaxReached() + 1 >=
               ButterfliesGardenController::LEVEL_START_BUTTERFLIES_GARDEN &&
           GetWeekend().Holds(Clock::Now());
}

// Also after a clock that ran ahead.
bool CheckNewWeek() {
    const DateTime last = Prefs::DateTimeStartButterGarden, today = Clock::Now().Date();
    // With a start on Friday, Sunday is two days later and still the same week; the next Friday is
    // seven days later and begins a new one.
    return last > Clock::Now() || today >= last.AddDays(7);
}

// From the given one on; -1 when all are full.
int GetGardenNotFull(int first) {
    for (int i = 0; i < DataEventButterGarden::kGardens; ++i) {
        // The remainder wraps the search round, so a start one past the last garden looks at
        // garden 0 first.
        const int id = (first + i) % DataEventButterGarden::kGardens;
        if (!ButterfliesGardenController::IsCollectFullButter(id)) return id;
    }
    return -1;
}

}   // namespace

// Does nothing once the current weekend has begun, so it can be called often. Outside the opening
// time it just clears both flags, which makes the next weekend start unannounced and not ended.
void ButterfliesGardenController::BeginWeek() {
    const bool isOpen = IsOpenToPlayer();
    if (isOpen && !CheckNewWeek()) return;
    Prefs::IsShowIntroButterflyGarden = false;
    Prefs::IsEndButterGarden = false;
    if (!isOpen) return;
    // Has to be read before the next line overwrites the date.
    const bool isFirst = Prefs::DateTimeStartButterGarden.Get() == DateTime{};
    Prefs::DateTimeStartButterGarden = GetWeekend().start;
    // The very first week stays with the current garden, and later ones look from the next on.
    // After garden 2 the search starts at 3 and returns to 2 last, so an unfinished garden is
    // resumed when all others are full.
    const int next = GetGardenNotFull(GetCurrentGarden() + !isFirst);
    if (next < 0) {
        // With no garden left the intro counts as shown and the event as ended, while the stored
        // date keeps this from running again in the same week.
        Prefs::IsShowIntroButterflyGarden = true;
        Prefs::IsEndButterGarden = true;
        return;
    }
    OpenGarden(next);
    Analytics::GardenOpen(next + 1);
}

// Stays false on a new weekend until BeginWeek() has stored its date.
bool ButterfliesGardenController::IsInEventButterGarden() {
    return IsOpenToPlayer() && !CheckNewWeek();
}

bool ButterfliesGardenController::IsShowEventButterGarden() {
    return IsInEventButterGarden() && !Prefs::IsEndButterGarden;
}

bool ButterfliesGardenController::IsShowIntroButterGarden() {
    return Prefs::IsShowIntroButterflyGarden;
}

int ButterfliesGardenController::GetCurrentGarden() {
    return std::clamp(Prefs::CurrentGarden.Get(), 0, DataEventButterGarden::kGardens - 1);
}

void ButterfliesGardenController::OpenGarden(int garden) {
    Prefs::CurrentGarden = garden;
    int& needed = Garden(garden).cocoonNeedSelect;
    // Caps the need at a full set of cocoons; a garden already begun keeps its lower number.
    needed = std::min(needed, GardenModel::kCocoons);
    Store();
}

int ButterfliesGardenController::SecondsLeft() {
    if (!IsInEventButterGarden()) return 0;
    return static_cast<int>(GetWeekend().end.SecondsSince(Clock::Now()));
}

std::string ButterfliesGardenController::GetTimeButterGarden() {
    if (!IsInEventButterGarden()) return "";
    const int seconds = SecondsLeft(), minutes = seconds / 60, hours = minutes / 60;
    // 93,784 seconds are 1,563 whole minutes and 26 whole hours, which gives 1 day, 2 hours and 3
    // minutes.
    if (hours >= 24)
        return DataMultiLanguage::Get("time_days_hours_minutes", hours / 24, hours % 24,
                                      minutes % 60);
    return DataMultiLanguage::Format("{0:D2}:{1:D2}:{2:D2}", hours, minutes % 60, seconds % 60);
}

int ButterfliesGardenController::GetNumMakeCocoon(int answers) {
    int count = 0;
    if (IsShowEventButterGarden()) {
        const int least = answers <= 6 ? 2 : answers <= 10 ? 3 : 4;
        // The upper bound of the range is excluded, so 8 answers give 3 or 4 cocoons. A board
        // never gets more than the garden still needs, and outside the event the stored number
        // becomes 0.
        count = std::min(Random::Range(least, least + 2), Garden(-1).cocoonNeedSelect);
    }
    Prefs::NumMakeCocoon = count;
    return count;
}

void ButterfliesGardenController::UpdateCocoonCollect(int count) {
    GardenModel& garden = Garden(-1);
    // Cocoons beyond the need are dropped and not carried over to another garden.
    garden.cocoonNeedSelect = std::clamp(garden.cocoonNeedSelect - count, 0, GardenModel::kCocoons);
    Store();
}

int ButterfliesGardenController::GetCocoonCollected(int garden) {
    return std::max(0, GardenModel::kCocoons - Garden(garden).cocoonNeedSelect);
}

int ButterfliesGardenController::GetCocoonOfCurrentButter(int garden) {
    // With twenty to a butterfly, 47 cocoons are two butterflies and 7 toward the third.
    return GetCocoonCollected(garden) % kCocoonsOfButterfly;
}

float ButterfliesGardenController::GetProcessGarden(int garden) {
    return std::min(1.0f, static_cast<float>(GetCocoonCollected(garden)) / kCocoonsOfWholeProgress);
}

bool ButterfliesGardenController::CheckUnlockGarden(int garden) {
    return Garden(garden).cocoonNeedSelect != GardenModel::kNeverOpened;
}

int ButterfliesGardenController::GetCurrentButterfly(int garden) {
    return GetCocoonCollected(garden) / kCocoonsOfButterfly;
}

int ButterfliesGardenController::GetCurrentClaim(int garden) {
    // Counting in small ones gives all that ever hatched, because a merged butterfly still counts
    // for those it was made of.
    return GetNumButterCollected(garden, 0);
}

// Smaller ones than asked for are left out, and each step up in size doubles the value. Tiers {1,
// 1, 1} give 7 in small ones, 3 in medium ones and 1 in large ones.
int ButterfliesGardenController::GetNumButterCollected(int garden, int size) {
    int count = 0;
    for (const ButterflyModel& butterfly : Garden(garden).butterfliesType)
        for (int from = size; from < 3; ++from)
            count += butterfly.tier[from] << (from - size);
    return count;
}

int ButterfliesGardenController::GetNumWaiting(int garden) {
    return std::max(0, GetCurrentButterfly(garden) - GetCurrentClaim(garden));
}

bool ButterfliesGardenController::IsCollectFullButter(int garden) {
    // Butterflies still waiting to hatch count too, so a full garden may have some left to hatch.
    return GetCurrentButterfly(garden) >= Const::NUM_BUTTERFLIES_GARDEN;
}

std::vector<Butterfly> ButterfliesGardenController::GetListButterShowInGarden(int garden) {
    std::vector<Butterfly> shown;
    for (const ButterflyModel& butterfly : Garden(garden).butterfliesType)
        for (int size = 0; size < 3; ++size)
            shown.insert(shown.end(), butterfly.tier[size], {butterfly.id, size});
    return shown;
}

int ButterfliesGardenController::GetTypeMakeButterfly(int garden) {
    std::vector<int> eligible;
    // A kind at its full weight is left out, so one more hatching cannot take a kind beyond
    // kTypeWeight.
    for (const ButterflyModel& butterfly : Garden(garden).butterfliesType)
        if (Weight(butterfly) < DataEventButterGarden::kTypeWeight)
            eligible.push_back(butterfly.id);
    if (eligible.empty()) return -1;
    return eligible[Random::Range(0, static_cast<int>(eligible.size()))];
}

// Checks neither that a butterfly waits nor that the kind has room: callers settle that with
// GetNumWaiting() and GetTypeMakeButterfly().
void ButterfliesGardenController::AddListClaim(int type, int garden) {
    ++Garden(garden).butterfliesType[type].tier[0];
    Analytics::HatchCocoon(Valid(garden) + 1, GetCurrentClaim(garden));
    ReportPrize();
    Store();
}

int ButterfliesGardenController::CheckMergeButterfly(int type, int garden) {
    const std::vector<int>& tier = Garden(garden).butterfliesType[type].tier;
    // Small pairs go first: tiers {2, 2, 0} give 0, and 1 only after that merge.
    return tier[0] >= 2 ? 0 : tier[1] >= 2 ? 1 : -1;
}

void ButterfliesGardenController::MergeButterflyData(int type, int garden) {
    const int size = CheckMergeButterfly(type, garden);
    if (size < 0) return;
    std::vector<int>& tier = Garden(garden).butterfliesType[type].tier;
    // The size is 0 or 1 here, so the tier above exists. Starting from {2, 1, 0}, one call leads
    // to {0, 2, 0} and a second to {0, 0, 1}.
    tier[size] -= 2;
    ++tier[size + 1];
    const auto report = size == 0 ? Analytics::MergeButterfly : Analytics::CollectButterfly;
    report(Valid(garden) + 1, GetNumButterCollected(garden, size + 1));
    ReportPrize();
    Store();
}

int ButterfliesGardenController::GetNumButterMerge(int garden) {
    int merges = 0;
    for (const ButterflyModel& butterfly : Garden(garden).butterfliesType) {
        const int smallPairs = butterfly.tier[0] / 2;
        // Medium ones that come from small pairs can pair up again: {3, 1, 0} allows one small
        // merge and then one medium merge, two in all.
        merges += smallPairs + (butterfly.tier[1] + smallPairs) / 2;
    }
    return merges;
}

int ButterfliesGardenController::GetLargest(int type, int garden) {
    const std::vector<int>& tier = Garden(garden).butterfliesType[type].tier;
    return tier[2] > 0 ? 2 : tier[1] > 0 ? 1 : tier[0] > 0 ? 0 : -1;
}

std::string ButterfliesGardenController::GetGardenName(int garden) {
    return DataMultiLanguage::Get(Join("gardenDialog_titleGarden", garden + 1));
}

const std::string& ButterfliesGardenController::GetName(int type, int garden) {
    return Garden(garden).butterfliesType[type].name;
}

const std::string& ButterfliesGardenController::GetDefaultName(int type, int garden) {
    return Garden(garden).defaultName[type];
}

void ButterfliesGardenController::ChangeNameButterfly(int type, int garden,
                                                      const std::string& newName) {
    Garden(garden).butterfliesType[type].name = newName;
    Store();
}

bool ButterfliesGardenController::CheckClaim(int process, int garden) {
    if (process > 3) return false;
    for (int type = 0; type < GardenModel::kTypes; ++type)
        if (GetLargest(type, garden) < process - 1) return false;
    return true;
}

int ButterfliesGardenController::GetClaimProcess(int garden) {
    return Garden(garden).claimProcess;
}

bool ButterfliesGardenController::CanClaimPrize(int garden) {
    return CheckClaim(GetClaimProcess(garden) + 1, garden);
}

int ButterfliesGardenController::ClaimPrize(int garden) {
    if (!CanClaimPrize(garden)) return 0;
    int& taken = Garden(garden).claimProcess;
    // The old count picks the prize and the raised one is reported: with one taken, this pays 300
    // and reports 2. The check above keeps the index within the three prizes.
    const int coins = kPrizes[taken++];
    Analytics::ClaimCollectionPrize(Valid(garden) + 1, taken);
    Store();
    return CurrencyController::Owe({.amount = coins,
                                    .from = VirtualCurrencyFrom::EVENT_COMPLETED,
                                    .valueType = VirtualCurrencyValueType::GAME,
                                    .extension = "butterfly_collection"});
}

int ButterfliesGardenController::GetItemCollection(int garden) {
    return Garden(garden).itemCollection;
}

int ButterfliesGardenController::GetMaxIdBg(int garden) {
    const int hatched = GetCurrentClaim(garden);
    // Finds the first threshold above the hatched number and steps back by one: for 12 hatched
    // that is 20 at index 3, so level 2.
    return static_cast<int>(std::ranges::upper_bound(kHabitats, hatched) - kHabitats) - 1;
}

float ButterfliesGardenController::GetHabitatProgress(int garden) {
    const int level = GetItemCollection(garden);
    // Returning here for the top level also keeps the index level + 1 inside the table.
    if (level >= kLevelsOfHabitat || level < GetMaxIdBg(garden)) return 1;
    const int from = kHabitats[level], to = kHabitats[level + 1];
    // At level 2 with 15 hatched: (15 - 10) / (20 - 10) = 0.5.
    return static_cast<float>(std::max(0, GetCurrentClaim(garden) - from)) / (to - from);
}

void ButterfliesGardenController::IncrementItemCollection(int garden) {
    int& level = Garden(garden).itemCollection;
    // Builds one level for each call, even when the butterflies would allow several.
    if (level >= GetMaxIdBg(garden)) return;
    ++level;
    Analytics::UpgradeGarden(Valid(garden) + 1, level);
    if (level == kLevelsOfHabitat) Analytics::CompleteGarden(Valid(garden) + 1);
    Store();
}
