/*
 * Plays a mail server for a single client at a time, so that a test can read what a mailer sent. A
 * thread accepts connections and Serve() answers line by line, with just enough SMTP for a login
 * and a mail. Lines are collected apart, depending on whether they came before or after STARTTLS,
 * and Open() and Sealed() hand out copies under the lock, even while a client is still talking.
 */
#pragma once

#include <mutex>

#include "tests/net/loopback_server.h"

// Takes mails on this machine, and keeps what was said to it.
class MailServer {
public:
    // Whether it offers a seal, whose certificate goes to that file.
    MailServer(bool isSealed, const std::filesystem::path& certificate) : isSealed_(isSealed) {
        if (isSealed) loopback::WriteCertificate(context_.get(), certificate);
        thread_ = std::thread([this] {
            for (int connection; (connection = accept(socket_, nullptr, nullptr)) >= 0;) {
                Serve(connection);
                close(connection);
            }
        });
    }
    ~MailServer() {
        // This ends the waiting accept(), so the thread leaves its loop. The socket is closed only
        // after the join, while nobody uses it any more. A client that is still connected holds
        // the join up until it hangs up.
        shutdown(socket_, SHUT_RDWR);
        thread_.join();
        close(socket_);
    }

    int Port() const { return port_; }
    std::string Open() const { return Heard(open_); }       // What came before the seal,
    std::string Sealed() const { return Heard(sealed_); }   // and under it.

private:
    std::string Heard(const std::string& text) const {
        const std::lock_guard lock(mutex_);
        return text;
    }

    void Serve(int connection) {
        // BIO_NOCLOSE leaves the connection open when the BIO is freed, since the accepting loop
        // closes it.
        BIO* way = BIO_new_socket(connection, BIO_NOCLOSE);
        std::string* heard = &open_;
        bool isLogin = false, isMail = false;
        const auto say = [&](std::string_view line) {
            BIO_write(way, line.data(), static_cast<int>(line.size()));
        };
        say("220 ready\r\n");
        for (std::string line; ReadLine(way, line); line.clear()) {
            {
                const std::lock_guard lock(mutex_);
                *heard += line;
            }
            // Within a mail only a lone dot ends it, so a text line such as "DATA" is not taken
            // for a command.
            if (isMail) {
                if (line != ".\r\n") continue;
                isMail = false;
                say("250 taken\r\n");
            } else if (std::exchange(isLogin, false)) {
                say("235 welcome\r\n");
            } else if (line.starts_with("EHLO")) {
                // A login is offered only under the seal, or at once if this server has none.
                say(heard == &sealed_ || !isSealed_ ? "250-here\r\n250 AUTH PLAIN\r\n"
                                                    : "250-here\r\n250 STARTTLS\r\n");
            } else if (line.starts_with("STARTTLS")) {
                say("220 go on\r\n");
                // The TLS layer goes on top of the socket, and its handshake happens with the next
                // read. BIO_free_all() later frees both.
                way = BIO_push(BIO_new_ssl(context_.get(), 0), way);
                heard = &sealed_;
            } else if (line.starts_with("AUTH")) {
                say("334 \r\n");
                // The next line holds the credentials and is answered as such, whatever it begins
                // with.
                isLogin = true;
            } else if (line.starts_with("DATA")) {
                isMail = true;
                say("354 go on\r\n");
            } else {
                say("250 yes\r\n");
            }
        }
        BIO_free_all(way);
    }

    static bool ReadLine(BIO* way, std::string& line) {
        // Reading single bytes takes nothing beyond the line, so the handshake after STARTTLS is
        // left for the TLS layer.
        for (char letter; !line.ends_with("\r\n"); line += letter)
            if (BIO_read(way, &letter, 1) != 1) return false;
        return true;
    }

    const bool isSealed_;
    const std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context_{loopback::SelfSigned(),
                                                                     SSL_CTX_free};
    const int socket_ = socket(AF_INET, SOCK_STREAM, 0);
    const int port_ = loopback::Listen(socket_);
    mutable std::mutex mutex_;
    std::string open_, sealed_;
    std::thread thread_;
};
