/*
 * Measures reading a level from a block that hasn't been read yet, and two costs of the
 * dictionary: its first filling and the question whether it has a word. The questions come after
 * the filling, on the same open dictionary, which is closed at the end.
 */
#include "engine/store/files.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/levels/game_level_loader.h"
#include "game/state/level_content.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

Benchmark levels{"levels", [] {
                     int block = 0;
                     const double loading = Benchmark::Milliseconds([&] {
                         // Another block each time, so that none is in memory.
                         block = (block + 1) % 50;
                         // The block is raised before it is used, so the first call reads from
                         // block 1, at LevelsPerBlock + 500. After 49 comes 0, and a block returns
                         // only after 50 calls.
                         const int index = block * GameLevelLoader::LevelsPerBlock + 500;
                         GameLevelLoader::LoadFromJson(kMainLevels[0].folder, index, 0, true);
                     });
                     Benchmark::Print("a level of a new block", loading, "ms", 10);
                 }};

Benchmark dictionary{"dictionary", [] {
                         TestStage stage;
                         DictionaryManager::Init();
                         bool filled = false;
                         const double filling = Benchmark::Milliseconds(
                             [&] {
                                 if (filled) return;
                                 DictionaryManager::UpdateExtraWord([&] { filled = true; });
                                 // The filling reports its end through the callback, so the
                                 // stage's frames go on until that has set the flag. The time
                                 // therefore includes these frames.
                                 while (!filled)
                                     stage.Frames(1);
                             },
                             1, 1);
                         Benchmark::Print("the first filling", filling, "ms", 1000);
                         // One question is too short for the clock, so each round asks 1000 times
                         // and takes the mean.
                         const double asking = Benchmark::Milliseconds(
                             [] { DictionaryManager::CheckExtraWordByLanguage("CASTLE"); }, 1000);
                         Benchmark::Print("a word", asking, "ms", 0.1);
                         DictionaryManager::Close();
                     }};

}   // namespace
