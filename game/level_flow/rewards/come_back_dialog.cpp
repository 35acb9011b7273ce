/*
 * Pays a fixed gift once, either plain by OnClaimClick or with doubled coins by VideoRewarded.
 * Both end in Claim, which blocks Close while the coins fly and closes the dialog itself when they
 * have landed.
 */
#include "game/level_flow/rewards/come_back_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/state/prefs_quests.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(ComeBackDialog, Dialog, posGold, hint, goldText, claimButton, claimX2Button,
            OnClaimClick)

namespace {

constexpr int comebackRewardStars = 100;   // Coins.

}   // namespace

void ComeBackDialog::OnStart() {
    Dialog::OnStart();
    goldText->SetText(Join(comebackRewardStars));
}

void ComeBackDialog::Close() {
    // A request to close during the flight is dropped, not kept for later; the callback in Claim
    // does the closing.
    if (!onMoveGold_) Dialog::Close();
}

void ComeBackDialog::OnClaimClick() {
    Claim(comebackRewardStars, VirtualCurrencyValueType::FREE);
}

bool ComeBackDialog::VideoRewarded(VideoRewardType) {
    if (isClaimed_) return false;
    Claim(2 * comebackRewardStars, VirtualCurrencyValueType::REWARDED_AD);
    return true;
}

std::vector<Grant> ComeBackDialog::VideoPays(VideoRewardType kind) const {
    if (kind != VideoRewardType::COME_BACK) return {};
    // Has to match what Claim pays after a video: 2 * 100 = 200 coins and one hint.
    return {{.amount = 2 * comebackRewardStars},
            {.kind = VirtualCurrencyNameType::HINT, .amount = 1}};
}

void ComeBackDialog::Claim(int coins, VirtualCurrencyValueType valueType) {
    // Whichever of button and video comes first wins; a second call leaves before it can pay
    // again.
    if (std::exchange(isClaimed_, true)) return;
    onMoveGold_ = true;
    claimButton->interactable = claimX2Button->interactable = false;
    goldText->SetText(Join(coins));
    Prefs::IsClaimComeBack = true;
    constexpr auto kFrom = VirtualCurrencyFrom::COMEBACK_GIFT;
    MonoUtils::MoveReward(
        {.kind = VirtualCurrencyNameType::HINT, .amount = 1, .from = kFrom, .valueType = valueType},
        {.from = hint->WorldPosition(), .icons = 1});
    MonoUtils::MoveReward({.amount = coins, .from = kFrom, .valueType = valueType},
                          {.from = posGold->WorldPosition(), .done = IfAlive([this] {
                                                                 // Cleared before Close, which would otherwise
                                                                 // refuse. IfAlive covers a dialog that is gone
                                                                 // before its coins land.
                                                                 onMoveGold_ = false;
                                                                 Close();
                                                             })});
}
