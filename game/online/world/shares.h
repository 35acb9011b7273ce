#pragma once

#include <cstddef>
#include <cstdint>

// How often all games of one network may do something.
struct Share {
    size_t inDay = 0;
    size_t inHour = SIZE_MAX;
    size_t around = 4;   // Times as much for the networks around it together.
};

// Each fits the others: who begins to play behind an address that many share can also save there.
// Only a carrier's phones together begin fewer saves than players, since each takes a look.
// `docs/server.md` names them.
namespace Shares {

// One customer's networks may be a carrier's 65,536 phones: on its first days many of them begin.
constexpr size_t kCarrier = 64;

constexpr Share kPlayers{.inDay = 60, .around = kCarrier};   // New ones.
constexpr Share kNewSaves{.inDay = 60, .around = 20};        // Each at an address of its own.
constexpr Share kNewTeams{.inDay = 60};
constexpr Share kVeterans{.inDay = 5};   // Who begin with many points.
// What tells who has a save, or sends mails, stays small: strangers draw new tokens, and would else
// try everybody's address. Who finds none and then saves there hasn't used their network's look,
// but one of those around it.
constexpr Share kLooks{.inDay = 300, .inHour = 30};
constexpr Share kMails{.inDay = 300, .inHour = 30};

}   // namespace Shares
