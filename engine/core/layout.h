#pragma once

#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Component;

// Scenes, dialogs and parts as data: every `.ui` file below `game/`, `engine/` and `tests/`, known
// by its name without folder and ending. `docs/layouts.md` has the format.
class Layouts {
public:
    // Builds a layout into a parent: fields set, references bound, OnCreate run. Null, with a
    // message for each mistake, when there is no such layout.
    static Component* Build(std::string_view name, Component& parent);
    static bool Exists(std::string_view name);

    // All layouts whose root has this property, with its value: {"SHOP", "shop_dialog"}.
    static std::vector<std::pair<std::string, std::string>> With(std::string_view property);

    // All words of its properties and of the layouts in it, less those of parts that are hidden at
    // first: what it will show can be prepared.
    static std::set<std::string> Words(std::string_view name);

    // The mistakes found since the last call, as "game/a.ui:7: Label has no 'txet'".
    static std::vector<std::string> TakeMessages();
    static std::vector<std::string> All();
    static void Rescan();   // After the resources' root has changed.
};
