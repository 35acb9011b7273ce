#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/core/service.h"
#include "game/ui/backgrounds/asset_bundle_controller.h"
#include "game/ui/themes.h"

// Directs what lies behind the scenes: the chapter's landscape with its living details, the colours
// that a board takes from it, and the ways from one landscape to the next. All of it stands on the
// persistent root, below every scene: a play scene has no background of its own.
//
//     squareColour = BackGroundController::FilledCell();   // At a play scene's start.
class BackGroundController : public Service<BackGroundController> {
public:
    Ref<AssetBundleController> assetBundleController;
    Ref<Component> backgroundEffects;   // Holds those that live now.

    // For the level being played: read them when its scene is created. Empty squares are black on
    // dark landscapes, else white.
    static Color CellEmpty() { return EmptyColour(ChapterTheme()); }
    static Color FilledCell() { return HexToColor(ChapterTheme().FilledColour()); }
    static Color CellEmptyVip() { return EmptyColour(PackTheme()); }
    static Color FilledCellVip() { return HexToColor(PackTheme().FilledColour()); }
    static Theme ChapterTheme();
    static Theme PackTheme();
    static Color HexToColor(std::string_view hex);   // "#c95235"; white for what is no colour.

    void FetchBG() { assetBundleController->FetchBG(); }
    void FetchBGVip() { assetBundleController->FetchBgVip(); }
    void FetchBGNext();   // Stores the next chapter's landscape for a player who comes near it.

    // What lives in this picture of the server's chapters. -1 for another picture.
    void LoadEffectBackground(int picture);
    void ClearEffectBackground();

    // Before the next level's scene is loaded: the next chapter's landscape comes over this one.
    void FaderInBG(std::function<void()> callBack, bool isChangeBG);
    // The player leaves: all of play goes, home's picture comes. Then load the next scene.
    void FadeUI(std::function<void()> callBack);

private:
    static Color EmptyColour(Theme theme);

    std::string_view currentEffect_;   // Names, see `kEffects`.
};
