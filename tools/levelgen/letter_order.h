#pragma once

#include <string>
#include <vector>

#include "game/tools/deterministic_random.h"
#include "tools/levelgen/course.h"

// The arrangements on the circle in which a player may first see that many pieces: each lists the
// piece in every slot. `index` is the level's, counted from 0.
const std::vector<std::vector<int>>& FirstArrangements(Course course, int index, int pieces);

// Whether one of the answers can be read around the circle, in either direction.
bool ShowsAnswer(const std::vector<std::string>& pieces, const std::vector<int>& arrangement,
                 const std::vector<std::string>& answers);

// Shuffles the pieces until none of the answers can be read at first. Three letters show every
// word.
bool HideAnswers(std::vector<std::string>& pieces, const std::vector<std::string>& answers,
                 Course course, int index, DeterministicRandom& random);
