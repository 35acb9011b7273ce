#pragma once

// Numbers and names are stored and reported, so members keep both.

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
