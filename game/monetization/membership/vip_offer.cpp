#include "game/monetization/membership/vip_offer.h"

#include "game/monetization/shop/store_flow.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_modes.h"

namespace {

constexpr int kFromLevel = 80;

}   // namespace

bool VipOffer::HasShowVipDialog() {
    int level = ConfigController::GetLevelMaxReached() + 1;
    return level > kFromLevel && level >= Prefs::NextLevelShowVipDialog &&
           !StoreFlow::IsVipActive();
}

// It promises the day's coins, so it waits for a day on which they are still to be had.
bool VipOffer::HasShowVipReSub() {
    return CUtils::GetCountShowVipReSub() <= 2 && !CUtils::GetResubShowToday() &&
           StoreFlow::HasVipExpired() && !StoreFlow::TookVipReward();
}
