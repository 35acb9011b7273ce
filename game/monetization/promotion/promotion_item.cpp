/*
 * Shows one promoted game and opens its store page when clicked.
 */
#include "game/monetization/promotion/promotion_item.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/monetization/promotion/promotion_controller.h"

SCENE_CLASS(PromotionItem, Button, img, txt)

void PromotionItem::Init(const Const::PromotedGame& game, PicturePath picture) {
    img->SetPicture(std::move(picture));
    txt->SetText(std::string(game.title));
    // The id is copied because the dialog's list of games is gone before a click.
    SetClick(*this, [id = game.id] { PromotionController::OpenLink(id); });
}
