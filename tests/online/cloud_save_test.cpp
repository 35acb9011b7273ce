/*
 * Checks how a saved game is put onto a device, how one is built from the device, and which saves
 * are refused. The state lives in static preferences and controllers, so the tests set it
 * directly, call CloudSave and read it back. What is wiped depends on whether the device's user
 * and the save's user are the same, and what happens to a team depends on whether the former
 * player had signed in. Smaller tests follow for mail addresses, ranks, portraits and the level
 * funnel.
 */
#include "game/online/saves/cloud_save.h"

#include <gtest/gtest.h>

#include "game/monetization/ads/ads_controller.h"
#include "game/online/leader_board_controller.h"
#include "game/online/leaderboard/leader_board_dialog.h"
#include "game/online/leaderboard/player_item.h"
#include "game/online/profile/user_profile.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/saves/mailer.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_garden.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_quests.h"
#include "game/teams/team_outbox.h"
#include "tests/ready_ads.h"
#include "tests/teams/team_game.h"
#include "tests/test_stage.h"

TEST(CloudSave, BringsBackAllThatItHolds) {
    TestStage stage;
    // Most fields get a value of their own, so that one which isn't restored or isn't written back
    // shows up in the comparison at the end.
    const UserSavedGame save{.mail = "ann@example.com",
                             .level_max = 52,
                             .level_daily_max = 3,
                             .gold = 700,
                             .score = 141,
                             .level_max_vip = 4,
                             .user_id = "17",
                             .avatar = 604,
                             .name = "Ann",
                             .daily_streak = 6,
                             .gifts = 2,
                             .magic_key = "4|2|1",
                             .tournament_achievement = "",
                             .hint = 5,
                             .pick_up = 4,
                             .bee = 3,
                             .rocket = 2,
                             .spin = 1,
                             .weekday_avatar = "[604]"};
    // Left over from whoever played here before. The save names no team, and this one must not
    // pass to the new player.
    Prefs::TeamId = "former";
    CloudSave::SyncDataFromServer(save);
    EXPECT_EQ(CUtils::GetAfUserId(), "17");
    EXPECT_EQ(Prefs::TeamId.Get(), "");
    EXPECT_TRUE(LeaderBoardController::IsAvatarCollected(604));
    EXPECT_EQ(Prefs::CurrentWordSpellingLevel.Get(), 3 + 2 + 3);

    UserSavedGame again = CloudSave::OfThisDevice();
    EXPECT_EQ(again.tournament_achievement, "0|0|0");
    // These follow from the device.
    again.mail = save.mail;
    // Copied over from the save, so the comparison leaves these fields out.
    again.modify_date = save.modify_date;
    again.tournament_achievement = save.tournament_achievement;
    again.segment_name = save.segment_name;
    // Comparing the JSON also covers fields that this test doesn't name, such as remove_ads.
    EXPECT_EQ(ToJson(again), ToJson(save));
}

// The former player was further, and has won and bought things.
TEST(CloudSave, LeavesTheFormerPlayersThingsBehind) {
    // The same save is restored over player 17 twice, once as that of player 18 and once as 17's
    // own. Progress from before survives only for the same player, while the level comes from the
    // save both times, though it may be lower.
    for (const bool isAnothers : {true, false}) {
        SCOPED_TRACE(isAnothers);
        TestStage stage;
        Prefs::NumItemTournament = 65;
        Prefs::StepCollectSideTournament = 3;
        Prefs::IsEndButterGarden = true;
        CUtils::LevelWhenMinigameDone = 700;
        Prefs::landmarkChapterVipPuzzle = 9;
        Prefs::CountShowRate = 9;
        TeamOutbox::Draft = "I think that";
        Prefs::isClaimDailyRewardNewDay = true;   // Paid today,
        CUtils::SetNoAds(true);                   // bought here,
        Prefs::IsAllowNotification = false;       // and set on this phone.
        // This is the id that the save's user_id is held against, so it has to be set before the
        // restore.
        RealtimeDBController::Player().user.id = "17";
        CloudSave::SyncDataFromServer(
            {.mail = "ann@example.com", .level_max = 52, .user_id = isAnothers ? "18" : "17"});
        EXPECT_EQ(Prefs::NumItemTournament.Get(), isAnothers ? 0 : 65);
        EXPECT_EQ(Prefs::StepCollectSideTournament.Get(), isAnothers ? 0 : 3);
        EXPECT_EQ(Prefs::IsEndButterGarden.Get(), !isAnothers);
        // "Not done yet" is -1 here and not 0, so wiping has to bring back the default of each
        // preference rather than a zero.
        EXPECT_EQ(CUtils::LevelWhenMinigameDone.Get(), isAnothers ? -1 : 700);
        EXPECT_EQ(Prefs::landmarkChapterVipPuzzle.Get(), isAnothers ? 0 : 9);
        EXPECT_EQ(Prefs::CountShowRate.Get(), isAnothers ? 0 : 9);
        EXPECT_EQ(TeamOutbox::Draft.Get().empty(), isAnothers);
        EXPECT_TRUE(Prefs::isClaimDailyRewardNewDay);
        EXPECT_TRUE(CUtils::IsAdsRemoved());
        EXPECT_FALSE(Prefs::IsAllowNotification);
        EXPECT_EQ(ConfigController::GetLevelMaxReached(), 52);
    }
}

TEST(CloudSave, HoldsOnlyForGoodWhatWasBoughtForGood) {
    ReadyAds ads;
    TestStage stage;
    CUtils::SetNoAds(true);   // A member, for a week.
    // SetNoAds alone must not get into the save: stored there, a week's membership would come back
    // as a lasting purchase. A restored remove_ads does get into the next save, as the end of this
    // test shows.
    EXPECT_FALSE(CloudSave::OfThisDevice().remove_ads);
    CUtils::SetNoAds(false);
    ConfigController::SetLevelMaxReached(52);
    ConfigController::CheckSetMaxLevel();
    // The banner must really be showing first, or the height of 0 after the restore would prove
    // nothing.
    ASSERT_TRUE(AdsController::ShowBanner());
    CloudSave::SyncDataFromServer(
        {.mail = "ann@example.com", .level_max = 52, .remove_ads = true, .user_id = "17"});
    EXPECT_EQ(AdsController::BannerHeight(), 0);
    EXPECT_TRUE(CloudSave::OfThisDevice().remove_ads);
}

using SharedPhone = TeamGame;

// Who has a saved game plays on elsewhere, or comes back.
TEST_F(SharedPhone, TakesOnlyThoseOutOfTheirTeamWhoNeverReturn) {
    // Asks through bob's side, so the answer doesn't come from what the shared phone remembers
    // about its own team.
    const auto isMember = [this](const std::string& player) {
        bool isThere = false;
        bob.teams.GetTeam(TeamId(),
                          [&](bool, const auto& team) { isThere = team->ExistUser(player); });
        stage.Frames(5);
        return isThere;
    };
    const auto restore = [this](const std::string& player) {
        CloudSave::SyncDataFromServer(
            {.mail = player + "@example.com", .level_max = 52, .user_id = player});
        stage.Frames(20);
    };
    // With an address, player 1 counts as somebody who has a saved game and can return. Signing
    // out and restoring player 18 therefore leaves the membership alone.
    Prefs::EmailUserLogin = "1@example.com";
    CloudSave::SignOut();
    stage.Frames(5);
    restore("18");
    EXPECT_TRUE(isMember("1"));
    // The save is older than the team.
    restore("1");
    // The restored save holds no team, so the membership has to be found again by the player's id.
    EXPECT_TRUE(Me().HasTeam() && Me().Team());
    EXPECT_EQ(Prefs::TeamId.Get(), TeamId());

    // Without an address nobody could get back to player 1, so this time the restore of player 18
    // takes that player out of the team.
    Prefs::EmailUserLogin.Delete();   // A new phone, on which somebody has just looked around.
    restore("18");
    EXPECT_FALSE(isMember("1"));
}

TEST(CloudSave, TakesNoDamagedOne) {
    const auto isTaken = [](const char* text) {
        return UserSavedGame::From(*Json::Parse(text)).has_value();
    };
    EXPECT_TRUE(isTaken(R"({"user_id":"1","level_max":3})"));
    // All of these parse as JSON, so it is From that refuses them: no object, no user_id, a
    // negative amount, a level that fits an int but is far too high, and a text in daily_data that
    // breaks off.
    for (const char* text : {"[]", "7", R"({"level_max":3})", R"({"user_id":"1","gold":-5})",
                             R"({"user_id":"1","level_max":2000000000})",
                             R"({"user_id":"1","daily_data":"{\"md\":"})"})
        EXPECT_FALSE(isTaken(text)) << text;
}

TEST(CloudSave, KnowsAddresses) {
    for (const char* mail : {"a@b.de", "ann.lee-3_x@mail.example.com"})
        EXPECT_TRUE(Mailer::IsAddress(mail)) << mail;
    // Refused are, among others, an ending of one letter, a plus sign, and an underscore after the
    // @, although one before it is accepted above.
    for (const char* mail : {"", "ann", "a@b", "a@b.c", "a+b@c.de", "a @b.de", "a@b_c.de", "@b.de"})
        EXPECT_FALSE(Mailer::IsAddress(mail)) << mail;
}

TEST(Leaderboard, WritesAndEstimatesRanks) {
    // Below ten thousand one decimal is kept and rounded: 1234 gives 1.2K, and 9.999 becomes 10K.
    // Above that the rest is cut off, so 12'999 gives 12K and not 13K.
    const std::pair<int, const char*> ranks[] = {
        {1, "1"},      {999, "999"},    {1000, "1K"},        {1234, "1.2K"},
        {9999, "10K"}, {12'999, "12K"}, {2'500'000, "2.5M"}, {0, "0K"}};
    for (const auto& [rank, text] : ranks)
        EXPECT_EQ(PlayerItem::FormatNumber(rank), text);
    LeaderboardModel players;
    players.data.assign(200, UserModel{.score = 500});
    EXPECT_EQ(LeaderBoardDialog::EstimatedRank(players, 100), 600);
    // More points than anybody listed still give the place right after the 200 players, not the
    // first. With an empty list the result is 1 whatever the score.
    EXPECT_EQ(LeaderBoardDialog::EstimatedRank(players, 700), 201);   // Has risen since.
    EXPECT_EQ(LeaderBoardDialog::EstimatedRank({}, 700), 1);
    EXPECT_EQ(LeaderBoardDialog::EstimatedRank({}, 20), 1);   // Nobody else is there.
}

TEST(Portraits, ShowTheFirstOneForWhatIsNotThere) {
    // A number without a picture, whether negative, in a gap or too high, falls back to avatar_0.
    // Which folder name is used depends on the number: 12 is an "avatar", 604 an "other".
    const std::pair<int, const char*> pictures[] = {{12, "avatars/avatar_12"},
                                                    {604, "avatars/other_604"},
                                                    {-2, "avatars/avatar_0"},
                                                    {45, "avatars/avatar_0"},
                                                    {205, "avatars/avatar_0"}};
    for (const auto& [avatar, picture] : pictures)
        EXPECT_EQ(LeaderBoardController::GetUserAvatar(avatar), picture);
}

TEST(LevelFunnel, KeepsOnlyTheFirstOfEach) {
    TestStage stage;
    LevelFunnel::Post(LevelFunnel::FIRST_HINT);
    EXPECT_EQ(CUtils::GetLevelFunnel(), "0-0-0-0");   // Only of new players.
    CUtils::SetNewUserFromV129();
    LevelFunnel::Post(LevelFunnel::FIRST_HINT);
    const std::string first = CUtils::GetLevelFunnel();
    // The exact ticks are compared, so the clock has to stand still between Post and this line.
    // The step below moves it on; a second entry would then show as a different number.
    EXPECT_EQ(first, Join("1-0-", Clock::UtcNow().ticks, "-0"));
    stage.Step(1);
    LevelFunnel::Post(LevelFunnel::FIRST_HINT);
    EXPECT_EQ(CUtils::GetLevelFunnel(), first);
    // 3725 seconds are 1 hour, 2 minutes and 5 seconds; the hours are filled up to six digits.
    EXPECT_EQ(UserProfile::FormatTime(3725), "000001:02:05");
}
