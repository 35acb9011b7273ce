/*
 * Lays answers out as a crossword by depth-first search. `TryBuild` turns the letters into small
 * numbers for the grid and rejects bad input, then `Place` calls itself once for each word, the
 * longest first. The grid and the bounds are shared by every depth of the search, so a word that
 * leads nowhere must be taken back before the next place is tried. A finished layout is checked
 * once for unwanted runs and then written out from the UTF-8 answers.
 */
#include "game/tools/crossword_placer.h"

#include <algorithm>
#include <numeric>
#include <unordered_map>

#include "engine/core/letters.h"
#include "game/tools/word_bank.h"

std::optional<std::vector<std::string>> CrosswordPlacer::TryBuild(
    const std::vector<std::string>& answers, DeterministicRandom random) {
    if (answers.empty() || answers.size() > MaxAnswers) return std::nullopt;
    std::unordered_map<char32_t, char> kinds;
    std::vector<std::string> words;
    for (std::string_view answer : answers) {
        std::string& word = words.emplace_back();
        while (!answer.empty()) {
            // Taken before the insertion, so a new letter gets the count of letters so far, and a
            // known one keeps its number: "anna" gives 0, 1, 1, 0.
            const auto next = static_cast<char>(kinds.size());
            word += kinds.try_emplace(Letters::Next(answer), next).first->second;
        }
        const int length = static_cast<int>(word.size());
        if (length < WordBank::MinLength || length > WordBank::MaxLength) return std::nullopt;
    }
    CrosswordPlacer placer(std::move(words), static_cast<int>(kinds.size()), random);
    // The search doesn't resume when the run check fails: the caller has to try again with other
    // random numbers or words.
    if (!placer.Place(0) || !placer.grid_.HasExactlyTheAnswersAsRuns()) return std::nullopt;
    // `places_` follows the order of `answers`, as only `order_` was sorted.
    return CrosswordRows(answers, placer.places_);
}

CrosswordPlacer::CrosswordPlacer(std::vector<std::string> words, int letterKinds,
                                 DeterministicRandom random)
    : words_(std::move(words)),
      order_(words_.size()),
      places_(words_.size()),
      random_(random),
      grid_(letterKinds) {
    std::iota(order_.begin(), order_.end(), 0);
    // Stable, so that answers of equal length keep their given order and the result can be
    // repeated.
    std::ranges::stable_sort(order_, std::ranges::greater(),
                             [&](int answer) { return words_[answer].size(); });
}

bool CrosswordPlacer::Place(size_t step) {
    if (step == order_.size()) return true;
    // Counts the steps of the whole search, not its depth. Once the limit is passed, every deeper
    // call fails and the search winds up. The test for a complete layout comes first, so the limit
    // can't spoil one.
    if (++nodes_ > MaxNodes) return false;
    const int answer = order_[step];
    const std::string& word = words_[answer];
    auto candidates = step == 0 ? GetFirstWordCandidates(word) : GetCrossingCandidates(word);
    // Crossing candidates come sorted by score, so this drops the worst.
    if (candidates.size() > MaxBranching) candidates.resize(MaxBranching);
    for (const Candidate& candidate : candidates) {
        const CrosswordBounds before = bounds_;
        const auto [start, direction] = candidate.place;
        // Squares that crossing words had already filled are not in `wereEmpty`; without it,
        // `Undo` couldn't tell which letters belong to others.
        const Squares wereEmpty = grid_.Apply(word, start, direction);
        bounds_ = bounds_.With(candidate.place, static_cast<int>(word.size()));
        places_[answer] = candidate.place;
        // On success nothing is undone, as `TryBuild` still reads the grid and the places. After a
        // failure `places_` needs no reset: the next candidate overwrites it.
        if (Place(step + 1)) return true;
        grid_.Undo(word, start, direction, wereEmpty);
        bounds_ = before;
    }
    return false;
}

std::vector<CrosswordPlacer::Candidate> CrosswordPlacer::GetFirstWordCandidates(
    const std::string& word) {
    // In the middle, once in each direction.
    const int along = (CrosswordGrid::kSize - static_cast<int>(word.size())) / 2;
    const bool downFirst = random_.Next(2) == 1;
    std::vector<Candidate> candidates;
    for (bool isDown : {downFirst, !downFirst}) {
        // A row or column from 3 to 6. Along its direction, a word of 7 letters starts at (10 - 7)
        // / 2 = 1 and ends at 7.
        const int beside = 3 + random_.Next(4);
        candidates.push_back(
            {isDown ? CrosswordPlace{CrosswordGrid::At(along, beside), Direction::Down}
                    : CrosswordPlace{CrosswordGrid::At(beside, along), Direction::Across}});
    }
    return candidates;
}

std::vector<CrosswordPlacer::Candidate> CrosswordPlacer::GetCrossingCandidates(
    const std::string& word) {
    const int length = static_cast<int>(word.size());
    Squares starts[] = {grid_.CrossingStarts(word, Direction::Across),
                        grid_.CrossingStarts(word, Direction::Down)};
    std::vector<Candidate> candidates;
    // The order in which places are found decides which random number each gets.
    for (Squares filled = grid_.Filled(); filled; filled &= filled - 1) {
        const int square = FirstSquare(filled);
        for (int i = 0; i < length; ++i) {
            if (!grid_.Holds(square, word[i])) continue;
            for (Direction direction : {Direction::Across, Direction::Down}) {
                // Puts letter `i` on the filled square. For square 37, which is row 3, column 4,
                // and `i` = 2, the word starts at 35 across or at 15 down.
                const int start = square - i * CrosswordGrid::Step(direction);
                // Across, a start left of column 0 would slip into the row above, so the column is
                // compared. This must be known before the shift below, which a negative `start`
                // would make undefined.
                const bool isOutside = direction == Direction::Across
                                           ? square % CrosswordGrid::kStride < i
                                           : start < 0;
                Squares& left = starts[static_cast<int>(direction)];
                if (isOutside || !(left >> start & 1)) continue;
                // A word that crosses several others is found from each crossing; clearing the bit
                // keeps it to one candidate and one random number.
                left &= ~(Squares{1} << start);
                const CrosswordPlace place{start, direction};
                const CrosswordBounds wider = bounds_.With(place, length);
                // The area counts most: 5 rows by 6 columns with two crossings score 30000 - 1000
                // plus 0 to 1499. The random part can thus outweigh one square of area or two
                // crossings.
                candidates.push_back(
                    {place, wider.Rows() * wider.Cols() * 1000 + random_.Next(1500) -
                                grid_.CountCrossings(word, start, direction) * 500});
            }
        }
    }
    std::ranges::stable_sort(candidates, {}, &Candidate::score);
    return candidates;
}
