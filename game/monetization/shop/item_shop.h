#pragma once

#include <optional>

#include "engine/ui/button.h"
#include "game/monetization/shop/offers.h"

class Label;
class OfferSeal;
class Picture;
class TextTimeEndSale;

// An offer, wherever it stands: a row or card of the shop, or what lies on the panel of a dialog.
// Its placement says what it sells. It fills those of its parts that its layout has, shows itself
// while the offer holds, and sells it:
//     shop_pack { placementIAP: PACK3 }
class ItemShop : public Component {
public:
    PlacementIAP placementIAP{};
    Ref<Button> priceText;
    Ref<Label> title;
    Ref<Label> goldText;
    Ref<Label> hintText;
    Ref<Label> pickupText;
    Ref<Label> flashText;
    Ref<Label> beeText;
    Ref<Label> moreText;   // "25% Bonus"
    Ref<Plate> moreTag;    // The same on a slip.
    Ref<OfferSeal> seal;   // And on a seal.
    Ref<Label> priceCustomText;
    Ref<TextTimeEndSale> time;
    Ref<Picture> bgSpecialSale;   // The announced sale's own.
    Ref<Component> privacy;
    Ref<Component> posMoveGold;   // Where its goods fly from: otherwise its price.

    void OnCreate() override;
    void OnStart() override;
    void InitLabel();   // Looks anew: what it gives and whether it holds may have changed.
    void OnClick();
    void PrivacyClick();

    std::string Title() const;

private:
    void ProductFetched();
};
