/*
 * Gives a dialog that starts over an open shop its own sorting, and tells the controller before it
 * closes there.
 */
#include "game/monetization/shop/over_shop_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "game/monetization/shop/shop_dialog.h"
#include "game/shell/dialog_controller.h"

SCENE_CLASS(OverShopDialog, Dialog)

void OverShopDialog::OnStart() {
    if (IsShopOpen()) sorting = Sorting{Layer::UI2, 11};
    Dialog::OnStart();
}

void OverShopDialog::Close() {
    // Taken off before, it doesn't show the one below again.
    if (IsShowing() && IsShopOpen()) DialogController::instance->DialogCloseOnTop(*this);
    Dialog::Close();
}

bool OverShopDialog::IsShopOpen() {
    Component* scene = Scenes::Root();
    // Without a root scene there is no shop, and one that isn't showing doesn't count.
    return scene && std::ranges::any_of(scene->GetInChildren<ShopDialog>(), &ShopDialog::IsShowing);
}
