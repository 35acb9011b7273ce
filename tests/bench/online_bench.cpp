/*
 * Measures two requests to a shared world that holds 100,000 players in a SQLite file: the list of
 * the best scores and the writing of one's own record. The players are written first, straight to
 * the world, and both requests then go through it as one asker.
 */
#include <unistd.h>

#include "engine/store/files.h"
#include "game/online/user_model.h"
#include "game/online/world/shared_world.h"
#include "tests/bench/bench.h"

namespace {

constexpr int kPlayers = 100'000;

// A world on disk that is far larger than one machine's will be.
Benchmark online{
    "online", [] {
        // The process number gives each run a folder of its own, so two at once don't share a
        // file.
        const auto file = std::filesystem::temp_directory_path() /
                          Join("trelvan-online-bench-", getpid()) / "world.db";
        SharedWorld world(OpenSqliteStore(file, SharedWorld::Indexes()));
        world.Store().Atomically([&] {
            for (int i = 0; i < kPlayers; ++i) {
                // Scatters the scores, so that their order isn't the order of writing: players 1,
                // 12 and 13 get 7919, 95028 and 2944. As 100,003 is prime, no two players share a
                // score.
                const UserModel user{.id = Join(i), .name = "Ann", .score = i * 7919 % 100'003};
                world.Write("release/users", user.id, user);
            }
            return true;
        });
        const SharedWorld::Asker asker{"release", "ann's"};
        Benchmark::Print("the 200 best of 100,000 players", Benchmark::Milliseconds([&] {
                             world.List(asker, {"users"}, {.orderBy = "score", .last = 200});
                         }),
                         "ms", 8);
        UserModel me{.id = "me", .name = "Ann"};
        Benchmark::Print("one's own record written",
                         Benchmark::Milliseconds(
                             [&] {
                                 // Another score each time, so that no write repeats the record
                                 // that is already there.
                                 ++me.score;
                                 world.Put(asker, {"users", "me"}, me);
                             },
                             50),
                         "ms", 1);
        Files::Delete(file.parent_path());
    }};

}   // namespace
