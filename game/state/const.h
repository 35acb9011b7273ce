/*
 * Holds the balance numbers as compile-time constants, so none of them changes while the game
 * runs, and a new value needs a rebuild of the code that includes it. The level totals are taken
 * from the tables of level content instead of being typed again. Some arrays belong together by
 * position and have to be edited as pairs. Only the web links are functions, because their
 * settings are known at run time.
 */
#pragma once

#include <string>
#include <string_view>

#include "game/state/level_content.h"

// Constants of the game's balance, each read by the feature that it decides about. Lists and dates
// are in `const_tables.h`.
namespace Const {

// Scenes.
inline constexpr int INDEX_SCENE_LOADING = 0;
// The numbers run from 0 to 7 without a gap or a repeat, so a new scene can take 8 and leave these
// as they are.
inline constexpr int INDEX_SCENE_HOME = 1;
inline constexpr int INDEX_SCENE_MAIN = 2;
inline constexpr int INDEX_SCENE_SELECT_LEVEL = 3;
inline constexpr int INDEX_SCENE_DAILY = 4;
inline constexpr int INDEX_SCENE_MINI_GAME = 5;
inline constexpr int INDEX_SCENE_MAIN_VIP_PUZZLE = 6;
inline constexpr int INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE = 7;

// Coin costs and coin rewards.
inline constexpr int HINT_COST = 100;
// The 200 coins that a balance starts with cover this price exactly: DebitBalance refuses only a
// balance below the cost, so 200 - 200 leaves 0. Two payments of HINT_COST use them up as well,
// while a price of 300 is refused until more is earned.
inline constexpr int GOLD_USE_TARGET_COST = 200;
inline constexpr int GOLD_USE_ROCKET_COST = 300;
inline constexpr int GOLD_EXTRA_WORD = 25;
// The same 25 as GOLD_EXTRA_WORD, REWARD_SHOP_GOLD and GOLD_END_CHAPTER, but each is a literal of
// its own: changing one leaves the other three.
inline constexpr int REWARD_VIDEO = 25;
inline constexpr int REWARD_SHOP_GOLD = 25;
inline constexpr int REWARD_ADS_IN_GAME = 40;
inline constexpr int GOLD_ONE_STAR = 1;
inline constexpr int GOLD_ONE_STAR_DAILY = 2;
inline constexpr int GOLD_END_CHAPTER = 25;
inline constexpr int GOLD_REWARD_WORD_SPELLING = 5;
inline constexpr int GOLD_REWARD_BUTTER_GARDEN = 500;
inline constexpr int GoldSpecialSaleX2 = 2500;
inline constexpr int GoldSpecialSaleX3 = 4000;

// Bees.
inline constexpr int BEE_NUM_IN_LEVEL = 3;
inline constexpr int BEE_REWARD = 5;
inline constexpr int BEE_REWARD_FIRST = 12;
inline constexpr int BEE_REWARD_END_LEVEL = 3;

// Level thresholds.
inline constexpr int LEVEL_START__SHOW_BANNER = 2;
// The thresholds rise from 2 to 81, down to LEVEL_START_VIP_PUZZLE, with LEVEL_LOOP_SQUIRREL as
// the one value out of order.
inline constexpr int LEVEL_UNLOCK_REWARD_INGAME = 5;
inline constexpr int LEVEL_UNLOCK_BLACK_FRIDAY = 8;
inline constexpr int LEVEL_UNLOCK_DAILY_PUZZLE = 12;
inline constexpr int LEVEL_ENABLE_REWARD_END_LEVEL = 13;
inline constexpr int LEVEL_UNLOCK_SPIN = 15;
inline constexpr int LEVEL_START_BEE = 20;
inline constexpr int LevelShowBrainMaster = 21;
inline constexpr int LEVEL_UNLOCK_QUEST = 26;
inline constexpr int LEVEL_UNLOCK_PICKUP_NEW = 30;
inline constexpr int LEVEL_START_SQUIRREL = 31;
inline constexpr int LEVEL_LOOP_SQUIRREL = 10;
inline constexpr int PIGGY_BANK_LEVEL_START_EVENT = 41;
inline constexpr int LEVEL_UNLOCK_TEAM = 45;
// This and the next two are all 50 but not linked, so each feature can move to another level
// alone.
inline constexpr int LEVEL_UNLOCK_POWUP = 50;
inline constexpr int LEVEL_OPEN_MINIGAME = 50;
inline constexpr int LEVEL_OPEN_QUAD_CHAPTER_REWARD = 50;
inline constexpr int LEVEL_START_VIP_PUZZLE = 81;
inline constexpr int LEVEL_SHOW_EDIT_PROFILE_BTN = 1;
// Equals the number of gifts in REWARD_SPECIAL_EVENT of `const_tables.h`, which is ten; the
// compiler doesn't tie the two together.
inline constexpr int LEVEL_NEED_TO_FINISH_SPECIAL_EVENT = 10;
inline constexpr int RANK_HAS_REWARD = 50;

// Offer and prompt timing.
inline constexpr int TIME_NEXT_SHOW_DAILY = 1;
inline constexpr int TIME_NEXT_SHOW_COMBACK = 2;
inline constexpr int LEVEL_START_SALE_DOUBLE = 20;
// A plain int carries no unit, so this 24 and the 1 of TIME_END_SALE_REMOVE_ADS can't be compared
// by value alone; the code that reads each one settles its unit.
inline constexpr int TIME_END_SALE_DOUBLE = 24;
inline constexpr int TIME_NEXT_SALE_DOUBLE = 2;
inline constexpr int LEVEL_START_SALE_SPECIAL = 20;
inline constexpr int LEVEL_START_SALE_REMOVE_ADS = 11;
inline constexpr int TIME_END_SALE_REMOVE_ADS = 1;
inline constexpr int TIME_NEXT_SALE_REMOVE_ADS = 2;
inline constexpr int TIME_END_SALE_BIGEST = 10;
inline constexpr int PIGGY_BANK_TIME_END = 3;
inline constexpr int STEP_LEVEL_SHOW_PIGGYBANK_FULL = 5;
inline constexpr int NumItemBlackFree = 4;
inline constexpr int NumItemBlackBuy = 10;

// Achievement rewards.
inline constexpr int ACHIVEMENT_SCORE_ITEM_FEEDBACK = 100;
inline constexpr int ACHIEVEMENT_NOTIFICATION = 25;

// Mini-games, spelling quiz and level totals.
inline constexpr int ORIGIN_NUM_CHANGE_MINIGAME = 3;
inline constexpr int DAY_MINIGAME = 2;
inline constexpr int TOTAL_WORDSPELLING_LEVELS = 94;
inline constexpr int TOTAL_LEVEL_DAILY_EN = kDailyLevels[0].levels;
// Row 1 stands for the languages other than English. Rows are read at compile time, so a table
// without this row stops the build instead of giving a wrong total.
inline constexpr int TOTAL_LEVEL_DAILY_OTHER = kDailyLevels[1].levels;
// English only; ConfigController::TotalLevelMain() is the count for the language in use.
inline constexpr int TotalLevelEn = kMainLevels[0].levels;

// Butterfly garden.
inline constexpr int NUM_GARDENS = 7;
inline constexpr int NUM_BUTTERFLIES_GARDEN = 36;
// The 36 butterflies of a garden are four times these 9 types, but both are literals, so a change
// to one doesn't carry over to the other.
inline constexpr int NUM_BUTTERFLIES_TYPE = 9;
inline constexpr int NUM_COCOON_BUTTERFLIES_GARDEN = 20;
inline constexpr int TIME_HARVEST_BUTTERFLY_CALMNESS = 30;
inline constexpr int TIME_HARVEST_BUTTERFLY_WORD = 120;
inline constexpr int MAX_BUTTERFLY_CALMNESS = 100;
inline constexpr int MAX_BUTTERFLY_WORD = 20;

// Events. Weekdays count from 0, Sunday.
inline constexpr int INDEX_DAY_INWEEK_START_MONDAY_EVENT = 1;
// The four indexes match MONDAY_EVENT to THURSDAY_EVENT in `const_tables.h`; Friday to Sunday (5,
// 6 and 0) have none here.
inline constexpr int INDEX_DAY_INWEEK_START_TUESDAY_EVENT = 2;
inline constexpr int INDEX_DAY_INWEEK_START_WEDNESDAY_EVENT = 3;
inline constexpr int INDEX_DAY_INWEEK_START_THURSDAY_EVENT = 4;
// The three ids follow the order of the date windows in `const_tables.h`: Black Friday, Christmas,
// New Year.
inline constexpr int ID_AVATAR_BLACK_FRIDAY = 603;
inline constexpr int ID_AVATAR_CHRISTMAS_EVENT = 604;
inline constexpr int ID_AVATAR_NEW_YEAR_EVENT = 605;

// Pacing action names.
inline constexpr std::string_view ACTION_INTERSTITAL = "show_ads";
inline constexpr std::string_view ACTION_REWARD = "show_reward";
// Begins with the whole of ACTION_INTERSTITAL, so the names must be compared in full; a test for
// the prefix "show_ads" would take both for one action.
inline constexpr std::string_view ACTION_INTERSTITAL_DELAY = "show_ads_delay";

// Contents of the shop's packs.
struct Pack {
    // Designated initializers must follow the order of declaration, so moving a field breaks the
    // build of the packs below.
    int gold;
    int hint;
    int pickUp;
    int flash;
    int bee;
};
inline constexpr Pack IAP_PACK1{.gold = 160, .hint = 1, .pickUp = 1, .flash = 1, .bee = 0};
inline constexpr Pack IAP_PACK2{.gold = 1500, .hint = 1, .pickUp = 1, .flash = 1, .bee = 10};
inline constexpr Pack IAP_PACK3{.gold = 3000, .hint = 3, .pickUp = 3, .flash = 3, .bee = 30};
inline constexpr Pack IAP_PACK4{.gold = 4680, .hint = 7, .pickUp = 7, .flash = 7, .bee = 0};
inline constexpr Pack IAP_PACK5{.gold = 6000, .hint = 10, .pickUp = 10, .flash = 10, .bee = 50};
// IAP_DEAL_2 holds more of every item than this one, 40000 coins against 30000 for a start. Flash
// is 30 here while hint and pickUp are 50.
inline constexpr Pack IAP_BIGEST{.gold = 30000, .hint = 50, .pickUp = 50, .flash = 30, .bee = 50};
inline constexpr Pack IAP_DEAL_1{.gold = 2000, .hint = 5, .pickUp = 5, .flash = 5, .bee = 5};
inline constexpr Pack IAP_DEAL_2{
    .gold = 40000, .hint = 100, .pickUp = 100, .flash = 100, .bee = 100};

// Coins and bees sold alone, from the smallest on, and the "more" that their labels promise, in
// percent.
inline constexpr int IAP_LV[] = {300, 1650, 3600, 7800, 30000};
// Belongs to IAP_LV by position: index 1 pairs 1650 coins with 10 percent. Both need the same
// length and order, which the compiler doesn't check.
inline constexpr int IAP_MORE_LV[] = {0, 10, 15, 25, 100};
// Doesn't rise like the list above: the peak of 80 is at index 3, so sorting it would give the
// percentages to other packs.
inline constexpr int IAP_MORE_PACK[] = {15, 15, 25, 80, 50};
inline constexpr int IAP_BEE_PACK[] = {12, 30, 100, 220};
// Paired with IAP_BEE_PACK by position: index 2 is 100 bees with 50 percent more.
inline constexpr int IAP_BEE_MORE_PACK[] = {0, 20, 50, 100};

// Other sales, in coins or spins.
inline constexpr int IAP_BASE_GOLD_SALE = 600;
inline constexpr int IAP_REMOVE_ADS_SALE_GOLD = 600;
inline constexpr int NUM_SPIN_BUY_IAP = 10;
inline constexpr int NUM_SALE_SPIN_BUY_IAP = 20;
inline constexpr int NUM_SPIN_VIP = 2;

// Given, but they decide nothing: what they stood for isn't offered, or its own table says more.
inline constexpr int GOLD_SHARE_FIRST_IN_DAY = 20;
inline constexpr int REWARD_WELL_COME_GIFT = 120;
inline constexpr int GOLD_END_CHAPTER_L1 = 5;
inline constexpr int GOLD_END_CHAPTER_L2 = 5;
inline constexpr int GOLD_END_CHAPTER_L3 = 5;
inline constexpr int IAP_SUPER_GOLD = 2000;
inline constexpr int IAP_BASE_SPECIAL_SALE = 660;
inline constexpr int LevelStartEventDaisy = 11;
inline constexpr int LEVEL_SHOW_GUILDE_QUEST = 24;
inline constexpr int LEVEL_UNLOCK_PICKUP_OLD = 30;
inline constexpr int LEVEL_OPEN_MINIGAME_TEST = 50;
inline constexpr int LEVEL_START_SALE_STATER_KIT = 12;
inline constexpr int TIME_END_SALE_STATER_KIT = 12;
inline constexpr int TIME_NEXT_SALE_STARTER_KIT = 1;
inline constexpr int LEVEL_SUPER_SALE_SPLIT = 150;
inline constexpr int LEVEL_START_BIGEST_SALE = 200;
inline constexpr int PIGGY_BANK_DISTANCE_LEVEL = 200;
inline constexpr std::string_view TITLE_SALE_EVENT_X2 = "HAPPY BIG DADDY'S DAY!";
inline constexpr std::string_view TITLE_SALE_EVENT_X3 = "HAPPY BIG DADDY'S DAY!";
inline constexpr int ACHIEVEMENT_WATCH_VIDEO = 25;
inline constexpr int ACHIEVEMENT_USE_HINT = 2;
inline constexpr int ACHIEVEMENT_USE_SPIN = 20;
inline constexpr int ACHIEVEMENT_PURCHASE = 300;
inline constexpr int ACHIEVEMENT_ALLOW_TRACKING = 50;
inline constexpr int ACHIEVEMENT_PROMOTION = 150;
inline constexpr int TOTAL_MINI_GAME_LEVEL = 1450;
inline constexpr int NUM_GIFT_BOX_SPECIAL_EVENT = 5;
inline constexpr bool IS_TEST_EVENT = false;

// Web pages, by the settings of `platform/settings.h`; empty when not set.
std::string POLICY_LINK();
// Returned by value, so the caller owns the text and may keep it.
std::string TERM_OF_SERVICE_LINK();
std::string LINK_GAME_ANDROID();
std::string LINK_GAME_IOS();   // Nobody opens it: the game asks for the other store only.

}   // namespace Const
