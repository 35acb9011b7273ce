#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>

#include "platform/analytics.h"

// What the reports remember of this run of the game. Clearing all data begins another one.
struct AnalyticsRun {
    struct Event {
        std::string name;
        platform::Params params;
    };
    bool isOpen = false;         // The service takes events,
    std::deque<Event> waiting;   // which wait here until then.

    std::optional<double> playingSince;   // Game time.

    std::string puzzleName;   // Where an ad was last asked for or closed.
    int levelName = 0;
    std::optional<double> missingAdTold;   // Real time.

    // Of the second service.
    std::deque<std::function<void()>> waitingStats;
    std::map<std::string, double> adsOpened;   // By placement; real time.
};
inline AnalyticsRun analyticsRun;
