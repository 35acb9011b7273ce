/*
 * Reports what the player does with backgrounds and the tracking prompt, and which group of the
 * level test applies. Most functions are called directly and pass their arguments on, while the
 * assignment to a group is reported by a handler connected at program start.
 */
#include "game/analytics/analytics_settings.h"

#include "engine/core/enum_names.h"
#include "game/state/config_controller.h"
#include "game/state/prefs_guides.h"

namespace FirebaseAnalyticsController {

namespace {

constexpr std::string_view kTest = "Test_level";

// NONE is spelled out here and does not go through EnumName. ABChange can meet it on either side.
std::string_view GroupName(ABTestGroup group) {
    return group == ABTestGroup::NONE ? "NONE" : EnumName(group);
}

[[maybe_unused]] const int kAssigning = ConfigController::onABGroup.Connect([](ABTestGroup group) {
    if (group == ABTestGroup::NONE) return;   // None was drawn.
    // The level is the one after the highest reached: with 0 finished it is 1.
    SendEvent("ab_assign", {{"exp_name", kTest},
                            {"exp_group", GroupName(group)},
                            {"level", ConfigController::GetLevelMaxReached() + 1}});
});

}   // namespace

void SendEventOpenChangeBackground() {
    SendPlayEvent("open_change_background");
}
void SendEventClickYourBackground(const std::string& access) {
    SendPlayEvent("click_your_background", {{"status_access", access}});
}
void SendEventChangeBGSuccess(const std::string& type) {
    // The count is read when the event is sent, so it includes this change only if the caller has
    // already counted it.
    SendPlayEvent("change_bg_success",
                  {{"number_of_change", Prefs::ChangeBGCount.Get()}, {"type", type}});
}
void SendEventChangeBGFail(const std::string& error) {
    SendPlayEvent("change_bg_fail", {{"error_message", error}});
}

void ATTPrompt(const std::string& variant) {
    SendEvent("att_prompt", {{"variant", variant}});
}
void ATTOptIn(const std::string& variant) {
    SendEvent("att_opt_in", {{"variant", variant}});
}
void ATTOptOut(const std::string& variant) {
    SendEvent("att_opt_out", {{"variant", variant}});
}
void ATTSetting() {
    SendEvent("att_setting");
}

// Both groups are arguments, so the report does not depend on whether the new one is already in
// force.
void ABChange(ABTestGroup group, ABTestGroup before) {
    SendEvent(
        "ab_change",
        {{"exp_name", kTest}, {"exp_group", GroupName(group)}, {"prev_group", GroupName(before)}});
}

}   // namespace FirebaseAnalyticsController
