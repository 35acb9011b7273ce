/*
 * Keeps one button at most in a shared place. CheckShowIconPiggyBank chooses the candidate once a
 * second and stores it in `due_`; OnFrame shows it whenever the countdown leaves the place free.
 * While the wheel is being introduced the choice is frozen and the wheel takes precedence over the
 * countdown. CountdownAdsRewardButton in turn asks HasFreeSpin and holds back longer for a wheel
 * worth turning.
 */
#include "game/level_flow/side_offers.h"

#include "engine/core/scene_class.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/events/btf_event_controller.h"
#include "game/events/countdown_gift.h"
#include "game/level_flow/rewards/countdown_ads_reward_button.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/sales/piggy_bank.h"
#include "game/monetization/sales/sales.h"
#include "game/play/board_base.h"
#include "game/play/play_host.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_offers.h"
#include "game/ui/feature_button.h"
#include "game/ui/guides/guide_veil.h"
#include "game/ui/toast.h"

SCENE_CLASS(SideOffers, Component, countdown, piggyBankButton, removeAdsButton, spinBtn,
            OnShowPiggyBankDialogClick, OnRemoveAdsClick, ShowLuckySpinDialog)

namespace {

void Open(DialogType type) {
    DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
}

// Now and then, not on every level. 41 is no mistake.
bool IsPiggyBankAside(int level) {
    const int turn = level % 41;
    // True for turns 5 to 9, 15 to 19 and 25 to 29. Level 46 gives turn 5 and goes without the
    // piggy bank; level 41 gives turn 0 and may have it.
    return turn >= 5 && turn < 30 && turn % 10 >= 5;
}

// They would be one thing too many.
bool IsKeyAbout(int level) {
    return CountdownGift::IsOnEvent() || BTFEventController::HasBtf(level);
}

bool HasPiggyBank(int level) {
    return PiggyBank::IsPiggyBankOpen() && CUtils::GetFirstIntroPiggyBank() &&
           !IsPiggyBankAside(level);
}

bool HasRemoveAds() {
    // Without the stored mark of a first interstitial the offer stays away, even while its sale is
    // on.
    return Prefs::IsShowSuccessFirstInter && Sales::CheckTimeShowSale(DialogType::SaleRemoveAds);
}

}   // namespace

void SideOffers::OnStart() {
    // The first check comes without delay, the others a second apart, so a choice may lag behind
    // the game by up to a second.
    CallEvery("CheckShowIconPiggyBank", 0, 1, [this] { CheckShowIconPiggyBank(); });
}

void SideOffers::OnFrame() {
    const bool isFree = IsIntroducing() || !countdown->IsShowing();
    // Setting all three each frame also hides the previous choice. With an empty `due_` none of
    // them matches and the place stays bare.
    for (const Ref<FeatureButton>& button : {piggyBankButton, removeAdsButton, spinBtn})
        button->SetActive(isFree && button == due_);
}

void SideOffers::OnShowPiggyBankDialogClick() {
    Open(DialogType::piggyBankDialog);
}

void SideOffers::OnRemoveAdsClick() {
    Open(DialogType::SaleRemoveAds);
}

void SideOffers::ShowLuckySpinDialog() {
    // The wheel needs a connection; offline a toast says so and no dialog opens.
    if (InternetConnectionManager::IsConnectedToInternet()) return Open(DialogType::LuckySpin);
    Toast::ShowMessage(Text::Key("iap_text_check_internet"));
}

void SideOffers::OnGuideIntroSpin() {
    // Set by hand, past the usual order of offers. IsIntroducing then keeps the check from
    // replacing it until the guide has closed.
    due_ = spinBtn;
    // OnFrame would show it later, but the guide asks for it right now.
    spinBtn->Show();
    introduction_ = PlayHost::Current().GuidePlace()->Spawn<GuideVeil>("play_guide");
    introduction_->AskFor(*spinBtn, Join(DataMultiLanguage::Get("main_guideSpin1"), ' ',
                                         DataMultiLanguage::Get("main_guideSpin2"), ' ',
                                         DataMultiLanguage::Get("main_guideSpin3")));
}

bool SideOffers::HasFreeSpin() const {
    // Spins in stock don't count while another offer holds the place.
    return due_ == spinBtn && Prefs::NumLuckySpin > 0;
}

bool SideOffers::IsIntroducing() const {
    return introduction_ && introduction_->IsOpen();
}

void SideOffers::CheckShowIconPiggyBank() {
    // The guide points at the wheel, so the choice mustn't change under it.
    if (IsIntroducing()) return;
    // Emptied first, so that a mode or level without an offer ends with none. OnFrame can't run in
    // between.
    due_ = nullptr;
    const PlayMode mode = BoardBase::current->Rules().mode;
    if (mode != PlayMode::MAIN && mode != PlayMode::VIP_PUZZLE) return;
    const int level = PlayHost::Current().LevelNumber();
    piggyBankButton->SetText(Join(Prefs::NumberCointPiggyBankEvent));
    // The first that fits wins: piggy bank, then the removal of ads, then the wheel. On a level
    // with a key both sales are passed over, and the wheel comes if it is unlocked.
    if (!IsKeyAbout(level) && HasPiggyBank(level)) {
        due_ = piggyBankButton;
    } else if (!IsKeyAbout(level) && HasRemoveAds()) {
        due_ = removeAdsButton;
    } else if (ConfigController::GetLevelMaxReached() + 1 >= Const::LEVEL_UNLOCK_SPIN) {
        due_ = spinBtn;
    }
}
