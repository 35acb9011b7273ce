#pragma once

#include <string>
#include <vector>

#include "engine/core/service.h"
#include "game/state/const_tables.h"

// Our other games: where they are sold, and which of them the player has. It looks again after each
// return to the game.
class PromotionController : public Service<PromotionController> {
public:
    static inline Signal<> onCheckAppInstall;   // It has looked.

    static std::string StorePage(GameID game);         // "": it isn't sold yet.
    static std::vector<Const::PromotedGame> Games();   // Those that are.
    static bool IsCanShow() { return !Games().empty(); }
    static void OpenLink(GameID game);

    void OnStart() override;
    void OnResume() override;
    void InitInstallApp();
};
