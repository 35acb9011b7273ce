#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/signal.h"
#include "game/state/level_content.h"

enum class PlayMode;
enum class TypeReward;
enum class VideoRewardType;

enum class ABTestGroup { NONE = -1, A, B };

// What holds for this run of the game: the play mode, the pending rewarded video, markers of
// prompts, test switches; and the arithmetic of levels and scores.
class ConfigController {
public:
    static ConfigController instance;
    static void Start();   // Runs with the program, and finds out a new player.

    PlayMode playMode{};   // Of the board that was entered last; at home the main levels.

    // The rewarded video that was asked for last.
    VideoRewardType videoRewardType{};
    std::map<std::string, int> videoRewardValue;   // Reward name and amount.

    std::vector<std::string> listWordPass;   // Words of the tapped board cell.
    bool isShowDicByClickCell = false;

    bool isNewUser = false;   // The very first run of this install.

    // Test switches.
    bool finalTestMode = false;
    bool devTestMode = false;
    bool cheatDaily = false;
    bool passCodeDone = false;
    bool isShowFPS = false;
    bool autoPlay = false;

    // Prompts shown or pending.
    bool IsFeedBackByRate = false;
    int NumberStarRate = 0;
    int levelShowInterEndLevel = 0;   // The last one that ended with an ad.
    bool FirstShowInter = false;
    bool backHomeFromWin = false;
    bool isShowIntroPiggyBank = false;
    bool autoOpenSpinStartMain = false;
    bool isUserSyncData = false;

    // Given, but they decide nothing: nobody asks for them.
    int numLevelPassThisSession = 0;
    int levelShowInter = 0;
    int levelShowRateLate = 0;
    bool isShowdailyReward = false;
    bool hasVipRewardReClaim = false;
    bool loginAndPlay = false;
    bool showBackUpData = false;
    bool hasShowATT = false;
    bool showATTNewDay = false;
    bool hasRewardATT = false;
    bool isWinPuzzle = false;
    bool IsWinPuzzle() const;   // Logs it, too.
    int stateEventPicture = 0;
    Color colorLineDraw = Color::Hex(0xFFFFFF);
    const std::string& SessionId();   // Six letters or digits.
    void SetSessionId(std::string id) { sessionId_ = std::move(id); }
    static std::string RandomID();
    static int SubWordMax();
    static constexpr int WordMaxVip = 29;
    static constexpr int SubWordMaxVip = 14;
    static constexpr int LevelMaxVip = 9;

    // Last positions and level counts of the current language.
    static int WordMax();
    static int LevelMax() { return 9; }
    static int TotalLevelMain();
    static constexpr int TotalLevelInGameVipPuzzle = kPackLevels.levels;

    // Flat indexes of the stored positions: world x 150 + chapter x 10 + level.
    static int GetLevelCurrent();
    static int GetLevelCurrent(int world, int subWorld, int level);
    static int GetLevelMaxReached();
    static void SetLevelMaxReached(int index);
    static void SetLevelDailyMaxReached(int index);
    static int GetLevelCurrentTrivia();
    static int GetLevelCurrentVip();
    static int GetLevelMaxReachedVip();
    static void SetLevelMaxReachedVip(int index);
    static bool IsOutOfMainLevel();
    static void CheckSetMaxLevel();   // Goes on with the newest level that the language has.

    static int HandleScoreUser();   // Points for all levels up to the newest one.
    static void InitScoreUserUpdate();

    static void SetABGroup();
    static void SetNoneABTestGroup();

    // -1, 0 or 1 as `first` is older than, equal to or newer than `second`; -2 when one of them is
    // no version of three or four numbers.
    static int CompareVersion(std::string_view first, std::string_view second);
    static void CheckUpdateNewLevel();

    static void InitLanguage();
    static void DetectLanguageNewUser();   // The device's, until the player has chosen.

    // Names for analytics.
    static std::string GetNameTypeReward(TypeReward reward);
    static std::vector<std::string> GetNameTypeReward(const std::map<std::string, int>& rewards);
    static std::string GetNameTypeRewardInCell() { return "reveal_letter"; }
    static std::string GetNameTypeRewardMiniGame() { return "extra_life"; }

    static inline Signal<int> onLanguage;          // The language to show: 0 en, 1 fr, 2 de.
    static inline Signal<ABTestGroup> onABGroup;   // Assigned at the first start.

private:
    std::string sessionId_;
};

inline ConfigController ConfigController::instance;
