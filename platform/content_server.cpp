#include "platform/content_server.h"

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

using Make = std::function<std::string(std::string_view)>;

HttpAnswer Serve(const std::filesystem::path& folder, std::string_view path, const Make& make) {
    // Nothing outside of the folder: what begins with two slashes would be an absolute path.
    const bool isInside = path.starts_with('/') && !path.starts_with("//") &&
                          path.find("..") == std::string_view::npos;
    if (!isInside) return Status(404);
    auto bytes = Files::Read(folder / path.substr(1));
    if (!bytes && make) bytes = make(path);
    if (!bytes || bytes->empty()) return Status(404);
    return {.status = 200, .body = std::move(*bytes)};
}

}   // namespace

void LocalContentServer::Get(std::string path, Http::Done done) {
    path.resize(std::min(path.size(), path.find('?')));
    std::function<HttpAnswer()> answer = [=, folder = folder, make = make] {
        return Serve(folder, path, make);
    };
    if (failure) answer = [status = failure] { return Status(status); };
    if (delay > kLongest) answer = [] { return HttpAnswer{.error = "no answer in time"}; };
    if (!Reachable()) answer = [] { return HttpAnswer{.error = "no network"}; };

    auto send = [answer, done] { Worker::Ask(answer, done); };
    if (delay <= 0) return send();
    Timer::Schedule(&Scenes::Persistent(), std::min(delay, kLongest), send);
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
