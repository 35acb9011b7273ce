/*
 * Makes a temporary resource root that links to the real folders and adds a minimal layout for
 * each dialog and scene without one. It is the root for as long as the object lives; then the
 * folder is deleted and the former root comes back. Layouts are scanned again after both changes.
 */
#pragma once

#include <unistd.h>

#include "engine/core/enum_names.h"
#include "engine/core/layout.h"
#include "engine/core/resources.h"
#include "engine/core/scenes.h"
#include "engine/store/files.h"
#include "game/shell/dialog_controller.h"

// The game as it will be: every dialog and scene has a layout.
class FinishedGame {
public:
    FinishedGame() : root_(Resources::Root()) {
        const std::filesystem::path finished =
            std::filesystem::temp_directory_path() / Join("trelvan-finished-", getpid());
        // A run with the same process id may have left its folder behind, and create_symlink fails
        // where a link exists.
        std::filesystem::remove_all(finished);
        std::filesystem::create_directories(finished / "tests");
        for (const char* folder : {"assets", "build", "engine", "game"})
            std::filesystem::create_symlink(root_ / folder, finished / folder);
        const auto add = [&](const std::string& name, const std::string& layout) {
            Files::Write(finished / "tests" / Join(name, "_stand_in.ui"), layout);
        };
        // The first number without a name ends the loop, so DialogType must count up from 0
        // without gaps.
        for (int i = 0; !EnumName(static_cast<DialogType>(i)).empty(); ++i) {
            const auto type = static_cast<DialogType>(i);
            if (DialogController::IsBuilt(type)) continue;
            add(Join("dialog", i), Join("Dialog {\n dialog: ", EnumName(type), "\n}\n"));
        }
        for (int scene = 0; scene < 8; ++scene) {
            if (!Scenes::Exists(scene))
                add(Join("scene", scene), Join("Component {\n scene: ", scene, "\n}\n"));
        }
        Use(finished);
    }
    ~FinishedGame() {
        // The root is still the temporary folder here. remove_all deletes the links themselves and
        // not what they point to.
        std::filesystem::remove_all(Resources::Root());
        Use(root_);
    }

private:
    static void Use(const std::filesystem::path& root) {
        Resources::SetRoot(root);
        Layouts::Rescan();
    }

    std::filesystem::path root_;
};
