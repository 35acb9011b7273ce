/*
 * Keeps the tournament's button and its progress ring in step with the event, the connection and
 * the items collected. Update redraws everything; it runs at the start, on onChanged, and when
 * Follow, called each second, finds a difference. At a level's end the items just won are held
 * back in gained_ until CountLevel lets the ring count them.
 */
#include "game/online/tournament/button_butterfly_tournament.h"

#include <algorithm>
#include <utility>

#include "engine/core/scene_class.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/tournament/tournament_season.h"
#include "game/online/tournament_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/const_tables.h"
#include "game/state/prefs_online.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(ButtonButterflyTournament, Behaviour, isLevelEnd)

namespace {

constexpr auto& kGifts = Const::REWARD_SIDE_EVENT_TOURNAMENT;

}   // namespace

void ButtonButterflyTournament::OnStart() {
    TournamentController::Init();
    Owner().Get<ProgressRing>()->timeLeft = TournamentController::GetTimeRemain;
    Listen(static_cast<FeatureButton&>(Owner()).click, [this] { OpenDialogTournamentRank(); });
    Listen(TournamentController::onChanged, [this] { Update(); });
    // Taken before the first Update, which leaves them out of the ring. The stored number is set
    // to 0, so the same items aren't counted twice.
    if (isLevelEnd) gained_ = std::exchange(Prefs::NumTakeButterflyTournamentInLevel, 0);
    Update();
    CallEvery("Follow", 1, 1, [this] { Follow(); });
}

void ButtonButterflyTournament::CountLevel() {
    if (!Active() || gained_ == 0) return;
    // With 12 items of which 3 are new, the ring has stood at 9 and now gains 3 up to the state
    // for 12. As gained_ is 0 from here on, later updates show all 12.
    Owner().Get<ProgressRing>()->Gain(std::exchange(gained_, 0),
                                      StateWith(TournamentController::GetItems()));
}

// It begins and ends by itself, and the shared database comes and goes.
void ButtonButterflyTournament::Follow() {
    TournamentController::Init();
    // Compares what is shown with how things are, so the button is redrawn only after a change.
    const bool isSeen = TournamentController::IsOnEventOpen() == Owner().ActiveSelf() &&
                        RealtimeDBController::IsOnline() == isOnline_;
    if (!isSeen) Update();
}

void ButtonButterflyTournament::Update() {
    using enum FeatureButton::State;
    auto& button = static_cast<FeatureButton&>(Owner());
    button.SetActive(TournamentController::IsOnEventOpen());
    isOnline_ = RealtimeDBController::IsOnline();
    button.SetState(isOnline_ ? Open : Offline);
    button.SetIcon(isOnline_ ? std::string(TournamentSeason::Current().cup) : "ui/cup_offline");
    auto& ring = *Owner().Get<ProgressRing>();
    ring.ready = isOnline_ ? ProgressRing::Ready::Claim : ProgressRing::Ready::Glow;
    ring.Show(StateWith(TournamentController::GetItems() - gained_));
}

ProgressRing::State ButtonButterflyTournament::StateWith(int items) const {
    const int step = Prefs::StepCollectSideTournament;
    // Past the last gift there is no target left to divide by, so the state stays empty.
    if (step >= static_cast<int>(std::size(kGifts))) return {};
    // Cast before dividing, since whole numbers would lose the fraction: 5 items of a target of 20
    // give 0.25.
    return {.share = static_cast<float>(items) / static_cast<float>(kGifts[step].target),
            .gifts = TournamentController::GetNumSideEvent(items)};
}

void ButtonButterflyTournament::OpenDialogTournamentRank() {
    DialogType type = DialogType::TournamentRankDialog;
    // The connection is tested first, so an offline click doesn't use up the introduction, which
    // is shown once.
    if (!RealtimeDBController::IsOnline()) {
        type = DialogType::NoInternetConnectionDialog;
    } else if (!Prefs::IsShowIntroTournamentDialog) {
        type = DialogType::TournamentIntroDialog;
        Prefs::IsShowIntroTournamentDialog = true;
    }
    DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
}
