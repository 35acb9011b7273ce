#pragma once

class Seeds;

// The teams of the garden's animals and plants, who say that this is what they are.
void SeedTeams(Seeds& seeds);
