#include "server/load/harm.h"

#include <algorithm>
#include <cstdio>
#include <deque>
#include <numeric>
#include <thread>

#include "server/load/strangers.h"
#include "server/load/world.h"

namespace {

constexpr int kPlayers = 40'000;
constexpr int kHonest = 3000;      // Who play among strangers.
constexpr int kHurried = 15'000;   // Who come in a rush.

int Failures(const Crowd::Notes& notes) {
    return std::accumulate(notes.failures.begin(), notes.failures.end(), 0,
                           [](int sum, const auto& failure) { return sum + failure.second; });
}

void PlayHarm(const Load& load, MadeUpWorld& world, const Stranger::Kind& kind) {
    world.FillTeams();
    Crowd::Notes harm;
    std::jthread strangers([&](std::stop_token end) {
        Crowd crowd(load.server, load.seconds / 4);
        std::deque<Stranger> own;
        for (int i = 0; i < kind.connections; ++i)
            crowd.Add((own.emplace_back(crowd, kind, i).*kind.script)());
        crowd.Run(end);
        harm = std::move(crowd.notes);
    });
    const Measured honest = Measure(load, Some(kHonest, kPlayers), &Player::Play);
    strangers.request_stop();
    strangers.join();
    auto times = honest.notes.AllTimes();
    if (!kind.connections)
        std::printf(
            "                                           strangers' questions  honest players' "
            "    within (ms)        server\'s\n"
            "one network or a few                        answered   refused    answers  failed "
            "    half     99 %%  memory (MB)   got\n");
    const int refused = Failures(harm);
    const std::string got(kind.got);
    std::printf("%-42s %9d %9d %10zu %7d %8.1f %8.1f %12.0f   %s\n", std::string(kind.does).c_str(),
                std::max(0, static_cast<int>(harm.AllTimes().size()) - refused), refused,
                times.size(), Failures(honest.notes), Within(50, times), Within(99, times),
                static_cast<double>(honest.mostMemory) / 1e6,
                got.empty() ? "" : world.Ask(got).c_str());
}

// Five times as many questions as it can answer, and how soon it is back when they end.
void PlayRush(const Load& load) {
    std::printf("                          answers a second   half within (ms)   99 %% within\n");
    const auto print = [&](const char* what, const Measured& measured) {
        auto times = measured.notes.AllTimes();
        std::erase_if(times, [](double time) { return time >= Crowd::Notes::kPatience; });
        const double answers = static_cast<double>(times.size()) / load.seconds;
        std::printf("%-24s %17.0f %18.1f %13.1f\n", what, answers, Within(50, times),
                    Within(99, times));
        return answers;
    };
    const auto open = [](double apart) {
        return [apart](Player& player) { return player.KeepOpeningChat(apart); };
    };
    const double most = print("as many as it can", Measure(load, MembersOfTeams(100), open(0)));
    print("five times as many",
          Measure(load, MembersOfTeams(kHurried), open(kHurried / (5 * most))));
    const double ended = Crowd::Now();
    std::stop_source isAnswered;
    Crowd crowd(load.server, 0);
    Player one(crowd, 0);
    crowd.Add(one.BeAnswered(isAnswered));
    crowd.Run(isAnswered.get_token());
    std::printf("After it one is answered within %.1f s.\n", Crowd::Now() - ended);
}

}   // namespace

bool PlayAmongStrangers(const Load& load, std::string_view name) {
    const auto kinds = Stranger::Kinds();
    const auto kind = std::ranges::find(kinds, name, &Stranger::Kind::name);
    if (name != "rush" && kind == kinds.end()) return false;
    MadeUpWorld world(load.database);
    world.Fill(kPlayers);
    name == "rush" ? PlayRush(load) : PlayHarm(load, world, *kind);
    return true;
}
