#include "platform/content_server.h"

#include "engine/core/resources.h"
#include "engine/core/scenes.h"
#include "engine/core/timer.h"
#include "engine/core/worker.h"
#include "engine/store/files.h"
#include "platform/services.h"
#include "platform/settings.h"

namespace platform {

namespace {

const float kLongest = HttpRequest().timeout;

class WebContentServer : public ContentServer {
public:
    void Get(std::string path, Http::Done done) override {
        Http::Get(Setting("contentServer") + path, std::move(done));
    }
    bool Reachable() const override { return services.network->Reachable(); }
};

// Chosen anew for each request: the settings are the player's, who may change.
class ChosenContentServer : public ContentServer {
public:
    void Get(std::string path, Http::Done done) override { Chosen().Get(path, std::move(done)); }
    bool Reachable() const override { return Chosen().Reachable(); }

private:
    static ContentServer& Chosen() {
        static WebContentServer web;
        return Setting("contentServer").empty() ? static_cast<ContentServer&>(LocalContent()) : web;
    }
};

HttpAnswer Status(int status) {
    return {.status = status, .error = Join("HTTP status ", status)};
}

HttpAnswer Serve(const std::string& path,
                 const std::function<std::string(std::string_view)>& make) {
    if (path.find("..") != std::string::npos) return Status(404);
    const auto file = Resources::Root() / "build/assets/content" / path.substr(path.find('/') + 1);
    std::optional<std::string> bytes = Files::Exists(file) ? Files::Read(file) : std::nullopt;
    if (!bytes && make) bytes = make(path);
    if (!bytes || bytes->empty()) return Status(404);
    return {.status = 200, .body = std::move(*bytes)};
}

}   // namespace

void LocalContentServer::Get(std::string path, Http::Done done) {
    auto answer = [path = path.substr(0, path.find('?')), failure = failure, make = make,
                   isOffline = !Reachable(), hangs = delay > kLongest,
                   done = std::move(done)]() mutable {
        Worker::Ask(
            [=]() -> HttpAnswer {
                if (isOffline) return {.error = "no network"};
                if (hangs) return {.error = "no answer in time"};
                return failure ? Status(failure) : Serve(path, make);
            },
            std::move(done));
    };
    if (delay <= 0) return answer();
    Timer::Schedule(&Scenes::Persistent(), std::min(delay, kLongest), std::move(answer));
}

LocalContentServer& LocalContent() {
    static LocalContentServer server;
    return server;
}

ContentServer& DefaultContent() {
    static ChosenContentServer server;
    return server;
}

}   // namespace platform
