/*
 * Runs the real server on an emptied Postgres database, with a gate before it. A request to
 * Address() reaches Serve, which notes it, lets "instead" and "loses" interfere, and otherwise
 * sends it on through PassOn; Inside() leads past the gate. PostgresNews reports changed paths to
 * the server, and the constructor returns only after its first report or 30 seconds.
 */
#pragma once

#include <future>
#include <mutex>

#include "server/postgres_store.h"
#include "server/world_server.h"
#include "tests/net/loopback_server.h"
#include "tests/server/test_database.h"

// The server for everybody, in this process. Whoever speaks with it can be misled on the way.
class TestServer {
public:
    TestServer() {
        EXPECT_EQ(server_.Begin(), "");
        // Else the first news would come as a gap, now and then.
        EXPECT_EQ(hears_.get_future().wait_for(std::chrono::seconds(30)),
                  std::future_status::ready);
    }
    ~TestServer() {
        server_.End();   // Answers who waits.
        // Comes after End, when the server no longer needs the folder.
        std::filesystem::remove_all(Mails());
    }

    std::string Address() const { return gate_.Url(""); }
    std::string Inside() const { return Join("http://127.0.0.1:", server_.Port()); }
    void Forget() { server_.Heard().Miss(); }   // What has changed so far.

    // Answers in its place, unless "".
    std::function<std::string(const std::string& to, const Json& question)> instead;
    // Whose answer doesn't arrive, though the server has done what was asked.
    std::function<bool(const Json& question)> loses;
    // "/news", or "/world 3" with three calls.
    std::vector<std::string> TakeAsked() {
        std::lock_guard lock(mutex_);
        return std::exchange(asked_, {});
    }

private:
    // The process id keeps test runs side by side out of each other's mails.
    static std::string Mails() {
        return std::filesystem::temp_directory_path() / Join("trelvan-mails-", getpid());
    }
    static ServerSettings Settings() {
        // Port 0 lets the system pick a free one, so Port() is of use only after Begin.
        ServerSettings settings{.port = 0, .databaseConnections = 2};
        settings.mail.outbox = Mails();
        // So high that the many quick requests of a test don't run into the limit.
        settings.limits.installation = {.eachSecond = 10'000, .burst = 10'000};
        return settings;
    }

    std::string Serve(const std::string& request) {
        const std::string to = request.substr(5, request.find(' ', 5) - 5);
        const Json question = Json::Parse(request.substr(request.find("\r\n\r\n") + 4)).value();
        std::string answer;
        bool isLost = false;
        {
            // Locked for the notes and the two functions, but not while passing on: a request that
            // waits for news would hold up the others.
            std::lock_guard lock(mutex_);
            asked_.push_back(to == "/world" ? Join(to, ' ', question["calls"].Items().size()) : to);
            if (instead) answer = instead(to, question);
            if (loses) isLost = loses(question);
        }
        // An answer from "instead" keeps the request from the server, while a lost one has been
        // carried out before it is dropped.
        if (answer.empty()) answer = PassOn(request);
        return isLost ? "" : answer;
    }

    std::string PassOn(std::string request) const {
        // Goes in right behind the request line. The server then closes after its answer, which
        // ends the reading loop below; on a connection kept open it would go on waiting.
        request.insert(request.find("\r\n") + 2, "Connection: close\r\n");
        const int way = socket(AF_INET, SOCK_STREAM, 0);
        const sockaddr_in there{.sin_family = AF_INET,
                                .sin_port = htons(static_cast<uint16_t>(server_.Port())),
                                .sin_addr = {htonl(INADDR_LOOPBACK)}};
        connect(way, reinterpret_cast<const sockaddr*>(&there), sizeof there);
        send(way, request.data(), request.size(), MSG_NOSIGNAL);
        std::string answer;
        char buffer[4096];
        for (ssize_t count; (count = recv(way, buffer, sizeof buffer, 0)) > 0;)
            answer.append(buffer, static_cast<size_t>(count));
        close(way);
        return answer;
    }

    const std::string database_ = TestDatabase::Emptied();
    WorldServer server_{Settings(), [this] { return OpenPostgresStore(database_); }};
    std::promise<void> hears_;
    // An empty path means that changes may have been missed. The first such call also releases the
    // constructor; isFirst guards the promise, which throws if it is set twice. Stays below
    // server_ and hears_, which the callback uses.
    PostgresNews news_{database_, [this, isFirst = true](const std::string& path) mutable {
                           if (!path.empty()) return server_.Heard().Tell(path);
                           server_.Heard().Miss();
                           if (std::exchange(isFirst, false)) hears_.set_value();
                       }};
    std::mutex mutex_;
    std::vector<std::string> asked_;
    LoopbackServer gate_{[this](const std::string& request) { return Serve(request); }};
};
