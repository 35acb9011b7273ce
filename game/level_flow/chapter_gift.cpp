/*
 * Works out a chapter's gift whenever a level is solved and leaves it in the static fields
 * isTriple, coins and ticket. Coins are owed only when the newest level ends a chapter and isn't
 * the last of all.
 */
#include "game/level_flow/chapter_gift.h"

#include "engine/core/clock.h"
#include "game/locale/data_multi_language.h"
#include "game/play/solved_level.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_quests.h"

namespace {

// Exists for its initialisation, which connects the listener at program start.
[[maybe_unused]] const int kListening =
    SolvedLevel::onAdvanced.Connect([](Position level, bool newest) {
        ChapterGift::isTriple = ChapterGift::IsEventEquaChapterReward();
        ChapterGift::coins = (ChapterGift::isTriple ? 3 : 1) * Const::GOLD_END_CHAPTER;
        // Reset on each advance, so the ticket of an earlier chapter doesn't linger when nothing
        // is owed now.
        ChapterGift::ticket = 0;
        // The last one of all can be solved again and again, and no panel shows its gift.
        const bool isLast = level.Index() + 1 >= ConfigController::TotalLevelMain();
        if (!newest || isLast || !ChapterGift::EndsWith(level)) return;
        ChapterGift::ticket = CurrencyController::Owe(
            {.amount = ChapterGift::coins, .from = VirtualCurrencyFrom::END_CHAPTER});
    });

}   // namespace

bool ChapterGift::EndsWith(Position level) {
    return Place(level) == Size(level);
}

std::string ChapterGift::Range(int first, int count) {
    // The first index counts from 0: first 20 and count 20 give "21 - 40".
    return Join(DataMultiLanguage::Get("sellectLevel_text_Levels"), " ", first + 1, " - ",
                first + count);
}

bool ChapterGift::IsEventEquaChapterReward() {
    if (ConfigController::GetLevelMaxReached() + 1 < Const::LEVEL_OPEN_QUAD_CHAPTER_REWARD)
        return false;
    int day = Clock::Now().DayOfWeek();
    bool weekend = day == 0 || day == 6;
    // Cleared on weekdays, so the mark is unset again when the next weekend begins.
    if (!weekend) CUtils::SetIsShowedQuadChapterReward(false);
    return weekend;
}
