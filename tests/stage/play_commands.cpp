/*
 * Script commands that open a chosen main level on the play page and then work on its board: print
 * the answers, offer a letter, or check a word without the wheel. A board must be there before the
 * last three, which fail without one.
 */
#include <iostream>

#include "engine/core/scenes.h"
#include "game/play/cell.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "tests/stage/play_page.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kBoard{
    "board", "LEVEL [2_3 dawn [BEES]]", [](Stage&, const Stage::Words& words) {
        // LEVEL counts from 1 and the controller from 0, so level 1 is stored as 0.
        ConfigController::SetLevelMaxReached(std::stoi(words.at(1)) - 1);
        ConfigController::CheckSetMaxLevel();
        // Theme and landscape are taken together. The theme is read from characters 0 and 2, so
        // `2_3` gives {2, 3}. Both are static and stay for a later `board` that names none.
        if (words.size() > 3) {
            PlayPage::theme = {words[2].at(0) - '0', words[2].at(2) - '0'};
            PlayPage::landscape = "landscapes/" + words[3];
        }
        // Unlike the theme, the bees are set anew each time: to 0 when left out.
        CurrencyController::SetBee(words.size() > 4 ? std::stoi(words[4]) : 0);
        Scenes::Load("play_page");
    }};
BoardBase& Board() {
    if (!BoardBase::current) throw StageFailure("there is no board");
    return *BoardBase::current;
}

const StageCommand kAnswers{"answers", "", [](Stage&, const Stage::Words&) {
                                for (const std::string& answer : Board().Model().answers)
                                    std::cout << answer << '\n';
                            }};
const StageCommand kOffer{"offer", "first|again: a letter for a video",
                          [](Stage&, const Stage::Words& words) {
                              Cell* cell = Board().CellHasReward();
                              if (!cell) throw StageFailure("no letter is left to offer");
                              PlayEvents::onLetterOffered(*cell, words.at(1) == "first");
                          }};
const StageCommand kDrawn{
    "drawn", "WORD: as if it had been",
    [](Stage&, const Stage::Words& words) { Board().CheckAnswer(words.at(1)); }};

}   // namespace
