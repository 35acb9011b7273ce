#include "game/play/letter_offers.h"

#include "engine/core/scene_class.h"
#include "game/monetization/ads_controller.h"
#include "game/monetization/rewarded_button.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/play/play_events.h"
#include "game/play/play_host.h"
#include "game/shell/dialog_controller.h"
#include "game/state/prefs_guides.h"
#include "game/ui/guides/guide_veil.h"

SCENE_CLASS(LetterOffers, Component)

void LetterOffers::OnStart() {
    Listen(PlayEvents::onLetterOffered, [this](Cell& cell, bool first) { Offer(cell, first); });
    Listen(PlayEvents::onLetterShown, [this](Cell&) { EndExplanation(); });
    Listen(PlayEvents::onLetterWanted, [this] {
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

void LetterOffers::Offer(Cell& cell, bool first) {
    EndExplanation();   // Of another square.
    cell_ = cell;
    After(first ? 0.5f : 0.3f, [this, first] {
        if (!cell_ || cell_->IsShown()) return;
        cell_->ToggleAdsInCell(false);
        if (first) Explain();
    });
}

void LetterOffers::Explain() {
    explanation_ = PlayHost::Current().GuidePlace()->Spawn<GuideVeil>("square_guide");
    explanation_->Lift(*cell_);
    explanation_->Touch(*cell_);
    explanation_->Say(Text::Key("main_guideReward5S"));
    explanation_->Open();
    explanation_->Listen(explanation_->touchedBeside, [this] { EndExplanation(); });
}

void LetterOffers::EndExplanation() {
    if (explanation_) explanation_->Close();
}

void LetterOffers::OfferAnother() {
    if (Cell* cell = BoardBase::current->CellHasReward()) Offer(*cell, false);
}

void LetterOffers::Pay() {
    // The player may have found it before the video paid.
    if (!cell_ || cell_->IsShown()) cell_ = BoardBase::current->CellHasReward();
    if (!cell_) return;
    cell_->ShowAnswer(0);
    cell_->Board().CheckGameComplete();
}
