#include "game/level_flow/win_prompts.h"

#include "game/level_flow/piggy_event.h"
#include "game/level_flow/win_dialog.h"
#include "game/shell/prompts.h"

namespace {

// In this order: the weekday's first gift, the full piggy bank, the tournament's introduction, what
// the quests are for, the first finished quest, the first word ladder.
constexpr Prompt<WinDialog> kWinPrompts[] = {
    {.dialog = DialogType::piggyBankDialog,
     .isDue = [](const WinDialog&) { return PiggyEvent::IsOfferDue(); },
     .opens = [](WinDialog&) { PiggyEvent::NoteOffer(); }},
};

}   // namespace

void OpenWinPrompt(WinDialog& panel) {
    OpenPrompt<WinDialog>(kWinPrompts, panel);
}
