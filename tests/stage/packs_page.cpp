/*
 * Adds a cover for each constellation when the component is created, in a grid of nine columns,
 * and hangs a label with the constellation's name on the cover.
 */
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/vip/constellation.h"

namespace {

// All constellations of the packs on one sheet: `load packs_page`.
class PacksPage : public Component {
public:
    void OnCreate() override {
        constexpr int kColumns = 9;
        for (int i = 0; i < static_cast<int>(Constellation::All().size()); ++i) {
            auto& cover = Add<ConstellationCover>();
            cover.Show(i);
            cover.size = {64, 64};
            // Filled row by row: i = 13 is column 4 of row 1, at x = -280 + 280 = 0 and y = 505 -
            // 108 = 397.
            cover.position = {-280.0f + 70 * static_cast<float>(i % kColumns),
                              505 - 108 * static_cast<float>(i / kColumns)};
            auto& name = cover.Add<Label>();
            name.SetText(Constellation::Of(i).name);
            name.fontSize = 11;
            name.position.y = -44;
            name.size.x = 66;
        }
    }
};
SCENE_CLASS(PacksPage, Component)

}   // namespace
