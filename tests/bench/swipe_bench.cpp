#include "engine/draw/canvas.h"
#include "game/play/wheel/line_drawer.h"
#include "game/play/wheel/pan.h"
#include "tests/bench/bench.h"
#include "tests/ui/finger.h"

namespace {

const GameLevel kLevel{.name = "Level_1", .word = "GARDENS", .answers = "", .dataGrid = {}};

// A finger that circles over seven letters and back, a whole round every tenth of a second: more
// letters join and leave in a frame than any hand could reach.
Benchmark swipe{"swipe", [] {
                    TestStage stage;
                    stage.Open("text_preview");
                    stage.Open("word_region");   // Says by which rules.
                    Pan& wheel = stage.Open<Pan>("pan");
                    wheel.Load(kLevel);
                    stage.Step(1.5f);
                    LineDrawer::instance->isTouch = true;
                    Canvas canvas;
                    const auto frame = [&] {
                        stage.Frames(1);
                        canvas.DrawTree(stage.TheWorld().Root());
                    };
                    const double still = Benchmark::Milliseconds(frame, 60);
                    Send(Kind::Down, wheel.SlotPosition(0));
                    int passed = 0;
                    const double swiping = Benchmark::Milliseconds(
                        [&] {
                            const int step = ++passed % 12;
                            Send(Kind::Move, wheel.SlotPosition(step < 7 ? step : 12 - step));
                            frame();
                        },
                        60);
                    Benchmark::Print("the work of a swipe in a frame, without its pixels",
                                     swiping - still, "ms", 1);
                }};

}   // namespace
