#pragma once

#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>

#include "engine/core/date_time.h"
#include "engine/core/worker.h"
#include "game/online/world/shared_world.h"
#include "platform/saved_games.h"

// The shared world inside the game, for the players of one machine. Its file lies beside the
// player's folder; other games that have it open are seen live.
class LocalWorld : public std::enable_shared_from_this<LocalWorld> {
public:
    static std::shared_ptr<LocalWorld> Open(const std::filesystem::path& file);

    // One player's way in. Several may live in one game.
    std::unique_ptr<platform::HostedDb> Connect(SharedWorld::Asker asker);
    // Their saved games. Codes are mailed into the folder `outbox` of the player's files.
    std::unique_ptr<platform::SavedGames> ConnectSaves(SharedWorld::Asker asker);

    // Neighbours move in once it is known which language they speak.
    void Sow(std::string root, std::string language, std::string country, DateTime utcNow);

    // Runs `work` on the world beside the main thread, in the order of the calls; `done` gets its
    // result in a later frame.
    template <class Work, class Done>
    void Ask(Work work, Done done);

private:
    friend class LocalDb;
    using Task = std::function<void(SharedWorld&)>;

    // A node that somebody listens to.
    struct Watch {
        SharedWorld::Asker asker;
        platform::DbPath path;
        std::function<void(const platform::DbChild&)> onChild;
        std::function<void(const Json&)> onValue;
        std::optional<std::map<std::string, Json>> known;   // Children that were there.
        std::optional<Json> value;
    };

    explicit LocalWorld(std::filesystem::path file) : file_(std::move(file)) {}
    void Add(Task task);
    void RunTasks();
    platform::HostedDb::Subscription Listen(Watch watch);
    void LookForNews();
    static void Tell(const std::shared_ptr<Watch>& watch, const std::vector<platform::DbChild>&);

    const std::filesystem::path file_;
    std::mutex mutex_;
    std::deque<Task> tasks_;
    bool isWorking_ = false;
    std::unique_ptr<SharedWorld> world_;   // Only tasks use it.

    std::vector<std::weak_ptr<Watch>> watches_;
    int64_t seen_ = -1;   // The world's version.
    // Its repeated call.
    const std::string news_ = Join("online news ", reinterpret_cast<uintptr_t>(this));
};

template <class Work, class Done>
void LocalWorld::Ask(Work work, Done done) {
    Add([work = std::move(work), done = std::move(done)](SharedWorld& world) mutable {
        auto result = std::make_shared<decltype(work(world))>(work(world));
        Worker::Post([result, done = std::move(done)]() mutable { done(std::move(*result)); });
    });
}
