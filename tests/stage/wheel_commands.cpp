/*
 * Plays the wheel with a made-up finger, through Hand. Draw() presses at the first point of a word
 * and moves on by one point a frame, leaving the finger down; Release() lifts it, and the commands
 * are built from these two. `solve` draws the board's answers in order, each until the board shows
 * it.
 */
#include "engine/core/screen.h"
#include "engine/input/touch.h"
#include "game/developer/hand.h"
#include "game/play/board_base.h"
#include "game/play/wheel/wheel_base.h"
#include "tests/stage/player.h"

namespace {

void Draw(Stage& stage, const std::string& word) {
    const std::vector<Vec2> way = Hand::WayOf(word);
    if (way.empty()) throw StageFailure("the wheel can't spell " + word);
    // A frame may end the level, so the wheel is tested again before each point.
    const Ref<WheelBase> wheel = WheelBase::current;
    for (size_t i = 0; i < way.size(); ++i) {
        if (!wheel) throw StageFailure("the level has been left");
        i == 0 ? Hand::Press(way[i]) : Hand::Move(way[i]);
        stage.Frames(1);
    }
}

void Release(Stage& stage) {
    Hand::Release(Touch::Position());
    stage.Frames(2);
}

const StageCommand kCommands[] = {
    {"swipe", "WORD",
     [](Stage& stage, const Stage::Words& words) {
         Draw(stage, words.at(1));
         Release(stage);
     }},
    {"hold", "WORD [X,Y]: swipes it, goes on to that pixel, and keeps the finger down",
     [](Stage& stage, const Stage::Words& words) {
         Draw(stage, words.at(1));
         if (words.size() < 3) return;
         const size_t comma = words[2].find(',');
         // stof stops at the comma, so `120,45` gives 120 from the whole word and 45 from the part
         // behind it.
         const Vec2 pixel{std::stof(words[2]), std::stof(words[2].substr(comma + 1))};
         Hand::Move(Screen::FromPixels(pixel));
         stage.Frames(1);
     }},
    {"release", "", [](Stage& stage, const Stage::Words&) { Release(stage); }},
    {"solve", "[quick]: by hands that wait for nothing",
     [](Stage& stage, const Stage::Words& words) {
         constexpr int kMostTries = 5;
         const bool isQuick = words.size() > 1;
         if (!BoardBase::current) throw StageFailure("there is no board");
         // A copy, as the board can go away during the frames that run below.
         const std::vector<std::string> answers = BoardBase::current->Model().answers;
         for (int i = 0; i < static_cast<int>(answers.size()); ++i) {
             const auto isShown = [i] {
                 if (!BoardBase::current) throw StageFailure("the level has been left");
                 return BoardBase::current->Model().CheckLineWordIsShow(i);
             };
             for (int tries = 0; !isShown(); ++tries) {
                 // Reached when five drawings haven't made the board show the word.
                 if (tries == kMostTries) throw StageFailure("nothing takes " + answers[i]);
                 if (!isQuick && i > 0) stage.Wait(0.3f);
                 // `quick` goes straight to drawing and answers guides once a try has failed, in
                 // case one was in the way.
                 if (!isQuick || tries > 0) AnswerGuides(stage);
                 Draw(stage, answers[i]);
                 Release(stage);
             }
         }
     }},
};

}   // namespace
