#pragma once

#include "game/level_flow/play_controller.h"

class MiniGameController;
class QuestionNote;
class TriviaWordRegion;

// One question of the trivia event. The next one of the run is a new scene; after the run's last
// one, or when time is up, the landmarks follow.
class TriviaMainController : public PlayController {
public:
    static inline Ref<TriviaMainController> instance;

    Ref<TriviaWordRegion> board;
    Ref<QuestionNote> items;

    void OnCreate() override;
    void OnStart() override;
    int ReportedLevel() const override { return run_; }

    void CountAnswer();   // In the frame that fills the board.
    void GiveUp();        // Time is up, and the player doesn't go on.

protected:
    Routine BeginLevel() override;
    Routine EndLevel() override;
    bool IsFirstBoard() const override;
    bool IsLastBoard() const override { return isRunOver_; }

private:
    MiniGameController& Time() const;   // Stands where other modes name their level.
    Routine LoseQuestion();
    Routine LoseRun();
    void ShowLandmarks();

    int run_ = 0;
    bool isRunOver_ = false;
};
