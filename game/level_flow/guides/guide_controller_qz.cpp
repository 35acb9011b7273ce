/*
 * Moves a hand along the letters of a word and draws the line behind it, either on request or when
 * an idle counter reaches its limit. Both ways end in Guide, which stores the letters and runs
 * DrawWord; a tween then calls ShowWay to select letters and rebuild the line. A filled letters_
 * is the mark of a drawing under way, pauses between rounds included. Cancel and OnDisable must
 * release the letters before they clear that list.
 */
#include "game/level_flow/guides/guide_controller_qz.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/core/scene_class.h"
#include "engine/input/touch.h"
#include "game/play/board_base.h"
#include "game/play/play_events.h"
#include "game/play/wheel/drawer_base.h"
#include "game/play/wheel/wheel_base.h"
#include "game/play/wheel/wheel_letter.h"
#include "game/play/wheel/wheel_line.h"

SCENE_CLASS(GuideControllerQZ, Component, hand)

namespace {

constexpr Log kLog{"Guide"};
constexpr float kShortWordStep = 0.8f;   // Words of two letters would be over too soon.
constexpr float kHold = 0.4f;            // On the last letter.
constexpr float kFade = 0.2f;

}   // namespace

GuideControllerQZ& GuideControllerQZ::OnWheel() {
    if (!Instance) {
        Component& letters = *WheelBase::current->centerPoint;
        Instance = letters.Spawn<GuideControllerQZ>("hand_guide");
        Instance->SetSiblingIndex(1);   // Its line lies under the letters, as the finger's does.
    }
    return *Instance;
}

void GuideControllerQZ::OnStart() {
    // A finger on the wheel takes over, whatever the manner says about touches.
    Listen(PlayEvents::onWordBegun, [this] { Cancel(); });
    Listen(PlayEvents::onLevelWon, [this](PlayMode) {
        CloseGuide();
        Cancel();
    });
}

void GuideControllerQZ::OpenGuide(int idleSeconds, const Manner& manner) {
    idleSeconds_ = idleSeconds;
    manner_ = manner;
    // A second call replaces the running timer; two of them would count each second twice.
    CancelCalls("LoopTime");
    CallEvery("LoopTime", 1, 1, [this] { LoopTime(); });
}

void GuideControllerQZ::CloseGuide() {
    CancelCalls("LoopTime");
}

// While the wheel is closed nobody is idle.
void GuideControllerQZ::LoopTime() {
    const DrawerBase& player = *DrawerBase::current;
    // The order of the tests matters: time goes up only when none of the earlier ones holds. With
    // a limit of 6 and time at 0, the sixth idle tick starts the hand. The test is for equality,
    // so a time set beyond the limit doesn't start it.
    if (IsDrawing() || player.IsDragging() || !player.IsOpen() || ++time != idleSeconds_) return;
    time = 0;
    const BoardModel& board = BoardBase::current->Model();
    const int answer = board.FirstOpenAnswer();
    if (answer >= 0) Guide(board.answers[answer], manner_);
}

void GuideControllerQZ::OnFrame() {
    if (!Touch::Down() || !manner_.endsByTouch) return;
    // Cancel returns early when nothing is drawn, so the idle count has to be reset here as well.
    time = 0;
    Cancel();
}

void GuideControllerQZ::Guide(std::string_view word, const Manner& manner) {
    kLog.Info("answer guide: ", word);
    Guide(WheelBase::current->LettersOf(word), manner);
}

void GuideControllerQZ::Guide(std::vector<Ref<WheelLetter>> letters, const Manner& manner) {
    Cancel();
    if (letters.empty()) return;
    // Cancel may just have begun to fade the old line out. That tween would fight with the new
    // line over lineAlpha_.
    KillTweens(*this);
    letters_ = std::move(letters);
    manner_ = manner;
    hand->sorting = Sorting{DrawnAt().layer, DrawnAt().order + 1};
    Run(DrawWord());
}

Routine GuideControllerQZ::DrawWord() {
    // A copy, because OpenGuide can change manner_ while the routine is waiting.
    const Manner manner = manner_;
    const float steps = static_cast<float>(letters_.size()) - 1;
    // Five letters at 0.6 take 4 * 0.6 = 2.4 seconds. Two letters have a single step, which is
    // stretched to at least 0.8.
    const float step = letters_.size() == 2 ? std::max(kShortWordStep, manner.step) : manner.step;
    for (int round = 0; round < manner.rounds; ++round) {
        if (round > 0) co_await Seconds(manner.pause);
        ShowWay(0, manner.showsWord);
        // Stops the fade left by Leave, together with the Hide at its end, which would take the
        // new hand away.
        KillTweens(*hand);
        hand->alpha = 1;
        hand->Show();
        FadeTo(*hand, 0, kFade).From();
        ValueTo(*this, 0, 1, kFade, [this](float alpha) { lineAlpha_ = alpha; });
        ValueTo(*hand, 0, steps, steps * step, [this, manner](float way) {
            ShowWay(way, manner.showsWord);
        }).With(Ease::Linear);
        co_await Seconds(steps * step + kHold);
        Leave();
    }
    letters_.clear();
    time = 0;
}

// The hand has come so far, counted in letters.
void GuideControllerQZ::ShowWay(float way, bool showsWord) {
    const int last = static_cast<int>(letters_.size()) - 1;
    // At way 2.25 the hand is a quarter of the way from letter 2 to letter 3, counted from 0. At
    // the last letter both ends are the same one, so the index stays in range.
    const int from = std::min(static_cast<int>(way), last);
    const int to = std::min(from + 1, last);
    hand->position =
        Lerp(letters_[from]->position, letters_[to]->position, way - static_cast<float>(from));
    line_.clear();
    for (int i = 0; i <= (showsWord ? last : from); ++i) {
        letters_[i]->Select(true, WheelLetter::By::Hand);
        line_.push_back(letters_[i]->position);
    }
    // The line's loose end follows the hand between two letters.
    if (!showsWord) line_.push_back(hand->position);
}

void GuideControllerQZ::Leave() {
    for (const Ref<WheelLetter>& letter : letters_) {
        // Letters can be gone by now, so each Ref is tested.
        if (letter) letter->Select(false, WheelLetter::By::Hand);
    }
    KillTweens(*hand);
    FadeTo(*hand, 0, kFade).Then([this] { hand->Hide(); });
    ValueTo(*this, lineAlpha_, 0, kFade, [this](float alpha) { lineAlpha_ = alpha; });
}

void GuideControllerQZ::Cancel() {
    if (!IsDrawing()) return;
    // Routine and hand tween, which Leave kills, must both stop before the list is cleared:
    // ShowWay reads letters_ without testing for an empty one.
    StopRoutines();
    Leave();
    letters_.clear();
    time = 0;
}

// What it has begun would go on without its letters.
void GuideControllerQZ::OnDisable() {
    for (const Ref<WheelLetter>& letter : letters_) {
        if (letter) letter->Select(false, WheelLetter::By::Hand);
    }
    // There is no fade here as in Leave; hand and line go dark at once.
    KillTweens(*this);
    if (hand) {
        KillTweens(*hand);
        hand->alpha = 0;
    }
    letters_.clear();
    lineAlpha_ = 0;
}

void GuideControllerQZ::Draw(Canvas& canvas) {
    DrawWheelLine(canvas, line_, lineAlpha_);
}
