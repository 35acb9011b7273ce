#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/online/world/server_line.h"

// What happens at the nodes that a game listens to. One request for all of them waits at the server
// and is asked again after each answer; it ends with the last subscription.
class ServerNews : public std::enable_shared_from_this<ServerNews> {
public:
    explicit ServerNews(std::shared_ptr<ServerLine> line);
    ~ServerNews();

    platform::HostedDb::Subscription OnChild(const platform::DbPath& path,
                                             std::function<void(platform::DbChild)> handler);
    platform::HostedDb::Subscription OnValue(const platform::DbPath& path,
                                             std::function<void(Json)> handler);

private:
    // A node that somebody listens to.
    struct Watch {
        ~Watch();

        std::shared_ptr<ServerNews> news;
        platform::DbPath path;
        std::function<void(const platform::DbChild&)> onChild;
        std::function<void(const Json&)> onValue;
        std::optional<Json> value;
        bool isRefused = false;   // By the rules: the player has left that team.
    };

    platform::HostedDb::Subscription Listen(Watch watch);
    void Leave();
    world_protocol::Listening Question(int seconds) const;
    void Ask();
    void AskLater(float seconds);
    void Hear(const platform::DbAnswer<Json>& answer, bool isFirst);
    void Fail();
    void ReadAll();
    void ReadChanges(const world_protocol::News& news);
    // What stands there now is told.
    void Read(const std::shared_ptr<Watch>& watch);
    void ReadChild(const std::shared_ptr<Watch>& watch, const std::string& key);
    // Whether `answer` may be told. What was lost on the way is read later.
    template <class T>
    bool Has(Watch& watch, const platform::DbAnswer<T>& answer);

    const std::shared_ptr<ServerLine> line_;
    const int return_;
    const std::string later_ =
        Join("online news ", reinterpret_cast<uintptr_t>(this));   // Its delayed call.
    std::vector<std::weak_ptr<Watch>> watches_;
    std::string since_;
    Http::Id waiting_ = 0;
    int beginning_ = 0;         // Questions in the line.
    bool hasMissed_ = false;    // Something may have changed unheard.
    bool isCutShort_ = false;   // The last answer came long before its time.
    float pause_ = 0;
};
