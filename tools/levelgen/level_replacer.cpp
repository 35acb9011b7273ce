/*
 * Replaces a range of levels by newly generated ones and saves those that were accepted. For each
 * number Replace lets the regenerator make candidates, after the old level or after example words
 * that fit the wish, and Put passes them through its own tests to the editor, which applies the
 * rules. Two indices hold the keys of the wheels and of the answer sets in use, by level number.
 * They must match the levels: a level's keys are taken out before its place is tried and filed
 * again when it stays.
 */
#include "tools/levelgen/level_replacer.h"

#include <algorithm>
#include <cmath>
#include <iostream>
#include <random>

#include "engine/core/letters.h"
#include "engine/core/to_text.h"
#include "game/play/levels/game_level_loader.h"
#include "game/tools/level_regenerator.h"
#include "tools/levelgen/files.h"
#include "tools/levelgen/letter_order.h"

namespace {

constexpr size_t kPopularWords = 3000;
constexpr int kDistance = 300;   // Levels between two equal wheels.
constexpr int kTries = 1000;     // Until a level follows all rules.
constexpr int kMisses = 40;      // Of the words alone; each has hundreds of attempts.

WordBank ReadBank(const std::filesystem::path& words, const std::string& language) {
    std::string popular;
    std::string others;
    size_t count = 0;
    // The order of the list decides: its first 3000 lines are popular, the rest are others. Only
    // the text before the tab is kept, or the whole line when it has none.
    for (const auto& line : ReadWordList(words / (language + ".txt"))) {
        (count++ < kPopularWords ? popular : others) += line.substr(0, line.find('\t')) + '\n';
    }
    const std::string blocked = ReadText(words / (language + "_blocked.txt"));
    const std::string notAnswers = ReadText(words / (language + "_not_answers.txt"));
    const std::string_view unwanted[] = {blocked, notAnswers};
    return WordBank::FromTexts(popular, others, ReadText(words / (language + "_valid.txt")),
                               unwanted);
}

std::vector<std::string> LowerAnswers(const std::string& answers) {
    std::vector<std::string> words;
    for (std::string_view answer : SplitLevelText(answers))
        words.push_back(Letters::Lower(answer));
    return words;
}

class Replacer {
public:
    Replacer(const std::filesystem::path& words, const std::filesystem::path& out,
             const Content& content, int seed)
        : course_(content.course),
          editor_(words, out, content),
          bank_(ReadBank(words, content.language.code)),
          regenerator_(bank_),
          random_(seed) {
        // Files the whole set and not just the range to replace, so that new levels are also held
        // against those outside it.
        for (int number = 1; number <= content.set.levels; ++number)
            File(number, editor_.At(number));
    }

    // Returns why the level stays, or nothing. `part` is how far the wish has come, from 0 to 1.
    std::string Replace(int number, const LevelWish& wish, double part) {
        // A copy, because At returns a reference to the level that Put exchanges.
        const LevelJsonData old = editor_.At(number);
        Forget(number, old.word, LowerAnswers(old.answers));
        std::string failure, reason;
        // `tries` counts every candidate, `missed` only those that the generator couldn't make. So
        // 40 failures to generate end the search, while levels that Put refuses may go on to 1000.
        for (int tries = 0, missed = 0; tries < kTries && missed < kMisses; ++tries) {
            std::string word = old.word;
            auto answers = LowerAnswers(old.answers);
            // Without a wished number of answers the old word and answers are the pattern for
            // every try.
            if (wish.answers > 0) {
                answers = Example(wish, part, reason);
                if (answers.empty()) break;
                word = answers.front();
            }
            // Only an old level's length may give way.
            const auto fresh =
                regenerator_.TryGenerate(number, kDistance, word, answers, wordKeys_, answerKeys_,
                                         random_, wish.answers == 0, failure, &reason);
            if (!fresh) {
                reason += " (" + failure + ")";
                ++missed;
                continue;
            }
            reason = Put(number, *fresh);
            if (reason.empty()) return "";
            // Takes the keys of the refused level out again, so that they don't count against
            // later tries.
            Forget(number, fresh->word, LowerAnswers(fresh->answers));
        }
        // The editor still has the old level, since no candidate got in; only its keys have to
        // come back.
        File(number, old);
        return reason;
    }

    void Write() { editor_.Write(); }

private:
    void File(int number, const LevelJsonData& level) {
        wordKeys_.Add(LevelRegenerator::WordKey(level.word), number);
        answerKeys_.Add(LevelRegenerator::AnswerKey(LowerAnswers(level.answers)), number);
    }

    void Forget(int number, const std::string& word, const std::vector<std::string>& answers) {
        wordKeys_.Remove(LevelRegenerator::WordKey(word), number);
        answerKeys_.Remove(LevelRegenerator::AnswerKey(answers), number);
    }

    // Words as long and as common as the wish says: a fresh level is made after them. Others each
    // time; none, with the reason, when there are no such words.
    std::vector<std::string> Example(const LevelWish& wish, double part, std::string& reason) {
        // Both wishes slide with `part`: an average from 4 to 5 is 4.5 halfway.
        const double average = std::lerp(wish.average[0], wish.average[1], part);
        const double share = std::lerp(wish.commonShare[0], wish.commonShare[1], part) / 100;
        // All letters are those of one answer; the others share out what the average leaves. 22.5
        // are 22 or 23.
        const int others = wish.answers - 1;
        // The bounds for the sum of letters. A whole sum such as 5 * 4.4 = 22 gives 22 for both.
        // The other limits keep it within reach: one longest word with the rest shortest, or all
        // of them longest.
        const int least = std::max(static_cast<int>(std::ceil(average * wish.answers - 0.5)),
                                   wish.longest + wish.shortest * others);
        const int most = std::min(static_cast<int>(std::floor(average * wish.answers + 0.5)),
                                  wish.longest * wish.answers);
        if (least > most) {
            reason = Join(wish.answers, " answers of ", wish.shortest, " to ", wish.longest,
                          " letters, the longest among them, can't have ", average, " on average");
            return {};
        }
        std::vector<int> lengths(wish.answers, wish.shortest);
        lengths[0] = wish.longest;
        // The letters still to hand out: five answers of 3 to 6 letters with 22 in all leave 22 -
        // 6 - 12 = 4.
        int left = least + random_.Next(most - least + 1) - wish.longest - wish.shortest * others;
        while (left > 0) {
            int& length = lengths[1 + random_.Next(others)];
            // A full word is drawn again. `most` ensures that the others have room for all that is
            // left, so the loop ends. With a single answer nothing is left and it never starts.
            if (length == wish.longest) continue;
            ++length;
            --left;
        }
        std::vector<char> isCommon(wish.answers);
        // Rounded to whole words: half of five answers is 2.5 and gives 3. The shuffle then
        // spreads them over the lengths, so the longest word isn't always a common one.
        std::fill_n(isCommon.begin(), std::lround(share * wish.answers), true);
        random_.Shuffle(isCommon);
        std::vector<std::string> words;
        for (int i = 0; i < wish.answers; ++i) {
            const auto& entries = bank_.GetWords(isCommon[i], lengths[i]);
            if (entries.empty()) {
                reason = Join("there is no ", isCommon[i] ? "common" : "other", " word of ",
                              lengths[i], " letters");
                return {};
            }
            words.push_back(entries[random_.Next(static_cast<int>(entries.size()))].text);
        }
        return words;
    }

    // Returns what is wrong with it.
    std::string Put(int number, const RegeneratedLevel& fresh) {
        std::vector<std::string> words;
        for (const auto& answer : LowerAnswers(fresh.answers))
            words.push_back(ToLetters(answer));
        if (editor_.Words().HasKin(words)) return "two of its words are forms of one";
        LevelJsonData level{.word = Letters::Upper(fresh.word),
                            .answers = Letters::Upper(fresh.answers)};
        for (const auto& row : fresh.dataGrid)
            level.dataGrid.push_back(Letters::Upper(row));
        const RingWords& crude = editor_.Words().Crude();
        ArrangeLetters(level, crude, course_, number - 1);
        // CheckSet only mentions such a wheel, but a new level is refused for it. The letters have
        // been arranged just before, so what is left here is what arranging couldn't remove.
        if (CountCrude(WheelPieces(level.word, course_), crude, course_, number - 1) > 0)
            return "whatever order of its letters shows a crude word";
        const auto faults = editor_.Put(number, std::move(level));
        return faults.empty() ? "" : faults.front();
    }

    const Course course_;
    LevelEditor editor_;
    // Has to stand before `regenerator_`, which is built from it: members are initialised in the
    // order of their declaration.
    const WordBank bank_;
    LevelRegenerator regenerator_;
    DeterministicRandom random_;
    LevelKeyIndex wordKeys_;
    LevelKeyIndex answerKeys_;
};

}   // namespace

int ReplaceLevels(const std::filesystem::path& words, const std::filesystem::path& out,
                  const Content& content, int first, int last, const LevelWish& wish) {
    // Other levels each time: a developer who dislikes the new one asks again.
    Replacer replacer(words, out, content, static_cast<int>(std::random_device()()));
    int left = 0;
    for (int number = first; number <= last; ++number) {
        // From 10 to 20, level 15 gets 0.5. A single level gets 0, the start of the wish, and
        // nothing is divided by zero.
        const double part = last > first ? double(number - first) / (last - first) : 0;
        const std::string reason = replacer.Replace(number, wish, part);
        if (reason.empty()) continue;
        std::cerr << content.set.folder << ' ' << number
                  << " stays: nothing was found that follows all rules. The last reason: " << reason
                  << '\n';
        ++left;
    }
    // Saves once for the whole range, also when some levels stayed; the result is the number of
    // those.
    replacer.Write();
    return left;
}
