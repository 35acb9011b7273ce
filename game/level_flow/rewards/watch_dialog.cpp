/*
 * Switches between two views in one dialog: the offer, and a notice that takes its place when no
 * video can be had. Calling off the notice brings the offer back, so the player can try again.
 */
#include "game/level_flow/rewards/watch_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/shell/dialog_panel.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"

SCENE_CLASS(WatchDialog, Dialog, offer, dontHasVideoObj, textInstalling, CallOffDontHasVideo)

namespace {

constexpr int kThanksFromLevel = 100;
constexpr float kThanksRoom = 70;

}   // namespace

void WatchDialog::OnStart() {
    Dialog::OnStart();
    const bool thanks = ConfigController::GetLevelMaxReached() + 1 >= kThanksFromLevel;
    textInstalling->SetActive(thanks);
    // Takes the hidden text's room away: with a highest level of 98 the panel loses 70, with 99 it
    // keeps them. The change is relative, so it may run just once.
    if (!thanks) panel->size.y -= kThanksRoom;
}

void WatchDialog::InitTextByLanguage() {
    message->SetText(
        DataMultiLanguage::Get("watchVideoDialog_text_messager", Const::REWARD_SHOP_GOLD));
}

bool WatchDialog::ShowDontHasVideo() {
    offer->Hide();
    dontHasVideoObj->Show();
    return true;
}

std::vector<Grant> WatchDialog::VideoPays(VideoRewardType kind) const {
    if (kind != VideoRewardType::WATCH_VIDEO) return {};
    // The same constant as in the message, so that promise and payment agree.
    return {{.amount = Const::REWARD_SHOP_GOLD}};
}

void WatchDialog::CallOffDontHasVideo() {
    dontHasVideoObj->Hide();
    offer->Show();
}
