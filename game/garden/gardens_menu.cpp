/*
 * Lists a card for each garden and harvests the ripe ones together. `OnStart` spawns the cards
 * once; later signals and `OnEnable` only assign gardens to them anew through `Fill`, which also
 * updates the button. `OnHarvestAllClick` does the harvesting at once and collects gardens and
 * amounts, and `ShowHarvest` then plays them as tokens flying from the cards to a counter. The
 * counter's sum is kept in `total_` for display alone.
 */
#include "game/garden/gardens_menu.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_harvest_controller.h"
#include "game/garden/item_state_hatch.h"
#include "game/play/items/icon_event.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(GardensMenu, Component, cards, selectAllButton, harvestLabel, OnHarvestAllClick)

namespace {

using Garden = ButterfliesGardenController;
using Harvest = ButterflyHarvestController;

constexpr float kCounterWidth = 158;   // Three digits.
constexpr int kMostFlying = 5;
constexpr float kFlight = 0.5f, kApart = 0.1f;   // Seconds.

}   // namespace

void GardensMenu::OnEnable() {
    // Without cards, as before `OnStart` has spawned them, `Fill` would have no children to reach.
    if (cards && cards->ChildCount() > 0) Fill();   // A garden may have changed meanwhile.
}

void GardensMenu::OnStart() {
    for (int i = 0; i < DataEventButterGarden::kGardens; ++i)
        cards->Spawn<ItemStateHatch>("item_state_hatch");
    Fill();
    Listen(Garden::onChanged, [this] { Fill(); });
    Listen(Harvest::OnButterflyHarvestable, [this](int, bool) { Fill(); });
    Listen(Harvest::OnButterflyHarvestClick, [this](int) { Fill(); });
}

void GardensMenu::Fill() {
    const int first = Garden::IsInEventButterGarden() ? Garden::GetCurrentGarden() : 0;
    for (int i = 0; i < DataEventButterGarden::kGardens; ++i) {
        // The first garden is pulled to the front and those before it move back by one. With
        // `first` 3 the cards show 3, 0, 1, 2, 4, 5, 6; with 0 the order is unchanged.
        const int garden = i == 0 ? first : i <= first ? i - 1 : i;
        static_cast<ItemStateHatch*>(cards->Child(i))->Init(garden);
    }
    ShowButton();
}

void GardensMenu::ShowButton() {
    const bool any = !Harvest::gardenCanHarvest.empty();
    // `Fill` runs at many signals; without this the button would pop up anew at each of them.
    if (any == selectAllButton->ActiveSelf()) return;
    selectAllButton->SetActive(any);
    selectAllButton->scale = {1, 1};
    if (any) ScaleTo(*selectAllButton, 0, 0.3f).With(Ease::OutBack).From();
}

// All of it is stored here; what follows is only shown.
void GardensMenu::OnHarvestAllClick() {
    std::vector<std::pair<int, int>> harvested;
    // Chosen before the harvests, since these may use up the day's words and so change the answer.
    harvestLabel->block->SetSign(Harvest::CanClaimButterflyWord() ? "icons/tournament_butterfly"
                                                                  : "icons/acorn");
    // Goes through a copy, so that a harvest may change the list during the loop.
    for (int garden : std::vector(Harvest::gardenCanHarvest)) {
        if (!Harvest::CanHarvest(garden)) continue;   // The day's last word ended all.
        const int amount = Harvest::OnHarvestClick(garden);
        if (Harvest::CanHarvest(garden)) return;   // Without a network.
        harvested.emplace_back(garden, amount);
    }
    if (!harvested.empty()) Run(ShowHarvest(harvested));
}

// Takes the list by value: the routine goes on after the caller's own vector is gone.
Routine GardensMenu::ShowHarvest(std::vector<std::pair<int, int>> harvested) {
    total_ = 0;
    harvestLabel->block->size.x = kCounterWidth;
    harvestLabel->SetValue(0);
    harvestLabel->autoHide = false;
    harvestLabel->Show();
    for (const auto& [garden, amount] : harvested) {
        const Vec2 from = CardOf(garden)->notifyFinish->WorldPosition();
        const int flying = std::min(amount, kMostFlying);
        for (int i = 0; i < flying; ++i) {
            const Ref<Picture> token = Add<Picture>("token");
            token->SetPicture(harvestLabel->block->sign->Path());
            token->size = {48, 48};
            token->SetWorldPosition(from);
            // An amount of 12 sends five tokens that add 0, 0, 0, 0 and 12, so the sum is right
            // however few fly. An amount of 0 sends none.
            const int adds = i == flying - 1 ? amount : 0;   // With the last one.
            MonoUtils::MoveCurve(*token, harvestLabel->WorldPosition(), kFlight,
                                 IfAlive([this, token, adds] {
                                     if (token) token->Destroy();
                                     Sound::Play(Sound::Others::CollectItem);
                                     harvestLabel->SetValue(total_ += adds);
                                     PunchScale(*harvestLabel->block, 0.1f, 0.1f);
                                 }));
            co_await Seconds(kApart);
        }
    }
    // The last token set off `kApart` ago, so it lands 0.4 seconds into this wait, and the final
    // sum stays for about 1.1 seconds.
    co_await Seconds(kFlight + 1);
    harvestLabel->Hide();
}

ItemStateHatch* GardensMenu::CardOf(int garden) const {
    for (Component* card : cards->Children()) {
        auto* found = static_cast<ItemStateHatch*>(card);
        if (found->Garden() == garden) return found;
    }
    // Callers use the result without a check, so a garden without a card falls back to the first
    // one.
    return static_cast<ItemStateHatch*>(cards->Child(0));
}
