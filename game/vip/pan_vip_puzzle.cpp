/*
 * Turns the level's letters into the wheel's entries, in upper case and piece by piece: "th" stays
 * together as "TH".
 */
#include "game/vip/pan_vip_puzzle.h"

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "game/play/levels/game_level_loader.h"

SCENE_CLASS(PanVipPuzzle, Pan)

std::vector<std::string> PanVipPuzzle::Entries(const GameLevel& level) const {
    const std::string word = Letters::Upper(level.word);
    const auto pieces = SplitLevelText(word);
    return {pieces.begin(), pieces.end()};
}
