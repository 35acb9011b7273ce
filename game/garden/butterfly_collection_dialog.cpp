/*
 * Shows one garden's collection: its kinds measured against the next prize, the prize itself and
 * the butterflies living there. Init() redraws the prize part and ShowMyButter() the list, so a
 * rename refreshes the list alone. A claim changes the stored garden first, and the picture
 * follows when the reward has arrived. The garden's id has to be set before OnStart().
 */
#include "game/garden/butterfly_collection_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/garden/butter_item.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/collected_butterfly.h"
#include "game/garden/personalize_dialog.h"
#include "game/locale/data_multi_language.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(ButterflyCollectionDialog, Dialog, prize, giftImage, rewardText, objBtnLock, slider,
            countText, objBtnUnLock, kinds, myButter, listButterInGardenParent, personalizeDialog,
            ClaimGold)

namespace {

using Garden = ButterfliesGardenController;

constexpr int kPrizes = std::size(Garden::kPrizes);
constexpr float kPops = 0.35f;    // Seconds.
constexpr float kApart = 0.04f;   // Of one kind and the next.

}   // namespace

void ButterflyCollectionDialog::OnStart() {
    Dialog::OnStart();
    Listen(personalizeDialog->onRenamed, [this] { ShowMyButter(); });
    Init();
    ShowMyButter();
}

void ButterflyCollectionDialog::OnFrame() {
    // While the naming dialog is open it takes the back button, and this one skips its own frame
    // work so that a single press does not reach both.
    closeButton->SetActive(!personalizeDialog->ActiveSelf());
    if (!personalizeDialog->ActiveSelf()) return Dialog::OnFrame();
    if (Input::BackPressed()) personalizeDialog->Close();
}

void ButterflyCollectionDialog::Init() {
    const int taken = Garden::GetClaimProcess(idLoadGarden);
    // Stops at the last prize, so that with all three taken the kinds are still measured and
    // kPrizes is not read past its end.
    const int step = std::min(taken, kPrizes - 1);
    const std::string name = Garden::GetGardenName(idLoadGarden);
    message->SetText(taken == 0 ? DataMultiLanguage::Get("gardenCollection_message", name)
                     : taken < kPrizes
                         ? DataMultiLanguage::Get("gardenCollection_message0", taken + 1, name)
                         : DataMultiLanguage::Get("gardenCollection_message1", name));
    int met = 0;
    for (int type = 0; type < GardenModel::kTypes; ++type) {
        // The number of prizes taken equals the size now asked for: after one prize, a kind counts
        // from medium (1) on.
        const bool isMet = Garden::GetLargest(type, idLoadGarden) >= step;
        met += isMet;
        kinds[type]->Init(idLoadGarden, type, taken, isMet);
    }
    prize->SetActive(taken < kPrizes);
    rewardText->SetText(std::to_string(Garden::kPrizes[step]));
    // The slider is given a number of kinds, not a share between 0 and 1.
    slider->SetValue(static_cast<float>(met));
    countText->SetText(Join(met, '/', GardenModel::kTypes));
    const bool isReady = Garden::CanClaimPrize(idLoadGarden);
    objBtnUnLock->SetActive(isReady);
    objBtnLock->SetActive(!isReady);
}

// The largest first.
void ButterflyCollectionDialog::ShowMyButter() {
    auto living = Garden::GetListButterShowInGarden(idLoadGarden);
    // A stable sort keeps the order of kinds among butterflies of equal size.
    std::ranges::stable_sort(living, std::greater<>(), &Garden::Butterfly::size);
    myButter->SetActive(!living.empty());
    // This also runs after a rename, and without it the old rows would stay beside the new ones.
    listButterInGardenParent->DestroyChildren();
    for (const Garden::Butterfly& butterfly : living) {
        auto& row = listButterInGardenParent->Spawn<ButterItem>("butter_item");
        row.Init(idLoadGarden, butterfly.type, butterfly.size);
        // The kind is copied, because the list it comes from is gone by the time of a click.
        Listen(row.editButton->click, [this, type = butterfly.type] {
            personalizeDialog->ShowDialog(type, idLoadGarden);
        });
    }
}

// The next prize is shown once the coins have landed.
void ButterflyCollectionDialog::ClaimGold() {
    const int ticket = Garden::ClaimPrize(idLoadGarden);
    if (ticket == 0) return;
    objBtnUnLock->Hide();
    PunchScale(*giftImage, 0.25f, 0.5f, 8, 0.6f);
    // The claim is already stored at this point; IfAlive drops the redraw if the dialog is gone
    // before the reward lands.
    MonoUtils::MoveReward(
        ticket, {.from = giftImage->WorldPosition(), .done = IfAlive([this] { ShowNextPrize(); })});
}

void ButterflyCollectionDialog::ShowNextPrize() {
    Init();
    float delay = 0;
    for (const Ref<CollectedButterfly>& kind : kinds) {
        ScaleTo(*kind, 0.6f, kPops).With(Ease::OutBack).After(delay).From();
        // The ninth kind starts after 8 * 0.04 = 0.32 seconds.
        delay += kApart;
    }
}
