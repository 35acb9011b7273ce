/*
 * Runs a small HTTP server inside the test process. One thread accepts connections and starts a
 * further thread for each, which reads a request until it is complete, counts it, and sends back
 * what the handler returns. With tls set, a connection gets a handshake with a self-signed
 * certificate and is then closed, without reaching the handler. The destructor stops the accepting
 * first and then waits for the connections.
 */
#pragma once

#include <arpa/inet.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <thread>
#include <vector>

#include "engine/core/to_text.h"

// Answers HTTP requests on this machine: one connection after the other, each on its own thread.
class LoopbackServer {
public:
    // Gets the whole request and returns the whole answer. The connection ends with it, unless it
    // says "Connection: keep-alive".
    using Handler = std::function<std::string(const std::string& request)>;

    explicit LoopbackServer(Handler handler, bool tls = false);
    ~LoopbackServer();

    std::string Url(const std::string& path) const;
    // Counts requests that were read in full. The count goes up before the handler runs, so
    // whoever has an answer finds its request included.
    int Requests() const { return requests_; }

    static std::string Answer(const std::string& status, const std::string& body,
                              const std::string& headers = {});

private:
    void Serve(int connection);

    // Runs on the connection threads, so anything it shares with the test or with parallel
    // connections has to allow for that.
    Handler handler_;
    bool tls_;
    int socket_;
    int port_ = 0;
    std::atomic<int> requests_ = 0;
    std::thread thread_;
    // Filled by the accepting thread alone. The destructor reads it after joining that thread,
    // which is why it needs no lock.
    std::vector<std::thread> connections_;
};

namespace loopback {

// A certificate that nobody has signed but itself.
inline SSL_CTX* SelfSigned() {
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    X509_gmtime_adj(X509_getm_notBefore(certificate), 0);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_set_pubkey(certificate, key);
    X509_NAME* name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1, 0);
    // Issuer and subject are the same, and the key signs its own certificate. The names, dates and
    // key must be set before signing, since the signature covers them.
    X509_set_issuer_name(certificate, name);
    X509_sign(certificate, key, EVP_sha256());
    SSL_CTX* context = SSL_CTX_new(TLS_server_method());
    SSL_CTX_use_certificate(context, certificate);
    SSL_CTX_use_PrivateKey(context, key);
    // The context holds its own references to both, so these can go. The caller owns the context.
    X509_free(certificate);
    EVP_PKEY_free(key);
    return context;
}

inline void WriteCertificate(SSL_CTX* context, const std::filesystem::path& file) {
    const std::unique_ptr<BIO, decltype(&BIO_free)> out(BIO_new_file(file.c_str(), "w"), BIO_free);
    PEM_write_bio_X509(out.get(), SSL_CTX_get0_certificate(context));
}
inline void WriteKey(SSL_CTX* context, const std::filesystem::path& file) {
    const std::unique_ptr<BIO, decltype(&BIO_free)> out(BIO_new_file(file.c_str(), "w"), BIO_free);
    PEM_write_bio_PrivateKey(out.get(), SSL_CTX_get0_privatekey(context), nullptr, nullptr, 0,
                             nullptr, nullptr);
}

// The port is one that nobody else has.
inline int Listen(int socket) {
    // The port is left at 0, which makes the system choose a free one; getsockname then tells
    // which.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(socket, reinterpret_cast<sockaddr*>(&address), size);
    listen(socket, 16);
    getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
    return ntohs(address.sin_port);
}

// The result of the handshake doesn't matter, as a client may well refuse the certificate. The
// socket stays open here; the thread that called Serve closes it.
inline void ShakeHands(int connection) {
    SSL_CTX* context = SelfSigned();
    SSL* ssl = SSL_new(context);
    SSL_set_fd(ssl, connection);
    SSL_accept(ssl);
    SSL_free(ssl);
    SSL_CTX_free(context);
}

inline bool Complete(const std::string& request) {
    size_t end = request.find("\r\n\r\n");
    if (end == std::string::npos) return false;
    size_t length = request.find("Content-Length: ");
    // A missing header gives npos, which is greater than end, and so a body of 0 bytes; the same
    // goes for the words inside a body. The 16 skips "Content-Length: ". With end at 50 and a
    // length of 3, the request is complete at 57 bytes.
    size_t body = length > end ? 0 : std::stoul(request.substr(length + 16));
    return request.size() >= end + 4 + body;
}

}   // namespace loopback

inline LoopbackServer::LoopbackServer(Handler handler, bool tls)
    : handler_(std::move(handler)), tls_(tls), socket_(socket(AF_INET, SOCK_STREAM, 0)) {
    port_ = loopback::Listen(socket_);
    thread_ = std::thread([this] {
        for (int connection; (connection = accept(socket_, nullptr, nullptr)) >= 0;) {
            connections_.emplace_back([this, connection] {
                Serve(connection);
                close(connection);
            });
        }
    });
}

inline LoopbackServer::~LoopbackServer() {
    // Wakes the accept that thread_ waits in, which then fails and ends the loop. The socket is
    // closed last, so that its number can't be given to something else while accept still uses it.
    shutdown(socket_, SHUT_RDWR);
    thread_.join();
    for (std::thread& connection : connections_)
        connection.join();
    close(socket_);
}

inline std::string LoopbackServer::Url(const std::string& path) const {
    return Join(tls_ ? "https" : "http", "://127.0.0.1:", port_, path);
}

inline std::string LoopbackServer::Answer(const std::string& status, const std::string& body,
                                          const std::string& headers) {
    return Join("HTTP/1.1 ", status, "\r\nContent-Length: ", body.size(), "\r\n", headers,
                "Connection: close\r\n\r\n", body);
}

inline void LoopbackServer::Serve(int connection) {
    if (tls_) return loopback::ShakeHands(connection);
    // Ends the wait on a kept connection after a second without data. Otherwise the destructor
    // could wait for a silent client forever.
    const timeval kept{.tv_sec = 1};
    setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &kept, sizeof kept);
    std::string answer;
    do {
        std::string request;
        char buffer[4096];
        while (!loopback::Complete(request)) {
            ssize_t count = recv(connection, buffer, sizeof buffer, 0);
            if (count <= 0) return;
            request.append(buffer, static_cast<size_t>(count));
        }
        ++requests_;
        answer = handler_(request);
        // The client may have gone, as after a timeout. Without MSG_NOSIGNAL the write could then
        // end the whole test process.
        send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
    } while (answer.find("Connection: keep-alive") != std::string::npos);
}
