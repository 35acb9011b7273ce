/*
 * Runs the settings menu, at home and in the other scenes. `OnCreate` chooses the rows by the
 * scene and then makes the panel fit them; `InitTextByLanguage` writes what depends on the
 * language. The handlers open other dialogs in this one's place, or over it for the background,
 * follow a link, or leave the scene and close. While the menu is enabled, the buttons that it
 * would collide with are withheld.
 */
#include "game/shell/settings/setting_dialog.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/ui/box.h"
#include "engine/ui/button.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/developer/developer.h"
#include "game/developer/log_config.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/language_control.h"
#include "game/online/qz_social.h"
#include "game/play/board_base.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/shell/home/home_controller.h"
#include "game/shell/settings/feedback_dialog.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/prefs_guides.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "game/ui/feature_button.h"
#include "game/ui/links.h"
#include "game/ui/mono_utils.h"
#include "game/ui/music.h"
#include "platform/services.h"

SCENE_CLASS(SettingDialog, Dialog, levelText, userId, version, rows, language, music,
            changeBackgroundButton, home, contactUs, others, saveProgress, levels, privacyPolicy,
            OnshowDialogSelectLanguage, OnMusicClick, OnChangeBackgroundClick, OnBackHome,
            OnHowToPlayClick, OnShowWordList, ButtonReview, ButtonFeedBack,
            OnShowDialogSaveProgress, OnBackWorldSelect, OnPrivacyPolicyClick, OnShareClick,
            OnVersionClick)

namespace {

constexpr float kAroundRows = 121;   // Above and below them, for the ribbon and the last line.

// For dialogs that take the place of the settings.
void Open(DialogType type) {
    DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
}

// The level and the button for invitations stand where home's last buttons and the coins are.
void WithholdCovered(bool withheld) {
    // Coins and home are looked up separately, as either may be missing: without home the coins
    // are still withheld.
    if (auto& coins = MonoUtils::rightButtonGold) coins->Withhold(withheld);
    auto& home = HomeController::instance;
    if (!home) return;
    for (auto& button : {home->btnLeaderboard, home->promotionButton})
        button->Withhold(withheld);
}

}   // namespace

void SettingDialog::OnCreate() {
    Dialog::OnCreate();
    const bool atHome = Scenes::Current() == Const::INDEX_SCENE_HOME;
    changeBackgroundButton->SetActive(atHome);
    home->SetActive(!atHome);
    contactUs->SetActive(FeedbackDialog::CanOpen());
    saveProgress->SetActive(atHome);
    levels->SetActive(!atHome);
    privacyPolicy->SetActive(!Const::POLICY_LINK().empty());
    // The three share `others`, which goes when none of them is shown. `ActiveSelf` asks for their
    // own switches, whatever the state of what surrounds them.
    others->SetActive(saveProgress->ActiveSelf() || levels->ActiveSelf() ||
                      privacyPolicy->ActiveSelf());
    // This must follow all the switches above, or the panel would be sized for other rows. Rows
    // 600 high give 600 + 121 = 721.
    rows->ArrangeNow();
    panel->size.y = rows->Size().y + kAroundRows;
}

void SettingDialog::OnEnable() {
    Dialog::OnEnable();
    WithholdCovered(true);
}

void SettingDialog::OnDisable() {
    // Undoes what `OnEnable` did; without it the coins and home's buttons would stay withheld once
    // the settings are gone.
    WithholdCovered(false);
    Dialog::OnDisable();
}

void SettingDialog::InitTextByLanguage() {
    // The level is counted from 0: 11 is shown as 12.
    levelText->SetText(
        DataMultiLanguage::Get("setting_level", ConfigController::GetLevelCurrent() + 1));
    userId->SetText(
        DataMultiLanguage::Get("settingdialog_user_id", GameAnalyticsController::GetAfUserId()));
    version->SetText(DataMultiLanguage::Get("settingdialog_version_text",
                                            platform::services.device->AppVersion()));
    language->SetSign(LanguageControl::GetFlag(idLanguage));
    language->SetAmount(LanguageControl::GetNameLanguage(idLanguage));
    // The stored number may lie outside the list. With six tracks, 9 shows track 5 and -1 shows
    // track 0. The list must hold at least one, since the clamp's upper bound can't be below 0.
    const int last = static_cast<int>(Music::nameMusicVip.size()) - 1;
    const int track = std::clamp(Prefs::IndexMusicItemVipSelected.Get(), 0, last);
    music->SetAmount(Text::Key(Music::nameMusicVip[track].name));
}

void SettingDialog::OnVersionClick() {
    constexpr int kMost = 30, kMostInTests = 5;
    if (!Developer::IsOpen()) return;
    const bool isTest = ConfigController::instance.finalTestMode;
    // The log opens at the tap after the limit, the 31st or in tests the 6th, and the count begins
    // anew. Taps don't count where `Developer` isn't open.
    if (++versionTaps_ <= (isTest ? kMostInTests : kMost)) return;
    versionTaps_ = 0;
    LogConfig::Show(*this);
}

void SettingDialog::OnshowDialogSelectLanguage() {
    Open(DialogType::SelectLanguageDialog);
}

void SettingDialog::OnMusicClick() {
    Open(DialogType::VipMusicSelect);
}

void SettingDialog::OnChangeBackgroundClick() {
    DialogController::instance->ShowDialog(DialogType::ChangeBackgroundDialog,
                                           DialogShow::OVER_CURRENT);
}

void SettingDialog::OnBackHome() {
    // It captures nothing of the dialog, so it may still run after `Close`. With a board on the
    // screen it is handed to the fade; otherwise the scene is loaded at once.
    auto goHome = [] { CUtils::LoadScene(Const::INDEX_SCENE_HOME); };
    if (BoardBase::current) {
        BackGroundController::instance->FadeUI(goHome);
    } else {
        goHome();
    }
    Close();
}

void SettingDialog::OnHowToPlayClick() {
    Open(DialogType::HowtoPlay);
}

void SettingDialog::OnShowWordList() {
    Open(DialogType::WordList);
}

void SettingDialog::ButtonReview() {
    Open(DialogType::Rate);
}

void SettingDialog::ButtonFeedBack() {
    // `FeedbackDialog::Open` asks `CanOpen` once more, the same test that shows or hides the row
    // in `OnCreate`.
    FeedbackDialog::Open();
}

void SettingDialog::OnShowDialogSaveProgress() {
    Open(DialogType::saveProgressDialog);
}

void SettingDialog::OnBackWorldSelect() {
    // Unlike the way home, this one loads its scene without a fade, board or not.
    CUtils::LoadScene(Const::INDEX_SCENE_SELECT_LEVEL);
    Close();
}

void SettingDialog::OnPrivacyPolicyClick() {
    // `OnCreate` hides the button when the link is empty. The settings stay open behind the page.
    OpenLink(Const::POLICY_LINK());
}

void SettingDialog::OnShareClick() {
    Venmora::QZSocial::ShareOneLink();
    Close();
}
