/*
 * Holds the one table that decides what may open on top of the win panel, and the two functions
 * that read it. Each entry pairs a condition with a step that changes the stored flags, so that an
 * entry that has opened stops being due. One function only asks whether something is due, the
 * other opens it.
 */
#include "game/level_flow/win_prompts.h"

#include "game/events/weekday/collect_event_manager.h"
#include "game/level_flow/piggy_event.h"
#include "game/level_flow/win_dialog.h"
#include "game/monetization/shop/placement_iap.h"
#include "game/shell/dialog_type.h"
#include "game/shell/prompts.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_quests.h"
#include "game/ui/feature_button.h"
#include "game/ui/guides/guide_veil.h"

namespace {

// The very first one explains what it is for.
bool HasFirstButterfly(const WinDialog& panel) {
    // Shared by both tournament entries. Each of them clears FirstCollectItemTournament, so
    // opening either one makes both stop being due.
    return panel.buttonButterflyTournament->Active() && Prefs::FirstCollectItemTournament &&
           Prefs::NumItemTournament > 0;
}

// In this order: the first gift of the weekday's event (later ones wait for a touch), the full
// piggy bank, the tournament's introduction, what the quests are for, the first finished quest, the
// first word ladder. All of them can wait for the next panel.
constexpr Prompt<WinDialog> kWinPrompts[] = {
    {.isDue =
         [](const WinDialog& panel) {
             // Running() has to be tested here, because the opening step dereferences it.
             return !panel.IsChapterEnd() && Prefs::FirstCollectRewardWeekday &&
                    CollectEventManager::Running() &&
                    CollectEventManager::GetCanClaimWeekdayEvent();
         },
     .opens =
         [](WinDialog&) {
             // Which dialog it is depends on the running event, so the entry names none and shows
             // it itself.
             Prefs::FirstCollectRewardWeekday = false;
             DialogController::instance->ShowDialog(CollectEventManager::Running()->dialog,
                                                    DialogShow::REPLACE_CURRENT);
         }},
    {.dialog = DialogType::piggyBankDialog,
     .sells = PlacementIAP::PIGGY_BANK_IN_DIALOG,
     .isDue = [](const WinDialog&) { return PiggyEvent::IsOfferDue(); },
     .opens = [](WinDialog&) { PiggyEvent::NoteOffer(); }},
    {.dialog = DialogType::TournamentRankDialog,
     .isDue =
         [](const WinDialog& panel) {
             // Has to stand before the introduction: its condition is the same plus one flag, so
             // below it the introduction would win each time.
             return HasFirstButterfly(panel) && Prefs::IsShowIntroTournamentDialog;
         },
     .opens = [](WinDialog&) { Prefs::FirstCollectItemTournament = false; }},
    {.dialog = DialogType::TournamentIntroDialog,
     .isDue = HasFirstButterfly,
     .opens =
         [](WinDialog&) {
             // Sets the flag that the entry above asks for. If a first item is ever due again, the
             // rank dialog opens and not this one.
             Prefs::FirstCollectItemTournament = false;
             Prefs::IsShowIntroTournamentDialog = true;
         }},
    {.isDue =
         [](const WinDialog& panel) {
             // The guide points at the quest button, so the button must be active.
             return panel.questButton->Active() && !CUtils::GetIsShowFirstGuildeQuest();
         },
     .opens =
         [](WinDialog& panel) {
             CUtils::SetIsShowFirstGuildeQuest(true);
             // The reference is to the spawned guide, not to a local, so the listener may keep it
             // after this step returns.
             auto& guide = panel.Spawn<GuideVeil>("guide_veil");
             guide.AskFor(*panel.questButton, Text::Key("guideQuest"));
             guide.Listen(guide.touchedBeside, [&guide] { guide.Close(); });
         }},
    {.dialog = DialogType::AchivementDialog,
     .isDue =
         [](const WinDialog& panel) {
             // Due at exactly 1; the step moves it on to 2, so 0 and 2 both open nothing.
             return panel.questButton->Active() && Prefs::FirstDoneQuest == 1;
         },
     .opens =
         [](WinDialog&) {
             Prefs::FirstDoneQuest = 2;
             Prefs::IsAutoOpenQuest = true;
         }},
    {.dialog = DialogType::BrainMaster,
     .isDue =
         [](const WinDialog& panel) {
             return panel.brainMasterButton->Active() && Prefs::FirstShowBrainMaster == 0;
         },
     .opens = [](WinDialog&) { Prefs::FirstShowBrainMaster = 1; }},
};
// Stops the build when an entry stands after one with a higher turn; equal turns may follow each
// other.
static_assert(std::ranges::is_sorted(kWinPrompts, {}, &Prompt<WinDialog>::turn));

}   // namespace

bool IsWinPromptDue(const WinDialog& panel) {
    return DuePrompt<WinDialog>(kWinPrompts, panel) != nullptr;
}

// Needs a panel it can change, since the quest entry spawns its guide in it.
void OpenWinPrompt(WinDialog& panel) {
    OpenPrompt<WinDialog>(kWinPrompts, panel);
}
