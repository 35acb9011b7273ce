/*
 * Fills the row's icons and amounts at its start from the special extras of the offers.
 */
#include "game/monetization/shop/special_extras.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/monetization/shop/offers.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(SpecialExtras, Row, icons, amounts)

void SpecialExtras::OnStart() {
    const auto extras = Offer::SpecialExtras();
    // Spare icons stay as they are; there must be an amount label for each icon filled.
    for (size_t i = 0; i < extras.size() && i < icons.size(); ++i) {
        icons[i]->SetPicture(MonoUtils::ChooseMaterial(extras[i].kind));
        amounts[i]->SetText(Join('x', extras[i].amount));
    }
}
