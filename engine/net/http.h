#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct HttpRequest {
    std::string url;
    std::vector<std::string> headers;   // "Content-Type: application/json"
    std::optional<std::string> body;    // Makes it a POST.
    float timeout = 10;                 // Seconds for all of it.
    size_t sizeLimit = 20'000'000;      // Bytes of the answer.
    bool isRedirected = true;           // Goes on to where the answer leads.
    // What it does mustn't be done twice: it isn't sent again when a kept connection has died.
    bool isOnce = false;
};

struct HttpAnswer {
    int status = 0;      // 0: there was no answer.
    std::string body;    // Text or bytes, also of an answer such as 404.
    std::string error;   // Why it failed; empty for 200 to 299.

    bool Ok() const { return error.empty(); }
};

// Requests run side by side on a thread of their own. Each is answered on the main thread, in a
// later frame and exactly once, also offline; wrap the handler in `IfAlive` of who waits for it:
//   Http::Get(url, IfAlive([this](const HttpAnswer& answer) { ... }));
class Http {
public:
    using Id = uint64_t;
    using Done = std::function<void(const HttpAnswer&)>;

    static Id Get(std::string url, Done done) {
        return Send({.url = std::move(url)}, std::move(done));
    }
    static Id Send(HttpRequest request, Done done);
    static void Cancel(Id id);   // `done` is not called any more.

    // Who can read what is sent to an address.
    enum class Way { Open, Sealed, Here };   // Here: it doesn't leave this machine.
    static Way WayTo(const std::string& url);

    static std::string Escape(std::string_view text);   // For a part of an address.

    static inline bool offline = false;   // Every request fails, as without a network.
    // A file of those to trust, where the system has none that the library finds.
    static inline std::string certificates;
};
