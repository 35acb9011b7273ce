/*
 * Starts the game on a device whose files outlast each run and follows it from loading onwards:
 * the question for the language, the way into play, and a link handed over by a second start. A
 * run ends by going out of scope or is cut off with Kill, and the next one on the same device
 * shows what was kept.
 */
#include "game/shell/loading.h"

#include <gtest/gtest.h>

#include "engine/ui/button.h"
#include "game/locale/select_language_dialog.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_play.h"
#include "tests/test_game.h"

namespace {

namespace fs = std::filesystem;

// Gives null where the scene holds no such dialog, so check it wherever the question may not come.
SelectLanguageDialog* Question() {
    return Scenes::Root()->Find<SelectLanguageDialog>("select_language_dialog");
}

}   // namespace

TEST(Loading, AsksForTheLanguageUntilItIsChosen) {
    TestDevice device;
    // Cut off at once, after half a second and after two, each time without an answer, so the
    // question has to come again.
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
    // Nobody answers here: the choice has outlasted a Kill half a second after it was made.
    game.Step(2.9f);
    EXPECT_EQ(Scenes::Current(), 2);
    EXPECT_TRUE(DictionaryManager::CheckContainDictionaryByLanguage("garden"));
}

TEST(Loading, AsksInTheDevicesLanguage) {
    const char* before = std::getenv("LANG");
    // Copied, because setenv may overwrite what getenv points to. If LANG was unset, "C" is what
    // stands there afterwards.
    const std::string own = before ? before : "C";
    struct Case {
        const char* device;
        int language;
        const char* play;
    };
    // Italian falls back to language 0.
    for (const Case& c : {Case{"de_DE.UTF-8", 2, "SPIELEN"}, Case{"fr_FR.UTF-8", 1, "JOUER"},
                          Case{"it_IT.UTF-8", 0, "PLAY"}}) {
        SCOPED_TRACE(c.device);
        setenv("LANG", c.device, 1);
        TestDevice device;
        TestGame game(device.Data());
        game.Step(1.8f);
        EXPECT_EQ(Question()->play->label->ShownText(), c.play);
        EXPECT_FALSE(CUtils::IsLanguageChosen());
        Question()->Submit();
        EXPECT_EQ(CUtils::GetIDLanguage(), c.language);
    }
    setenv("LANG", own.c_str(), 1);
}

// As a tapped reminder would, while the game is open.
TEST(Program, OpensTheLinkOfASecondStart) {
    TestDevice device;
    TestGame game(device.Data());
    ASSERT_EQ(Program::Claim({.data = device.Data()}), Program::Claimed::Yes);
    std::vector<std::string> opened;
    const int id =
        Program::onLink.Connect([&](const std::string& link) { opened.push_back(link); });
    auto claimed = Program::Claimed::Yes;
    // On a thread of its own, so that this one can go on taking links meanwhile: 500 times 10 ms,
    // or about five seconds at most. claimed is read only after the join.
    std::thread second(
        [&] { claimed = Program::Claim({.data = device.Data(), .link = "trelvan://openevent"}); });
    for (int i = 0; i < 500 && opened.empty(); ++i) {
        game.Run().TakeLink();
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    second.join();
    EXPECT_EQ(claimed, Program::Claimed::LinkHandedOver);
    // One more look, as a link delivered twice would show up here.
    game.Run().TakeLink();
    EXPECT_EQ(opened, std::vector<std::string>{"trelvan://openevent"});
    // The handler refers to a local vector, so it has to go before the test ends.
    Program::onLink.Disconnect(id);
}

TEST(Loading, LeadsOnWhateverTheFilesHold) {
    for (const char* damage : {"", "rubbish"}) {
        SCOPED_TRACE(damage);
        TestDevice device;
        {
            // This run is over before its files are overwritten, so it can't write them again.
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
