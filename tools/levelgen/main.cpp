// levelgen: makes the levels and the dictionary lists that the game ships with.
#include <future>
#include <iostream>
#include <stdexcept>

#include "tools/levelgen/files.h"
#include "tools/levelgen/level_check.h"
#include "tools/levelgen/level_replacer.h"
#include "tools/levelgen/level_writer.h"

namespace {

namespace fs = std::filesystem;

struct Language {
    const char* code;         // Of the word lists.
    const char* dictionary;   // Of the packaged dictionary.
    int dictionaryLetters;    // As many as a wheel can spell.
};
constexpr Language kLanguages[] = {{"en", "EN", 9}, {"fr", "FR", 7}, {"de", "DE", 7}};

struct Content {
    const LevelSet& set;
    Course course;
    int language;
};
constexpr Content kContent[] = {
    {kMainLevels[0], Course::Main, 0},   {kMainLevels[1], Course::Main, 1},
    {kMainLevels[2], Course::Main, 2},   {kDailyLevels[0], Course::Daily, 0},
    {kDailyLevels[1], Course::Daily, 1}, {kDailyLevels[2], Course::Daily, 2},
    {kPackLevels, Course::Pack, 0},
};

void MakeAll(const fs::path& words, const fs::path& out) {
    std::vector<Lexicon> lexicons;
    for (const Language& language : kLanguages) {
        const Lexicon& lexicon = lexicons.emplace_back(words, language.code);
        WriteFile(out / "Dictionary" / (std::string("Dictionary_") + language.dictionary + ".txt"),
                  lexicon.DictionaryText(language.dictionaryLetters));
    }
    std::vector<std::future<void>> sets;
    for (const Content& content : kContent) {
        sets.push_back(std::async(std::launch::async, [&] {
            WriteSet(lexicons[content.language], content.course, content.set, out);
        }));
    }
    for (auto& set : sets)
        set.get();
}

// Returns whether all sets are sound. The result counts them for the run of all checks.
bool CheckAll(const fs::path& words, const fs::path& result) {
    bool isSound = true;
    for (const Content& content : kContent) {
        const Lexicon lexicon(words, kLanguages[content.language].code);
        isSound = CheckSet(lexicon, content.course, content.set) == 0 && isSound;
    }
    if (isSound) WriteFile(result, std::to_string(std::size(kContent)) + " sets of levels\n");
    return isSound;
}

bool Replace(const fs::path& words, const fs::path& out, const std::string& folder, int first,
             int last) {
    for (const Content& content : kContent) {
        if (content.set.folder != folder || content.course == Course::Pack) continue;
        return ReplaceLevels(words, kLanguages[content.language].code, content.course, content.set,
                             first, last, out) == 0;
    }
    throw std::runtime_error("no such main or daily levels: " + folder);
}

}   // namespace

int main(int argc, char** argv) {
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    const std::string command = arguments.empty() ? "" : arguments[0];
    try {
        if (command == "--check" && arguments.size() == 3) {
            return !CheckAll(arguments[1], arguments[2]);
        }
        if (command == "--replace" && arguments.size() == 6) {
            return !Replace(arguments[1], arguments[2], arguments[3], std::stoi(arguments[4]),
                            std::stoi(arguments[5]));
        }
        if (arguments.size() == 2) {
            MakeAll(arguments[0], arguments[1]);
            return 0;
        }
    } catch (const std::exception& error) {
        std::cerr << "levelgen: " << error.what() << '\n';
        return 1;
    }
    std::cerr << "levelgen WORDS OUTPUT          makes all levels and dictionaries\n"
                 "levelgen --check WORDS RESULT  tries the levels that the build has made\n"
                 "levelgen --replace WORDS OUTPUT FOLDER FIRST LAST\n"
                 "                               makes some anew, such as Main/English 7 9\n";
    return 2;
}
