#pragma once

#include <array>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <unordered_map>
#include <vector>

// Threads for what takes time, shared fairly: nobody has more than a quarter of them at once, and
// whoever has kept them busy lately comes after all others. When they can't keep up, the newest
// task goes first, and one that has waited for longer than anybody would is dropped: so that many
// are answered in time, not all too late.
class Workers {
public:
    using Task = std::function<void(size_t worker)>;   // Which of them runs it.

    explicit Workers(int threads);
    ~Workers() { End(); }

    // `patience` in seconds. False, and the task is dropped, after the end.
    bool Run(const std::string& who, double patience, Task task);
    int Dropped();   // Since this was last asked.
    void End();      // What runs is finished, and what waits has a second.

private:
    static constexpr size_t kRanks = 6;
    struct Waiting {
        Task task;
        std::string who;
        double since = 0, until = 0;   // Seconds.
    };
    struct Client {
        double busy = 0;   // Seconds of work; what is past counts less and less.
        double at = 0;
        int running = 0;
        std::deque<Waiting> held = {};   // Until one of theirs is done.

        double Busy(double now) const;
    };

    void Work(size_t worker);
    void Add(Waiting next, double now);
    bool IsLate(const Waiting& waiting, double now) const;
    void DropLate(std::deque<Waiting>& from, double now, std::vector<Waiting>& late);
    std::optional<Waiting> Take(double now, std::vector<Waiting>& late);
    void Finish(const std::string& who, double begun, std::vector<Waiting>& late);

    const int mostOfClient_;
    std::mutex mutex_;
    std::condition_variable changed_;
    std::array<std::deque<Waiting>, kRanks> waiting_;   // The least busy first.
    std::unordered_map<std::string, Client> clients_;
    double cleaned_ = 0;
    double end_ = 0;   // 0: goes on.
    int dropped_ = 0;
    std::vector<std::thread> threads_;
};
