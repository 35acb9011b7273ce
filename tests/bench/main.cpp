/*
 * Collects the benchmarks that register themselves before main, times their work, and runs them in
 * the order of their names, or just the one that the first argument names.
 */
#include <chrono>
#include <cstdio>
#include <ctime>

#include "tests/bench/bench.h"

namespace {

// Made at the first call, because static objects of different files are constructed in no fixed
// order and a plain global might not exist yet when a benchmark registers.
std::map<std::string, std::function<void()>>& All() {
    static std::map<std::string, std::function<void()>> all;
    return all;
}

}   // namespace

Benchmark::Benchmark(std::string name, std::function<void()> run) {
    // A second benchmark of the same name would take the first one's place.
    All()[std::move(name)] = std::move(run);
}

// A value that equals its limit is marked too, as it has to be under it.
void Benchmark::Print(const std::string& what, double value, const std::string& unit,
                      double limit) {
    std::printf("  %-52s %9.3f %-3s (under %g)%s\n", what.c_str(), value, unit.c_str(), limit,
                value < limit ? "" : "  <--");
}

// Gives the median of the rounds, each being the mean of its repeats, so one disturbed round
// doesn't count: 2, 9 and 3 ms give 3. Both numbers have to be at least 1.
double Benchmark::Milliseconds(const std::function<void()>& call, int repeats, int rounds) {
    std::vector<double> times;
    for (int round = 0; round < rounds; ++round) {
        auto begin = std::chrono::steady_clock::now();
        for (int i = 0; i < repeats; ++i)
            call();
        std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - begin;
        times.push_back(time.count() / repeats);
    }
    std::ranges::sort(times);
    return times[times.size() / 2];
}

// The processor time of the calling thread alone, in milliseconds; sleeping and other threads add
// nothing.
double Benchmark::Worked() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

int main(int count, char** words) {
    for (const auto& [name, run] : All()) {
        if (count > 1 && name != words[1]) continue;
        std::printf("%s\n", name.c_str());
        run();
    }
}
