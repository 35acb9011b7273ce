#include "server/workers.h"

Workers::Workers(int threads) {
    for (int i = 0; i < threads; ++i)
        threads_.emplace_back([this, i] { Work(static_cast<size_t>(i)); });
}

bool Workers::Run(Task task, size_t most) {
    const std::lock_guard lock(mutex_);
    if (isEnding_ || tasks_.size() >= most) return false;
    tasks_.push_back(std::move(task));
    changed_.notify_one();
    return true;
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

void Workers::Work(size_t worker) {
    std::unique_lock lock(mutex_);
    for (;;) {
        changed_.wait(lock, [this] { return isEnding_ || !tasks_.empty(); });
        if (tasks_.empty()) return;
        Task task = std::move(tasks_.front());
        tasks_.pop_front();
        lock.unlock();
        task(worker);
        task = nullptr;   // What it holds may answer when it goes.
        lock.lock();
    }
}
