/*
 * Runs tasks on a few threads and returns their follow-ups through `posted`, which RunPosted
 * empties on its caller's thread. One mutex guards both queues and both counters; the waiting
 * functions sleep on `idle` until their counter reaches 0.
 */
#include "engine/core/worker.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace {

// The threads live as long as the program. It is leaked on purpose: they still wait on it when
// other statics are destroyed.
struct Pool {
    std::mutex mutex;
    std::condition_variable wake;
    std::condition_variable idle;
    std::deque<Worker::Task> work;
    std::vector<Worker::Task> posted;
    int tasks = 0;     // Taken or waiting.
    int running = 0;   // The same, and services between `Begin` and `End`.

    Pool() {
        // The hardware count may be 0 when unknown; the clamp then gives two threads.
        unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 8u);
        for (unsigned i = 0; i < count; ++i)
            std::thread([this] { Loop(); }).detach();
    }

    void Loop() {
        for (;;) {
            std::unique_lock lock(mutex);
            wake.wait(lock, [this] { return !work.empty(); });
            Worker::Task task = std::move(work.front());
            work.pop_front();
            // The task runs unlocked: others can take work meanwhile, and Post inside the task
            // needs this same mutex.
            lock.unlock();
            task();
            // Frees what the task captured before it counts as ended, so nothing of it outlives
            // Finish.
            task = nullptr;
            lock.lock();
            --tasks;
            --running;
            idle.notify_all();
        }
    }
};

Pool& ThePool() {
    static Pool* pool = new Pool;
    return *pool;
}

}   // namespace

void Worker::Run(Task work, Task done) {
    Pool& pool = ThePool();
    {
        std::lock_guard lock(pool.mutex);
        ++pool.tasks;
        ++pool.running;
        pool.work.push_back([work = std::move(work), done = std::move(done)]() mutable {
            work();
            // Posted before the counters drop, so `done` is already in the list when WaitForAll
            // returns.
            if (done) Post(std::move(done));
        });
    }
    pool.wake.notify_one();
}

void Worker::Post(Task task) {
    Pool& pool = ThePool();
    std::lock_guard lock(pool.mutex);
    pool.posted.push_back(std::move(task));
}

void Worker::Begin() {
    Pool& pool = ThePool();
    std::lock_guard lock(pool.mutex);
    ++pool.running;
}

void Worker::End() {
    Pool& pool = ThePool();
    std::lock_guard lock(pool.mutex);
    --pool.running;
    pool.idle.notify_all();
}

void Worker::RunPosted() {
    Pool& pool = ThePool();
    std::vector<Task> tasks;
    {
        std::lock_guard lock(pool.mutex);
        // Swapped out so that tasks run unlocked; what they post waits for the next call.
        tasks.swap(pool.posted);
    }
    for (Task& task : tasks)
        task();
}

void Worker::WaitForAll() {
    Pool& pool = ThePool();
    std::unique_lock lock(pool.mutex);
    pool.idle.wait(lock, [&pool] { return pool.running == 0; });
}

void Worker::Finish() {
    Pool& pool = ThePool();
    std::unique_lock lock(pool.mutex);
    // Looks at `tasks` alone, so a service still between Begin and End doesn't hold up the
    // program's end.
    pool.idle.wait(lock, [&pool] { return pool.tasks == 0; });
}
