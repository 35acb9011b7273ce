/*
 * Opens windows one after another and takes a look at each, which fails where the window differs
 * from the whole drawing. `dialogs` takes the layouts whose class is a Dialog and remembers
 * between calls which are still unseen; `scenes` goes through the layouts that have a scene
 * number.
 */
#include <iostream>

#include "engine/core/class_info.h"
#include "engine/core/layout.h"
#include "engine/core/layout_file.h"
#include "game/events/btf_event_controller.h"
#include "game/events/countdown_gift.h"
#include "game/shell/dialog_controller.h"
#include "game/trivia/mini_game_event.h"
#include "tests/stage/stage.h"

namespace {

// By their class, less what is only there for others to extend.
std::set<std::string> AllDialogs() {
    const LayoutFiles layouts = ReadLayoutFiles(".ui");
    std::set<std::string> dialogs;
    for (const auto& [name, file] : layouts) {
        // A root type without a known class gives null and is left out, as are classes that aren't
        // dialogs.
        const ClassInfo* made = ClassInfo::Named(file.root.type);
        if (made && made->Is(ClassOf<Dialog>())) dialogs.insert(name);
    }
    // A layout that others extend is taken out, unless its own root has a `dialog`: then it stays
    // in.
    for (const auto& [base, name] : Layouts::With("extends"))
        if (!layouts.at(base).root.Find("dialog")) dialogs.erase(base);
    return dialogs;
}

// Some close at once where there is nothing to show.
void BeginEvents() {
    if (MiniGameEvent::MayBegin()) MiniGameEvent::Begin();
    CountdownGift::AddEvent({});
}

const StageCommand kDialogs{
    "dialogs", "[all]: looks at each that hasn't been seen yet; at last none may be left",
    [](Stage& stage, const Stage::Words& words) {
        // Filled at the first call and kept for the whole run, so a second `dialogs`, say after
        // `clock`, tries what is left.
        static std::set<std::string> unseen = AllDialogs();
        BeginEvents();
        // Goes through a copy, since names are erased from the set inside the loop.
        for (const std::string& name : std::set(unseen)) {
            std::cout << name << std::endl;   // Also of one that ends the game.
            auto& dialogs = DialogController::instance;
            Ref<Dialog> dialog = dialogs->GetDialog(name);
            dialogs->ShowDialog(*dialog, DialogShow::REPLACE_CURRENT);
            stage.Wait(0.8f);
            // The name stays in `unseen`, so a later call tries it again and `all` reports it if
            // that never works.
            if (!dialog || !dialog->IsShowing()) continue;   // Not on this day.
            try {
                stage.Look();
            } catch (const StageFailure& failure) {
                throw StageFailure(name + ": " + failure.what());
            }
            unseen.erase(name);
        }
        std::string left;
        for (const std::string& name : unseen)
            left += ' ' + name;
        if (words.size() > 1 && !left.empty()) throw StageFailure("never seen:" + left);
    }};

const StageCommand kScenes{"scenes", "looks at each", [](Stage& stage, const Stage::Words&) {
                               for (const auto& [number, layout] : Layouts::With("scene")) {
                                   stage.Do("load " + number);
                                   stage.Wait(1);
                                   stage.Look();
                               }
                           }};

}   // namespace
