#pragma once

#include <string>
#include <string_view>

#include "engine/core/service.h"
#include "game/shell/dialog_controller.h"

// Links that open a dialog, from a reminder or another app:
//   trelvan://openevent?eventname=LuckySpin&indexscene=1&option=1
// `eventname` is a DialogType, `indexscene` where it opens (home when absent), `option` a
// DialogShow. Anybody can write a link: it opens only what is free to open, or due.
class DeepLinkController : public Service<DeepLinkController> {
public:
    struct Link {
        int indexScene = 1;   // Home.
        std::string eventName;
        DialogShow show = DialogShow::REPLACE_CURRENT;
    };

    void OnStart() override;   // Follows the link that opened the game, and later ones.
    // None for what is no link to a dialog, or a malformed one.
    static std::optional<Link> Read(std::string_view url);
    void OnDeepLinkActivated(const std::string& url);

private:
    Routine LoadDialogAsync(int indexScene, std::string dialogName, DialogShow show);
    static DialogType ConvertDialogName(std::string_view dialogName);
    static void TryShowDialog(DialogType type, DialogShow show);
};
