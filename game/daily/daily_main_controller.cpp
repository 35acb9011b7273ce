/*
 * Runs the puzzle of a single day, from finding its level to going back to the calendar.
 * `OnCreate` copies the chosen day and works out the level, and `OnStart` loads it, notes the
 * visit and hands the board's counts to the butterfly counter. From then on the copy in `day` is
 * what counts, and `LoadCalendar` writes it back for the home screen.
 */
#include "game/daily/daily_main_controller.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "game/daily/butterfly_guide.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/daily/daily_ui_process.h"
#include "game/daily/daily_word_region.h"
#include "game/locale/language_control.h"
#include "game/monetization/ads/cutils_ads.h"
#include "game/online/realtime_db_controller.h"
#include "game/play/levels/game_level_loader.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/ui/sound.h"

SCENE_CLASS(DailyMainController, PlayController, board)

namespace {

constexpr Log kLog{"Daily"};
constexpr float kPetalsFall = 1;   // Seconds.

// Where the calendar begins in each folder of levels.
constexpr int kFirstEnglish = 2300;
constexpr int kFirstOther = 430;

}   // namespace

int DailyMainController::LevelOf(DateTime date) {
    // The remainder starts the folder again after its last level, so later days repeat earlier
    // ones. In English, day 10 is level 2310 as long as the total is larger.
    const int day = DailyChallengeController::GetDateIndex(date);
    return LanguageControl::instance.idLanguage == 0
               ? (day + kFirstEnglish) % Const::TOTAL_LEVEL_DAILY_EN
               : (day + kFirstOther) % Const::TOTAL_LEVEL_DAILY_OTHER;
}

void DailyMainController::LoadCalendar() const {
    // The shared choice may have moved since this day was opened, and the calendar picks its month
    // by it.
    DailyChallengeController::IndexDayClick = day;
    CUtils::LoadSceneShowDialog(Const::INDEX_SCENE_HOME, DialogType::DailyChallenge);
}

void DailyMainController::OnCreate() {
    PlayController::OnCreate();
    instance = this;
    // Must come before `LevelOf`. The level is fixed here for the language of this moment.
    day = DailyChallengeController::IndexDayClick;
    level = LevelOf(day);
}

void DailyMainController::OnStart() {
    PlayController::OnStart();
    // It counts for today once that has begun, which home may not have noticed yet.
    if (day == Clock::Now().Date()) DialogControllerNew::instance->CheckComeBackReady();
    OnStartGame();
    const auto puzzle = GameLevelLoader::LoadDaily(0, 0, level);
    if (!puzzle) {
        kLog.Error("Daily level ", level, " could not be loaded");
        // Leaves before `NoteVisit`, so a puzzle that didn't load isn't stored as a visit.
        return CUtils::LoadScene(Const::INDEX_SCENE_HOME);
    }
    NoteVisit();
    Play(*puzzle);
    // Reads the board's model, so it follows `Play`.
    DailyUIProcess::instance->Begin(board->ItemCollected(),
                                    static_cast<int>(board->Model().answers.size()));
}

int DailyMainController::ReportedLevel() const {
    return DailyChallengeController::GetDateIndex(day) + 1;
}

void DailyMainController::NoteVisit() const {
    auto& days = *DailyChallengeController::instance;
    DailyChallengeDayData data = days.GetDayData(day);
    // Adds nothing when the puzzle is played on its own day. `data` is a copy and has to be set
    // again to count.
    data.AddRetry(Clock::Now());
    days.SetDayData(data);
}

Routine DailyMainController::BeginLevel() {
    co_await PlayController::BeginLevel();
    co_await Quiet();
    Get<ButterflyGuide>()->Begin();
}

// The day is stored as solved when this begins.
Routine DailyMainController::EndLevel() {
    co_await Seconds(board->Rules().levelEndDelay);   // The full board is seen once more.
    Sound::Play(Sound::Others::Win);
    co_await HideBoard();
    co_await Seconds(kPetalsFall);
    StartAd(CUtils::kEndLevelAd);
    co_await AdClosed();
    RealtimeDBController::CheckGameDataHasBeenInServer();
    OnBackClick();
}

void DailyMainController::LeaveForHome(std::function<void(float)> left) {
    // After a win only the UI fades, and the caller is told at once to allow half a second;
    // otherwise the base class sees to leaving.
    if (!IsWin()) return PlayController::LeaveForHome(std::move(left));
    FadeUI();
    left(0.5f);
}
