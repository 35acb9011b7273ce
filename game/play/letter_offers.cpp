/*
 * Reacts to play events by putting a letter offer on a square, and gives the letter once a video
 * has paid. Offer is a coroutine that waits, shows the offer and, for the first one, opens the
 * explanation. A tap stores the square in wanted_, which Pay later opens.
 */
#include "game/play/letter_offers.h"

#include "engine/core/scene_class.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/rewarded_button.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/play/play_events.h"
#include "game/play/play_host.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/prefs_guides.h"
#include "game/ui/guides/guide_veil.h"

SCENE_CLASS(LetterOffers, Component)

void LetterOffers::OnStart() {
    Listen(PlayEvents::onLetterOffered,
           [this](Cell& cell, bool first) { Run(Offer(cell, first)); });
    Listen(PlayEvents::onLetterShown, [this](Cell&) { EndExplanation(); });
    Listen(PlayEvents::onLetterWanted, [this](Cell& cell) {
        // Stored before the video or the dialog starts, so that Pay knows the square.
        wanted_ = cell;
        EndExplanation();
        if (Prefs::IsDontShowAgainLetterInCell) {
            RewardedButton::Watch(VideoRewardType::CELL_HINT_REWARD);
        } else {
            DialogController::instance->ShowDialog(DialogType::RewardIncellDialog,
                                                   DialogShow::REPLACE_CURRENT);
        }
    });
    Listen(AdsController::OnResetCallBackReward, [this] { EndExplanation(); });
}

Routine LetterOffers::Offer(Ref<Cell> cell, bool first) {
    EndExplanation();
    if (offered_) offered_->ToggleAdsInCell(true);   // One offer at a time.
    offered_ = cell;
    co_await Seconds(first ? 0.5f : 0.3f);
    // During the wait the letter may have been shown, or another Offer may have taken over
    // offered_; this older run then stops without touching its square.
    if (cell->IsShown() || offered_ != cell) co_return;
    cell->ToggleAdsInCell(false);
    if (!first) co_return;
    co_await PlayHost::Quiet();
    // Asked again, since the offer may have gone while this waited for quiet.
    if (cell->OffersLetter()) Explain(*cell);
}

void LetterOffers::Explain(Cell& cell) {
    explanation_ = PlayHost::Current().GuidePlace()->Spawn<GuideVeil>("square_guide");
    explanation_->Lift(cell);
    explanation_->Touch(cell);
    explanation_->Say(Text::Key("main_guideReward5S"));
    explanation_->Open();
    explanation_->Listen(explanation_->touchedBeside, [this] { EndExplanation(); });
}

void LetterOffers::EndExplanation() {
    if (explanation_) explanation_->Close();
}

void LetterOffers::OfferAnother() {
    if (Cell* cell = BoardBase::current->CellHasReward()) Run(Offer(*cell, false));
}

// Falls back to the square that CellHasReward gives when nothing was tapped or the tapped one is
// already shown, so that a watched video still brings a letter while there is one to give.
bool LetterOffers::Pay() {
    // The player may have found it before the video paid.
    if (!wanted_ || wanted_->IsShown()) wanted_ = BoardBase::current->CellHasReward();
    if (!wanted_) return false;
    wanted_->ShowAnswer(0);
    wanted_->Board().CheckGameComplete();
    return true;
}
