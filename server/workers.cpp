/*
 * Runs tasks on a fixed number of threads and shares these fairly among clients. Add queues a task
 * in a rank by how much work its client had lately, Take picks from the lowest rank that has
 * something to run, and Finish books the time and brings back a task that was held. One mutex
 * guards all of this, while tasks run, and late ones are let go by the workers, without it.
 */
#include "server/workers.h"

#include <chrono>
#include <cmath>

namespace {

constexpr double kHalfLife = 2;    // Seconds after which their work counts half,
constexpr double kLittle = 0.05;   // and so many of it nobody is put back for.
constexpr double kQueue = 1;       // Seconds; once somebody waits longer, the newest is first.
constexpr double kLastTasks = 1;   // Seconds, at the end.
constexpr double kBetweenCleanings = 60;

double Now() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration<double>(now).count();
}

}   // namespace

double Workers::Client::Busy(double now) const {
    // Work fades by half every two seconds: 4 seconds booked at `at` count 2 after two seconds and
    // 1 after four.
    return busy * std::exp2((at - now) / kHalfLife);
}

// With 16 threads one client may have 4 at once; with 4 threads the quarter would be 1, so it is
// 2.
Workers::Workers(int threads) : mostOfClient_(std::max(2, threads / 4)) {
    for (int i = 0; i < threads; ++i)
        threads_.emplace_back([this, i] { Work(static_cast<size_t>(i)); });
}

bool Workers::Run(const std::string& who, double patience, Task task) {
    const double now = Now();
    std::vector<Waiting> late;   // Ends without the lock.
    const std::lock_guard lock(mutex_);
    if (end_ > 0) return false;
    for (std::deque<Waiting>& rank : waiting_)
        DropLate(rank, now, late);
    Add({std::move(task), who, now, now + patience}, now);
    return true;
}

int Workers::Dropped() {
    const std::lock_guard lock(mutex_);
    return std::exchange(dropped_, 0);
}

void Workers::End() {
    {
        const std::lock_guard lock(mutex_);
        // A second call doesn't move the deadline. Tasks in the queues may still begin until then;
        // after it IsLate drops them.
        if (end_ == 0) end_ = Now() + kLastTasks;
        changed_.notify_all();
    }
    for (std::thread& thread : std::exchange(threads_, {}))
        thread.join();
    clients_.clear();   // With what was held.
}

void Workers::Work(size_t worker) {
    const auto isWaiting = [this] {
        return end_ > 0 || std::ranges::any_of(waiting_, [](auto& rank) { return !rank.empty(); });
    };
    std::vector<Waiting> late;
    std::unique_lock lock(mutex_);
    for (;;) {
        // Finish may have left late tasks from the last round. They must go first, or they would
        // be kept for as long as the worker sleeps.
        if (late.empty()) changed_.wait(lock, isWaiting);
        const double begun = Now();
        for (std::deque<Waiting>& rank : waiting_)
            DropLate(rank, begun, late);
        std::optional<Waiting> next = Take(begun, late);
        // Held tasks needn't be looked for here: who finishes a task of that client queues the
        // next one and comes round again.
        if (!next && late.empty() && end_ > 0) return;
        lock.unlock();
        late.clear();   // What they hold may answer when it goes.
        if (next) {
            next->task(worker);
            // Destroys what the task holds before the mutex is taken again.
            next->task = nullptr;
        }
        lock.lock();
        if (next) Finish(next->who, begun, late);
    }
}

// Each rank has had four times the work of the one before.
void Workers::Add(Waiting next, double now) {
    const auto client = clients_.find(next.who);
    const double busy = client == clients_.end() ? 0 : client->second.Busy(now);
    // No work up to 0.05 seconds gives rank 0, 0.2 gives 1 and 0.8 gives 2. The lower bound also
    // keeps the logarithm from 0.
    const double rank = std::ceil(std::log2(std::max(busy, kLittle) / kLittle) / 2);
    waiting_[std::min(static_cast<size_t>(rank), kRanks - 1)].push_back(std::move(next));
    changed_.notify_one();
}

bool Workers::IsLate(const Waiting& waiting, double now) const {
    return waiting.until < now || (end_ > 0 && end_ < now);
}

void Workers::DropLate(std::deque<Waiting>& from, double now, std::vector<Waiting>& late) {
    // Looks at the front only, so a late task behind a more patient one stays until Take comes
    // upon it.
    for (; !from.empty() && IsLate(from.front(), now); ++dropped_) {
        late.push_back(std::move(from.front()));
        from.pop_front();
    }
}

std::optional<Workers::Waiting> Workers::Take(double now, std::vector<Waiting>& late) {
    for (std::deque<Waiting>& rank : waiting_)
        while (!rank.empty()) {
            const bool isOldestFirst = now - rank.front().since < kQueue;
            Waiting next = std::move(isOldestFirst ? rank.front() : rank.back());
            isOldestFirst ? rank.pop_front() : rank.pop_back();
            if (IsLate(next, now)) {
                late.push_back(std::move(next));
                ++dropped_;
                continue;
            }
            Client& client = clients_[next.who];
            if (client.running < mostOfClient_) {
                ++client.running;
                return next;
            }
            // Its client has as many threads as it may have. Put aside, the task no longer blocks
            // those behind it.
            client.held.push_back(std::move(next));
        }
    return std::nullopt;
}

void Workers::Finish(const std::string& who, double begun, std::vector<Waiting>& late) {
    const double now = Now();
    Client& client = clients_[who];
    // Old work fades up to now before the new is added: 1 second from two seconds ago and a task
    // of 0.5 make 1. `at` may change only afterwards, and Add below needs both.
    client.busy = client.Busy(now) + now - begun;
    client.at = now;
    --client.running;
    DropLate(client.held, now, late);
    if (!client.held.empty()) {
        Waiting next = std::move(client.held.front());
        client.held.pop_front();
        Add(std::move(next), now);
    }
    if (now - cleaned_ < kBetweenCleanings) return;
    // So little work gives rank 0 just as an unknown client does, so forgetting it changes no
    // rank. The entry behind `client` may go too, so it isn't used after this.
    std::erase_if(clients_, [now](const auto& entry) {
        return entry.second.running == 0 && entry.second.Busy(now) < kLittle / 10;
    });
    cleaned_ = now;
}
