/*
 * Measures what an animation adds to a frame of play: first a still board, then a rocket, then the
 * hand that guides along a word. The still frame is subtracted from both, so the figures hold the
 * extra work alone.
 */
#include "engine/draw/canvas.h"
#include "game/level_flow/boosters/booster_bar.h"
#include "game/level_flow/guides/guide_controller_qz.h"
#include "game/state/prefs_boosters.h"
#include "tests/bench/bench.h"
#include "tests/level_flow/play_stage.h"

namespace {

// Each from its first frame to its last one.
Benchmark boosters{"boosters", [] {
                       PlayStage stage(64);
                       stage.Step(2);
                       Canvas canvas;
                       const auto frame = [&] {
                           stage.Frames(1);
                           canvas.DrawTree(stage.TheWorld().Root());
                       };
                       // Nine rounds of 60 frames, of which the middle one counts. If this gives
                       // 0.3 ms and the rocket's frames 0.8 ms, 0.5 ms are printed.
                       const double still = Benchmark::Milliseconds(frame, 60);

                       constexpr int kRocketFrames = 120;
                       // One booster in stock for the click to spend.
                       Prefs::numPowUp = 1;
                       stage.Controller().boosters->OnRocketClick();
                       // A single round, since the rocket flies once: the result is the mean over
                       // its 120 frames.
                       const double rocket = Benchmark::Milliseconds(frame, kRocketFrames, 1);
                       Benchmark::Print("the work of a rocket in a frame, without its pixels",
                                        rocket - still, "ms", 1);
                       stage.Step(4);

                       const std::string word = BoardBase::current->Answer(0);
                       GuideControllerQZ::OnWheel().Guide(word, GuideControllerQZ::kReminder);
                       // The hand gets 36 frames for each letter, so a word of five is measured
                       // over 180.
                       const double hand =
                           Benchmark::Milliseconds(frame, 36 * static_cast<int>(word.size()), 1);
                       Benchmark::Print("the work of the hand in a frame, without its pixels",
                                        hand - still, "ms", 1);
                   }};

}   // namespace
