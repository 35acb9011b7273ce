#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/clock.h"
#include "engine/core/signal.h"
#include "engine/net/http.h"
#include "game/online/world/world_protocol.h"

// One game's line to the server for everybody. What a frame asks travels together, and one request
// is under way at a time: so all takes effect in the order in which it was asked.
class ServerLine : public std::enable_shared_from_this<ServerLine> {
public:
    // What the server said to this one question, as yet unread.
    using Done = platform::DbDone<Json>;

    ServerLine(std::string address, std::string root, std::string token);
    ~ServerLine();

    const std::string& Root() const { return root_; }

    void Ask(const world_protocol::Call& call, Done done);
    void Ask(const world_protocol::SaveCall& call, Done done);
    void Ask(const world_protocol::Listening& listening, Done done);
    // Beside the line: the answer may take long.
    Http::Id Wait(const world_protocol::Listening& listening, Done done);

    // Whether the last request was answered. While it wasn't, the line tries again by itself.
    bool IsOnline() const { return isOnline_ && !Http::offline; }
    void LookAgain();
    Signal<> onReturn;   // It is answered again.
    // The server's clock.
    DateTime UtcNow() const { return {Clock::UtcNow().ticks + ahead_}; }

private:
    struct Question {
        const char* to;     // "/world"
        std::string body;   // JSON.
        Done done;
        float timeout;   // Seconds.
        bool isOnce = false;
        bool isCall = false;   // Others go with it.
    };

    void Send();
    std::string Together(const std::vector<Question>& calls) const;
    Http::Id Post(const Question& question, Http::Done done);
    void Answer(std::vector<Question>& asked, const platform::DbAnswer<Json>& answer);
    void Judge(const platform::DbAnswer<Json>& answer);
    void TryAgain();

    const std::string address_;
    const std::string root_;
    const std::string token_;
    const float spread_;
    const int frameEnd_;
    const std::string again_ =
        Join("online again ", reinterpret_cast<uintptr_t>(this));   // Its delayed call.
    std::deque<Question> waiting_;
    bool isBusy_ = false;
    bool isOnline_ = true;
    float pause_ = 0;
    int64_t ahead_ = 0;   // Ticks by which the server's clock is ahead of the device's.
};
