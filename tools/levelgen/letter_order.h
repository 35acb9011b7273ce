#pragma once

#include <string>
#include <vector>

#include "game/play/levels/level_data.h"
#include "game/play/wheel/ring_words.h"
#include "game/tools/deterministic_random.h"
#include "tools/levelgen/course.h"

inline constexpr int kWheelRoom = 9;   // Letters, or pieces.

// The arrangements on the circle in which a player may first see that many pieces: each lists the
// piece in every slot. `index` is the level's, counted from 0.
const std::vector<std::vector<int>>& FirstArrangements(Course course, int index, int pieces);

// Whether one of the answers can be read around the circle, in either direction.
bool ShowsAnswer(const std::vector<std::string>& pieces, const std::vector<int>& arrangement,
                 const std::vector<std::string>& answers);

// Whether one can be read where a player first sees the pieces.
bool ShowsAnswerAtFirst(const std::vector<std::string>& pieces,
                        const std::vector<std::string>& answers, Course course, int index);

// Shuffles the pieces until none of the answers can be read at first. Three letters show every
// word.
bool HideAnswers(std::vector<std::string>& pieces, const std::vector<std::string>& answers,
                 Course course, int index, DeterministicRandom& random);

// How many crude words a player may read on the wheel at first.
int CountCrude(const std::vector<std::string>& pieces, const RingWords& crude, Course course,
               int index);

// Puts the letters of a finished level in another order if they show crude words: in one that shows
// none, or as few as can be. With random numbers of its own, so that no other level changes.
void HideCrudeWords(LevelJsonData& level, const RingWords& crude, Course course, int index);

// Both, for a level whose letters come in any order.
void ArrangeLetters(LevelJsonData& level, const RingWords& crude, Course course, int index);

// What lies on the wheel: letters, in packs longer pieces.
std::vector<std::string> WheelPieces(const std::string& word, Course course);
