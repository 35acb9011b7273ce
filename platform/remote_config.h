#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/store/json.h"

namespace platform {

// Values that a server may change: the active one, else the default, else 0, false or "".
class RemoteConfig {
public:
    virtual ~RemoteConfig() = default;

    virtual void SetDefaults(std::map<std::string, Json> values) = 0;
    // Activated values outlive the program. False: the server gave none.
    virtual void FetchAndActivate(std::function<void(bool)> done) = 0;
    virtual Json Value(const std::string& key) const = 0;

    double Number(const std::string& key) const { return Value(key).Get(0.0); }
    bool Flag(const std::string& key) const { return Value(key).Get(false); }
    std::string Text(const std::string& key) const { return Value(key).Get(std::string()); }
};

// `remote_config.json` in the player's folder, one object of keys and values, plays the server.
RemoteConfig& LocalRemoteConfig();

}   // namespace platform
