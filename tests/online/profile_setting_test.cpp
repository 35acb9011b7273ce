/*
 * Opens the profile dialog for a player with one event avatar and one tournament avatar, and
 * checks which avatars it offers.
 */
#include <gtest/gtest.h>

#include "game/online/profile/avatar_item.h"
#include "game/online/profile/profile_setting_dialog.h"
#include "game/state/prefs_online.h"
#include "tests/test_stage.h"

TEST(ProfileSetting, OffersPortraitsWonInTournamentsFirstThenThoseOfEvents) {
    TestStage stage;
    Prefs::WeekdayEventAvatarCollected = "[604]";
    Prefs::IdAvatarTournament = "2";
    auto& dialog = stage.Open<ProfileSettingDialog>("profile_setting_dialog");
    stage.Frames(2);
    std::vector<int> ids;
    for (const auto& avatar : dialog.avatarParentScrollView->GetInChildren<AvatarItem>())
        ids.push_back(avatar->Id());
    ASSERT_EQ(ids.size(), 42u);
    // Here 604 is the event's, so the 42 before it comes from tournament avatar 2.
    EXPECT_EQ(std::vector(ids.begin(), ids.begin() + 3), (std::vector{42, 604, 0}));
}
