/*
 * Shows and hands out the gift of the video that PromisedVideos lists as paid. Owe copies the kind
 * and the grant once, the texts are made from that copy, and the base class delivers the ticket on
 * Close. Owe also ties the gift to the win dialog's state for videos at the end of a level or a
 * chapter.
 */
#include "game/level_flow/rewards/rewarded_video_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/level_flow/chapter_gift.h"
#include "game/level_flow/win_dialog.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/promised_videos.h"
#include "game/state/const.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(RewardedVideoDialog, GiftDialog, goldReward)

namespace {

// As it is counted in a sentence.
std::string_view WordFor(VirtualCurrencyNameType kind, int amount) {
    // Gives a key, not a text: one spin is \"common_one_spin\", two are \"common_spins\". Pick-ups
    // share one key for all amounts.
    switch (kind) {
        case VirtualCurrencyNameType::BEE:
            return amount == 1 ? "common_one_bee" : "common_bees";
        case VirtualCurrencyNameType::SPIN:
            return amount == 1 ? "common_one_spin" : "common_spins";
        case VirtualCurrencyNameType::HINT:
            return amount == 1 ? "common_hint" : "common_hints";
        case VirtualCurrencyNameType::PICKUP:
            return "common_pick_up";
        default:
            return "common_coins";
    }
}

}   // namespace

int RewardedVideoDialog::Owe() {
    video_ = PromisedVideos::paid.kind;
    grant_ = PromisedVideos::paid.Gift();

    // The chapter's gift already has a ticket. It is passed on and the result stored back, so that
    // ChapterGift and this dialog hold the same ticket instead of two separate ones.
    if (video_ == VideoRewardType::END_CHAPTER && ChapterGift::ticket)
        return ChapterGift::ticket = CurrencyController::Owe(grant_, ChapterGift::ticket);
    // This may change what the win dialog offers next; the grant has been copied above and stays
    // as it was.
    if (video_ == VideoRewardType::END_LEVEL && WinDialog::instance)
        WinDialog::instance->UpdateGoldRewardEndlevel();
    return CurrencyController::Owe(grant_);
}

void RewardedVideoDialog::InitTextByLanguage() {
    const bool isCoins = grant_.kind == VirtualCurrencyNameType::COIN;
    posGold->SetPicture(isCoins ? "icons/coins_3" : MonoUtils::ChooseMaterial(grant_.kind));
    goldReward->SetText(Join('+', grant_.amount));
    message->SetText(isCoins ? DataMultiLanguage::Get("videoRewardDialog_message_1", grant_.amount)
                             : DataMultiLanguage::Get(
                                   "videoRewardDialog_message_0", grant_.amount,
                                   DataMultiLanguage::Get(WordFor(grant_.kind, grant_.amount))));
}

void RewardedVideoDialog::Close() {
    // Sent before the base class closes the dialog, and not if it no longer shows.
    // CountdownAdsRewardButton restarts its pause on it.
    if (IsShowing() && video_ == VideoRewardType::IN_GAME) OnClaimAdsReward();
    GiftDialog::Close();
}
