#include "server/load/crowd.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <openssl/err.h>
#include <strings.h>
#include <sys/epoll.h>
#include <unistd.h>

#include <charconv>
#include <chrono>
#include <cstring>
#include <stdexcept>

#include "engine/core/to_text.h"

namespace {

// Of a whole answer; none while a part of it is missing.
struct Read {
    int status = 0;
    std::string body;
};
std::optional<Read> ReadAnswer(std::string_view text) {
    const size_t end = text.find("\r\n\r\n");
    if (end == std::string_view::npos) return std::nullopt;
    const auto number = [&](size_t at) {
        size_t value = 0;
        std::from_chars(text.data() + at, text.data() + end, value);
        return value;
    };
    constexpr std::string_view kLength = "\r\ncontent-length: ";
    size_t length = 0;
    for (size_t line = text.find("\r\n"); line < end; line = text.find("\r\n", line + 2))
        if (strncasecmp(text.data() + line, kLength.data(), kLength.size()) == 0)
            length = number(line + kLength.size());
    if (text.size() < end + 4 + length) return std::nullopt;
    return Read{static_cast<int>(number(text.find(' ') + 1)), std::string(text.substr(end + 4))};
}

constexpr std::string_view kFail = "\"fail\":";
constexpr double kLongest = 0.05;   // Seconds that `Run` waits, not to miss its end.

}   // namespace

void Crowd::Notes::Add(const Notes& others) {
    for (const auto& [what, own] : others.times)
        times[what].insert(times[what].end(), own.begin(), own.end());
    for (const auto& [why, count] : others.failures)
        failures[why] += count;
}

std::vector<double> Crowd::Notes::AllTimes() const {
    std::vector<double> all;
    for (const auto& [what, own] : times)
        all.insert(all.end(), own.begin(), own.end());
    return all;
}

Crowd::Crowd(const std::string& server, double secondsToCome)
    : secondsToCome(secondsToCome),
      events_(epoll_create1(EPOLL_CLOEXEC)),
      noted_(Now() + secondsToCome) {
    const size_t start = server.find("//") + 2, colon = server.find(':', start);
    const bool isSealed = server.starts_with("https://");
    if (!isSealed && !server.starts_with("http://"))
        throw std::runtime_error("no address of a server: " + server);
    host_ = server.substr(start, std::min(colon, server.find('/', start)) - start);
    port_ = colon == std::string::npos ? isSealed ? "443" : "80" : server.substr(colon + 1);
    addrinfo* found = nullptr;
    const addrinfo wanted{.ai_socktype = SOCK_STREAM};
    if (const int error = getaddrinfo(host_.c_str(), port_.c_str(), &wanted, &found))
        throw std::runtime_error(host_ + ": " + gai_strerror(error));
    std::memcpy(&address_, found->ai_addr, found->ai_addrlen);
    addressSize_ = found->ai_addrlen;
    freeaddrinfo(found);
    if (!isSealed) return;
    tls_ = SSL_CTX_new(TLS_client_method());
    SSL_CTX_set_default_verify_paths(tls_);   // And what `SSL_CERT_FILE` names.
    SSL_CTX_set_verify(tls_, SSL_VERIFY_PEER, nullptr);
    SSL_CTX_set1_groups_list(tls_, "X25519:P-256");   // As phones begin, whatever is usual here.
}

Crowd::~Crowd() {
    close(events_);
    SSL_CTX_free(tls_);
}

double Crowd::Now() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration<double>(now).count();
}

void Crowd::Note(std::string_view what, double seconds) {
    if (Now() >= noted_) notes.times[what].push_back(seconds);
}

void Crowd::Add(Script script) {
    scripts_.push_back(std::move(script));
    scripts_.back().Begin();
}

void Crowd::Run(std::stop_token end) {
    while (!end.stop_requested()) {
        while (!sleepers_.empty() && sleepers_.begin()->first <= Now())
            sleepers_.extract(sleepers_.begin()).mapped().resume();
        const double next = sleepers_.empty() ? kLongest : sleepers_.begin()->first - Now();
        const int wait = static_cast<int>(std::ceil(std::clamp(next, 0.0, kLongest) * 1000));
        epoll_event events[256];
        const int count = epoll_wait(events_, events, std::size(events), wait);
        for (int i = 0; i < count; ++i)
            Advance(*static_cast<Connection*>(events[i].data.ptr));
        GiveUp(Now() - Notes::kPatience);
    }
    // Who still waits has waited that long, at least.
    for (const auto& [asked, connection] : impatient_)
        Note(connection->what_, Now() - asked);
}

void Crowd::GiveUp(double asked) {
    while (!impatient_.empty() && impatient_.begin()->first < asked) {
        Connection& connection = *impatient_.begin()->second;
        connection.Close();
        Finish(connection, "", "no answer in time");
    }
}

std::string Crowd::Request(std::string_view path, std::string_view token, std::string_view body,
                           size_t missing) const {
    return Join("POST ", path, " HTTP/1.1\r\nHost: ", host_, ':', port_,
                "\r\nAuthorization: Bearer ", token,
                "\r\nContent-Type: application/json\r\nContent-Length: ", body.size() + missing,
                "\r\n\r\n", body);
}

void Crowd::Send(Connection& connection) {
    connection.asked_ = Now();
    if (!connection.what_.empty()) impatient_.emplace(connection.asked_, &connection);
    connection.sent_ = 0;
    connection.received_.clear();
    // The answer is read by `Run` only: who is answered at once would else ask again from in here.
    if (!connection.way_) return Open(connection);
    if (!Write(connection)) Lose(connection);
}

void Crowd::Open(Connection& connection) {
    const int way = socket(address_.ss_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int on = 1;
    setsockopt(way, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    if (auto& to = reinterpret_cast<sockaddr_in&>(address_);
        to.sin_family == AF_INET && ntohl(to.sin_addr.s_addr) >> 24 == 127) {
        sockaddr_in from{.sin_family = AF_INET};
        from.sin_addr.s_addr =
            htonl((127u << 24) + 256 + static_cast<uint32_t>(connection.player_));
        setsockopt(way, IPPROTO_IP, IP_BIND_ADDRESS_NO_PORT, &on, sizeof on);
        bind(way, reinterpret_cast<sockaddr*>(&from), sizeof from);
    }
    connect(way, reinterpret_cast<sockaddr*>(&address_), addressSize_);   // Goes on by itself.
    connection.way_ = BIO_new_socket(way, BIO_CLOSE);
    connection.isFresh_ = true;
    if (tls_) {
        BIO* seal = BIO_new_ssl(tls_, 1);
        SSL* ssl = nullptr;
        BIO_get_ssl(seal, &ssl);
        SSL_set1_host(ssl, host_.c_str());
        SSL_set_tlsext_host_name(ssl, host_.c_str());
        connection.way_ = BIO_push(seal, connection.way_);
    }
    epoll_event event{.events = EPOLLIN | EPOLLOUT | EPOLLRDHUP | EPOLLET, .data = {&connection}};
    epoll_ctl(events_, EPOLL_CTL_ADD, way, &event);
}

bool Crowd::Write(Connection& connection) {
    BIO* way = connection.way_;
    while (connection.waiting_ && connection.sent_ < connection.question_.size()) {
        const std::string_view left =
            std::string_view(connection.question_).substr(connection.sent_);
        const int sent = BIO_write(way, left.data(), static_cast<int>(left.size()));
        if (sent <= 0) return BIO_should_retry(way);
        connection.sent_ += static_cast<size_t>(sent);
    }
    return true;
}

void Crowd::Advance(Connection& connection) {
    BIO* way = connection.way_;
    if (!way) return;
    if (!Write(connection)) return Lose(connection);
    char bytes[65536];
    for (;;) {
        const int count = BIO_read(way, bytes, sizeof bytes);
        if (count <= 0) {
            if (!BIO_should_retry(way)) Lose(connection);
            return;
        }
        if (!connection.waiting_) continue;
        connection.received_.append(bytes, static_cast<size_t>(count));
        auto read = ReadAnswer(connection.received_);
        if (!read) continue;
        connection.isFresh_ = false;
        return Finish(connection, std::move(read->body),
                      read->status == 200 ? "" : Join("status ", read->status));
    }
}

// A server may close a connection just when it is used again.
void Crowd::Lose(Connection& connection) {
    connection.Close();
    if (!connection.waiting_) return;
    if (!connection.isFresh_ && connection.received_.empty()) {
        connection.sent_ = 0;
        return Open(connection);
    }
    const char* why = ERR_reason_error_string(ERR_get_error());   // Such as an unknown certificate.
    Finish(connection, "", why ? why : "the connection ended");
}

void Crowd::Finish(Connection& connection, std::string answer, std::string error) {
    impatient_.erase({connection.asked_, &connection});
    // One answer may hold several. No text of a player can look like this: its quotes are escaped.
    for (size_t at = 0; (at = answer.find(kFail, at)) != std::string::npos;) {
        at += kFail.size();
        if (answer[at] != '0') error = Join("refused: ", answer.substr(at, 60));
    }
    if (error.empty()) {
        if (!connection.what_.empty()) Note(connection.what_, Now() - connection.asked_);
        connection.answer_ = std::move(answer);
    } else {
        const std::string& question = connection.question_;
        ++notes.failures[Join(question.substr(0, question.find(" HTTP")), ": ", error)];
        if (!connection.what_.empty()) Note(connection.what_, Notes::kPatience);
        connection.answer_.clear();
    }
    std::exchange(connection.waiting_, nullptr).resume();
}
