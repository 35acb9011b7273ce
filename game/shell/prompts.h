#pragma once

#include <optional>
#include <span>

#include "game/monetization/shop/store_flow.h"
#include "game/shell/dialog_controller.h"

// Something that the game opens by itself at a certain moment: an introduction, a gift, an offer.
// A table holds those of one moment in the order in which they are asked, one row each:
//     {.dialog = DialogType::BeeIntroDialog,
//      .isDue = [](const MainController& level) { return level.currentPlayingLevel == 20; },
//      .opens = [](MainController&) { CUtils::SetShowIntroBee(); }}
template <class Scene>
struct Prompt {
    std::optional<DialogType> dialog;
    std::optional<PlacementIAP> sells;   // Waits until there is a price to show.
    bool (*isDue)(const Scene&);
    // Marks it as seen, in the step that opens it. Without a dialog this is all of it.
    void (*opens)(Scene&) = [](Scene&) {};
};

struct Prompts {
    static inline bool areOn = true;   // The stage plays without them, unless it is told to.
};

// The first one that is due, if no dialog is open. False: none came.
template <class Scene>
bool OpenPrompt(std::span<const Prompt<Scene>> prompts, Scene& scene) {
    auto& dialogs = *DialogController::instance;
    if (!Prompts::areOn || !dialogs.HasRoom()) return false;
    for (const Prompt<Scene>& prompt : prompts) {
        if (prompt.sells && !StoreFlow::HasPrice(*prompt.sells)) continue;
        if (!prompt.isDue(scene)) continue;
        prompt.opens(scene);
        if (prompt.dialog) dialogs.ShowDialog(*prompt.dialog, DialogShow::REPLACE_CURRENT);
        return true;
    }
    return false;
}
