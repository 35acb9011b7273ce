#include "game/shell/loading.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/core/clock.h"
#include "engine/core/scenes.h"
#include "engine/program.h"
#include "engine/store/files.h"
#include "engine/store/preference_store.h"
#include "engine/ui/button.h"
#include "game/locale/select_language_dialog.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/state/config_controller.h"

namespace {

namespace fs = std::filesystem;

// A folder for the player's files that outlives the game.
class Device {
public:
    Device() : folder_(fs::temp_directory_path() / Join("trelvan-start-", getpid())) { Clear(); }
    ~Device() { Clear(); }

    fs::path Data() const { return folder_ / Join("data", copies_); }
    // What a kill at this moment would leave behind.
    void Kill() {
        CPlayerPrefs::SaveAndWait();   // The disk is as fast as made-up time.
        fs::path before = Data();
        ++copies_;
        fs::copy(before, Data(), fs::copy_options::recursive);
    }

private:
    void Clear() { fs::remove_all(folder_); }

    fs::path folder_;
    int copies_ = 0;
};

// One run of the game, from the loading scene on.
class Game {
public:
    explicit Game(const fs::path& data, bool offline = false)
        : program_({.data = data, .window = false, .seed = 1, .offline = offline}) {
        Scenes::Load(0);
        Step(0.1f);
    }

    void Step(float seconds) {
        for (double end = Clock::Time() + seconds - 1e-6; Clock::Time() < end;) {
            program_.Frame(1.0 / 60);
            program_.EndFrame();
        }
    }
    SelectLanguageDialog* Question() const {
        return Scenes::Root()->Find<SelectLanguageDialog>("select_language_dialog");
    }

private:
    Program program_;
};

}   // namespace

TEST(Loading, AsksForTheLanguageUntilItIsChosen) {
    Device device;
    for (float killedAfter : {0.0f, 0.5f, 2.0f}) {
        SCOPED_TRACE(killedAfter);
        Game game(device.Data());
        game.Step(killedAfter);
        device.Kill();
    }
    {
        Game game(device.Data(), true);
        game.Step(1.5f);
        ASSERT_TRUE(game.Question());
        game.Question()->Submit();
        game.Step(0.5f);
        device.Kill();
    }
    Game game(device.Data(), true);
    game.Step(2.9f);
    EXPECT_EQ(Scenes::Current(), 2);
    EXPECT_TRUE(DictionaryManager::CheckContainDictionaryByLanguage("garden"));
}

TEST(Loading, LeadsOnWhateverTheFilesHold) {
    for (const char* damage : {"", "rubbish"}) {
        SCOPED_TRACE(damage);
        Device device;
        {
            Game game(device.Data());
            game.Step(1.5f);
            game.Question()->Submit();
            game.Step(0.5f);
            ConfigController::SetLevelMaxReached(12);
        }
        for (const auto& file : fs::recursive_directory_iterator(device.Data())) {
            if (file.is_regular_file()) Files::Write(file.path(), damage);
        }
        Game game(device.Data());
        game.Step(1.5f);
        if (auto* question = game.Question()) question->Submit();   // Nothing is known of her.
        game.Step(3.5f);
        EXPECT_GT(Scenes::Current(), 0);
        EXPECT_TRUE(DictionaryManager::CheckContainDictionaryByLanguage("garden"));
    }
}
