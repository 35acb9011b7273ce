/*
 * Runs the language picker, either as a step of the loading screen or as a dialog over the game;
 * the first holds once `ShowFirst` has left a callback, so that call must come before `OnStart`. A
 * click on a row goes through `OnRow` into `LanguageControl::instance.TYPE`, a choice that isn't
 * in force yet, and the rows learn of it by the `OnSelectLanguage` signal. Two blocks, the few
 * usual rows and the long list, take turns by fading. `Submit` makes the choice count, then
 * returns to the loading screen or loads the home scene.
 */
#include "game/locale/select_language_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/input/input.h"
#include "engine/ui/toggle.h"
#include "game/analytics/analytics_user.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/select_language_item.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_guides.h"

SCENE_CLASS(SelectLanguageDialog, Dialog, blockSelectLanguage, blockOtherLanguage, second, third,
            other, others, play, Submit, OnOther, OnBack)

namespace {

constexpr float kFade = 0.5f;   // Seconds.

// One block is whole at any time: both half gone, their texts would be read through one another.
constexpr float kComing = 0.25f;
constexpr float kGoing = kFade - kComing;

void FadeBlock(Component& block, bool on) {
    // A block that returns before its last fade is over would otherwise be hidden by the end of
    // that fade.
    KillTweens(block);
    block.interactable = on;   // Quick fingers meet the one that comes.
    if (on) {
        block.Show();
        block.alpha = 0;
        FadeTo(block, 1, kComing);
    } else {
        // Stays whole for 0.25 s while the other block comes, fades for 0.25 s and is hidden at
        // 0.5 s; until then it still counts as active.
        FadeTo(block, 0, kGoing).After(kComing).Then([&block] { block.Hide(); });
    }
}

}   // namespace

void SelectLanguageDialog::ShowFirst(Component* titleGame, std::function<void()> chosen) {
    titleGame_ = titleGame;
    chosen_ = std::move(chosen);
}

void SelectLanguageDialog::OnStart() {
    if (IsFirst()) {
        alpha = 0;
        FadeTo(*this, 1, ShowingSeconds());
        closeButton->Hide();
    } else {
        Dialog::OnStart();
    }
    for (bool fromList : {false, true}) {
        auto& block = fromList ? blockOtherLanguage : blockSelectLanguage;
        for (auto* item : block->GetInChildren<SelectLanguageItem>()) {
            Listen(item->Owner().Get<Toggle>()->changed,
                   [this, item, fromList](bool) { OnRow(item->typeLanguage, fromList); });
        }
    }

    // This row has to be settled before `ShowThird` runs, which compares with it. A device id of 0
    // leaves it the language it has.
    auto* secondItem = second->Get<SelectLanguageItem>();
    if (int device = CUtils::GetIdLanguageDevice()) {
        secondItem->SetTypeLanguage(LanguageControl::IdToLanguage(device));
    }
    if (IsFirst()) {
        // On the loading screen the row offers one of two languages, whatever was set above:
        // German on a device that reports "germany", French on all others.
        bool german = LanguageControl::GetLanguageDevice() == "germany";
        secondItem->SetTypeLanguage(german ? Language::Germany : Language::France);
    }
    if (CUtils::IsOnLanguageThree()) {
        ShowThird(LanguageControl::IdToLanguage(Prefs::IdLanguageThree));
    }

    LanguageControl& control = LanguageControl::instance;
    control.TYPE = LanguageControl::IdToLanguage(control.idLanguage);   // Not one left unsubmitted.
    // Replaces the stored third language if the one in force is in neither of the first two rows;
    // otherwise the stored one stays.
    ShowThird(control.TYPE);
    OnSelectLanguage(control.TYPE);
    SetText(control.TYPE);
}

void SelectLanguageDialog::OnFrame() {
    // The list takes the back key for itself, and ignores it once it is on its way out. On the
    // loading screen the key does nothing while the usual rows are shown.
    if (blockOtherLanguage->ActiveSelf()) {
        if (Input::BackPressed() && blockOtherLanguage->interactable) OnBack();
    } else if (!IsFirst()) {
        Dialog::OnFrame();
    }
}

void SelectLanguageDialog::OnRow(Language language, bool fromList) {
    OnSelectLanguage(language);
    LanguageControl::instance.TYPE = language;
    SetText(language);
    CUtils::SetIdLanguageThree(static_cast<int>(language));
    if (!fromList) return;
    // For the 0.5 s in which the player sees the mark move, no other row can be picked, and the
    // back key can't call `OnBack` a second time.
    blockOtherLanguage->interactable = false;
    After(kFade, [this] { OnBack(); });
}

void SelectLanguageDialog::OnOther() {
    TurnOnSelectLanguage(false);
    TurnOnOther(true);
}

void SelectLanguageDialog::OnBack() {
    TurnOnOther(false);
    TurnOnSelectLanguage(true);
}

void SelectLanguageDialog::TurnOnSelectLanguage(bool on) {
    closeButton->SetActive(on && !IsFirst());
    FadeBlock(*blockSelectLanguage, on);
    if (!on) return;
    // The list may have changed the choice, so the rows are brought up to date as they return.
    ShowThird(LanguageControl::instance.TYPE);
    OnSelectLanguage(LanguageControl::instance.TYPE);
    if (titleGame_) FadeTo(*titleGame_, 1, kFade);
}

void SelectLanguageDialog::TurnOnOther(bool on) {
    FadeBlock(*blockOtherLanguage, on);
    if (on && titleGame_) FadeTo(*titleGame_, 0, kFade);
}

// Only for a language that the first two rows lack.
void SelectLanguageDialog::ShowThird(Language language) {
    if (language == Language::English ||
        language == second->Get<SelectLanguageItem>()->typeLanguage) {
        return;
    }
    other->Hide();
    third->Show();
    third->Get<SelectLanguageItem>()->SetTypeLanguage(language);
}

void SelectLanguageDialog::SetText(Language language) {
    const int id = static_cast<int>(language);
    SetTitle(DataMultiLanguage::GetIn(id, "select_language"));
    others->SetTitle(DataMultiLanguage::GetIn(id, "other_languages"));
    other->SetText(DataMultiLanguage::GetIn(id, "other_languages"));
    play->SetText(DataMultiLanguage::GetIn(id, "common_play"));
}

void SelectLanguageDialog::Submit() {
    LanguageControl::instance.ChangeIdLanguage();
    if (IsFirst()) {
        // A second click during the fade must not start another one, or `chosen_` would run twice.
        if (std::exchange(firstSubmit_, true)) return;
        FadeTo(*this, 0, HidingSeconds()).Then([this] {
            Hide();
            chosen_();
        });
        return;
    }
    ConfigController::CheckSetMaxLevel();
    CUtils::LoadScene(Const::INDEX_SCENE_HOME);
    DialogController::instance->CleanUpDialog();
    Analytics::SetUserPropertyIdLanguage();
    if (Prefs::HasChangeLanguage) return;
    Prefs::HasChangeLanguage = true;
    Analytics::SetUserPropertyHasChangeLanguage();
}
