#pragma once

#include <string>
#include <string_view>

#include "engine/core/service.h"
#include "game/shell/dialog_type.h"

// Links that open a dialog, from a reminder or another app:
//   trelvan://openevent?eventname=LuckySpin&indexscene=1&option=1
// `eventname` is a DialogType, `indexscene` where it opens (home when absent), `option` a
// DialogShow. Anybody can write a link: it opens only what is free to open, or due.
class DeepLinkController : public Service<DeepLinkController> {
public:
    void OnStart() override;   // Follows the link that opened the game, and later ones.
    void OnDeepLinkActivated(const std::string& url);

private:
    Routine LoadDialogAsync(int indexScene, std::string dialogName, DialogShow show);
    static DialogType ConvertDialogName(std::string_view dialogName);
    static void TryShowDialog(DialogType type, DialogShow show);
};
