/*
 * Lays a mark over each missing square and turns a tap on one into a paid letter that an arrow
 * brings. Choose sets up the marks and opens the panel, CellClick pays, and Shoot plays the flight
 * and closes it. The list marked_ ties marks to their cells, for placing them and for removing one
 * whose letter appears by itself. The button's numbers are hidden from Choose until Shoot or
 * OnDisable brings them back.
 */
#include "game/level_flow/boosters/target_panel.h"

#include <cmath>
#include <numbers>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "game/level_flow/boosters/booster.h"
#include "game/level_flow/boosters/booster_button.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/play/play_events.h"
#include "game/play/play_host.h"
#include "game/play/shake.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(TargetPanel, GuideVeil, marks, closeButton, OnCloseTargetPanel)

namespace {

constexpr float kAims = 0.2f;    // Seconds until the arrow sets out,
constexpr float kFlies = 0.3f;   // and until it strikes.
constexpr float kSticks = 0.8f;
constexpr float kIsRead = 0.2f;   // From then on the letter shows through.
constexpr ShakeWay kQuivers{.tilt = 6, .edge = 0.03f, .middle = 0.06f};

}   // namespace

// A letter may come by itself while the player chooses: a late video pays one.
void TargetPanel::OnStart() {
    GuideVeil::OnStart();
    Listen(PlayEvents::onLetterShown, [this](Cell& shown) {
        // Entries stay in marked_ after their mark is destroyed, so the Ref is tested before use,
        // here and in Arrange.
        for (const auto& [mark, cell] : marked_)
            if (mark && cell == &shown) mark->Destroy();
    });
}

void TargetPanel::Choose(BoosterButton& button, bool isFirst) {
    const BoardBase& board = *BoardBase::current;
    button_ = button;
    button.ShowNumbers(false);
    Shine(button);
    closeButton->Show();
    marked_.clear();
    for (int square : board.MissingCells()) {
        Cell& cell = board.CellAt(square);
        Button& mark = marks->Spawn<Button>("target_mark");
        marked_.push_back({mark, cell});
        mark.SetClick(*this, [this, square] { CellClick(square); });
        // A child count of 1 right after spawning means this is the first mark, so the hand is
        // placed once, on the first missing square.
        if (isFirst && marks->ChildCount() == 1) Touch(mark);
        if (!cell.itemEvent) continue;
        mark.Find("bullseye")->Hide();   // The player chooses by what lies there, too.
        Lift(*cell.itemEvent);
    }
    Say(Text::Key("mainPlay_text_PickOneLetter"));
    Open();
}

void TargetPanel::OnCloseTargetPanel() {
    iOSHapticFeedback::Instance().UseHaptic();
    Close();
}

// The window may get another shape meanwhile.
void TargetPanel::Arrange() {
    for (const auto& [mark, cell] : marked_) {
        if (!mark) continue;
        mark->SetWorldPosition(cell->WorldPosition());
        mark->scale = cell->scale;
    }
    GuideVeil::Arrange();
}

void TargetPanel::OnDisable() {
    GuideVeil::OnDisable();
    if (marks) marks->DestroyChildren();   // All may be going.
    // Also covers a panel that closes without a shot, where Shoot never gave the numbers back.
    if (button_) button_->ShowNumbers(true);
}

void TargetPanel::CellClick(int square) {
    closeButton->Hide();   // Its letter may end the level, which closes a panel that still waits.
    BoardBase& board = *BoardBase::current;
    // The time passed is 0.2 + 0.3 = 0.5 seconds, just what Shoot waits before it shows the
    // letter. On false nothing was paid, perhaps because the letter has come meanwhile, and the
    // panel closes.
    if (!Booster::Of(ItemName::PICK_UP).Use(board, std::span(&square, 1), kAims + kFlies)) {
        return Close();
    }
    int completed = 0;
    // Goes through all answers of the square, where the rocket looks at the first only: a letter
    // that completes two crossing words gives 2. It must follow Use to count the new letter.
    for (int answer : board.Model().cells[square].answers)
        completed += board.Model().CheckLineWordIsShow(answer);
    if (completed > 0) PlayHost::Current().AddAcorn(completed);
    Run(Shoot(square));
}

Routine TargetPanel::Shoot(int square) {
    Cell& cell = BoardBase::current->CellAt(square);
    const Vec2 aim = cell.WorldPosition();
    Unveil();
    // With the marks gone, no second square can be tapped and paid during the flight.
    marks->DestroyChildren();
    button_->ShowNumbers(true);
    co_await Seconds(kAims);

    // Belongs to the scene and not to the panel, so it isn't among the panel's children.
    Component& arrow = MonoUtils::Scene().Spawn("target_arrow");
    const Vec2 from = button_->WorldPosition();
    arrow.SetWorldPosition(from);
    // Rotation 0 points right: a goal as far up as to the right gives 45 degrees.
    arrow.rotation = std::atan2(aim.y - from.y, aim.x - from.x) * 180 / std::numbers::pi_v<float>;
    MoveWorldTo(arrow, aim, kFlies).With(Ease::InQuad);
    Sound::StopSound();
    Sound::Play(Sound::targetEnd);
    co_await Seconds(kFlies);

    MonoUtils::Scene().Spawn("target_hit").SetWorldPosition(aim);
    Shake(*arrow.Find("body"), {}, kQuivers);
    // Redeems the promise made by Booster::Use, at the moment the arrow strikes.
    cell.EffectHintShowDone();
    iOSHapticFeedback::Instance().UseHaptic();
    // Fully visible for 0.2 seconds, then fading for 0.6, which ends at kSticks, when the arrow is
    // destroyed.
    FadeTo(arrow, 0, kSticks - kIsRead).After(kIsRead);
    arrow.DestroyAfter(kSticks);
    // Longer than kSticks, so the arrow is gone before the panel closes.
    co_await Seconds(1);
    Close();
}
