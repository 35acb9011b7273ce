/*
 * Dresses the button it is attached to from the grant that GrantsOfVideo names for the end of a
 * level. UpdateUI sets face, colours, amount and icon, then decides whether the short video is
 * enough. It runs at the start and again when WinDialog swaps the bees for another offer.
 */
#include "game/level_flow/rewards/ui_rewarded_button.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "game/analytics/user_detect_controller.h"
#include "game/level_flow/rewards/reward_button_controler.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/rewarded_button.h"
#include "game/monetization/ads/videos.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/ui/colors.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(UIRewardedButton, Behaviour, obj5s)

namespace {

// By `ColorReward`. Only the way on is green.
struct Look {
    std::string_view face;
    Color text = Color::Hex(0xFFFFFF);
};
// Indexed by the enum's value, so the order must stay GREEN, BLUE, YELLOW, PURPLE.
constexpr Look kLooks[] = {
    {"ui/button_teal"},
    {"ui/button_blue"},
    {"ui/button_amber", Colors::Ink},
    {"ui/button_violet"},
};

constexpr int kShortFromLevel = 21;
constexpr int kMostShort = 3;
constexpr double kDay = 86'400;

// Those who pay for the game, and who are new to it, needn't watch a whole video.
bool CheckIsReward5s() {
    if (UserDetectController::IsUserBuyIAP()) return true;
    const double since = Clock::UtcNow().SecondsSince(CUtils::GetDateInstallApp());
    // For the others four things must hold: level 21 or later, that is a current index of at least
    // 20, an installation less than 86,400 seconds old, a clock that isn't behind the installation
    // date, and fewer than three such videos so far.
    return ConfigController::GetLevelCurrent() + 1 >= kShortFromLevel && since >= 0 &&
           since < kDay && CUtils::GetNumWatchVideoEndLevel() < kMostShort;
}

}   // namespace

void UIRewardedButton::OnStart() {
    UpdateUI();
}

void UIRewardedButton::UpdateUI() {
    const auto pays = GrantsOfVideo(VideoRewardType::END_LEVEL);
    // Without a grant the button keeps its present look.
    if (pays.empty()) return;
    const Grant& grant = pays.front();
    // The cast is unchecked: the owner has to be a Button, and carry a RewardedButton for the
    // lines below.
    auto& button = static_cast<Button&>(Owner());
    const bool isBees = grant.kind == VirtualCurrencyNameType::BEE;
    using Offer = RewardButtonControler;
    // Bees take the place of the current offer, whose colour therefore doesn't apply to them.
    const Look& look = kLooks[static_cast<int>(isBees ? Offer::ColorReward::PURPLE
                                                      : Offer::instance->current.color)];
    button.SetFace({look.face});
    button.textColor = button.signColor = look.text;
    button.SetText(DataMultiLanguage::Get("common_get_amount", grant.amount));
    button.SetIcon({grant.kind == VirtualCurrencyNameType::COIN
                        ? "icons/coin_on_color"
                        : MonoUtils::ChooseMaterial(grant.kind)});

    auto& video = *button.Get<RewardedButton>();
    video.IsReward5s = CheckIsReward5s();
    obj5s->SetActive(video.IsReward5s);
}
