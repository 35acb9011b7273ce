#pragma once

#include <string>

// Reports what players do. Nothing is reported yet.
class FirebaseAnalyticsController {
public:
    static void SendEvent(const std::string& /*name*/) {}
    static void SendEventTutorialComplete() {}
    static void LevelEnd(int /*level*/, int /*attempts*/, int /*answers*/, int /*swipes*/) {}
};
