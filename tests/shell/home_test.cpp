/*
 * Opens the home scene on a simulated stage and checks what it shows, what it opens by itself and
 * where links lead. A test usually puts saved state and date in place, calls OpenHome, then steps
 * the time and reads the current dialog. What opens by itself comes one at a time and waits for
 * open dialogs; a link goes ahead of it. Saved state, clock, screen and controllers are reached
 * through statics, which is why several tests put values back, and some hold NoPrompts so that
 * only the dialogs they ask for turn up.
 */
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/input/input.h"
#include "engine/program.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text_field.h"
#include "game/daily/daily_challenge_dialog.h"
#include "game/daily/day_leaf.h"
#include "game/events/daily_gift/daily_reward_dialog_v2.h"
#include "game/events/special_event.h"
#include "game/monetization/sales/black_friday_deals.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/tournament_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/home/deep_link_controller.h"
#include "game/shell/home/home_controller.h"
#include "game/shell/home/home_guide.h"
#include "game/shell/settings/feedback_dialog.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_garden.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"
#include "game/ui/feature_button.h"
#include "tests/test_stage.h"
#include "tests/ui/finger.h"

namespace {

// Levels count from one here, the highest level reached from zero: for level 50 it stores 49. The
// reference is to the instance of this load, so take what you need from it before opening home
// again.
HomeController& OpenHome(TestStage& stage, int level) {
    ConfigController::SetLevelMaxReached(level - 1);
    Scenes::Load(Const::INDEX_SCENE_HOME);
    stage.Frames(2);
    return *HomeController::instance;
}

}   // namespace

TEST(Home, OpensFeaturesByLevel) {
    // Names the button by member pointer, so that one case can be read from two different homes.
    // Most of the buttons stand there closed a level too early; those with isHiddenBefore don't
    // show at all.
    struct Case {
        Ref<FeatureButton> HomeController::*button;
        int level;
        bool isHiddenBefore = false;
    };
    TestStage stage;
    for (const Case& c : {Case{&HomeController::editProfileButton, 2},
                          {&HomeController::btnDaily, 12},
                          {&HomeController::spinButton, 15, true},
                          {&HomeController::questButton, 26, true},
                          {&HomeController::btnTeam, 45},
                          {&HomeController::btnLeaderboard, 45},
                          {&HomeController::btnVipPuzzle, 81}}) {
        // One level short first, then the level itself: for the daily button 11 and 12, closed and
        // then open.
        const auto& before = *(OpenHome(stage, c.level - 1).*c.button);
        SCOPED_TRACE(before.name);
        EXPECT_EQ(before.ActiveSelf(), !c.isHiddenBefore);
        EXPECT_EQ(before.IsClosed(), !c.isHiddenBefore);
        const auto& now = *(OpenHome(stage, c.level).*c.button);
        EXPECT_TRUE(now.ActiveSelf());
        EXPECT_FALSE(now.IsClosed());
    }
}

// Also those that are still to come, on the day on which most is going on.
TEST(Home, HasRoomForEverything) {
    TestStage stage;
    // Seven digits, so that the coin display is measured with a long number in it.
    CurrencyController::SetBalance(1'234'567);
    struct Shape {
        Vec2 pixels;
        Sides edges;
    };
    for (const Shape& shape : {Shape{{720, 1280}},
                               {{720, 1280}, {0, 50, 0, 30}},
                               {{1080, 2340}},
                               {{1536, 2048}},
                               {{2076, 2152}, {0, 110, 0, 60}}}) {
        for (int language : {0, 1, 2}) {
            SCOPED_TRACE(
                Join(shape.pixels.y, " high, top ", shape.edges.top, ", language ", language));
            // Size, edges and language go in before home loads, so that the layout is made for
            // them.
            Screen::Set(shape.pixels, 0, shape.edges);
            LanguageControl::instance.SetLanguage(language);
            // Far past all the levels at which the test above sees a button open.
            HomeController& home = OpenHome(stage, 3000);
            home.CancelCalls("RunTimeIAP");
            // Hidden buttons take up their room too, and an empty label gets a countdown, since a
            // button measured without its text could seem to fit where it later doesn't. Those
            // under 80 wide stay without.
            for (auto* button : home.GetInChildren<FeatureButton>()) {
                button->Show();
                const bool isInTopBar = button->size.x < 80;   // These have no names.
                if (button->label->GetText() == Text() && !isInTopBar) button->SetText("23:59:59");
            }
            home.trayBlock->Show();
            home.trayBlock->Child(1)->Hide();   // In place of the other one.
            home.specialSaleButton->Hide();     // Makes way for the other three.
            stage.Step(0.5f);

            // A button and its tag go in under one name further down, as a tag may lie over its
            // own button.
            std::vector<std::pair<std::string, Rect>> taken{
                {"title", home.titleGame->Child(0)->WorldArea()},
                {"play", home.playButton->WorldArea()},
                {"coins", home.Find("coins")->WorldArea()},
                {"settings", home.Find("settings")->WorldArea()}};
            for (auto* button : home.GetInChildren<FeatureButton>()) {
                if (!button->Active()) continue;
                taken.emplace_back(button->name, button->WorldArea());
                taken.emplace_back(button->name, button->tag->WorldArea());
            }
            // Coordinates have their origin in the middle of the screen, so the screen itself is a
            // rectangle around zero.
            const Rect screen = Rect::Around({}, Screen::Size());
            for (const auto& [name, area] : taken) {
                // Cutting an area by the screen leaves it unchanged only if all of it lies inside.
                EXPECT_EQ(area.Cut(screen), area) << name;
                for (const auto& [other, theirs] : taken) {
                    // Takes each pair once and passes over equal names: coins is compared with
                    // play, but not play with coins. Buttons therefore need names of their own to
                    // be compared with each other.
                    if (name >= other) continue;
                    EXPECT_TRUE(area.Cut(theirs).Empty()) << name << " and " << other;
                }
            }
        }
    }
    // The screen is set through a static, so the usual size goes back for whatever runs next.
    Screen::Set({720, 1280});
}

// A notch above and the bar that one swipes below: buttons keep clear of them, on every scene.
TEST(Home, AndAllScenesKeepOffThePhonesOwnEdges) {
    // Declared before the stage, so it is destroyed after it and still holds while the stage is
    // taken down.
    const NoPrompts quiet;
    TestStage stage;
    Prefs::unlockedSubWorld = 8;   // All is open.
    for (const int scene :
         {Const::INDEX_SCENE_HOME, Const::INDEX_SCENE_MAIN, Const::INDEX_SCENE_SELECT_LEVEL,
          Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE}) {
        SCOPED_TRACE(scene);
        Screen::Set({1080, 2340}, 0, {0, 110, 0, 70});
        Scenes::Load(scene);
        stage.Step(3);
        const Vec2 screen = Screen::Size();
        const Sides& insets = Screen::Insets();
        // y runs upwards from the middle: the lower edge lies half the height below zero, raised
        // by the bottom inset, and from there the free height counts up.
        const Rect free{-screen.x / 2, -screen.y / 2 + insets.bottom, screen.x, Screen::Free().y};
        int seen = 0;
        for (Button* button : Scenes::Root()->GetInChildren<Button>()) {
            // Climbs from the button until a parent clips or scrolls. list ends as null if none
            // does, and only then is the button checked.
            const Component* list = button->Parent();
            while (list && !list->clips && !dynamic_cast<const ScrollView*>(list))
                list = list->Parent();
            if (!button->Active() || list) continue;   // What scrolls goes on to the edge.
            const Rect area = button->WorldArea();
            EXPECT_EQ(area.Cut(free), area) << button->name;
            ++seen;
        }
        // Keeps the test from passing on a scene where hardly a button was checked.
        EXPECT_GE(seen, 2);
    }
    Screen::Set({720, 1280});
}

// What is being written isn't lost, nor the way out while it is sent.
TEST(Home, KeepsAnOpenFormAtANewSize) {
    const NoPrompts quiet;
    TestStage stage;
    // Kept as a Ref and not as a plain reference, so that the test can ask after each resize
    // whether this controller is still there.
    const Ref<HomeController> home = OpenHome(stage, 50);
    auto& form =
        dynamic_cast<FeedbackDialog&>(DialogController::instance->GetDialog("feedback_dialog"));
    DialogController::instance->ShowDialog(form, DialogShow::REPLACE_CURRENT);
    stage.Step(6);
    form.describe->SetText("More bees");
    // Once to a wider shape and once back, since the layout has to follow in both directions.
    for (Vec2 pixels : {Vec2{1536, 2048}, {720, 1280}}) {
        Screen::Set(pixels);
        stage.Step(2);
        ASSERT_TRUE(home);
        // The same object, not just a dialog of the same type: a new one could have lost the text.
        ASSERT_TRUE(DialogController::instance->current == &form);
        EXPECT_EQ(form.describe->GetText(), "More bees");
        const Rect side = home->spinButton->WorldArea();
        EXPECT_EQ(side.Cut(Rect::Around({}, Screen::Size())), side);
        // Adding half the width turns a position counted from the middle into a distance from the
        // left edge: on a screen 720 wide, x = -340 gives 20. A button that had kept its old place
        // would be further in on the wider screen.
        EXPECT_LT(side.x + Screen::Size().x / 2, 100);
    }
}

// A dialog that takes another's place closes it a moment later.
TEST(Home, StaysClearedUntilTheLastDialogHasGone) {
    const NoPrompts quiet;
    TestStage stage;
    // The lower buttons serve as the gauge: alpha is 0 while a dialog has cleared them and 1 once
    // they are back.
    const Component& buttons = *OpenHome(stage, 50).bottomBlock;
    auto& dialogs = *DialogController::instance;
    // The second dialog replaces the first, whose late closing must not bring the buttons back.
    for (DialogType type : {DialogType::ProfileSettingDialog, DialogType::DailyChallenge}) {
        dialogs.ShowDialog(type, DialogShow::REPLACE_CURRENT);
        stage.Step(1);
        EXPECT_EQ(buttons.alpha, 0);
    }
    // Opened over the calendar and not in its place, so closing it still leaves one dialog, and
    // the buttons stay cleared.
    dialogs.ShowDialog(DialogType::HowtoPlay, DialogShow::OVER_CURRENT);
    stage.Step(1);
    dialogs.CloseCurrentDialog();
    stage.Step(1);
    EXPECT_EQ(buttons.alpha, 0);
    dialogs.CloseCurrentDialog();
    stage.Frames(4);   // It is on its way back when the next one opens.
    dialogs.ShowDialog(DialogType::HowtoPlay, DialogShow::REPLACE_CURRENT);
    stage.Step(1);
    EXPECT_EQ(buttons.alpha, 0);
    dialogs.CloseCurrentDialog();
    stage.Step(1);
    EXPECT_EQ(buttons.alpha, 1);
}

// Whatever was replayed last, and whatever else is pressed on the way out.
TEST(Home, StartsTheLevelThatItNames) {
    const NoPrompts quiet;
    TestStage stage;
    // The level replayed last, which must not win over the one that the button names.
    Prefs::currentLevel = 3;
    HomeController& home = OpenHome(stage, 50);
    stage.Step(0.5f);
    EXPECT_EQ(home.playButton->label->ShownText(), "Level 50");
    // Two presses and a Back before the next frame: the level is still the one that starts, and no
    // dialog opens on the way.
    home.playButton->Press();
    home.playButton->Press();
    Input::Push({.kind = InputEvent::Kind::Back});
    stage.Step(0.2f);
    EXPECT_FALSE(DialogController::instance->IsDialogShowing());
    stage.Step(0.2f);
    EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_MAIN);
    // Counted from zero, so "Level 50" is 49.
    EXPECT_EQ(ConfigController::GetLevelCurrent(), 49);
}

// What the player opens in between only holds them up.
TEST(Home, GivesGiftsAndNewsOneAfterTheOther) {
    struct Case {
        const char* lastDay;   // Today is 22 December 2026.
        const char* opens;
    };
    // A last visit one day ago brings the daily gift, one a week ago the comeBack dialog in its
    // place. A day that has already begun still offers its gift, as it hasn't been taken.
    for (const Case& c : {Case{"2026|12|21", "DailyReward VipRewardSignUpDialog "},
                          {"2026|12|15", "comeBack VipRewardSignUpDialog "},
                          {"2026|12|22", "DailyReward VipRewardSignUpDialog "}}) {
        SCOPED_TRACE(c.lastDay);
        TestStage stage;
        CUtils::SetDateTime(c.lastDay);
        // Makes the bonus dialog due as well, so that there are two to come one after the other.
        Prefs::PendingVipSignUpBonus = 100;
        OpenHome(stage, 20);
        auto& dialogs = *DialogController::instance;
        // Opened before anything comes by itself; two seconds later it must still be the one on
        // show.
        dialogs.ShowDialog(DialogType::SettingDialog, DialogShow::REPLACE_CURRENT);
        stage.Step(2);
        EXPECT_TRUE(dialogs.IsDialogShowing(DialogType::SettingDialog));
        std::string opened;
        // Each close lets the next one open. A space follows each name, hence the one at the end
        // of the expected text.
        for (int i = 0; i < 2; ++i) {
            dialogs.CloseCurrentDialog();
            stage.Step(2);
            if (dialogs.current) opened += Join(EnumName(dialogs.current->dialogType), ' ');
        }
        EXPECT_EQ(opened, c.opens);
        dialogs.CloseCurrentDialog();
        stage.Step(2);
        EXPECT_FALSE(dialogs.IsDialogShowing());   // Left alone, the bonus waits for the next time.
    }
}

TEST(Home, ShowsThePlayersPortraitAndThatOneIsNew) {
    TestStage stage;
    RealtimeDBController::Player().user.avatar = 7;
    const HomeController& home = OpenHome(stage, 9);
    // Compared by texture with the picture in the profile dialog, so the two have to share one
    // image and not merely look alike.
    const auto portrait = home.editProfileButton->icon->GetTexture();
    ASSERT_TRUE(portrait);
    EXPECT_FALSE(home.editProfileButton->badge->ActiveSelf());
    DialogController::instance->ShowDialog(DialogType::ProfileInfoDialog,
                                           DialogShow::REPLACE_CURRENT);
    stage.Frames(3);
    const auto* profile = DialogController::instance->current->Find<Picture>("imageAvatar");
    EXPECT_EQ(portrait, profile->GetTexture());
    // The player is reached through a static, so the avatar is taken back.
    RealtimeDBController::Player().user = {};

    CurrencyController::SetBalance(200);
    // Home stays open during the purchase, for which 200 coins are enough: the badge has to appear
    // without the scene being loaded again.
    ASSERT_TRUE(BlackFridayDeals::BuyAvatar());
    EXPECT_TRUE(home.editProfileButton->badge->ActiveSelf());
}

// An open dialog holds up only what opens by itself.
TEST(Home, BeginsTheDayAtMidnight) {
    // Five seconds to midnight: the first step of four seconds ends still on the 24th, the second
    // about three seconds into the 25th, a Friday.
    TestStage stage(DateTime::Of(2026, 12, 24, 23, 59, 55));   // A Thursday.
    CUtils::SetDateTime("2026|12|24");
    // The gift of the 24th counts as taken, so the one that opens at the end can only be the new
    // day's.
    Prefs::isClaimDailyRewardNewDay = true;
    // Emptied, so that the refill at midnight can be seen.
    Prefs::NumLuckySpin = 0;
    HomeController& home = OpenHome(stage, 40);
    auto& dialogs = *DialogController::instance;
    dialogs.ShowDialog(DialogType::SettingDialog, DialogShow::REPLACE_CURRENT);
    stage.Step(4);
    EXPECT_FALSE(home.Find("btnButterGarden")->Active());
    EXPECT_EQ(home.dayText->ShownText(), "24");
    stage.Step(4);
    EXPECT_TRUE(home.Find("btnButterGarden")->Active());
    EXPECT_EQ(home.dayText->ShownText(), "25");
    EXPECT_GT(Prefs::NumLuckySpin, 0);
    EXPECT_TRUE(dialogs.IsDialogShowing(DialogType::SettingDialog));
    // The new day's gift was held back by this dialog and comes once it has closed.
    dialogs.CloseCurrentDialog();
    stage.Step(2);
    EXPECT_TRUE(dialogs.IsDialogShowing(DialogType::DailyReward));
}

// In one place: the season's button while there is a gift to come, and the shop's.
TEST(Home, HasTheShopOrTheSeasonInItsTray) {
    const NoPrompts quiet;
    TestStage stage(DateTime::Of(2026, 12, 24, 23, 59));
    HomeController& home = OpenHome(stage, 41);
    stage.Step(1);
    // Child 1 is the season's button and child 0 the shop's; 1 - place gives the other one. Full
    // scale in both directions means that the change between them has finished.
    const auto shows = [&home](int place) {
        const Component &shown = *home.trayBlock->Child(place),
                        &other = *home.trayBlock->Child(1 - place);
        return shown.Active() && shown.scale.x == 1 && shown.scale.y == 1 && !other.Active();
    };
    // Runs through the 24th, 25th and 26th. Each day starts with the season's button; all its
    // levels are gained, the gift is claimed and the shop takes over, until the next day brings
    // the season back.
    for (int day = 0; day < 3; ++day) {
        SCOPED_TRACE(day);
        EXPECT_TRUE(shows(1));
        for (int level = 0; level < SpecialEvent::kLevels; ++level)
            SpecialEvent::AddLevel();
        EXPECT_TRUE(SpecialEvent::Claim());
        home.CheckShowSliderSpecialEvent(true);   // Asked for twice.
        stage.Step(1);
        EXPECT_TRUE(shows(0));
        // A jump of one whole day keeps the time of day. The steps add only seconds to 23:59, so
        // midnight is never passed by accident.
        Clock::SetNow(Clock::Now().AddDays(1));
        stage.Step(2);
    }
    EXPECT_TRUE(shows(0));   // The season is over.
}

// Yesterday's gift lies open at midnight: the new day has one of its own.
TEST(Home, GivesEachDayItsGift) {
    struct Case {
        int hour;
        bool isInLevel;   // There the day begins later, at home.
        int gifts;
    };
    // From 12:59:55 the eight seconds stay within the day. From 23:59:55 they pass midnight, and
    // at home the dialog then holds two gifts, yesterday's and today's. In a level the same
    // midnight leaves it at one.
    for (const Case& c : {Case{12, false, 1}, {23, false, 2}, {23, true, 1}}) {
        SCOPED_TRACE(Join(c.hour, ' ', c.isInLevel));
        TestStage stage(DateTime::Of(2026, 12, 22, c.hour, 59, 55));
        CUtils::SetDateTime("2026|12|21");
        OpenHome(stage, 40);
        if (c.isInLevel) {
            // Takes the gift's dialog to scene 3, so that midnight comes away from home.
            DeepLinkController::instance->OnDeepLinkActivated(
                "a://openevent?eventname=DailyReward&indexscene=3");
        }
        stage.Step(8);
        auto& dialog = *DialogController::instance->Current<DailyRewardDialogV2>();
        int opened = 0;
        // Each box is looked at a second after the press before it, so a button that turns active
        // in the meantime still counts. It is counted before it is pressed, as the press may hide
        // it.
        for (auto& box : dialog.dayElementV2s) {
            auto& button = *box->Find<Button>("btnClaim");
            opened += button.Active();
            if (button.Active()) button.Press();
            stage.Step(1);
        }
        EXPECT_EQ(opened, c.gifts);
    }
}

// On no other level: at once, or after the dialog of a link.
TEST(Home, PointsAtTheDailyPuzzleAndTheTeams) {
    struct Case {
        int level;
        Ref<FeatureButton> HomeController::*button;
    };
    // The levels at which these two buttons open, as in the first test.
    for (const Case& c :
         {Case{12, &HomeController::btnDaily}, Case{45, &HomeController::btnTeam}}) {
        for (const int onTheirWay : {0, 1}) {
            SCOPED_TRACE(Join(c.level, ", ", onTheirWay));
            TestStage stage;
            // Stands for a dialog that is still to come: at 1 the guide holds back, and once it is
            // 0 again the guide opens within a second.
            DialogController::onTheirWay = onTheirWay;
            HomeController& home = OpenHome(stage, c.level);
            EXPECT_EQ(home.guide->IsOpen(), onTheirWay == 0);
            DialogController::onTheirWay = 0;
            stage.Step(1);
            ASSERT_TRUE(home.guide->IsOpen());
            EXPECT_EQ(home.guide->Asked(), (home.*c.button).Get());
            // Stacked while the guide is open, which has to fade out with its parent.
            DialogController::instance->ShowDialog(DialogType::QuitGame, DialogShow::STACK);
            stage.Step(1);
            EXPECT_EQ(home.guide->Parent()->alpha, 0);   // Not around the panel.
        }
    }
}

// Also to a newcomer whose first run goes on overnight. The first day has gifts enough.
TEST(Home, GivesANewcomerTheSecondDaysGift) {
    // Eight in the evening of the first day, and nothing opens. The clock then jumps to the next
    // morning with home still open, so the gift has to come without the scene being loaded again.
    TestStage stage(DateTime::Of(2026, 12, 22, 20));
    ConfigController::instance.isNewUser = true;
    OpenHome(stage, 5);
    stage.Step(2);
    EXPECT_FALSE(DialogController::instance->IsDialogShowing());
    Clock::SetNow(DateTime::Of(2026, 12, 23, 8));
    stage.Step(3);
    EXPECT_TRUE(DialogController::instance->IsDialogShowing(DialogType::DailyReward));
}

// The garden's invitation leads to the next level: a prize would have to wait for the next visit.
TEST(Home, PaysTheTournamentBeforeItInvitesToTheGarden) {
    TestStage stage(DateTime::Of(2026, 12, 18, 10));
    CUtils::SetIDLanguage(0);
    ConfigController::SetLevelMaxReached(74);
    CUtils::SetIsShowFirstGuildeQuest(true);
    RealtimeDBController::InitRealtimeDB();
    Scenes::onLoaded(0);
    stage.Frames(5);
    TournamentController::Init();
    // The 18th is a Friday and the 25th the next one; 500 is added on both. By 2 January both
    // tournaments are over, so two results are waiting.
    for (const int weekend : {0, 7}) {
        Clock::SetVirtual(DateTime::Of(2026, 12, 18, 10).AddDays(weekend));
        TournamentController::AddItem(500);
        stage.Frames(20);
    }
    Clock::SetVirtual(DateTime::Of(2027, 1, 2, 10));
    // Today's gift counts as taken, so its dialog can't come in between.
    CUtils::SetDateTime("2027|1|2");
    Prefs::isClaimDailyRewardNewDay = true;
    HomeController& home = OpenHome(stage, 75);
    stage.Frames(20);
    // With the answer still outstanding home has to open nothing at all: the garden's invitation
    // waits for it too.
    home.asksForResult = true;   // As over a slow network.
    home.hasTournamentResult = false;
    stage.Step(2);
    EXPECT_FALSE(DialogController::instance->IsDialogShowing());
    // Asks in earnest: a rank dialog for each of the two weekends has to come first, and only then
    // the garden.
    home.AskForTournamentResult();
    for (const DialogType next :
         {DialogType::TournamentRankDialog, DialogType::TournamentRankDialog,
          DialogType::ButterflyGardenIntro}) {
        stage.Step(2);
        ASSERT_TRUE(DialogController::instance->IsDialogShowing(next));
        DialogController::instance->CloseCurrentDialog();
    }
    // Comes before the balance is read, so that the prizes are in it.
    CurrencyController::SettleAll();
    EXPECT_GE(CurrencyController::GetBalance(), 2000);
    Program::onEnd();
}

// And uses none of it up unseen.
TEST(DeepLink, ComesBeforeWhatOpensByItself) {
    TestStage stage;
    // The last visit was yesterday, so the daily gift is due as well.
    CUtils::SetDateTime("2026|12|21");
    OpenHome(stage, 40);
    DeepLinkController::instance->OnDeepLinkActivated("a://openevent?eventname=Shop");
    auto& dialogs = *DialogController::instance;
    // Just under a second in, neither has opened: the link on its way already holds the gift back.
    // The shop follows within the next second, and the gift once the shop has closed.
    stage.Step(0.9f);
    EXPECT_FALSE(dialogs.IsDialogShowing());
    stage.Step(1);
    EXPECT_TRUE(dialogs.IsDialogShowing(DialogType::Shop));
    dialogs.CloseCurrentDialog();
    stage.Step(2);
    EXPECT_TRUE(dialogs.IsDialogShowing(DialogType::DailyReward));
}

TEST(DeepLink, OpensWhatIsFreeOrDue) {
    const NoPrompts quiet;
    struct Case {
        const char* url;
        const char* dialog;   // "" for none.
        int scene = Const::INDEX_SCENE_HOME;
    };
    // The scheme may be any word, but "no scheme#" with its space voids the link. Of two equal
    // keys the last wins, and what follows # is dropped. An unknown event name opens the settings,
    // while one that would pay at once opens nothing. A scene that a link can't open gives way to
    // home, but a scene that isn't a number, such as "home", voids the whole link.
    for (const Case& c : {
             Case{"trelvan://openevent?eventname=LuckySpin", "LuckySpin"},
             {"any://openevent/?x=1&&option=2&eventname=Shop&eventname=LeaderBoardDialog#top",
              "LeaderBoardDialog"},
             {"trelvan://openevent?eventname=Nothing", "SettingDialog"},
             {"trelvan://openevent?eventname=Shop&indexscene=3", "Shop", 3},
             {"trelvan://openevent?eventname=Shop&indexscene=4", "Shop"},   // Which day?
             {"trelvan://openevent?eventname=Shop&indexscene=6", "Shop"},   // Which pack?
             {"trelvan://openevent?eventname=Shop&indexscene=0", "Shop"},
             {"trelvan://openevent?eventname=Shop&indexscene=-9", "Shop"},
             {"trelvan://openevent?eventname=DailyReward", "DailyReward"},
             {"trelvan://openevent?eventname=RewardedVideo", ""},   // These pay at once.
             {"trelvan://openevent?eventname=WellComeGift", ""},
             {"trelvan://openevent?eventname=comeBack", ""},
             {"trelvan://openevent?eventname=SaleBigest", ""},
             {"trelvan://openevent?eventname=SpecialEventDialog", ""},
             {"trelvan://openevent?eventname=ButterflyGardenDialog", ""},
             {"trelvan://other?eventname=Shop", ""},
             {"no scheme#://openevent?eventname=Shop", ""},
             {"trelvan://openevent?eventname=%20&eventname= ", ""},
             {"trelvan://openevent?eventname=Shop&indexscene=home", ""},
             {"trelvan://openevent?eventname=Shop&option=3", ""},   // The controller's own.
             {"trelvan://openevent?eventname=Shop&option=99999999999", ""},
             {"trelvan://openevent?eventname=Shop&broken", ""},
             {"openevent?eventname=Shop", ""},
             {"://", ""},
             {"", ""},
         }) {
        SCOPED_TRACE(c.url);
        // A new stage for each link, so that no dialog stays open from the one before.
        TestStage stage;
        OpenHome(stage, 50);
        DeepLinkController::instance->OnDeepLinkActivated(c.url);
        stage.Step(1.5f);
        EXPECT_EQ(Scenes::Current(), c.scene);
        const auto& dialog = DialogController::instance->current;
        // No dialog reads as an empty name, so one comparison covers both outcomes.
        EXPECT_EQ(dialog ? EnumName(dialog->dialogType) : "", c.dialog);
    }
}

// The day's gift opens again and again until it has been taken. Links that come while the game
// starts wait for home.
TEST(DeepLink, WaitsForHomeAndForTheNextGift) {
    TestStage stage;
    ConfigController::SetLevelMaxReached(49);
    Scenes::Load(Const::INDEX_SCENE_LOADING);
    stage.Frames(2);
    const auto opens = [&] {
        DeepLinkController::instance->OnDeepLinkActivated("a://openevent?eventname=DailyReward");
        stage.Step(1.5f);
        return DialogController::instance->IsDialogShowing(DialogType::DailyReward);
    };
    // Nothing opens during loading, but the link is kept and its dialog comes up once home is
    // there.
    EXPECT_FALSE(opens());
    // Level 45 would bring up the guide to the teams; the waiting link goes first and holds it
    // back.
    const HomeController& home = OpenHome(stage, 45);   // Where the teams are new.
    stage.Step(1.5f);
    EXPECT_TRUE(DialogController::instance->IsDialogShowing(DialogType::DailyReward));
    EXPECT_FALSE(home.guide->IsOpen());
    DialogController::instance->CloseCurrentDialog();
    // With the gift taken, the very same link opens nothing.
    Prefs::isClaimDailyRewardNewDay = true;
    EXPECT_FALSE(opens());
}

// In a game that is open since yesterday.
TEST(DeepLink, OpensTheCalendarOnToday) {
    const NoPrompts quiet;
    // A minute before midnight: the 90 seconds end half a minute into the 23rd, and home isn't
    // loaded again in between.
    TestStage stage(DateTime::Of(2026, 12, 22, 23, 59));
    OpenHome(stage, 50);
    stage.Step(90);
    DeepLinkController::instance->OnDeepLinkActivated("a://openevent?eventname=DailyChallenge");
    stage.Step(2);
    const auto* calendar = DialogController::instance->Current<DailyChallengeDialog>();
    ASSERT_TRUE(calendar);
    EXPECT_EQ(calendar->dateLeaf.front()->dayText->ShownText(), "23");
}

// Where no level is left, the play scene gives way to the level select.
TEST(DeepLink, OpensWhereTheWayEnds) {
    TestStage stage;
    // One past the last level, so none is left to play.
    OpenHome(stage, ConfigController::TotalLevelMain() + 1);
    ConfigController::CheckSetMaxLevel();
    // Asks for the play scene, which hands over to the level select. The shop has to outlast that
    // second change of scene and open where it ends.
    DeepLinkController::instance->OnDeepLinkActivated("a://openevent?eventname=Shop&indexscene=2");
    stage.Step(1.5f);
    EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_SELECT_LEVEL);
    EXPECT_TRUE(DialogController::instance->IsDialogShowing(DialogType::Shop));
}

// People double-click. Whatever a button opens or closes, the second tap changes nothing.
TEST(Home, TakesADoubleTapForOne) {
    const NoPrompts quiet;
    TestStage stage;
    // The state as text: the scene's number and the name of each active dialog. Equal texts mean
    // that two runs ended in the same place.
    const auto open = [&stage] {
        std::string open = Join(Scenes::Current());
        for (const Dialog* dialog : stage.TheWorld().Root().GetInChildren<Dialog>())
            if (dialog->Active()) open += ' ' + dialog->name;
        return open;
    };
    // Places and not buttons, because home is loaded anew for each try and the buttons found now
    // would be gone by then.
    std::vector<Vec2> places;
    Prefs::DayOfWeekStartButterflyGaden = 2;   // The garden lies below the way into a level.
    Prefs::IsConvertNewVersion = true;         // Its notice would lie over them.
    OpenHome(stage, 100);
    stage.Step(1);
    // Only buttons that a touch reaches at this moment: a tap at a covered one would land on
    // whatever lies over it.
    for (const Button* button : stage.TheWorld().Root().GetInChildren<Button>())
        if (Input::IsOpenToTouch(*button)) places.push_back(button->WorldArea().Middle());
    // On a home where hardly anything could be touched, the loop below would prove little.
    ASSERT_GT(places.size(), 12u) << open();

    for (const Vec2 place : places) {
        // Set by the runs with one tap and compared in the runs with two. The second single tap
        // overwrites the first, so double taps are measured against a home without guides.
        std::string opened, closed;
        // Once, when guides may come, and again without them; then twice.
        for (const float between : {0.f, 0.f, 0.05f, 0.15f, 0.3f, 0.4f}) {
            SCOPED_TRACE(testing::Message() << place.x << ' ' << place.y << ' ' << between);
            // Taps once for a gap of 0 and twice otherwise, with the gap after each tap. Two more
            // seconds let things settle before the state is read.
            const auto tap = [&](Vec2 at) {
                for (int i = 0; i < (between > 0 ? 2 : 1); ++i) {
                    Tap(stage, at);
                    stage.Step(between);
                }
                stage.Step(2);
                return open();
            };
            // Each gap starts from a newly loaded home, whatever the run before has left open.
            OpenHome(stage, 100);
            stage.Step(1);
            const std::string now = tap(place);
            const auto& dialog = DialogController::instance->current;
            // Looked up after the first tap, as the dialog isn't there earlier. Without a dialog
            // or a close button the second text stays empty.
            const Ref<Button> close = dialog ? dialog->closeButton : nullptr;
            const std::string then = close ? tap(close->WorldArea().Middle()) : "";
            if (between == 0) std::tie(opened, closed) = std::tie(now, then);
            EXPECT_EQ(now, opened);
            EXPECT_EQ(then, closed);
        }
    }
}
