/*
 * Turns a level's text into a `BoardModel`: the answers are split first, then each row is split
 * into squares, and a square with answer indexes behind its letter becomes a cell. `LinesOf` runs
 * last because its lines hold positions in the finished cell list. `OneRow` writes a row in the
 * same text form and hands it to `Parse`, so both ways share one reader.
 */
#include "game/play/grid_parser.h"

#include <algorithm>

#include "engine/core/letters.h"
#include "engine/core/log.h"
#include "game/play/levels/game_level_loader.h"

namespace {

constexpr Log kLog{"GridParser"};

// Answers in the order in which they begin, each with its squares in reading order.
std::vector<std::vector<int>> LinesOf(const std::vector<BoardCell>& cells) {
    std::vector<int> order;
    std::vector<std::vector<int>> lines;
    for (int i = 0; i < static_cast<int>(cells.size()); ++i) {
        for (int answer : cells[i].answers) {
            auto known = std::ranges::find(order, answer);
            // Taken before `push_back`, which may invalidate `known`. For a new answer it equals
            // the old size, which is the index of the line about to be added.
            size_t line = known - order.begin();
            if (known == order.end()) {
                order.push_back(answer);
                lines.emplace_back();
            }
            // Cells 0 and 1 with answers {2} and {2, 0} give the lines {0, 1} and {1}.
            lines[line].push_back(i);
        }
    }
    return lines;
}

}   // namespace

BoardModel GridParser::Parse(std::string_view answers, std::span<const std::string> rows) {
    BoardModel board;
    for (std::string_view answer : SplitLevelText(answers))
        board.answers.emplace_back(answer);
    for (const std::string& row : rows) {
        const std::vector<std::string_view> squares = SplitLevelText(row);
        if (board.rows == 0) board.columns = static_cast<int>(squares.size());
        if (static_cast<int>(squares.size()) != board.columns) {
            kLog.Error("row ", board.rows, " has ", squares.size(), " squares instead of ",
                       board.columns);
            // A fresh board, so the answers and cells read so far are dropped.
            return {};
        }
        for (int column = 0; column < board.columns; ++column) {
            std::string_view square = squares[column];
            std::string_view letter = Letters::First(square);
            if (square.size() == letter.size()) continue;   // No answer runs through it: a gap.
            board.cells.push_back({.letter = Letters::Upper(letter),
                                   .row = board.rows,
                                   .col = column,
                                   .answers = AnswerIndexes(square.substr(letter.size()))});
        }
        ++board.rows;
    }
    board.lines = LinesOf(board.cells);
    return board;
}

// "CAT" becomes the row "C0|A0|T0", three squares on answer 0.
BoardModel GridParser::OneRow(std::string_view answer) {
    std::string row;
    for (const std::string& letter : Letters::Split(answer))
        row += (row.empty() ? "" : "|") + letter + "0";
    return Parse(answer, std::span(&row, 1));
}
