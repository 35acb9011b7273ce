#pragma once

// Numbers and names are stored and reported, so members keep both.

enum class VirtualCurrencyNameType { COIN, SPIN, HINT, PICKUP, FLASH, BEE };

// How a value was come by.
enum class VirtualCurrencyValueType { FREE, IAP, REWARDED_AD, GAME };

// Where a grant comes from.
enum class VirtualCurrencyFrom {
    NONE,
    MINIGAME,
    END_LEVEL,
    END_CHAPTER,
    CHESTNUT,
    EXTRA_WORD,
    QUEST,
    AD_FOR_ENDLESS_RW,
    DAILY_GIFT,
    COMEBACK_GIFT,
    SPIN_WHEEL,
    AD_FOR_SPIN,
    SHOP_COIN,
    TRIVIA,
    PURCHASE,
    GUIDE,
    DAILY_SPIN,
    AD_FOR_SHOP_COIN,
    WELCOME_GIFT,
    COUNTDOWN,
    DAILY_PUZZLE,
    VIP_PUZZLE,
    EVENT_FOUR_LEAF,
    EVENT_GARDEN_BUTTERFY,
    EVENT_SWEETS_PARTY,
    FIRST_OPEN,
    COIN_IN_CELL,
    COIN_BEE,
    SQUIRREL,
    AD_FOR_DAILY_GIFT,
    ATT,
    AD_FOR_COIN,
    EVENT_COMPLETED,
    HELP_TEAMMATE,
    DAISY_GARDEN,
    BRAIN_MASTER,
    UPGRADED,
    QUICK_BREAK,
    BLACK_FRIDAY,
};

// What coins are spent on.
enum class ItemName { SPIN, HINT, PICK_UP, FLASH, OTHER, BEE, OPEN_GIFT };

enum class TypeReward {
    HINT,
    HINT_ACORN,
    GOLD,
    PICK_UP,
    PICK_UP_ACORN,
    FLASH,
    FLASH_ACORN,
    BEE,
    SPIN,
};
