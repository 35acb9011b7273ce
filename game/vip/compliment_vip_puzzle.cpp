/*
 * Picks the word of praise: in turn for language 0, at random for the others.
 */
#include "game/vip/compliment_vip_puzzle.h"

#include "engine/core/scene_class.h"
#include "game/locale/data_multi_language.h"
#include "game/play/levels/game_level_loader.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"

SCENE_CLASS(ComplimentVipPuzzle, Compliment)

std::string ComplimentVipPuzzle::Word() {
    const std::string all = DataMultiLanguage::Get("compliment_pack_words");
    const auto words = SplitLevelText(all);
    if (CUtils::GetIDLanguage() != 0) return std::string(CUtils::GetRandom(words));
    // The remainder starts the list again: of four words, the fifth call gives the first.
    return std::string(words[indexShow_++ % words.size()]);
}
