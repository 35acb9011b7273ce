/*
 * Buttons whose single action is set by the layout or by their class: open a dialog, go to a
 * scene, or switch notifications. The first two kinds hand over to DialogController and CUtils;
 * the notification toggle mirrors what NotificationControler reports and reads it again at start,
 * on pause and on resume.
 */
#include "game/ui/scene_buttons.h"

#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/input/input.h"
#include "game/analytics/analytics_events.h"
#include "game/analytics/analytics_shop.h"
#include "game/analytics/notification_controler.h"
#include "game/play/play_mode.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_progress.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/toast.h"

SCENE_CLASS(ButtonOpenDialog, MyButton, dialogType, dialogShow, isOnSceneDaily)
SCENE_CLASS(ButtonPause, MyButton)
SCENE_CLASS(ButtonGotoScene, MyButton, sceneIndex, useKeyCode, isOnSceneDaily)
SCENE_CLASS(ButtonNotificationToggle, TButton)

namespace {

// As the shop's report counts them: trivia has none.
int LevelOfMode() {
    switch (ConfigController::instance.playMode) {
        case PlayMode::MAIN:
            // Levels are held from 0, so level index 4 is reported as 5. In the main scene the
            // current level counts, elsewhere the furthest one reached.
            return 1 + (Scenes::Current() == Const::INDEX_SCENE_MAIN
                            ? ConfigController::GetLevelCurrent()
                            : ConfigController::GetLevelMaxReached());
        case PlayMode::DAILY:
            return Prefs::currentLevelDaily + 1;
        case PlayMode::VIP_PUZZLE:
            return ConfigController::GetLevelCurrentVip() + 1;
        default:
            return 0;
    }
}

}   // namespace

void ButtonOpenDialog::OnButtonClick() {
    if (!isOnSceneDaily) iOSHapticFeedback::Instance().UseHaptic();
    if (dialogType == DialogType::Shop) {
        Analytics::salePlacement = "shop";
        Analytics::OpenShop(LevelOfMode());
    } else if (dialogType == DialogType::AchivementDialog) {
        Analytics::ViewQuest();
    }
    DialogController::instance->ShowDialog(dialogType, dialogShow);
}

void ButtonPause::OnButtonClick() {
    MyButton::OnButtonClick();
    DialogController::instance->ShowDialog(DialogType::SettingDialog, DialogShow::REPLACE_CURRENT);
}

void ButtonGotoScene::OnFrame() {
    // With a dialog showing, the key must not also leave the scene beneath it. Going through
    // OnButtonClick gives the key the same vibration and scene load as a touch.
    if (useKeyCode && Input::BackPressed() && !DialogController::instance->IsDialogShowing()) {
        OnButtonClick();
    }
}

void ButtonGotoScene::OnButtonClick() {
    MyButton::OnButtonClick();
    if (!isOnSceneDaily) iOSHapticFeedback::Instance().UseHaptic();
    CUtils::LoadScene(sceneIndex);
}

void ButtonNotificationToggle::OnStart() {
    TButton::OnStart();
    Update();
}

void ButtonNotificationToggle::OnSwitched() {
    UseHaptic();
    // The choice is stored only while the system grants permission. Otherwise the system's
    // settings are opened and nothing is stored; OnResume then sets the switch by what the player
    // did there. If they can't be opened, the switch is set back at once and a toast tells of it.
    if (NotificationControler::GetNotificationPermission()) {
        Prefs::IsAllowNotification = IsOn();
    } else if (!NotificationControler::OpenSettings()) {
        Update();
        Toast::ShowMessage(Text::Key("toast_allow_notification_failed"));
    }
}

void ButtonNotificationToggle::Update() {
    // Asks NotificationControler instead of reading the stored choice alone, since the permission
    // can change outside the game.
    SetIsOn(NotificationControler::IsAllowNotification());
}
