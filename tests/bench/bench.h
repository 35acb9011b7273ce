#pragma once

#include <functional>
#include <string>

// Figures that the project promises, measured on demand: `build/bench [NAME]`. Not a test: nothing
// fails when a machine is busy.
class Benchmark {
public:
    // static Benchmark levels{"levels", [] { Benchmark::Print("one level", ms, "ms", 10); }};
    Benchmark(std::string name, std::function<void()> run);

    // One figure, and what it should stay under.
    static void Print(const std::string& what, double value, const std::string& unit, double limit);

    // Milliseconds that a call takes: the middle of `rounds` tries, each of `repeats` calls.
    static double Milliseconds(const std::function<void()>& call, int repeats = 1, int rounds = 9);
    // What the main thread itself has done so far, in milliseconds: others may be busy on this
    // machine.
    static double Worked();
};
