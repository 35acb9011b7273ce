#include "game/shell/loading.h"

#include <gtest/gtest.h>

#include "engine/ui/button.h"
#include "game/locale/select_language_dialog.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/state/config_controller.h"
#include "tests/test_game.h"

namespace {

namespace fs = std::filesystem;

SelectLanguageDialog* Question() {
    return Scenes::Root()->Find<SelectLanguageDialog>("select_language_dialog");
}

}   // namespace

TEST(Loading, AsksForTheLanguageUntilItIsChosen) {
    TestDevice device;
    for (float killedAfter : {0.0f, 0.5f, 2.0f}) {
        SCOPED_TRACE(killedAfter);
        TestGame game(device.Data());
        game.Step(killedAfter);
        device.Kill();
    }
    {
        TestGame game(device.Data(), true);
        game.Step(1.5f);
        ASSERT_TRUE(Question());
        Question()->Submit();
        game.Step(0.5f);
        device.Kill();
    }
    TestGame game(device.Data(), true);
    game.Step(2.9f);
    EXPECT_EQ(Scenes::Current(), 2);
    EXPECT_TRUE(DictionaryManager::CheckContainDictionaryByLanguage("garden"));
}

TEST(Loading, LeadsOnWhateverTheFilesHold) {
    for (const char* damage : {"", "rubbish"}) {
        SCOPED_TRACE(damage);
        TestDevice device;
        {
            TestGame game(device.Data());
            game.Step(1.5f);
            Question()->Submit();
            game.Step(0.5f);
            ConfigController::SetLevelMaxReached(12);
        }
        for (const auto& file : fs::recursive_directory_iterator(device.Data())) {
            if (file.is_regular_file()) Files::Write(file.path(), damage);
        }
        TestGame game(device.Data());
        game.Step(1.5f);
        if (auto* question = Question()) question->Submit();   // Nothing is known of her.
        game.Step(3.5f);
        EXPECT_GT(Scenes::Current(), 0);
        EXPECT_TRUE(DictionaryManager::CheckContainDictionaryByLanguage("garden"));
    }
}
