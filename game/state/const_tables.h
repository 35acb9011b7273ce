#pragma once

#include <chrono>
#include <string_view>

#include "engine/core/date_time.h"
#include "game/state/currency_kinds.h"

// Cross-promoted apps; the first is this game.
enum class GameID {
    PromoApp0,
    PromoApp1,
    PromoApp2,
    PromoApp3,
    PromoApp4,
    PromoApp5,
    PromoApp6,
    PromoApp7,
    PromoApp8,
    PromoApp9,
    PromoApp10,
    PromoApp11,
    PromoApp12,
};

// Lists and dates of the game's balance. Plain constants are in `const.h`.
namespace Const {

constexpr DateTime LocalTime(int year, unsigned month, unsigned day, int secondOfDay = 0) {
    std::chrono::sys_days date =
        std::chrono::year{year} / std::chrono::month{month} / std::chrono::day{day};
    return {DateTime::kUnixEpoch + date.time_since_epoch().count() * DateTime::kTicksPerDay +
            secondOfDay * DateTime::kTicksPerSecond};
}
inline constexpr int kLastSecond = 86'399;   // 23:59:59

// Local dates; each window includes both ends.
inline constexpr DateTime TIME_START_BLACK_FRIDAY_SALE = LocalTime(2026, 11, 23);
inline constexpr DateTime TIME_END_BLACK_FRIDAY_SALE = LocalTime(2026, 11, 30, kLastSecond);
inline constexpr DateTime TIME_START_CHRISTMAS_EVENT = LocalTime(2026, 12, 19);
inline constexpr DateTime TIME_END_CHRISTMAS_EVENT = LocalTime(2026, 12, 26, kLastSecond);
inline constexpr DateTime TIME_START_NEW_YEAR_EVENT = LocalTime(2026, 12, 30);
inline constexpr DateTime TIME_END_NEW_YEAR_EVENT = LocalTime(2027, 1, 7, kLastSecond);
inline constexpr DateTime TIME_START_REVIEW_STORE = LocalTime(2026, 12, 20);    // Decides nothing.
inline constexpr DateTime DATE_START_DAILY_CHALLENGE = LocalTime(2025, 1, 1);   // Puzzle 0.

enum class SpecialEventType { None, Christmas, NewYear };

// Highest ids of the backgrounds.
inline constexpr int MAX_BG = 865;
inline constexpr int MAX_VIP_BG = 90;

// Mini-games, spelling quiz and VIP packs.
inline constexpr int NumLevelsHasEventWordSpelling[] = {3, 8, 15};
inline constexpr int PROCESS_MINI_GAMES[] = {2, 3, 4};
inline constexpr int LEVEL_IN_PROCESS_MINI_GAMES[] = {2, 3, 4};
inline constexpr int TIME_ONE_GAME_MINI_GAMES[] = {20, 15, 15};
inline constexpr int STAR_CHANGE_RELOAD[] = {100, 50, 25};
inline constexpr float VALUE_SLIDES[] = {0,     0.66f, 2.4f,  3.12f, 3.8f,
                                         5.55f, 6.24f, 6.96f, 7.59f, 9};
inline constexpr int CURRENT_LANDMARK_ORIGIN_VIP_PUZZLE[] = {5, 15, 30, 50};
inline constexpr int GOLD_EARN_VIP_PUZZLE[] = {25, 50, 100, 150};

// Rewards.
struct Reward {
    int amount = 0;   // 0: none.
    VirtualCurrencyNameType kind = VirtualCurrencyNameType::COIN;
};
constexpr Reward Coins(int n) {
    return {n, VirtualCurrencyNameType::COIN};
}
constexpr Reward Bees(int n) {
    return {n, VirtualCurrencyNameType::BEE};
}
constexpr Reward Hints(int n) {
    return {n, VirtualCurrencyNameType::HINT};
}
constexpr Reward PickUps(int n) {
    return {n, VirtualCurrencyNameType::PICKUP};
}
constexpr Reward Flashes(int n) {
    return {n, VirtualCurrencyNameType::FLASH};
}
constexpr Reward Spins(int n) {
    return {n, VirtualCurrencyNameType::SPIN};
}

// Weekday events: what each step needs, and what it pays. Monday's last step pays nothing here.
struct EventStep {
    int target;
    Reward reward;
};
inline constexpr EventStep MONDAY_EVENT[] = {
    {3, Coins(25)}, {8, Bees(5)}, {12, Hints(1)}, {18, Coins(100)}, {22, Flashes(1)}, {10, {}},
};
inline constexpr EventStep TUESDAY_EVENT[] = {
    {5, Bees(5)},    {15, Coins(25)}, {25, Coins(50)},   {50, Bees(7)},
    {80, Coins(75)}, {100, Hints(1)}, {150, Coins(100)}, {200, Flashes(1)},
};
inline constexpr EventStep WEDNESDAY_EVENT[] = {
    {5, Bees(3)}, {10, Coins(25)}, {20, Bees(5)}, {30, Coins(50)}, {45, Coins(75)}, {60, Hints(1)},
};
inline constexpr EventStep THURSDAY_EVENT[] = {
    {10, Coins(25)}, {20, Bees(5)},  {40, Bees(7)},
    {50, Coins(50)}, {75, Hints(1)}, {100, Coins(100)},
};

// Gifts of the seasonal events, in order.
inline constexpr Reward REWARD_SPECIAL_EVENT[] = {
    Coins(25), Bees(3),   Coins(50), Bees(5),    Bees(7),
    Spins(1),  Coins(75), Hints(1),  PickUps(1), Flashes(1),
};

// Gifts of the daily puzzle: butterflies needed, and one or two rewards.
struct DailyGift {
    int target;
    Reward first;
    Reward second;
};
inline constexpr DailyGift REWARD_DAILY_CHALLENGE[] = {
    {20, Coins(100), {}},
    {40, Coins(100), Hints(1)},
    {80, Coins(200), {}},
    {160, Coins(200), Hints(1)},
};

// Tournament: coins by rank, first place first, and the rewards on the way.
inline constexpr int REWARD_TOURNAMENT[] = {1000, 650, 500, 400, 350, 200, 100};
inline constexpr EventStep REWARD_SIDE_EVENT_TOURNAMENT[] = {
    {5, Coins(50)},
    {15, Bees(10)},
    {40, Hints(1)},
    {60, Coins(100)},
};

// Options of the special sale.
inline constexpr Reward OptionSpecial[][2] = {
    {Bees(20), Hints(2)},   {Bees(15), Hints(3)},   {Hints(4), Bees(5)},
    {Hints(3), PickUps(1)}, {PickUps(2), Hints(1)},
};

// Coins in the piggy bank: at the start, when it is full, and added at each step.
struct PiggyBankData {
    int goldStart;
    int goldFull;
    int goldAddd;
};
inline constexpr PiggyBankData piggyBankData[] = {{0, 3000, 20}};   // One row a cycle.

// Cross-promoted games: picture of the install button, and title.
struct PromotedGame {
    GameID id;
    std::string_view link;
    std::string_view title;
};
inline constexpr PromotedGame GAME_PROMOTION[] = {
    {GameID::PromoApp1, "PromoApp1", "Orvella Words"},
    {GameID::PromoApp2, "PromoApp2", "Tindrel Letters"},
    {GameID::PromoApp4, "PromoApp4_and", "Quorrin Tiles"},
    {GameID::PromoApp6, "PromoApp6_AND", "Marvane Numbers"},
    {GameID::PromoApp7, "PromoApp7", "Ulmira Pictures"},
    {GameID::PromoApp8, "PromoApp8", "Fennoquiz"},
    {GameID::PromoApp9, "PromoApp9", "Brellock"},
};

}   // namespace Const
