/*
 * Turns the highest level reached into a count of spelling quizzes, capped at the total, and
 * stores it.
 */
#include "game/state/data_backup_ios.h"

#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/prefs_modes.h"

void DataBackupIOS::ResetWordSpellingProgress(int levelMaxReached) {
    auto& thresholds = Const::NumLevelsHasEventWordSpelling;
    int quizzes = levelMaxReached >= thresholds[0] ? 3 : 0;
    quizzes += levelMaxReached >= thresholds[1];
    quizzes += levelMaxReached >= thresholds[2];
    // One quiz at level 25 and one more every ten levels: 47 adds 22 / 10 + 1 = 3.
    if (levelMaxReached >= 25) quizzes += (levelMaxReached - 25) / 10 + 1;
    Prefs::CurrentWordSpellingLevel = std::min(quizzes, Const::TOTAL_WORDSPELLING_LEVELS);
    Prefs::NumBerPassNotCollectMiniGame = 0;
}
