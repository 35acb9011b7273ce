/*
 * Exchanges levels while the blocks, the chosen levels and the rules stay in step. The constructor
 * adds the whole set to the rules, Put tries and swaps one level, and Write has to follow to save
 * what was changed.
 */
#include "tools/levelgen/level_editor.h"

#include <algorithm>

#include "tools/levelgen/letter_order.h"

LevelEditor::LevelEditor(const std::filesystem::path& words, const std::filesystem::path& out,
                         const Content& content)
    : content_(content),
      lexicon_(words, content.language.code),
      blocks_(content.set, out),
      chosen_(words),
      rules_(lexicon_, content.course, content.set.levels) {
    for (int number = 1; number <= content.set.levels; ++number)
        rules_.Add(number - 1, blocks_.At(number));
}

std::vector<std::string> LevelEditor::Put(int number, LevelJsonData level) {
    const int index = number - 1;
    LevelJsonData& old = blocks_.At(number);
    ArrangeLetters(level, lexicon_.Crude(), content_.course, index);
    // Without this the new level would be judged against the one that it replaces.
    rules_.Remove(index, old);
    auto faults = rules_.FaultsOf(index, level, true);
    if (faults.empty()) {
        chosen_.Choose(std::string(content_.set.folder), number, level);
        changed_.push_back(number);
        old = std::move(level);
    }
    // `old` refers into the blocks: by now it is the new level, or after faults still the former
    // one.
    rules_.Add(index, old);
    return faults;
}

void LevelEditor::Write() {
    if (changed_.empty()) return;
    chosen_.Write();
    // One span covers all changes: 12 and 40 write 12 to 40.
    const auto [first, last] = std::ranges::minmax(changed_);
    blocks_.Write(first, last);
}
