/*
 * Answers questions about the board's table of letters and turns it into text and back. No query
 * keeps its result, so a change to `shown` or `badge` counts from the next call on. Saving and
 * restoring share one table of codes, and text whose length differs from the number of squares is
 * refused before it is read.
 */
#include "game/play/board_model.h"

#include <algorithm>

#include "engine/core/enum_names.h"
#include "engine/core/letters.h"

namespace {

// By kind of badge, those to come included. Shown squares are 1, whatever lay on them.
constexpr std::string_view kBadgeCodes = "0423056789abcdefghijklmnopqrstuvwxyz";
// Missing from `kBadgeCodes`, so a shown square can't be read as a badge. A character's place in
// that table is the number of its `TypeCell`: STAR is 1 and is stored as 4. GIFT shares 0 with
// NONE, so it comes back as a bare hidden square.
constexpr char kShown = '1';

}   // namespace

bool BoardCell::IsPartOf(int answer) const {
    return std::ranges::find(answers, answer) != answers.end();
}

std::vector<int> BoardModel::CellsOf(int answer) const {
    std::vector<int> found;
    for (int i = 0; i < static_cast<int>(cells.size()); ++i) {
        if (cells[i].IsPartOf(answer)) found.push_back(i);
    }
    return found;
}

int BoardModel::ContainAnswer(std::string_view word) const {
    const std::string wanted = Letters::Lower(word);
    // The first match wins if the list holds a word twice.
    for (size_t i = 0; i < answers.size(); ++i) {
        if (Letters::Lower(answers[i]) == wanted) return static_cast<int>(i);
    }
    return -1;
}

bool BoardModel::HasAnswerOfLength(int letters) const {
    return std::ranges::any_of(answers,
                               [=](const auto& a) { return Letters::Length(a) == letters; });
}

int BoardModel::ShortestAnswerLength() const {
    int shortest = 0;
    for (const std::string& answer : answers) {
        int length = Letters::Length(answer);
        // Empty answers are skipped, since 0 stands for "none found yet".
        if (length > 0 && (shortest == 0 || length < shortest)) shortest = length;
    }
    return shortest;
}

bool BoardModel::CheckLineWordIsShow(int answer) const {
    const std::vector<int> squares = CellsOf(answer);
    // Without the check for emptiness, an answer that has no squares would count as shown, because
    // `all_of` is true for an empty list.
    return !squares.empty() && std::ranges::all_of(squares, [&](int i) { return cells[i].shown; });
}

int BoardModel::FirstOpenAnswer() const {
    for (int i = 0; i < static_cast<int>(answers.size()); ++i) {
        if (!CheckLineWordIsShow(i)) return i;
    }
    return -1;
}

int BoardModel::HintCell() const {
    size_t longest = 0;
    for (const auto& line : lines)
        longest = std::max(longest, line.size());
    // With lines of 3 and 5 squares, places 0 to 2 are tried in both lines, then 3 and 4 in the
    // longer one alone.
    for (size_t place = 0; place < longest; ++place) {
        for (const auto& line : lines) {
            if (place < line.size() && !cells[line[place]].shown) return line[place];
        }
    }
    return -1;
}

std::vector<int> BoardModel::HiddenCells() const {
    std::vector<int> hidden;
    for (int i = 0; i < static_cast<int>(cells.size()); ++i) {
        if (!cells[i].shown) hidden.push_back(i);
    }
    return hidden;
}

std::vector<int> BoardModel::PlainCells() const {
    std::vector<int> plain = HiddenCells();
    std::erase_if(plain, [this](int i) { return !cells[i].Plain(); });
    return plain;
}

std::string BoardModel::Progress() const {
    std::string text;
    for (const BoardCell& cell : cells) {
        text += cell.shown ? kShown : kBadgeCodes[static_cast<size_t>(cell.badge)];
    }
    return text;
}

bool BoardModel::Agrees(std::string_view progress, const std::vector<std::string>& found) const {
    // Also keeps `progress[i]` below within the text.
    if (progress.size() != cells.size()) return false;
    return std::ranges::all_of(found, [&](const std::string& word) {
        int answer = ContainAnswer(word);
        if (answer < 0) return false;
        return std::ranges::all_of(CellsOf(answer), [&](int i) { return progress[i] == kShown; });
    });
}

bool BoardModel::Restore(std::string_view progress) {
    if (progress.size() != cells.size()) return false;
    bool any = false;
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i].shown = progress[i] == kShown;
        // A shown square's 1 isn't found, and a later letter may have no kind yet. Neither yields
        // a named kind, so both end as NONE.
        const auto badge = static_cast<TypeCell>(kBadgeCodes.find(progress[i]));
        cells[i].badge = EnumName(badge).empty() ? TypeCell::NONE : badge;
        any = any || !cells[i].Plain();
    }
    return any;
}
