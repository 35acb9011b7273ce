#include "game/ui/show_name.h"

#include "engine/core/letters.h"
#include "engine/draw/label.h"

void ShowName(Label& label, const std::string& name) {
    constexpr float kLeast = 18;
    const float room = label.Size().x * label.fontSize / std::min(kLeast, label.fontSize);
    label.SetText(name);
    if (room <= 0) return;
    std::vector<std::string> letters = Letters::Split(name);
    while (label.PreferredWidth() > room && letters.size() > 1) {
        letters.pop_back();
        std::string begin;
        for (const std::string& letter : letters)
            begin += letter;
        label.SetText(Join(Letters::Trimmed(begin), "…"));
    }
}
