/*
 * Turns typed names into ones that can be drawn, and cuts those that are too long for their label.
 */
#include "game/ui/show_name.h"

#include "engine/core/letters.h"
#include "engine/draw/label.h"
#include "engine/draw/typeface.h"

std::string ShownName(const std::string& name, std::string_view kind) {
    if (Typeface::Named("fonts/Nunito-ExtraBold").Draws(name)) return name;
    // The same number for everybody who sees it.
    uint32_t number = 0;
    // Unsigned arithmetic wraps on long names, which does no harm here. The single letter "a",
    // byte 97, would give user_1097.
    for (unsigned char byte : name)
        number = number * 31 + byte;
    return Join(kind, '_', 1000 + number % 9000);
}

void ShowName(Label& label, const std::string& name) {
    constexpr float kLeast = 18;
    // A label 200 wide at size 36 allows 400, as at size 18 that text is half as wide.
    const float widest = label.Size().x * label.fontSize / std::min(kLeast, label.fontSize);
    if (widest > 0) return ShowName(label, name, widest);
    label.SetText(ShownName(name));
}

void ShowName(Label& label, const std::string& typed, float widest,
              const std::function<std::string(const std::string&)>& say) {
    const std::string name = ShownName(typed);
    label.SetText(say(name));
    std::vector<std::string> letters = Letters::Split(name);
    // Whole letters are dropped, not bytes, and the first one stays even if it is too wide.
    while (label.PreferredWidth() > widest && letters.size() > 1) {
        letters.pop_back();
        std::string begin;
        for (const std::string& letter : letters)
            begin += letter;
        label.SetText(say(Join(Letters::Trimmed(begin), "…")));
    }
}
