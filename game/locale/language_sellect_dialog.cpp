/*
 * Lets the player pick a language and asks before changing it, because the change wipes level
 * progress. A click on a row only remembers its id and shows the question; after a yes the
 * question hides first, then the language is switched, progress deleted and the home scene loaded.
 */
#include "game/locale/language_sellect_dialog.h"

#include "engine/anim/animator.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/store/preference_store.h"
#include "engine/ui/toggle.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/language_control.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_modes.h"

SCENE_CLASS(LanguageSellectDialog, Dialog, imagesChoose, confirmGameObj, textMessagerLaguage,
            OnshowConfirm, OnYesButtonClick, ClosePopupConfirm)

void LanguageSellectDialog::OnStart() {
    Dialog::OnStart();
    DetectLanguage();
}

// A toggle's place in the list is its language id, so the list must keep the order of the ids.
void LanguageSellectDialog::DetectLanguage() {
    for (size_t i = 0; i < imagesChoose.size(); ++i)
        imagesChoose[i]->SetOn(static_cast<int>(i) == LanguageControl::instance.idLanguage);
}

void LanguageSellectDialog::OnshowConfirm(int id) {
    DetectLanguage();   // The row that was clicked isn't chosen yet.
    idSelectLanguage_ = id;
    // The sentence is in the language in force, but the name inside it comes from the column of
    // the language picked.
    textMessagerLaguage->SetText(
        DataMultiLanguage::Get("languageSLDialog_confirmMessage",
                               DataMultiLanguage::GetIn(id, "languageSLNameLV_with_English")));
    confirmGameObj->Show();
    confirmGameObj->Get<Animator>()->Trigger("show");
}

void LanguageSellectDialog::OnYesButtonClick() {
    HideConfirm([this] { OnLanguageSellect(idSelectLanguage_); });
}

void LanguageSellectDialog::ClosePopupConfirm() {
    HideConfirm(nullptr);
}

// Waits for the length of the "hide" animation before hiding the question, and only then runs the
// step, if there is one.
void LanguageSellectDialog::HideConfirm(std::function<void()> then) {
    auto* motion = confirmGameObj->Get<Animator>();
    motion->Trigger("hide");
    After(motion->Length("hide"), [this, then = std::move(then)] {
        confirmGameObj->Hide();
        if (then) then();
    });
}

void LanguageSellectDialog::OnLanguageSellect(int language) {
    // Picking the stored language again ends here, so no progress is lost.
    if (language == CUtils::GetIDLanguage()) return;
    LanguageControl::instance.SetLanguage(language);
    // Stores the id as SetLanguage has checked it, not the argument.
    CUtils::SetIDLanguage(LanguageControl::instance.idLanguage);
    ClearDataProgressLevel();
    Close();
    CUtils::LoadScene(Const::INDEX_SCENE_HOME);
    Prefs::butterflyProcess = 0;
    DetectLanguage();
}

// Only these three keys go; the stored language and other preferences stay.
void LanguageSellectDialog::ClearDataProgressLevel() {
    for (std::string_view key : {"level_progress", "level_progressDaily", "pumpkin_progress"})
        CPlayerPrefs::DeleteKey(key);
}
