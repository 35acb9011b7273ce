#include "engine/core/scenes.h"
#include "tests/stage/play_page.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kBoard{"board", "LEVEL [THEME LANDSCAPE]: a page with a level's board, 2_3 dawn",
                          [](Stage&, const Stage::Words& words) {
                              PlayPage::level = std::stoi(words.at(1));
                              if (words.size() > 3) {
                                  PlayPage::theme = {words[2].at(0) - '0', words[2].at(2) - '0'};
                                  PlayPage::landscape = "landscapes/" + words[3];
                              }
                              Scenes::Load("play_page");
                          }};
const StageCommand kShow{"reveal", "ANSWER", [](Stage&, const Stage::Words& words) {
                             BoardBase::current->ShowAnswer(std::stoi(words.at(1)), false);
                         }};

}   // namespace
