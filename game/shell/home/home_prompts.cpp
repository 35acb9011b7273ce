/*
 * Decides what the home screen opens by itself, one thing a call. The rows are asked from the top
 * down to the given turn. The first one that is due is marked as seen by its `opens`, and then its
 * dialog is shown, if it has one. Rows without a dialog do all their work in `opens`, mostly by
 * pointing the guide at a button. What was seen is remembered in flags of the home controller, of
 * the dialog controller or in the preferences, and those flags are what lets later rows have their
 * turn.
 */
#include "game/shell/home/home_prompts.h"

#include "game/analytics/analytics_online.h"
#include "game/analytics/analytics_remote.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/membership/vip_offer.h"
#include "game/monetization/shop/placement_iap.h"
#include "game/monetization/shop/store_flow.h"
#include "game/online/tournament_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/shell/home/home_controller.h"
#include "game/shell/home/home_guide.h"
#include "game/shell/prompts.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_garden.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"
#include "game/teams/teams_dialog.h"
#include "game/trivia/mini_game_event.h"
#include "game/ui/feature_button.h"

namespace {

// A reward claimed today still counts as due while the daily videos are enabled and one is ready.
// `isDailyRewardShown` then keeps the dialog from opening over and over.
bool IsDailyRewardDue() {
    // What is left of it wants videos.
    const bool isTaken = Prefs::isClaimDailyRewardNewDay &&
                         !(Analytics::EnableRewardDaily && AdsController::IsVideoRewaredReady());
    return !DialogControllerNew::instance->isDailyRewardShown && !isTaken;
}

bool IsNewestLevel(int number) {
    // The reached level counts from 0 and `number` from 1: with 19 reached, only 20 matches. One
    // level further this is false again, so a row that asks it has just this one level to be seen.
    return ConfigController::GetLevelMaxReached() + 1 == number;
}

// They come one after the other, on every day: the tournament's result and the garden, too, or who
// opens the game once a day would always miss them.
constexpr Prompt<HomeController> kHomePrompts[] = {
    {.turn = Turn::Now,
     .isDue =
         [](const HomeController& home) {
             return IsNewestLevel(Const::LEVEL_UNLOCK_DAILY_PUZZLE) &&
                    home.btnDaily->ActiveSelf() && !CUtils::IsPlayedDailyChalleger() &&
                    !CUtils::IsShowIntroDailyPuzzle() && Prefs::currentLevelDaily <= 0;
         },
     .opens =
         [](HomeController& home) {
             // Marked before the guide appears. Otherwise this row would stay due and, standing
             // first, would hold back all rows below it.
             CUtils::SetIsShowIntroDailyPuzzle();
             home.guide->Point(*home.btnDaily, Text::Key("home_daily_guide"));
         }},
    {.turn = Turn::Now,
     .isDue =
         [](const HomeController&) {
             return IsNewestLevel(Const::LEVEL_UNLOCK_TEAM) && !Prefs::IsShowIntroTeam;
         },
     .opens =
         [](HomeController& home) {
             Prefs::IsShowIntroTeam = true;
             home.guide->Point(*home.btnTeam, TeamGuide::WhomOneMeets());
         }},

    {.dialog = DialogType::comeBack,
     .isDue =
         [](const HomeController& home) { return !home.isWelcomed && !Prefs::IsClaimComeBack; },
     .opens = [](HomeController& home) { home.isWelcomed = true; }},
    {.dialog = DialogType::DailyReward,
     .isDue = [](const HomeController&) { return IsDailyRewardDue(); },
     .opens = [](HomeController&) { DialogControllerNew::instance->isDailyRewardShown = true; }},

    // Of members.
    {.dialog = DialogType::VipRewardSignUpDialog,
     .isDue =
         [](const HomeController& home) {
             // This row and the next share `isBonusOffered`, so opening one holds back the other
             // while the flag is set. The sign-up bonus goes first by its place in the table. The
             // pending amount isn't touched here.
             return !home.isBonusOffered && Prefs::PendingVipSignUpBonus > 0;
         },
     .opens = [](HomeController& home) { home.isBonusOffered = true; }},
    {.dialog = DialogType::VipRewardDialog,
     .isDue =
         [](const HomeController& home) {
             return !home.isBonusOffered && StoreFlow::HasVipReward();
         },
     .opens = [](HomeController& home) { home.isBonusOffered = true; }},
    {.dialog = DialogType::VipReSub,
     .sells = PlacementIAP::SUB_BY_WEEK_IN_DIALOG,
     .isDue =
         [](const HomeController& home) { return home.isWelcomed && VipOffer::HasShowVipReSub(); },
     .opens =
         [](HomeController&) {
             // Counted and marked for today in the step that opens the offer. Because the row has
             // `sells`, none of this happens while there is no price: such a row is skipped before
             // `isDue` is asked.
             CUtils::SetCountShowVipReSub(CUtils::GetCountShowVipReSub() + 1);
             CUtils::SetResubShowToday(true);
         }},

    {.dialog = DialogType::TournamentRankDialog,
     .isDue =
         [](const HomeController& home) {
             return home.hasTournamentResult && TournamentController::HasShowResultEvent();
         },
     .opens =
         [](HomeController& home) {
             // Cleared together with the report, so that one result is shown and reported once.
             home.hasTournamentResult = false;
             Analytics::TournamentEnd();
         }},

    // The trivia event begins by itself, and is explained the first time.
    {.isDue = [](const HomeController&) { return MiniGameEvent::MayBegin(); },
     .opens = [](HomeController&) { MiniGameEvent::Begin(); }},

    {.turn = Turn::LeadsAway,
     .dialog = DialogType::ButterflyGardenIntro,
     .isDue =
         [](const HomeController&) {
             return !ButterfliesGardenController::IsShowIntroButterGarden() &&
                    ButterfliesGardenController::IsInEventButterGarden();
         },
     .opens = [](HomeController&) { Prefs::IsShowIntroButterflyGarden = true; }},
    {.turn = Turn::LeadsAway,
     .isDue =
         [](const HomeController& home) {
             // The button has to be there: the guide closes as soon as its button isn't active,
             // and the introduction would be marked as seen without having been read.
             return home.miniGameButton->Active() && !Prefs::IsShowGuideMinigame;
         },
     .opens =
         [](HomeController& home) {
             Prefs::IsShowGuideMinigame = true;
             home.guide->Point(*home.miniGameButton, Text::Key("miniGameDialog_message"));
         }},
    {.turn = Turn::LeadsAway,
     .isDue =
         [](const HomeController& home) {
             return home.questButton->Active() && !CUtils::GetIsShowFirstGuildeQuest();
         },
     .opens =
         [](HomeController& home) {
             CUtils::SetIsShowFirstGuildeQuest(true);
             home.guide->Point(*home.questButton, Text::Key("guideQuest"));
         }},
};
// The search stops at the first row beyond the allowed turn. A `Now` row placed after a
// `LeadsAway` one would never be found by a call that goes only up to `Later`. Rows without a turn
// count as `Later`.
static_assert(std::ranges::is_sorted(kHomePrompts, {}, &Prompt<HomeController>::turn));

}   // namespace

bool OpenHomePrompt(HomeController& home, Turn last) {
    // Also false while the dialogs have no room or the prompts are switched off; nothing is marked
    // as seen then.
    return OpenPrompt<HomeController>(kHomePrompts, home, last);
}
