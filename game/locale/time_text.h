#pragma once

#include <string>

// Spans of time, in seconds, in the language in force.
namespace TimeText {

std::string FormatTimeEndLong(int seconds);       // "LIMITED TIME: 2days:3hrs:0mins"
std::string FormatTimeEndShort(int seconds);      // "2d 3h"
std::string FormatTimeEndDefaut(int seconds);     // "51:00:00"
std::string FormatTimeEventButton(int seconds);   // "2d 3h", "03:00:00"

}   // namespace TimeText
