// levelgen: makes the levels and the dictionary lists that the game ships with.
#include <iostream>
#include <stdexcept>

#include "engine/core/resources.h"
#include "tools/levelgen/arguments.h"
#include "tools/levelgen/files.h"
#include "tools/levelgen/level_check.h"
#include "tools/levelgen/level_commands.h"
#include "tools/levelgen/level_replacer.h"
#include "tools/levelgen/level_writer.h"
#include "tools/levelgen/word_check.h"

namespace {

namespace fs = std::filesystem;

// Used by the commands that replace or lay levels. The full run and --check take their folder from
// the command line instead.
const fs::path kWords = Resources::Root() / "assets/words";

// Returns whether all words and sets are sound. The result counts them for the run of all checks.
bool CheckAll(const fs::path& words, const fs::path& result) {
    const ChosenLevels chosen(words);
    bool isSound = true;
    for (const Language& language : kLanguages) {
        // The call stands before isSound, so that a fault in one language doesn't keep the next
        // ones from being checked. The sets below are handled the same way.
        isSound = CheckWords(words, language.code, language.dictionary,
                             language.dictionaryLetters) == 0 &&
                  isSound;
    }
    for (const Content& content : kContent) {
        const Lexicon lexicon(words, content.language.code);
        isSound = CheckSet(lexicon, content, chosen) == 0 && isSound;
    }
    // Written only when everything has passed, so a failed check leaves no new result.
    if (isSound) WriteFile(result, std::to_string(std::size(kContent)) + " sets of levels\n");
    return isSound;
}

// Takes the arguments in the order of the command line, so these statements can't change places.
// ReplaceLevels returns how many levels had to stay, and a single one makes the command fail.
bool Replace(Arguments& arguments) {
    const Content& content = arguments.TakeChangeable();
    const auto [first, last] = arguments.TakeRange(content.set.levels);
    const LevelWish wish = arguments.TakeWish();
    return ReplaceLevels(kWords, Resources::Made(), content, first, last, wish) == 0;
}

// With a folder and a number the words become that level; otherwise they are only tried out.
// Without a folder the first entry of kContent, the English main levels, sets the language and
// course.
bool Lay(Arguments& arguments) {
    const bool hasFolder = arguments.HasFolder();
    const Content& content = hasFolder ? arguments.TakeChangeable() : kContent[0];
    // A number is looked for only behind a folder. Whatever is left after these two is taken as
    // words.
    const bool isPlaced = hasFolder && arguments.HasNumber();
    const int number = isPlaced ? arguments.TakeNumber("NUMBER", 1, content.set.levels) : 0;
    const auto words = arguments.TakeAll("WORD");
    const Lexicon lexicon(kWords, content.language.code);
    const auto boards = LayLevel(lexicon, words);
    // Placing gets all the boards that were found, while a trial uses just the first.
    return isPlaced ? PlaceLevel(kWords, Resources::Made(), content, number, boards)
                    : TryLevel(lexicon, content.course, boards.front());
}

constexpr const char* kHelp =
    "levelgen --list FOLDER FIRST LAST [board]   what the levels hold, such as Main/English 1 100\n"
    "levelgen --lay [FOLDER [NUMBER]] WORD...    lays words out, English ones without a folder;\n"
    "                                            with a number they become that level\n"
    "levelgen --replace FOLDER FIRST LAST [answers=7 shortest=3 longest=6 average=4-4.5 "
    "common=90-60]\n"
    "                                            makes some anew; wishes may change over the "
    "range\n"
    "levelgen --reached FILE FIRST LAST          of players' newest levels: the share at each, as "
    "CSV\n"
    "levelgen WORDS OUTPUT                       makes all levels and dictionaries, as the build "
    "does\n"
    "levelgen --check WORDS RESULT               tries the words and levels that the build has "
    "made\n";

// Returns whether the command succeeded, which main turns into the exit code. Each named command
// is tried first; what remains is --check or the full run, which share the reading of their two
// paths.
bool Obey(Arguments& arguments) {
    if (arguments.Skip("--replace")) return Replace(arguments);
    if (arguments.Skip("--lay")) return Lay(arguments);
    if (arguments.Skip("--list")) {
        const LevelSet set = arguments.TakeFolder().set;
        const auto [first, last] = arguments.TakeRange(set.levels);
        const bool board = arguments.Skip("board");
        arguments.End();
        ListLevels(set, Resources::Made(), first, last, board);
        return true;
    }
    if (arguments.Skip("--reached")) {
        const std::string reached = ReadText(arguments.Take("FILE"));
        // The range is bounded by the number of English main levels, whatever the file holds.
        const auto [first, last] = arguments.TakeRange(kMainLevels[0].levels);
        arguments.End();
        std::cout << ReachedCsv(reached, first, last);
        return true;
    }
    const bool checks = arguments.Skip("--check");
    const fs::path words = arguments.Take("WORDS");
    // A mistyped command would otherwise be taken for the folder of words.
    if (words.string().starts_with("-"))
        throw std::runtime_error("there is no command " + words.string());
    const fs::path result = arguments.Take(checks ? "RESULT" : "OUTPUT");
    arguments.End();
    if (checks) return CheckAll(words, result);
    WriteAll(words, result);
    return true;
}

}   // namespace

int main(int argc, char** argv) {
    // A call without arguments shows the help and returns 2, to be told apart from a command that
    // failed.
    if (argc < 2) {
        std::cerr << kHelp;
        return 2;
    }
    try {
        Arguments arguments({argv + 1, argv + argc});
        // True from Obey becomes 0, the code for success, and false becomes 1, as for an
        // exception.
        return !Obey(arguments);
    } catch (const std::exception& error) {
        std::cerr << "levelgen: " << error.what() << '\n';
        return 1;
    }
}
