/*
 * Carries the player's words to the makers. `Open` goes ahead only where `CanOpen` finds a server
 * or another way of contact, and from then on the form and the list of topics take turns on the
 * screen. `OnSend` gathers a `Report` and posts it as JSON, or without a server hands its main
 * parts to `QZSocial::Contact`. Both ways end in `Sent`, which keeps the form after a failure and
 * replaces it after a success. Stars from a rating wait in `ConfigController` until `OnDestroy`
 * clears their flag.
 */
#include "game/shell/settings/feedback_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/input/input.h"
#include "engine/net/http.h"
#include "engine/store/json.h"
#include "engine/ui/button.h"
#include "engine/ui/text_field.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/events/achievement_controller.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/language_control.h"
#include "game/online/qz_social.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/prefs_quests.h"
#include "game/ui/screen_fader.h"
#include "game/ui/toast.h"
#include "platform/services.h"
#include "platform/settings.h"

SCENE_CLASS(FeedbackDialog, Dialog, form, topics, topic, describe, email, send, OnTopic,
            OnTopicChosen, OnSend)

namespace {

// As the layout lists them.
constexpr std::string_view kTopics[] = {"FeedBack_TexthasBug", "FeedBack_gameStuck",
                                        "FeedBack_AllCellOpened", "FeedBack_CannotFindWord",
                                        "feedbackAndSuggestion"};

struct Report {
    std::string topic, text, email, userId, version, language;
    int level = 0;
    int stars = 0;   // 0: it doesn't follow a rating.
    JSON_FIELDS(topic, text, email, userId, version, language, level, stars)
};

// Empty where no server is set: `CanOpen` and `OnSend` both choose by that.
std::string Server() {
    return platform::Setting("feedbackServer");
}

}   // namespace

bool FeedbackDialog::CanOpen() {
    return !Server().empty() || Venmora::QZSocial::CanContact();
}

void FeedbackDialog::Open() {
    if (!CanOpen()) return;
    auto& dialogs = *DialogController::instance;
    dialogs.ShowDialog(dialogs.GetDialog("feedback_dialog"), DialogShow::REPLACE_CURRENT);
}

void FeedbackDialog::OnStart() {
    Dialog::OnStart();
    send->SetEnabled(false);
    // The button needs one character that is neither a space nor a line feed: " \n" leaves it off,
    // " a" turns it on, and clearing the field turns it off again.
    Listen(describe->changed, [this](const std::string& text) {
        send->SetEnabled(text.find_first_not_of(" \n") != text.npos);
    });
}

void FeedbackDialog::OnFrame() {
    // In the list, back leads to the form. The base's frame is skipped this once, so that the same
    // press doesn't reach it too.
    if (Input::BackPressed() && topics->Active()) return ShowForm(true);
    Dialog::OnFrame();
}

void FeedbackDialog::OnDestroy() {
    // Left set, it would add the stars of an old rating to a later report that has nothing to do
    // with one.
    ConfigController::instance.IsFeedBackByRate = false;
    Dialog::OnDestroy();
}

void FeedbackDialog::ShowForm(bool shown) {
    form->SetActive(shown);
    topics->SetActive(!shown);
}

// `index` counts as `kTopics` does and has to lie between 0 and 4.
void FeedbackDialog::OnTopicChosen(int index) {
    topic_ = index;
    topic->SetText(Text::Key(kTopics[index]));
    ShowForm(true);
}

void FeedbackDialog::OnSend() {
    const auto& config = ConfigController::instance;
    // With no topic chosen, `topic_` is -1 and the general title stands in. The level is counted
    // from 0 and sent from 1: 11 goes out as 12.
    const Report report{
        .topic = DataMultiLanguage::Get(topic_ < 0 ? "FeedBack_TextFeedback" : kTopics[topic_]),
        .text = describe->GetText(),
        .email = email->GetText(),
        .userId = GameAnalyticsController::GetAfUserId(),
        .version = platform::services.device->AppVersion(),
        .language = std::string(LanguageControl::GetNameLanguage(idLanguage)),
        .level = ConfigController::GetLevelCurrent() + 1,
        .stars = config.IsFeedBackByRate ? config.NumberStarRate : 0};
    ScreenFader::ShowLoading(*this, false, false);
    if (const std::string server = Server(); !server.empty()) {
        Http::Send(
            {.url = server, .headers = {"Content-Type: application/json"}, .body = ToJson(report)},
            IfAlive([this](const HttpAnswer& answer) { Sent(answer.Ok()); }));
        return;
    }
    // A mail has no fields for these, so they follow the text after an empty line. The address,
    // the language and the stars go to the server only.
    const std::string facts =
        Join(DataMultiLanguage::Get("settingdialog_user_id", report.userId), '\n',
             DataMultiLanguage::Get("settingdialog_version_text", report.version), '\n',
             DataMultiLanguage::Get("setting_level", report.level));
    Venmora::QZSocial::Contact(report.topic, report.text + "\n\n" + facts,
                               IfAlive([this](bool opened) { Sent(opened); }));
}

// What couldn't leave stays here.
void FeedbackDialog::Sent(bool left) {
    ScreenFader::HideLoading(*this);
    if (!left) return Toast::ShowMessage(Text::Key("FeedBack_lableShowAlerFalse"));
    // Only what has left is counted, and before the achievements are brought up to date.
    ++Prefs::numOpenedFeedBackForm;
    AchievementController::UpdateNumAchievement();
    DialogController::instance->ShowDialog(DialogType::FeedBackRateDoneDialog,
                                           DialogShow::REPLACE_CURRENT);
}
