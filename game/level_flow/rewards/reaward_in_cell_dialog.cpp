/*
 * Asks before a video is watched for a letter, and stores the wish not to be asked again on
 * closing, whichever way the player chose.
 */
#include "game/level_flow/rewards/reaward_in_cell_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/ui/toggle.h"
#include "game/monetization/ads/rewarded_button.h"
#include "game/state/prefs_guides.h"

SCENE_CLASS(ReawardInCellDialog, Dialog, toggleIsOn, OnWatchClick)

void ReawardInCellDialog::Close() {
    if (toggleIsOn->On()) Prefs::IsDontShowAgainLetterInCell = true;
    Dialog::Close();
}

// The letter is to be seen.
void ReawardInCellDialog::OnWatchClick() {
    // Closing first saves the toggle before the video is requested.
    Close();
    RewardedButton::Watch(VideoRewardType::CELL_HINT_REWARD);
}
