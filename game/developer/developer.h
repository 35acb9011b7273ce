#pragma once

#include <string_view>

// What only those who make the game reach. All of it is shut unless `developerCode` is set, in the
// `settings.json` of the player's own folder; `testMode` and `autoPlay` count only beside it.
namespace Developer {

// Both settings, once a run: before the first scene does anything.
void Begin();

bool IsOpen();
bool Accepts(std::string_view code);

}   // namespace Developer
