#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/play/play_host.h"
#include "game/play/word_region.h"
#include "game/ui/themes.h"

class Picture;

// The board of the current main level over any landscape in any theme, for looking at it.
class PlayPage : public Component, public PlayHost {
public:
    static inline Theme theme{2, 3};
    static inline std::string landscape = "landscapes/dawn";

    Ref<WordRegion> board;
    Ref<Picture> background;

    Color FilledCell() const override;
    Color CellEmpty() const override;
    int LevelNumber() const override;
    void WordRegionLoadDone(bool hasBee) override;
    void OnStart() override;
};
