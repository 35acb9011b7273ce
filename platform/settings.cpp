#include "platform/settings.h"

#include "engine/core/resources.h"
#include "engine/net/http.h"
#include "engine/store/files.h"
#include "engine/store/json.h"

namespace platform {

namespace {

constexpr Log kLog{"Settings"};

std::optional<Json> Parse(const std::string& text) {
    static std::string refused;
    std::string error;
    auto settings = Json::Parse(text, &error);
    if (!settings && std::exchange(refused, text) != text)
        kLog.Error("a settings.json is damaged and not used: ", error);
    return settings;
}

}   // namespace

std::string Setting(std::string_view name) {
    for (const auto& text : {Files::Read("settings.json"), Resources::Text("settings")}) {
        auto settings = text ? Parse(*text) : std::nullopt;
        if (settings && !(*settings)[name].IsNull()) return (*settings)[name].Get(std::string());
    }
    return "";
}

std::string OnlineServer() {
    return OnlineServer(Setting("onlineServer"));
}

std::string OnlineServer(std::string address) {
    static std::string refused;
    if (!address.empty() && Http::WayTo(address) == Http::Way::Open) {
        if (std::exchange(refused, address) != address)
            kLog.Error("the online server isn't used: its address must begin with https://");
        return "";
    }
    while (address.ends_with('/'))
        address.pop_back();
    return address;
}

}   // namespace platform
