/*
 * Plays several players against one world in memory and checks what becomes of their teams:
 * founding, joining, leaving, scores, hints and the log. Most steps go through a guest's
 * TeamClient, whose answers arrive while the stage runs frames. Others write records straight
 * through a guest's db, or into a SharedWorld, to see that the world itself refuses what the
 * client wouldn't send. The last test is about the chat filter and needs no world.
 */
#include "game/teams/team_client.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "game/online/world/local_world.h"
#include "game/teams/chat_filter.h"
#include "game/teams/team_requests.h"
#include "tests/online/guest.h"
#include "tests/test_stage.h"

namespace {

// Two players with games of their own.
class Teams : public testing::Test {
protected:
    // Each guest's user has to be in the world before a test can found or join anything; the
    // frames give these requests time to finish.
    Teams() {
        for (TeamGuest* guest : {&ann, &bob, &eve})
            guest->client.SynDataUSerModel();
        stage.Frames(3);
    }

    // The base is built first, so client exists by the time teams is made from it.
    struct TeamGuest : Guest {
        TeamGuest(LocalWorld& world, const std::string& id)
            : Guest(world, id, id + "'s"), teams(client) {}
        TeamClient teams;
    };

    // Turns a request with a callback into a plain call: it asks, runs 20 frames and returns what
    // was given. Without an answer the test fails but goes on with an empty T. The callback writes
    // to a local, so the answer has to come within these frames. T can't be deduced from a lambda
    // and must be named.
    template <class T>
    T Wait(const std::function<void(std::function<void(T)>)>& ask) {
        std::optional<T> answer;
        ask([&](T given) { answer = std::move(given); });
        stage.Frames(20);
        EXPECT_TRUE(answer) << "no answer";
        return answer.value_or(T{});
    }
    // Ann is the founder. With joinType 0 anybody may join, with 1 the owner is asked. If founding
    // fails, the id is empty, and callers notice only by what they do with it.
    TeamModel Found(int joinType, int requiredLevel = 0) {
        const TeamModel form{.name = "Owls", .joinType = joinType, .requiredLevel = requiredLevel};
        return Wait<std::optional<TeamModel>>([&](auto done) { ann.teams.CreateTeam(form, done); })
            .value_or(TeamModel{});
    }
    TeamClient::Joined Join(TeamGuest& guest, const std::string& team) {
        return Wait<TeamClient::ResponseMessage>(
                   [&](auto done) { guest.teams.JoinTeam(team, done); })
            .joined;
    }

    // The order matters: the guests are made from the world and run on the stage, so they come
    // last and are destroyed first.
    TestStage stage;
    std::shared_ptr<LocalWorld> world = LocalWorld::Open(":memory:");
    TeamGuest ann{*world, "1"};
    TeamGuest bob{*world, "2"};
    TeamGuest eve{*world, "3"};
};

using enum TeamClient::Joined;

}   // namespace

TEST_F(Teams, AreFoundedJoinedAndLeft) {
    const std::string team = Found(0).id;
    ASSERT_EQ(team.size(), 6);
    EXPECT_EQ(Join(bob, team), Yes);
    // A new player brings 20 points, so two members make 40, and 20 remain once Ann has gone.
    bob.teams.UpdateScoreTeam();
    stage.Frames(20);
    EXPECT_EQ(bob.teams.Team()->score, 40) << "both members'";
    EXPECT_EQ(Join(bob, team), Refused) << "has one";
    EXPECT_EQ(bob.client.user.teamId, team);

    EXPECT_TRUE(Wait<bool>([&](auto done) { ann.teams.LeaveTeam(team, done); }));
    EXPECT_FALSE(ann.teams.HasTeam());
    // Ann's client made the change, so Bob's has to read the team again before it is asked who
    // owns it.
    Wait<std::optional<TeamModel>>([&](auto done) { bob.teams.FetchMyTeam(done); });
    EXPECT_TRUE(bob.teams.IsOwner()) << "the place passes on";
    EXPECT_EQ(bob.teams.Team()->score, 20) << "who leaves takes theirs along";
    const auto log =
        Wait<std::optional<TeamClient::Log>>([&](auto done) { bob.teams.GetTeamLogWork(done); });
    ASSERT_TRUE(log);
    EXPECT_EQ(log->size(), 3);   // Two have come, one has left.

    EXPECT_TRUE(Wait<bool>([&](auto done) { bob.teams.LeaveTeam(team, done); }));
    EXPECT_EQ(Join(eve, team), Refused) << "the last one has removed it";
}

TEST_F(Teams, AskTheirOwnerWhoMayJoin) {
    const std::string team = Found(1).id;
    EXPECT_EQ(Join(bob, team), Asked);
    Wait<std::optional<TeamModel>>([&](auto done) { ann.teams.FetchMyTeam(done); });
    using enum TeamClient::Accepted;
    const auto accept = [&](const std::string& player) {
        return Wait<TeamClient::Accepted>(
            [&](auto done) { ann.teams.AcceptJoinMyTeam(player, done); });
    };
    EXPECT_EQ(accept("3"), NotAsked);
    EXPECT_EQ(accept("2"), Yes);

    // Who has joined another team meanwhile doesn't stay among those who ask.
    EXPECT_EQ(Join(eve, team), Asked);
    // Only Eve's own record says that she is elsewhere; no team Hawks1 exists. The request she
    // made still stands in Ann's team, which is what accepting her has to clear up.
    UserModel elsewhere = eve.client.user;
    elsewhere.teamId = "Hawks1";
    eve.client.SetUserModel(elsewhere);
    stage.Frames(5);
    std::optional<TeamModel> after;
    ann.teams.AcceptJoinMyTeam("3", [&](TeamClient::Accepted answer) {
        EXPECT_EQ(answer, HasTeam);
        // Reads the team from within the answer, so the request must be gone by the time the
        // answer is given, not some frames later.
        ann.teams.FetchMyTeam([&](const auto& read) { after = read; });
    });
    stage.Frames(20);
    ASSERT_TRUE(after);
    EXPECT_TRUE(after->userIdRequestJoin.empty());

    // Bob was accepted without his client taking part. He learns of it here, and his user bears
    // the team afterwards.
    const auto pending =
        Wait<TeamRequestModel>([&](auto done) { bob.teams.FetchTeamPending(done); });
    EXPECT_EQ(pending.acceptJoins.size(), 1);
    EXPECT_EQ(bob.client.user.teamId, team);

    EXPECT_TRUE(Wait<bool>([&](auto done) { ann.teams.KickUser("2", done); }));
    Wait<std::optional<TeamModel>>([&](auto done) { bob.teams.FetchMyTeam(done); });
    EXPECT_FALSE(bob.teams.HasTeam());
}

// Their device has restored an older game, or they have founded the team on another one.
TEST_F(Teams, TakeTheirOwnerBackWhoHasForgottenThem) {
    // The team also asks its owner, so by the usual way Ann would at best be put on the waiting
    // list. Coming back as owner shows that she was recognised.
    const std::string owls = Found(1, 50).id;   // More than the player's level is now.
    bob.teams.CreateTeam({.name = "Hawks"}, [](const auto&) {});
    stage.Frames(20);
    const std::string hawks = bob.client.user.teamId;
    const auto ignore = [](const auto&) {};
    struct Case {
        const char* what;
        std::string known;
        std::function<void(TeamClient&)> look;
    };
    // Each case is one way into the team code, with the team id that the device believes in.
    // Whatever Ann meant to do, she ends up in Owls, even when she tries to join or found another
    // team.
    for (const Case& c : {Case{"joins", "", [&](auto& me) { me.JoinTeam(owls, ignore); }},
                          {"joins others", "", [&](auto& me) { me.JoinTeam(hawks, ignore); }},
                          {"founds", "", [&](auto& me) { me.CreateTeam({.name = "A"}, ignore); }},
                          {"founds, and had asked it", "",
                           [&](auto& me) {
                               TeamRequests::AddTeamIdRequestJoins(owls);
                               me.CreateTeam({.name = "A"}, ignore);
                           }},
                          {"starts", "", [&](auto& me) { me.FindMyTeam(ignore); }},
                          {"was in another", hawks, [&](auto& me) { me.FetchMyTeam(ignore); }}}) {
        SCOPED_TRACE(c.what);
        UserModel before = ann.client.user;
        before.teamId = c.known;
        // The user in memory, the kept copy and the loaded team all lose Owls, while the world
        // still names Ann as its owner. If one of them kept it, nothing would have to be found
        // again.
        ann.client.SetUserModel(before, {}, true);
        ann.store.Keep(before);
        ann.client.team.reset();
        stage.Frames(5);
        c.look(ann.teams);
        stage.Frames(20);
        EXPECT_EQ(ann.client.user.teamId, owls);
        EXPECT_TRUE(ann.teams.IsOwner());
        // She has her team again, so a further search has nothing to take.
        EXPECT_FALSE(ann.teams.TakeLostTeam());
    }
}

// A tablet shows what it knew before the phone left that team and founded the next.
TEST_F(Teams, AreLeftOnlyWhereThePlayerSaysSo) {
    for (const bool hasLooked : {false, true}) {
        SCOPED_TRACE(hasLooked);
        const std::string shown = Found(0).id;
        // The same id as Ann's makes this a second device of one player, with a client that knows
        // nothing yet.
        TeamGuest phone(*world, "1");
        phone.client.SynDataUSerModel();
        stage.Frames(3);
        phone.teams.FindMyTeam([](const auto&) {});
        stage.Frames(20);
        EXPECT_TRUE(Wait<bool>([&](auto done) { phone.teams.LeaveTeam(shown, done); }));
        phone.teams.CreateTeam({.name = "Hawks"}, [](const auto&) {});
        stage.Frames(20);
        if (hasLooked) ann.teams.FetchMyTeam([](const auto&) {});   // As a chat below does.
        stage.Frames(20);
        // The tablet names the team it showed, which the player has left already. That counts as
        // done, but mustn't take the player out of Hawks, whether or not the tablet has read the
        // new team before.
        EXPECT_TRUE(Wait<bool>([&](auto done) { ann.teams.LeaveTeam(shown, done); }));
        ASSERT_TRUE(ann.teams.Team());
        EXPECT_EQ(ann.teams.Team()->name, "Hawks");
        const std::string hawks = phone.client.user.teamId;
        // Named by its own id, Hawks is left for real. This also frees Ann to found a team in the
        // next round.
        EXPECT_TRUE(Wait<bool>([&](auto done) { ann.teams.LeaveTeam(hawks, done); }));
        EXPECT_FALSE(ann.teams.HasTeam());
    }
}

TEST_F(Teams, LetSeveralLeaveAtOnce) {
    const std::string team = Found(0).id;
    for (TeamGuest* guest : {&bob, &eve})
        ASSERT_EQ(Join(*guest, team), Yes);
    // Stores the 60 points of three members, so that the 20 left below show both departures taken
    // off, neither lost to the other.
    ann.teams.UpdateScoreTeam();
    stage.Frames(20);
    // Starts all the requests before a single frame runs, so that they overlap. Then it reads the
    // team from the world rather than from a client, which might show an older state.
    const auto leave = [&](const std::vector<TeamGuest*>& guests) {
        int left = 0;
        for (TeamGuest* guest : guests)
            guest->teams.LeaveTeam(team, [&left](bool ok) { left += ok; });
        stage.Frames(20);
        Json now;
        ann.db->Get({"teams", team}, [&now](const auto& answer) { now = answer.value; });
        stage.Frames(2);
        EXPECT_EQ(left, std::ssize(guests));
        return now;
    };
    const Json alone = leave({&bob, &eve});
    EXPECT_EQ(alone["userIds"], Json(std::vector<std::string>{"1"}));
    EXPECT_EQ(alone["score"], Json(20)) << "theirs go with them";
    ASSERT_EQ(Join(bob, team), Yes);
    // Counts only the requests for hints, not the entries about who came and left.
    const auto requests = [&] {
        return Wait<size_t>([&](auto done) {
            constexpr auto kRequest = static_cast<int>(TypeTeamLogWork::REQUEST_HINT);
            eve.db->List({"teamLogwork", team}, {.orderBy = "typeLog", .equals = kRequest},
                         [done](const auto& answer) { done(answer.value.size()); });
        });
    };
    EXPECT_TRUE(Wait<bool>([&](auto done) { bob.teams.RequestHint(done); }));
    EXPECT_EQ(requests(), 1u);
    EXPECT_TRUE(leave({&ann, &bob}).IsNull()) << "nobody is left";
    EXPECT_EQ(requests(), 0u) << "its log goes with it";
}

TEST_F(Teams, SayWhetherJoiningAgainMayHelp) {
    const std::string team = Found(0, 50).id;
    EXPECT_EQ(Join(bob, team), Refused) << "too low a level";
    EXPECT_EQ(Join(bob, "Gone12"), Refused);
    // Without a network the answer is Failed, which may change on another try; Refused is the
    // world's own decision. The switch is static and has to be put back for the tests that follow.
    Http::offline = true;
    EXPECT_EQ(Join(bob, team), Failed);
    Http::offline = false;
}

TEST_F(Teams, RefuseWhatIsNotOnesOwn) {
    const TeamModel team = Found(0, 3);
    Join(bob, team.id);
    // A write sends the whole record. The team was read before Bob joined, so both members are
    // filled in, and each case then differs from the stored team only by its change.
    const auto changed = [&](auto change) {
        TeamModel copy = team;
        copy.userIds = {"1", "2"};
        change(copy);
        return Json(copy);
    };
    struct Case {
        const char* what;
        TeamGuest& who;
        Json value;
        bool isAllowed;
    };
    // Two members have 40 points together: 41 is too much, 9 far too little, 39 is taken. The
    // allowed cases come last because they change the stored team, and the owner's edit therefore
    // repeats the 39 stored just before it. An empty Json asks for removal.
    const Case cases[] = {
        {"a member edits", bob, changed([](auto& t) { t.name = "Bobs"; }), false},
        {"a member removes the owner", bob, changed([](auto& t) { t.userIds = {"2"}; }), false},
        {"a member takes over", bob, changed([](auto& t) { t.ownerId = "2"; }), false},
        {"a stranger stores the score", eve, changed([](auto& t) { t.score = 9; }), false},
        {"a stranger removes it", eve, Json(), false},
        {"the owner brings somebody", ann, changed([](auto& t) {
             t.userIds = {"1", "2", "3"};
         }),
         false},
        {"a score below all", bob, changed([](auto& t) { t.score = -1; }), false},
        {"more than the members have", bob, changed([](auto& t) { t.score = 41; }), false},
        {"much less than they have", bob, changed([](auto& t) { t.score = 9; }), false},
        {"a member stores the score", bob, changed([](auto& t) { t.score = 39; }), true},
        {"the owner edits", ann, changed([](auto& t) {
             t.name = "Hawks";
             t.score = 39;
         }),
         true},
    };
    for (const Case& c : cases) {
        std::optional<bool> isAllowed;
        c.who.db->Put({"teams", team.id}, c.value,
                      [&](const auto& answer) { isAllowed = answer.Ok(); });
        stage.Frames(3);
        EXPECT_EQ(isAllowed, c.isAllowed) << c.what;
    }
    EXPECT_FALSE(Wait<std::optional<TeamClient::Log>>([&](auto done) {
        // Eve's client is made to believe that she is a member, so it does ask; the refusal has to
        // come from the world.
        eve.client.user.teamId = team.id;
        eve.teams.GetTeamLogWork(done);
    })) << "a stranger reads the log";
}

// Made-up players could else fill its list, and nobody else would get in.
TEST_F(Teams, TakeFewRequestsOfOneNetwork) {
    // Spoken to directly, without clients, because the test has to choose the network each asker
    // comes from.
    SharedWorld own(OpenSqliteStore(":memory:", SharedWorld::Indexes()));
    // Puts the player's user in place, then founds the team if there is none of that id or else
    // adds the player to those who ask. Tells whether the world took the team's record.
    const auto ask = [&](int player, const std::string& network, const std::string& team) {
        const SharedWorld::Asker asker{"release", ::Join("token ", player), network, "around"};
        TeamModel wanted;
        own.Get(asker, {"teams", team}).value.Read(wanted);
        const UserModel user{.id = ::Join(player), .name = "Ann"};
        own.Put(asker, {"users", user.id}, user);
        if (wanted.id.empty())
            wanted = {.id = team,
                      .name = "Owls",
                      .joinType = 1,
                      .ownerId = user.id,
                      .maxMember = 10,
                      .userIds = {user.id}};
        else
            wanted.AddUserPendingJoin(user.id);
        return own.Put(asker, {"teams", team}, wanted).Ok();
    };
    ASSERT_TRUE(ask(0, "home", "owls"));
    int taken = 0;
    // 49 players from five networks in turn, nine or ten from each.
    for (int i = 1; i < 50; ++i)
        taken += ask(i, ::Join("stranger ", i % 5), "owls");
    EXPECT_EQ(taken, 10) << "as many as it has places";
    int asked = 0;
    // Each of the 30 teams has a founder and a network of its own, so only what player 60 does
    // repeatedly can meet a limit.
    for (int i = 0; i < 30; ++i) {
        ask(100 + i, ::Join("founder ", i), ::Join("team", i));
        asked += ask(60, "home", ::Join("team", i));
    }
    EXPECT_EQ(asked, 20) << "of one game";

    // But who has patience. Their ids take as much room as any can.
    Clock::Away(25 * 3600);
    TeamModel full;
    own.Get({"release", ""}, {"teams", "owls"}).value.Read(full);
    // Written past the rules, straight into the store. Each quote takes two characters in JSON, so
    // an id of 32 characters fills 60. The list is then so full that newcomers get in only if old
    // requests give way.
    for (int i = 0; i < 280; ++i)
        full.userIdRequestJoin.push_back(::Join(1000 + i, std::string(28, '"')));
    own.Write("release/teams", "owls", full);
    EXPECT_TRUE(ask(200, "honest", "owls"));
    EXPECT_TRUE(ask(201, "honest", "owls"));
    own.Get({"release", ""}, {"teams", "owls"}).value.Read(full);
    EXPECT_TRUE(full.IsPendingAccept("200") && full.IsPendingAccept("201"));
    EXPECT_FALSE(full.IsPendingAccept("1")) << "the oldest one";

    const TeamModel open = Found(0);
    TeamModel wanted = open;
    // The team is open to everybody, so a list of people waiting makes no sense and the record is
    // refused.
    wanted.AddUserPendingJoin("2");
    EXPECT_FALSE(Wait<bool>([&](auto done) {
        bob.db->Put({"teams", open.id}, wanted, [done](const auto& a) { done(a.Ok()); });
    })) << "nobody needs to ask";
}

// A few players could else fill all of them.
TEST_F(Teams, HoldEachPlayerOnce) {
    const TeamModel first = Found(0);
    Join(bob, first.id);
    // Made by hand from the first team, since the client wouldn't send what follows: Eve owns it,
    // and Bob is still a member of the first.
    TeamModel second = first;
    second.id = "Second";
    second.ownerId = "3";
    second.userIds = {"3"};
    const auto put = [&](TeamGuest& who, const TeamModel& team) {
        return Wait<bool>([&](auto done) {
            who.db->Put({"teams", team.id}, team, [done](const auto& a) { done(a.Ok()); });
        });
    };
    // Gives an empty list also when the team's record is gone, as after its last member has left.
    const auto members = [&](const std::string& team) {
        return Wait<std::vector<std::string>>([&](auto done) {
            ann.db->Get({"teams", team}, [done](const auto& answer) {
                done(answer.value["userIds"].Get(std::vector<std::string>()));
            });
        });
    };
    using Members = std::vector<std::string>;
    second.joinType = 1;
    ASSERT_TRUE(put(eve, second));
    second.userIdRequestJoin = {"2"};
    ASSERT_TRUE(put(bob, second));
    // The record as it would be after accepting Bob: off the waiting list and among the members.
    // From Eve it is refused, because Bob is in another team and only he may give that up.
    TeamModel open = second;
    open.userIdRequestJoin.clear();
    open.userIds.push_back("2");
    EXPECT_FALSE(put(eve, open)) << "its owner takes a member away";
    EXPECT_EQ(members(first.id), (Members{"1", "2"}));
    second.joinType = open.joinType = 0;
    ASSERT_TRUE(put(eve, second));
    // The same record is taken from Bob himself, now that the team is open. The world removes him
    // from the first team in the same go, so he isn't counted in both.
    EXPECT_TRUE(put(bob, open));
    EXPECT_EQ(members(first.id), Members{"1"});
    EXPECT_EQ(members("Second"), (Members{"3", "2"}));
    open.userIds.push_back("1");
    EXPECT_TRUE(put(ann, open));
    EXPECT_EQ(members(first.id), Members{}) << "the last one has left";
}

TEST_F(Teams, BeginWithWhatTheirFounderHas) {
    struct Case {
        const char* what;
        std::function<void(TeamModel&)> change;
        bool isAllowed;
    };
    // Each change spoils one thing in a record that is otherwise right. A new player has 20
    // points, so 21 is too many and 3 will do. The good one comes last: once it is stored, a
    // further write would be an edit and no founding.
    const Case cases[] = {
        {"points", [](auto& t) { t.score = 21; }, false},
        {"country", [](auto& t) { t.country = std::string(19'000, 'X'); }, false},
        {"badge", [](auto& t) { t.avata.color2 = -1; }, false},
        {"members", [](auto& t) { t.userIds.push_back("2"); }, false},
        {"as the game founds it", [](auto& t) { t.score = 3; }, true},
    };
    for (const Case& c : cases) {
        TeamModel team{.id = "Owls12",
                       .name = "Owls",
                       .ownerId = "1",
                       .country = "FR",
                       .maxMember = 50,
                       .userIds = {"1"}};
        c.change(team);
        std::optional<bool> isAllowed;
        ann.db->Put({"teams", team.id}, team, [&](const auto& answer) { isAllowed = answer.Ok(); });
        stage.Frames(3);
        EXPECT_EQ(isAllowed, c.isAllowed) << c.what;
    }
}

TEST_F(Teams, HearWhatIsRemovedFromTheirLog) {
    Join(bob, Found(0).id);
    std::vector<std::string> asked, removed;
    // Has to be kept, as the following lasts as long as this object does. The lists it fills are
    // declared before it and so outlive it.
    const auto following =
        bob.teams.Follow([&](const TeamLogworkModel& entry) { asked.push_back(entry.id); },
                         [&](const std::string& id) { removed.push_back(id); });
    stage.Step(0.5f);
    for (int i = 0; i < 2; ++i) {   // The second one takes the place of the first.
        EXPECT_TRUE(Wait<bool>([&](auto done) { ann.teams.RequestHint(done); }));
        stage.Step(0.5f);
    }
    ASSERT_EQ(asked.size(), 2u);
    // Bob hears of both requests and of one removal, that of the older request.
    EXPECT_EQ(removed, std::vector{asked[0]});
}

TEST_F(Teams, MakeAHintOfThreeHelps) {
    const std::string team = Found(0).id;
    // Held by pointer, so that no guest moves while the vector grows.
    std::vector<std::unique_ptr<TeamGuest>> helpers;
    for (const char* id : {"11", "12", "13", "14"}) {
        helpers.push_back(std::make_unique<TeamGuest>(*world, id));
        helpers.back()->client.SynDataUSerModel();
        stage.Frames(3);
        ASSERT_EQ(Join(*helpers.back(), team), Yes);
    }
    EXPECT_TRUE(Wait<bool>([&](auto done) { ann.teams.RequestHint(done); }));
    const auto log =
        Wait<std::optional<TeamClient::Log>>([&](auto done) { ann.teams.GetTeamLogWork(done); });
    const std::string request = log->back().id;
    // A copy of the request, a second later, that wants as many helpers as an int can hold. The
    // world refuses it even from its owner.
    TeamLogworkModel endless = log->back();
    endless.DateFrom(Clock::UtcNow().AddSeconds(1));
    endless.requestHint.numMember = std::numeric_limits<int>::max();
    EXPECT_FALSE(Wait<bool>([&](auto done) {
        ann.db->Put({"teamLogwork", team, endless.id}, endless,
                    [done](const auto& answer) { done(answer.Ok()); });
    }));
    const auto claim = [&] {
        return Wait<TeamClient::Entry>([&](auto done) { ann.teams.ClaimHint(request, done); });
    };
    EXPECT_FALSE(claim());
    std::vector<int> helped;
    // Four helpers start before a frame has run, so each may still see room for one more. Three
    // get the entry back, the fourth gets nothing, and the hint can then be claimed.
    for (auto& helper : helpers)   // All at once.
        helper->teams.HelpHint(request,
                               [&](const auto& entry) { helped.push_back(entry.has_value()); });
    stage.Frames(30);
    EXPECT_EQ(std::ranges::count(helped, 1), 3);
    EXPECT_TRUE(claim());
    EXPECT_FALSE(claim()) << "once";
}

TEST(ChatFilter, MasksBlockedWords) {
    TestStage stage;
    EXPECT_EQ(ChatFilter::FilterBlackList("Hello there"), "Hello there");
    // Case doesn't matter, and each masked letter becomes one star. A longer word loses only the
    // blocked part, so the s and the commas stay.
    EXPECT_EQ(ChatFilter::FilterBlackList("ABEED abeeds, abeed,"), "***** *****s, *****,");
    // No wheel may show these words, but a sentence needs some of them; and what is crude in one
    // language may be an ordinary word of another.
    struct Case {
        int language;
        const char* said;
        const char* masked;
    };
    // The same word can pass in one language and be masked in another sentence's: "con" stays in
    // the first language, "Schwanz" and "dick" in the third. Quotes, brackets, an emoji or a
    // curved apostrophe next to a word mustn't hide it, and letters beyond ASCII have to come
    // through whole.
    for (const Case& c :
         {Case{0, "You Idiot pee here", "You ***** pee here"},
          Case{0, "Ho ho ho! Who is home? xx", "Ho ho ho! Who is home? xx"},
          Case{1, "Peter envoie des baisers idiot", "Peter envoie des baisers *****"},
          Case{2, "Der Schwanz du Depp", "Der Schwanz du ****"},
          Case{0, "\"Idiot\", (idiot)... idiot!", "\"*****\", (*****)... *****!"},
          Case{0, "Putain, «merde» Wichser😀", "******, «*****» *******😀"},
          Case{0, "Pro and con: a cul-de-sac", "Pro and con: a cul-de-sac"},
          Case{1, "L’idiot, asshole!", "L’*****, *******!"},
          Case{2, "Ho ho! Das Buch ist dick, asshole", "Ho ho! Das Buch ist dick, *******"}}) {
        LanguageControl::instance.SetLanguage(c.language);
        EXPECT_EQ(ChatFilter::FilterBlackList(c.said), c.masked);
    }
}
