/*
 * Leads the player to one word with a butterfly. Begin picks the word, opens the request for it
 * and sets a timer for the hand, which pauses while a word is being drawn. Completing the answer
 * stores the flag and closes the request; once the answer is shown, a dialog follows. With the
 * flag stored, OnStart listens to nothing and Begin opens nothing.
 */
#include "game/daily/butterfly_guide.h"

#include "engine/core/scene_class.h"
#include "game/daily/daily_main_controller.h"
#include "game/daily/daily_ui_process.h"
#include "game/daily/daily_word_region.h"
#include "game/level_flow/guides/guide_controller_qz.h"
#include "game/level_flow/guides/word_guide.h"
#include "game/play/play_events.h"
#include "game/play/play_host.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/cutils_play.h"

SCENE_CLASS(ButterflyGuide, Behaviour)

namespace {

constexpr float kHandFollows = 1;   // Seconds.
constexpr float kHandReturns = 6;
constexpr float kButterflyLands = 1.2f;

}   // namespace

void ButterflyGuide::OnStart() {
    if (CUtils::IsFirstPlayDaily()) return;   // It is over.
    Listen(PlayEvents::onWordBegun, [this] { CancelCalls("ShowHand"); });
    Listen(PlayEvents::onWordLetGo, [this] { ShowHandIn(kHandReturns); });
    Listen(PlayEvents::onAnswerCompleted, [this](const FoundAnswer& found) {
        if (found.answer != answer_) return;
        // Stored as soon as the word is found, so leaving before the dialog doesn't bring the
        // guide back.
        CUtils::SetFirstPlayDaily(true);
        word_->Close();
    });
    Listen(PlayEvents::onAnswerShown, [this](const FoundAnswer& found) {
        if (found.answer == answer_) Run(TellWhatItIsFor());
    });
}

Routine ButterflyGuide::TellWhatItIsFor() {
    co_await Seconds(kButterflyLands);
    // The landing has a fixed time, but other things may still be going on; the dialog waits for
    // those, too.
    co_await PlayHost::Quiet();
    DialogController::instance->ShowDialog(DialogType::DailyCollect, DialogShow::REPLACE_CURRENT);
}

void ButterflyGuide::Begin() {
    answer_ = DailyWordRegion::instance->FirstWithButterfly();
    if (CUtils::IsFirstPlayDaily() || answer_ < 0) return;
    word_ = DailyMainController::instance->guides->Spawn<WordGuide>("word_guide");
    word_->Ask(answer_, "dailyChalleger_text_SwiptheWord");
    word_->Lift(*DailyUIProcess::instance);   // There the butterfly flies.
    ShowHandIn(kHandFollows);
}

void ButterflyGuide::ShowHandIn(float seconds) {
    // Keeps one timer at most: each word let go restarts the six seconds instead of adding another
    // hand.
    CancelCalls("ShowHand");
    // Words are also let go before Begin and after the answer is found, so whether the request is
    // open is checked when the time is up.
    CallLater("ShowHand", seconds, [this] {
        if (word_ && word_->IsOpen())
            GuideControllerQZ::OnWheel().Guide(DailyWordRegion::instance->Answer(answer_),
                                               GuideControllerQZ::kSlowly);
    });
}
