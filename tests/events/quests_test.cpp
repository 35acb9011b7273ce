/*
 * Plays the day's quests, the ladder of words and the daily gift. Progress is set directly or
 * through PlayEvents, a claim turns it into a reward, and midnight clears what belongs to the old
 * day. Clock and stage move on together in stage.Step, so a test sets the clock shortly before
 * midnight and steps over it. Rewards claimed without a dialog are settled by
 * CurrencyController::SettleAll before the balance is compared; an open dialog has to pay them
 * itself while the stage runs.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/draw/label.h"
#include "engine/draw/texture.h"
#include "game/events/achievement_controller.h"
#include "game/events/daily_gift/daily_gift.h"
#include "game/events/ladder/brain_master.h"
#include "game/events/quests/achievement_dialog.h"
#include "game/events/quests/daily_quest.h"
#include "game/events/quests/quest_card.h"
#include "game/locale/data_multi_language.h"
#include "game/play/play_events.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_quests.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"
#include "tests/test_stage.h"

namespace {

using Quests = AchievementController;
using enum QuestEventDaily;

// The sub-world is set before the first frames run, because it bears on which kinds of quest are
// possible. A test that needs more of them passes a higher one, such as 9.
struct QuestStage : TestStage {
    explicit QuestStage(int subWorld = 4) : TestStage(DateTime::Of(2026, 12, 22, 10)) {
        Prefs::unlockedSubWorld = subWorld;
        DonotDestroyOnLoad::Create();
        Frames(2);
    }
};

// Sets the progress, rather than adding to it, to a number far above what the claims below ask, so
// a test needn't know the target.
void Reach(QuestEventDaily kind) {
    CUtils::SetProgressItemQuest(kind, 100'000);
}

}   // namespace

TEST(DailyQuests, PayEachStepAndCompleteTheDayWithTheEighth) {
    QuestStage stage;
    EXPECT_EQ(Quests::GetTaskInProgress(), (std::vector{PassLevel, CollectCalmness, SpendTime}));
    const int coins = CurrencyController::GetBalance();
    Quests::UpdateProgressQuestDaily(PassLevel, 3);
    EXPECT_EQ(Quests::Get(PassLevel).target, 3);   // The very first one.
    EXPECT_TRUE(Quests::CanClaimDailyQuest());
    ASSERT_TRUE(Quests::ClaimStep(PassLevel));
    EXPECT_EQ(Quests::Get(PassLevel).progress, 0);
    EXPECT_FALSE(Quests::ClaimStep(PassLevel));

    // Together with the claim above these make nine. The eighth completes the day and starts the
    // time of free bees, which still runs at the ninth.
    for (int claim = 2; claim <= 9; ++claim) {
        SCOPED_TRACE(claim);
        Reach(SpendTime);
        const auto paid = Quests::ClaimStep(SpendTime);
        ASSERT_TRUE(paid);
        EXPECT_EQ(paid->completesDay, claim == 8);
        EXPECT_EQ(Quests::SecondsOfFreeBees() > 0, claim >= 8);
    }
    CurrencyController::SettleAll();
    // 5 for the first step of PassLevel, then eight steps of SpendTime: 5, 10 and from the third
    // on 15 each, 110 in all.
    EXPECT_EQ(CurrencyController::GetBalance(), coins + 5 + 5 + 10 + 6 * 15);
}

TEST(DailyQuests, FindAllThatTheirRowsName) {
    const TestStage stage;
    for (const DailyQuest& quest : DailyQuest::All()) {
        SCOPED_TRACE(quest.title);
        EXPECT_EQ(&DailyQuest::Of(quest.kind), &quest);
        EXPECT_TRUE(Texture::Exists(quest.picture)) << quest.picture;
        for (std::string_view key : {quest.title, quest.hint})
            EXPECT_TRUE(Texts::Find(key)) << key;
    }
}

TEST(DailyQuests, BringAnotherKindForOneThatIsUsedUp) {
    QuestStage stage(9);   // All kinds but those that aren't possible today.
    CUtils::SetDailyQuestItems({1, 4, 8});
    Reach(PassLevelDaily);
    const auto claim = Quests::ClaimStep(PassLevelDaily);
    ASSERT_TRUE(claim && claim->next);
    const auto today = Quests::GetTaskInProgress();
    // A set drops doubles: size 3 means that the newcomer isn't a kind already on the list.
    EXPECT_EQ(std::set(today.begin(), today.end()).size(), 3u);
    EXPECT_EQ(today.front(), *claim->next);
    EXPECT_FALSE(Quests::Get(*claim->next).isUsedUp);
}

// After thousands of levels hardly any word is new.
TEST(DailyQuests, AskForExtraWordsWhereTheyAreMet) {
    struct Case {
        int level;
        int foundAt;   // Two words; 0: none.
        bool isAsked;
    };
    // At level 3000 only words found lately help: ten levels back is near enough, a hundred back
    // no longer. At level 100 nothing need have been found.
    for (const Case& c : {Case{100, 0, true}, Case{3000, 0, false}, Case{3000, 2990, true},
                          Case{3000, 2900, false}}) {
        SCOPED_TRACE(Join(c.level, ' ', c.foundAt));
        QuestStage stage;
        // Counted from 0, so level 100 is 99 here. The position below is too, where 2990 becomes
        // 2989.
        ConfigController::SetLevelMaxReached(c.level - 1);
        const Position at = Position::At(std::max(0, c.foundAt - 1));
        if (c.foundAt > 0) Prefs::SetExtraWords(at.world, at.subWorld, at.level, {"tar", "rat"});
        bool isAsked = false;
        // The kinds change from day to day, so a single day couldn't tell whether this one is left
        // out.
        for (int day = 0; day < 40; ++day) {
            Clock::SetNow(Clock::Now().AddDays(1));
            stage.Step(2);
            const auto kinds = Quests::GetTaskInProgress();
            isAsked |= std::ranges::find(kinds, FindExtraWords) != kinds.end();
        }
        EXPECT_EQ(isAsked, c.isAsked);
    }
}

TEST(DailyQuests, BeginAnewAtMidnight) {
    QuestStage stage;
    Reach(SpendTime);
    Quests::ClaimStep(SpendTime);
    Prefs::TotalWordsBrainMaster = 40;
    // Two seconds before midnight: after one second the old day still stands, after three more it
    // is 00:00:02, and quests and ladder are back at 0.
    Clock::SetVirtual(DateTime::Of(2026, 12, 22, 23, 59, 58));
    stage.Step(1);
    EXPECT_EQ(Prefs::QuestClaimInDay, 1);
    stage.Step(3);
    EXPECT_EQ(Prefs::QuestClaimInDay, 0);
    EXPECT_EQ(Prefs::TotalWordsBrainMaster, 0);
    EXPECT_EQ(Quests::Get(SpendTime).step, 0);

    // Back over midnight westwards they stay, and don't begin a second time.
    Reach(SpendTime);
    Quests::ClaimStep(SpendTime);
    Clock::Travel(-1);
    stage.Step(2);
    Clock::SetNow(DateTime::Of(2026, 12, 23, 0, 1));
    stage.Step(2);
    EXPECT_EQ(Prefs::QuestClaimInDay, 1);

    // A clock that was a month ahead for a while doesn't stop them.
    Prefs::TimeNextDailyQuest = DateTime::Of(2027, 2, 1);
    stage.Step(2);
    // 86'400 seconds are one day: whatever date was stored, the next change may be at most that
    // far off.
    EXPECT_LE(Quests::SecondsToNextDay(), 86'400);
}

// A quest is claimed in the last second of its day: another one was about to take its place.
TEST(DailyQuests, ShowTheNewDayWhateverWasClaimedBefore) {
    for (float before : {0.5f, 1.0f, 1.5f}) {   // Seconds.
        SCOPED_TRACE(before);
        QuestStage stage;
        CUtils::SetDailyQuestItems({1, 4, 8});
        Reach(PassLevelDaily);
        Prefs::FirstShowGuideOpenQuest = false;
        Clock::SetNow(DateTime::Of(2026, 12, 23).AddSeconds(-before));
        DialogController::instance->ShowDialog(DialogType::AchivementDialog, DialogShow::STACK);
        stage.Step(6);
        const auto& cards = DialogController::instance->Current<AchievementDialog>()->itemsDaily;
        const auto today = Quests::GetTaskInProgress();
        // Card by card the dialog must match today's list. One that still took a successor from
        // the old day would differ.
        for (size_t i = 0; i < today.size(); ++i)
            EXPECT_EQ(cards[i]->kind, today[i]);
    }
}

// They are claimed one after the other, which takes longer than the day lasts.
TEST(DailyQuests, AndTheLadderPayAllThatLiesOpenAtMidnight) {
    for (DialogType type : {DialogType::AchivementDialog, DialogType::BrainMaster}) {
        SCOPED_TRACE(static_cast<int>(type));
        QuestStage stage;
        Prefs::FirstShowGuideOpenQuest = false;
        Prefs::FirstShowBrainMaster = 2;
        // Exactly the first three steps, of 10, 15 and 20 minutes, which are 2700 seconds. They
        // pay 5 + 10 + 15 = 30 coins.
        CUtils::SetProgressItemQuest(SpendTime, (10 + 15 + 20) * 60);
        // Words for the first five rungs, 52 in all. Four of them pay 10 and 25 coins, 1 and 2
        // bees.
        Prefs::TotalWordsBrainMaster = 2 + 5 + 10 + 15 + 20;
        const int coins = CurrencyController::GetBalance();
        Clock::SetNow(DateTime::Of(2026, 12, 23).AddSeconds(-0.4));
        DialogController::instance->ShowDialog(type, DialogShow::STACK);
        stage.Step(6);
        const bool isLadder = type == DialogType::BrainMaster;
        EXPECT_EQ(CurrencyController::GetBalance(), coins + (isLadder ? 10 + 25 : 5 + 10 + 15));
        EXPECT_EQ(CurrencyController::GetBee(), isLadder ? 1 + 2 : 0);
        if (!isLadder) continue;
        // The first rung asks for 2 words, so this is the number its message has to name.
        const Dialog& dialog = *DialogController::instance->current;   // Shows the new day's.
        EXPECT_TRUE(dialog.message->GetText() ==
                    Text(DataMultiLanguage::Get("brainMasterMessage", 2)));
    }
}

// Later on the dialog turns to what pays once and waits for its player.
TEST(DailyQuests, StayInSightAfterTheirExplanation) {
    QuestStage stage;
    // Something must be there to claim, or the dialog would have no cause to turn away from the
    // daily quests the second time.
    ASSERT_GT(Quests::NumberItemIsClaim(), 0);
    auto& dialogs = *DialogController::instance;
    for (const bool isFirst : {true, false}) {
        dialogs.ShowDialog(DialogType::AchivementDialog, DialogShow::REPLACE_CURRENT);
        stage.Step(1);
        if (isFirst) dialogs.CloseCurrentDialog();   // The explanation.
        stage.Step(2);
        EXPECT_EQ(dialogs.Current<AchievementDialog>()->dailyPanel->ActiveSelf(), isFirst);
    }
}

TEST(DailyQuests, CountMinutesOfPlayWithoutWritingEachSecond) {
    QuestStage stage;
    const int before = CUtils::GetProgressItemQuest(SpendTime);
    stage.Step(40);
    // Still the old number: the seconds are kept aside until StopCountTime writes them. After that
    // the next 100 seconds add nothing.
    EXPECT_EQ(CUtils::GetProgressItemQuest(SpendTime), before);
    Quests::StopCountTime();   // The game goes to the background.
    EXPECT_NEAR(CUtils::GetProgressItemQuest(SpendTime), before + 40, 2);
    stage.Step(100);
    EXPECT_NEAR(CUtils::GetProgressItemQuest(SpendTime), before + 40, 2);
}

TEST(WordLadder, IsClimbedAsFarAsTheWordsReach) {
    QuestStage stage;
    // The ten words of the main game count and the one of the daily level doesn't; five more at
    // double make 10 + 2 * 5 = 20. Words alone leave the step at 0, for climbing takes a claim.
    const auto find = [](int words) {
        for (int i = 0; i < words; ++i)
            PlayEvents::onAnswerCompleted({PlayMode::MAIN, i, "word", {}});
        PlayEvents::onAnswerCompleted({PlayMode::DAILY, 0, "word", {}});
        EXPECT_EQ(BrainMaster::Step(), 0);
        PlayEvents::onLevelWon(PlayMode::MAIN);
    };
    find(10);
    Prefs::TimeBrainX2 = Clock::Now().AddMinutes(1);
    find(5);
    EXPECT_EQ(BrainMaster::Words(), 20);
    int missing = 0;
    // The first three rungs ask for 2 + 5 + 10 = 17 words. Of the 20, 3 are left for the fourth,
    // which asks for 15: 12 are missing.
    EXPECT_EQ(BrainMaster::GetNumBrainMasterCanClaim(&missing), 3);
    EXPECT_EQ(missing, 12);

    const int coins = CurrencyController::GetBalance();
    // Each of the three rungs gives one ticket, and the fourth claim is refused for lack of words.
    for (size_t tickets : {1u, 1u, 1u, 0u})
        EXPECT_EQ(BrainMaster::Claim().size(), tickets);
    EXPECT_NEAR(BrainMaster::SecondsOfDoubling(), 6 * 60, 2);   // Five more minutes.

    Prefs::CurrentStepBrainMaster = 9;
    Prefs::TotalWordsBrainMaster = 95;
    EXPECT_EQ(BrainMaster::Claim().size(), 3u);
    EXPECT_TRUE(BrainMaster::Claim().empty());
    CurrencyController::SettleAll();
    EXPECT_EQ(CurrencyController::GetBalance(), coins + 10 + 100);
    EXPECT_EQ(CurrencyController::GetBee(), 1);
}

TEST(DailyGift, IsFreeOnceADayAndHoldsNoLockedBooster) {
    QuestStage stage;
    std::set<std::pair<VirtualCurrencyNameType, int>> seen;
    // So many draws that the rarest gift should turn up as well: the sets must be equal, so a
    // missing gift fails the test as much as one that doesn't belong.
    for (int i = 0; i < 2000; ++i) {
        const Grant gift = DailyGift::Draw();
        seen.insert({gift.kind, gift.amount});
    }
    using enum VirtualCurrencyNameType;
    EXPECT_EQ(seen, (std::set<std::pair<VirtualCurrencyNameType, int>>{{COIN, 25},
                                                                       {COIN, 50},
                                                                       {COIN, 75},
                                                                       {COIN, 200},
                                                                       {COIN, 300},
                                                                       {HINT, 1},
                                                                       {BEE, 2},
                                                                       {BEE, 4}}));
    Prefs::isClaimDailyRewardNewDay = false;
    EXPECT_TRUE(DailyGift::IsFree());
    // Opening uses up the free gift and returns a ticket. Nothing has settled it yet when Owed
    // looks it up below.
    const int ticket = DailyGift::Open({.amount = 50}, true);
    EXPECT_FALSE(DailyGift::IsFree());
    EXPECT_EQ(CurrencyController::Owed(ticket)->from, VirtualCurrencyFrom::DAILY_GIFT);
}
