/*
 * Opens the Monday event's dialog over home and digs up blocks in it, looking for the longest
 * frame of each. Home is drawn for a while first, and one dig is made in advance, so that loading
 * done once doesn't hide the cost of an ordinary dig.
 */
#include "engine/core/scenes.h"
#include "engine/draw/canvas.h"
#include "game/events/monday/dig_field.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_progress.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// On the largest bed. Without the pixels, as on a graphics card.
Benchmark dig{"dig", [] {
                  // This date is a Monday, the day of the event whose dialog opens below.
                  TestStage stage(DateTime::Of(2026, 11, 23, 10));
                  const NoPrompts quiet;
                  DonotDestroyOnLoad::Create();
                  Prefs::unlockedSubWorld = 4;
                  // The event's values follow BeginDay(), so they are what the dialog finds.
                  CollectEventManager::BeginDay();
                  Prefs::WeekdayEventStepCollected = 5;
                  Prefs::WeekdayEventNumCollectedItem = 1000;
                  Prefs::MondayFirstOpen = false;
                  Canvas canvas;
                  const auto frame = [&] {
                      stage.Frames(1);
                      canvas.DrawTree(stage.TheWorld().Root());
                  };
                  Scenes::Load(Const::INDEX_SCENE_HOME);
                  // A second of home, not measured, so that its own start stays out of the
                  // opening's figure.
                  for (int i = 0; i < 60; ++i)
                      frame();
                  Ref<Dialog> dialog;
                  double longest = 0;
                  const auto open = [&] {
                      dialog = DialogController::instance->ShowDialog(DialogType::EventMondayDialog,
                                                                      DialogShow::REPLACE_CURRENT);
                  };
                  // The call and the frames after it compete for the maximum and aren't added up:
                  // a call of 30 ms and a frame of 50 ms give 50.
                  longest = Benchmark::Milliseconds(open, 1, 1);
                  for (int i = 0; i < 90; ++i)
                      longest = std::max(longest, Benchmark::Milliseconds(frame, 1, 1));
                  Benchmark::Print("the dig opens, longest frame", longest, "ms", 100);
                  auto& field = *dialog->Find<DigField>("field");
                  // Block 80 lies outside the 30 that are measured, so this dig takes nothing from
                  // them.
                  field.tapped(80);   // Its pictures and sounds are read.
                  stage.Step(1);
                  // Starts anew, or the opening's longest frame would show up as that of a dig.
                  longest = 0;
                  for (int block = 0; block < 30; ++block) {
                      const auto tap = [&] { field.tapped(block); };
                      // A block can be dug once, so each tap is a single try. The 20 frames after
                      // it are watched one by one, as an average would hide a single slow one.
                      longest = std::max(longest, Benchmark::Milliseconds(tap, 1, 1));
                      for (int i = 0; i < 20; ++i)
                          longest = std::max(longest, Benchmark::Milliseconds(frame, 1, 1));
                  }
                  Benchmark::Print("a dig, longest frame", longest, "ms", 1);
              }};

}   // namespace
