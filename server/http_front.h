#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "server/allowance.h"

struct MHD_Connection;
struct MHD_Daemon;
struct sockaddr;

// Answers HTTP requests, sealed when it has a certificate. It knows nothing of what they are about.
class HttpFront {
public:
    struct Request {
        Who who;   // The game by its token, of "Authorization: Bearer".
        std::string body;
        size_t admitted = 0;   // Bytes of it that the gate has heard of.
    };
    struct Answer {
        int status = 200;
        std::string body;   // JSON.
    };

    // Takes the answer to one request: once, at once or later, from any thread. When all copies go
    // without one, the answer is that the server can't serve it now.
    class Reply {
    public:
        void operator()(Answer answer) const;
        // Before the answer is given: whether there is room for so many more bytes, which the
        // request keeps until then. They count for its network.
        bool Hold(size_t more) const;

    private:
        friend class HttpFront;
        struct Exchange;
        struct Ticket;
        explicit Reply(Exchange& exchange);

        std::shared_ptr<Ticket> ticket_;
    };

    struct Service {
        std::string path;   // "/world"
        size_t mostBytes = 0;
        std::function<void(Request, Reply)> serve;
    };
    struct Gate {
        std::function<bool(const Who&)> connects;   // Whether that network may, once more.
        // Before so many bytes of a body come: 200, or the status that refuses them. 429 takes a
        // second: who asks again at once would else be heard all the time.
        std::function<int(const Who&, size_t bytes)> admits;
        std::function<void(const Who&, size_t bytes)> takes;   // More than it was told of.
    };
    struct Place {
        std::string address;            // "127.0.0.1", "::"
        int port = 0;                   // 0: any that is free.
        std::string certificate, key;   // PEM texts. Without them the connections are open.
        int connections = 0;            // At most,
        int connectionsOfNetwork = 0;   // and of one network.
    };

    HttpFront(std::vector<Service> services, Gate gate)
        : services_(std::move(services)), gate_(std::move(gate)) {}
    ~HttpFront() { End(); }

    static Who NetworkOf(const sockaddr* address);
    std::string Begin(const Place& place);   // Why it can't; "" when it does.
    int Port() const { return port_; }
    int Refused() { return refused_.exchange(0); }   // Connections since this was last asked,
    int Unheld() { return unheld_.exchange(0); }     // and requests for which there was no memory.
    // Sends the answers that are given by now or soon.
    void End();

private:
    using Exchange = Reply::Exchange;
    struct Connection;
    struct Network {
        std::unordered_set<Connection*> connections = {};
        std::atomic<size_t> held = 0;   // Bytes of its requests and answers.
    };
    struct Callbacks;   // For the library.

    int Listen(const Place& place);    // -1, and `error_`, when it can't.
    size_t ConnectionsOfOne() const;   // That a network may have now.
    bool Enter();                      // False at the end: no more requests are served.
    // Whether there is room for so many more bytes of a request or an answer.
    bool Hold(Connection& connection, size_t more);
    void Release(Connection& connection);
    void CountUnheld(Connection& connection);
    void Watch();
    void CutSlowOnes();
    void ResumeLater(MHD_Connection* connection);

    const std::vector<Service> services_;
    const Gate gate_;
    MHD_Daemon* daemon_ = nullptr;
    int port_ = 0;
    size_t mostConnections_ = 0, connectionsOfNetwork_ = 0;
    std::atomic<size_t> held_ = 0;   // Bytes of requests and answers.
    std::atomic<int> refused_ = 0, unheld_ = 0;

    std::mutex mutex_;
    std::condition_variable changed_;
    std::string error_;   // The first one.
    std::unordered_set<Connection*> connections_;
    std::unordered_map<std::string, Network> networks_;   // Those with connections.
    std::deque<std::pair<std::chrono::steady_clock::time_point, MHD_Connection*>> refusals_;
    int served_ = 0;   // Requests whose answers aren't out yet.
    bool isEnding_ = false;
    std::thread watcher_;
};
