/*
 * Loads the trivia questions of one language and keeps them until the language changes. Read goes
 * through the table row by row, drops answers that are too short and works out the place of each
 * landmark's last question. HasEvent tests those places, and Level turns one question into a
 * level.
 */
#include "game/trivia/data_mini_game.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "engine/core/letters.h"
#include "engine/core/resources.h"
#include "game/locale/language_control.h"

namespace {

constexpr const char* kTables[] = {"MiniGame/questions_en", "MiniGame/questions_fr",
                                   "MiniGame/questions_de"};
constexpr int kShortestAnswer = 3;   // Any order of fewer letters can be read round the wheel.

}   // namespace

GameLevel MiniGameQuestion::Level() const {
    std::string row;
    for (const std::string& letter : Letters::Split(answer))
        row += (row.empty() ? "" : "|") + letter + "0";
    return {.name = question, .word = answer, .answers = answer, .dataGrid = {row}};
}

const DataMiniGame& DataMiniGame::Current() {
    static int language = -1;
    static DataMiniGame data;
    const int current = LanguageControl::instance.idLanguage;
    if (std::exchange(language, current) != current) data = Read(current);
    return data;
}

DataMiniGame DataMiniGame::Read(int language) {
    DataMiniGame data;
    for (Resources::Row& row : Resources::Table(kTables[language], 3)) {
        if (Letters::Length(row[2]) < kShortestAnswer) continue;
        const int landmark = std::clamp(row[0][0] - '0', 0, kLandmarks - 1);
        data.questions.push_back({landmark, std::move(row[1]), std::move(row[2])});
        // Counting from -1 gives a last place instead of a total: two rows for landmark 0 and one
        // for landmark 1 give {1, 2, 2}, which HasEvent refuses because landmark 2 adds nothing.
        // The places are right only while the table lists its landmarks in ascending order.
        for (int i = landmark; i < kLandmarks; ++i)
            ++data.dataMiniGames[i];
    }
    return data;
}

bool DataMiniGame::HasEvent() const {
    return dataMiniGames[0] >= 0 &&
           std::ranges::adjacent_find(dataMiniGames, std::greater_equal<>{}) == dataMiniGames.end();
}
