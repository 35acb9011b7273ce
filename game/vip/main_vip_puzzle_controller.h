#pragma once

#include <string>

#include "game/level_flow/play_controller.h"
#include "game/state/level_numbers.h"

class WinVipPuzzleDialog;
class WordRegionVipPuzzle;

// One puzzle of the packs. One piece of its wheel has several letters and belongs to every answer.
// All ways out of it lead to the map.
class MainVipPuzzleController : public PlayController {
public:
    static inline Ref<MainVipPuzzleController> instance;

    Ref<WordRegionVipPuzzle> board;
    Ref<WinVipPuzzleDialog> dialogWinV2;

    int currentPlayingLevel = 1;   // As the player reads it.
    Position position;             // Being played. The stored one moves on with the last word.
    bool isLastLevelOld = false;   // It is the newest one.
    std::string doubleStr;         // The starred piece, in upper case.

    void OnCreate() override;
    void OnStart() override;
    bool IsWinPanelOpen() const override;

    // For core play.
    int LevelNumber() const override { return currentPlayingLevel; }
    int LevelLanguage() const override { return 0; }   // There are only English ones.

protected:
    Routine BeginLevel() override;
    Routine EndLevel() override;
    void LeaveWinPanel() override;
    void GoBack() override;
};
