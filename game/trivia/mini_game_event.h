#pragma once

#include <span>

#include "game/trivia/data_mini_game.h"
#include "game/ui/prize_wheel.h"

// The trivia event without its screens. Nine runs of questions lead past three landmarks: two runs
// to the first, three more to the second, four to the last. Each landmark passed turns the gift
// wheel once, the last one pays coins. All of it is stored in the frame in which it happens.
class MiniGameEvent {
public:
    // On home. It lasts two days.
    static bool MayBegin();
    static void Begin();
    static bool HasEventMiniGame();                 // Ends one whose time is over.
    static double GetRemainTimeOfMinigameEvent();   // Seconds.
    // Its window alone.
    static bool CheckIfCanStartMiniGame();
    static void StartMinigameEvent();
    static void EndMinigameEvent();

    // A run: so many questions in a row, each against the clock.
    static int Landmark();   // That is played for; 3 once all are passed.
    static int QuestionsInRun();
    static int SecondsAQuestion();
    static int Answered();       // In this run.
    static int Draw();           // The next question's number. It won't come again soon.
    static bool CountAnswer();   // True: this was the run's last one.
    static void LoseRun();

    // Who runs out of time may go on three times a landmark, each time for more coins. A run in
    // which nothing is solved yet begins anew for nothing.
    static bool MayContinue();
    static void TakeContinue();
    static int ContinuePrice();   // Of the one taken.

    // What the landmarks show next. Passing one is stored, and owed, in this call.
    struct Advance {
        int from = 0;   // Runs finished.
        int to = 0;
        bool passes = false;   // A landmark.
        int ticket = 0;        // Of the coins for the last one.
    };
    static Advance ShowRuns();
    static int RunsToNext();   // Landmark.
    static bool IsComplete() { return Landmark() >= DataMiniGame::kLandmarks; }

    static std::span<const WheelSector> Gifts();
    struct Gift {
        int sector = 0;
        int ticket = 0;   // Of the wallet, which owes it from now on.
    };
    static int Spins();
    static Gift Spin();
};
