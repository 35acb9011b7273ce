#pragma once

#include <string>

#include "engine/store/json.h"

// A whole game as it is saved under the player's mail address.
struct UserSavedGame {
    std::string mail;
    int level_max = 0;   // The furthest levels, counted from 0.
    int level_daily_max = 0;
    std::string modify_date;   // "24/12/2026", "4/7/2026"
    int gold = 0;
    bool remove_ads = false;
    int score = 0;
    int level_max_vip = 0;
    std::string user_id;
    int avatar = 0;
    std::string name;
    std::string team_id;
    int daily_streak = 0;
    int gifts = 0;
    std::string magic_key;                // "4|2|1": bronze, silver, gold.
    std::string tournament_achievement;   // The same for first, second and third places.
    std::string garden_data;              // As the garden stores it.
    int hint = 0;
    int pick_up = 0;
    int bee = 0;
    int rocket = 0;
    int spin = 0;
    int level_point_done = 0;
    std::string segment_name;
    int total_inter_view = 0;
    int total_reward_view = 0;
    std::string daily_data;   // As the daily puzzle stores it.
    int highestRankTournament = -1;
    std::string timeUnlockRank;
    std::string weekday_avatar;
    std::string tournament_avatar;
    std::string tournament_weeks;   // As `TournamentController::WeeksToSave` has it.
    JSON_FIELDS(mail, level_max, level_daily_max, modify_date, gold, remove_ads, score,
                level_max_vip, user_id, avatar, name, team_id, daily_streak, gifts, magic_key,
                tournament_achievement, garden_data, hint, pick_up, bee, rocket, spin,
                level_point_done, segment_name, total_inter_view, total_reward_view, daily_data,
                highestRankTournament, timeUnlockRank, weekday_avatar, tournament_avatar,
                tournament_weeks)

    // None when a value can't be one of a game: a save is taken whole or not at all.
    static std::optional<UserSavedGame> From(const Json& record);
    int DaysSolved() const;   // Daily puzzles.
};
