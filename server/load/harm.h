#pragma once

#include <string_view>

#include "server/load/measure.h"

// What honest players feel while strangers do one kind of harm. "nobody" does none, and prints the
// table's head; in a "rush" far too many come at once. False when there is no such kind.
bool PlayAmongStrangers(const Load& load, std::string_view kind);
