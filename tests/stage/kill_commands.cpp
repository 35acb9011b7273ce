/*
 * Earns from the game's many sources until the process is killed, and checks afterwards that
 * nothing was lost or paid twice. The first `owned` finds no book and opens it; `earn` then loops
 * without end, and a later `owned` compares. Listeners on the currency controller count the
 * payments of each source and the coins expected, while the sources' own marks tell how often they
 * were used up. When a source is reopened, its past use moves into a counter of the test's own, so
 * that the totals go on rising.
 */
#include <algorithm>
#include <fstream>
#include <iostream>

#include "engine/core/random.h"
#include "engine/core/scenes.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/events/achievement_controller.h"
#include "game/events/countdown_gift.h"
#include "game/events/daily_gift/daily_gift.h"
#include "game/events/ladder/brain_master.h"
#include "game/events/quests/lifetime_quests.h"
#include "game/events/special_event.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/events/weekday/event_kinds.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/level_flow/chapter_gift.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/monetization/sales/black_friday_deals.h"
#include "game/monetization/shop/daily_shopping_reward.h"
#include "game/monetization/shop/placement_iap.h"
#include "game/monetization/shop/store_flow.h"
#include "game/monetization/spin/lucky_spin.h"
#include "game/online/leader_board_controller.h"
#include "game/online/tournament_controller.h"
#include "game/play/board_base.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/dictionary/found_words.h"
#include "game/play/found/extra_word.h"
#include "game/play/found/word_list_controller.h"
#include "game/play/wheel/wheel_base.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_garden.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"
#include "game/trivia/mini_game_event.h"
#include "game/trivia/word_spelling_quiz.h"
#include "game/ui/mono_utils.h"
#include "game/vip/vip_puzzle_controller.h"
#include "platform/local_store.h"
#include "tests/stage/stage.h"

// The player of the kill test (`tests/run_kills.sh`), and what must be theirs after each kill.

namespace {

// The level reached isn't finished itself, so the count stops before it.
int ChaptersFinished() {
    int finished = 0;
    for (int level = 0; level < ConfigController::GetLevelMaxReached(); ++level)
        finished += ChapterGift::EndsWith(Position::At(level));
    return finished;
}

constexpr Pref<int> kWelcomes{"kill_test_welcomes", 0};
constexpr Pref<int> kDeals{"kill_test_deals", 0};   // Of Black Friday, that came after taken ones.
constexpr Pref<int> kTickets{"kill_test_tickets", 0};   // Days that began after a paid ticket.

int JarsEmptied() {
    const int inJar = static_cast<int>(WordListController::GetExtraWord().size());
    // If a claim took 10 words, 23 added and 3 in the jar would mean 2 jars emptied.
    return (Prefs::totalExtraAdded - inJar) / WordListController::kWordsPerClaim;
}

// Of the calendar, in all months. Each second one holds a hint as well.
template <int every>
int GiftsClaimed() {
    // Divided month by month: months with 3 and 1 gifts give 4 for every = 1, but 1 + 0 hints for
    // every = 2.
    int claimed = 0;
    for (const auto& [year, months] : DailyChallengeController::instance->Data().md)
        for (const auto& [number, month] : months)
            claimed += month.sc / every;
    return claimed;
}

int MarksReached() {
    int reached = 0;
    for (int level = 0; level < ConfigController::GetLevelMaxReachedVip(); ++level)
        reached += VipPuzzleController::CoinsOf(Position::At(level)) > 0;
    return reached;
}

int GardenPrizesClaimed() {
    int claimed = 0;
    for (int garden = 0; garden < DataEventButterGarden::kGardens; ++garden)
        claimed += ButterfliesGardenController::GetClaimProcess(garden);
    return claimed;
}

int ButterfliesHatched() {
    int hatched = 0;
    for (int garden = 0; garden < DataEventButterGarden::kGardens; ++garden)
        hatched += ButterfliesGardenController::GetCurrentClaim(garden);
    return hatched;
}

// Some pay several things, and some nothing.
int StepsClimbed() {
    // Rewards marked `doubles` aren't counted as payments, so a step may add 0, 1 or more.
    int paid = 0;
    for (int step = 0; step < BrainMaster::Step(); ++step)
        for (const BrainMaster::Reward& reward : BrainMaster::RewardsOf(step))
            paid += !reward.doubles;
    return paid;
}

constexpr Pref<int> kReturns{"kill_test_returns", 0};       // Of the player, after some days.
constexpr Pref<int> kReminders{"kill_test_reminders", 0};   // How often they were allowed.

constexpr Pref<int> kDays{"kill_test_days", 0};   // With all gifts of a weekday's event,
constexpr Pref<int> kSeasonDays{"kill_test_season_days", 0};   // and of the season's.
constexpr Pref<int> kKeyGifts{"kill_test_key_gifts", 0};
constexpr Pref<int> kPrizes{"kill_test_prizes", 0};   // Of the tournaments before the last one.

int EventGiftsTaken() {
    // If a round had 4 gifts, one finished round, 2 steps into the next and a season's gift taken
    // now would give 4 + 2 + 0 + 1 = 7.
    const int gifts = static_cast<int>(std::size(Const::TUESDAY_EVENT));
    return gifts * kDays + CollectEventManager::GetStep() + kSeasonDays +
           !Prefs::DayCompletedSpecialEvent.Get().empty();
}

constexpr Pref<int> kFeedbacks{"kill_test_feedbacks", 0};   // Before the last one.
constexpr Pref<int> kGiftDays{"kill_test_gift_days", 0};    // That followed a taken gift,
constexpr Pref<int> kEvents{"kill_test_trivia", 0};         // and events a passed castle.

int TournamentPrizes() {
    // The two marks belong to the present tournament and kPrizes to the earlier ones;
    // `EndTournament` moves the former into the latter.
    return kPrizes + Prefs::StepCollectSideTournament + Prefs::IsClaimRewardTournament;
}

// The uses of this source are counted by its own event, since `kKeyGifts` is all that its row
// reads.
[[maybe_unused]] const int kTaken = CountdownGift::onTaken.Connect([] { ++kKeyGifts; });

// Whoever pays adds a row. However the game was killed, it has paid once for each time that the
// source was used up: by the source's own marks, not by what was paid.
struct Source {
    const char* name;
    VirtualCurrencyFrom from;
    // Must give all uses up to now, not those since the last check, as it is compared with a
    // running total.
    int (*timesUsedUp)();
};
// Payments are counted by `from`, so it must be unique among the rows, and sources that share one
// are added up in a single row. Several rows take a counter minus what is still open: a round of
// deals adds 2, and once the free one is taken the uses are 2 - 0 - 1 = 1.
constexpr Source kSources[] = {
    {"purchases and members' welcomes", VirtualCurrencyFrom::PURCHASE,
     [] {
         // A welcome is counted when it is promised and taken off while its bonus is pending: 3
         // sales and 2 welcomes, one of them pending, make 4.
         return platform::LocalPurchases().Sold() + kWelcomes - (Prefs::PendingVipSignUpBonus > 0);
     }},
    {"chapter gifts", VirtualCurrencyFrom::END_CHAPTER, ChaptersFinished},
    {"deals of Black Friday", VirtualCurrencyFrom::BLACK_FRIDAY,
     [] { return kDeals - BlackFridayDeals::CanClaimFree() - BlackFridayDeals::CanBuyItem(); }},
    {"scratch tickets", VirtualCurrencyFrom::SHOP_COIN,
     [] { return kTickets - DailyShoppingReward::CanEarnStarShopNewDay(); }},
    {"jars of extra words", VirtualCurrencyFrom::EXTRA_WORD, JarsEmptied},
    {"lucky spins", VirtualCurrencyFrom::SPIN_WHEEL, [] { return Prefs::usedSpin.Get(); }},
    {"marks of the packs", VirtualCurrencyFrom::VIP_PUZZLE, MarksReached},
    {"videos", VirtualCurrencyFrom::END_LEVEL, CUtils::GetNumWatchVideoEndLevel},
    {"butterflies", VirtualCurrencyFrom::DAILY_PUZZLE,
     [] { return Prefs::NumWinDailyPuzzle.Get(); }},
    {"gifts of the calendar and of the day", VirtualCurrencyFrom::DAILY_GIFT,
     [] { return GiftsClaimed<1>() + kGiftDays + !DailyGift::IsFree(); }},
    {"hints in them, gifts of the day's events, prizes of gardens and tournaments",
     VirtualCurrencyFrom::EVENT_COMPLETED,
     [] {
         // All of these pay under one origin, so it is their sum that is compared with the
         // payments.
         return GiftsClaimed<2>() + EventGiftsTaken() + GardenPrizesClaimed() + TournamentPrizes();
     }},
    {"grammar answers and last landmarks", VirtualCurrencyFrom::MINIGAME,
     [] { return Prefs::CurrentWordSpellingLevel + kEvents + MiniGameEvent::IsComplete(); }},
    {"gift wheels of trivia", VirtualCurrencyFrom::TRIVIA,
     [] { return -CUtils::GetCurrentSpinMiniGame(); }},
    {"quests, allowing reminders, and feedback", VirtualCurrencyFrom::QUEST,
     [] {
         // The flags stand for the present round and the counters for earlier ones: reminders
         // allowed three times are kReminders 2 plus the flag.
         return Prefs::QuestClaimInDay + kReminders + CUtils::GetIsClaimAchievementNotification() +
                kFeedbacks + CUtils::GetIsClaimAchivementCompleteActionOpenedFeedBack();
     }},
    {"steps of the word ladder", VirtualCurrencyFrom::BRAIN_MASTER, StepsClimbed},
    {"returns, with coins and a hint", VirtualCurrencyFrom::COMEBACK_GIFT,
     [] { return 2 * (kReturns - !Prefs::IsClaimComeBack); }},
    {"the upgrade of coins", VirtualCurrencyFrom::UPGRADED,
     [] { return int{Prefs::IsConvertNewVersion}; }},
    {"gifts of keys", VirtualCurrencyFrom::COUNTDOWN, [] { return kKeyGifts.Get(); }},
};

// What never becomes less. Noted now and then, once it is on the device.
struct Possession {
    const char* name;
    int (*count)();
};
// `Note` writes bare numbers in this order and `Check` reads them back by it, so a file fits only
// the list it was written with.
constexpr Possession kPossessions[] = {
    {"levels", [] { return ConfigController::GetLevelMaxReached(); }},
    {"puzzles of the packs", [] { return ConfigController::GetLevelMaxReachedVip(); }},
    {"extra words", [] { return Prefs::totalExtraAdded.Get(); }},
    {"found words", [] { return FoundWords::Count(0); }},
    {"hatched butterflies", ButterfliesHatched},
    {"coins ever paid", [] { return CurrencyController::GetMaxBalance(); }},
};

// The test's own book. It lies in the player's store: a frame takes it along or loses it as well.
constexpr Pref<int> kCoins{"kill_test_coins", -1};   // -1: it isn't kept.
// One number for each origin, kept under the prefix and the origin's value.
constexpr PrefGroup<int> kTimesPaid{"kill_test_paid_"};

[[maybe_unused]] const int kPaid =
    CurrencyController::onEarned.Connect([](const CurrencyController::Earned& earned) {
        // Before `Begin` there is no book, and payments pass uncounted.
        if (kCoins < 0) return;
        ++kTimesPaid[static_cast<int>(earned.grant.from)];
        // Any grant has counted as a payment above, but only coins with this permission are
        // expected in the balance.
        if (earned.grant.kind == VirtualCurrencyNameType::COIN && earned.grant.allowGoldReward)
            kCoins += earned.grant.amount;
    });
[[maybe_unused]] const int kSpent =
    CurrencyController::onSpent.Connect([](const CurrencyController::Spent& spent) {
        if (kCoins >= 0) kCoins -= spent.coins;
    });

void Begin() {
    constexpr Position kStart{.subWorld = 3, .level = 3};   // Beyond the first guides.
    Prefs::SetCurrentPosition(kStart);
    Prefs::unlockedSubWorld = kStart.subWorld;
    Prefs::unlockedLevel = kStart.level;
    CUtils::SetIsShowGuideLevelOne(true);
    // The season's gifts are then never a portrait, which pays nothing.
    if (const int portrait = SpecialEvent::SeasonsAvatar(); portrait >= 0)
        LeaderBoardController::AddAvatarCollected(portrait);
    // Payments start level with the uses, which may even be negative: with both deals open they
    // are 0 - 1 - 1 = -2, and taking both brings the two numbers to 0 alike.
    for (const Source& source : kSources)
        kTimesPaid[static_cast<int>(source.from)] = source.timesUsedUp();
    // Set last, since this opens the book: what the lines above may set off isn't counted.
    kCoins = CurrencyController::GetBalance();
}

void Expect(bool isRight, const std::string& name, int found, int expected) {
    if (!isRight) throw StageFailure(Join(name, ": ", found, ", expected ", expected));
}

void Check(const std::string& noted) {
    // Pays what is still owed first; otherwise a prize used up but not yet paid would look lost.
    CurrencyController::SettleAll();
    for (const Source& source : kSources) {
        const int paid = kTimesPaid[static_cast<int>(source.from)], used = source.timesUsedUp();
        // Fewer payments than uses mean a loss, more mean that something was paid twice.
        Expect(paid == used, Join("times paid for ", source.name), paid, used);
    }
    // The balance must be equal, not just large enough, so coins from nowhere fail as well.
    Expect(CurrencyController::GetBalance() == kCoins, "coins", CurrencyController::GetBalance(),
           kCoins);
    std::ifstream file(noted);
    // Without a file, or at its end, reading fails and the remaining possessions aren't compared.
    int before = 0;
    for (const Possession& owned : kPossessions)
        if (file >> before) Expect(owned.count() >= before, owned.name, owned.count(), before);
}

void Note(const std::string& noted) {
    // Saved before counting, so that the file doesn't claim what a kill could still take away.
    CPlayerPrefs::SaveAndWait();
    // Written beside the old notes and renamed once closed, so a kill in between leaves the
    // previous ones whole.
    std::ofstream file(noted + ".new");
    for (const Possession& owned : kPossessions)
        file << owned.count() << '\n';
    file.close();
    std::filesystem::rename(noted + ".new", noted);
}

void Welcome(Stage& stage) {
    // A bonus left pending by a kill is still the same welcome and isn't counted again.
    if (Prefs::PendingVipSignUpBonus == 0) ++kWelcomes;
    Prefs::PendingVipSignUpBonus = 1000;
    stage.Do("dialog VipRewardSignUpDialog");
    stage.Tap("vip_reward_sign_up_dialog/claimButton");
    // The random waits here and below change how far a payment has come when a kill strikes.
    stage.Wait(Random::Range(0.0f, 3.0f));
}

void TakeDeals(Stage& stage) {
    if (!BlackFridayDeals::CanClaimFree() && !BlackFridayDeals::CanBuyItem()) {
        // Both deals are to open anew: 2 more, minus 2 open, leave the uses unchanged until one is
        // taken.
        kDeals += 2;
        Prefs::Column1Black = Random::Range(0, 4);
        Prefs::Column2Black = Random::Range(0, 10);
    }
    // Time passes between opening and taking, so a kill can also fall there.
    stage.Wait(0.1f);
    MonoUtils::MoveReward(BlackFridayDeals::ClaimFree(), {});
    MonoUtils::MoveReward(BlackFridayDeals::BuyProduct(), {});
    stage.Wait(Random::Range(0.0f, 1.0f));
}

void RubTicket(Stage& stage) {
    if (!DailyShoppingReward::CanEarnStarShopNewDay()) {
        // Goes from 4 - 0 to 5 - 1: the uses stay at 4 until the new ticket is rubbed.
        ++kTickets;
        CPlayerPrefs::DeleteKey("DateTimeScratchTicket");
    }
    stage.Wait(0.1f);
    MonoUtils::MoveReward(DailyShoppingReward::EarnFreeStarShopNewDay(Clock::Now().Date()), {});
    stage.Wait(Random::Range(0.0f, 2.0f));
}

// Each time the next puzzle that pays.
void PlayPacks(Stage& stage) {
    int next = ConfigController::GetLevelMaxReachedVip();
    // Moving past puzzles without coins adds no use, as `MarksReached` leaves them out.
    while (VipPuzzleController::CoinsOf(Position::At(next)) == 0)
        ++next;
    ConfigController::SetLevelMaxReachedVip(next);
    Scenes::Load(Const::INDEX_SCENE_MAIN_VIP_PUZZLE);
    stage.Wait(3);
    stage.Do("solve");
    stage.Wait(Random::Range(0.0f, 5.0f));
    // The next round needs the main scene's board and letters again.
    Scenes::Load(Const::INDEX_SCENE_MAIN);
}

// Words of three letters that are no answers, until the jar has been emptied.
void FillJar(Stage& stage) {
    const int slots = static_cast<int>(WheelBase::current->Indexes().size());
    const auto& answers = BoardBase::current->Model().answers;
    // i is read as a number of three digits to the base of slots: with 6 slots, 8 gives the path
    // 2, 1, 0.
    for (int i = 0; i < slots * slots * slots && !ExtraWord::IsFull(); ++i) {
        const std::vector<int> path{i % slots, i / slots % slots, i / slots / slots};
        // A path may use each letter of the wheel once.
        if (path[0] == path[1] || path[1] == path[2] || path[0] == path[2]) continue;
        const std::string word = WheelBase::current->Spell(path);
        // An answer would count for the board and not for the jar.
        if (std::ranges::find(answers, word) != answers.end()) continue;
        if (!DictionaryManager::CheckExtraWordByLanguage(word)) continue;
        stage.Do("swipe " + word);
        stage.Wait(0.5f);
    }
    // When all paths are tried and the jar still isn't full, the claim waits for a later round.
    if (!ExtraWord::IsFull()) return;
    stage.Wait(2);
    stage.Tap("claimButton");
    stage.Wait(Random::Range(0.0f, 2.0f));
    stage.Do("back");
    stage.Wait(1);
}

void TakeGifts(Stage& stage) {
    // The type is set before the ad's events are sent by hand, in the order opened, rewarded,
    // closed; no ad has to run.
    ConfigController::instance.videoRewardType = VideoRewardType::END_LEVEL;
    AdsController::RewardedVideoAdsOpened();
    AdsController::RewardedVideoAdsRewardedUser();
    AdsController::RewardedVideoAdsClosed();
    stage.Wait(Random::Range(0.1f, 1.0f));
    stage.Do("back");
    // The row of returns counts two payments for each: with kReturns 3 and the last one unclaimed
    // it is 2 * (3 - 1) = 4.
    if (Prefs::IsClaimComeBack) ++kReturns;
    Prefs::IsClaimComeBack = false;
    stage.Do("dialog comeBack");
    stage.Tap("claimButton");
    stage.Wait(Random::Range(0.0f, 3.0f));
}

// Of a month in which none has been taken.
void ClaimMonth(Stage& stage) {
    auto& days = *DailyChallengeController::instance;
    DateTime month = Const::DATE_START_DAILY_CHALLENGE;
    // Starts at the calendar's first month and stops at one with no gifts taken, so each round
    // moves on to a fresh month.
    while (days.GetMonthData(month.Year(), month.Month()).sc > 0)
        month = month.AddMonths(1);
    DailyChallengeDayData day(month);
    day.SetItemCollected(Const::REWARD_DAILY_CHALLENGE[3].target);
    day.SetCompleted();
    days.SetDayData(day);
    // An empty result means that no gift is left; the waits let a kill fall between two gifts.
    while (!days.ClaimGift(month.Year(), month.Month()).empty())
        stage.Wait(0.1f);
}

// In the next garden that still has room: all butterflies hatch and merge, and bring their prizes.
void FillGarden(Stage& stage) {
    using Garden = ButterfliesGardenController;
    // The remainder leads from the last garden back to the first.
    Prefs::CurrentGarden = (Prefs::CurrentGarden + 1) % DataEventButterGarden::kGardens;
    Garden::UpdateCocoonCollect(Random::Range(100, 400));
    // Each turn hatches one and then merges its type as long as it can. Now and then a frame
    // passes in between, so a kill may find the one done without the other.
    while (Garden::GetNumWaiting() > 0) {
        const int type = Garden::GetTypeMakeButterfly();
        Garden::AddListClaim(type);
        if (Random::Range(0, 4) == 0) stage.Frames(1);
        while (Garden::CheckMergeButterfly(type) >= 0)
            Garden::MergeButterflyData(type);
    }
    // A ticket of 0 ends the loop: no prize is left.
    while (const int ticket = Garden::ClaimPrize())
        MonoUtils::MoveReward(ticket, {});
}

// The result of a week, and all gifts on its way.
void EndTournament(Stage& stage) {
    if (Prefs::IsClaimRewardTournament) {   // Killed in between, its gifts may not be taken.
        // Must come before the marks are cleared: kPrizes 4 with 3 steps and the claim becomes 8,
        // and 8 + 0 + 0 keeps the total.
        kPrizes = TournamentPrizes();
        Prefs::IsClaimRewardTournament = false;
        Prefs::IsShowResultTournament = false;
        Prefs::StepCollectSideTournament = 0;
    }
    Prefs::NumItemTournament = 100;
    TournamentController::CheckShowResultEventInHome([](bool) {});
    stage.Wait(0.5f);
    stage.Do("dialog TournamentRankDialog");
    stage.Wait(Random::Range(0.0f, 2.0f));
    stage.Do("back");
    stage.Wait(Random::Range(0.0f, 1.0f));
}

void SellButterflies(Stage& stage) {
    Scenes::Load(Const::INDEX_SCENE_HOME);   // The loading scene may still run.
    stage.Wait(0.5f);
    Prefs::butterflyProcess = 5;
    stage.Do("dialog WinDaily");
    stage.Wait(Random::Range(0.0f, 1.0f));
    stage.Do("back");
    stage.Wait(Random::Range(0.0f, 1.0f));
}

// Coins, once the store has answered; at times the player changes their mind.
void BuyCoins(Stage& stage) {
    StoreFlow::Buy(PlacementIAP::LV1, {});
    stage.Frames(4);
    // After a cancel, too, the numbers of sales and payments must agree.
    stage.Tap(Random::Range(0, 5) == 0 ? "cancel" : "buy");
    stage.Wait(Random::Range(0.0f, 1.0f));
}

// Gives the dialog time to open before the tap and to close after going back, so that the next one
// doesn't meet it.
void TakeAndLeave(Stage& stage, const std::string& button) {
    stage.Wait(3);
    stage.Tap(button);
    stage.Wait(Random::Range(0.0f, 2.0f));
    stage.Do("back");
    stage.Wait(1);
}

void TakeEventGifts(Stage& stage) {
    if (CollectEventManager::GetTarget(TypeEvent::TUESDAY) == 0) {   // Again from the beginning.
        // The finished steps become a round in one go: if there were 4 gifts, 4 * 0 + 4 would turn
        // into 4 * 1 + 0.
        CollectEventManager::ResetDataEventCollect();
        ++kDays;
    }
    // Items are added until a gift can be claimed, however many the present step asks for.
    while (!CollectEventManager::GetCanClaimWeekdayEvent())
        CollectEventManager::AddItem(TypeEvent::TUESDAY);
    stage.Do("dialog EventTuesdayDialog");
    TakeAndLeave(stage, "claimPanel/claimButton");

    if (!Prefs::DayCompletedSpecialEvent.Get().empty()) {
        // Clearing the day takes 1 off the uses, and the counter puts it back.
        Prefs::DayCompletedSpecialEvent = "";
        ++kSeasonDays;
    }
    while (SpecialEvent::GetNumLevel() < SpecialEvent::kLevels)
        SpecialEvent::AddLevel();
    stage.Do("dialog SpecialEventDialog");
    TakeAndLeave(stage, "claimPanel/claimButton");

    ConfigController::instance.devTestMode = true;   // A minute is enough.
    CountdownGift::AddEvent(TYPE_BUTTERFLY::ORANGE_BTF);
    // One second longer than the minute that the test mode asks for.
    stage.Wait(61);
    stage.Do("dialog CollectEvent");
    TakeAndLeave(stage, "openButton");
}

void TakeNotices(Stage& stage) {
    // The row of the upgrade reads this single flag, so it is claimed once and later rounds skip
    // it.
    if (!Prefs::IsConvertNewVersion) {
        DialogControllerNew::instance->ShowDialogNewVersionUpdate();
        stage.Wait(1);
        stage.Tap("textClaim");
        stage.Wait(1);
    }
    // The claim moves into the counter before its flag is cleared, or it would drop out of the
    // uses.
    if (CUtils::GetIsClaimAchievementNotification()) ++kReminders;
    CUtils::SetIsClaimAchievementNotification(false);
    stage.Do("dialog AllowNotification");
    stage.Wait(0.5f);
    stage.Tap("buttonOpenSetting");
    stage.Wait(Random::Range(0.0f, 3.0f));
    DialogController::instance->CloseCurrentDialog();
    stage.Wait(1);
}

void OpenDailyGift() {
    if (!DailyGift::IsFree()) {
        // The gift is free again and the day added makes up for it: 3 + 1 becomes 4 + 0.
        Prefs::isClaimDailyRewardNewDay = false;
        ++kGiftDays;
    }
    DailyGift::Open(DailyGift::Draw(), true);
}

void PassLastLandmark() {
    // Counted while the old marks still say complete, since the setters below overwrite them.
    if (MiniGameEvent::IsComplete()) ++kEvents;
    CUtils::SetCurrentLandmarkMiniGame(2);
    CUtils::SetCurrentProcessMiniGame(8);
    CUtils::SetProcessMiniGame(9);
    MiniGameEvent::ShowRuns();
}

void Earn(Stage& stage, const std::string& noted) {
    // Done once, from the home scene; the loop then stays with the main one, apart from the packs.
    SellButterflies(stage);
    Scenes::Load(Const::INDEX_SCENE_MAIN);
    // Goes on until the process is killed or a step throws.
    for (;;) {
        stage.Wait(4);   // Until the letters take touches.
        FillJar(stage);
        TakeGifts(stage);
        TakeNotices(stage);
        RubTicket(stage);
        TakeDeals(stage);
        Welcome(stage);
        BuyCoins(stage);
        TakeEventGifts(stage);
        Prefs::NumLuckySpin = 1;
        LuckySpin::Spin(false);   // Its prize is owed until the scene ends.
        ClaimMonth(stage);        // As are these.
        FillGarden(stage);
        EndTournament(stage);
        WordSpellingQuiz::Answer(true);
        MiniGameEvent::Spin();
        PassLastLandmark();
        OpenDailyGift();
        // The flag isn't cleared here: from now on it stands for the claim in the next line, and
        // the counter for the one before.
        if (CUtils::GetIsClaimAchivementCompleteActionOpenedFeedBack()) ++kFeedbacks;
        LifetimeQuest::All().back().Claim();
        const QuestEventDaily quest = AchievementController::GetTaskInProgress().front();
        CUtils::SetProgressItemQuest(quest, 10'000);
        AchievementController::ClaimStep(quest);
        Prefs::TimeLimitedFirefly = DateTime{};   // Its free bees would count as quests.
        Prefs::TotalWordsBrainMaster += 30;
        BrainMaster::Claim();
        stage.Do("levels 1");
        PlayPacks(stage);
        // Noted in some rounds only. The check asks for no less than was noted, so newer gains
        // don't disturb it.
        if (Random::Range(0, 3) == 0) Note(noted);
    }
}

const StageCommand kEarn{
    "earn", "FILE: earns all that can be earned, without end; FILE notes what is on the device",
    [](Stage& stage, const Stage::Words& words) { Earn(stage, words.at(1)); }};

// A negative kCoins means that there is no book: the first call opens it, and later ones check.
const StageCommand kOwned{
    "owned", "FILE: fails when something is lost or was paid twice since `earn` began",
    [](Stage&, const Stage::Words& words) { kCoins < 0 ? Begin() : Check(words.at(1)); }};

}   // namespace
