/*
 * Plays the level on the board by pushing touches through Hand, so they take the same way as a
 * player's. The hook on scene loading spawns it where there is a board and autoPlay is on. Play
 * then clears away what covers the board, draws a word and repeats this until the level is
 * complete or its time is up. FinishLevel leaves main levels by the win panel. Two quick touches
 * by the player stop it all.
 */
#include "game/developer/auto_play_controller.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/input/input.h"
#include "engine/program.h"
#include "engine/store/files.h"
#include "engine/ui/button.h"
#include "game/developer/developer.h"
#include "game/developer/hand.h"
#include "game/level_flow/win_dialog.h"
#include "game/locale/language_control.h"
#include "game/play/board_base.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/wheel/drawer_base.h"
#include "game/play/wheel/wheel_base.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"

SCENE_CLASS(AutoPlayController, Component)

namespace {

constexpr Log kLog{"AutoPlay"};
constexpr float kBegins = 1, kBetweenWords = 0.4f, kLooksAgain = 0.5f;   // Seconds.
constexpr float kLevelEnds = 90;   // Seconds at most, with all that opens there.
constexpr int kPictures = 100;

struct Mode {
    PlayMode mode;
    float seconds;   // Then it goes home.
    int otherWords;
};
constexpr Mode kModes[] = {{PlayMode::MAIN, 60, 0}, {PlayMode::DAILY, 30, 10}};
constexpr Mode kOtherModes{PlayMode::MAIN, 60, 0};

// A mode that isn't in the table is played like a main level: 60 seconds and no other words.
const Mode& ModeNow() {
    const auto mode = std::ranges::find(kModes, ConfigController::instance.playMode, &Mode::mode);
    return mode == std::end(kModes) ? kOtherModes : *mode;
}

[[maybe_unused]] const int kLoaded = Scenes::onLoaded.Connect([](int) {
    // The check below needs the settings to be read already. If the hook in Developer ran first,
    // this does nothing.
    Developer::Begin();
    if (ConfigController::instance.autoPlay && BoardBase::current)
        Scenes::Root()->Spawn("auto_play_controller");
});

}   // namespace

void AutoPlayController::OnStart() {
    Listen(Input::onPushed, [this](const InputEvent& event) {
        // Its own touches come through the same signal, and without this test it would stop
        // itself.
        if (event.kind != InputEvent::Kind::Down || event.finger == Hand::kFinger) return;
        // The count falls back to 0 after a second, so single touches further apart don't add up.
        CallLater("PressTouch", 1, [this] { taps_ = 0; });
        if (++taps_ == 2) Stop();
    });
    Run(Play());
}

// The wheel is the player's again.
void AutoPlayController::Stop() {
    ConfigController::instance.autoPlay = false;
    // The finger may be down in the middle of a word, and the wheel would go on waiting for it.
    Hand::Release(Touch::Position());
    Destroy();
}

Routine AutoPlayController::Play() {
    co_await Seconds(kBegins);
    const Mode mode = ModeNow();
    const double end = Clock::Time() + mode.seconds;
    if (mode.otherWords > 0) {
        const auto& answers = BoardBase::current->Model().answers;
        const auto& wheel = *WheelBase::current;
        // The wheel may not yield enough words, so the search gives up after 400 tries.
        for (int tries = 0; tries < 400 && std::ssize(others_) < mode.otherWords; ++tries) {
            std::vector<int> slots(wheel.Indexes().size());
            for (size_t i = 0; i < slots.size(); ++i)
                slots[i] = static_cast<int>(i);
            Random::shared.Shuffle(std::span<int>(slots));
            // The upper bound is left out of the range, hence the + 1: with 5 slots the word takes
            // 3, 4 or 5 of them.
            slots.resize(static_cast<size_t>(Random::Range(3, static_cast<int>(slots.size()) + 1)));
            const std::string word = wheel.Spell(slots);
            // Answers are left out, as these words are meant to miss the board, and so are
            // repeats.
            const bool isKnown = std::ranges::find(answers, word) != answers.end() ||
                                 std::ranges::find(others_, word) != others_.end();
            if (!isKnown && DictionaryManager::CheckExtraWordByLanguage(word))
                others_.push_back(word);
        }
    }
    while (BoardBase::current && !BoardBase::current->LevelComplete()) {
        if (Clock::Time() > end) {
            kLog.Warn("Time out, auto reload level: mode ",
                      static_cast<int>(ConfigController::instance.playMode), ", language ",
                      static_cast<int>(LanguageControl::instance.Current()), ", level ",
                      ConfigController::GetLevelCurrent() + 1);
            Scenes::Load(Const::INDEX_SCENE_HOME);
            // Leaves without FinishLevel, which is only for a level that was played to its end.
            co_return;
        }
        // ClearWay also acts on what it finds, so each look half a second later may deal with the
        // next thing on top.
        if (!ClearWay() || !DrawerBase::current->IsOpen()) {
            co_await Seconds(kLooksAgain);
            continue;
        }
        co_await Draw(NextWord());
        co_await Seconds(kBetweenWords);
    }
    co_await FinishLevel();
}

// Touches what the cover asks for, or sends the back key to a dialog that has nothing to touch. An
// ad is simply waited for. It returns false even after acting, since the cover needs time to go.
bool AutoPlayController::ClearWay() {
    const Hand::Cover cover = Hand::TopCover();
    if (cover.touched)
        Run(Tap(cover.touched->WorldArea().Middle()));
    else if (cover.kind == Hand::Cover::Kind::Dialog)
        Input::Push({.kind = InputEvent::Kind::Back});
    return cover.kind == Hand::Cover::Kind::None;
}

std::string AutoPlayController::NextWord() {
    const BoardModel& board = BoardBase::current->Model();
    std::vector<std::string> left = others_;
    // Answers stay in the draw until the board shows them, so a drawing that failed is tried
    // again.
    for (size_t i = 0; i < board.answers.size(); ++i)
        if (!board.CheckLineWordIsShow(static_cast<int>(i))) left.push_back(board.answers[i]);
    if (left.empty()) return "";
    std::string word = left[Random::Range(0, static_cast<int>(left.size()))];
    // Other words get one try each. For an answer this does nothing, as others_ holds none.
    std::erase(others_, word);
    return word;
}

Routine AutoPlayController::Draw(std::string word) {
    const std::vector<Vec2> way = Hand::WayOf(word, 6);
    if (way.empty()) co_return;
    Show();
    for (size_t i = 0; i < way.size(); ++i) {
        // The first point puts the finger down and the rest move it, one a frame, so that the
        // wheel sees the whole way.
        i == 0 ? Hand::Press(way[i]) : Hand::Move(way[i]);
        SetWorldPosition(way[i]);
        co_await Frames(1);
    }
    Hand::Release(way.back());
    Component::Find("finger")->Hide();
    co_await Frames(2);
    Component::Find("finger")->Show();
}

Routine AutoPlayController::Tap(Vec2 at) {
    Hand::Press(at);
    SetWorldPosition(at);
    co_await Frames(2);
    Hand::Release(at);
}

// On the win panel of main levels: a picture, and on.
Routine AutoPlayController::FinishLevel() {
    if (ConfigController::instance.playMode != PlayMode::MAIN) co_return;
    const int level = ConfigController::GetLevelCurrent();
    // A tap isn't checked for success; the loop just tries again while the panel stays. Getting
    // past it means that 90 seconds led nowhere.
    for (const double end = Clock::Time() + kLevelEnds; Clock::Time() < end;) {
        co_await Seconds(kLooksAgain);
        if (!ClearWay() || !WinDialog::instance) continue;
        WinDialog& panel = *WinDialog::instance;
        // The end of a chapter has a gift to claim in place of the button that goes on.
        const auto& button = panel.IsChapterEnd() ? panel.claimButton : panel.continueButton;
        // The panel exists before its button can be touched, and a tap until then would be lost.
        if (!button->Active() || !Input::IsOpenToTouch(*button)) continue;
        const auto folder = Files::PathOf("autoplay");
        std::error_code error;
        // With an error code given, a folder that can't be made doesn't throw and end the run.
        std::filesystem::create_directories(folder, error);
        // The names repeat after 100 levels: 205 writes 5.png over the one from 105.
        Program::current->Picture().Save(folder / Join(level % kPictures, ".png"));
        co_await Tap(button->WorldPosition());
    }
    kLog.Warn("the level's end can't be left: level ", level + 1);
    Scenes::Load(Const::INDEX_SCENE_HOME);
}
