/*
 * Shows how far the runs of the trivia event have led, and lets the player turn the gift wheel or
 * start another run. OnStart has the event store its progress first and then plays it back in
 * ShowRuns, which may go on to UnlockWheel or ShowEnd; a spin follows the same pattern through
 * RunAnimSpin and TurnWheel. Two members tie the routines together: isBusy_ locks the buttons, the
 * back key and the automatic closing during an animation, and ticket_ holds a reward that is owed
 * but has not flown yet.
 */
#include "game/trivia/mini_game_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/time_text.h"
#include "game/play/play_mode.h"
#include "game/shell/dialog_panel.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/trivia/mini_game_event.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(MiniGameDialog, Dialog, durationTxt, sliderMiniGame, landmarks, nextMilestoneTxt,
            btnPlay, gifts, wheel, spinRayBlockObj, spinBtn, spins, spinInforGiftObj, giftIcon,
            spinInforGiftTxt, confetti, PlayMiniGame, RunAnimSpin)

namespace {

constexpr float kBeforeRuns = 1;   // Seconds, as are all below.
constexpr float kBarMoves = 0.5f;
constexpr float kLandmarkFlies = 0.8f;
constexpr float kFade = 0.3f;
constexpr float kSpinning = 3.5f;
constexpr int kLeastTurns = 4;
constexpr float kGiftIsRead = 2;
constexpr float kEndNeeds = 56;   // Canvas units.

std::string_view TextOf(VirtualCurrencyNameType kind) {
    switch (kind) {
        case VirtualCurrencyNameType::HINT:
            return "miniGameDialog_earnHint";
        case VirtualCurrencyNameType::PICKUP:
            return "miniGameDIalogEarn_pickup";
        case VirtualCurrencyNameType::FLASH:
            return "miniGameDialogEarn_powerUp";
        case VirtualCurrencyNameType::BEE:
            return "miniGameDialogEarn_bee";
        default:
            return "miniGameDialog_earnGold";
    }
}

}   // namespace

void MiniGameDialog::OnStart() {
    Dialog::OnStart();
    wheel->SetSectors(MiniGameEvent::Gifts());
    // Read before the event's ShowRuns, which may raise the landmark. Only landmarks passed
    // earlier get their check here; a new one gets it in the animation.
    const int passed = Passed();
    for (int i = 0; i < passed; ++i)
        landmarks[i]->Find("check")->Show();
    const MiniGameEvent::Advance advance = MiniGameEvent::ShowRuns();
    sliderMiniGame->SetValue(Const::VALUE_SLIDES[advance.from]);
    LoadSpin();
    // LoadSpin has already counted the new spin and shown the button, so the wheel is covered
    // again until UnlockWheel.
    if (advance.passes) {   // The wheel opens before the player's eyes.
        spinBtn->Hide();
        spinRayBlockObj->Show();
    }
    CallEvery("CountdownTime", 0, 1, [this] { CountdownTime(); });
    if (advance.from != advance.to) {
        Run(ShowRuns(advance));
    } else if (passed >= DataMiniGame::kLandmarks) {
        ShowEnd();
    }
}

int MiniGameDialog::Passed() const {
    return std::min(MiniGameEvent::Landmark(), DataMiniGame::kLandmarks);
}

Routine MiniGameDialog::ShowRuns(MiniGameEvent::Advance advance) {
    SetBusy(true);
    // Kept from the start of the routine, so that OnDisable can settle the coins if the dialog
    // goes away during the waits.
    ticket_ = advance.ticket;
    co_await Seconds(kBeforeRuns);
    ValueTo(*sliderMiniGame, Const::VALUE_SLIDES[advance.from], Const::VALUE_SLIDES[advance.to],
            kBarMoves, [this](float value) { sliderMiniGame->SetValue(value); });
    co_await Seconds(kBarMoves);
    if (advance.passes) {
        // The landmark is already stored as passed, so the new one is the last of those: after the
        // first, Passed() is 1 and the index 0.
        const int landmark = Passed() - 1;
        Component& check = *landmarks[landmark]->Find("check");
        check.Show();
        ScaleTo(check, 0, kFade).From().With(Ease::OutBack);
        PunchScale(*landmarks[landmark], 0.2f, 0.5f, 4);
        Sound::Play(Sound::Others::MatchCompliment);
        // Only the last landmark brings a ticket. The others bring a spin, and so unlock the
        // wheel.
        if (ticket_) {
            confetti->Play();
            // The ticket is cleared as it is handed over, or OnDisable would settle it a second
            // time.
            MonoUtils::MoveReward(std::exchange(ticket_, 0),
                                  {.from = landmarks[landmark]->WorldPosition()});
            LoadSpin();   // Spins that are left can still be had.
            ShowEnd();
        } else {
            co_await Seconds(kFade);
            co_await UnlockWheel(landmark);
        }
    }
    SetBusy(false);
}

// The landmark just passed flies to the wheel.
Routine MiniGameDialog::UnlockWheel(int landmark) {
    Component& icon = *landmarks[landmark]->Find("icon");
    Picture& key = panel->Add<Picture>("key");
    key.SetPicture({Join("icons/landmark_", landmark)});
    key.size = icon.size;
    key.SetWorldPosition(icon.WorldPosition());
    MonoUtils::MoveCurve(key, wheel->WorldPosition(), kLandmarkFlies);
    // The fade starts after 0.5 seconds and takes 0.3, so it ends together with the flight of 0.8.
    FadeTo(key, 0, kFade).After(kLandmarkFlies - kFade);
    co_await Seconds(kLandmarkFlies);
    key.Destroy();
    Sound::Play(Sound::Others::Match);
    FadeTo(*spinRayBlockObj, 0, kFade);
    LoadSpin();
    ScaleTo(*spinBtn, 0, kFade).From().With(Ease::OutBack);
}

// Brings the wheel's controls in line with the stored spins: the button needs at least one, the
// number appears from two on, and the cover lies there only while there is none and a landmark is
// still to come.
void MiniGameDialog::LoadSpin() {
    const int left = MiniGameEvent::Spins();
    spinBtn->SetActive(left > 0);
    spins->SetActive(left > 1);
    spins->SetText(Join(left));
    spinRayBlockObj->SetActive(left <= 0 && !MiniGameEvent::IsComplete());
    spinRayBlockObj->alpha = 1;
    nextMilestoneTxt->SetActive(!MiniGameEvent::IsComplete());
    nextMilestoneTxt->SetText(
        DataMultiLanguage::Get("miniGameDialog_nextMilestone", MiniGameEvent::RunsToNext()));
    // Sets the buttons again without changing the state, because the play button also depends on
    // whether the event is complete.
    SetBusy(isBusy_);
}

// It has much to say: the wheel moves down to where the next milestone stood.
void MiniGameDialog::ShowEnd() {
    // The changes below are relative, so a second call would move everything once more. OnStart
    // gets here either through the routine or directly, never both.
    message->SetKey("miniGameDialog_message1");
    message->size.y += kEndNeeds;
    message->position.y -= kEndNeeds / 2;
    MoveYTo(*gifts, gifts->position.y - kEndNeeds, kFade);
    nextMilestoneTxt->Hide();
}

void MiniGameDialog::SetBusy(bool busy) {
    isBusy_ = busy;
    spinBtn->interactable = !busy;
    btnPlay->SetEnabled(!busy && !MiniGameEvent::IsComplete());
}

// An event that is over first shows what it has brought.
void MiniGameDialog::CountdownTime() {
    const double left = MiniGameEvent::GetRemainTimeOfMinigameEvent();
    durationTxt->SetText(TimeText::FormatTimeEndShort(std::max(0, static_cast<int>(left))));
    // Time alone doesn't close the dialog: it waits for a running animation and until no spin is
    // left.
    if (left > 0 || isBusy_ || MiniGameEvent::Spins() > 0) return;
    // The calls stop before closing, so that the next second doesn't close the dialog again.
    CancelCalls("CountdownTime");
    Close();
}

void MiniGameDialog::PlayMiniGame() {
    // The time may have run out since the last countdown call, so it is checked again before the
    // scene changes.
    if (MiniGameEvent::GetRemainTimeOfMinigameEvent() <= 0) return Close();
    CUtils::LoadScene(Const::INDEX_SCENE_MINI_GAME);
}

void MiniGameDialog::RunAnimSpin() {
    if (isBusy_ || MiniGameEvent::Spins() <= 0) return;
    // Locked before the spin is taken, so that a second touch can't use up another one while the
    // wheel turns.
    SetBusy(true);
    Run(TurnWheel(MiniGameEvent::Spin()));
}

Routine MiniGameDialog::TurnWheel(MiniGameEvent::Gift gift) {
    ticket_ = gift.ticket;
    spinBtn->Hide();
    wheel->Spin(gift.sector, kLeastTurns + Random::Range(0, 3), kSpinning, nullptr);
    co_await Seconds(kSpinning);
    // The sector was drawn before the wheel began to turn. The wheel only stops at it, and the
    // text and picture shown come from the same entry.
    const WheelSector& won = MiniGameEvent::Gifts()[gift.sector];
    wheel->Cheer(gift.sector);
    confetti->Play();
    Sound::Play(Sound::Others::Win);
    giftIcon->SetPicture({MonoUtils::ChooseMaterial(won.kind)});
    spinInforGiftTxt->SetText(DataMultiLanguage::Get(TextOf(won.kind), won.amount));
    spinInforGiftObj->Show();
    ScaleTo(*spinInforGiftObj, 0, kFade).From().With(Ease::OutBack);
    co_await Seconds(kFade);
    MonoUtils::MoveReward(std::exchange(ticket_, 0), {.from = giftIcon->WorldPosition()});
    co_await Seconds(kGiftIsRead);
    spinInforGiftObj->Hide();
    // Cleared before LoadSpin, which passes it on to SetBusy and thereby frees the buttons.
    isBusy_ = false;
    LoadSpin();
}

void MiniGameDialog::OnFrame() {
    if (!isBusy_) Dialog::OnFrame();   // The back key.
}

// Hidden or gone before all was shown: what is owed comes now.
void MiniGameDialog::OnDisable() {
    Dialog::OnDisable();
    // Taking the ticket out leaves 0 behind, so that being disabled again doesn't settle it twice.
    CurrencyController::Settle(std::exchange(ticket_, 0));
}

void MiniGameDialog::Close() {
    Dialog::Close();
    MiniGameEvent::HasEventMiniGame();   // Ends one whose time is over.
    ConfigController::instance.playMode = PlayMode::MAIN;
    if (Scenes::Current() == Const::INDEX_SCENE_MINI_GAME)   // Nothing is left to do there.
        CUtils::LoadScene(Const::INDEX_SCENE_HOME);
}
