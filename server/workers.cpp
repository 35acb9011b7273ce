#include "server/workers.h"

Workers::Workers(int threads, const std::function<std::unique_ptr<WorldStore>()>& open) {
    for (int i = 0; i < threads; ++i)
        threads_.emplace_back(
            [this, world = std::make_shared<SharedWorld>(open())] { Work(*world); });
}

void Workers::Run(Task task) {
    const std::lock_guard lock(mutex_);
    if (isEnding_) return;
    tasks_.push_back(std::move(task));
    changed_.notify_one();
}

void Workers::End() {
    {
        const std::lock_guard lock(mutex_);
        isEnding_ = true;
        changed_.notify_all();
    }
    for (std::thread& thread : std::exchange(threads_, {}))
        thread.join();
}

void Workers::Work(SharedWorld& world) {
    std::unique_lock lock(mutex_);
    for (;;) {
        changed_.wait(lock, [this] { return isEnding_ || !tasks_.empty(); });
        if (tasks_.empty()) return;
        Task task = std::move(tasks_.front());
        tasks_.pop_front();
        lock.unlock();
        task(world);
        task = nullptr;   // What it holds may answer when it goes.
        lock.lock();
    }
}
