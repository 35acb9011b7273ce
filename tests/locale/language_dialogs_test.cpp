/*
 * Drives the two language dialogs by pressing their buttons and letting stage time pass. In
 * SelectLanguageDialog a choice is only marked until Submit applies it; in LanguageSellectDialog
 * it waits for the yes button, and a real change also clears the progress in play. Animations need
 * time, so the tests step the stage between presses before they look at the result.
 */
#include <gtest/gtest.h>

#include "engine/input/input.h"
#include "engine/ui/toggle.h"
#include "game/locale/language_sellect_dialog.h"
#include "game/locale/select_language_dialog.h"
#include "game/locale/select_language_item.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_modes.h"
#include "tests/test_stage.h"

namespace {

using Language = LanguageControl::Language;

void Click(SelectLanguageDialog& dialog, Language language, bool inList = false) {
    auto& block = inList ? dialog.blockOtherLanguage : dialog.blockSelectLanguage;
    for (auto* item : block->GetInChildren<SelectLanguageItem>()) {
        if (item->typeLanguage == language && item->Owner().Active()) {
            return item->Owner().Get<Button>()->Press();
        }
    }
    // Fails the test when the language has no active row in that block, rather than passing
    // without a press.
    FAIL() << "no row for " << static_cast<int>(language);
}

std::vector<Language> Marked(SelectLanguageDialog& dialog) {
    std::vector<Language> marked;
    for (auto* item : dialog.blockSelectLanguage->GetInChildren<SelectLanguageItem>()) {
        if (item->Owner().Active() && item->Owner().Get<Toggle>()->On())
            marked.push_back(item->typeLanguage);
    }
    return marked;
}

}   // namespace

TEST(LanguagePicker, AppliesOnlyWhatIsSubmitted) {
    TestStage stage;
    DonotDestroyOnLoad::Create();
    // CUtils and LanguageControl each hold the language, so both have to start at France, 1.
    CUtils::SetIDLanguage(1);
    LanguageControl::instance.SetLanguage(1);
    // The first pass leaves the dialog without submitting, so the second must find France marked
    // again; only then is Germany, 2, applied.
    for (bool submits : {false, true}) {
        auto& dialog = stage.Open<SelectLanguageDialog>("select_language_dialog");
        stage.Step(0.5f);
        EXPECT_EQ(Marked(dialog), std::vector{Language::France});   // Also after it was left.
        dialog.OnOther();
        stage.Step(0.6f);
        Click(dialog, Language::Germany, true);
        stage.Step(1.2f);
        // The second tap falls on a row that is already marked and must leave it marked, unlike a
        // plain toggle.
        for (int taps = 0; taps < 2; ++taps)
            Click(dialog, Language::Germany);
        EXPECT_EQ(Marked(dialog), std::vector{Language::Germany});
        EXPECT_EQ(LanguageControl::instance.idLanguage, 1);
        if (submits) dialog.Submit();
        dialog.Destroy();
        stage.Frames(2);
    }
    EXPECT_EQ(LanguageControl::instance.idLanguage, 2);
    EXPECT_EQ(CUtils::GetIDLanguage(), 2);
}

TEST(LanguagePicker, StartsTheGameOnceOnTheLoadingScreen) {
    TestStage stage;
    auto& dialog = stage.Open<SelectLanguageDialog>("select_language_dialog");
    int chosen = 0;
    dialog.ShowFirst(nullptr, [&] { ++chosen; });
    stage.Step(0.5f);
    EXPECT_FALSE(dialog.closeButton->Active());
    Click(dialog, Language::France);
    dialog.Submit();
    // Comes before any stage time has passed, as in a quick double tap, and must not run the
    // callback again.
    dialog.Submit();
    stage.Step(1);
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(CUtils::GetIDLanguage(), 1);
}

TEST(LanguagePicker, LeadsOnHoweverQuicklyItsListIsLeft) {
    // OnBack comes 1, 5 or 20 frames after the list was opened. Whatever is still moving then, one
    // second later the list must be off and the play button open to touch.
    for (int frames : {1, 5, 20}) {
        SCOPED_TRACE(frames);
        TestStage stage;
        auto& dialog = stage.Open<SelectLanguageDialog>("select_language_dialog");
        dialog.ShowFirst(nullptr, [] {});
        stage.Step(0.5f);
        dialog.OnOther();
        stage.Frames(frames);
        dialog.OnBack();
        stage.Step(1);
        EXPECT_TRUE(Input::IsOpenToTouch(*dialog.play));
        EXPECT_FALSE(dialog.blockOtherLanguage->Active());
    }
}

TEST(LanguageQuestion, ChangesNothingForTheSameLanguage) {
    struct Case {
        int language;
        std::string progress;
    };
    // A new stage starts with language 0. Choosing 0 again keeps the half level and the 3, while 2
    // clears the text and sets the number to 0.
    for (const Case& c : {Case{0, "half a level"}, Case{2, ""}}) {
        SCOPED_TRACE(c.language);
        TestStage stage;
        CUtils::SetDataProcessLevel("half a level");
        Prefs::butterflyProcess = 3;
        auto& dialog = stage.Open<LanguageSellectDialog>("language_sellect_dialog");
        dialog.Show(false);
        stage.Step(0.5f);
        dialog.imagesChoose[c.language]->Press();
        EXPECT_TRUE(dialog.imagesChoose[0]->On());   // Until she says yes.
        stage.Step(0.5f);
        dialog.OnYesButtonClick();
        stage.Step(0.5f);
        EXPECT_EQ(CUtils::GetIDLanguage(), c.language);
        EXPECT_EQ(CUtils::GetDataProcessLevel(), c.progress);
        EXPECT_EQ(Prefs::butterflyProcess, c.language == 0 ? 3 : 0);
    }
}
