/*
 * Plays one trivia question per scene. OnStart() draws a question and prepares its clock, which
 * BeginLevel() starts once the board is in. Then either the board fills, and CountAnswer() settles
 * whether EndLevel() reloads the scene or ends the run, or the clock runs out, and LoseQuestion()
 * offers to go on or gives up.
 */
#include "game/trivia/trivia_main_controller.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/cutils_ads.h"
#include "game/play/text_preview.h"
#include "game/play/wheel/drawer_base.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/trivia/mini_game_controller.h"
#include "game/trivia/mini_game_event.h"
#include "game/trivia/question_note.h"
#include "game/trivia/trivia_word_region.h"
#include "game/ui/sound.h"

SCENE_CLASS(TriviaMainController, PlayController, board, items)

namespace {

constexpr Log kLog{"Trivia"};
constexpr float kNoteLeaves = 0.4f;   // Seconds, as is the next one.
constexpr float kAnswerRead = 2.2f;

}   // namespace

void TriviaMainController::OnCreate() {
    PlayController::OnCreate();
    instance = this;
}

void TriviaMainController::OnStart() {
    PlayController::OnStart();
    OnStartGame();
    run_ = ConfigController::GetLevelCurrentTrivia();
    const int number = MiniGameEvent::Draw();
    // Checked before the number is used as an index; the scene is left without a board or a clock.
    if (number < 0) {
        kLog.Error("no question for landmark ", MiniGameEvent::Landmark());
        return CUtils::LoadScene(Const::INDEX_SCENE_HOME);
    }
    const MiniGameQuestion& question = DataMiniGame::Current().questions[number];
    items->Show(question);
    Time().Prepare(MiniGameEvent::SecondsAQuestion());
    Listen(Time().onTimeUp, [this] { Run(LoseQuestion()); });
    Play(question.Level());
}

MiniGameController& TriviaMainController::Time() const {
    // The cast is unchecked: in this scene `levelNameText` has to be a MiniGameController.
    return static_cast<MiniGameController&>(*levelNameText);
}

// Time runs once words can be drawn.
Routine TriviaMainController::BeginLevel() {
    co_await board->Enter();
    OpenInput();
    Time().Start();
}

void TriviaMainController::CountAnswer() {
    // The clock stops first, so that time can't run out on an answer that is being counted.
    Time().Stop();
    // Has to be set before EndLevel() and IsLastBoard() read it.
    isRunOver_ = MiniGameEvent::CountAnswer();
}

// The answer is stored as found when this begins.
Routine TriviaMainController::EndLevel() {
    co_await Seconds(board->SecondsToEnd());   // The word is seen once more.
    FadeTo(*items, 0, kNoteLeaves);
    co_await HideBoard();
    if (!isRunOver_) {
        Sound::Play(Sound::Others::Win);
        CUtils::ReloadScene();
        co_return;
    }
    StartAd(CUtils::kMiniGameAd);
    co_await AdClosed();
    ShowsEnd();
    ShowLandmarks();
}

// The shop may be open: the player learns of it when it has closed.
Routine TriviaMainController::LoseQuestion() {
    // The board is closed before the wait below, or a word could still complete it after time was
    // up.
    board->TimeIsUp();
    DrawerBase::current->isTouch = false;
    CloseInput();
    co_await Quiet();
    if (!MiniGameEvent::MayContinue()) {
        TextPreview::instance->ShowNotify(
            DataMultiLanguage::Get("trivia_time_is_up", board->Model().answers.front()), true);
        co_await Seconds(kAnswerRead);
        GiveUp();
        co_return;
    }
    // Called as the dialog is offered, before the player has chosen anything.
    MiniGameEvent::TakeContinue();
    FadeTo(*items, 0, kNoteLeaves);   // It would be seen round the dialog.
    DialogController::instance->ShowDialog(DialogType::LoseMiniGame, DialogShow::REPLACE_CURRENT);
}

bool TriviaMainController::IsFirstBoard() const {
    return MiniGameEvent::Answered() == 0;
}

void TriviaMainController::GiveUp() {
    ReportEnd();
    MiniGameEvent::LoseRun();
    LockInput(true);
    // The fade takes several frames, so it runs as a routine of its own, with input locked until
    // the landmarks are shown.
    Run(LoseRun());
}

Routine TriviaMainController::LoseRun() {
    FadeTo(*items, 0, kNoteLeaves);
    co_await HideBoard();
    ShowsLoss();
    ShowLandmarks();
}

void TriviaMainController::ShowLandmarks() {
    DialogController::instance->ShowDialog(DialogType::MiniGame, DialogShow::REPLACE_CURRENT);
}
