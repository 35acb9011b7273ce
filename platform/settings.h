#pragma once

#include <string>
#include <string_view>

namespace platform {

// Addresses and keys of servers: `assets/settings.json`, over which goes a `settings.json` in the
// player's folder, where secrets belong. "" when not set: what needs it is then off.
std::string Setting(std::string_view name);

// The server where all players meet, without a slash at its end; "" when they do so on this machine
// alone. An address whose way others could read along is refused.
std::string OnlineServer();
std::string OnlineServer(std::string address);   // That one, if it will do.

}   // namespace platform
