/*
 * Decides when gardens can be harvested and pays out. CheckHarvest runs each minute, puts ripe
 * gardens into a shared list and signals them; OnHarvestClick pays, restarts the growth and takes
 * them off the list. The times of the last harvest and the day's totals are stored in Prefs, while
 * the list lives in memory and is built again from them. Whether a harvest brings words or wisdom
 * is asked anew at each check and each click, not stored with the garden.
 */
#include "game/garden/butterfly_harvest_controller.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "game/analytics/analytics_online.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/online/tournament_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_garden.h"
#include "game/state/prefs_online.h"
#include "game/ui/toast.h"

SCENE_CLASS(ButterflyHarvestController, Component)

namespace {

constexpr int kGardens = DataEventButterGarden::kGardens;
constexpr std::string_view kTimePattern = "yyyy-MM-dd HH:mm:ss";

struct Harvest {
    int minutes;
    int ofButterfly;   // Of each hatched cocoon.
    int mostInDay;
};
constexpr Harvest kWisdom{.minutes = Const::TIME_HARVEST_BUTTERFLY_CALMNESS,
                          .ofButterfly = 5,
                          .mostInDay = Const::MAX_BUTTERFLY_CALMNESS};   // In each garden.
constexpr Harvest kWords{.minutes = Const::TIME_HARVEST_BUTTERFLY_WORD,
                         .ofButterfly = 1,
                         .mostInDay = Const::MAX_BUTTERFLY_WORD};   // In all.

std::vector<int> WisdomOfToday() {
    std::vector<int> wisdom = CUtils::SplitNumbers(Prefs::CalmnessCollected.Get(), '|');
    // The stored text may hold fewer numbers than there are gardens. Zeros fill it up, so that
    // each garden is a valid index.
    wisdom.resize(std::max<size_t>(wisdom.size(), kGardens));
    return wisdom;
}

void StoreLastCollect(int garden, DateTime time) {
    Prefs::LastButterflyCollect[garden] = time.Text(kTimePattern);
}

// A garden without a time begins now, as does one whose time lies ahead: the clock was wrong.
bool IsRipe(int garden, int minutes) {
    const auto last = DateTime::Parse(Prefs::LastButterflyCollect[garden].Get(), kTimePattern);
    if (!last || *last > Clock::Now()) {
        // This question also writes: the growth restarts and takes its full time. A last harvest
        // at 10:00 with 30 minutes to grow is ripe from 10:30 on.
        StoreLastCollect(garden, Clock::Now());
        return false;
    }
    return Clock::Now() >= last->AddMinutes(minutes);
}

int LeftToday(int garden, bool words) {
    // The words of all gardens share one limit, whereas wisdom has one for each garden.
    return words ? kWords.mostInDay - ButterflyHarvestController::GetButterflyWordHarvested()
                 : kWisdom.mostInDay -
                       ButterflyHarvestController::GetButterflyCalmnessHarvested(garden);
}

void AddWords(int amount) {
    TournamentController::AddItem(amount);
    Prefs::ButterflyWordCollected += amount;
    Analytics::HarvestToken(Prefs::ButterflyWordCollected);
}

void AddWisdom(int garden, int amount) {
    CUtils::SetScoreUser(CUtils::GetScoreUser() + amount);
    // The whole list is read, changed in one place and written back, because all gardens share one
    // stored text.
    std::vector<int> wisdom = WisdomOfToday();
    wisdom[garden] += amount;
    Prefs::CalmnessCollected = CUtils::JoinNumbers(wisdom, '|');
}

}   // namespace

bool ButterflyHarvestController::CanHarvest(int garden) {
    return std::ranges::find(gardenCanHarvest, garden) != gardenCanHarvest.end();
}

// Without a tournament the words would count nowhere.
bool ButterflyHarvestController::CanClaimButterflyWord() {
    return TournamentController::IsOnEventOpen() &&
           ButterfliesGardenController::IsShowEventButterGarden() &&
           GetButterflyWordHarvested() < kWords.mostInDay &&
           ConfigController::GetLevelMaxReached() >= TournamentController::LEVEL_START_EVENT;
}

void ButterflyHarvestController::CheckHarvest() {
    if (ConfigController::GetLevelMaxReached() + 1 <
            ButterfliesGardenController::LEVEL_START_BUTTERFLIES_GARDEN ||
        Scenes::Current() == Const::INDEX_SCENE_MAIN) {
        return;
    }
    const bool words = CanClaimButterflyWord();
    for (int garden = 0; garden < kGardens; ++garden) {
        // The order matters. A garden on the list is skipped, so it is announced once, and IsRipe
        // comes last because it may store a time, which a garden without butterflies shouldn't get
        // here.
        if (CanHarvest(garden) || LeftToday(garden, words) <= 0 ||
            ButterfliesGardenController::GetCurrentClaim(garden) == 0 ||
            !IsRipe(garden, (words ? kWords : kWisdom).minutes)) {
            continue;
        }
        // On the list before the signal goes out, because listeners such as the garden dialog ask
        // CanHarvest at once.
        gardenCanHarvest.push_back(garden);
        OnButterflyHarvestable(garden, words);
    }
}

int ButterflyHarvestController::OnHarvestClick(int garden) {
    if (!CanHarvest(garden)) return 0;
    if (!InternetConnectionManager::IsConnectedToInternet()) {
        Toast::ShowMessage(Text::Key("toast_harvest_no_internet"));
        return 0;
    }
    // Asked at the click: a garden announced with words brings wisdom if the words have ended
    // since.
    const bool words = CanClaimButterflyWord();
    const int grown = ButterfliesGardenController::GetCurrentClaim(garden) *
                      (words ? kWords : kWisdom).ofButterfly;
    // With 4 claimed and 5 of wisdom for each, 20 have grown; if 12 are left today, 12 are paid.
    // The inner max keeps the upper bound from falling below 0, which clamp requires.
    const int amount = std::clamp(grown, 0, std::max(0, LeftToday(garden, words)));
    words ? AddWords(amount) : AddWisdom(garden, amount);

    SetLastCollectTime(garden);
    std::vector<int> harvested{garden};
    // This harvest used up the day's words. The other announced gardens leave the list too, and
    // this one is still among them, so the copy covers it as well.
    if (words && LeftToday(garden, words) <= 0) {   // All gardens begin anew, with wisdom.
        harvested = gardenCanHarvest;
        for (int other = 0; other < kGardens; ++other)
            SetLastCollectTime(other);
    }
    // The list is cleared before the signals, so listeners already find CanHarvest false. The loop
    // below runs over its own copy and doesn't mind if they change the list.
    std::erase_if(gardenCanHarvest, [&harvested](int other) {
        return std::ranges::find(harvested, other) != harvested.end();
    });
    for (int other : harvested)
        OnButterflyHarvestClick(other);
    return amount;
}

int ButterflyHarvestController::GetButterflyCalmnessHarvested(int garden) {
    return WisdomOfToday()[garden];
}

int ButterflyHarvestController::GetButterflyWordHarvested() {
    return Prefs::ButterflyWordCollected;
}

void ButterflyHarvestController::SetLastCollectTime(int garden) {
    StoreLastCollect(garden, Clock::Now());
}

// In a garden's week, and on Monday, each garden has grown since midnight.
void ButterflyHarvestController::ResetButterflyHarvestTimer() {
    ButterfliesGardenController::BeginWeek();   // On a Friday.
    Prefs::CalmnessCollected = CUtils::JoinNumbers(std::vector<int>(kGardens), '|');
    Prefs::ButterflyWordCollected = 0;
    const DateTime today = Clock::Now().Date();
    // On other days only the totals start again. The stored times stay, so what has grown before
    // midnight still counts.
    if (!ButterfliesGardenController::IsShowEventButterGarden() && today.DayOfWeek() != 1) return;
    for (int garden = 0; garden < kGardens; ++garden)
        StoreLastCollect(garden, today);
}

void ButterflyHarvestController::OnCreate() {
    Service::OnCreate();
    // The list is static and outlives the component. Only the instance in service empties it;
    // another one leaves it alone.
    if (instance == this) gardenCanHarvest.clear();
}

void ButterflyHarvestController::OnStart() {
    CallEvery("CheckHarvest", 1, 60, [] { CheckHarvest(); });
}
