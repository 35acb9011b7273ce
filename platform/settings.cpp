/*
 * Looks settings up in two JSON files, the player's before the packaged one, and decides which
 * server address may be used. Both texts are read at each call, but parsed only when they have
 * changed.
 */
#include "platform/settings.h"

#include "engine/core/resources.h"
#include "engine/net/http.h"
#include "engine/store/files.h"
#include "engine/store/json.h"

namespace platform {

namespace {

constexpr Log kLog{"Settings"};

// One of the two files as it was last read: some settings are asked for each second.
struct Known {
    std::string text;
    std::optional<Json> settings;
};

const std::optional<Json>& Parse(const std::string& text, Known& known) {
    // Also keeps damage from being logged each second, as a text that failed is remembered like
    // any other. An empty file equals the initial text, so it counts as unset without an error.
    if (known.text == text) return known.settings;
    std::string error;
    known = {text, Json::Parse(text, &error)};
    if (!known.settings) kLog.Error("a settings.json is damaged and not used: ", error);
    return known.settings;
}

}   // namespace

std::string Setting(std::string_view name) {
    static Known own, packaged;
    for (const auto& [text, known] : {std::pair(Files::Read("settings.json"), &own),
                                      std::pair(Resources::Text("settings"), &packaged)}) {
        const auto* settings = text ? &Parse(*text, *known) : nullptr;
        if (!settings || !*settings) continue;
        const Json& setting = (**settings)[name];
        // A missing or null setting leaves the search to the packaged file; any other value ends
        // it.
        if (!setting.IsNull()) return setting.Get(std::string());
    }
    return "";
}

std::string OnlineServer() {
    return OnlineServer(Setting("onlineServer"));
}

std::string OnlineServer(std::string address) {
    static std::string refused;
    if (!address.empty() && Http::WayTo(address) == Http::Way::Open) {
        // Remembers the last refused address, so that repeated questions about it log one error.
        if (std::exchange(refused, address) != address)
            kLog.Error("the online server isn't used: its address must begin with https://");
        return "";
    }
    while (address.ends_with('/'))
        address.pop_back();
    return address;
}

}   // namespace platform
