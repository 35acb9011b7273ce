#pragma once

#include "game/analytics/analytics.h"

enum class ABTestGroup;

// Backgrounds of the player's own, consent to tracking, and the test group.
namespace FirebaseAnalyticsController {

void SendEventOpenChangeBackground();
void SendEventClickYourBackground(const std::string& access);   // To the player's pictures.
void SendEventChangeBGSuccess(const std::string& type);         // "default" or "customize".
void SendEventChangeBGFail(const std::string& error);

// The variant of the prompt: "A3", "A4", "A5" or "none".
void ATTPrompt(const std::string& variant);
void ATTOptIn(const std::string& variant);
void ATTOptOut(const std::string& variant);
void ATTSetting();   // The explanation opens.

void ABChange(ABTestGroup group, ABTestGroup before);   // By a restored save.

}   // namespace FirebaseAnalyticsController
