#include "game/ui/show_name.h"

#include "engine/core/letters.h"
#include "engine/draw/label.h"

void ShowName(Label& label, const std::string& name) {
    constexpr float kLeast = 18;
    const float widest = label.Size().x * label.fontSize / std::min(kLeast, label.fontSize);
    if (widest > 0) return ShowName(label, name, widest);
    label.SetText(name);
}

void ShowName(Label& label, const std::string& name, float widest,
              const std::function<std::string(const std::string&)>& say) {
    label.SetText(say(name));
    std::vector<std::string> letters = Letters::Split(name);
    while (label.PreferredWidth() > widest && letters.size() > 1) {
        letters.pop_back();
        std::string begin;
        for (const std::string& letter : letters)
            begin += letter;
        label.SetText(say(Join(Letters::Trimmed(begin), "…")));
    }
}
