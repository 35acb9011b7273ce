/*
 * Lets a local file play the server that sends settings. Defaults and sent values are kept apart,
 * so a fetch replaces all the sent ones and leaves the defaults alone. Until the first fetch, only
 * defaults are answered.
 */
#include "platform/remote_config.h"

#include "engine/core/worker.h"
#include "engine/store/files.h"

namespace platform {

namespace {

constexpr Log kLog{"Remote config"};
constexpr std::string_view kFile = "remote_config.json";

class FileConfig : public RemoteConfig {
public:
    void SetDefaults(std::map<std::string, Json> values) override { defaults_ = std::move(values); }
    void FetchAndActivate(std::function<void(bool)> done) override {
        Worker::Post([this, done = std::move(done)] { done(Fetch()); });
    }
    Json Value(const std::string& key) const override {
        const Json& sent = sent_[key];
        // A key that was sent as null falls back to its default too.
        if (!sent.IsNull()) return sent;
        auto found = defaults_.find(key);
        return found == defaults_.end() ? Json() : found->second;
    }

private:
    bool Fetch() {
        const auto text = Files::Read(kFile);
        std::string error;
        auto sent = text ? Json::Parse(*text, &error) : std::nullopt;
        if (text && !sent) kLog.Error(kFile, " is damaged and not used: ", error);
        // Also runs when the file is absent or damaged: values of an earlier fetch are dropped
        // then, and the defaults apply again. Only damage is logged.
        sent_ = std::move(sent).value_or(Json());
        return !sent_.IsNull();
    }

    std::map<std::string, Json> defaults_;
    Json sent_;
};

}   // namespace

RemoteConfig& LocalRemoteConfig() {
    static FileConfig config;
    return config;
}

}   // namespace platform
