#include "game/shell/dialog_panel.h"

#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"

SCENE_CLASS(DialogPanel, Picture, ribbon, SetTitle)

void DialogPanel::SetTitle(Text title) {
    ribbon->SetActive(!(title == Text()));
    ribbon->SetText(std::move(title));
}
