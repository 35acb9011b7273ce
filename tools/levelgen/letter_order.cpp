#include "tools/levelgen/letter_order.h"

#include <algorithm>
#include <array>
#include <numeric>

#include "engine/core/subtractive_random.h"

namespace {

constexpr int kMostPieces = 9;
constexpr int kLevelsOfChapter = 10;

std::vector<int> Shuffled(int pieces, int seed) {
    std::vector<int> order(pieces);
    std::iota(order.begin(), order.end(), 0);
    SubtractiveRandom(seed).Shuffle(std::span(order));
    return order;
}

}   // namespace

const std::vector<std::vector<int>>& FirstArrangements(Course course, int index, int pieces) {
    using Arrangements = std::vector<std::vector<int>>;
    // The wheel of a main level is shuffled by the level's place in its chapter.
    static const auto kByPlace = [] {
        std::array<std::array<Arrangements, kMostPieces + 1>, kLevelsOfChapter> all;
        for (int place = 0; place < kLevelsOfChapter; ++place) {
            for (int n = 1; n <= kMostPieces; ++n)
                all[place][n] = {Shuffled(n, place)};
        }
        return all;
    }();
    // That of a daily level by the place that the player has reached in the main levels.
    static const auto kAnyPlace = [] {
        std::array<Arrangements, kMostPieces + 1> all;
        for (int n = 1; n <= kMostPieces; ++n) {
            for (int place = 0; place < kLevelsOfChapter; ++place) {
                all[n].push_back(Shuffled(n, place));
            }
        }
        return all;
    }();
    // A pack's wheel starts as it is stored.
    static const auto kStored = [] {
        std::array<Arrangements, kMostPieces + 1> all;
        for (int n = 1; n <= kMostPieces; ++n) {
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

bool HideAnswers(std::vector<std::string>& pieces, const std::vector<std::string>& answers,
                 Course course, int index, DeterministicRandom& random) {
    constexpr int kTries = 60;
    const int count = static_cast<int>(pieces.size());
    const auto& arrangements = FirstArrangements(course, index, count);
    for (int i = 0; i < kTries; ++i) {
        random.Shuffle(pieces);
        if (std::ranges::none_of(arrangements, [&](const auto& arrangement) {
                return ShowsAnswer(pieces, arrangement, answers);
            })) {
            return true;
        }
    }
    return count == 3;
}
