/*
 * Plays levels, moves money and taps for videos, then compares the exact text of the events this
 * leaves in events.log. Reported() picks the lines of the wanted kinds, and ReportStage opens both
 * services first, since events sent earlier are held back. One test replaces the platform's
 * service with SlowService to decide itself when it opens. The queue and its state live in the
 * global analyticsRun, which has to be emptied around each such test.
 */
#include <gtest/gtest.h>

#include <sstream>

#include "game/analytics/analytics_ads.h"
#include "game/analytics/analytics_run.h"
#include "game/analytics/ga_controller.h"
#include "game/analytics/user_detect_controller.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_reports.h"
#include "game/trivia/mini_game_event.h"
#include "game/trivia/trivia_main_controller.h"
#include "game/vip/vip_puzzle_controller.h"
#include "platform/services.h"
#include "tests/level_flow/play_stage.h"
#include "tests/ready_ads.h"
#include "tests/test_game.h"

namespace {

// The lines of events.log of these kinds, from "kind" on.
std::vector<std::string> Reported(const std::set<std::string>& kinds) {
    // The whole log is read anew on each call, so counts grow over a test unless the file is
    // deleted. A missing file gives an empty list. A line that isn't JSON fails the test, but the
    // lines after it are still read.
    std::istringstream log(Files::Read("events.log").value_or(""));
    std::vector<std::string> found;
    for (std::string line; std::getline(log, line);) {
        const auto event = Json::Parse(line);
        EXPECT_TRUE(event) << line;
        if (event && kinds.contains((*event)["kind"].Get(std::string())))
            found.push_back(line.substr(line.find("\"kind\":") + 7));
    }
    return found;
}

// Both services are open.
struct ReportStage : TestStage {
    // The folder has to exist before anything is logged, and analyticsRun is emptied before Init
    // so that nothing of an earlier test counts as already open or told. The two frames let the
    // services open.
    ReportStage() {
        std::filesystem::create_directories(Files::Data());
        analyticsRun = {};
        Analytics::Init();
        GAController::Init();
        Frames(2);
    }
    ~ReportStage() { analyticsRun = {}; }
};

// Opens when the test says so.
struct SlowService : platform::Analytics {
    // `before` has its initializer in the class, so it holds the old service by the time this body
    // replaces the pointer.
    SlowService() { platform::services.analytics = this; }
    ~SlowService() override { platform::services.analytics = before; }

    // Keeps the callback instead of calling it; until the test calls `opened`, the service counts
    // as not open.
    void Open(std::function<void(bool)> done) override { opened = std::move(done); }
    void SetUser(const std::string&) override {}
    void SetSessionTimeout(int) override {}
    void Event(const std::string& name, const platform::Params& params) override {
        // Only the first parameter is noted: {"number", 7} of "first" becomes "first(7) ".
        events += name + (params.empty() ? " " : "(" + params[0].second.Text() + ") ");
    }
    void UserProperty(const std::string&, const std::string&) override {}

    std::function<void(bool)> opened;
    std::string events;
    platform::Analytics* const before = platform::services.analytics;
};

}   // namespace

TEST(Reports, WaitInOrderUntilTheServiceIsOpen) {
    TestStage stage;
    SlowService service;
    analyticsRun = {};
    // Sent before Init, and "second" before the service has opened: both have to be kept.
    Analytics::SendEvent("first", {{"number", 7}});
    Analytics::Init();
    Analytics::SendEvent("second");
    stage.Step(5);
    EXPECT_EQ(service.events, "");
    service.opened(true);
    // Drops whatever opening itself has sent, so that only the three events of the test are
    // compared.
    service.events.clear();
    stage.Step(1.7f);
    // An event sent now goes out at once, ahead of those waiting. They follow one at a time:
    // "first" between 1.7 and 1.9 seconds after the opening, "second" within the next 0.8.
    Analytics::SendEvent("third");
    EXPECT_EQ(service.events, "third ");
    stage.Step(0.2f);
    EXPECT_EQ(service.events, "third first(7) ");
    stage.Step(0.8f);
    EXPECT_EQ(service.events, "third first(7) second ");
    analyticsRun = {};
}

TEST(Reports, TellALevelOnceOverAPauseAndAKill) {
    // Outlives both games and holds their data, so the second game starts from what the first one
    // had stored.
    TestDevice device;
    const auto play = [](TestGame& game, float seconds) {
        GAController::Init();
        Scenes::Load(Const::INDEX_SCENE_MAIN);
        game.Step(1.6f + seconds);   // The start is reported when the board lies there.
    };
    {
        TestGame game(device.Data());
        CUtils::SetIDLanguage(0);
        ConfigController::SetLevelMaxReached(4);
        ConfigController::CheckSetMaxLevel();
        play(game, 10);
        // The pause is the last moment at which the level's progress is stored. The 5 seconds
        // after Resume are lost with the kill.
        game.Run().Pause();
        Clock::Away(600);
        game.Run().Resume();
        game.Step(5);
        device.Kill();   // Since the pause nothing was stored.
    }
    TestGame game(device.Data());
    play(game, 20);
    for (const std::string& answer : BoardBase::current->Model().answers)
        BoardBase::current->CheckAnswer(answer);
    game.Step(3);
    const std::string owned = R"("coin":200,"hint":0,"pickup":0,"flash":0)";
    const std::string start = R"("level_start","puzzle_name":"main","level_name":5,)" + owned + "}";
    // Over two starts of the game these come to two lines in all, while a login is told at each
    // start.
    EXPECT_EQ(Reported({"first_open_manual_logged", "earn_virtual_currency"}).size(), 2u);
    EXPECT_EQ(Reported({"login"}).size(), 2u);
    // The level's start is told again after the kill, but its progression only once. The timing of
    // 31 is about the 10 seconds before the pause and the 20 after the restart; neither the 600
    // seconds away nor the 5 lost ones are in it. Attempt 2 shows that the first try was
    // remembered.
    EXPECT_EQ(
        Reported({"level_start", "level_end", "progression"}),
        (std::vector<std::string>{
            start, R"("progression","status":"start","mode":"main","level":"5"})", start,
            R"("progression","status":"complete","mode":"main","level":"5"})",
            R"("level_end","puzzle_name":"main","level_name":5,"timing":31,"attempt":2,)"
            R"("puzzle_word":)" +
                Join(BoardBase::current->Model().answers.size()) +
                R"(,"swipe":3,"coin_used":0,"hint_used":0,"pickup_used":0,"flash_used":0,)" +
                owned + R"(,"coin_earn":200,"hint_earn":0,"pickup_earn":0,"flash_earn":0})"}));
}

// Each newest level is begun, left, begun again and solved; then an older one is solved.
TEST(Reports, TellTheLevelsOfEachMode) {
    // Both texts are what follows `"level_end","puzzle_name":`, to the end of the line.
    struct Case {
        int scene;
        std::string newest, older;   // Start and end.
    };
    for (const Case& c : {
             // Each play() swipes one wrong "ZZ", and solving adds a swipe per word: level 7 is
             // begun twice, so 2 + 4 words give 6 swipes. In the same way the VIP level has 2 + 3
             // = 5 and the daily one 2 + 6 = 8, then 1 + 6 = 7 when played again. An older level
             // of the main or VIP mode tells only its number and attempt 0.
             Case{Const::INDEX_SCENE_MAIN,
                  R"("main","level_name":7,"timing":5,"attempt":2,"puzzle_word":4,"swipe":6,)"
                  R"("coin_used":0,"hint_used":0,"pickup_used":0,"flash_used":0,"coin":200,)"
                  R"("hint":0,"pickup":0,"flash":0,"coin_earn":0,"hint_earn":0,"pickup_earn":0,)"
                  R"("flash_earn":0})",
                  R"("main","level_name":3,"attempt":0})"},
             {Const::INDEX_SCENE_MAIN_VIP_PUZZLE,
              R"("vip","level_name":7,"timing":6,"attempt":2,"puzzle_word":3,"swipe":5})",
              R"("vip","level_name":3,"attempt":0})"},
             // Each day is a new one, also when it is played again.
             {Const::INDEX_SCENE_DAILY,
              R"("daily","level_name":721,"timing":7,"attempt":0,"puzzle_word":6,"swipe":8})",
              R"("daily","level_name":721,"timing":4,"attempt":0,"puzzle_word":6,"swipe":7})"},
         }) {
        SCOPED_TRACE(c.scene);
        ReportStage stage;
        DonotDestroyOnLoad::Create();
        Prefs::GAAllowTrackingProgresion = true;
        // With 6 levels reached, 7 is the newest and 3 an older one.
        ConfigController::SetLevelMaxReached(6);
        ConfigController::SetLevelMaxReachedVip(6);
        const auto play = [&](int level) {
            // Both positions are set whatever the mode is, so one lambda serves all three scenes.
            // Positions count from 0, levels from 1.
            Prefs::SetCurrentPosition(Position::At(level - 1));
            VipPuzzleController::SetCurrent(Position::At(level - 1));
            Scenes::Load(c.scene);
            stage.Step(4);
            BoardBase::current->CheckAnswer("ZZ");
        };
        const auto solve = [&] {
            // The loop runs over a copy, so it doesn't depend on what CheckAnswer does to the
            // board's own list.
            for (const std::string& answer : std::vector(BoardBase::current->Model().answers))
                BoardBase::current->CheckAnswer(answer);
            stage.Step(2);
        };
        play(7);
        play(7);
        solve();
        EXPECT_EQ(Reported({"level_start"}).size(), 2u);
        // The second start of the same level is a new "level_start" but no new progression.
        EXPECT_EQ(Reported({"progression"}).size(), 2u);   // Start and end.
        play(3);
        solve();
        EXPECT_EQ(Reported({"level_end"}),
                  (std::vector{R"("level_end","puzzle_name":)" + c.newest,
                               R"("level_end","puzzle_name":)" + c.older}));
        EXPECT_EQ(Reported({"level_start"}).size(), 3u);
    }
}

// Of several questions, won or lost.
TEST(Reports, TellATriviaRunAsOneLevel) {
    ReportStage stage;
    DonotDestroyOnLoad::Create();
    Prefs::GAAllowTrackingProgresion = true;
    MiniGameEvent::StartMinigameEvent();
    const auto question = [&] {
        Scenes::Load(Const::INDEX_SCENE_MINI_GAME);
        stage.Step(3);
    };
    const auto answer = [&] {
        question();
        BoardBase::current->CheckAnswer(BoardBase::current->Answer(0));
    };
    // A run begun but not answered doesn't end; the next question starts level 1 again, which
    // makes its end attempt 2. Three right answers then win the run, and the questions within it
    // tell no start of their own. Giving up on the next question ends level 2 at attempt 1.
    question();   // Left.
    answer();
    answer();
    answer();
    question();
    TriviaMainController::instance->GiveUp();
    EXPECT_EQ(Reported({"level_start", "level_end"}),
              (std::vector<std::string>{
                  R"("level_start","puzzle_name":"trivia","level_name":1})",
                  R"("level_start","puzzle_name":"trivia","level_name":1})",
                  R"("level_end","puzzle_name":"trivia","level_name":1,"attempt":2})",
                  R"("level_start","puzzle_name":"trivia","level_name":2})",
                  R"("level_end","puzzle_name":"trivia","level_name":2,"attempt":1})"}));
    // As many as the three starts and two ends above: here the repeated start counts too.
    EXPECT_EQ(Reported({"progression"}).size(), 5u);
}

TEST(Reports, MoneyIsToldOnceToBothServices) {
    ReportStage stage;
    const std::set<std::string> kMoney{"earn_virtual_currency", "spend_virtual_currency",
                                       "resource"};
    struct Case {
        void (*moves)();
        std::string event;   // Without where the player is.
        std::string resource;
    };
    // The ticket is settled twice on purpose: the second time must neither pay nor report
    // anything, or the check for exactly two lines below would fail.
    const auto settle = [](const Grant& grant) {
        const int ticket = CurrencyController::Owe(grant);
        CurrencyController::Settle(ticket);
        CurrencyController::Settle(ticket);
    };
    // Static, so that the lambdas in the table can use it without capturing anything. Only such
    // lambdas convert to the plain function pointer `moves`.
    static const auto kSettle = settle;
    // The rows build on each other and must keep their order: 200 coins and 25 make 225, and the 2
    // hints of the second row leave 1 after the third. In a resource event a hint counts as 100,
    // so 2 hints are 200. Its item is the extension where there is one, otherwise the origin.
    for (const Case& c : {
             Case{[] { kSettle({.amount = 25, .from = VirtualCurrencyFrom::QUEST}); },
                  R"("coin","value":25,"balance":225,"placement":"quest")",
                  R"("source","currency":"coin","amount":25,"type":"free","item":"quest")"},
             {[] {
                  kSettle({.kind = VirtualCurrencyNameType::HINT,
                           .amount = 2,
                           .from = VirtualCurrencyFrom::EVENT_COMPLETED,
                           .extension = "daily_challenge"});
              },
              R"("hint","value":2,"balance":2,"placement":"event_completed:daily_challenge")",
              R"("source","currency":"hint","amount":200,"type":"free","item":"daily_challenge")"},
             {[] { CurrencyController::Use(ItemName::HINT); },
              R"("hint","virtual_currency_name":"hint","value":1,"balance":1)",
              R"("sink","currency":"hint","amount":100,"type":"game","item":"main")"},
             {[] { CurrencyController::DebitBalance(ItemName::PICK_UP, 200); },
              R"("pick_up","virtual_currency_name":"coin","value":200,"balance":225)",
              R"("sink","currency":"pickup","amount":200,"type":"game","item":"main")"},
         }) {
        SCOPED_TRACE(c.event);
        // Balances carry over from row to row, but each row's reports are looked at alone.
        Files::Delete("events.log");
        c.moves();
        const auto told = Reported(kMoney);
        ASSERT_EQ(told.size(), 2u);
        // The two lines may come in either order. The flag serves as an index: if the resource
        // stands at 0, the event is at 1, and the other way round.
        const bool isResource = told[0].starts_with("\"resource\"");
        EXPECT_NE(told[isResource].find(c.event), std::string::npos) << told[isResource];
        EXPECT_NE(told[!isResource].find(c.resource), std::string::npos) << told[!isResource];
    }
    // Only the debit of the last row used coins; the hint used before it isn't counted as any.
    EXPECT_EQ(Prefs::GetCurrencyUsedThisLevel(VirtualCurrencyNameType::COIN), 200);
}

TEST(Reports, AShortageOfHintsIsToldOnce) {
    ReportStage stage;
    struct Case {
        int coins, hints;
        size_t told;
    };
    // The log isn't cleared, so `told` is the sum so far. 120 coins without a hint are no
    // shortage, 80 are. Falling on to 50 is still the same one. Having a hint ends it, so running
    // out again is told as the second.
    for (const Case& c : {Case{120, 0, 0}, {80, 0, 1}, {50, 0, 1}, {50, 1, 1}, {50, 0, 2}}) {
        SCOPED_TRACE(Join(c.coins, ' ', c.hints));
        // Hints are set first, so that SetBalance meets both values of the row.
        Prefs::numHint = c.hints;
        CurrencyController::SetBalance(c.coins);
        EXPECT_EQ(Reported({"out_of_hint"}).size(), c.told);
    }
}

TEST(Reports, ATapForAVideoTellsWhyNoneComes) {
    struct Case {
        bool ready, offline, capped;
        const char* availability;
    };
    // A ready video counts as available even offline, but the cap goes before a ready video. With
    // none ready, a missing connection goes before the cap, and "no_ad" is left when neither
    // applies.
    for (const Case& c : {Case{true, true, false, "ad_available"},
                          {true, false, true, "capped"},
                          {false, false, true, "capped"},
                          {false, false, false, "no_ad"},
                          {false, true, true, "no_internet"}}) {
        ReportStage stage;
        ReadyAds ads(c.ready);
        Http::offline = c.offline;
        Analytics::PushEventTapReward(VideoRewardType::SPIN, "zla_rw_spin", c.capped);
        EXPECT_EQ(Reported({"tap_rewarded_video"}),
                  std::vector<std::string>{
                      Join(R"("tap_rewarded_video","ad_placement":"zla_rw_spin",)"
                           R"("reward_item":"spin","reward_value":1,"ad_availability":")",
                           c.availability, R"(","puzzle_name":"main","level_name":1})")});
    }
}

TEST(Reports, ATestsGroupIsToldWhenOneWasDrawn) {
    ReportStage stage;
    ConfigController::SetLevelMaxReached(4);
    // This alone makes the report; SetABGroup adds no second one. The level told is 5, the one
    // after the 4 reached.
    ConfigController::onABGroup(ABTestGroup::B);
    ConfigController::SetABGroup();   // No test runs.
    EXPECT_EQ(Reported({"ab_assign"}),
              std::vector<std::string>{
                  R"("ab_assign","exp_name":"Test_level","exp_group":"B","level":5})"});
}

TEST(Reports, ThePlayersGroupFollowsWhatKeepsAdsOff) {
    ReportStage stage;
    // The log grows with each change, so the newest "user" line holds the present group. back()
    // needs at least one such line.
    const auto group = [] { return Reported({"user"}).back(); };
    CUtils::SetRemoveAds(true);
    EXPECT_EQ(group(), R"("user","ad_group":"no_ad"})");
    Prefs::ApplyDetectAnr = true;   // And the game has not responded before.
    Prefs::AnrCountUser = 1;
    // Ads are still removed as before, yet the group changes: the device's reason goes before the
    // player's. The call is repeated because it is what makes the group be told.
    CUtils::SetRemoveAds(true);
    EXPECT_EQ(group(), R"("user","ad_group":"removed_device"})");
}

TEST(Reports, WhatAdsHaveEarnedIsCountedOnce) {
    ReportStage stage;
    // The 24-hour sum counts from the installation, so that has to be now.
    CUtils::SetDateInstallApp(Clock::UtcNow());
    using Unit = platform::AdUnit;
    const std::set<std::string> kinds{"bn_impression", "ad_expose", "ad_impression"};
    Analytics::AdImpressionFromMax({.unit = Unit::Banner, .network = "N", .revenueUsd = 0.25});
    EXPECT_EQ(Reported(kinds).size(), 2u);
    Analytics::AdImpressionFromMax({.unit = Unit::Interstitial, .revenueUsd = 0.5});
    EXPECT_EQ(Reported(kinds).size(), 3u) << "of an unknown network";
    // One second more than a day, so the last impression falls outside the first 24 hours.
    Clock::Away(86'401);
    Analytics::AdImpressionFromMax({.unit = Unit::Rewarded, .network = "N", .revenueUsd = 1});
    EXPECT_EQ(Reported({"ad_expose"}).size(), 1u);
    // 0.25 + 0.5 + 1, and without the last one 0.75. These fractions are exact in binary, which is
    // why the sums can be compared for equality.
    EXPECT_EQ(UserDetectController::TotalRevAds(), 1.75);
    EXPECT_EQ(UserDetectController::TotalRevAds24H(), 0.75);
}

TEST(Reports, VideosThatDontLoadAreToldEveryFiveMinutes) {
    ReportStage stage;
    // The failures come 0, 180 and 360 seconds after the start. The second is within five minutes
    // of the first and is left out; the third is told again.
    for (size_t told : {1, 1, 2}) {
        Analytics::DetectCanNotShowAds({.code = 204, .message = std::string(250, 'x')}, "load");
        const auto events = Reported({"detect_can_not_show_ads"});
        EXPECT_EQ(events.size(), told);
        // The message of 250 characters is cut to 100. Counting works on the whole line because no
        // other part of it holds an 'x'.
        EXPECT_EQ(std::ranges::count(events.back(), 'x'), 100);
        Clock::Away(180);
    }
}
