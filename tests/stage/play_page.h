#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/play/board_base.h"
#include "game/play/play_host.h"
#include "game/ui/themes.h"

class Picture;

// The board of a main level over any landscape in any theme, for looking at it.
class PlayPage : public Component, public PlayHost {
public:
    static inline int level = 24;
    static inline Theme theme{2, 3};
    static inline std::string landscape = "landscapes/dawn";

    Ref<BoardBase> board;
    Ref<Picture> background;

    Color FilledCell() const override;
    Color CellEmpty() const override;
    void OnStart() override;
};
