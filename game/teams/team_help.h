#pragma once

#include <functional>
#include <string>

#include "engine/core/math.h"
#include "engine/core/signal.h"

// Hints that members make for each other. What a help or a claim brings is paid once: it is noted
// before it is sent, and after a sudden end the next start looks whether it arrived.
namespace TeamHelp {

using Done = std::function<void(bool ok)>;

void Help(const std::string& entry, Vec2 from, Done done);    // Two coins, from that place.
void Claim(const std::string& entry, Vec2 from, Done done);   // The hint.

void Ask(Vec2 from, Done done);   // Once a day, by the clock of all players.
int SecondsUntilNext();           // 0: may ask.

inline Signal<> onNotice;   // The own request is full, or isn't any more.

// At each start of a player with a team: pays what is owed, and watches the own request, so that
// home tells when it is full. `settled` isn't called when the log can't be read.
void Begin(std::function<void()> settled = {});

}   // namespace TeamHelp
