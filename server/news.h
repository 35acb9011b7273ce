#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <string_view>
#include <thread>
#include <unordered_map>
#include <vector>

#include "game/online/world/world_protocol.h"

// What has changed in the last minutes, and who waits to hear of more. It numbers the changes as it
// hears them, which means nothing to any other run of the server.
class News {
public:
    using Done = std::function<void(const world_protocol::News&)>;

    News();
    ~News() { End(); }

    void Tell(const std::string& path);   // With the root: "release/teamLogwork/7/12".
    void Miss();                          // There were some that nobody has heard of.

    // `done` runs once, now or later, on any thread. Who waits anew waits no longer for what they
    // asked before. The rules have been asked.
    void Wait(const std::string& listener, const world_protocol::Listening& listening, Done done);
    size_t Waiting();
    void End();   // Everybody is answered.

private:
    using Time = std::chrono::steady_clock::time_point;
    struct Change {
        int64_t number;
        Time at;
        const std::string* path;   // In `places_`.
    };
    struct Place {
        int64_t last = 0;   // Its latest change; 0 when that is forgotten.
        std::map<int64_t, const std::string*> below = {};   // The latest ones right below it.
    };
    struct Waiter {
        std::string listener;
        size_t root;   // The length of what stands before each path.
        std::vector<std::string> paths;
        Done done;
        Time until;
    };
    using Waiters = std::vector<std::unique_ptr<Waiter>>;

    void BeginRun();
    void Add(const std::string& path);
    void ForgetFirst();
    std::string Mark() const;   // Up to here.
    // None when they count by another run, or ask for what is forgotten.
    std::optional<int64_t> Read(std::string_view mark) const;
    world_protocol::News Since(int64_t number, const Waiter& waiter) const;
    std::unique_ptr<Waiter> Take(Waiter* waiter);
    Waiters TakeAll();
    static void Answer(const Waiters& waiters, const world_protocol::News& news);
    void EndWaits();

    std::mutex mutex_;
    std::condition_variable changed_;
    std::string run_;
    int64_t last_ = 0;
    std::deque<Change> changes_;
    std::unordered_map<std::string, Place> places_;   // Of those changes, and above them.
    std::unordered_map<std::string_view, std::unique_ptr<Waiter>> waiters_;   // By listener.
    std::unordered_map<std::string, std::set<Waiter*>> byPath_;
    std::set<std::pair<Time, Waiter*>> byEnd_;
    bool isEnding_ = false;
    std::thread thread_;
};
