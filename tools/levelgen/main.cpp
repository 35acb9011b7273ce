// levelgen: makes the levels and the dictionary lists that the game ships with.
#include <future>
#include <iostream>
#include <stdexcept>

#include "engine/core/resources.h"
#include "tools/levelgen/files.h"
#include "tools/levelgen/level_check.h"
#include "tools/levelgen/level_commands.h"
#include "tools/levelgen/level_replacer.h"
#include "tools/levelgen/level_writer.h"
#include "tools/levelgen/word_check.h"

namespace {

namespace fs = std::filesystem;

const fs::path kWords = Resources::Root() / "assets/words";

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
    const ChosenLevels chosen(words);
    std::vector<Lexicon> lexicons;
    for (const Language& language : kLanguages) {
        const Lexicon& lexicon = lexicons.emplace_back(words, language.code);
        WriteFile(out / "Dictionary" / (std::string("Dictionary_") + language.dictionary + ".txt"),
                  lexicon.DictionaryText(language.dictionaryLetters));
    }
    std::vector<std::future<void>> sets;
    for (const Content& content : kContent) {
        sets.push_back(std::async(std::launch::async, [&] {
            WriteSet(lexicons[content.language], content.course, content.set, chosen, out);
        }));
    }
    for (auto& set : sets)
        set.get();
}

// Returns whether all words and sets are sound. The result counts them for the run of all checks.
bool CheckAll(const fs::path& words, const fs::path& result) {
    const ChosenLevels chosen(words);
    bool isSound = true;
    for (const Language& language : kLanguages) {
        isSound = CheckWords(words, language.code, language.dictionary,
                             language.dictionaryLetters) == 0 &&
                  isSound;
    }
    for (const Content& content : kContent) {
        const Lexicon lexicon(words, kLanguages[content.language].code);
        isSound = CheckSet(lexicon, content.course, content.set, chosen) == 0 && isSound;
    }
    if (isSound) WriteFile(result, std::to_string(std::size(kContent)) + " sets of levels\n");
    return isSound;
}

const Content& ContentOf(const std::string& folder) {
    for (const Content& content : kContent)
        if (content.set.folder == folder) return content;
    throw std::runtime_error("no such levels: " + folder);
}

const Content& Changeable(const std::string& folder) {
    const Content& content = ContentOf(folder);
    if (content.course == Course::Pack) throw std::runtime_error("packs can only be listed");
    return content;
}

// "4" or "3.5-5".
void ReadRange(const std::string& text, double (&range)[2]) {
    const size_t dash = text.find('-');
    range[0] = std::stod(text);
    range[1] = dash == text.npos ? range[0] : std::stod(text.substr(dash + 1));
}

// answers=7 shortest=3 longest=6 average=4-4.5 common=90-60
LevelWish ReadWish(const std::vector<std::string>& words) {
    LevelWish wish;
    for (const std::string& word : words) {
        const size_t sign = word.find('=');
        const std::string name = word.substr(0, sign);
        const std::string value = sign == word.npos ? "" : word.substr(sign + 1);
        if (name == "answers") {
            wish.answers = std::stoi(value);
        } else if (name == "shortest") {
            wish.shortest = std::stoi(value);
        } else if (name == "longest") {
            wish.longest = std::stoi(value);
        } else if (name == "average") {
            ReadRange(value, wish.average);
        } else if (name == "common") {
            ReadRange(value, wish.commonShare);
        } else {
            throw std::runtime_error("no such wish: " + word);
        }
    }
    const auto isBetween = [](double value, double least, double most) {
        return value >= least && value <= most;
    };
    if (!words.empty() && wish.answers == 0) wish.answers = 6;
    if (!isBetween(wish.answers, 0, 10) || wish.shortest < 3 || wish.longest > 7 ||
        wish.shortest > wish.longest)
        throw std::runtime_error("up to 10 answers of 3 to 7 letters");
    for (int end = 0; end < 2; ++end) {
        if (!isBetween(wish.commonShare[end], 0, 100))
            throw std::runtime_error("the share of common words is from 0 to 100");
        if (!words.empty() && !isBetween(wish.average[end], wish.shortest, wish.longest))
            throw std::runtime_error("the average lies between the shortest and the longest");
    }
    return wish;
}

bool Replace(const std::vector<std::string>& words) {
    const Content& content = Changeable(words.at(1));
    const LevelWish wish = ReadWish({words.begin() + 4, words.end()});
    return ReplaceLevels(kWords, kLanguages[content.language].code, content.course, content.set,
                         std::stoi(words.at(2)), std::stoi(words.at(3)), Resources::Made(),
                         wish) == 0;
}

// FOLDER and number first, if the level shall take that place.
void Lay(const std::vector<std::string>& words) {
    const bool isPlaced = words.at(1).find('/') != std::string::npos;
    const Content& content = isPlaced ? Changeable(words[1]) : kContent[0];
    const Lexicon lexicon(kWords, kLanguages[content.language].code);
    LevelJsonData level = LayLevel(lexicon, {words.begin() + (isPlaced ? 3 : 1), words.end()});
    if (!isPlaced) return;
    const int number = std::stoi(words.at(2));
    HideAnswers(level, content.course, number);
    LevelBlocks blocks(content.set, Resources::Made());
    blocks.At(number) = level;
    blocks.Write(number, number);
    ChosenLevels chosen(kWords);
    chosen.Choose(words[1], number, level);
    chosen.Write();
}

constexpr const char* kHelp =
    "levelgen --list FOLDER FIRST LAST [board]   what the levels hold, such as Main/English 1 100\n"
    "levelgen --lay [FOLDER NUMBER] WORD...      lays words out; they become that level\n"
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

bool Obey(const std::vector<std::string>& words) {
    const std::string& command = words.at(0);
    if (command == "--check") return CheckAll(words.at(1), words.at(2));
    if (command == "--replace") return Replace(words);
    if (command == "--lay") {
        Lay(words);
    } else if (command == "--list") {
        ListLevels(ContentOf(words.at(1)).set, Resources::Made(), std::stoi(words.at(2)),
                   std::stoi(words.at(3)), words.size() > 4 && words[4] == "board");
    } else if (command == "--reached") {
        std::cout << ReachedCsv(ReadText(words.at(1)), std::stoi(words.at(2)),
                                std::stoi(words.at(3)));
    } else if (words.size() == 2) {
        MakeAll(words[0], words[1]);
    } else {
        throw std::out_of_range("");
    }
    return true;
}

}   // namespace

int main(int argc, char** argv) {
    try {
        return !Obey({argv + 1, argv + argc});
    } catch (const std::out_of_range&) {
        std::cerr << kHelp;
        return 2;
    } catch (const std::exception& error) {
        std::cerr << "levelgen: " << error.what() << '\n';
        return 1;
    }
}
