/*
 * Turns touches into selected letters, sounds and a line, and hands the finished word to the
 * board. OnFrame drives it: a press starts the path, moves feed it through Drag and Take, and
 * lifting the finger sets waits_. Release judges the word in the same frame if isTouch is set,
 * otherwise when input opens. Cancelling or blocking goes through LetGo and judges nothing.
 * Separately, a repeating call counts idle time in time_ and count_, which Drag resets.
 */
#include "game/play/wheel/drawer_base.h"

#include <algorithm>

#include "engine/core/scene_class.h"
#include "engine/input/touch.h"
#include "game/play/board_base.h"
#include "game/play/play_events.h"
#include "game/play/play_host.h"
#include "game/play/shake.h"
#include "game/play/text_preview.h"
#include "game/play/wheel/wheel_base.h"
#include "game/play/wheel/wheel_letter.h"
#include "game/play/wheel/wheel_line.h"
#include "game/shell/dialog_controller.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/sound.h"

SCENE_CLASS(DrawerBase, Component)

namespace {

constexpr int kFirstReminder = 5;   // Seconds without a word,
constexpr int kNextReminders = 15;

// In the wheel's own units, as is everything here.
constexpr ShakeWay kWrongLetter{.by = {12.5f, 0}, .tilt = 10};
constexpr float kLeaveSeconds = 0.12f;   // Of the line, as of the rings.

}   // namespace

void DrawerBase::OnCreate() {
    current = this;
}

void DrawerBase::OnStart() {
    // The name is what CanelEffectHint uses to cancel the calls, so the two must match.
    CallEvery("LoopingTime", 0, 1, [this] { LoopingTime(); });
}

const ModeRules& DrawerBase::Rules() {
    return BoardBase::current->Rules();
}

void DrawerBase::SetSlots(const std::vector<Vec2>& places, float reach) {
    path_.slots = places;
    path_.radius = reach;
}

void DrawerBase::Open() {
    isTouch = true;
    opensSoon = false;
    if (std::exchange(waits_, false)) Release();
}

bool DrawerBase::Blocked() const {
    // With opensSoon alone a word can be drawn, but Release still waits for isTouch.
    return !(isTouch || opensSoon) || win || PlayHost::Current().BlocksWheel() ||
           (DialogController::instance && DialogController::instance->IsDialogShowing());
}

void DrawerBase::OnFrame() {
    const TouchPhase phase = Touch::Phase();
    if (phase == TouchPhase::Cancelled || Blocked()) {
        // A lifted word that still waits has its letters selected, so it counts as dragging and is
        // dropped here as well.
        if (IsDragging()) {
            LetGo();
            TextPreview::instance->SetText("");
        }
        following_ = waits_ = false;
        Touched(-1);
    } else if (phase == TouchPhase::Began) {
        // A new finger came before the waiting word could be judged. That word is let go first,
        // while its letters are still known, as Follow clears the path.
        if (std::exchange(waits_, false)) LetGo();
        Follow(Touch::Position());
        Touched(path_.Caught(FromWorld(Touch::Position())));
    } else if (phase == TouchPhase::Moved) {
        Drag();
        Touched(-1);
    } else if (phase == TouchPhase::Ended) {
        following_ = false;
        Touched(-1);
        waits_ = IsDragging();
    }
    if (isTouch && std::exchange(waits_, false)) Release();
}

void DrawerBase::Touched(int slot) {
    const int before = std::exchange(touched_, slot);
    const std::vector<int>& selected = path_.Selected();
    // A letter that has meanwhile become part of the word keeps its look; only one that was merely
    // touched is reset.
    if (before >= 0 && std::ranges::find(selected, before) == selected.end())
        WheelBase::current->LetterAt(before).Select(false);
    if (slot >= 0) WheelBase::current->LetterAt(slot).Select(true);
}

void DrawerBase::Follow(Vec2 finger) {
    following_ = true;
    path_.Begin(FromWorld(finger));
}

void DrawerBase::Drag() {
    if (!following_) Follow(Touch::Path().front());   // It was down before the input opened.
    bool changed = false;
    for (Vec2 point : Touch::Path()) {
        for (const SwipePath::Step& step : path_.MoveTo(FromWorld(point))) {
            // The number is the count before the step, so 0 means that this is the word's first
            // letter.
            if (step.selected == 0) BeginWord();
            Take(step);
            changed = true;
        }
    }
    if (!IsDragging()) return;
    if (changed) TextPreview::instance->SetText(WheelBase::current->Spell(path_.Selected()));
    line_ = path_.BuildPoints(Rules().tailWithAllLetters);
    // Drawing counts as activity, so the next reminder is again the early one.
    time_ = 0;
    count_ = false;
}

void DrawerBase::Take(const SwipePath::Step& step) {
    WheelBase::current->LetterAt(step.slot).Select(step.added);
    // The clip follows the word's length. Adding to two letters plays clip 2; removing one of
    // three plays clip 1, that of the letter now last. A removal needs at least two letters, so
    // this doesn't go below 0.
    const size_t clip = step.added ? step.selected : step.selected - 2;
    const auto& clips = step.added ? Sound::leterSelect : Sound::leterDeselect;
    if (clip < clips.size()) Sound::Play(clips[clip]);
    if (!step.added) return;
    touch = true;
    if (Rules().ticksPerLetter) iOSHapticFeedback::Instance().UseHaptic();
}

void DrawerBase::BeginWord() {
    // The last line may still be fading, and would otherwise take the new one's alpha down with
    // it.
    KillTween(leaving_);
    lineAlpha_ = 1;
    PlayEvents::onWordBegun();
    if (Component* shuffle = PlayHost::Current().ShuffleButton();
        shuffle && Rules().shuffleHideSeconds > 0) {
        KillTweens(*shuffle, Tweened::Alpha);
        FadeTo(*shuffle, 0, Rules().shuffleHideSeconds).Then([shuffle] { shuffle->Hide(); });
    }
}

void DrawerBase::Release() {
    // Copied, because LetGo clears the path before the board gives its answer. A single letter is
    // never shaken.
    const std::vector<int> slots = path_.Selected();
    const std::string word = WheelBase::current->Spell(slots);
    LetGo();
    if (BoardBase::current->CheckAnswer(word) || slots.size() < 2) return;
    for (int slot : slots)
        Shake(WheelBase::current->LetterAt(slot), path_.slots[slot], kWrongLetter);
}

// The wheel is as before. A word that is not judged leaves no trace.
void DrawerBase::LetGo() {
    for (int slot : path_.Selected())
        WheelBase::current->LetterAt(slot).Select(false);
    path_.Clear();
    // The points in line_ stay as they are, so the line can still be drawn while it fades.
    leaving_ = ValueTo(*this, 1, 0, kLeaveSeconds, [this](float alpha) { lineAlpha_ = alpha; });
    PlayEvents::onWordLetGo();
    if (Component* shuffle = PlayHost::Current().ShuffleButton();
        shuffle && Rules().shuffleHideSeconds > 0) {
        KillTweens(*shuffle, Tweened::Alpha);
        // The button may already be hidden at the end of its fade, so it has to be shown before
        // its alpha rises.
        shuffle->Show();
        FadeTo(*shuffle, 1, Rules().shuffleShowSeconds);
    }
}

void DrawerBase::Draw(Canvas& canvas) {
    DrawWheelLine(canvas, line_, lineAlpha_);
}

void DrawerBase::LoopingTime() {
    PlayHost& host = PlayHost::Current();
    // While input is locked the count stands still; it isn't reset.
    if (host.InputLocked()) return;
    // The first pulse comes on the sixth idle call, when time_ has reached 5; after that count_ is
    // set and each further pulse takes sixteen calls.
    if (time_ == kNextReminders || (time_ == kFirstReminder && !count_)) {
        count_ = count_ || time_ == kFirstReminder;
        time_ = 0;
        host.PulseHintLamp();
    } else {
        ++time_;
    }
}

void DrawerBase::CanelEffectHint() {
    CancelCalls("LoopingTime");
}
