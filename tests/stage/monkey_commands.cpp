/*
 * Plays the game by chance to find states that it can't get out of. Each step does one random
 * thing and then checks that the highest level reached has neither fallen nor jumped and that the
 * coins aren't negative. At intervals the random play stops: the game is led back to the home
 * scene and a level is played properly, which shows that the way on still exists. Steps go through
 * input events, other stage commands, or the clock and screen directly.
 */
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/developer/hand.h"
#include "game/play/board_base.h"
#include "game/shell/home/home_controller.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "tests/stage/stage.h"

namespace {

using Kind = InputEvent::Kind;

// The middle of the screen is the origin: at 720 by 1280, x runs from -360 to 360 and y from -640
// to 640.
Vec2 Anywhere() {
    const Vec2 half = Screen::Size() / 2;
    return {Random::Range(-half.x, half.x), Random::Range(-half.y, half.y)};
}

// Gathered anew for each use, because a touch can change the scene and what covers what.
std::vector<Button*> OpenButtons() {
    std::vector<Button*> open = World::Current()->Root().GetInChildren<Button>();
    std::erase_if(open, [](Button* button) {
        return !button->Active() || !button->interactable || !Input::IsOpenToTouch(*button);
    });
    return open;
}

// Impatient fingers tap several times.
void TapButton(Stage& stage) {
    const std::vector<Button*> open = OpenButtons();
    if (open.empty()) return;
    const Button& button = *open[Random::Range(0, static_cast<int>(open.size()))];
    const Vec2 place = Screen::ToPixels(button.WorldArea().Middle());
    // Three times in four it is one tap, otherwise 2 to 5, as the upper end of a whole range is
    // left out. They all go to the place worked out above, even if the first tap changes what lies
    // there.
    for (int taps = Random::Range(0, 4) > 0 ? 1 : Random::Range(2, 6); taps > 0; --taps)
        stage.Touch({place});
}

// Rather one that is still to be found.
void SwipeAnswer(Stage& stage) {
    if (!BoardBase::current) return;
    const BoardModel& board = BoardBase::current->Model();
    const int count = static_cast<int>(board.answers.size());
    if (count == 0) return;
    int answer = Random::Range(0, count);
    // At most three more draws, so a board with every answer shown doesn't hold the loop; an
    // answer already found may then be swiped again.
    for (int i = 0; i < 3 && board.CheckLineWordIsShow(answer); ++i)
        answer = Random::Range(0, count);
    try {
        stage.Do("swipe " + board.answers[answer]);
    } catch (const StageFailure&) {   // The wheel is leaving.
        // A swipe that breaks off is no failure here, but the hand must be let go before the next
        // step.
        Hand::Release({});
    }
}

void UseManyFingers(Stage& stage) {
    constexpr int kFingers = 5;
    // Each finger keeps its number through all three rounds, so every press gets its release,
    // though at another place.
    for (Kind kind : {Kind::Down, Kind::Move, Kind::Up}) {
        for (int finger = 0; finger < kFingers; ++finger)
            Input::Push({.kind = kind, .position = Anywhere(), .finger = finger});
        stage.Frames(Random::Range(0, 3));
    }
}

// The limits add up, so the gap between two of them is the chance in percent: back has 82 - 75 =
// 7. From 92 on nothing is done, and only the frames at the end pass.
void DoAnything(Stage& stage) {
    const int what = Random::Range(0, 100);
    if (what < 35) {
        TapButton(stage);
    } else if (what < 70) {
        SwipeAnswer(stage);
    } else if (what < 75) {
        UseManyFingers(stage);
    } else if (what < 82) {
        Input::Push({.kind = Kind::Back});
    } else if (what < 84) {
        stage.Do(Join("pause ", Random::Range(0, 100'000)));
    } else if (what < 85) {
        Clock::SetNow(Clock::Now().AddDays(Random::Range(-400, 400)));
    } else if (what < 86) {
        // Lands 0 to 7 seconds before the next midnight, so that the day can change while the game
        // runs: from 10:00 on the 22nd, at the earliest 23:59:53 that day.
        Clock::SetNow(Clock::Now().Date().AddDays(1).AddSeconds(-Random::Range(0, 8)));
    } else if (what < 87) {
        Screen::Set({Random::Range(300.0f, 1600.0f), 1280});
    } else if (what < 88) {
        stage.Do(Join("language ", Random::Range(0, 3)));
    } else if (what < 89) {
        stage.Do(Join("network ", Random::Range(0, 2) ? "on" : "off"));
    } else if (what < 91) {
        constexpr std::string_view kNextAds[] = {"play", "play", "fail", "none", "late"};
        stage.Do(Join("ads ", CUtils::GetRandom(kNextAds)));
    } else if (what < 92) {
        constexpr std::string_view kAnswers[] = {"at_once", "at_once", "late", "fails", "offline"};
        stage.Do(Join("store ", CUtils::GetRandom(kAnswers)));
    }
    stage.Frames(Random::Range(0, 30));
}

// As somebody calm does it: by the ways that are offered, and by closing what lies open.
void GoHome(Stage& stage) {
    constexpr int kMostSteps = 100;
    constexpr std::string_view kWays[] = {"cancel",        "home",       "backHomeButton",
                                          "mapButton",     "homeButton", "claimButton",
                                          "continueButton"};
    for (int i = 0; i < kMostSteps; ++i) {
        stage.Wait(1);
        const Hand::Cover cover = Hand::TopCover();
        const auto& home = HomeController::instance;
        if (home && cover.kind == Hand::Cover::Kind::None) {
            if (Input::IsOpenToTouch(*home->playButton)) return;
            continue;   // It still comes.
        }
        const auto& board = BoardBase::current;
        if (board && !board->LevelComplete() && !CUtils::GetIsShowGuideLevelOne()) {
            stage.Do("solve");   // Nobody leaves the first level.
            continue;
        }
        const Component* touched = cover.touched;
        // A button from the list goes before what the cover suggests. If several are open the last
        // one found wins, whatever their order in the list.
        for (const Button* button : OpenButtons())
            if (std::ranges::find(kWays, button->name) != std::end(kWays)) touched = button;
        if (touched)
            stage.Touch({Screen::ToPixels(touched->WorldArea().Middle())});
        else
            stage.Do("back");
    }
    throw StageFailure(Join("there is no way home from scene ", Scenes::Current()));
}

const StageCommand kMonkey{
    "monkey", "N: does so many things at random; fails when progress or the way on is lost",
    [](Stage& stage, const Stage::Words& words) {
        constexpr int kBetweenRests = 250;
        int reached = ConfigController::GetLevelMaxReached();
        for (int i = 1; i <= std::stoi(words.at(1)); ++i) {
            DoAnything(stage);
            const int now = ConfigController::GetLevelMaxReached();
            // One step may finish one level at most: after 12, both 12 and 13 pass, while 11 and
            // 14 fail.
            if (now < reached || now > reached + 1)
                throw StageFailure(Join("level ", now, " came after level ", reached));
            reached = now;
            if (CurrencyController::GetBalance() < 0) throw StageFailure("coins are owed");
            if (i % kBetweenRests != 0) continue;
            GoHome(stage);
            HomeController::instance->OnPlayMainClick();
            // This fails if no board comes or the next level isn't reached. A single level is too
            // few for its memory check.
            stage.Do("levels 1");
            // The level just played has raised the progress, so the next step is compared with the
            // new value.
            reached = ConfigController::GetLevelMaxReached();
        }
    }};

}   // namespace
