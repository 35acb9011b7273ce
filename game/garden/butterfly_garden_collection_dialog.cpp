/*
 * Leads the player through one garden. The coroutine Visit takes what waits in a fixed order:
 * guide, cocoons, pairs, then the harvest button and, the first time, the collection. Hatch and
 * Merge put a kind into a field, open a panel and wait until the touch handler has stored the
 * result and set that field to -1; what follows is animation. What is left to do is read anew from
 * the garden's state, so a visit that was cut off can start over. The Show methods draw from that
 * same state.
 */
#include "game/garden/butterfly_garden_collection_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "engine/input/touch.h"
#include "engine/ui/slider.h"
#include "game/analytics/analytics_garden.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_collection_dialog.h"
#include "game/garden/butterfly_control.h"
#include "game/garden/butterfly_figure.h"
#include "game/garden/butterfly_harvest_controller.h"
#include "game/garden/guide_butterfly_garden_dialog.h"
#include "game/garden/habitat_dialog.h"
#include "game/garden/hatch_dialog.h"
#include "game/garden/merge_dialog.h"
#include "game/level_flow/win_dialog.h"
#include "game/play/items/icon_event.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/home/home_controller.h"
#include "game/state/prefs_garden.h"
#include "game/ui/feature_button.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(ButterflyGardenCollectionDialog, Dialog, background, formerBackground, air,
            butterflyControl, hud, nameText, timeBlock, txtTimeButterGarden, buttonGarden,
            upgradeGlow, imgBGFill, cocoons, imgKen, slider, txtVal, playButton, harvest,
            btnHarvest, harvestIcon, harvestCounter, pollen, hatchDialog, mergeDialog,
            habitatDialog, guideButterflyGardenDialog, NextLevel, UpgradeBg, OpenButterCollection,
            OnHarvestClick, ShowGuide)

namespace {

using Garden = ButterfliesGardenController;
using Harvest = ButterflyHarvestController;

constexpr float kPictureWidth = 860;

constexpr float kBeforeVisit = 0.5f;   // Seconds; the garden is seen first.
constexpr float kBetween = 0.8f;       // From one that hatched to the next cocoon.
constexpr float kHabitatGrows = 0.5f;
constexpr float kHudFades = 0.15f;
constexpr float kCalls = 1;   // Held down for so long, the finger calls butterflies.
// So far below zero that held_ can't climb back to kCalls during the same touch. It isn't 0
// either, so the pollen doesn't start again; only lifting the finger resets it.
constexpr float kHeardOnce = -1e9f;

constexpr float kCounterWidth = 158;   // Three digits.
constexpr int kMostFlying = 5;
constexpr float kFlight = 0.6f;

// As it looks so many habitats from now.
std::string PictureOf(int garden, int later = 0) {
    // Capped, so asking for the next picture at the top level gives the same one again. Garden 0
    // at level 2 with later 1 gives gardens/garden_1_3, unless the cap is lower.
    const int level = std::min(Garden::GetItemCollection(garden) + later, Garden::kLevelsOfHabitat);
    return Join("gardens/garden_", garden + 1, '_', level);
}

}   // namespace

// Another dialog may have taken its place for a while, which ends the visit.
void ButterflyGardenCollectionDialog::OnEnable() {
    Dialog::OnEnable();
    // While the background has no picture, OnStart has yet to run, and it starts the first visit
    // itself. Without this check two visits would run side by side.
    if (idLoadGarden >= 0 && !background->Path().empty()) Run(Visit());
}

void ButterflyGardenCollectionDialog::OnStart() {
    Dialog::OnStart();
    // From here on the id serves as an index and in picture names, so -1 must be replaced before
    // anything else reads it.
    if (idLoadGarden < 0) idLoadGarden = Garden::GetCurrentGarden();
    background->SetPicture(PictureOf(idLoadGarden));
    air->Spawn(Join("garden_air_", idLoadGarden + 1));
    nameText->SetText(Garden::GetGardenName(idLoadGarden));
    playButton->SetActive(!WinDialog::instance);
    imgKen->SetPicture(Join("butterflies/cocoon_", Random::Range(1, GardenModel::kTypes + 1)));
    butterflyControl->Init(idLoadGarden);
    ShowHabitat();
    ShowCocoons();
    CallEvery("RunTimeButterGarden", 0, 1, [this] { ShowTime(); });

    Listen(hatchDialog->hatch, [this](bool all) { OnHatch(all); });
    Listen(mergeDialog->merge, [this](bool all) { OnMerge(all); });
    // The signal may concern another garden. ShowHarvest asks about its own, so the arguments can
    // be ignored.
    Listen(Harvest::OnButterflyHarvestable, [this](int, bool) { ShowHarvest(); });
    Listen(InternetConnectionManager::OnInternetConnectionChanged, [this](bool) { ShowHarvest(); });
    Analytics::ViewGarden(idLoadGarden + 1);
    Run(Visit());
}

// The back key belongs to what lies over the garden; the garden itself stays.
void ButterflyGardenCollectionDialog::OnFrame() {
    FollowFinger();
    // Only what can be touched now is seen.
    closeButton->SetActive(!habitatDialog->ActiveSelf());
    // A full fade takes 0.15 seconds: at 60 frames a second each step is about 0.11, so nine
    // frames. The clamp lets it turn round halfway when a panel opens or closes.
    const float step = Clock::Delta() / kHudFades;
    hud->alpha = std::clamp(hud->alpha + (IsCovered() ? -step : step), 0.0f, 1.0f);
}

void ButterflyGardenCollectionDialog::Arrange() {
    // Fills screens wider than the picture: 1075 gives a scale of 1.25. Narrower ones keep 1. Both
    // pictures need the same scale, or the change of level would show a jump.
    const float wide = std::max(1.0f, Size().x / kPictureWidth);
    background->scale = formerBackground->scale = {wide, wide};
}

void ButterflyGardenCollectionDialog::OnDialogCompleteClosed() {
    // The level starts only after the dialog has closed completely, and only if NextLevel asked
    // for it; closing in another way leaves playsNext_ false.
    if (!playsNext_ || !HomeController::instance) return;
    DialogController::instance->CloseCurrentDialog();   // The profile, when that led here.
    HomeController::instance->OnPlayMainClick();
}

Routine ButterflyGardenCollectionDialog::Visit() {
    co_await Seconds(kBeforeVisit);
    // What a touch may soon show.
    Texture::Prepare({Join("gardens/hatch_", idLoadGarden + 1), PictureOf(idLoadGarden, 1)});
    if (Prefs::FirstOpenGarden) {
        ShowGuide();
        co_await Until([this] { return !guideButterflyGardenDialog->ActiveSelf(); });
    }
    // A negative kind has to end the loop even while cocoons wait. Hatch would otherwise pass its
    // wait at once with nothing claimed, and the loop would go round for ever.
    while (Garden::GetNumWaiting(idLoadGarden) > 0 &&
           Garden::GetTypeMakeButterfly(idLoadGarden) >= 0) {
        co_await Hatch();
    }
    // Pairs come after all cocoons, since those that have just hatched may complete one.
    while (FindPair() >= 0)
        co_await Merge();
    // ShowHarvest does nothing until this is set, so signals that came during the visit had no
    // effect. The call after it catches up on them.
    visited_ = true;
    ShowHarvest();
    // The flag is cleared before the collection opens, so that coming back, which may start a new
    // visit, doesn't open it again. While the list is empty the flag stays for a later visit.
    if (Prefs::FirstShowButterCollection && !Garden::GetListButterShowInGarden().empty()) {
        Prefs::FirstShowButterCollection = false;
        OpenCollection();
    }
}

Routine ButterflyGardenCollectionDialog::Hatch() {
    hatching_ = Garden::GetTypeMakeButterfly(idLoadGarden);
    hatchDialog->ShowDialog(idLoadGarden, hatching_, Garden::GetNumWaiting(idLoadGarden));
    // OnHatch sets hatching_ to -1 in the frame of the touch, after which only the showing is
    // left. If the visit ends beyond this point, nothing that hatched is lost.
    co_await Until([this] { return hatching_ < 0; });
    co_await hatchDialog->Open();
    // Match needs the claims that OnHatch has stored. The place and size are taken before the
    // panel closes, while the newborn is still shown there.
    butterflyControl->Match(hatchDialog->born->WorldPosition(), hatchDialog->born->size.x);
    hatchDialog->Close();
    ShowHabitat();
    ShowCocoons();
    co_await Seconds(kBetween);
}

Routine ButterflyGardenCollectionDialog::Merge() {
    // Set before the panel opens, because OnMerge ignores a touch while this is -1.
    merging_ = FindPair();
    mergeDialog->ShowDialog(idLoadGarden, merging_,
                            Garden::CheckMergeButterfly(merging_, idLoadGarden),
                            Garden::GetNumButterMerge(idLoadGarden) > 1);
    co_await Until([this] { return merging_ < 0; });
    // The pair is already merged in the stored data; this only plays it. Match comes afterwards,
    // so the garden changes when the new butterfly is seen.
    co_await mergeDialog->Unite();
    butterflyControl->Match(mergeDialog->merged->WorldPosition(), mergeDialog->merged->size.x);
    mergeDialog->Close();
    co_await Seconds(kBetween);
}

// Everything is stored here, in the frame of the touch.
void ButterflyGardenCollectionDialog::OnHatch(bool all) {
    // A second touch, while the panel still plays its opening, finds -1 and claims nothing twice.
    if (hatching_ < 0) return;
    // Has to be asked before the loop below adds its claims.
    const bool isFirst = Garden::GetCurrentClaim(idLoadGarden) == 0;
    // The exchange takes the shown kind and ends Hatch's wait in one step. Without all, the loop
    // stops after this one; with it, it goes on until no cocoon waits or no kind can hatch.
    for (int type = std::exchange(hatching_, -1); type >= 0;
         type = all && Garden::GetNumWaiting(idLoadGarden) > 0
                    ? Garden::GetTypeMakeButterfly(idLoadGarden)
                    : -1) {
        Garden::AddListClaim(type, idLoadGarden);
    }
    // Growth is counted from the first butterfly. A time stored while the garden was empty could
    // otherwise make its harvest ripe at once.
    if (isFirst) Harvest::SetLastCollectTime(idLoadGarden);
}

void ButterflyGardenCollectionDialog::OnMerge(bool all) {
    if (merging_ < 0) return;
    // With all, FindPair looks again after each merge, so a pair that the last merge completed is
    // taken too.
    for (int type = std::exchange(merging_, -1); type >= 0; type = all ? FindPair() : -1)
        Garden::MergeButterflyData(type, idLoadGarden);
}

// The lowest kind wins when several have a pair, so the order of merging is the same on each
// visit.
int ButterflyGardenCollectionDialog::FindPair() const {
    for (int type = 0; type < GardenModel::kTypes; ++type)
        if (Garden::CheckMergeButterfly(type, idLoadGarden) >= 0) return type;
    return -1;
}

void ButterflyGardenCollectionDialog::NextLevel() {
    if (!IsShowing()) return;
    playsNext_ = true;
    Close();
}

void ButterflyGardenCollectionDialog::UpgradeBg() {
    if (HasTweens(*background)) return;   // The last level is still coming.
    // No further level is open yet, so the panel is shown instead of an upgrade.
    if (Garden::GetItemCollection(idLoadGarden) >= Garden::GetMaxIdBg(idLoadGarden))
        return habitatDialog->ShowDialog(idLoadGarden);
    // Must come before the increment, because PictureOf reads the stored level. The old picture
    // then stands behind while the new one fades in over it.
    formerBackground->SetPicture(PictureOf(idLoadGarden));
    formerBackground->Show();
    Garden::IncrementItemCollection(idLoadGarden);
    background->SetPicture(PictureOf(idLoadGarden));
    // From turns the tween round: the alpha runs from 0 up to what it is now. While it runs, the
    // check at the top refuses another upgrade.
    ColorAlphaTo(*background, 0, kHabitatGrows).From().Then([this] { formerBackground->Hide(); });
    Sound::Play(Sound::Others::SpinEffectUpgrade);
    butterflyControl->SetPointMove(Garden::GetItemCollection(idLoadGarden));
    ShowHabitat();
}

void ButterflyGardenCollectionDialog::OpenButterCollection() {
    if (IsBusy()) return;
    OpenCollection();
    Analytics::ViewCollection(idLoadGarden + 1);
}

void ButterflyGardenCollectionDialog::OpenCollection() {
    auto& controller = *DialogController::instance;
    Dialog& collection = controller.GetDialog(DialogType::ButterflyGardenCollection);
    if (auto* dialog = dynamic_cast<ButterflyCollectionDialog*>(&collection))
        dialog->idLoadGarden = idLoadGarden;
    Listen(collection.onDialogClosed,
           [this](Dialog&) { butterflyControl->OnNameButterInGarden(); });
    controller.ShowDialog(collection, DialogShow::OVER_CURRENT);
}

void ButterflyGardenCollectionDialog::OnHarvestClick() {
    const int amount = Harvest::OnHarvestClick(idLoadGarden);
    // The amount can't tell whether the harvest took place, since 0 is also possible when the
    // day's limit is reached. A garden that was harvested has left the list; offline it stays, and
    // so does the button.
    if (Harvest::CanHarvest(idLoadGarden)) return;   // Without a network.
    FlyHarvest(amount);
    ScaleTo(*harvest, 0, 0.2f).With(Ease::InBack).Then([this] { harvest->Hide(); });
}

void ButterflyGardenCollectionDialog::ShowGuide() {
    guideButterflyGardenDialog->InitDialog();
}

void ButterflyGardenCollectionDialog::ShowHabitat() {
    const int level = Garden::GetItemCollection(idLoadGarden);
    // Levels that are open but not taken yet. With level 2 of 4 open ones, the button is unlocked
    // and shows a 2; at 0 it shows the lock.
    const int upgrades = Garden::GetMaxIdBg(idLoadGarden) - level;
    buttonGarden->SetActive(level < Garden::kLevelsOfHabitat);
    buttonGarden->lock->SetActive(upgrades <= 0);
    buttonGarden->ShowNews(upgrades > 0, std::to_string(upgrades));
    upgradeGlow->SetActive(upgrades > 0);
    const float now = imgBGFill->amount, next = Garden::GetHabitatProgress(idLoadGarden);
    ValueTo(*imgBGFill, now, next, 0.4f, [this](float part) { imgBGFill->amount = part; });
}

// Only this week's garden is filled.
void ButterflyGardenCollectionDialog::ShowCocoons() {
    // Once the collection is full, the cocoons stay only as long as some still wait to hatch.
    const bool grows = idLoadGarden == Garden::GetCurrentGarden() &&
                       Garden::IsShowEventButterGarden() &&
                       !(Garden::IsCollectFullButter() && Garden::GetNumWaiting() == 0);
    cocoons->SetActive(grows);
    // A waiting cocoon shows the bar full instead of the count towards the next one, until it has
    // hatched.
    const bool isFull = Garden::GetNumWaiting(idLoadGarden) > 0;
    const int count =
        isFull ? Garden::kCocoonsOfButterfly : Garden::GetCocoonOfCurrentButter(idLoadGarden);
    slider->SetValue(static_cast<float>(count));
    txtVal->SetText(Join(count, '/', Garden::kCocoonsOfButterfly));
}

void ButterflyGardenCollectionDialog::ShowTime() {
    const bool isNow =
        idLoadGarden == Garden::GetCurrentGarden() && Garden::IsShowEventButterGarden();
    timeBlock->SetActive(isNow);
    txtTimeButterGarden->SetText(Garden::GetTimeButterGarden());
    // Covers a week that ends while the dialog is open. This only hides; whether cocoons are shown
    // again is for ShowCocoons to decide.
    if (!isNow) cocoons->Hide();
}

void ButterflyGardenCollectionDialog::ShowHarvest() {
    if (!visited_ || !Harvest::CanHarvest(idLoadGarden)) return;
    const bool isOnline = InternetConnectionManager::IsConnectedToInternet();
    btnHarvest->SetFace(isOnline ? "ui/button_harvest" : "ui/button_harvest_closed");
    harvestIcon->SetPicture(!isOnline                          ? "icons/offline"
                            : Harvest::CanClaimButterflyWord() ? "icons/tournament_butterfly"
                                                               : "icons/acorn");
    // The call repeats when the connection changes. Face and icon follow it, but a button that is
    // already there doesn't pop up again.
    if (harvest->ActiveSelf()) return;
    harvest->Show();
    // The last harvest shrank it to 0. The tween below runs from 0 to the present scale, so
    // without this it would stay invisible.
    harvest->scale = {1, 1};
    ScaleTo(*harvest, 0, 0.5f).With(Ease::OutBack).From();
}

void ButterflyGardenCollectionDialog::FlyHarvest(int amount) {
    if (amount <= 0) return;
    harvestCounter->block->SetSign(harvestIcon->Path());
    harvestCounter->block->size.x = kCounterWidth;
    harvestCounter->SetValue(amount);
    harvestCounter->Show();
    // The counter shows the whole amount, the tokens only hint at it: 30 sends five. They start
    // 0.1 seconds apart, so the fifth leaves after 0.4 and lands after 1 second.
    for (int i = 0; i < std::min(amount, kMostFlying); ++i) {
        After(0.1f * static_cast<float>(i), [this] {
            const Ref<Picture> token = hud->Add<Picture>("token");
            token->SetPicture(harvestIcon->Path());
            token->size = {56, 56};
            token->SetWorldPosition(btnHarvest->WorldPosition());
            MonoUtils::MoveCurve(*token, harvestCounter->WorldPosition(), kFlight, [token] {
                Sound::Play(Sound::Others::CollectItem);
                // The token may be gone by the time its flight ends.
                if (token) token->Destroy();
            });
        });
    }
}

void ButterflyGardenCollectionDialog::FollowFinger() {
    const bool holds = Touch::Down() && !IsBusy();
    if (!holds) {
        held_ = 0;
        return pollen->Stop();
    }
    pollen->SetWorldPosition(Touch::Position());
    // held_ is 0 only in the first frame of a touch, so the pollen starts once and then just
    // follows.
    if (held_ == 0) pollen->Play();
    held_ += Clock::Delta();
    if (held_ < kCalls) return;
    butterflyControl->MoveWithNearPoints(Touch::Position());
    held_ = kHeardOnce;
}

bool ButterflyGardenCollectionDialog::IsCovered() const {
    return hatchDialog->ActiveSelf() || mergeDialog->ActiveSelf() || habitatDialog->ActiveSelf() ||
           guideButterflyGardenDialog->ActiveSelf();
}

bool ButterflyGardenCollectionDialog::IsBusy() const {
    return IsCovered() || !(DialogController::instance->current == this);
}
