#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

// Threads that take tasks in their order: a slow one holds up only its own.
class Workers {
public:
    using Task = std::function<void(size_t worker)>;   // Which of them runs it.

    explicit Workers(int threads);
    ~Workers() { End(); }

    // False, and the task is dropped, after the end or while `most` wait already.
    bool Run(Task task, size_t most = SIZE_MAX);
    void End();   // Once all that waits is done.

private:
    void Work(size_t worker);

    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<Task> tasks_;
    bool isEnding_ = false;
    std::vector<std::thread> threads_;
};
