#include "game/online/qz_social.h"

#include "game/analytics/game_analytics_controller.h"
#include "game/events/achievement_controller.h"
#include "game/locale/data_multi_language.h"
#include "game/state/prefs_quests.h"
#include "game/ui/toast.h"
#include "platform/services.h"

namespace Venmora {

void QZSocial::ShareOneLink() {
    std::string invitation = DataMultiLanguage::Get("share_invitation");
    const std::string link = GameAnalyticsController::GetOneLink();
    if (!link.empty()) invitation += "\n" + link;
    using Shared = platform::Device::Shared;
    const Shared shared = platform::services.device->Share(invitation);
    if (shared == Shared::No) return Toast::ShowMessage(Text::Key("toast_link_failed"));
    if (shared == Shared::Copied) Toast::ShowMessage(Text::Key("toast_share_copied"));
    ++Prefs::numShareTheGameAchivement;   // Who gets it isn't known.
    AchievementController::UpdateNumAchievement();
}

}   // namespace Venmora
