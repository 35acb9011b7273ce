/*
 * Checks what the game gives away and for which video: on the win panel, at a chapter's end,
 * during a level, for a letter on the board and on coming back after a pause. Watch plays the part
 * of the ad service by calling its callbacks in their usual order, and tests about late or failed
 * videos call them one by one. Balances are read just before a reward and compared after its
 * flight, often with a second click or closing in between, because a reward may be paid once. The
 * coin counter that rewards fly to and the offer of the piggy bank are checked as well.
 */
#include <gtest/gtest.h>

#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/plate.h"
#include "game/analytics/analytics_remote.h"
#include "game/level_flow/chapter_gift.h"
#include "game/level_flow/rewards/countdown_ads_reward_button.h"
#include "game/level_flow/rewards/reward_button_controler.h"
#include "game/level_flow/win_prompts.h"
#include "game/locale/language_control.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/monetization/sales/piggy_bank.h"
#include "game/play/cell.h"
#include "game/shell/dialog_type.h"
#include "game/shell/prompts.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_quests.h"
#include "game/ui/feature_button.h"
#include "game/ui/mono_utils.h"
#include "tests/level_flow/play_stage.h"
#include "tests/ready_ads.h"

namespace {

void UntilButtons(PlayStage& stage) {
    stage.Solve();
    // Stops at the first frame of this stage, so that the times in the tests count from there.
    while (stage.Panel().GetStage() != WinDialog::Stage::Buttons)
        stage.Frames(1);
}

void Watch(VideoRewardType kind) {
    // The callbacks carry no word of what the video was for, so the kind has to be stored before
    // the first of them.
    ConfigController::instance.videoRewardType = kind;
    AdsController::RewardedVideoAdsOpened();
    AdsController::RewardedVideoAdsRewardedUser();
    AdsController::RewardedVideoAdsClosed();
}

}   // namespace

TEST(RewardedEndLevel, OffersMoreInARhythmThatSlowsDown) {
    struct Case {
        int videos;
        const char* offers;   // From the second panel on; + stands for more than usual.
    };
    // Without a video watched, one or two usual offers lie between two better ones; after seven
    // videos it is four or five.
    for (const Case& c : {Case{0, "-+--+-+--+"},
                          {1, "---+---+--+---+"},
                          {4, "----+----+---+----+"},
                          {7, "-----+-----+----+-----+"}}) {
        SCOPED_TRACE(c.videos);
        PlayStage stage(13);
        AdsController::numWatchVideoOnSession = c.videos;
        auto& offers = *RewardButtonControler::instance;
        std::string seen;
        // The expected text also sets how many offers are drawn, one for each sign.
        for (size_t i = 0; i < std::string_view(c.offers).size(); ++i) {
            offers.NextState();
            const bool isUsual =
                offers.current.kind == VirtualCurrencyNameType::COIN && offers.current.amount == 25;
            seen += isUsual ? '-' : '+';
            EXPECT_NE(offers.current.kind, VirtualCurrencyNameType::SPIN);   // Still unknown.
        }
        EXPECT_EQ(seen, c.offers);
    }
    // Counted for the session and not for a stage, so the number is put back.
    AdsController::numWatchVideoOnSession = 0;
}

// However its gift closes, and once.
TEST(RewardedEndLevel, PaysWhatItHasOffered) {
    for (bool hasBees : {false, true}) {
        SCOPED_TRACE(hasBees);
        PlayStage stage(47);
        // Bees are offered when the stored level is this one; -1 matches none and leaves the
        // coins. The scene is then loaded again, because the constructor opened the level before
        // this was set.
        CUtils::SetLevelVideoRewardBee(hasBees ? 47 : -1);
        Scenes::Load(Const::INDEX_SCENE_MAIN);
        stage.Step(2);
        UntilButtons(stage);
        EXPECT_TRUE(stage.Panel().btnX2EndLevel->Active());
        const int coins = CurrencyController::GetBalance(), bees = CurrencyController::GetBee();
        Watch(VideoRewardType::END_LEVEL);
        stage.Step(1);
        ASSERT_TRUE(DialogController::instance->IsDialogShowing(DialogType::RewardedVideo));
        // The second closing tries to collect the same gift again.
        for (int i = 0; i < 2; ++i)
            DialogController::instance->CloseCurrentDialog();
        stage.Step(4);
        // The video pays either three bees or 25 coins, never both.
        EXPECT_EQ(CurrencyController::GetBalance() - coins, hasBees ? 0 : 25);
        EXPECT_EQ(CurrencyController::GetBee() - bees, hasBees ? 3 : 0);
        // The next video pays coins.
        EXPECT_EQ(stage.Panel().VideoPays(VideoRewardType::END_LEVEL).front().amount, 25);
        EXPECT_EQ(stage.Panel().GetStage(), WinDialog::Stage::Buttons);
    }
}

TEST(RewardedEndLevel, SaysInEachLanguageWhatItPays) {
    // The third language puts the amount before the verb, so the text can't be made by adding a
    // number at the end.
    for (const auto& [language, words] :
         {std::pair{0, "GET 25"}, std::pair{1, "OBTENIR 25"}, std::pair{2, "25 HOLEN"}}) {
        PlayStage stage(47);
        LanguageControl::instance.SetLanguage(language);
        UntilButtons(stage);
        const auto& button = dynamic_cast<Button&>(*stage.Panel().btnX2EndLevel);
        EXPECT_EQ(button.label->ShownText(), words);
    }
}

TEST(RewardedEndLevel, LeavesNoHoleWhereItsButtonWas) {
    PlayStage stage(47);
    UntilButtons(stage);
    const Component& card = *stage.Panel().card;
    const float with = card.Size().y;
    // The order matters: the last round switches the offer on again, which leaves the switch as
    // later tests need it.
    for (bool isOffered : {false, true}) {
        Analytics::EnableRewardEndLevel = isOffered;
        // The report of a failed ad makes the panel decide anew whether it has a video to offer.
        AdsController::RewardedVideoAdsFailed();
        stage.Step(0.5f);
        EXPECT_EQ(stage.Panel().btnX2EndLevel->Active(), isOffered);
        // Without the button the card is 99 units lower, and it gets its full height back with it.
        EXPECT_NEAR(with - card.Size().y, isOffered ? 0 : 99, 0.1f);
    }
}

// Whatever has flown to it. A second gift finds it on its way out.
TEST(RewardedEndLevel, LeavesNoCoinCounterOnThePanel) {
    const NoPrompts quiet;
    PlayStage stage(47);
    UntilButtons(stage);
    stage.Step(2);
    const Component& counter = *MonoUtils::rightButtonGold;
    for (auto kind : {VirtualCurrencyNameType::BEE, VirtualCurrencyNameType::COIN}) {
        MonoUtils::MoveReward({.kind = kind, .amount = 1}, {});
        stage.Step(0.6f);
        ASSERT_LE(counter.position.x, 0);
        // An x above zero means that the counter is sliding out. Only then is the second gift
        // sent, so that the counter has to turn back and wait for it.
        while (counter.position.x <= 0)
            stage.Frames(1);
        MonoUtils::MoveReward({.amount = 1}, {});
        stage.Step(1);
        EXPECT_TRUE(counter.Active());
        stage.Step(2);
        EXPECT_FALSE(counter.Active());
    }
}

// From one that shows coins to another, and back.
TEST(CoinCounter, LeavesThePanelWithTheLastDialog) {
    const NoPrompts quiet;
    PlayStage stage(47);
    UntilButtons(stage);
    stage.Step(2);
    auto& dialogs = *DialogController::instance;
    const Component& counter = *MonoUtils::rightButtonGold;
    const auto opens = [&](DialogType type, DialogShow show) {
        dialogs.ShowDialog(type, show);
        stage.Step(1);
        // Being active isn't enough: the counter must also be drawn in the layer of effects.
        return counter.Active() && counter.DrawnAt().layer == Layer::UIEffect;
    };
    EXPECT_FALSE(counter.Active());
    EXPECT_TRUE(opens(DialogType::LuckySpin, DialogShow::REPLACE_CURRENT));
    EXPECT_TRUE(opens(DialogType::Shop, DialogShow::REPLACE_CURRENT));
    // The word list shows no coins, so the counter goes although the shop is still open beneath.
    // Closing the list leads back to the shop and to its counter.
    EXPECT_FALSE(opens(DialogType::WordList, DialogShow::STACK));
    dialogs.CloseCurrentDialog();
    stage.Step(1);
    EXPECT_TRUE(counter.Active());
    dialogs.CloseCurrentDialog();
    stage.Step(1);
    EXPECT_FALSE(counter.Active());
}

TEST(CoinCounter, HasAPlusWhereItLeadsToTheShop) {
    const NoPrompts quiet;
    TestStage stage;
    Scenes::Load(Const::INDEX_SCENE_HOME);
    stage.Step(1);
    const Component& counter = *MonoUtils::rightButtonGold;
    // Each call also checks that the plus is seen exactly when the counter can be pressed, so the
    // two can't drift apart.
    const auto leadsOn = [&] {
        stage.Step(1);
        EXPECT_EQ(counter.Find("plus")->Active(), counter.interactable);
        return counter.interactable;
    };
    auto& dialogs = *DialogController::instance;
    EXPECT_TRUE(leadsOn());
    dialogs.ShowDialog(DialogType::LuckySpin, DialogShow::REPLACE_CURRENT);
    EXPECT_FALSE(leadsOn());
    Component& panel = stage.Add();   // That counts coins, too, and isn't left for the shop.
    MonoUtils::SetIndicatorGold_PlayerUp(panel, true);
    EXPECT_TRUE(leadsOn());
    // Nothing else is told that the panel has gone. The counter must fall back by itself to what
    // the open dialog wants, and after that dialog to what home wants.
    panel.Destroy();
    EXPECT_FALSE(leadsOn());
    dialogs.CloseCurrentDialog();
    EXPECT_TRUE(leadsOn());
}

TEST(RewardedEndChapter, TakesThePlaceOfTheGiftAndLeadsOn) {
    PlayStage stage(20);
    UntilButtons(stage);
    const int coins = CurrencyController::GetBalance();
    Watch(VideoRewardType::END_CHAPTER);
    stage.Step(1);
    ASSERT_TRUE(DialogController::instance->IsDialogShowing(DialogType::RewardedVideo));
    DialogController::instance->CloseCurrentDialog();
    stage.Step(6);
    // The 50 coins are the whole gain: the chapter's own gift is not paid on top. The next level
    // opens without a click on Continue.
    EXPECT_EQ(CurrencyController::GetBalance(), coins + 50);
    EXPECT_EQ(stage.Controller().currentPlayingLevel, 21);
}

TEST(PiggyBank, IsOfferedFullOnceAndThenEveryFiveLevels) {
    // All steps share one stage, since each offer depends on the level and the day of those
    // before.
    PlayStage stage(50);
    struct Step {
        int level;
        double days;   // Since the step before.
        bool offers;
    };
    // The first offer comes at 71, so 75 is one level too early and 76 is right. After four offers
    // in a day 91 gets none, and 92 makes up for it on the next day.
    for (const Step& c : {Step{70, 0, false},
                          {71, 0, true},
                          {75, 0, false},
                          {76, 0, true},
                          {81, 0, true},
                          {86, 0, true},
                          {91, 0, false},   // Enough for a day.
                          {92, 1, true},
                          {97, 3, false}}) {
        SCOPED_TRACE(c.level);
        Clock::SetNow(Clock::Now().AddDays(c.days));
        if (c.days > 0) CUtils::SetCountShowMaxOut(0);   // As every new day does.
        ConfigController::SetLevelMaxReached(c.level - 1);
        ConfigController::CheckSetMaxLevel();
        PiggyBank::UpdateCoinPiggyBank();
        OpenWinPrompt(stage.Panel());
        stage.Step(1);
        EXPECT_EQ(DialogController::instance->IsDialogShowing(DialogType::piggyBankDialog),
                  c.offers);
        DialogController::instance->CloseCurrentDialog();
        stage.Step(1);
    }
}

TEST(CountdownAdsRewardButton, ComesLeavesAndComesAgain) {
    for (int level : {17, 18}) {
        SCOPED_TRACE(level);
        ReadyAds ads;
        // Prompts are off only while the stage opens its level; the rest of the round runs with
        // them on.
        Prompts::areOn = false;
        PlayStage stage(level);
        Prompts::areOn = true;
        Prefs::NumLuckySpin = 0;
        const auto& countdown = *stage.Controller().Find<CountdownAdsRewardButton>("countdown");
        stage.Step(9);
        EXPECT_EQ(countdown.IsShowing(), level >= 18);
        if (level < 18) continue;
        // With 45 seconds left, the button still stands 41 seconds later and is gone after 47.
        // Five seconds more bring it back.
        EXPECT_EQ(countdown.button->label->ShownText(), "00:45");
        stage.Step(41);
        EXPECT_TRUE(countdown.IsShowing());
        stage.Step(6);
        EXPECT_FALSE(countdown.IsShowing());
        stage.Step(5);
        EXPECT_TRUE(countdown.IsShowing());

        // A watched video also sends the button away, and it returns after the same short pause.
        Watch(VideoRewardType::IN_GAME);
        stage.Step(1);
        DialogController::instance->CloseCurrentDialog();
        stage.Step(1);
        EXPECT_FALSE(countdown.IsShowing());
        stage.Step(5);
        EXPECT_TRUE(countdown.IsShowing());
        stage.Solve();   // Never over the win panel.
        stage.Step(1);
        EXPECT_FALSE(countdown.IsShowing());
        stage.Step(20);
        EXPECT_FALSE(countdown.IsShowing());
    }
}

// Which stands in the same place.
TEST(CountdownAdsRewardButton, LeavesTimeForAFreeSpin) {
    for (const int spins : {0, 1}) {
        SCOPED_TRACE(spins);
        ReadyAds ads;
        const NoPrompts quiet;
        PlayStage stage(22);
        Prefs::NumLuckySpin = spins;
        const auto& countdown = *stage.Controller().Find<CountdownAdsRewardButton>("countdown");
        stage.Step(12);
        // A free spin holds the place at 12 seconds. By 42 the button has come in both rounds, so
        // the spin delays it but doesn't keep it away for good.
        EXPECT_EQ(countdown.IsShowing(), spins == 0);
        stage.Step(30);
        EXPECT_TRUE(countdown.IsShowing());
    }
}

// The level may be solved before the ad service says that the video pays; no gift opens then.
TEST(CountdownAdsRewardButton, PaysALateVideo) {
    PlayStage stage(47);
    ConfigController::instance.videoRewardType = VideoRewardType::IN_GAME;
    AdsController::RewardedVideoAdsOpened();
    // Closed before it is rewarded, the other way round than in Watch.
    AdsController::RewardedVideoAdsClosed();
    stage.Solve();
    stage.Step(0.5f);
    const int coins = CurrencyController::GetBalance();
    AdsController::RewardedVideoAdsRewardedUser();
    EXPECT_FALSE(DialogController::instance->IsDialogShowing());
    // Read without a step in between: the coins must be booked by the callback itself, as there is
    // no dialog to pay them on closing.
    EXPECT_EQ(CurrencyController::GetBalance() - coins, 40);
}

// The board waits until any touch, this once; the button stays.
TEST(CountdownAdsRewardButton, IsExplainedOnce) {
    for (bool watches : {false, true}) {
        SCOPED_TRACE(watches);
        ReadyAds ads;
        PlayStage stage(18);
        auto& level = stage.Controller();
        const auto& countdown = *level.Find<CountdownAdsRewardButton>("countdown");
        stage.Step(6);
        ASSERT_TRUE(level.BlocksWheel());
        // One round touches the button and the other a place away from it. Both end the
        // explanation, but only the first may start a video.
        const Vec2 at = watches ? countdown.button->WorldPosition() : Vec2{};
        Input::Push({.kind = InputEvent::Kind::Down, .position = at});
        stage.Step(0.1f);
        Input::Push({.kind = InputEvent::Kind::Up, .position = at});
        stage.Step(0.3f);
        EXPECT_FALSE(level.BlocksWheel());
        EXPECT_EQ(ads.shown, watches);
        EXPECT_TRUE(countdown.IsShowing());
        // Begins the level again and waits until the button would have been explained, to see that
        // the wheel stays free this time.
        Scenes::Load(Const::INDEX_SCENE_MAIN);
        stage.Step(20);
        EXPECT_FALSE(stage.Controller().BlocksWheel());
    }
}

// Even when the ad service pays only after the next letter was offered.
TEST(LetterOffers, OpenTheSquareThatWasTouched) {
    ReadyAds ads;
    PlayStage stage(25);
    Prefs::IsDontShowAgainLetterInCell = true;
    BoardBase& board = *BoardBase::current;
    // Exactly one square may offer a letter at a time; it is found by dropping the others from a
    // copy of the list.
    const auto offered = [&] {
        std::vector<Ref<Cell>> cells = board.Cells();
        std::erase_if(cells, [](auto& cell) { return !cell->OffersLetter(); });
        EXPECT_EQ(cells.size(), 1u);
        return cells.front();
    };
    PlayEvents::onLetterOffered(*board.CellHasReward(), false);
    // The rounds share one board, so each starts with the offer that the round before has left. A
    // failed video and one closed without a reward must both leave an offer standing.
    for (std::string_view video : {"failed", "left", "late"}) {
        SCOPED_TRACE(video);
        stage.Step(1);
        const Ref<Cell> touched = offered();
        PlayEvents::onLetterWanted(*touched);
        if (video == "failed") {
            AdsController::RewardedVideoAdsFailed();
            continue;
        }
        AdsController::RewardedVideoAdsOpened();
        AdsController::RewardedVideoAdsClosed();
        stage.Step(1);
        if (video == "left") continue;
        // The offer has already moved to another square when the payment comes, yet the letter
        // must open where the player had touched.
        EXPECT_NE(offered(), touched);
        AdsController::RewardedVideoAdsRewardedUser();
        EXPECT_TRUE(touched->IsShown());
    }
}

TEST(ComeBack, PaysOnceAndIsOfferedUntilThen) {
    struct Case {
        bool video;
        int coins;
    };
    for (const Case& c : {Case{false, 100}, {true, 200}}) {
        SCOPED_TRACE(c.video);
        TestStage stage;
        Prefs::IsClaimComeBack = false;
        ConfigController::SetLevelMaxReached(20);
        CUtils::SetDateTime("2026|12|22");
        const auto isOpen = [] {
            return DialogController::instance->IsDialogShowing(DialogType::comeBack);
        };
        // The first visit closes the dialog without claiming, so the second one has to offer it
        // again.
        for (int visit = 0; visit < 2; ++visit) {
            Scenes::Load(Const::INDEX_SCENE_HOME);
            stage.Step(1.5f);
            ASSERT_TRUE(isOpen());
            if (visit == 0) DialogController::instance->CloseCurrentDialog();
            stage.Step(2);
        }
        const int coins = CurrencyController::GetBalance(), hints = Prefs::numHint;
        // Watched before claiming, the video doubles the gift from 100 to 200 coins; the hint
        // stays a single one.
        if (c.video) Watch(VideoRewardType::COME_BACK);
        // The second press must not pay again.
        for (int i = 0; i < 2; ++i)
            dynamic_cast<Button&>(*DialogController::instance->current->Find("claimButton"))
                .Press();
        DialogController::instance->CloseCurrentDialog();
        EXPECT_TRUE(isOpen());   // While they fly.
        // Another video reported while the coins are in flight comes too late to raise the gift.
        Watch(VideoRewardType::COME_BACK);
        stage.Step(5);
        EXPECT_FALSE(isOpen());
        EXPECT_EQ(CurrencyController::GetBalance() - coins, c.coins);
        EXPECT_EQ(Prefs::numHint - hints, 1);
        EXPECT_TRUE(Prefs::IsClaimComeBack);
    }
}
