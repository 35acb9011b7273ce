#pragma once

#include <string>
#include <string_view>

namespace platform {

// Addresses and keys of servers: `assets/settings.json`, over which goes a `settings.json` in the
// player's folder, where secrets belong. "" when not set: what needs it is then off.
std::string Setting(std::string_view name);

}   // namespace platform
