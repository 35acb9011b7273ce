#pragma once

#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace platform {

// The small files by which the local content server announces pictures, and those of its sale: one
// in the last week of each month. "" for all other paths.
std::string Announced(std::string_view path, DateTime now);

}   // namespace platform
