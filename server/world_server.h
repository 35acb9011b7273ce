#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "game/online/world/shared_world.h"
#include "server/call_limits.h"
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
    using Asker = SharedWorld::Asker;
    using Request = HttpFront::Request;
    using Reply = HttpFront::Reply;
    using Serve = void (WorldServer::*)(SharedWorld&, const Request&, const Reply&);

    HttpFront::Service Offer(std::string path, size_t mostBytes, Serve serve);
    int Admit(const Request& request);
    void ServeWorld(SharedWorld& world, const Request& request, const Reply& reply);
    void ServeNews(SharedWorld& world, const Request& request, const Reply& reply);
    void ServeSaves(SharedWorld& world, const Request& request, const Reply& reply);

    const ServerSettings settings_;
    CallLimits limits_;
    News news_;
    MailSender mails_;
    std::vector<std::unique_ptr<SharedWorld>> worlds_;   // Each worker's own.
    Workers workers_;
    HttpFront front_;

    std::mutex mutex_;
    struct {
        int requests = 0;
        int tooMany = 0;      // Refused: somebody asked too often.
        int denied = 0;       // Calls that the rules forbid.
        double slowest = 0;   // Seconds until a worker was done.
    } counts_;                // Since the last report.
};
