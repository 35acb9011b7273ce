/*
 * Orders the pieces of a wheel so that, where possible, no answer or crude word can be read off
 * the circle at first. All checks go through FirstArrangements, which lists the orders a player
 * may see first, and test the stored pieces in each of them. ArrangeLetters lets HideAnswers
 * shuffle first and then HideCrudeWords search the other orders without bringing an answer back
 * into view. Both take random numbers seeded with the level's index there, so a level comes out
 * the same each time.
 */
#include "tools/levelgen/letter_order.h"

#include <algorithm>
#include <array>
#include <numeric>

#include "engine/core/letters.h"
#include "engine/core/subtractive_random.h"
#include "game/play/levels/game_level_loader.h"

namespace {

constexpr int kLevelsOfChapter = 10;

// These must be the orders that a player sees, so the generator, the seed and the rising start
// can't be changed here alone.
std::vector<int> Shuffled(int pieces, int seed) {
    std::vector<int> order(pieces);
    std::iota(order.begin(), order.end(), 0);
    SubtractiveRandom(seed).Shuffle(std::span(order));
    return order;
}

std::vector<std::string> Arranged(const std::vector<std::string>& pieces,
                                  const std::vector<int>& arrangement) {
    std::vector<std::string> ring;
    for (int piece : arrangement)
        ring.push_back(pieces[piece]);
    return ring;
}

}   // namespace

// The tables are built once and stay, so the reference remains good. They are indexed without a
// check: pieces may be at most kWheelRoom, and index may not be negative.
const std::vector<std::vector<int>>& FirstArrangements(Course course, int index, int pieces) {
    using Arrangements = std::vector<std::vector<int>>;
    // The wheel of a main level is shuffled by the level's place in its chapter.
    static const auto kByPlace = [] {
        std::array<std::array<Arrangements, kWheelRoom + 1>, kLevelsOfChapter> all;
        for (int place = 0; place < kLevelsOfChapter; ++place) {
            for (int n = 1; n <= kWheelRoom; ++n)
                all[place][n] = {Shuffled(n, place)};
        }
        return all;
    }();
    // That of a daily level by the place that the player has reached in the main levels.
    static const auto kAnyPlace = [] {
        std::array<Arrangements, kWheelRoom + 1> all;
        for (int n = 1; n <= kWheelRoom; ++n) {
            for (int place = 0; place < kLevelsOfChapter; ++place) {
                // All ten go into one list, so a daily level has to pass in each of them, while a
                // main level has a single arrangement: index 27 has that of place 7.
                all[n].push_back(Shuffled(n, place));
            }
        }
        return all;
    }();
    // A pack's wheel starts as it is stored.
    static const auto kStored = [] {
        std::array<Arrangements, kWheelRoom + 1> all;
        for (int n = 1; n <= kWheelRoom; ++n) {
            all[n].resize(1, std::vector<int>(n));
            std::iota(all[n][0].begin(), all[n][0].end(), 0);
        }
        return all;
    }();
    switch (course) {
        case Course::Main:
            return kByPlace[index % kLevelsOfChapter][pieces];
        case Course::Daily:
            return kAnyPlace[pieces];
        default:
            return kStored[pieces];
    }
}

bool ShowsAnswer(const std::vector<std::string>& pieces, const std::vector<int>& arrangement,
                 const std::vector<std::string>& answers) {
    std::string forth;
    std::string back;
    // Twice round, so that an answer which runs over the end of the list is found: T, C, A gives
    // "TCATCA", which holds "CAT".
    for (int round = 0; round < 2; ++round) {
        for (int piece : arrangement)
            forth += pieces[piece];
        for (auto piece = arrangement.rbegin(); piece != arrangement.rend(); ++piece) {
            back += pieces[*piece];
        }
    }
    return std::ranges::any_of(answers, [&](const std::string& answer) {
        return forth.find(answer) != std::string::npos || back.find(answer) != std::string::npos;
    });
}

bool ShowsAnswerAtFirst(const std::vector<std::string>& pieces,
                        const std::vector<std::string>& answers, Course course, int index) {
    const int count = static_cast<int>(pieces.size());
    return std::ranges::any_of(
        FirstArrangements(course, index, count),
        [&](const auto& arrangement) { return ShowsAnswer(pieces, arrangement, answers); });
}

bool HideAnswers(std::vector<std::string>& pieces, const std::vector<std::string>& answers,
                 Course course, int index, DeterministicRandom& random) {
    constexpr int kTries = 60;
    for (int i = 0; i < kTries; ++i) {
        random.Shuffle(pieces);
        if (!ShowsAnswerAtFirst(pieces, answers, course, index)) return true;
    }
    // Three letters on a circle, read both ways, show every word made of all three, so no shuffle
    // could succeed and this isn't counted as a failure. With other counts the pieces keep the
    // last order tried.
    return pieces.size() == 3;
}

int CountCrude(const std::vector<std::string>& pieces, const RingWords& crude, Course course,
               int index) {
    // A sum over all arrangements: a word that shows in three of a daily level's ten counts three
    // times.
    int count = 0;
    for (const auto& arrangement :
         FirstArrangements(course, index, static_cast<int>(pieces.size())))
        count += crude.CountOn(Arranged(pieces, arrangement));
    return count;
}

void HideCrudeWords(LevelJsonData& level, const RingWords& crude, Course course, int index) {
    std::vector<std::string> pieces = WheelPieces(level.word, course);
    int least = CountCrude(pieces, crude, course, index);
    if (least == 0) return;
    std::vector<std::string> answers;
    for (std::string_view answer : SplitLevelText(level.answers))
        answers.emplace_back(answer);
    // The count above belongs to the order as stored. This shuffle only sets where the search
    // starts, and level.word stays as it is until an order shows fewer.
    DeterministicRandom(index).Shuffle(pieces);
    std::vector<int> order(pieces.size());
    std::iota(order.begin(), order.end(), 0);
    // Tries the orders from the rising one to the last, at most 9! = 362880 for nine pieces, and
    // stops at the first that shows no crude word.
    do {
        const std::vector<std::string> other = Arranged(pieces, order);
        const int shown = CountCrude(other, crude, course, index);
        // In this loop, continue jumps to the condition, which still steps to the next order.
        if (shown >= least) continue;
        // Fewer crude words don't make up for an answer in plain sight. Three pieces are let off,
        // or every order would be refused.
        if (pieces.size() > 3 && ShowsAnswerAtFirst(other, answers, course, index)) continue;
        least = shown;
        // A pack needs the '|' between its pieces: without it "ab" and "c" would look like "a" and
        // "bc".
        level.word.clear();
        for (const std::string& piece : other)
            level.word += (course == Course::Pack && !level.word.empty() ? "|" : "") + piece;
    } while (least > 0 && std::ranges::next_permutation(order).found);
}

void ArrangeLetters(LevelJsonData& level, const RingWords& crude, Course course, int index) {
    auto letters = Letters::Split(level.word);
    if (letters.size() > kWheelRoom) return;   // No wheel has room for them.
    // These are views into level.answers, which stays untouched while level.word is built anew.
    const auto answers = SplitLevelText(level.answers);
    DeterministicRandom random(index);
    HideAnswers(letters, {answers.begin(), answers.end()}, course, index, random);
    level.word.clear();
    for (const std::string& letter : letters)
        level.word += letter;
    HideCrudeWords(level, crude, course, index);
}

std::vector<std::string> WheelPieces(const std::string& word, Course course) {
    if (course != Course::Pack) return Letters::Split(word);
    const auto pieces = SplitLevelText(word);
    return {pieces.begin(), pieces.end()};
}
