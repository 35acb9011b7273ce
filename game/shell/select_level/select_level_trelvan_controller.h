#pragma once

#include "game/shell/base_controller.h"

class ContentTrelvan;

// The scene in which the player chooses a level that has been reached.
class SelectLevelTrelvanController : public BaseController {
public:
    static inline Ref<SelectLevelTrelvanController> instance;

    int levelsDone = 0;
    // Indexes of positions, never beyond the language's last level.
    int levelUnlock = 0;    // The newest one reached.
    int levelCurrent = 0;   // The one that is played next.

    Ref<ContentTrelvan> content;
    Ref<Component> toCurrent;   // Leads to the current level while that is out of sight.

    void OnCreate() override;
    void OnStart() override;
    void Arrange() override;

    static void LevelItemSelect(int word, int chapter, int level);   // Plays it.
    void OnToCurrent();
};
