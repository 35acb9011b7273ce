#pragma once

#include <array>
#include <string>
#include <vector>

#include "game/play/levels/game_level.h"

// A question whose answer is one word.
struct MiniGameQuestion {
    int landmark = 0;
    std::string question;
    std::string answer;   // Upper case.

    GameLevel Level() const;   // As board and wheel read it.
};

// All questions of a language, those of the first landmark first; a question's number is its place
// in this list. A language without any has no trivia event.
class DataMiniGame {
public:
    static constexpr int kLandmarks = 3;

    std::vector<MiniGameQuestion> questions;
    std::array<int, kLandmarks> dataMiniGames{-1, -1, -1};   // The last number of each landmark.

    static const DataMiniGame& Current();   // In the language of the texts.
    static DataMiniGame Read(int language);

    int First(int landmark) const { return landmark == 0 ? 0 : dataMiniGames[landmark - 1] + 1; }
    bool HasEvent() const;   // There is something to ask at each landmark.
};
