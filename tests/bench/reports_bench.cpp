/*
 * Measures what reporting costs the game's thread: a single play event, and a credit of coins,
 * which goes to the services as well. The stage, the data folder and the services are set up in
 * this order before anything is timed.
 */
#include "game/analytics/analytics.h"
#include "game/analytics/analytics_run.h"
#include "game/state/currency_controller.h"
#include "platform/services.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// With what the local services write to their file.
Benchmark reports{"reports", [] {
                      TestStage stage;
                      // The local services write into this folder, so it has to be there before
                      // they are opened.
                      std::filesystem::create_directories(Files::Data());
                      Analytics::Init();
                      platform::services.gameStats->Open("", [] {});
                      stage.Frames(2);
                      constexpr int kMany = 500;
                      const auto print = [](const char* what, const std::function<void()>& call) {
                          // One report is too short to be timed alone, so each round sends 500 and
                          // takes the mean.
                          Benchmark::Print(what, Benchmark::Milliseconds(call, kMany), "ms", 0.1);
                      };
                      print("a report in its frame",
                            [] { Analytics::SendPlayEvent("view_quest"); });
                      print("coins in both services", [] {
                          CurrencyController::CreditBalance(1, VirtualCurrencyFrom::QUEST,
                                                            VirtualCurrencyValueType::FREE);
                      });
                      // This state outlives the stage; it is put back to its beginning for
                      // benchmarks that run later.
                      analyticsRun = {};
                  }};

}   // namespace
