/*
 * Turns a number of stars into a visit to the store or into the feedback form. `StarClick` keeps
 * the choice, `ShowStars` draws it and `Rate` acts on it. For the form it leaves the stars in
 * `ConfigController`, where `FeedbackDialog::OnSend` finds them.
 */
#include "game/shell/settings/rate_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/shell/settings/feedback_dialog.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_play.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/links.h"
#include "game/ui/toast.h"

SCENE_CLASS(RateDialog, Dialog, rateButton, starButton, StarClick, Rate)
SCENE_CLASS(FeedbackRateDialog, Dialog, ShowFeedBackRate)

namespace {

constexpr Log kLog{"Rate"};
constexpr int kBest = 4;

}   // namespace

void RateDialog::OnStart() {
    Dialog::OnStart();
    ShowStars();
}

void RateDialog::StarClick(int star) {
    idStar_ = star;
    ShowStars();
}

void RateDialog::ShowStars() {
    // With star 2 chosen, 0 to 2 are full and the button works; at -1 all are empty and it
    // doesn't.
    rateButton->SetEnabled(idStar_ >= 0);
    for (int i = 0; i < static_cast<int>(starButton.size()); ++i)
        starButton[i]->SetSign(i <= idStar_ ? "icons/star" : "icons/star_empty");
}

void RateDialog::Rate() {
    if (!InternetConnectionManager::IsConnectedToInternet()) {
        kLog.Warn("No_Internet!!!");
        return Toast::ShowMessage(Text::Key("iap_text_check_internet"));
    }
    Close();
    if (idStar_ == kBest) {
        iOSHapticFeedback::Instance().UseHaptic();
        CUtils::RateGame();
        const std::string store = Const::LINK_GAME_ANDROID();
        if (!store.empty()) return OpenLink(store);
    }
    // Five stars come here too if the store has no link. Both values must stand before the report
    // is sent.
    ConfigController::instance.IsFeedBackByRate = true;
    ConfigController::instance.NumberStarRate = idStar_ + 1;
    FeedbackDialog::Open();
}

void FeedbackRateDialog::ShowFeedBackRate() {
    Close();
    FeedbackDialog::Open();
}
