#include "platform/settings.h"

#include "engine/core/resources.h"
#include "engine/store/files.h"
#include "engine/store/json.h"

namespace platform {

std::string Setting(std::string_view name) {
    for (const auto& text : {Files::Read("settings.json"), Resources::Text("settings")}) {
        auto settings = text ? Json::Parse(*text) : std::nullopt;
        if (settings && !(*settings)[name].IsNull()) return (*settings)[name].Get(std::string());
    }
    return "";
}

}   // namespace platform
