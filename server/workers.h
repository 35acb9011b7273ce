#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "game/online/world/shared_world.h"

// Threads that each have a way to the shared world of their own: a slow question holds up only one.
class Workers {
public:
    using Task = std::function<void(SharedWorld&)>;

    Workers(int threads, const std::function<std::unique_ptr<WorldStore>()>& open);
    ~Workers() { End(); }

    void Run(Task task);   // Drops it after the end.
    void End();            // Once all that waits is done.

private:
    void Work(SharedWorld& world);

    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<Task> tasks_;
    bool isEnding_ = false;
    std::vector<std::thread> threads_;
};
