/*
 * Tests how the game treats the files in its data folder. Clearing the player is driven through
 * the scene that does it, odd files through whole runs of the game on a TestDevice, and reads and
 * writes beside the frame through a stage whose frames must pass before a callback comes.
 */
#include "engine/store/files.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include <fstream>

#include "engine/core/scenes.h"
#include "game/state/cutils_install.h"
#include "game/state/file_manager.h"
#include "game/state/prefs_progress.h"
#include "platform/services.h"
#include "tests/test_game.h"
#include "tests/test_stage.h"

namespace {

namespace fs = std::filesystem;

TEST(PlayerFiles, ForgetsThePlayerWhole) {
    TestStage stage;
    CPlayerPrefs::Open();
    ConfigController::Start();
    Prefs::currentLevel = 5;
    // Names close to those below: background_hike.png has no number and player.db.mine isn't a
    // damaged store, so a deletion by too wide a pattern shows here.
    const std::vector<std::string> others{"background_hike.png", "player.db.mine", "settings.json"};
    const std::vector<std::string> own{"background_12.png", "background_7.png.31-4.tmp",
                                       "events.log", "pictures/team.png", "player.db.damaged2"};
    for (const auto& names : {others, own})
        for (const std::string& name : names)
            Files::Write(name, "{}");
    Scenes::Persistent().Add("service");
    // The player must count as known before the clearing, or the true below would prove nothing.
    ConfigController::Start();
    EXPECT_FALSE(ConfigController::instance.isNewUser);

    Scenes::Load("clear_all_data_controller");
    stage.Frames(2);   // The scene loads, and its first frame ends the services.
    stage.TheWorld().Frame(1.0 / 60);
    EXPECT_EQ(Scenes::Persistent().ChildCount(), 0);
    EXPECT_EQ(Prefs::currentLevel, 0);
    EXPECT_TRUE(ConfigController::instance.isNewUser);
    for (const std::string& name : others)
        EXPECT_TRUE(Files::Exists(name)) << name;
    for (const std::string& name : own)
        EXPECT_FALSE(Files::Exists(name)) << name;
    CPlayerPrefs::Open();
    EXPECT_TRUE(CUtils::IsFirstPlay());   // The new store lies on the disk.
}

TEST(PlayerFiles, StartWithPipesAndHugeFilesInTheirPlace) {
    for (const bool isPipe : {true, false}) {
        SCOPED_TRACE(isPipe ? "pipes" : "huge files");
        const TestDevice device;
        fs::create_directories(device.Data() / "outbox");
        for (const char* name :
             {"player.db", "player.db-wal", "player.db.copy", "player.db.saved", "dictionary.db",
              "events.log", "reminders.json", "settings.json", "remote_config.json", "store.json",
              "background_0.png", "bg_loading.png", "icon_special_sale.png", "opened_link",
              "outbox/1", "pictures"}) {
            const fs::path file = device.Data() / name;
            fs::remove(file);
            // Opening a pipe to read waits for a writer, so a careless start would hang. The huge
            // files are made by size alone, without writing 100 GB; reading one whole would
            // exhaust the memory.
            if (isPipe) {
                ASSERT_EQ(mkfifo(file.c_str(), 0600), 0);
            } else {
                std::ofstream(file).close();
                fs::resize_file(file, 100'000'000'000);
            }
        }
        // The first run finds level 0 and sets 1; the second must find that 1, so the store was
        // replaced by one that lasts.
        for (int run = 0; run < 2; ++run) {
            TestGame game(device.Data());
            game.Step(6);
            EXPECT_EQ(Prefs::currentLevel, run);
            Prefs::currentLevel = 1;
            platform::services.notifications->Schedule({});
        }
    }
}

TEST(PlayerFiles, ReadsAndWritesFilesBesideTheFrame) {
    TestStage stage;
    std::vector<std::string> seen;
    auto file = Files::PathOf("a/b.bin");
    FileManager::ReadFile(file, [&](auto bytes) { seen.push_back(bytes.value_or("none")); });
    stage.Frames(1);
    FileManager::WriteFile(file, "longer", [&](bool ok) { seen.push_back(ok ? "ok" : "failed"); });
    stage.Frames(1);
    // Shorter than the text before it: a write over the old bytes would leave "shortr".
    FileManager::WriteFile(file, "short");
    stage.Frames(1);
    FileManager::ReadFile(file, [&](auto bytes) { seen.push_back(bytes.value_or("none")); });
    // The second read has been asked for, but no frame has passed since.
    EXPECT_EQ(seen, (std::vector<std::string>{"none", "ok"}));
    stage.Frames(1);
    EXPECT_EQ(seen.back(), "short");
}

}   // namespace
