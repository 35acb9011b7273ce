/*
 * Hands an invitation to the device's sharing, and feedback to the mail program through a mailto
 * address. Both build their text from the translated phrases first and leave the rest to the
 * platform's device service. CanContact tells beforehand whether there is an address to write to,
 * which Contact itself doesn't check.
 */
#include "game/online/qz_social.h"

#include "engine/net/http.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/events/achievement_controller.h"
#include "game/locale/data_multi_language.h"
#include "game/state/prefs_quests.h"
#include "game/ui/toast.h"
#include "platform/services.h"
#include "platform/settings.h"

namespace Venmora {

namespace {

std::string SupportAddress() {
    return platform::Setting("supportAddress");
}

// Mails end their lines in the old way.
std::string InMail(std::string_view text) {
    std::string lines;
    for (char letter : text)
        letter == '\n' ? lines += "\r\n" : lines += letter;
    // Comes last, so that the line ends are escaped too, and an & in the player's text doesn't
    // begin another field of the address.
    return Http::Escape(lines);
}

}   // namespace

void QZSocial::ShareOneLink() {
    std::string invitation = DataMultiLanguage::Get("share_invitation");
    const std::string link = GameAnalyticsController::GetOneLink();
    if (!link.empty()) invitation += "\n" + link;
    using Shared = platform::Device::Shared;
    const Shared shared = platform::services.device->Share(invitation);
    // A failed share ends here and earns nothing; a copied link counts like a shared one.
    if (shared == Shared::No) return Toast::ShowMessage(Text::Key("toast_link_failed"));
    if (shared == Shared::Copied) Toast::ShowMessage(Text::Key("toast_share_copied"));
    ++Prefs::numShareTheGameAchivement;   // Who gets it isn't known.
    AchievementController::UpdateNumAchievement();
}

bool QZSocial::CanContact() {
    return !SupportAddress().empty();
}

void QZSocial::Contact(const std::string& topic, const std::string& text,
                       std::function<void(bool opened)> done) {
    const std::string subject = DataMultiLanguage::Get("feedback_mail_subject", topic);
    const std::string body = DataMultiLanguage::Get("feedback_mail_begin") + "\n\n" + text;
    platform::services.device->OpenUrl(
        Join("mailto:", SupportAddress(), "?subject=", InMail(subject), "&body=", InMail(body)),
        std::move(done));
}

}   // namespace Venmora
