#include "platform/remote_config.h"

#include "engine/core/worker.h"

namespace platform {

namespace {

class DefaultConfig : public RemoteConfig {
public:
    void SetDefaults(std::map<std::string, Json> values) override { values_ = std::move(values); }
    void FetchAndActivate(std::function<void(bool)> done) override {
        Worker::Post([done = std::move(done)] { done(false); });
    }
    Json Value(const std::string& key) const override {
        auto found = values_.find(key);
        return found == values_.end() ? Json() : found->second;
    }

private:
    std::map<std::string, Json> values_;
};

}   // namespace

RemoteConfig& LocalRemoteConfig() {
    static DefaultConfig config;
    return config;
}

}   // namespace platform
