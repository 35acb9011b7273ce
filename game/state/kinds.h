#pragma once

// Kinds that all parts of the game speak of. Numbers and names are stored and reported, so members
// keep both.

enum class PlayMode { MAIN, DAILY, MINIGAME, MULTIPLAYER, VIP_PUZZLE };

// What a rewarded video pays.
enum class VideoRewardType {
    IN_GAME,
    SPIN,
    DAILY_REWARD,
    COME_BACK,
    END_LEVEL,
    END_CHAPTER,
    EXTRA_WORD,
    WATCH_VIDEO,
    WIN_DAILY_CHALLENGER,
    MULTI_STREAT,
    DOUBLE_REWARD_STREAK,
    QUEST,
    ACORNMASTER,
    WATCH_VIDEO_X2,
    LOSE_MINI_GAME,
    CANDY,
    CELL_HINT_REWARD,
    REWARD_VIP_RECLAIM,
    REPLAY_DAILY,
};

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

enum class QuestEventDaily {
    PassLevel,
    PassLevelDaily,
    PassLevelVip,
    WatchAds,
    FindWords,
    FindExtraWords,
    CollectCalmness,
    CollectKey,
    SpendTime,
    ScratchTicket,
    Purchase,
};

// Events as reports name them.
enum class EventName { CANDY, MONDAY, TUESDAY, WEDNESDAY, THURSDAY, SPECIAL, DAISY };

// The key that a butterfly carries: bronze, silver, gold.
enum class TYPE_BUTTERFLY { ORANGE_BTF, YELLOW_BTF, VIOLET_BTF };

// What a collect event pays.
enum class RewardEventType { BUTTERFLY, BUTTERFLY_GOLD, SAFARI_COLLECTION };

enum class ABTestGroup { NONE = -1, A, B };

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
