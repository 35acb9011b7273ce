/*
 * Plays the letter wheel together with the board, the word bubble and the line drawer on a stage.
 * A simulated finger sends touch events; the drawer makes a word of them, the bubble shows it, and
 * lifting the finger hands it to the board. The fixture opens a fresh wheel and board, while
 * stage, host and bubble stay for the whole test. The drawer is reached through its static
 * instance, whose flags open or close the input.
 */
#include <gtest/gtest.h>

#include "engine/draw/label.h"
#include "engine/ui/plate.h"
#include "game/play/play_events.h"
#include "game/play/play_host.h"
#include "game/play/text_preview.h"
#include "game/play/wheel/line_drawer.h"
#include "game/play/wheel/pan.h"
#include "game/play/wheel/wheel_letter.h"
#include "game/play/word_region.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_progress.h"
#include "tests/play/crossed_level.h"
#include "tests/ui/finger.h"

namespace {

class Host : public PlayHost {
public:
    int pulses = 0;
    bool blocks = false, locked = false;

    void PulseHintLamp() override { ++pulses; }
    bool BlocksWheel() const override { return blocks; }
    bool InputLocked() const override { return locked; }
};

class WheelTest : public testing::Test {
protected:
    WheelTest() {
        Prefs::currentLevel = 4;
        Prefs::unlockedLevel = 4;
        CUtils::SetIsShowGuideLevelOne(true);
        Open();
    }
    void Open(const GameLevel& level = kCrossedLevel) {
        // Both are empty at the first call. Later the frame below lets the old ones go before new
        // ones are opened.
        if (wheel) wheel->Destroy();
        if (board) board->Destroy();
        stage.Frames(1);
        wheel = stage.Open<Pan>("pan");
        board = stage.Open<WordRegion>("word_region");
        wheel->Load(level);
        board->Load(level);
        LineDrawer::instance->isTouch = true;
        // Gives the letters time to reach their places, where the finger will look for them.
        stage.Step(2);
    }
    Vec2 Place(std::string_view letter) const {
        int slot = 0;
        // The letter must be on the wheel, for the search has no other end. Of two equal letters
        // it finds the one in the lower slot.
        while (wheel->Spell({slot}) != letter)
            ++slot;
        return wheel->SlotPosition(slot);
    }
    // The whole word between two frames, by a finger that misses each letter's middle by so much.
    void Flick(std::string_view letters, float misses = 0) {
        const auto near = [&](size_t letter) {
            return Place(letters.substr(letter, 1)) +
                   Vec2{Random::Range(-misses, misses), Random::Range(-misses, misses)};
        };
        Send(Kind::Down, near(0));
        // No frame runs between these events, so the word must come from the events themselves and
        // not from where the finger is once per frame.
        for (size_t i = 1; i < letters.size(); ++i)
            Send(Kind::Move, near(i));
        stage.Frames(2);
    }
    void Lift() {
        // Lifts the finger where it last was, so that lifting adds no way of its own.
        Send(Kind::Up, Touch::Position());
        stage.Frames(2);
    }
    // The text alone would not do: it is asked only while the bubble is visible.
    std::string Bubble() const { return preview.content->ActiveSelf() ? preview.GetText() : ""; }

    // Members are made in this order and destroyed in reverse, so the stage is there before the
    // bubble is opened on it and goes last.
    TestStage stage;
    Host host;
    TextPreview& preview = stage.Open<TextPreview>("text_preview");
    Ref<Pan> wheel;
    Ref<WordRegion> board;
};

TEST_F(WheelTest, SpellsTheWordOfASwipeHoweverFast) {
    Flick("CAT");
    EXPECT_EQ(Bubble(), "CAT");
    // A word in the bubble does not count yet; only lifting the finger gives it to the board.
    EXPECT_FALSE(board->Model().CheckLineWordIsShow(1));
    Lift();
    EXPECT_TRUE(board->Model().CheckLineWordIsShow(1));
    stage.Step(1);
    EXPECT_EQ(Bubble(), "");
}

// Trivia has the longest words: a straight line catches no letter on its way.
TEST_F(WheelTest, LetsTheFingerPassBetweenEightLetters) {
    Open({.word = "TRIANGLE", .answers = "TRIANGLE"});
    for (int order = 0; order < 50; ++order) {
        wheel->Shuffle();
        stage.Step(0.3f);
        Flick("TRIANGLE", 3);
        ASSERT_EQ(Bubble(), "TRIANGLE") << wheel->Spell({0, 1, 2, 3, 4, 5, 6, 7});
        // The word is dropped before the finger lifts. Otherwise the only answer would be found in
        // the first round, and the other orders would have no open level.
        LineDrawer::instance->win = true;   // Drops it.
        stage.Frames(2);
        LineDrawer::instance->win = false;
        Send(Kind::Up, Touch::Position());
        stage.Frames(2);
    }
}

// The finger is down before the letters come, and has left before words count.
TEST_F(WheelTest, KeepsAHastyWordUntilTheLevelBegins) {
    // Taken from the wheel that is about to go. They hold for the next one too, because the level
    // comes back with the order it was left in.
    const std::array places{Place("C"), Place("A"), Place("T")};
    wheel->Destroy();
    stage.Frames(1);
    wheel = stage.Open<Pan>("pan");
    wheel->Load(kCrossedLevel);
    LineDrawer& drawer = *LineDrawer::instance;
    drawer.opensSoon = true;
    Send(Kind::Down, places[0]);
    stage.Step(1);
    Send(Kind::Move, places[1]);
    Send(Kind::Move, places[2]);
    stage.Frames(2);
    EXPECT_EQ(Bubble(), "CAT");
    Lift();
    stage.Step(0.5f);
    EXPECT_EQ(Bubble(), "CAT");
    EXPECT_FALSE(board->Model().CheckLineWordIsShow(1));
    // The waiting word is judged within this call: no frame runs before the board is asked.
    drawer.Open();
    EXPECT_TRUE(board->Model().CheckLineWordIsShow(1));
}

TEST_F(WheelTest, AnswersAStillFingerWithoutDrawing) {
    const Label& letter = *wheel->LetterTexts()[0]->text;
    // A copy, since the colour of the label itself changes below.
    const Color resting = letter.color;
    Send(Kind::Down, Place("C"));
    stage.Frames(1);
    // The touched letter lights up at once, but it makes no word until the finger moves.
    EXPECT_NE(letter.color, resting);
    EXPECT_EQ(Bubble(), "");
    Lift();
    stage.Step(0.3f);
    EXPECT_EQ(letter.color, resting);
}

TEST_F(WheelTest, DropsAWordThatIsCutOff) {
    std::vector<std::string> drawn;
    // Hears each word that is handed over. It must stay silent through all the cases.
    PlayEvents::onWordDrawn.Connect(*wheel,
                                    [&](const DrawnWord& word) { drawn.push_back(word.word); });
    struct Case {
        const char* what;
        std::function<void()> cut;
    };
    const Case cases[] = {
        {"the system takes the touch", [] { Send(Kind::Cancel); }},
        {"a guide comes", [this] { host.blocks = true; }},
        {"input closes", [] { LineDrawer::instance->isTouch = false; }},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        Flick("CA");
        c.cut();
        stage.Frames(1);
        EXPECT_EQ(Bubble(), "");
        // The finger is still down after the cut, and lifting it must not send what was left of
        // the word.
        Lift();
        host.blocks = false;
        LineDrawer::instance->isTouch = true;
        EXPECT_TRUE(drawn.empty());
        Flick("TO");
        EXPECT_EQ(Bubble(), "TO");   // Not CATO.
        // TO is an answer. It is cancelled too, so that it is neither handed over nor solved
        // before the next case.
        Send(Kind::Cancel);
        stage.Frames(2);
    }
}

TEST_F(WheelTest, KeepsItsOrderUntilItIsShuffled) {
    const std::vector<int> first = wheel->Indexes();
    // The new wheel has to read the order from storage, as nothing else of the old one is left.
    Open();
    EXPECT_EQ(wheel->Indexes(), first);
    wheel->Shuffle();
    const std::vector<int> shuffled = wheel->Indexes();
    EXPECT_NE(shuffled, first);
    Flick("COD");   // The letters are caught where they go, also before they are there.
    EXPECT_EQ(Bubble(), "COD");
    Lift();
    Open();
    EXPECT_EQ(wheel->Indexes(), shuffled);
    LineDrawer::instance->isTouch = false;
    wheel->Shuffle();
    // While the input is closed, shuffling leaves the order alone.
    EXPECT_EQ(wheel->Indexes(), shuffled);
}

// As older versions have stored it, with a crude word on top.
TEST_F(WheelTest, MixesAKeptOrderThatNobodyShouldRead) {
    const Position at = Prefs::CurrentPosition();
    // Each index from 0 to 4 stands here once, so the order fits five letters. Only what it spells
    // can be the reason to replace it.
    const std::vector<int> kept{0, 1, 2, 3, 4};
    Prefs::SetPanWordIndexes(at.world, at.subWorld, at.level, kept);
    Open({.name = "Level_4", .word = "TITLE", .answers = "TILE", .dataGrid = {"T0|I0|L0|E0"}});
    EXPECT_NE(wheel->Indexes(), kept);
    // The new order is also stored in place of the old one, so the next visit finds it.
    EXPECT_EQ(Prefs::GetPanWordIndexes(at.world, at.subWorld, at.level), wheel->Indexes());
}

TEST_F(WheelTest, GivesTheBubbleToTheNextWordAtOnce) {
    // The old word may leave the bubble small or its letters faint. The next word must find size
    // and opacity restored, for the bubble and for each letter in it.
    const auto holds = [&](std::string_view word) {
        EXPECT_EQ(Bubble(), word);
        EXPECT_EQ(preview.content->scale, (Vec2{1, 1}));
        EXPECT_EQ(preview.blockBoder->alpha, 1);
        for (const Component* letter : preview.blockBoder->Children())
            EXPECT_EQ(letter->alpha, 1);
    };
    struct Case {
        const char* what;
        std::string_view word;
        float seconds;
    };
    for (const Case& c :
         {Case{"shrinks towards the jar", "COT", 0.3f}, Case{"flies to its squares", "CAT", 0}}) {
        SCOPED_TRACE(c.what);
        Flick(c.word);
        Lift();
        // COT is no answer. The test itself announces it as an extra word, to start the way to the
        // jar.
        if (c.word == "COT") PlayEvents::onExtraWord("cot");
        stage.Step(c.seconds);
        Flick("TOD");
        holds("TOD");
        stage.Step(1);
        // Asked again after a second, when a movement left over from the old word would have
        // changed the bubble.
        holds("TOD");
        Lift();
        stage.Step(1);
    }
    preview.ShowForbiddenExtraWordNoti("No 3-letter words");
    Flick("TOD");
    // A new word also puts away the notice about forbidden lengths.
    EXPECT_FALSE(preview.numLetterForbiddenContent->ActiveSelf());
    Lift();
}

TEST_F(WheelTest, RemindsTheIdlePlayerOfHints) {
    Flick("CA");
    Lift();
    host.pulses = 0;
    struct Case {
        float seconds;
        bool locked;
        int pulses;
    };
    // The first reminder comes between 4.5 and 6.5 idle seconds, not counting the locked 20, in
    // which none may come. Two seconds after the lock are enough, so the lock does not begin the
    // wait anew. The second one takes longer: 14 more seconds bring nothing, 16 do.
    for (const Case& c : {Case{4.5f, false, 0}, Case{20, true, 0}, Case{2, false, 1},
                          Case{14, false, 1}, Case{2, false, 2}}) {
        host.locked = c.locked;
        stage.Step(c.seconds);
        EXPECT_EQ(host.pulses, c.pulses);
    }
}

TEST_F(WheelTest, SolvesItselfInTheTestMode) {
    ConfigController::instance.finalTestMode = true;
    wheel->OnCheatClick();
    // It begins with the first answer in the level's list, which is TO.
    EXPECT_EQ(Bubble(), "TO");
    stage.Step(1.1f);
    EXPECT_TRUE(board->Model().CheckLineWordIsShow(0));
    const std::vector<int> order = wheel->Indexes();
    // Shuffling is refused while the wheel solves itself: the order stays, and the remaining
    // answers are still completed.
    wheel->Shuffle();
    stage.Step(0.5f);
    EXPECT_TRUE(board->LevelComplete());
    EXPECT_EQ(wheel->Indexes(), order);
}

}   // namespace
