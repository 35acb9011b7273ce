#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "game/online/world/save_vault.h"
#include "game/online/world/shared_world.h"
#include "server/allowance.h"
#include "server/http_front.h"
#include "server/mail_sender.h"
#include "server/news.h"
#include "server/server_settings.h"
#include "server/workers.h"

// The shared world for everybody: what `world_protocol.h` says, over HTTP.
class WorldServer {
public:
    using OpenStore = std::function<std::unique_ptr<WorldStore>()>;

    // Each worker opens a store of its own.
    WorldServer(const ServerSettings& settings, const OpenStore& open);
    ~WorldServer() { End(); }

    std::string Begin();   // Why it can't; "" when it does.
    int Port() const { return front_.Port(); }
    News& Heard() { return news_; }   // To be told what has changed.
    std::string Report();             // What happened since the last one, for the log.
    // What waits is answered, what runs is finished.
    void End();

private:
    using Answer = HttpFront::Answer;
    struct Question {
        HttpFront::Request request;
        HttpFront::Reply reply;
        double begun = 0;   // Seconds.
    };
    struct Calls;   // Of a question, of which some are answered.
    using Serve = void (WorldServer::*)(SharedWorld&, Question&);

    HttpFront::Service Offer(std::string path, size_t mostBytes, double patience, Serve serve);
    bool MayConnect(const Who& who);
    // What they have asked lately, but for what has been paid for this request.
    bool IsTooMuch(const Who& who, double paid = 0);
    int Admit(const Who& who, size_t bytes);
    Asker AskerOf(const std::string& root, const Who& who);
    void Charge(SharedWorld& world, const Who& who, double price);
    void Count(const Question& question);

    void ServeWorld(SharedWorld& world, Question& question);
    void ServeCalls(SharedWorld& world, const std::shared_ptr<Calls>& calls);
    void ServeNews(SharedWorld& world, Question& question);
    void ServeSaves(SharedWorld& world, Question& question);
    void SendCode(SharedWorld& world, const Question& question, const Asker& asker,
                  const world_protocol::SaveCall& call);

    const ServerSettings settings_;
    const std::string addressKey_;
    Allowance calls_;
    Allowance growth_;        // Bytes of new records.
    Allowance connections_;   // New ones.
    News news_;
    std::vector<std::unique_ptr<SharedWorld>> worlds_;   // Each worker's own.
    Workers workers_;
    MailSender mails_;
    HttpFront front_;

    std::mutex mutex_;
    struct {
        int requests = 0;
        int tooMany = 0;      // Refused: somebody asked too often.
        int denied = 0;       // Calls that the rules forbid.
        double slowest = 0;   // Seconds until a worker was done.
    } counts_;                // Since the last report.
};
