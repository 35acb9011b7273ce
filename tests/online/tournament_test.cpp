/*
 * Checks the weekend tournament: who may write what into the shared world, and which place, coins
 * and gifts a player gets. Some tests ask a SharedWorld directly; the others run the game in a
 * TournamentStage, move the clock and let frames pass until answers arrive. A prize takes one
 * path: butterflies count for the running week, CheckShowResultEventInHome() reads the final
 * ranking, and TakeResult() hands it out once. Prefs, Clock and Http::offline are shared by all
 * this code, so the order in which a test sets them matters.
 */
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/net/http.h"
#include "engine/program.h"
#include "engine/ui/slider.h"
#include "game/online/player_client.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/saves/cloud_save.h"
#include "game/online/tournament/tournament_bots.h"
#include "game/online/tournament/tournament_group.h"
#include "game/online/tournament/tournament_nodes.h"
#include "game/online/tournament/tournament_rank_dialog.h"
#include "game/online/tournament_controller.h"
#include "game/online/world/shared_world.h"
#include "game/shell/home/home_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_online.h"
#include "game/ui/feature_button.h"
#include "platform/services.h"
#include "tests/test_stage.h"

using Tournament = TournamentController;

namespace {

// The weekday that BuildTimeEvent() takes as the first day of an event.
constexpr int kFriday = 5;

// A player of level 61 in a world with neighbours.
struct TournamentStage : TestStage {
    explicit TournamentStage(DateTime now) : TestStage(now) {
        // One below the constant is enough for the event: the tests below collect butterflies at
        // this level.
        ConfigController::SetLevelMaxReached(Tournament::LEVEL_START_EVENT - 1);
        CUtils::SetIDLanguage(0);   // Neighbours come once it is chosen.
        RealtimeDBController::InitRealtimeDB();
        Scenes::onLoaded(0);
        Frames(5);
        // Comes last, when the database is set up, the scene is loaded and five frames have
        // passed.
        Tournament::Init();
    }
    // Runs before the TestStage beneath it is destroyed, so the game ends while its stage still
    // stands.
    ~TournamentStage() { Program::onEnd(); }

    // Turns the callback of the leaderboard into a return value. The callback writes into a local,
    // so the answer has to come within the 20 frames; without one the caller gets a default
    // ranking.
    TournamentRanking Read() {
        TournamentRanking found;
        TournamentGroup::GetLeaderBoardTournament(
            [&found](const TournamentRanking& ranking) { found = ranking; });
        Frames(20);
        return found;
    }
};

}   // namespace

// The total has to outgrow an int: one player more than 2147483647 is 2147483648, which the long
// literal keeps from overflowing in the expected value too.
TEST(Tournament, CountsItsPlayersWithoutEnd) {
    SharedWorld world(OpenSqliteStore(":memory:", SharedWorld::Indexes()));
    const SharedWorld::Asker ann{"release", "ann's"};
    constexpr int kMost = std::numeric_limits<int>::max();
    world.Write("release/tournament_rank_v2/2026-5", "total_user", kMost);
    EXPECT_EQ(world.Add(ann, TournamentNodes::TotalUser("2026-5"), 1).value, Json(kMost + 1l));
    // A group number follows from the total divided by 100. Here 21474836 is the newest group and
    // is open, while the total itself is far too high for a group.
    EXPECT_FALSE(world.Put(ann, TournamentNodes::GroupOf("2026-5", "1"), kMost).Ok());
    EXPECT_TRUE(world.Put(ann, TournamentNodes::GroupOf("2026-5", "1"), kMost / 100).Ok());
}

// Or somebody's rivals could come into their group with all their friends.
TEST(Tournament, LetsNobodyChooseAGroup) {
    SharedWorld world(OpenSqliteStore(":memory:", SharedWorld::Indexes()));
    // 5000 players put the newest group at 5000 / 100 = 50. Group 51 doesn't exist yet, and 42
    // lies too far back. 48 is still open, since a player may have read the total before others
    // raised it.
    world.Write("release/tournament_rank_v2/2026-5", "total_user", 5000);
    const auto joins = [&](const char* player, int group) {
        const SharedWorld::Asker asker{"release", player};
        return world.Put(asker, TournamentNodes::GroupOf("2026-5", player), group).Ok();
    };
    EXPECT_FALSE(joins("1", 51));
    EXPECT_FALSE(joins("1", 42));
    EXPECT_TRUE(joins("1", 48)) << "others were faster";
    EXPECT_TRUE(joins("2", 50));
}

// Made-up players could else take the first places.
TEST(Tournament, BoundsButterfliesByTime) {
    TestStage stage(DateTime::Of(2026, 3, 13, 12));
    SharedWorld world(OpenSqliteStore(":memory:", SharedWorld::Indexes()));
    // The bounds below are those for an asker with this third field.
    const SharedWorld::Asker ann{"release", "ann's", "home"};
    // The group comes first, because a score is taken only from a player who is in that group. The
    // weekend is already twelve hours old here, but that time doesn't count for the player: 60 is
    // the most at the start.
    ASSERT_TRUE(world.Put(ann, TournamentNodes::GroupOf("2026-12", "1"), 0).Ok());
    const auto scores = [&](int items) {
        const UserModel user{.id = "1", .name = "Ann", .tournamentScore = items};
        // Gives the reason and not just a yes or no, so that a score that is too early can be told
        // from one refused for something else.
        return world.Put(ann, TournamentNodes::Player("2026-12", 0, "1"), user).fail;
    };
    using enum platform::DbFail;
    EXPECT_EQ(scores(60), None);
    EXPECT_EQ(scores(61), Early);
    // Two hours raise the bound from 60 to 660, which fits 300 an hour; 670 is past it.
    Clock::Away(2 * 3600);
    EXPECT_EQ(scores(660), None);
    EXPECT_EQ(scores(670), Early);
    // At that pace a day would allow thousands more, but a weekend ends at 3000 in all. A lower
    // score is refused as well, so 2999 can't replace the 3000 that is stored.
    Clock::Away(24 * 3600);
    EXPECT_EQ(scores(3000), None);
    EXPECT_EQ(scores(3001), Early) << "nobody finds that in a weekend";
    EXPECT_EQ(scores(2999), Early) << "another phone of the player has brought more";
}

// A week lasts from one Friday to the next, though its event ends on Sunday. Thursday 12 March at
// 23:59 still belongs to the week of 6 March, and a minute later the next one begins. Ids can't be
// found by counting up: seven days after 2026-53 comes 2027-2.
TEST(Tournament, HasOneIdForEachWeekend) {
    struct Case {
        DateTime now;
        DateTime start;
        const char* id;
    };
    const Case cases[] = {
        {DateTime::Of(2026, 3, 12, 23, 59), DateTime::Of(2026, 3, 6), "2026-11"},
        {DateTime::Of(2026, 3, 13), DateTime::Of(2026, 3, 13), "2026-12"},
        {DateTime::Of(2026, 3, 19, 12), DateTime::Of(2026, 3, 13), "2026-12"},
        {DateTime::Of(2026, 12, 30, 12), DateTime::Of(2026, 12, 25), "2026-53"},
        {DateTime::Of(2027, 1, 1), DateTime::Of(2027, 1, 1), "2027-2"},
    };
    for (const Case& c : cases) {
        const Tournament::Week week = Tournament::BuildTimeEvent(c.now, kFriday);
        EXPECT_EQ(week.start, c.start) << c.id;
        // The end is the last second that counts: 13 March plus three days less a second is Sunday
        // 15 March, 23:59:59.
        EXPECT_EQ(week.end, c.start.AddDays(3).AddSeconds(-1)) << c.id;
        EXPECT_EQ(week.id, c.id);
    }
}

// Bots have no stored score here: it is worked out from the bot, the week and the hour, so the
// same question gives the same answer. Twenty weeks are tried, since each week brings other
// scores.
TEST(Tournament, BotsPlayAsPeopleDo) {
    for (int start = 0; start < 20; ++start) {
        const DateTime friday = DateTime::Of(2026, 1, 2).AddDays(7 * start);
        const Tournament::Week week = Tournament::BuildTimeEvent(friday, kFriday);
        std::vector<int> final;
        for (int bot = 0; bot < TournamentBots::kCount; ++bot) {
            const auto at = [&](double hours) {
                return TournamentBots::ScoreNow(bot, week, week.start.AddHours(hours));
            };
            // Hours count from Friday midnight, so 6.9 is shortly before seven in the morning, and
            // 22.1 to 31 is the night before Saturday.
            EXPECT_EQ(at(6.9), 0);
            EXPECT_EQ(at(22.1), at(31)) << "nobody plays at night";
            EXPECT_LE(at(24), at(48));
            // Hour 68 is Sunday at 20:00. A bot may gain at most 5 from there on, so nobody is
            // overtaken by a leap at the very end.
            EXPECT_LE(at(72.1) - at(48 + 20), 5) << "the last evening";
            EXPECT_EQ(at(71.99), at(72.1)) << "all is found by the end";
            // Hour 100 is long past the end, so this is the score that the prizes go by.
            final.push_back(at(100));
        }
        // From here on the index is a place and no longer a bot. The places are compared with what
        // is usual for them, give or take 15 percent and one butterfly: a usual score of 100
        // allows 84 to 116.
        std::ranges::sort(final, std::greater());
        for (const int place : {0, 9, 34, 69}) {
            const double usual = TournamentBots::UsualScore(place);
            EXPECT_NEAR(final[place], usual, usual * 0.15 + 1) << week.id << ' ' << place;
        }
    }
}

TEST(Tournament, CountsOnlyWhatItsOwnWeekBrings) {
    TournamentStage stage(DateTime::Of(2026, 12, 24, 23, 59));   // A Thursday.
    // The event of the last Friday is over and the next one hasn't begun, so these five are
    // dropped and not kept for later.
    Tournament::AddItem(5);
    EXPECT_EQ(Tournament::GetItems(), 0);
    // 61 seconds lead from 23:59 on Thursday to just after midnight on Friday.
    stage.Step(61);
    EXPECT_TRUE(Tournament::IsOnTimeEvent());
    Tournament::AddItem(5);
    EXPECT_EQ(Tournament::GetItems(), 5);
    // Five butterflies reach the first gift, with index 0, but not the second.
    EXPECT_TRUE(Tournament::CanClaimSideEventTournament(0));
    EXPECT_FALSE(Tournament::CanClaimSideEventTournament(1));

    Clock::SetVirtual(DateTime::Of(2027, 1, 8));   // A week was missed.
    // The count is asked for without Init(), so a new week has to be noticed by the getter itself.
    // The stored number then starts at 1 and not at 5 + 1.
    EXPECT_EQ(Tournament::GetItems(), 0);
    Tournament::AddItem(1);
    EXPECT_EQ(Prefs::NumItemTournament, 1);
}

TEST(Tournament, PaysTheFinalPlaceOnce) {
    TournamentStage stage(DateTime::Of(2026, 12, 26, 12));
    // Ranks count from 0, so -1 is no place and 0 is the first.
    EXPECT_EQ(stage.Read().rank, -1) << "without a butterfly there is no place";
    Tournament::AddItem(500);
    const TournamentRanking running = stage.Read();
    EXPECT_EQ(running.rank, 0);
    EXPECT_FALSE(running.isFinal);
    // While the event runs there is a place but no prize.
    EXPECT_FALSE(Tournament::TakeResult());

    Clock::SetVirtual(DateTime::Of(2026, 12, 28, 9));
    // TakeResult() doesn't read by itself: it needs a final ranking that
    // CheckShowResultEventInHome() has fetched, even when the weekend is over.
    EXPECT_FALSE(Tournament::TakeResult()) << "nothing was read yet";
    bool isDue = false;
    Tournament::CheckShowResultEventInHome([&isDue](bool due) { isDue = due; });
    stage.Frames(20);
    ASSERT_TRUE(isDue);
    // Taken before the result, since the coins may reach the balance only with SettleAll().
    const int before = CurrencyController::GetBalance();
    const auto result = Tournament::TakeResult();
    ASSERT_TRUE(result);
    EXPECT_EQ(result->coins, 1000);
    EXPECT_EQ(Prefs::TotalTournamentTop1, 1);
    EXPECT_EQ(Prefs::HighestRankTournament, 0);
    EXPECT_FALSE(Tournament::TakeResult());
    CurrencyController::SettleAll();
    EXPECT_EQ(CurrencyController::GetBalance(), before + 1000);

    // The game was ended before the gifts on the way were taken.
    EXPECT_TRUE(Tournament::HasShowResultEvent());
    while (Tournament::CanClaimSideEventTournament())
        Tournament::TakeSideEvent();
    EXPECT_FALSE(Tournament::HasShowResultEvent());
}

// Who plays on weekends only never sees a Monday.
TEST(Tournament, PaysTheLastWeekToWhoComesBackInTheNextOne) {
    struct Case {
        int items;
        bool isDue;
        int coins, gifts;
    };
    // 500 butterflies win the first place and reach four gifts. Five reach one gift but no place
    // with coins, and that is still worth showing. One reaches nothing, so no result is due.
    for (const Case& c : {Case{500, true, 1000, 4}, Case{5, true, 0, 1}, Case{1, false, 0, 0}}) {
        SCOPED_TRACE(c.items);
        TournamentStage stage(DateTime::Of(2026, 12, 27, 23));
        Tournament::AddItem(c.items);
        stage.Frames(20);
        // From the weekend of 25 December to the one of 8 January: a whole week lies between
        // without a visit.
        Clock::SetVirtual(DateTime::Of(2027, 1, 8, 9));
        Tournament::AddItem(3);   // They count in the new week.
        bool isDue = false;
        const auto look = [&] {
            Tournament::CheckShowResultEventInHome([&isDue](bool due) { isDue = due; });
            stage.Frames(20);
        };
        // Without a network the result is put off and not lost, as the second look shows.
        Http::offline = true;
        look();
        EXPECT_FALSE(isDue);
        EXPECT_FALSE(Tournament::TakeResult());
        Http::offline = false;
        look();
        EXPECT_EQ(isDue, c.isDue);
        const auto result = Tournament::TakeResult();
        ASSERT_EQ(result.has_value(), c.isDue);
        if (result) {
            EXPECT_EQ(result->coins, c.coins);
            EXPECT_EQ(std::ssize(result->gifts), c.gifts);
        }
        // isDue may still be true from the look before, so the callback has to come again and say
        // false.
        look();
        EXPECT_FALSE(isDue);
        EXPECT_FALSE(Tournament::TakeResult());
        // Paying an old week must leave the running one as it is: the three that were added before
        // stay.
        EXPECT_EQ(Tournament::GetItems(), 3);
        Clock::SetVirtual(DateTime::Of(2026, 12, 28, 9));   // Turned back.
        look();
        EXPECT_FALSE(Tournament::TakeResult());
        EXPECT_FALSE(Tournament::CanClaimSideEventTournament());
    }
}

// One after the other, the first one first. What they held in between doesn't matter.
TEST(Tournament, PaysEveryWeekThatWasLeft) {
    // Five Fridays, from 4 December on, and the claiming starts on the sixth, 8 January.
    TournamentStage stage(DateTime::Of(2026, 12, 4, 10));
    for (const int items : {500, 1, 45, 0, 500}) {
        Tournament::AddItem(items);
        stage.Frames(20);
        Clock::SetVirtual(Clock::Now().AddDays(7));
        Tournament::Init();
    }
    std::vector<size_t> gifts;
    int coins = 0;
    // Asks until nothing is due. Each round has to settle one week, or the loop would be given the
    // same one again.
    for (;;) {
        bool isDue = false;
        Tournament::CheckShowResultEventInHome([&isDue](bool due) { isDue = due; });
        stage.Frames(40);
        const auto result = Tournament::TakeResult();
        EXPECT_EQ(result.has_value(), isDue);
        if (!result) break;
        coins += result->coins;
        gifts.push_back(result->gifts.size());
    }
    // The weeks with 1 and with 0 butterflies earn nothing and are passed over, so 500, 45 and 500
    // give three results. The two first places bring 2000 coins; the 45 may bring some more.
    EXPECT_EQ(gifts, (std::vector<size_t>{4, 3, 4}));
    EXPECT_GE(coins, 2000);
    EXPECT_FALSE(Tournament::HasShowResultEvent());
}

TEST(Tournament, PaysNothingTwiceWhenTheClockIsTurnedBack) {
    TournamentStage stage(DateTime::Of(2026, 12, 26, 12));
    Tournament::AddItem(20);
    // One gift is taken while the event still runs, and that has to be remembered along with the
    // 20 butterflies.
    Tournament::TakeSideEvent();
    for (const DateTime later : {DateTime::Of(2027, 1, 2), DateTime::Of(2027, 1, 9)}) {
        Clock::SetVirtual(later);
        Tournament::Init();
        EXPECT_EQ(Tournament::GetItems(), 0);
    }
    // Back in the old week its own numbers return, with the gift that was taken. An empty week in
    // their place would let the gift be earned anew.
    Clock::SetVirtual(DateTime::Of(2026, 12, 26, 13));
    Tournament::Init();
    EXPECT_EQ(Tournament::GetItems(), 20);
    EXPECT_EQ(Tournament::GetNumSideEvent(20), 1);

    // Asks as the home screen does, then takes the result, so a second call finds out whether the
    // week counts as paid.
    const auto hasResult = [&stage] {
        Tournament::CheckShowResultEventInHome([](bool) {});
        stage.Frames(20);
        return Tournament::TakeResult().has_value();
    };
    Clock::SetVirtual(DateTime::Of(2026, 12, 28, 9));
    EXPECT_TRUE(hasResult());
    // Into the next week and back once more: that the week was paid has to outlast the change in
    // both directions.
    Clock::SetVirtual(DateTime::Of(2027, 1, 2));
    Tournament::Init();
    Clock::SetVirtual(DateTime::Of(2026, 12, 28, 10));
    Tournament::Init();
    EXPECT_FALSE(hasResult());
}

// Whoever restores it gets what the saved game hadn't been paid yet, once.
TEST(Tournament, ComesWithASavedGame) {
    const DateTime sunday = DateTime::Of(2026, 12, 27, 12);
    // 21 hours after Sunday noon is Monday at 09:00, when the event is over but its week isn't.
    // Five days after it is Friday 1 January, in the next week.
    const DateTime monday = sunday.AddHours(21), friday = sunday.AddDays(5);
    struct Case {
        const char* what;
        DateTime saved, claimed, restored;   // Claimed: never if it is none.
        bool isOtherPhone;
        int coins, gifts;
    };
    // What counts is whether the payment is in the save. One made on Sunday knows nothing of
    // Monday's, so 1000 coins and four gifts are due again, on either phone. One made after the
    // payment brings nothing.
    const Case cases[] = {
        {"on Monday", sunday, {}, monday, true, 1000, 4},
        {"when the next one has begun", sunday, {}, friday, true, 1000, 4},
        {"saved after it was paid", monday.AddHours(1), monday, monday.AddHours(2), true, 0, 0},
        {"paid after it was saved", sunday, monday, monday.AddHours(2), true, 1000, 4},
        {"on the phone that was paid", sunday, monday, monday.AddHours(2), false, 1000, 4},
        {"there, a week later", sunday, monday, friday, false, 1000, 4},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        TournamentStage stage(sunday);
        int coins = 0, gifts = 0;
        // Collects all that can be had, in two rounds, so that something paid twice would show in
        // the sums. Gifts may come with the result or one by one as side events; both are counted,
        // and four in all means that none came both ways.
        const auto claim = [&] {
            coins = gifts = 0;
            for (int i = 0; i < 2; ++i) {
                Tournament::CheckShowResultEventInHome([](bool) {});
                stage.Frames(40);
                const auto result = Tournament::TakeResult();
                coins += result ? result->coins : 0;
                gifts += result ? static_cast<int>(result->gifts.size()) : 0;
                for (; Tournament::CanClaimSideEventTournament(); ++gifts)
                    Tournament::TakeSideEvent();
            }
        };
        Tournament::AddItem(500);
        stage.Frames(20);
        UserSavedGame save = CloudSave::OfThisDevice();
        if (c.claimed != DateTime()) {
            Clock::SetVirtual(c.claimed);
            claim();
            EXPECT_EQ(coins, 1000);
        }
        // The clock isn't moved to this time. It just tells that the save is to be made anew, now
        // that the prize has been claimed.
        if (c.saved > sunday) save = CloudSave::OfThisDevice();
        Clock::SetVirtual(c.restored);
        Tournament::Init();
        // Another id makes this phone a stranger to the saved game.
        if (c.isOtherPhone) RealtimeDBController::Player().user.id = "somebody";
        CloudSave::SyncDataFromServer(save);
        // The weeks of the save replace those of the phone. Were they mixed, a week paid here
        // would hide one that the save is still owed.
        EXPECT_EQ(CloudSave::OfThisDevice().tournament_weeks, save.tournament_weeks);
        Tournament::Init();
        claim();
        EXPECT_EQ(coins, c.coins);
        EXPECT_EQ(gifts, c.gifts);
        claim();
        EXPECT_EQ(coins + gifts, 0);
    }
}

// A saved week is five numbers, the first of them its day. 20806 is 19 December, so 20813 is 26
// December, a week that could be. It is refused for a missing field, a negative one or a count
// that is too high. 20820 is 2 January, still to come on 28 December.
TEST(Tournament, RestoresNoWeekThatCanNotBe) {
    TournamentStage stage(DateTime::Of(2026, 12, 28, 9));
    for (const char* weeks :
         {"", " ", "|||| 7", "20813|500|0|0", "20813|500|0|-1|0", "20813|2147483647|0|0|0",
          "0|500|0|0|0", "20820|500|0|0|0", "2147483647|500|0|0|0"}) {
        Tournament::RestoreWeeks(weeks);
        Tournament::Init();
        EXPECT_FALSE(Tournament::HasShowResultEvent()) << weeks;
    }
    // A sound week is taken in the same form, so the refusals above aren't due to the form as
    // such.
    Tournament::RestoreWeeks("20806|500|0|0|0");   // On 19 December.
    EXPECT_TRUE(Tournament::HasShowResultEvent());
}

TEST(Tournament, JoinsAgainWhenItsGroupIsLost) {
    TournamentStage stage(DateTime::Of(2026, 12, 26, 12));
    Prefs::GroupTournament = 3;   // Of a world that is gone.
    Prefs::NumItemTournament = 20;
    EXPECT_TRUE(stage.Read().isRead);
    // The new world has no other players, so the first group, 0, is the one to join. The 20
    // butterflies alone are reason enough to look for it.
    EXPECT_EQ(Prefs::GroupTournament, 0);
}

// Who played without a network brings more at once than the shared database takes.
TEST(Tournament, ShowsItsGroupBeforeTheScoreIsTaken) {
    TournamentStage stage(DateTime::Of(2026, 12, 26, 12));
    Tournament::AddItem(200'000);
    stage.Frames(20);
    const TournamentRanking ranking = stage.Read();
    EXPECT_TRUE(ranking.isRead);
    // The place is reckoned with the phone's own count, though the database has refused that
    // score.
    EXPECT_EQ(ranking.rank, 0);
    EXPECT_EQ(Prefs::GroupTournament, 0);
    // Looks into the database itself, since Prefs and the ranking would show the phone's own
    // count. An empty Json means that no score is stored.
    const auto stored = [&stage] {
        const std::string id = RealtimeDBController::Player().Store().Record().id;
        Json found;
        RealtimeDBController::Player().Db().Get(
            TournamentNodes::Player(Prefs::IdWeekTournament, 0, id),
            [&found](const auto& answer) { found = answer.value["tournamentScore"]; });
        stage.Frames(3);
        return found;
    };
    EXPECT_EQ(stored(), Json());
    Prefs::NumItemTournament = 700;   // In place of the time that brings them.
    // Nothing is added in between, so the refused score has to be sent again by itself within 301
    // seconds, with the count of that moment.
    stage.Step(301);
    EXPECT_EQ(stored(), Json(700)) << "sent again";
    Tournament::AddItem(200'000);
    Clock::SetVirtual(DateTime::Of(2026, 12, 28, 9));
    EXPECT_TRUE(stage.Read().isFinal) << "the prize doesn't wait for it";
}

TEST(Tournament, KeepsWhatAnotherPhoneBrought) {
    TournamentStage stage(DateTime::Of(2026, 12, 26, 12));
    Tournament::AddItem(20);
    stage.Frames(20);
    ASSERT_EQ(Prefs::GroupTournament, 0);
    // -1 stands for no group yet. The same player now seems to start afresh with 3 butterflies
    // while the database holds 20.
    Prefs::GroupTournament = -1;   // As on the other phone.
    Prefs::NumItemTournament = 3;
    TournamentGroup::PushUserModelTournament();
    // Joining takes more than one request. Cut off halfway, it must neither send the 3 nor keep
    // the next push from finishing.
    Http::offline = true;   // Between two questions.
    stage.Frames(20);
    Http::offline = false;
    TournamentGroup::PushUserModelTournament();
    stage.Frames(20);
    EXPECT_EQ(Prefs::NumItemTournament, 20);

    // This time the group is known, so nothing is joined, and reading the ranking has to bring the
    // higher count.
    Prefs::NumItemTournament = 4;   // As on a phone that was in the group before.
    EXPECT_EQ(stage.Read().total, 20);
    EXPECT_EQ(Prefs::NumItemTournament, 20);
}

// The prize is for all that the player has found, also on a phone that had nothing more to send.
TEST(Tournament, PaysForWhatAnotherPhoneBrought) {
    for (const DateTime back : {DateTime::Of(2026, 12, 28, 9), DateTime::Of(2027, 1, 1, 9)}) {
        SCOPED_TRACE(back.Text("dd.MM."));
        TournamentStage stage(DateTime::Of(2026, 12, 26, 12));
        Tournament::AddItem(21);
        stage.Frames(20);
        // A copy of the player's own record, written past the game: the phone still believes in 21
        // butterflies, which wouldn't bring the first place.
        UserModel other = RealtimeDBController::Player().Store().Record();
        other.tournamentScore = 500;
        RealtimeDBController::Player().Db().Put(
            TournamentNodes::Player(Prefs::IdWeekTournament, 0, other.id), other,
            [](const auto& answer) { EXPECT_TRUE(answer.Ok()); });
        stage.Frames(20);
        // On Monday the week is still the current one; on 1 January it has already been put away
        // as an old one. Both have to go by the stored 500.
        Clock::SetVirtual(back);
        Tournament::Init();
        Tournament::CheckShowResultEventInHome([](bool) {});
        stage.Frames(20);
        const auto result = Tournament::TakeResult();
        ASSERT_TRUE(result);
        EXPECT_EQ(result->coins, 1000);
    }
}

// The ranking may tell only while it is open what another phone has brought.
TEST(Tournament, ShowsAsMuchOnItsBarAsInItsNumber) {
    const NoPrompts quiet;
    TournamentStage stage(DateTime::Of(2026, 12, 26, 12));
    Prefs::NumItemTournament = 5;
    Scenes::Load(Const::INDEX_SCENE_HOME);
    stage.Step(1);
    const auto& dialog = stage.Open<TournamentRankDialog>("tournament_rank_dialog");
    stage.Step(2);
    // Five butterflies fill a quarter of the bar.
    EXPECT_FLOAT_EQ(dialog.sideEventSlider->Value(), 0.25f);
    Prefs::NumItemTournament = 60;
    // The count was set directly in Prefs, so the open dialog is told here.
    Tournament::onChanged();
    stage.Step(2);
    EXPECT_EQ(dialog.numItemText->GetText(), "60");
    EXPECT_FLOAT_EQ(dialog.sideEventSlider->Value(), 1);
}

// A group is shared, and nobody writes another one's score or takes a second place.
TEST(Tournament, LetsNobodyChangeWhatIsNotTheirs) {
    TournamentStage stage(DateTime::Of(2026, 12, 26, 12));
    Tournament::AddItem(7);
    stage.Frames(20);
    ASSERT_EQ(Prefs::GroupTournament, 0);
    // Copied, because the cases below need the week's id for their paths.
    const std::string week = Prefs::IdWeekTournament;
    platform::HostedDb& db = RealtimeDBController::Player().Db();
    const UserModel own = RealtimeDBController::Player().Store().Record();
    UserModel other = own;
    other.id = "somebody";
    struct Case {
        const char* what;
        platform::DbPath path;
        Json value;
        bool isAllowed;
    };
    // The first case shows that the player can write at all, so the refusals mean something. The
    // second group is refused even with the number 0, the group the player is already in: the
    // choice is made once.
    const Case cases[] = {
        {"the own score", TournamentNodes::Player(week, 0, own.id), own, true},
        {"a group not joined", TournamentNodes::Player(week, 1, own.id), own, false},
        {"somebody without a group", TournamentNodes::Player(week, 0, other.id), other, false},
        {"a second group", TournamentNodes::GroupOf(week, own.id), 0, false},
        {"a leap of the players", TournamentNodes::TotalUser(week), 5, false},
        {"a bot", TournamentNodes::Bots() / "garden1", own, false},
    };
    for (const Case& c : cases) {
        // Stays empty if no answer comes. That equals neither true nor false, so silence can't
        // pass for a refusal.
        std::optional<bool> isAllowed;
        db.Put(c.path, c.value, [&](const auto& answer) { isAllowed = answer.Ok(); });
        stage.Frames(3);
        EXPECT_EQ(isAllowed, c.isAllowed) << c.what;
    }
}

// What is ready can't be claimed without the shared database.
TEST(Tournament, AsksToClaimOnlyWhereThatCanBeDone) {
    const NoPrompts quiet;
    TournamentStage stage(DateTime::Of(2026, 3, 13, 10));
    Prefs::NumItemTournament = 5;
    Scenes::Load(Const::INDEX_SCENE_HOME);
    stage.Step(1);
    const FeatureButton& button = *HomeController::instance->buttonButterflyTournament;
    // Badge and label have to agree, or the button would ask for something that its text doesn't
    // tell.
    const auto asks = [&] {
        return button.badge->Active() && button.label->GetText() == Text::Key("common_claim");
    };
    EXPECT_TRUE(asks());
    Http::offline = true;
    // The button follows the network in both directions while the home screen stays open, without
    // a new scene.
    stage.Step(2);
    EXPECT_FALSE(button.badge->Active());
    EXPECT_NE(button.label->GetText(), Text::Key("common_claim"));
    Http::offline = false;
    stage.Step(2);
    EXPECT_TRUE(asks());
}
