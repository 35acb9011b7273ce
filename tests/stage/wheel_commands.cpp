#include <algorithm>

#include "engine/core/screen.h"
#include "engine/input/input.h"
#include "game/play/board_base.h"
#include "game/play/wheel_base.h"
#include "game/play/wheel_letter.h"
#include "tests/stage/player.h"

namespace {

// The slots that spell a word, each used once. Some have several letters.
std::vector<int> SlotsFor(const std::string& word) {
    const WheelBase* wheel = WheelBase::current.Get();
    if (!wheel || wheel->Indexes().empty()) throw StageFailure("there are no letters to swipe");
    std::vector<int> slots;
    for (const Ref<WheelLetter>& letter : wheel->LettersOf(word)) {
        const auto at = std::ranges::find(wheel->LetterTexts(), letter) - wheel->LetterTexts().begin();
        const auto slot = std::ranges::find(wheel->Indexes(), at) - wheel->Indexes().begin();
        slots.push_back(static_cast<int>(slot));
    }
    if (slots.empty()) throw StageFailure("the wheel can't spell " + word);
    return slots;
}

// A letter takes four frames. The finger goes round those that the word doesn't need.
void Draw(Stage& stage, const std::string& word) {
    const std::vector<int> slots = SlotsFor(word);
    const Ref<WheelBase> wheel = WheelBase::current;
    Vec2 at = wheel->SlotPosition(slots.front());
    Input::Push({.kind = InputEvent::Kind::Down, .position = at});
    stage.Frames(1);
    const auto go = [&](Vec2 to) {
        constexpr int kFrames = 4;
        for (int i = 1; i <= kFrames; ++i) {
            Input::Push({.kind = InputEvent::Kind::Move,
                         .position = Lerp(at, to, static_cast<float>(i) / kFrames)});
            stage.Frames(1);
        }
        at = to;
    };
    go(at + Vec2{1, 0});
    for (size_t i = 1; i < slots.size(); ++i) {
        if (!wheel) throw StageFailure("the level has been left");
        go(wheel->SlotPosition(slots[i]));
    }
}

void Release(Stage& stage) {
    Input::Push({.kind = InputEvent::Kind::Up, .position = Touch::Position()});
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
         const Vec2 pixel{std::stof(words[2]), std::stof(words[2].substr(comma + 1))};
         Input::Push({.kind = InputEvent::Kind::Move, .position = Screen::FromPixels(pixel)});
         stage.Frames(1);
     }},
    {"release", "", [](Stage& stage, const Stage::Words&) { Release(stage); }},
    {"solve", "",
     [](Stage& stage, const Stage::Words&) {
         if (!BoardBase::current) throw StageFailure("there is no board");
         const std::vector<std::string> answers = BoardBase::current->Model().answers;
         for (size_t i = 0; i < answers.size(); ++i) {
             if (!BoardBase::current) throw StageFailure("the level has been left");
             if (BoardBase::current->Model().CheckLineWordIsShow(static_cast<int>(i))) continue;
             if (i > 0) stage.Wait(0.3f);
             AnswerGuides(stage);
             Draw(stage, answers[i]);
             Release(stage);
         }
     }},
};

}   // namespace
