/*
 * Fills the dialog with a butterfly's current name, checks what the player typed and stores it
 * through ButterfliesGardenController. ShowDialog has to come before Confirm, which saves under
 * the type and garden kept there.
 */
#include "game/garden/personalize_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/ui/text_field.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_figure.h"
#include "game/ui/toast.h"

SCENE_CLASS(PersonalizeDialog, GardenPanel, butterflyAvatar, inputField, Confirm)

namespace {

constexpr int kShortest = 3;   // UTF-16 units.

}   // namespace

void PersonalizeDialog::ShowDialog(int type, int garden) {
    Come();
    type_ = type;
    garden_ = garden;
    butterflyAvatar->SetKind(garden, type);
    inputField->SetText(ButterfliesGardenController::GetName(type, garden));
}

// Without a name it has its kind's again.
void PersonalizeDialog::Confirm() {
    std::string name(Letters::Trimmed(inputField->GetText()));
    // Two letters are refused and the dialog stays open for another try. Empty text passes,
    // because the next step replaces it with the default name.
    if (!name.empty() && Letters::Units16(name) < kShortest)
        return Toast::ShowMessage(Text::Key("toast_rename_error"));
    if (name.empty()) name = ButterfliesGardenController::GetDefaultName(type_, garden_);
    ButterfliesGardenController::ChangeNameButterfly(type_, garden_, name);
    Toast::ShowMessage(Text::Key("toast_rename_success"));
    // Comes after the name is stored, so a listener that reads it again gets the new one.
    onRenamed();
    Close();
}

void PersonalizeDialog::Close() {
    inputField->Unfocus();
    GardenPanel::Close();
}
