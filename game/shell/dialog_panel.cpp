/*
 * Swaps the panel's picture and shows or hides its ribbon, depending on whether a title is given.
 */
#include "game/shell/dialog_panel.h"

#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"

SCENE_CLASS(DialogPanel, Picture, ribbon, SetTitle)

void DialogPanel::SetTitle(Text title) {
    const bool hasTitle = title != Text();
    SetPicture(hasTitle ? "ui/panel_titled" : "ui/panel");
    ribbon->SetActive(hasTitle);
    ribbon->SetText(std::move(title));
}
