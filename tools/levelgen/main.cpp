// levelgen: makes the levels and the dictionary lists that the game ships with.
#include <filesystem>
#include <fstream>
#include <future>
#include <iostream>
#include <stdexcept>

#include "game/play/levels/level_data.h"
#include "game/state/level_content.h"
#include "tools/levelgen/level_check.h"
#include "tools/levelgen/level_picker.h"

namespace {

namespace fs = std::filesystem;

constexpr int kLevelsPerBlock = 1000;

void Write(const fs::path& file, const std::string& text) {
    fs::create_directories(file.parent_path());
    std::ofstream stream(file, std::ios::binary);
    stream << text;
    if (!stream.flush()) throw std::runtime_error("can't write " + file.string());
}

template <class Items, class Name>
std::string JoinNames(const Items& items, Name name) {
    std::string text;
    for (const auto& item : items) {
        if (!text.empty()) text += '|';
        text += name(item);
    }
    return text;
}

void WriteBlock(const fs::path& folder, int blockId, Course course,
                std::vector<PickedLevel> levels) {
    LevelBlockData block{.blockId = blockId, .firstIndex = blockId * kLevelsPerBlock};
    BoardLayout layout(kLetterKinds);
    DeterministicRandom random(blockId);
    Squares lastShape = 0;
    for (PickedLevel& level : levels) {
        const int answers = static_cast<int>(level.answers.size());
        layout.Improve(level.answers, 20 + 2 * answers * answers, lastShape, random, level.board);
        lastShape = level.board->shape;
        LevelJsonData& data = block.levels.emplace_back();
        if (course == Course::Pack)
            data.word = JoinNames(level.pieces, ToUpperText);
        else
            for (const auto& piece : level.pieces)
                data.word += ToUpperText(piece);
        data.answers = JoinNames(level.answers, ToUpperText);
        data.dataGrid = GridRows(level.answers, *level.board);
    }
    Write(folder / ("block_" + std::to_string(blockId) + ".json"), ToJson(block));
}

void WriteSet(const Lexicon& lexicon, Course course, const LevelSet& set, const fs::path& out) {
    const fs::path folder = out / set.folder;
    fs::remove_all(folder);
    LevelPicker picker(lexicon, course, set.levels);
    std::vector<std::future<void>> blocks;
    for (int first = 0; first < set.levels; first += kLevelsPerBlock) {
        std::vector<PickedLevel> levels;
        while (static_cast<int>(levels.size()) < std::min(kLevelsPerBlock, set.levels - first)) {
            levels.push_back(picker.Next());
        }
        blocks.push_back(std::async(std::launch::async, [=, levels = std::move(levels)]() mutable {
            WriteBlock(folder, first / kLevelsPerBlock, course, std::move(levels));
        }));
    }
    for (auto& block : blocks)
        block.get();
}

struct Language {
    std::string_view code;         // Of the word lists.
    std::string_view dictionary;   // Of the packaged dictionary.
    int dictionaryLetters;         // As many as a wheel can spell.
};
constexpr Language kLanguages[] = {{"en", "EN", 9}, {"fr", "FR", 7}, {"de", "DE", 7}};

void MakeAll(const fs::path& words, const fs::path& out) {
    std::vector<std::future<void>> languages;
    for (int id = 0; id < 3; ++id) {
        languages.push_back(std::async(std::launch::async, [=] {
            const Language& language = kLanguages[id];
            const Lexicon lexicon(words, language.code);
            auto others = std::async(std::launch::async, [&] {
                WriteSet(lexicon, Course::Daily, kDailyLevels[id], out);
                if (id == 0) WriteSet(lexicon, Course::Pack, kPackLevels, out);
            });
            WriteSet(lexicon, Course::Main, kMainLevels[id], out);
            Write(out / ("Dictionary/Dictionary_" + std::string(language.dictionary) + ".txt"),
                  lexicon.DictionaryText(language.dictionaryLetters));
            others.get();
        }));
    }
    for (auto& language : languages)
        language.get();
}

// Returns whether all sets are sound. The result says how many are, for the run of all checks.
bool CheckAll(const fs::path& words, const fs::path& result) {
    int sound = 0;
    bool allSound = true;
    const auto Check = [&](const Lexicon& lexicon, Course course, const LevelSet& set) {
        if (CheckSet(lexicon, course, set) == 0)
            ++sound;
        else
            allSound = false;
    };
    for (int id = 0; id < 3; ++id) {
        const Lexicon lexicon(words, kLanguages[id].code);
        Check(lexicon, Course::Main, kMainLevels[id]);
        Check(lexicon, Course::Daily, kDailyLevels[id]);
        if (id == 0) Check(lexicon, Course::Pack, kPackLevels);
    }
    if (allSound) Write(result, std::to_string(sound) + " sets of levels\n");
    return allSound;
}

}   // namespace

int main(int argc, char** argv) {
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    try {
        if (arguments.size() == 3 && arguments[0] == "--check") {
            return !CheckAll(arguments[1], arguments[2]);
        }
        if (arguments.size() == 2) {
            MakeAll(arguments[0], arguments[1]);
            return 0;
        }
    } catch (const std::exception& error) {
        std::cerr << "levelgen: " << error.what() << '\n';
        return 1;
    }
    std::cerr
        << "levelgen WORDS OUTPUT           makes all levels and dictionaries from the word lists\n"
           "levelgen --check WORDS RESULT   tries the levels that the build has made\n";
    return 2;
}
