/*
 * Turns a stored record into a save after checking it, and counts the daily puzzles solved in one.
 */
#include "game/online/saves/user_saved_game.h"

#include "game/daily/daily_challenge_data.h"

std::optional<UserSavedGame> UserSavedGame::From(const Json& record) {
    constexpr int kMost = 1'000'000'000;
    UserSavedGame save;
    if (!record.Read(save) || save.user_id.empty()) return std::nullopt;
    // The rank may be -1, so it is tested one higher: -1 becomes 0 and passes, -2 becomes -1 and
    // is refused.
    for (int value :
         {save.level_max, save.level_daily_max, save.gold, save.score, save.level_max_vip,
          save.avatar, save.daily_streak, save.gifts, save.hint, save.pick_up, save.bee,
          save.rocket, save.spin, save.level_point_done, save.total_inter_view,
          save.total_reward_view, save.highestRankTournament + 1})
        if (value < 0 || value > kMost) return std::nullopt;
    if (!save.daily_data.empty() && !DailyChallengeData::IsText(save.daily_data))
        return std::nullopt;
    return save;
}

int UserSavedGame::DaysSolved() const {
    // Daily data that can't be read counts as 0 days.
    const auto days = DailyChallengeData::Read(daily_data);
    return days ? days->GetTotalLevelCompleted() : 0;
}
