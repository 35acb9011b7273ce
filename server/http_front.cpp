#include "server/http_front.h"

#include <arpa/inet.h>
#include <gnutls/gnutls.h>
#include <microhttpd.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <cstring>

#include "engine/core/log.h"

namespace {

using Clock = std::chrono::steady_clock;
using std::chrono::seconds;

constexpr size_t kMemory = 2560;   // Bytes for the headers of each connection: thousands wait.
// Bytes of all requests and answers that are here, and of one network's while all are free.
constexpr size_t kMostHeld = 100'000'000, kHeldOfNetwork = 25'000'000;
// What each may have, however little is free: the largest save, and what a household needs.
constexpr size_t kFewBytes = 1'000'000, kFewConnections = 5;
constexpr size_t kMostRefused = 2'500'000;   // Bytes of a request that is too long.
constexpr unsigned int kIdle = 60;           // Seconds that a quiet connection is kept.
constexpr seconds kSlowest{120};             // For a request to come, or an answer to go.
constexpr seconds kLastAnswers{10};          // To go out at the end.
constexpr seconds kRefusal{1};               // Until one who asks too often hears so.
constexpr std::chrono::milliseconds kBetweenLooks{250};
// Bytes that the system keeps for each connection: what wasn't sent yet, and what wasn't read. By
// itself it keeps 300 KB for everybody who takes no answer.
constexpr int kUnsent = 16'000, kUnread = 32'000;
constexpr const char* kSeals = "NORMAL:-VERS-ALL:+VERS-TLS1.3:+VERS-TLS1.2";

// Of what all share, one network may have less the less is free. With the square of that: twelve
// that take all they can leave a quarter to others. With a half of it they would leave nothing.
size_t ShareOfOne(size_t mostOfOne, size_t few, size_t taken, size_t most) {
    const double free = 1 - static_cast<double>(std::min(taken, most)) / static_cast<double>(most);
    return std::max(few, static_cast<size_t>(static_cast<double>(mostOfOne) * free * free));
}

}   // namespace

// While the server works on it, the library leaves it alone.
struct HttpFront::Reply::Exchange {
    MHD_Connection* const connection;
    Connection& place;
    const Service* const service;
    Request request = {};
    Answer answer = {};   // Its status may refuse the request while the body still comes.
    size_t bytes = 0;     // Of the body.
    bool isServed = false;
    bool isRefused = false;   // And has waited for it.
};

struct HttpFront::Reply::Ticket {
    explicit Ticket(Exchange& exchange) : open(&exchange) {}
    ~Ticket() { Give({503, ""}); }

    void Give(Answer answer) {
        Exchange* const exchange = open.exchange(nullptr);
        if (!exchange) return;
        exchange->answer = std::move(answer);
        MHD_resume_connection(exchange->connection);   // It may be gone before this returns.
    }

    std::atomic<Exchange*> open;
};

HttpFront::Reply::Reply(Exchange& exchange) : ticket_(std::make_shared<Ticket>(exchange)) {}

void HttpFront::Reply::operator()(Answer answer) const {
    ticket_->Give(std::move(answer));
}

struct HttpFront::Connection {
    HttpFront& front;
    const int socket;
    const Who who;
    Network& network;
    const bool isSealed;
    std::atomic<size_t> held = 0;         // Bytes of its request and answer.
    std::atomic<bool> isUnheld = false;   // There was no room for them.
    // When the other side's turn began, to say or to take something; 0 while the server works.
    std::atomic<Clock::rep> theirTurn = Clock::now().time_since_epoch().count();

    void Turn(bool isTheirs) { theirTurn = isTheirs ? Clock::now().time_since_epoch().count() : 0; }
};

bool HttpFront::Reply::Hold(size_t more) const {
    Exchange* const exchange = ticket_->open;
    return exchange && exchange->place.front.Hold(exchange->place, more);
}

struct HttpFront::Callbacks {
    static MHD_Result Accept(void* context, const sockaddr* address, socklen_t) {
        auto& front = *static_cast<HttpFront*>(context);
        const Who who = NetworkOf(address);
        const std::lock_guard lock(front.mutex_);
        const auto known = front.networks_.find(who.Widest());
        const size_t own = known == front.networks_.end() ? 0 : known->second.connections.size();
        const bool hasRoom =
            front.connections_.size() < front.mostConnections_ && own < front.ConnectionsOfOne();
        if (hasRoom && front.gate_.connects(who)) return MHD_YES;
        ++front.refused_;
        return MHD_NO;
    }

    static void Connect(void* context, MHD_Connection* connection, void** own,
                        MHD_ConnectionNotificationCode code) {
        auto& front = *static_cast<HttpFront*>(context);
        const auto ask = [&](MHD_ConnectionInfoType what) {
            return MHD_get_connection_info(connection, what);
        };
        const std::lock_guard lock(front.mutex_);
        if (code == MHD_CONNECTION_NOTIFY_STARTED) {
            const Who who = NetworkOf(ask(MHD_CONNECTION_INFO_CLIENT_ADDRESS)->client_addr);
            const int socket = ask(MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd;
            const auto* seal = ask(MHD_CONNECTION_INFO_GNUTLS_SESSION);
            auto* made =
                new Connection{front, socket, who, front.networks_[who.Widest()], seal != nullptr};
            if (seal) {
                const auto session = static_cast<gnutls_session_t>(seal->tls_session);
                gnutls_transport_set_ptr2(session, made, reinterpret_cast<void*>(intptr_t{socket}));
                gnutls_transport_set_pull_function(session, ReadSealed);
            }
            *own = made;
            front.connections_.insert(made);
            made->network.connections.insert(made);
        } else {
            auto* ended = static_cast<Connection*>(*own);
            front.Release(*ended);
            front.connections_.erase(ended);
            ended->network.connections.erase(ended);
            if (ended->network.connections.empty()) front.networks_.erase(ended->who.Widest());
            delete ended;
        }
    }

    // Comes for the headers, for each piece of the body, and for the answer.
    static MHD_Result Serve(void* context, MHD_Connection* connection, const char* url,
                            const char* method, const char*, const char* piece, size_t* size,
                            void** own) {
        auto& front = *static_cast<HttpFront*>(context);
        if (!*own) {
            *own = Begin(front, connection, url, method);
            return MHD_YES;
        }
        auto& exchange = *static_cast<Exchange*>(*own);
        if (*size > 0) {
            const std::string_view taken(piece, std::exchange(*size, 0));
            return Take(front, exchange, taken);
        }
        if (exchange.answer.status == 429 && !std::exchange(exchange.isRefused, true)) {
            front.Release(exchange.place);   // Nothing is kept meanwhile.
            MHD_suspend_connection(connection);
            front.ResumeLater(connection);
            return MHD_YES;
        }
        if (exchange.isServed || exchange.answer.status != 200) return Send(front, exchange);
        if (!front.Enter()) {
            exchange.answer.status = 503;
            return Send(front, exchange);
        }
        exchange.isServed = true;
        exchange.place.Turn(false);
        MHD_suspend_connection(connection);
        exchange.service->serve(std::move(exchange.request), Reply(exchange));
        return MHD_YES;
    }

    static void Finish(void* context, MHD_Connection*, void** own, MHD_RequestTerminationCode) {
        const std::unique_ptr<Exchange> exchange(static_cast<Exchange*>(*own));
        if (!exchange) return;
        exchange->place.Turn(true);
        auto& front = *static_cast<HttpFront*>(context);
        front.Release(exchange->place);
        exchange->place.isUnheld = false;
        if (!exchange->isServed) return;
        const std::lock_guard lock(front.mutex_);
        if (--front.served_ == 0) front.changed_.notify_all();
    }

    static void Note(void* context, const char* format, va_list values) {
        char line[200];
        vsnprintf(line, sizeof line, format, values);
        auto& front = *static_cast<HttpFront*>(context);
        const std::lock_guard lock(front.mutex_);
        if (front.error_.empty()) front.error_ = std::string(line, strcspn(line, "\r\n"));
    }

private:
    // What comes is counted here, before the library for seals keeps it: of a greeting that doesn't
    // end that would be 16 MB.
    static ssize_t ReadSealed(gnutls_transport_ptr_t own, void* bytes, size_t most) {
        auto& connection = *static_cast<Connection*>(own);
        const ssize_t count = recv(connection.socket, bytes, most, 0);
        if (count <= 0 || connection.front.Hold(connection, static_cast<size_t>(count)))
            return count;
        errno = ECONNRESET;
        return -1;
    }

    static Exchange* Begin(HttpFront& front, MHD_Connection* connection, const char* url,
                           std::string_view method) {
        void* own =
            MHD_get_connection_info(connection, MHD_CONNECTION_INFO_SOCKET_CONTEXT)->socket_context;
        const auto service = std::ranges::find(front.services_, url, &Service::path);
        const bool isKnown = service != front.services_.end();
        auto* exchange =
            new Exchange{connection, *static_cast<Connection*>(own), isKnown ? &*service : nullptr};
        constexpr std::string_view kBearer = "Bearer ";
        const char* proof =
            MHD_lookup_connection_value(connection, MHD_HEADER_KIND, MHD_HTTP_HEADER_AUTHORIZATION);
        Who& who = exchange->request.who = exchange->place.who;
        if (proof && std::string_view(proof).starts_with(kBearer))
            who.game = proof + kBearer.size();
        const char* length = MHD_lookup_connection_value(connection, MHD_HEADER_KIND,
                                                         MHD_HTTP_HEADER_CONTENT_LENGTH);
        // Whatever it says, no more is taken; else one number would use up all of a network's.
        const size_t bytes = length ? std::strtoull(length, nullptr, 10) : 0;
        exchange->request.admitted = std::min(bytes, kMostRefused);
        const int admitted = front.gate_.admits(who, exchange->request.admitted);
        exchange->answer.status = admitted == 429    ? 429
                                  : !isKnown         ? 404
                                  : method != "POST" ? 405
                                                     : admitted;
        return exchange;
    }

    // What is refused is read, too, as far as any game goes: who still sends would miss the answer.
    static MHD_Result Take(HttpFront& front, Exchange& exchange, std::string_view piece) {
        exchange.bytes += piece.size();
        if (size_t& admitted = exchange.request.admitted; exchange.bytes > admitted) {
            // A body in pieces, which tells no length.
            front.gate_.takes(exchange.request.who, exchange.bytes - admitted);
            admitted = exchange.bytes;
        }
        int& status = exchange.answer.status;
        if (status == 200 && exchange.bytes > exchange.service->mostBytes) status = 413;
        if (status == 200 && !exchange.place.isSealed && !front.Hold(exchange.place, piece.size()))
            status = 503;
        if (status == 200) {
            exchange.request.body += piece;
            return MHD_YES;
        }
        exchange.request.body = {};
        front.Release(exchange.place);
        return exchange.bytes < kMostRefused ? MHD_YES : MHD_NO;
    }

    static MHD_Result Send(HttpFront& front, Exchange& exchange) {
        exchange.place.Turn(true);
        bool isLast = false;
        {
            const std::lock_guard lock(front.mutex_);
            // Who came first gives back what is no longer theirs, but for a few: or the last one
            // would come and go all the time.
            isLast = front.isEnding_ || exchange.place.network.connections.size() >
                                            front.ConnectionsOfOne() + kFewConnections;
        }
        front.Release(exchange.place);   // The question has been read.
        // Who asks for much and takes little of it would else fill the memory.
        if (!front.Hold(exchange.place, exchange.answer.body.size())) exchange.answer = {503, ""};
        auto* body = new std::string(std::move(exchange.answer.body));
        MHD_Response* response = MHD_create_response_from_buffer_with_free_callback_cls(
            body->size(), body->data(), [](void* text) { delete static_cast<std::string*>(text); },
            body);
        MHD_add_response_header(response, MHD_HTTP_HEADER_CONTENT_TYPE, "application/json");
        if (isLast) MHD_add_response_header(response, MHD_HTTP_HEADER_CONNECTION, "close");
        const MHD_Result isQueued = MHD_queue_response(
            exchange.connection, static_cast<unsigned int>(exchange.answer.status), response);
        MHD_destroy_response(response);
        return isQueued;
    }
};

// A household may have 256 of the smallest IPv6 networks, and who rents a machine many households'.
Who HttpFront::NetworkOf(const sockaddr* address) {
    char text[INET6_ADDRSTRLEN] = "";
    if (address->sa_family == AF_INET) {
        inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(address)->sin_addr, text,
                  sizeof text);
        return {.network = text};
    }
    in6_addr there = reinterpret_cast<const sockaddr_in6*>(address)->sin6_addr;
    if (IN6_IS_ADDR_V4MAPPED(&there)) {
        inet_ntop(AF_INET, there.s6_addr + 12, text, sizeof text);
        return {.network = text};
    }
    const auto firstBytes = [&](size_t count) {
        std::memset(there.s6_addr + count, 0, sizeof there.s6_addr - count);
        inet_ntop(AF_INET6, &there, text, sizeof text);
        return Join(text, '/', 8 * count);
    };
    std::string network = firstBytes(7);
    return {.network = std::move(network), .around = firstBytes(6)};
}

std::string HttpFront::Begin(const Place& place) {
    const int listening = Listen(place);
    if (listening < 0) return error_;
    mostConnections_ = static_cast<size_t>(place.connections);
    connectionsOfNetwork_ = static_cast<size_t>(place.connectionsOfNetwork);
    unsigned int flags =
        MHD_USE_EPOLL_INTERNAL_THREAD | MHD_ALLOW_SUSPEND_RESUME | MHD_USE_ERROR_LOG;
    std::vector<MHD_OptionItem> seal;
    if (!place.certificate.empty()) {
        flags |= MHD_USE_TLS;
        seal = {{MHD_OPTION_HTTPS_MEM_CERT, 0, const_cast<char*>(place.certificate.c_str())},
                {MHD_OPTION_HTTPS_MEM_KEY, 0, const_cast<char*>(place.key.c_str())},
                {MHD_OPTION_HTTPS_PRIORITIES, 0, const_cast<char*>(kSeals)},
                {MHD_OPTION_TLS_NO_ALPN, 1, nullptr}};
    }
    seal.push_back({MHD_OPTION_END, 0, nullptr});
    daemon_ = MHD_start_daemon(
        flags, 0, Callbacks::Accept, this, Callbacks::Serve, this, MHD_OPTION_EXTERNAL_LOGGER,
        Callbacks::Note, this, MHD_OPTION_LISTEN_SOCKET, listening, MHD_OPTION_THREAD_POOL_SIZE,
        std::max(2u, std::thread::hardware_concurrency()), MHD_OPTION_CONNECTION_LIMIT,
        static_cast<unsigned int>(place.connections), MHD_OPTION_CONNECTION_TIMEOUT, kIdle,
        MHD_OPTION_CONNECTION_MEMORY_LIMIT, kMemory, MHD_OPTION_NOTIFY_CONNECTION,
        Callbacks::Connect, this, MHD_OPTION_NOTIFY_COMPLETED, Callbacks::Finish, this,
        MHD_OPTION_ARRAY, seal.data(), MHD_OPTION_END);
    if (!daemon_) {
        close(listening);
        return Join("the connections can't be served: ", error_);
    }
    watcher_ = std::thread([this] { Watch(); });
    return "";
}

void HttpFront::End() {
    if (!daemon_) return;
    close(MHD_quiesce_daemon(daemon_));
    {
        std::unique_lock lock(mutex_);
        isEnding_ = true;
        changed_.notify_all();
        changed_.wait_for(lock, kLastAnswers, [this] { return served_ == 0; });
    }
    watcher_.join();
    MHD_stop_daemon(std::exchange(daemon_, nullptr));
}

int HttpFront::Listen(const Place& place) {
    addrinfo* found = nullptr;
    const addrinfo wanted{.ai_flags = AI_PASSIVE | AI_NUMERICHOST, .ai_socktype = SOCK_STREAM};
    if (getaddrinfo(place.address.c_str(), Join(place.port).c_str(), &wanted, &found) != 0) {
        error_ = Join("no address of this machine: ", place.address);
        return -1;
    }
    const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> address(found, freeaddrinfo);
    const int listening = socket(address->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int on = 1, off = 0;
    setsockopt(listening, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    // Each connection inherits them.
    setsockopt(listening, IPPROTO_TCP, TCP_NOTSENT_LOWAT, &kUnsent, sizeof kUnsent);
    setsockopt(listening, SOL_SOCKET, SO_RCVBUF, &kUnread, sizeof kUnread);
    if (address->ai_family == AF_INET6)   // "::" means IPv4 as well.
        setsockopt(listening, IPPROTO_IPV6, IPV6_V6ONLY, &off, sizeof off);
    sockaddr_storage own{};
    socklen_t size = sizeof own;
    if (bind(listening, address->ai_addr, address->ai_addrlen) != 0 ||
        listen(listening, SOMAXCONN) != 0 ||
        getsockname(listening, reinterpret_cast<sockaddr*>(&own), &size) != 0) {
        error_ = Join("can't listen at ", place.address, ", port ", place.port, ": ",
                      std::strerror(errno));
        close(listening);
        return -1;
    }
    // The port stands at the same place for both kinds of addresses.
    port_ = ntohs(reinterpret_cast<sockaddr_in&>(own).sin_port);
    return listening;
}

size_t HttpFront::ConnectionsOfOne() const {
    const size_t few = std::min(kFewConnections, connectionsOfNetwork_);
    return ShareOfOne(connectionsOfNetwork_, few, connections_.size(), mostConnections_);
}

bool HttpFront::Enter() {
    const std::lock_guard lock(mutex_);
    served_ += !isEnding_;
    return !isEnding_;
}

bool HttpFront::Hold(Connection& connection, size_t more) {
    connection.held += more;
    held_ += more;
    connection.network.held += more;
    const auto hasItsShare = [&] {
        return connection.network.held <= ShareOfOne(kHeldOfNetwork, kFewBytes, held_, kMostHeld);
    };
    if (held_ <= kMostHeld && hasItsShare()) return true;
    // Those go first who send slowly, or take their answers slowly: of its own network, or of the
    // one that has most when there is no room for anybody.
    const std::lock_guard lock(mutex_);
    for (bool isFair = false; !(isFair = hasItsShare()) || held_ > kMostHeld;) {
        Connection* largest = nullptr;
        const auto size = [](const Connection& one) {
            return std::pair(one.network.held.load(), one.held.load());
        };
        for (Connection* other : isFair ? connections_ : connection.network.connections) {
            const bool isSlow = other->theirTurn != 0 && other->held > 0;
            if (isSlow && (!largest || size(*other) > size(*largest))) largest = other;
        }
        if (!largest || size(*largest) <= size(connection)) {
            CountUnheld(connection);
            return false;
        }
        CountUnheld(*largest);
        Release(*largest);
        shutdown(largest->socket, SHUT_RDWR);
    }
    return true;
}

void HttpFront::Release(Connection& connection) {
    const size_t held = connection.held.exchange(0);
    held_ -= held;
    connection.network.held -= held;
}

// Once for each request, however much of it still comes.
void HttpFront::CountUnheld(Connection& connection) {
    if (!connection.isUnheld.exchange(true)) ++unheld_;
}

void HttpFront::ResumeLater(MHD_Connection* connection) {
    {
        const std::lock_guard lock(mutex_);
        if (!isEnding_) {
            refusals_.emplace_back(Clock::now() + kRefusal, connection);
            return;
        }
    }
    MHD_resume_connection(connection);
}

void HttpFront::Watch() {
    std::unique_lock lock(mutex_);
    for (bool isEnding = false; !isEnding;) {
        isEnding = changed_.wait_for(lock, kBetweenLooks, [this] { return isEnding_; });
        CutSlowOnes();
        std::vector<MHD_Connection*> refused;
        while (!refusals_.empty() && (isEnding || refusals_.front().first <= Clock::now())) {
            refused.push_back(refusals_.front().second);
            refusals_.pop_front();
        }
        lock.unlock();   // The library has locks of its own.
        for (MHD_Connection* connection : refused)
            MHD_resume_connection(connection);
        lock.lock();
    }
}

// Who sends a byte now and then never counts as idle.
void HttpFront::CutSlowOnes() {
    const Clock::rep latest = (Clock::now() - kSlowest).time_since_epoch().count();
    for (const Connection* connection : connections_) {
        const Clock::rep since = connection->theirTurn;
        if (since != 0 && since < latest) shutdown(connection->socket, SHUT_RDWR);
    }
}
