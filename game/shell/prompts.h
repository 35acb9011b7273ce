#pragma once

#include <optional>
#include <span>

#include "game/monetization/shop/store_flow.h"
#include "game/shell/dialog_controller.h"

// Who comes first. One thing opens at a time, and where only one does, the others wait for the next
// level. So a table begins with what can't wait, and ends with what may lead the player away from
// all that stands behind it. Its `static_assert` sees to that.
enum class Turn {
    Now,         // Belongs to this one level.
    Later,       // Is due until it has been seen.
    LeadsAway,   // So is this; its button leaves the screen.
};

// Something that the game opens by itself at a certain moment: an introduction, a gift, an offer.
// A table holds those of one moment in the order in which they are asked, one row each:
//     {.turn = Turn::Now,
//      .dialog = DialogType::BeeIntroDialog,
//      .isDue = [](const MainController& level) { return level.currentPlayingLevel == 20; },
//      .opens = [](MainController&) { CUtils::SetShowIntroBee(); }}
template <class Scene>
struct Prompt {
    Turn turn = Turn::Later;
    std::optional<DialogType> dialog;
    std::optional<PlacementIAP> sells;   // Waits until there is a price to show.
    // Only asks: what is due isn't seen yet, and may have to wait.
    bool (*isDue)(const Scene&);
    // Marks it as seen, in the step that opens it; what pays is owed in the same one. Without a
    // dialog this is all of it.
    void (*opens)(Scene&) = [](Scene&) {};
};

struct Prompts {
    static inline bool areOn = true;   // The stage plays without them, unless it is told to.
};

// The first one that is due, up to that turn; null for none.
template <class Scene>
const Prompt<Scene>* DuePrompt(std::span<const Prompt<Scene>> prompts, const Scene& scene,
                               Turn last = Turn::LeadsAway) {
    if (!Prompts::areOn) return nullptr;
    for (const Prompt<Scene>& prompt : prompts) {
        if (prompt.turn > last) break;
        if (prompt.sells && !StoreFlow::HasPrice(*prompt.sells)) continue;
        if (prompt.isDue(scene)) return &prompt;
    }
    return nullptr;
}

// Opens it, where it would be seen. False: none came.
template <class Scene>
bool OpenPrompt(std::span<const Prompt<Scene>> prompts, Scene& scene, Turn last = Turn::LeadsAway) {
    auto& dialogs = *DialogController::instance;
    const Prompt<Scene>* prompt = dialogs.HasRoom() ? DuePrompt(prompts, scene, last) : nullptr;
    if (!prompt) return false;
    prompt->opens(scene);
    if (prompt->dialog) dialogs.ShowDialog(*prompt->dialog, DialogShow::REPLACE_CURRENT);
    return true;
}
