#pragma once

#include <string>
#include <string_view>
#include <vector>

// What lies on a hidden square.
enum class TypeCell {
    NONE,
    STAR,
    BEE,
    SQUIRREL,
    GIFT,
    GOLD_SQUIRREL,
    BUTTER_GARDEN,
    BTF,
    BUTTERFLY_TOURNAMENT,
    MONDAY,
    TUESDAY,
};

struct BoardCell {
    std::string letter;   // Upper case.
    int row = 0;
    int col = 0;
    std::vector<int> answers;   // That run through it.
    bool shown = false;
    TypeCell badge = TypeCell::NONE;

    bool IsPartOf(int answer) const;
    bool Plain() const { return !shown && badge == TypeCell::NONE; }
};

// A board as a table of letters: which are shown, and what follows from that. An answer's number is
// its place in the level's list; hints and the entrance follow the order in which answers begin
// when the rows are read.
class BoardModel {
public:
    std::vector<std::string> answers;
    int rows = 0;
    int columns = 0;
    std::vector<BoardCell> cells;   // Row by row; the place in this list is the square's number.
    std::vector<std::vector<int>> lines;   // The squares of each answer, in the order of hints.

    std::vector<int> CellsOf(int answer) const;
    int ContainAnswer(std::string_view word) const;   // Whatever its case; -1 when it is none.
    bool HasAnswerOfLength(int letters) const;
    int ShortestAnswerLength() const;   // In letters; 0 without answers.
    bool CheckLineWordIsShow(int answer) const;
    int FirstOpenAnswer() const;   // With a hidden letter; -1 for none.
    bool IsWinGame() const { return !cells.empty() && HiddenCells().empty(); }

    // First letters of all answers first, then the second ones; -1 when nothing is hidden.
    int HintCell() const;
    std::vector<int> HiddenCells() const;
    std::vector<int> PlainCells() const;   // Hidden, with nothing on them.

    // One character for each square, in its stored form: 1 is a shown one, 0 a hidden one, others
    // are hidden ones with something on them.
    std::string Progress() const;
    // Whether a stored progress is this board's, and knows the answers that were found on it.
    bool Agrees(std::string_view progress, const std::vector<std::string>& found) const;
    bool Restore(std::string_view progress);   // False when nothing has been done on it yet.
};
