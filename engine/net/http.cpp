/*
 * Sends HTTP requests through libcurl on one background thread and brings the answers back to the
 * main thread. Http::Send stores the handler in `waiting` and hands a Transfer to the Network,
 * whose loop takes in news, lets curl work, finishes what is done and sleeps until something
 * happens. The answer goes back by Worker::Post, which looks up the handler by its id. Only the
 * queues and the ending flag are shared between the threads, under the mutex; `waiting` has no
 * lock and belongs to the main thread.
 */
#include "engine/net/http.h"

#include <arpa/inet.h>
#include <curl/curl.h>

#include <csignal>
#include <mutex>
#include <thread>

#include "engine/core/worker.h"

namespace {

constexpr Log kLog{"Http"};

// Handlers stay on the main thread, so that what they hold is also let go there.
std::unordered_map<Http::Id, Http::Done> waiting;
// Raised before use, so the first request is 1 and 0 stands for none.
Http::Id lastId = 0;

void Answer(Http::Id id, HttpAnswer answer) {
    Worker::Post([id, answer = std::move(answer)] {
        // Taken out before it is called, so the handler may send or cancel requests itself without
        // upsetting the map. After a Cancel nothing is found and the answer is dropped.
        auto found = waiting.extract(id);
        if (!found.empty() && found.mapped()) found.mapped()(answer);
    });
}

struct Transfer {
    Http::Id id = 0;
    HttpRequest request;
    HttpAnswer answer;
    CURL* handle = nullptr;
    curl_slist* headers = nullptr;
    char reason[CURL_ERROR_SIZE] = "";

    ~Transfer() {
        // The handle goes first, since it still refers to the header list. It must have left the
        // multi handle by then, which Drop sees to.
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }
};

size_t Receive(char* bytes, size_t, size_t count, void* context) {
    auto& transfer = *static_cast<Transfer*>(context);
    // Returning less than was offered makes curl stop with CURLE_WRITE_ERROR, which Finish reports
    // as too large. With a limit of 100 and 90 bytes held, 10 more fit and 11 don't. The bytes are
    // counted after unpacking.
    if (transfer.answer.body.size() + count > transfer.request.sizeLimit) return 0;
    transfer.answer.body.append(bytes, count);
    return count;
}

// The thread that talks to the network. It ends with the program, before the libraries that it
// uses: they are started first.
class Network {
public:
    Network() {
        // Writing to a connection that the other side has closed fails, instead of ending the game.
        std::signal(SIGPIPE, SIG_IGN);
        curl_global_init(CURL_GLOBAL_ALL);
        multi_ = curl_multi_init();
        // Last, because Loop uses the multi handle at once.
        thread_ = std::thread([this] { Loop(); });
    }

    ~Network() {
        Tell([this] { ending_ = true; });
        // The loop drops its transfers before it returns; only then may the multi handle be
        // cleaned up.
        thread_.join();
        curl_multi_cleanup(multi_);
    }

    void Start(std::unique_ptr<Transfer> transfer) {
        // Matched by Worker::End in Drop. It comes before the hand-over, as the thread could
        // otherwise finish first.
        Worker::Begin();
        Tell([&] { incoming_.push_back(std::move(transfer)); });
    }

    void Cancel(Http::Id id) {
        Tell([&] { cancelled_.push_back(id); });
    }

private:
    template <class Change>
    void Tell(Change change) {
        {
            std::lock_guard lock(mutex_);
            change();
        }
        // One of the few curl calls allowed from another thread. If the loop isn't waiting just
        // now, its next wait returns at once, so no news is lost.
        curl_multi_wakeup(multi_);
    }

    void Loop() {
        while (TakeNews()) {
            int running = 0;
            curl_multi_perform(multi_, &running);
            int left = 0;
            while (CURLMsg* message = curl_multi_info_read(multi_, &left)) {
                if (message->msg == CURLMSG_DONE) {
                    // Finish removes the handle, and `message` is no longer valid afterwards;
                    // nothing may read it after this call.
                    Finish(message->easy_handle, message->data.result);
                }
            }
            constexpr int kLongestWait = 60'000;   // Milliseconds; a wake-up ends it.
            curl_multi_poll(multi_, nullptr, 0, kLongestWait, nullptr);
        }
        // What is still running when the program ends is dropped without an answer.
        while (!running_.empty())
            Drop(running_.begin());
    }

    bool TakeNews() {
        std::vector<std::unique_ptr<Transfer>> incoming;
        std::vector<Http::Id> cancelled;
        {
            std::lock_guard lock(mutex_);
            if (ending_) return false;
            // Swapped out, so that the lock isn't held while curl is set up.
            incoming.swap(incoming_);
            cancelled.swap(cancelled_);
        }
        for (auto& transfer : incoming) {
            Prepare(*transfer);
            curl_multi_add_handle(multi_, transfer->handle);
            // Only the pointer moves. The Transfer keeps its address, which matters because curl
            // holds pointers into it.
            running_[transfer->handle] = std::move(transfer);
        }
        // After the arrivals, so that a request sent and cancelled within one round is found. An
        // id that has already finished matches nothing.
        for (Http::Id id : cancelled) {
            auto found =
                std::ranges::find(running_, id, [](auto& entry) { return entry.second->id; });
            if (found != running_.end()) Drop(found);
        }
        return true;
    }

    static void Prepare(Transfer& transfer) {
        const HttpRequest& request = transfer.request;
        CURL* handle = transfer.handle = curl_easy_init();
        curl_easy_setopt(handle, CURLOPT_URL, request.url.c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        // What was asked for under a seal isn't sent on openly.
        const Http::Way way = Http::WayTo(request.url);
        curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR,
                         way == Http::Way::Sealed ? "https" : "http,https");
        // An empty name also overrules a proxy set in the environment, for which `localhost` would
        // be a different machine.
        if (way == Http::Way::Here) curl_easy_setopt(handle, CURLOPT_PROXY, "");
        curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, request.isRedirected ? 1L : 0L);
        curl_easy_setopt(handle, CURLOPT_FRESH_CONNECT, request.isOnce ? 1L : 0L);
        curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
        curl_easy_setopt(handle, CURLOPT_SSL_VERIFYPEER, 1L);
        curl_easy_setopt(handle, CURLOPT_SSL_VERIFYHOST, 2L);
        if (!Http::certificates.empty())
            curl_easy_setopt(handle, CURLOPT_CAINFO, Http::certificates.c_str());
        curl_easy_setopt(handle, CURLOPT_USERAGENT, "Trelvan/" TRELVAN_VERSION);
        curl_easy_setopt(handle, CURLOPT_ACCEPT_ENCODING, "");   // All that the library knows.
        // Keeps curl from using signals for its timeouts, which doesn't go together with threads.
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);   // Dropped, it waits for no name server.
        // For curl 0 means no limit at all, so a timeout that rounds down to 0, such as 0.0004
        // seconds, becomes 1 millisecond.
        curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS,
                         std::max(1L, static_cast<long>(request.timeout * 1000)));
        curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, transfer.reason);
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, Receive);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, &transfer);
        for (const std::string& header : request.headers) {
            transfer.headers = curl_slist_append(transfer.headers, header.c_str());
        }
        if (request.body) {
            transfer.headers = curl_slist_append(transfer.headers, "Expect:");   // Saves a round.
            // The size is given explicitly, so the body may contain zero bytes. Curl doesn't copy
            // the body; it has to stay in the Transfer until Drop.
            curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE,
                             static_cast<curl_off_t>(request.body->size()));
            curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.body->data());
        }
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, transfer.headers);
    }

    void Finish(CURL* handle, CURLcode result) {
        auto found = running_.find(handle);
        Transfer& transfer = *found->second;
        HttpAnswer& answer = transfer.answer;
        long status = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        // For curl a 404 is a success: status and body are kept and only `error` is set. When the
        // transfer itself fails, the status stays 0.
        if (result == CURLE_OK) {
            answer.status = static_cast<int>(status);
            if (status < 200 || status > 299) answer.error = Join("HTTP status ", status);
        } else {
            answer.body.clear();   // Half an answer is none.
            // The buffer has the more exact reason, but curl doesn't fill it for every failure;
            // then the general text for the code serves.
            answer.error = result == CURLE_WRITE_ERROR ? "the answer is too large"
                           : transfer.reason[0]        ? transfer.reason
                                                       : curl_easy_strerror(result);
        }
        if (!answer.Ok()) {
            // Without what follows the address: keys are sent there.
            std::string_view url = transfer.request.url;
            kLog.Warn(url.substr(0, url.find('?')), ": ", answer.error);
        }
        // `answer` is moved from here on, and `transfer` is gone after Drop, so the logging has to
        // come first.
        Answer(transfer.id, std::move(answer));
        Drop(found);
    }

    using Running = std::unordered_map<CURL*, std::unique_ptr<Transfer>>;
    void Drop(Running::iterator entry) {
        // Before the erase, which destroys the Transfer and with it the handle.
        curl_multi_remove_handle(multi_, entry->first);
        running_.erase(entry);
        Worker::End();
    }

    CURLM* multi_ = nullptr;
    Running running_;   // Of the thread alone, like all that the library holds.

    // Guards the three fields that follow.
    std::mutex mutex_;
    std::vector<std::unique_ptr<Transfer>> incoming_;
    std::vector<Http::Id> cancelled_;
    bool ending_ = false;

    std::thread thread_;
};

Network& TheNetwork() {
    // Made on first use, so a game that stays offline starts no thread.
    static Network network;
    return network;
}

}   // namespace

Http::Id Http::Send(HttpRequest request, Done done) {
    Id id = ++lastId;
    // Before the transfer leaves, so that the answer finds its handler.
    waiting.emplace(id, std::move(done));
    if (offline) {
        // Posted like any other answer, so the caller has the id before the handler runs.
        Answer(id, {.error = "no network"});
        return id;
    }
    auto transfer = std::make_unique<Transfer>();
    transfer->id = id;
    transfer->request = std::move(request);
    TheNetwork().Start(std::move(transfer));
    return id;
}

void Http::Cancel(Id id) {
    // Erasing the handler is what silences it, even if the answer is already on its way. The
    // network is told only to save the work; cancelling again does nothing.
    if (waiting.erase(id) > 0 && !offline) TheNetwork().Cancel(id);
}

Http::Way Http::WayTo(const std::string& url) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> parts(curl_url(), curl_url_cleanup);
    const auto part = [&parts](CURLUPart which) {
        char* text = nullptr;
        // On failure `text` stays null and the part counts as empty.
        curl_url_get(parts.get(), which, &text, 0);
        const std::string copy = text ? text : "";
        curl_free(text);
        return copy;
    };
    // An address that can't be parsed gets the most cautious verdict.
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK) return Way::Open;
    const std::string scheme = part(CURLUPART_SCHEME), host = part(CURLUPART_HOST);
    if (scheme == "https") return Way::Sealed;
    in_addr address{};
    const bool isLoop = host == "localhost" || host == "[::1]" ||
                        (inet_pton(AF_INET, host.c_str(), &address) == 1 &&
                         ntohl(address.s_addr) >> 24 == IN_LOOPBACKNET);
    return scheme == "http" && isLoop ? Way::Here : Way::Open;
}

std::string Http::Escape(std::string_view text) {
    if (text.empty()) return {};   // The library would look for the text's end itself.
    // "a b&c" becomes "a%20b%26c". The result belongs to curl and is copied before it is freed; a
    // failure gives an empty string.
    char* escaped = curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()));
    std::string result = escaped ? escaped : "";
    curl_free(escaped);
    return result;
}
