#include "tests/stage/play_page.h"

#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/play/levels/game_level_loader.h"
#include "game/state/level_numbers.h"

namespace {

class PageBoard : public BoardBase {
public:
    const ModeRules& Rules() const override { return kMainRules; }
};
SCENE_CLASS(PageBoard, BoardBase)

}   // namespace

SCENE_CLASS(PlayPage, Component, board, background)

Color PlayPage::FilledCell() const {
    return Color::Hex(std::stoul(std::string(theme.FilledColour().substr(1)), nullptr, 16));
}

Color PlayPage::CellEmpty() const {
    return Color::Hex(theme.Dark() ? 0x000000 : 0xFFFFFF);
}

void PlayPage::OnStart() {
    background->SetPicture(landscape);
    const Position now = Position::At(level - 1);
    if (auto loaded = GameLevelLoader::LoadMain(now.world, now.subWorld, now.level))
        board->Load(*loaded);
}
