/*
 * Tests extra words from the stored lists up to the dialog that pays for them. WordListController
 * keeps the words for each language, ExtraWord takes new ones and shows the jar, and
 * ExtraWordDialog pays for them by tens. These parts share global state, so each case begins with
 * a new TestStage, and words meant to be in the jar at the start are added before it opens.
 */
#include "game/play/found/extra_word.h"

#include <gtest/gtest.h>

#include "engine/ui/button.h"
#include "game/analytics/analytics_remote.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/play/dictionary/data_service.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/found/extra_word_dialog.h"
#include "game/play/found/word_list_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_progress.h"
#include "tests/ui/finger.h"

namespace {

// Each letter is an extra word: "abc" are three.
void Find(const std::string& words, bool areExtra = true) {
    // The flag chooses the list: extra words go to the jar, the others to what GetAnswerProcess
    // returns.
    for (char word : words)
        WordListController::AddToExtraWord({.word = {word}, .isExtraWord = areExtra});
}

std::string InJar() {
    std::string words;
    for (const std::string& word : WordListController::GetExtraWord())
        words += word;
    return words;
}

class ExtraWordTest : public testing::Test {
protected:
    // The stage is a member, so it is ready before this body runs, and it outlives the body of the
    // destructor, where the dictionary closes.
    ExtraWordTest() { DonotDestroyOnLoad::Create(); }
    ~ExtraWordTest() override { DictionaryManager::Close(); }

    ExtraWord& Open() {
        ExtraWord& jar = stage.Open<ExtraWord>("extra_word");
        // A jar that is already full opens its dialog in this step.
        stage.Step(1);
        return jar;
    }
    static ExtraWordDialog* Claim() {
        return DialogController::instance->Current<ExtraWordDialog>();
    }

    TestStage stage;
};

}   // namespace

TEST(WordListController, PaysTenWordsAndKeepsTheRest) {
    struct Case {
        std::string found;
        std::string left;
    };
    // The ten oldest entries go, and a doubled one counts twice: of "aabcdefghijk" that is a, a
    // and b to i, which leaves "jk". With fewer than ten, as in "abc", nothing stays.
    for (const Case& c : {Case{"", ""}, Case{"abc", ""}, Case{"abcdefghijkl", "kl"},
                          Case{"aabcdefghijk", "jk"}}) {   // One was noted twice.
        SCOPED_TRACE(c.found);
        TestStage stage;
        Find("xyz", false);
        Find(c.found);
        WordListController::ClearAllExtraWordProcess();
        EXPECT_EQ(InJar(), c.left);
        // The call before took only extra words, so the three others are still there. The next
        // call removes those and leaves the jar alone.
        EXPECT_EQ(WordListController::GetAnswerProcess().size(), 3u);
        WordListController::ClearExtraWordProcess();
        EXPECT_EQ(InJar(), c.left);
        EXPECT_TRUE(WordListController::GetAnswerProcess().empty());
    }
}

TEST(WordListController, KeepsAListForEachLanguageInTheStoredForm) {
    TestStage stage;
    WordListController::AddToExtraWord(
        {.word = "tea", .isExtraWord = true, .level = 3, .subworld = 2, .world = 1});
    CUtils::SetIDLanguage(2);
    EXPECT_EQ(InJar(), "");
    Find("ü");
    // Position 0 means that the stored text begins like this, so the names and their order are
    // fixed. The word for language 2 lands in wordModelGe, while "tea" stays in the first list.
    EXPECT_EQ(CUtils::GetExtraWordProcess().find(
                  R"({"wordModel":[{"word":"tea","isExtraWord":true,"level":3,"subworld":2,)"
                  R"("world":1,"isDaily":false}],"wordModelFr":[],"wordModelGe":[{)"),
              0u);
    // Text that can't be read counts as an empty jar.
    CUtils::SetExtraWordProcess("{damaged");
    EXPECT_EQ(InJar(), "");
}

TEST_F(ExtraWordTest, TakesNewWordsAndPointsAtOldOnes) {
    DictionaryManager::Init();
    DictionaryManager::DicDataService()->Change([](DataService& data) {
        data.InsertAllDB(0, {"tea", "eat", "ate"});
    });
    // This makes "ate" an old word: below, it stays out of the jar and is named in
    // ExtraWordAlready. The second "TEA" stays out as well, but isn't named.
    DictionaryManager::UpdateExtraWordByLanguage("ate", 0, 0, 0);
    stage.Frames(2);
    ExtraWord& jar = Open();
    EXPECT_FALSE(jar.jar->ActiveSelf());   // It comes with the first word.

    struct Case {
        std::string word;
        std::string inJar;
        std::string already;
    };
    for (const Case& c : {Case{"TEA", "TEA", ""},
                          {"EAT", "TEAEAT", ""},
                          {"TEA", "TEAEAT", ""},
                          {"ATE", "TEAEAT", "ATE"}}) {
        SCOPED_TRACE(c.word);
        jar.ProcessWorld(c.word);
        stage.Step(2);
        EXPECT_EQ(InJar(), c.inJar);
        EXPECT_EQ(jar.ExtraWordAlready, c.already);
    }
    EXPECT_TRUE(jar.jar->ActiveSelf());
    EXPECT_FALSE(Prefs::FirstCollectExtraWord);
    // The repeated and the old word add nothing to the count or to the level's words.
    EXPECT_EQ(Prefs::totalExtraAdded, 2);
    EXPECT_EQ(Prefs::GetExtraWords(0, 0, 0), (std::vector<std::string>{"TEA", "EAT"}));
}

TEST_F(ExtraWordTest, PaysAFullJarOnceForEachTenWords) {
    CurrencyController::SetBalance(0);
    Find("abcdefghijklmnopqrstuvw");
    Open();   // Full: its dialog opens.
    ASSERT_TRUE(Claim());
    // 23 words pay twice, 25 coins for each ten, and leave three. The dialog can't be closed after
    // the first claim, as 13 words still wait. The last two clicks find too few words and pay
    // nothing.
    for (int coins : {25, 50, 50, 50}) {
        Claim()->OnClaimClick();
        EXPECT_EQ(Claim()->closeButton->ActiveSelf(), coins == 50);
        CurrencyController::SettleAll();   // The scene could end now.
        EXPECT_EQ(CurrencyController::GetBalance(), coins);
    }
    EXPECT_EQ(InJar(), "uvw");

    // Three and seven make ten again. With the video they bring 50 coins, twice the usual 25, so
    // 50 becomes 100.
    Find("abcdefg");
    Claim()->VideoRewarded(VideoRewardType::EXTRA_WORD);
    stage.Step(4);
    EXPECT_EQ(CurrencyController::GetBalance(), 100);
}

TEST_F(ExtraWordTest, OpensAFullJarOnceTheFingerIsUp) {
    Find("abcdefghi");
    ExtraWord& jar = Open();
    Send(Kind::Down);
    stage.Frames(1);
    // The tenth word comes while the finger is down, so UpdateUI must hold the dialog back until
    // the finger goes up.
    Find("j");
    jar.UpdateUI();
    stage.Step(1);
    EXPECT_FALSE(Claim());
    Send(Kind::Up);
    stage.Frames(2);
    EXPECT_TRUE(Claim());
}

TEST_F(ExtraWordTest, NeedsMoreWordsOnlyAfterItHasPaid) {
    Analytics::NumWordExtraCollect = 15;   // From the server.
    Find("abcdefghijkl");
    Open();
    ASSERT_TRUE(Claim());
    // The jar keeps its old goal of ten until it has paid. Then two of the twelve words are left,
    // and the new goal of 15 applies.
    EXPECT_EQ(Claim()->progressText->label->ShownText(), "12/10");
    Claim()->OnClaimClick();
    EXPECT_EQ(Claim()->progressText->label->ShownText(), "2/15");
    // The goal is global, so later tests need the default back.
    Analytics::InitDefaultConfigAds();
}
