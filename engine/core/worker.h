#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

// Work beside the main thread. What comes back does so on the main thread, in a later frame.
// On the virtual clock the loop waits for running work, so that tests see the same every time.
class Worker {
public:
    using Task = std::function<void()>;

    // Runs `work` on a worker thread, then `done` on the main thread.
    static void Run(Task work, Task done = nullptr);
    // `Run` for work with a result: done(result).
    template <class Work, class Done>
    requires(!std::is_void_v<std::invoke_result_t<Work>>) static void Ask(Work work, Done done) {
        using Result = std::invoke_result_t<Work>;
        auto result = std::make_shared<std::optional<Result>>();
        Run([result, work = std::move(work)]() mutable { result->emplace(work()); },
            [result, done = std::move(done)]() mutable { done(std::move(**result)); });
    }
    // From any thread: runs `task` on the main thread in a later frame.
    static void Post(Task task);

    // For services with threads of their own: the virtual clock waits between the two.
    static void Begin();
    static void End();

    // For the frame loop.
    static void RunPosted();
    static void WaitForAll();   // All work ends; what it posted stays for the next `RunPosted`.
    // For the program's end, which takes away what tasks use: those of `Run` end first.
    static void Finish();
};
