/*
 * Runs a SharedWorld inside the game. Requests of the connections are queued as tasks, worked off
 * one after another by a single runner beside the main thread, and answered in later frames.
 * Listeners are served by polling: a repeated call asks for the world's version and, if it is
 * another one than before, reads every watched node again and tells what differs. The queue and
 * its flag are guarded by the mutex; the world itself is touched by tasks alone.
 */
#include "game/online/world/local_world.h"

#include "engine/core/scenes.h"
#include "engine/net/http.h"
#include "game/online/world/neighbours.h"
#include "game/online/world/world_db.h"
#include "game/teams/team_nodes.h"

using platform::DbAnswer;
using platform::DbChild;
using platform::DbDone;
using platform::DbFail;
using platform::DbPath;
using platform::DbQuery;

namespace {

constexpr float kBetweenLooks = 0.25f;   // Seconds: a line of chat is there within half a second.

}   // namespace

// One player's connection.
class LocalDb : public WorldDb {
public:
    LocalDb(std::shared_ptr<LocalWorld> world, SharedWorld::Asker asker)
        : world_(std::move(world)), asker_(std::move(asker)) {}

    bool IsOnline() const override { return !Http::offline; }

    void Get(const DbPath& path, DbDone<Json> done) override {
        if (IsOffline(done)) return;
        world_->Ask([asker = asker_, path](SharedWorld& world) { return world.Get(asker, path); },
                    std::move(done));
    }
    void List(const DbPath& path, const DbQuery& query,
              DbDone<std::vector<DbChild>> done) override {
        if (IsOffline(done)) return;
        world_->Ask([asker = asker_, path,
                     query](SharedWorld& world) { return world.List(asker, path, query); },
                    std::move(done));
    }
    void Put(const DbPath& path, Json value, DbDone<Json> done) override {
        if (IsOffline(done)) return;
        world_->Ask([asker = asker_, path, value = std::move(value)](
                        SharedWorld& world) { return world.Put(asker, path, value); },
                    std::move(done));
    }
    void Add(const DbPath& path, int64_t more, DbDone<Json> done) override {
        if (IsOffline(done)) return;
        world_->Ask([asker = asker_, path,
                     more](SharedWorld& world) { return world.Add(asker, path, more); },
                    std::move(done));
    }

    // Listening isn't refused without a network: the watch is kept, and the news begins once there
    // is one.
    Subscription OnChild(const DbPath& path, std::function<void(DbChild)> handler) override {
        return world_->Listen({.asker = asker_, .path = path, .onChild = std::move(handler)});
    }
    Subscription OnValue(const DbPath& path, std::function<void(Json)> handler) override {
        return world_->Listen({.asker = asker_, .path = path, .onValue = std::move(handler)});
    }

private:
    // When this returns true the failure has already been posted to `done`, and the caller has
    // nothing left to do but return.
    template <class T>
    static bool IsOffline(const DbDone<T>& done) {
        if (Http::offline) Worker::Post([done] { done({{}, DbFail::Offline, "no network"}); });
        return Http::offline;
    }

    // Comparing and writing happen in one Put within one task. The pointer leads to the task's own
    // copy of `expected`, which lives as long as the task runs.
    void Replace(const DbPath& path, const Json& expected, Json value, DbDone<Json> done) override {
        world_->Ask([asker = asker_, path, expected, value = std::move(value)](
                        SharedWorld& world) { return world.Put(asker, path, value, &expected); },
                    std::move(done));
    }

    const std::shared_ptr<LocalWorld> world_;
    const SharedWorld::Asker asker_;
};

// The constructor is private, out of reach for std::make_shared.
std::shared_ptr<LocalWorld> LocalWorld::Open(const std::filesystem::path& file) {
    return std::shared_ptr<LocalWorld>(new LocalWorld(file));
}

std::unique_ptr<platform::HostedDb> LocalWorld::Connect(SharedWorld::Asker asker) {
    return std::make_unique<LocalDb>(shared_from_this(), std::move(asker));
}

// As a task like any other, this is finished before anything that is asked after it.
void LocalWorld::Sow(std::string root, std::string language, std::string country, DateTime utcNow) {
    Add([=](SharedWorld& world) {
        Seeds(world, root, language, country, utcNow).Sow();
        TeamNodes::DateLogs(world, root);
    });
}

void LocalWorld::Add(Task task) {
    std::lock_guard lock(mutex_);
    tasks_.push_back(std::move(task));
    // Only the call that finds nobody working starts a runner; the others leave their task to it.
    // The runner shares ownership, so the world outlives its queue.
    if (std::exchange(isWorking_, true)) return;
    Worker::Run([world = shared_from_this()] { world->RunTasks(); });
}

void LocalWorld::RunTasks() {
    // The file is opened here, not in the constructor, so that the caller needn't wait for it. If
    // the store isn't usable, the next run tries to open it again.
    if (!world_ || !world_->Store().IsUsable())
        world_ = std::make_unique<SharedWorld>(OpenSqliteStore(file_, SharedWorld::Indexes()));
    for (;;) {
        Task task;
        {
            // Finding the queue empty and clearing the flag must happen under one lock. Otherwise
            // a task added in between would see a runner at work, start none, and lie there until
            // the next Add.
            std::lock_guard lock(mutex_);
            if (tasks_.empty()) {
                isWorking_ = false;
                return;
            }
            task = std::move(tasks_.front());
            tasks_.pop_front();
        }
        // Runs without the lock, so that others can add tasks meanwhile.
        task(*world_);
    }
}

// The returned pointer is the only lasting owner of the watch; `watches_` holds it weakly. Letting
// go of it ends the listening.
platform::HostedDb::Subscription LocalWorld::Listen(Watch watch) {
    auto shared = std::make_shared<Watch>(std::move(watch));
    watches_.push_back(shared);
    // Makes any version look new, so that the new watch gets its first reading although nothing
    // was written. The other watches are read again too, but Tell stays silent where nothing
    // changed.
    seen_ = -1;
    LookForNews();
    // One repeated call serves all watches. It holds the world weakly, so it doesn't keep it
    // alive.
    if (!Scenes::Persistent().HasCall(news_)) {
        Scenes::Persistent().CallEvery(news_, kBetweenLooks, kBetweenLooks,
                                       [world = weak_from_this()] {
                                           if (auto alive = world.lock()) alive->LookForNews();
                                       });
    }
    return shared;
}

// Others may have written, so it asks again and again; without a change that is cheap.
void LocalWorld::LookForNews() {
    std::erase_if(watches_, [](const auto& watch) { return watch.expired(); });
    if (watches_.empty()) return Scenes::Persistent().CancelCalls(news_);
    if (Http::offline) return;
    const auto read = [world = shared_from_this()](int64_t version) {
        // With 7 seen and 7 read nothing more happens; with 8 all watches are read, whichever node
        // was written.
        if (std::exchange(world->seen_, version) == version) return;
        for (const auto& entry : world->watches_) {
            auto watch = entry.lock();
            if (!watch) continue;
            world->Ask(
                [asker = watch->asker, path = watch->path,
                 isList = watch->onChild != nullptr](SharedWorld& shared) {
                    if (isList) return shared.List(asker, path, {});
                    // A single value is wrapped as a list of one child without a key, so that both
                    // kinds of watch share one type of answer. Tell relies on this when it takes
                    // `now[0]`.
                    DbAnswer<std::vector<DbChild>> answer;
                    const auto value = shared.Get(asker, path);
                    answer.fail = value.fail;
                    answer.value.push_back({"", value.value});
                    return answer;
                },
                [entry](const DbAnswer<std::vector<DbChild>>& answer) {
                    // Looked up again, because the listener may have left while the task was
                    // waiting.
                    auto watch = entry.lock();
                    if (watch && answer.Ok()) Tell(watch, answer.value);
                });
        }
    };
    Ask([](SharedWorld& world) { return world.Version(); }, read);
}

// A watch on a value hears the first one too. A watch on children hears only what changes after
// the first list, which is merely remembered. If a=1 and b=2 were known and now b=3 and c=4 are
// there, it hears b=3, c=4, and then a with null.
void LocalWorld::Tell(const std::shared_ptr<Watch>& watch, const std::vector<DbChild>& now) {
    if (watch->onValue) {
        if (watch->value == now[0].value) return;
        watch->value = now[0].value;
        return watch->onValue(now[0].value);
    }
    std::map<std::string, Json> children;
    for (const DbChild& child : now)
        children.emplace(child.key, child.value);
    auto before = std::exchange(watch->known, std::move(children));
    if (!before) return;
    for (const DbChild& child : now) {
        // Taking each child out of the old map leaves in it those that have vanished, which the
        // last loop reports.
        const auto known = before->extract(child.key);
        if (known.empty() || known.mapped() != child.value) watch->onChild(child);
    }
    for (const auto& [key, value] : *before)
        watch->onChild({key, {}});
}
