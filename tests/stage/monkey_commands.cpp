#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/play/board_base.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "tests/stage/stage.h"

namespace {

using Kind = InputEvent::Kind;

Vec2 Anywhere() {
    const Vec2 half = Screen::Size() / 2;
    return {Random::Range(-half.x, half.x), Random::Range(-half.y, half.y)};
}

std::vector<Button*> OpenButtons() {
    std::vector<Button*> open = World::Current()->Root().GetInChildren<Button>();
    std::erase_if(open, [](Button* button) {
        return !button->Active() || !button->interactable || !Input::IsOpenToTouch(*button);
    });
    return open;
}

void TapButton(Stage& stage) {
    const std::vector<Button*> open = OpenButtons();
    if (open.empty()) return;
    const Button& button = *open[Random::Range(0, static_cast<int>(open.size()))];
    stage.Touch({Screen::ToPixels(button.WorldArea().Middle())});
}

// Rather one that is still to be found.
void SwipeAnswer(Stage& stage) {
    if (!BoardBase::current) return;
    const BoardModel& board = BoardBase::current->Model();
    const int count = static_cast<int>(board.answers.size());
    if (count == 0) return;
    int answer = Random::Range(0, count);
    for (int i = 0; i < 3 && board.CheckLineWordIsShow(answer); ++i)
        answer = Random::Range(0, count);
    try {
        stage.Do("swipe " + board.answers[answer]);
    } catch (const StageFailure&) {   // The wheel is leaving.
    }
}

void UseManyFingers(Stage& stage) {
    constexpr int kFingers = 5;
    for (Kind kind : {Kind::Down, Kind::Move, Kind::Up}) {
        for (int finger = 0; finger < kFingers; ++finger)
            Input::Push({.kind = kind, .position = Anywhere(), .finger = finger});
        stage.Frames(Random::Range(0, 3));
    }
}

void DoAnything(Stage& stage) {
    const int what = Random::Range(0, 100);
    if (what < 35) {
        TapButton(stage);
    } else if (what < 70) {
        SwipeAnswer(stage);
    } else if (what < 75) {
        UseManyFingers(stage);
    } else if (what < 77) {
        Input::Push({.kind = Kind::Back});
    } else if (what < 79) {
        stage.Do(Join("pause ", Random::Range(0, 100'000)));
    } else if (what < 80) {
        Clock::SetNow(Clock::Now().AddDays(Random::Range(-400, 400)));
    } else if (what < 81) {
        Screen::Set({Random::Range(300.0f, 1600.0f), 1280});
    } else if (what < 82) {
        stage.Do(Join("language ", Random::Range(0, 3)));
    } else if (what < 84) {
        constexpr std::string_view kNextAds[] = {"play", "play", "fail", "none", "late"};
        stage.Do(Join("ads ", CUtils::GetRandom(kNextAds)));
    }
    stage.Frames(Random::Range(0, 30));
}

const StageCommand kMonkey{
    "monkey", "N: does so many things at random; fails when progress or the way on is lost",
    [](Stage& stage, const Stage::Words& words) {
        constexpr int kBetweenRests = 200;
        int reached = ConfigController::GetLevelMaxReached();
        for (int i = 1; i <= std::stoi(words.at(1)); ++i) {
            DoAnything(stage);
            const int now = ConfigController::GetLevelMaxReached();
            if (now < reached || now > reached + 1)
                throw StageFailure(Join("level ", now, " came after level ", reached));
            reached = now;
            if (CurrencyController::GetBalance() < 0) throw StageFailure("coins are owed");
            if (i % kBetweenRests != 0) continue;
            stage.Wait(10);
            if (OpenButtons().empty() && BoardBase::current) {   // A guide waits for its word.
                stage.Do("solve");
                stage.Wait(10);
            }
            if (OpenButtons().empty())
                throw StageFailure(Join("after ", i, " things nothing can be pressed"));
        }
    }};

}   // namespace
