/*
 * Answers requests for content from this machine or over HTTP. The chosen server reads its setting
 * at each call and hands the request to that address or to its local server. The local one settles
 * what kind of answer to give as soon as it is asked, then has a worker produce it, after the
 * delay if there is one.
 */
#include "platform/content_server.h"

#include "engine/core/clock.h"
#include "engine/core/scenes.h"
#include "engine/core/timer.h"
#include "engine/core/worker.h"
#include "engine/store/files.h"
#include "platform/announced.h"
#include "platform/services.h"
#include "platform/settings.h"

namespace platform {

namespace {

const float kLongest = HttpRequest().timeout;

HttpAnswer Status(int status) {
    return {.status = status, .error = Join("HTTP status ", status)};
}

using Make = std::function<std::string(std::string_view)>;

HttpAnswer Serve(const std::filesystem::path& folder, std::string_view path, const Make& make,
                 DateTime now) {
    // Nothing outside of the folder: what begins with two slashes would be an absolute path.
    const bool isInside = path.starts_with('/') && !path.starts_with("//") &&
                          path.find("..") == std::string_view::npos;
    if (!isInside) return Status(404);
    // A file in the folder goes before `Announced`, and `make` comes last. An empty file skips
    // `Announced` but still goes on to `make`, then to 404.
    auto bytes = Files::Read(folder / path.substr(1));
    if (!bytes) bytes = Announced(path, now);
    if (bytes->empty() && make) bytes = make(path);
    if (bytes->empty()) return Status(404);
    return {.status = 200, .body = std::move(*bytes)};
}

}   // namespace

void ChosenContentServer::Get(std::string path, Http::Done done) {
    const std::string address = Setting(setting_);
    if (address.empty()) return local_.Get(std::move(path), std::move(done));
    Http::Get(address + path, std::move(done));
}

bool ChosenContentServer::Reachable() const {
    return Setting(setting_).empty() ? local_.Reachable() : services.network->Reachable();
}

void LocalContentServer::Get(std::string path, Http::Done done) {
    // "/a.jpg?x=1" becomes "/a.jpg". Without a "?" `find` gives npos, and the minimum keeps the
    // whole path.
    path.resize(std::min(path.size(), path.find('?')));
    // The worker gets copies of the folder, `make` and the time of the request, so later changes
    // to this object don't reach it.
    std::function<HttpAnswer()> answer = [=, folder = folder, make = make, now = Clock::Now()] {
        return Serve(folder, path, make, now);
    };
    // Each of these three replaces the one before: no network beats a delay that is too long,
    // which beats `failure`.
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
    static ChosenContentServer server("contentServer", LocalContent());
    return server;
}

}   // namespace platform
