/*
 * Turns the text of the settings file into ServerSettings and finds the first thing wrong with it.
 * Read fills the settings from the JSON, then FindStranger compares the file with what the
 * settings hold when turned back into JSON, which shows unknown names and values of the wrong
 * type. Only when the two agree does FindMistake check whether the values make sense together.
 */
#include "server/server_settings.h"

#include <arpa/inet.h>

#include "engine/core/to_text.h"
#include "game/online/saves/mailer.h"

namespace {

constexpr size_t kShortestKey = 32;

// What the file says but the settings didn't take. "" when they took all.
std::string FindStranger(const Json& said, const Json& taken, const std::string& where) {
    const auto* object = std::get_if<Json::Object>(&said.value);
    // A value that wasn't taken left the default in place, so the two differ: "8800" in quotes
    // isn't the number 8800.
    if (!object) return said == taken ? "" : Join("'", where, "' can't be ", said.Text());
    if (!std::holds_alternative<Json::Object>(taken.value))
        return Join("'", where, "' is no group of settings");
    for (const auto& [key, value] : *object) {
        // Names grow on the way down, such as 'limits.network.burst', so that the message shows
        // the place.
        const std::string name = where.empty() ? key : Join(where, '.', key);
        const auto& known = std::get<Json::Object>(taken.value);
        const auto found = std::ranges::find(known, key, &Json::Object::value_type::first);
        if (found == known.end()) return Join("there is no setting '", name, "'");
        if (std::string error = FindStranger(value, found->second, name); !error.empty())
            return error;
    }
    return "";
}

bool IsThisMachine(const std::string& address) {
    in_addr there{};
    return address == "::1" || (inet_pton(AF_INET, address.c_str(), &there) == 1 &&
                                ntohl(there.s_addr) >> 24 == IN_LOOPBACKNET);
}

std::string FindMistake(const ServerSettings& settings) {
    const ServerSettings::Mail& mail = settings.mail;
    const ServerSettings::Limits& limits = settings.limits;
    if (settings.certificate.empty() != settings.key.empty())
        return "'certificate' and 'key' belong together";
    if (settings.certificate.empty() && !IsThisMachine(settings.address))
        return "without a 'certificate' the 'address' must be 127.0.0.1 or ::1";
    if (!settings.addressKey.empty() && settings.addressKey.size() < kShortestKey)
        return Join("'addressKey' must have at least ", kShortestKey, " letters");
    if (settings.port < 0 || settings.port > 65535) return "'port' must be from 0 to 65535";
    if (settings.database.empty()) return "'database' is missing";
    if (settings.databaseConnections < 1) return "'databaseConnections' must be at least 1";
    // With an outbox no mail server is needed, so its settings aren't looked at.
    if (mail.outbox.empty()) {
        if (!mail.server.starts_with("smtp://") && !mail.server.starts_with("smtps://"))
            return "'mail.server' must begin with smtp:// or smtps://";
        if (mail.account.empty() || mail.password.empty())
            return "'mail.account' or 'mail.password' is missing";
        if (!Mailer::IsAddress(mail.sender)) return "'mail.sender' must be an address";
    }
    for (int limit :
         {limits.connections, limits.connectionsOfNetwork, limits.installation.eachSecond,
          limits.installation.burst, limits.network.eachSecond, limits.network.burst})
        if (limit < 1) return "each of 'limits' must be at least 1";
    return "";
}

}   // namespace

// The settings come back even after a mistake, then half filled or with defaults, so callers must
// look at `error` first.
ServerSettings ServerSettings::Read(std::string_view text, std::string& error) {
    ServerSettings settings;
    error.clear();
    const auto json = Json::Parse(text, &error);
    if (!json) return settings;
    json->Read(settings);
    error = FindStranger(*json, settings, "");
    if (error.empty()) error = FindMistake(settings);
    return settings;
}
