/*
 * Switches a slip between on sale and sold: the goods fade, the tag changes, and the sold-out
 * label takes the place of the button.
 */
#include "game/monetization/sales/deal_slip.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"

SCENE_CLASS(DealSlip, Component, goods, picture, value, offer, buyButton, soldOut)

void DealSlip::ShowSold(bool isSold) {
    constexpr float kPale = 0.45f;
    goods->alpha = isSold ? kPale : 1;
    offer->SetFace(isSold ? "ui/tag_sold" : "ui/tag_sale");
    buyButton->SetActive(!isSold);
    soldOut->SetActive(isSold);
}
