#pragma once

#include <string>
#include <string_view>

#include "platform/analytics.h"

enum class PlayMode;

// Reports what players do. One open namespace: each feature's reports stand in a header of their
// own beside this one.
//     Analytics::ViewQuest();
// A report finds out by itself what is played and which level. Money is never reported by hand: the
// wallet's signals do that.
namespace FirebaseAnalyticsController {

void Init();   // Opens the service, with all that the run has reported so far.

// Sends an event, or keeps it until the service is open.
void SendEvent(std::string name, platform::Params params = {});
// The same for an event that begins with what is played: "puzzle_name" and "level_name".
void SendPlayEvent(std::string name, platform::Params params = {});

std::string_view GetPuzzleName(PlayMode mode);
std::string_view GetCurrentPuzzleName();                  // "main", "daily" ...
int GetCurrentLevelName();                                // As the player reads it.
bool IsWinPanelOpen();                                    // Of a main level.
std::string TruncateForFirebase(std::string_view text);   // The service keeps no more of it.

inline std::string salePlacement;   // Where the shop or a sale was last opened.

}   // namespace FirebaseAnalyticsController

namespace Analytics = FirebaseAnalyticsController;
