/*
 * Fills a team's chat with 300 messages, opens the teams dialog over it and reports the slowest of
 * the 240 frames that follow. The steps build on each other: the loading scene comes before the
 * home scene, the team exists before anyone chats in it, and the messages are in before the dialog
 * shows.
 */
#include "engine/core/scenes.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_online.h"
#include "game/teams/team_client.h"
#include "tests/bench/bench.h"
#include "tests/bench/bench_game.h"

namespace {

// A team that has said as much as is ever read. What it costs to draw isn't in it.
Benchmark teams{"teams", [] {
                    BenchGame game;
                    const auto frame = [&] { game.Frame(); };
                    ConfigController::SetLevelMaxReached(80);
                    CUtils::SetIDLanguage(0);
                    Prefs::IsShowProfileSettingOnFirstTeamDaily = true;
                    Prefs::IsShowShowHelpRequestHint = true;
                    Scenes::Load(Const::INDEX_SCENE_LOADING);   // It opens the world.
                    game.Wait(300);
                    Scenes::Load(Const::INDEX_SCENE_HOME);
                    game.Wait(60);
                    TeamClient::Own().CreateTeam({.name = "Owls"}, [](const auto&) {});
                    game.Wait(30);
                    // The game goes on after each message, so the 300 are sent one by one and not
                    // in a single burst.
                    for (int i = 0; i < 300; ++i) {
                        TeamClient& me = TeamClient::Own();
                        me.ChatTeam(me.Words("We water our words every day, and you?"),
                                    [](const auto&) {});
                        game.Wait(1);
                    }
                    DialogController::instance->ShowDialog(DialogType::TeamsDialog,
                                                           DialogShow::REPLACE_CURRENT);
                    // The worst frame is kept, not the mean: one hitch among 240 smooth frames
                    // would hardly move a mean.
                    double longest = 0;
                    for (int i = 0; i < 240; ++i)
                        longest = std::max(longest, Benchmark::Milliseconds(frame, 1, 1));
                    Benchmark::Print("the longest frame while 300 entries open", longest, "ms", 8);
                }};

}   // namespace
