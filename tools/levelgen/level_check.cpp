/*
 * Tests the levels of one set in order and adds each to the rules only after its own test, so the
 * rules then hold just the loadable levels before it. Faults go to the error output and into the
 * returned count. A wheel that has no clean order is only mentioned on the standard output.
 */
#include "tools/levelgen/level_check.h"

#include <iostream>

#include "game/play/levels/game_level_loader.h"
#include "tools/levelgen/letter_order.h"
#include "tools/levelgen/level_rules.h"

int CheckSet(const Lexicon& lexicon, const Content& content, const ChosenLevels& chosen) {
    constexpr int kMostShown = 20;
    const auto& [set, course, language] = content;
    const auto& chosenOnes = chosen.Of(std::string(set.folder));
    LevelRules rules(lexicon, course, set.levels);
    int faults = 0;
    for (int index = 0; index < set.levels; ++index) {
        const auto fault = [&, &folder = set.folder](const std::string& text) {
            // Counting goes on past the limit: of 25 faults 20 are printed, but 25 are returned.
            if (++faults <= kMostShown)
                std::cerr << folder << ' ' << index + 1 << ": " << text << '\n';
        };
        const auto loaded =
            GameLevelLoader::LoadFromJson(set.folder, index, index % 10, course == Course::Main);
        if (!loaded) {
            fault("can't be loaded");
            continue;
        }
        const LevelJsonData level{loaded->word, loaded->answers, loaded->dataGrid};
        const auto found = rules.FaultsOf(index, level, chosenOnes.contains(index + 1));
        for (const auto& text : found)
            fault(text);
        // A level with faults is added as well, so later ones are tested with it in place.
        rules.Add(index, level);
        // Some letters show a crude word in whatever order.
        if (found.empty() &&
            CountCrude(WheelPieces(level.word, course), lexicon.Crude(), course, index) > 0)
            std::cout << set.folder << ' ' << index + 1 << ": no order of " << level.word
                      << " is clean\n";
    }
    return faults;
}
