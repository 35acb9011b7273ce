#pragma once

#include <openssl/ssl.h>
#include <sys/socket.h>

#include <coroutine>
#include <map>
#include <set>
#include <stop_token>
#include <string>
#include <string_view>
#include <vector>

#include "server/load/script.h"

// Many connections to one server, all on the thread that calls `Run`. Its own cost is small, so
// that it takes little from a server on the same machine.
class Crowd {
public:
    // How long answers took, in seconds: with the connection, where it had to be made.
    struct Notes {
        std::map<std::string_view, std::vector<double>> times;   // By what was asked for.
        std::map<std::string, int> failures;                     // By their reason.
        static constexpr double kPatience = 10;   // After which the game, too, counts it as failed.

        void Add(const Notes& others);
        std::vector<double> AllTimes() const;
    };
    // One question at a time. It stays open for the next one, as the game's do, and is made anew
    // when the server has closed it.
    class Connection {
    public:
        // Where the server runs on this machine, players come from addresses of their own.
        explicit Connection(int player) : player_(player) {}
        Connection(const Connection&) = delete;
        ~Connection() { Close(); }

    private:
        friend class Crowd;
        void Close() { BIO_free_all(std::exchange(way_, nullptr)); }

        const int player_;
        BIO* way_ = nullptr;
        bool isFresh_ = false;   // Nothing has been received yet.
        std::string_view what_;
        std::string question_, received_, answer_;
        size_t sent_ = 0;
        double asked_ = 0;
        std::coroutine_handle<> waiting_;
    };

    // "https://play.example.org:8443". Notes are taken once all players have come.
    Crowd(const std::string& server, double secondsToCome);
    Crowd(const Crowd&) = delete;
    ~Crowd();

    void Add(Script script);
    void Run(std::stop_token end);
    static double Now();   // Seconds.

    const double secondsToCome;
    void Note(std::string_view what, double seconds);
    Notes notes;

    // co_await crowd.Wait(3);
    auto Wait(double seconds) {
        struct Sleep {
            Crowd& crowd;
            double until;
            bool await_ready() { return false; }
            void await_suspend(std::coroutine_handle<> sleeper) {
                crowd.sleepers_.emplace(until, sleeper);
            }
            void await_resume() {}
        };
        return Sleep{*this, Now() + seconds};
    }
    // const std::string answer = co_await crowd.Ask(connection, "a save", "/saves", token, body);
    // "" when it failed. Who keeps `missing` bytes back is never answered.
    auto Ask(Connection& connection, std::string_view what, std::string_view path,
             std::string_view token, std::string_view body, size_t missing = 0) {
        struct Asking {
            Crowd& crowd;
            Connection& connection;
            bool await_ready() { return false; }
            void await_suspend(std::coroutine_handle<> asker) {
                connection.waiting_ = asker;
                crowd.Send(connection);
            }
            std::string await_resume() { return std::move(connection.answer_); }
        };
        connection.what_ = what;
        connection.question_ = Request(path, token, body, missing);
        return Asking{*this, connection};
    }

private:
    std::string Request(std::string_view path, std::string_view token, std::string_view body,
                        size_t missing) const;
    void Send(Connection& connection);
    void Open(Connection& connection);
    static bool Write(Connection& connection);   // False when it is lost.
    void Advance(Connection& connection);
    void Lose(Connection& connection);
    void GiveUp(double asked);   // On those who asked before.
    void Finish(Connection& connection, std::string answer, std::string error = "");

    std::string host_, port_;
    SSL_CTX* tls_ = nullptr;   // None for "http:".
    sockaddr_storage address_{};
    socklen_t addressSize_ = 0;
    const int events_;
    const double noted_;   // From when on.
    std::multimap<double, std::coroutine_handle<>> sleepers_;
    std::set<std::pair<double, Connection*>> impatient_;   // By when they asked.
    std::vector<Script> scripts_;
};
