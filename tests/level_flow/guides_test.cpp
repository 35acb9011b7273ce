/*
 * Checks when guides appear over a level, what they say and what makes them go. A stage sets the
 * level, loads the play scene and looks for the open guide; the tests then compare its text with
 * the translated one, touch where it points or elsewhere, and step the clock. Guides depend on
 * stored flags, so a flag is set before the scene is loaded, and loading the scene again shows
 * whether a guide was used up. Other tests set guides against words being drawn, dialogs, praise,
 * ads and squirrels that hop about.
 */
#include <gtest/gtest.h>

#include "engine/input/input.h"
#include "engine/ui/plate.h"
#include "game/events/collect_event_button.h"
#include "game/events/countdown_gift.h"
#include "game/events/weekday/event_kinds.h"
#include "game/level_flow/boosters/booster_bar.h"
#include "game/level_flow/guides/guide_controller_qz.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/play/cell.h"
#include "game/play/compliment.h"
#include "game/play/found/extra_word.h"
#include "game/play/text_preview.h"
#include "game/play/wheel/drawer_base.h"
#include "game/play/wheel/wheel_base.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_guides.h"
#include "game/ui/guides/guide_veil.h"
#include "tests/level_flow/play_stage.h"
#include "tests/ready_ads.h"

namespace {

constexpr float kFinger = 0.1f;   // Seconds.

struct GuideStage : PlayStage {
    // Begins on level 1 and then loads the wanted one. Tests that have to change a flag first
    // construct the stage with 1, set the flag and call Play themselves.
    explicit GuideStage(int level) : PlayStage(1) { Play(level); }
    void Play(int level) {
        ConfigController::SetLevelMaxReached(level - 1);
        ConfigController::CheckSetMaxLevel();
        // Builds the scene anew, so boards, notes and guides have to be fetched again after each
        // Play.
        Scenes::Load(Const::INDEX_SCENE_MAIN);
        Step(3);
    }

    // Gives the first open guide, or null if there is none. Says turns that null into an empty
    // text, so comparing with "" means that no guide is open.
    GuideVeil* Guide() {
        for (GuideVeil* guide : TheWorld().Root().GetInChildren<GuideVeil>())
            if (guide->IsOpen()) return guide;
        return nullptr;
    }
    std::string Says() { return Guide() ? Guide()->message->label->ShownText() : ""; }
    BoardBase& Board() { return *BoardBase::current; }
    // Hands the answer straight to the board without drawing it on the wheel. Guides that watch
    // for a finger notice nothing of it.
    void Find(int answer) { Board().CheckAnswer(Board().Answer(answer)); }

    // On what the hand lies on, or on another place.
    void Touch() { Touch(Guide()->Asked()->WorldArea().Middle()); }
    // Takes 0.6 seconds in all: a tenth with the finger down and half a second after it for the
    // guide to react. Tests that count idle time have to reckon with that.
    void Touch(Vec2 at) {
        Input::Push({.kind = InputEvent::Kind::Down, .position = at});
        Step(kFinger);
        Input::Push({.kind = InputEvent::Kind::Up, .position = at});
        Step(0.5f);
    }
};

// Drops what stands between angle brackets: "<b>Go</b> on" becomes "Go on". An opening bracket
// that is never closed swallows the rest.
std::string Plain(const std::string& text) {
    std::string plain;
    bool inTag = false;
    for (char c : text) {
        if (c == '<') inTag = true;
        if (!inTag) plain += c;
        // Tested after the append, so that the closing bracket itself is dropped too.
        if (c == '>') inTag = false;
    }
    return plain;
}

// The expected text in the current language, without tags, so that it can be compared with what a
// label shows.
template <class... Values>
std::string Text_(std::string_view key, const Values&... values) {
    return Plain(DataMultiLanguage::Get(key, values...));
}

}   // namespace

TEST(Guides, TeachTheFirstLevelWordByWord) {
    GuideStage stage(1);
    const BoardModel& board = stage.Board().Model();
    ASSERT_EQ(board.answers.size(), 2u);
    EXPECT_EQ(stage.Says(), Text_("main_guideSwipe", board.answers[0]));
    EXPECT_TRUE(DrawerBase::current->IsOpen());
    EXPECT_FALSE(Input::IsOpenToTouch(*stage.Controller().shuffleButton));
    stage.Step(2.5f);
    EXPECT_TRUE(GuideControllerQZ::Instance->IsDrawing());

    // The guide must go for the moment and then come back for the same first word, now with its
    // second text. Finding that word as well completes the level of two answers.
    stage.Find(1);   // Not the one that was asked for.
    stage.Step(0.5f);
    EXPECT_EQ(stage.Says(), "");
    stage.Step(1.5f);
    EXPECT_EQ(stage.Says(), Text_("main_guideSwipe1", board.answers[0]));
    EXPECT_TRUE(GuideControllerQZ::Instance->IsDrawing());
    stage.Find(0);
    EXPECT_TRUE(stage.Controller().IsWin());
    stage.Step(0.5f);
    EXPECT_EQ(stage.Says(), "");
    // A win has to stop the drawing hand and undo the raised sorting of the wheel and the cells,
    // or they would stay above the rest.
    EXPECT_FALSE(GuideControllerQZ::Instance->IsDrawing());
    EXPECT_FALSE(WheelBase::current->sorting);   // All is back in its place.
    for (const Ref<Cell>& cell : stage.Board().Cells())
        EXPECT_FALSE(cell->sorting);
}

TEST(Guides, ExplainEachThingOnceWhenItFirstMatters) {
    struct Case {
        int level;
        const char* text;
        // The empty value stands for a touch that opens nothing.
        DialogType opens = DialogType{};   // By the touch that it asks for.
        bool afterAWord = false;
    };
    // One row for each level at which something is explained. The dictionary's row waits for a
    // first found word, so there the guide must be silent before it.
    for (const Case& c :
         {Case{3, "guideHint"}, Case{9, "play_level_without_short_words"},
          Case{25, "dictionWordFirst_messager", DialogType::dictionary, true},
          Case{15, "main_guideSpin1", DialogType::LuckySpin}, Case{30, "toast_show_UnlockPickUps"},
          Case{50, "toast_show_UnlockPowups"}}) {
        SCOPED_TRACE(c.level);
        GuideStage stage(1);
        // Set before Play. On level 9 the sign against short words counts as not yet explained;
        // elsewhere it is out of the way and can't take the place of the guide under test.
        Prefs::isShowNoXLettersWord = c.level != 9;
        stage.Play(c.level);
        if (c.afterAWord) {
            EXPECT_EQ(stage.Says(), "");
            stage.Find(0);
            stage.Step(2);
        }
        // The text about short words names the longest length that isn't accepted: if the shortest
        // answer has 4 letters, it says 3.
        const int shortest = stage.Board().Model().ShortestAnswerLength();
        const std::string text = Text_(c.text, shortest - 1);
        ASSERT_TRUE(stage.Says().starts_with(text)) << stage.Says();
        EXPECT_FALSE(DrawerBase::current->IsOpen());
        stage.Touch();
        // Another guide may follow at once, so the check is that this text has gone, not that
        // nothing is said.
        EXPECT_FALSE(stage.Says().starts_with(text));
        if (c.opens != DialogType{}) {
            EXPECT_TRUE(DialogController::instance->IsDialogShowing(c.opens));
            DialogController::instance->CloseCurrentDialog();
        }

        // Loads the same level with the flags as the guide left them. Now it must stay silent,
        // even after another word is found.
        Scenes::Load(Const::INDEX_SCENE_MAIN);
        stage.Step(3);
        if (c.afterAWord) {
            stage.Find(1);
            stage.Step(2);
        }
        EXPECT_EQ(stage.Says(), "");
        EXPECT_TRUE(DrawerBase::current->IsOpen());
    }
}

TEST(Guides, GiveAFreeHintToTryItOut) {
    GuideStage stage(3);
    EXPECT_EQ(Prefs::numHint, 1);
    const int coins = CurrencyController::GetBalance();
    // Presses the hint button through the guide: the one given hint goes from 1 to 0, one cell is
    // shown, and the coins stay as they were.
    stage.Touch();
    EXPECT_EQ(Prefs::numHint, 0);
    EXPECT_EQ(CurrencyController::GetBalance(), coins);
    EXPECT_EQ(stage.Board().Model().HiddenCells().size(), stage.Board().Cells().size() - 1);
    EXPECT_TRUE(DrawerBase::current->IsOpen());
}

TEST(Guides, PointAtTheSignAgainstShortWords) {
    GuideStage stage(1);
    Prefs::isShowNoXLettersWord = false;
    stage.Play(9);
    ASSERT_TRUE(stage.Guide());
    // Compares the very object, so it has to be the board's own sign that is pointed at.
    EXPECT_EQ(stage.Guide()->Asked(), stage.Board().forbiddenContent.Get());
}

// A word that is being drawn comes first, then one thing after the other. The touch that ends a
// guide may begin a word.
TEST(Guides, InterruptNeitherAWordNorEachOther) {
    GuideStage stage(25);
    const Vec2 letter = WheelBase::current->SlotPosition(0);
    const auto press = [&](InputEvent::Kind kind) {
        Input::Push({.kind = kind, .position = letter});
        stage.Step(kFinger);
    };
    // Keeps a finger on a letter from here to the Up below. Two guides fall due meanwhile, one for
    // the found word and one for the extra word, and both have to wait.
    press(InputEvent::Kind::Down);
    stage.Find(0);
    stage.Step(2);
    PlayEvents::onFirstExtraWord();
    stage.Step(1);
    EXPECT_EQ(stage.Says(), "");
    press(InputEvent::Kind::Up);
    EXPECT_EQ(stage.Says(), Text_("dictionWordFirst_messager"));
    stage.Touch();
    EXPECT_EQ(stage.Says(), "");   // The dictionary is open.
    DialogController::instance->CloseCurrentDialog();
    stage.Step(1);
    // The second guide comes once the dictionary is closed.
    EXPECT_EQ(stage.Says(), Text_("extraDialogFirst_messager"));
    // Touches a letter rather than the place pointed at, so the guide ends without opening its
    // dialog.
    stage.Touch(letter);
    EXPECT_EQ(stage.Says(), "");
    EXPECT_FALSE(DialogController::instance->IsDialogShowing());
}

// Or the next touch of a quick hand would end it unseen.
TEST(Guides, StayUntilTheyCanBeRead) {
    GuideStage stage(7);
    PlayEvents::onFirstExtraWord();
    stage.Step(0.1f);
    // The first touch goes down a tenth of a second after the event and must not end the guide.
    // The second comes after another 1.1 seconds, 0.6 for the touch and 0.5 for the step, and
    // does.
    for (const char* left : {"extraDialogFirst_messager", ""}) {
        stage.Touch(WheelBase::current->SlotPosition(0));
        EXPECT_EQ(stage.Says(), *left ? Text_(left) : "");
        stage.Step(0.5f);
    }
}

TEST(Guides, ExplainTheNextExtraWordWhereTheLevelEndsWithTheFirst) {
    GuideStage stage(7);
    // The order matters. The first round ends the level, so nothing is explained and the flag has
    // to stay set; the second round needs that flag to get its guide.
    for (const bool isOver : {true, false}) {
        if (isOver) stage.Solve();
        PlayEvents::onFirstExtraWord();
        stage.Step(1);
        EXPECT_EQ(stage.Says(), isOver ? "" : Text_("extraDialogFirst_messager"));
        EXPECT_EQ(Prefs::FirstCollectExtraWord, isOver);
        stage.Play(7);
    }
}

// Beside play, whenever its number changes.
TEST(Guides, TellOfTheFirstKeyUntilItHasGone) {
    GuideStage stage(21);
    const Plate& note = *TextPreview::instance->contentNotify;
    EXPECT_EQ(note.label->ShownText(), Text_("main_guideKey"));
    EXPECT_TRUE(DrawerBase::current->IsOpen());
    // True while a cell with this badge is still hidden. The loop below finds answers in order
    // until that has changed.
    const auto hasKey = [&] {
        return std::ranges::any_of(stage.Board().Model().cells, [](const BoardCell& cell) {
            return cell.badge == TypeCell::BTF && !cell.shown;
        });
    };
    for (int answer = 0; hasKey(); ++answer) {
        PlayEvents::onWordBegun();   // Takes it away.
        EXPECT_FALSE(note.ActiveSelf());
        stage.Find(answer);
        // Each found word brings the note back as long as the key is there; the word that shows
        // the key must not.
        EXPECT_EQ(note.ActiveSelf(), hasKey());
    }
    // Replaces the scene, so the note is fetched again here and the reference above is no longer
    // used.
    stage.Play(24);
    EXPECT_EQ(TextPreview::instance->contentNotify->label->ShownText(), "");
}

// Whichever of them comes first.
TEST(Guides, TellOfTheKeyWhenTheAnswersPraiseHasGone) {
    GuideStage stage(21);
    const Plate& note = *TextPreview::instance->contentNotify;
    for (const bool isPraisedFirst : {false, true}) {
        SCOPED_TRACE(isPraisedFirst);
        // Takes away the note that the round before left behind, so that both orders start alike.
        PlayEvents::onWordBegun();
        stage.Step(0.5f);
        if (isPraisedFirst) Compliment::instance->ShowCompliment();
        TextPreview::instance->ShowNotify(Text::Key("main_guideKey"), true);
        if (!isPraisedFirst) Compliment::instance->ShowCompliment();
        // After 1.1 seconds the praise is up and the note fully transparent, whichever was asked
        // for first. A second later it is the other way round.
        stage.Step(1.1f);
        EXPECT_TRUE(Compliment::instance->IsShown());
        EXPECT_EQ(note.alpha, 0);
        stage.Step(1);
        EXPECT_FALSE(Compliment::instance->IsShown());
        EXPECT_EQ(note.alpha, 1);
    }
}

// They would stick out around its panel.
TEST(Guides, FadeBehindADialog) {
    GuideStage stage(3);
    ASSERT_TRUE(stage.Guide());
    // The fading is done on the guide's parent, so the guide itself stays open throughout.
    const Component& place = *stage.Guide()->Parent();
    // The value is the alpha expected after each Back: the first opens a dialog and hides the
    // guide, the second closes it and brings the guide back.
    for (const float seen : {0, 1}) {
        Input::Push({.kind = InputEvent::Kind::Back});
        stage.Step(1);
        EXPECT_EQ(DialogController::instance->IsAnySeen(), seen == 0);
        EXPECT_EQ(place.alpha, seen);
    }
    EXPECT_TRUE(stage.Guide());
}

TEST(Guides, AskForTheSquirrelsWordUntilItIsCaught) {
    GuideStage stage(1);
    CurrencyController::SetBee(6);
    stage.Play(31);
    EXPECT_EQ(stage.Says(), Text_("main_guideSquirrel"));
    stage.Touch();

    const BoardModel& board = stage.Board().Model();
    // Gives an answer that runs through a hidden squirrel's square and isn't found yet, or -1 when
    // no squirrel is left, which ends the loop.
    const auto withSquirrel = [&] {
        for (const BoardCell& cell : board.cells) {
            if (cell.badge != TypeCell::SQUIRREL || cell.shown) continue;
            for (int answer : cell.answers)
                if (!board.CheckLineWordIsShow(answer)) return answer;
        }
        return -1;
    };
    // Asks anew after each round, because a squirrel moves when another word is found. The guide
    // has to name the new word each time.
    for (int answer = withSquirrel(), round = 0; answer >= 0; answer = withSquirrel(), ++round) {
        // Keeps the test from running on if the squirrels are never caught.
        ASSERT_LT(round, 10);
        EXPECT_EQ(stage.Says(), Text_("main_guideSwipe", board.answers[answer]));
        EXPECT_TRUE(DrawerBase::current->IsOpen());
        // Nothing is taken while a squirrel is still loose. The final balance is 3 of the 6 set
        // above.
        EXPECT_EQ(CurrencyController::GetBee(), 6);
        if (round > 0) {
            stage.Find(answer);
        } else {   // Another one first: it hops on.
            // Looks for a word other than the squirrel's whose first square carries no badge.
            // There is no upper limit, so the level must have such a word.
            int other = 0;
            while (other == answer || board.cells[board.CellsOf(other)[0]].badge != TypeCell::NONE)
                ++other;
            stage.Find(other);
        }
        stage.Step(1);
    }
    stage.Step(6);
    EXPECT_EQ(stage.Says(), "");
    EXPECT_EQ(CurrencyController::GetBee(), 3);   // They have come once.
    EXPECT_FALSE(stage.Controller().InputLocked());
}

// Its square may be shown before it lands there.
TEST(Guides, LeaveASquirrelThatIsCaughtInTheAir) {
    GuideStage stage(31);
    stage.Touch();
    ASSERT_NE(stage.Says(), "");
    const auto& cells = stage.Board().Cells();
    const auto withSquirrel = [&] {
        // Dereferenced without a check for the end, so a hidden squirrel must be on the board at
        // each call.
        return (*std::ranges::find_if(cells,
                                      [](auto& cell) {
                                          return cell->Data().badge == TypeCell::SQUIRREL &&
                                                 !cell->IsShown();
                                      }))
            ->Data();
    };
    // A copy, since the lambda returns by value. It keeps the old square for comparison after the
    // hop.
    const BoardCell before = withSquirrel();
    int other = 0;
    while (before.IsPartOf(other))
        ++other;
    stage.Find(other);
    // No step since the word was found: the data has moved on already, while the squirrel is still
    // in the air. The next line finds its new word in that same moment.
    ASSERT_NE(withSquirrel().answers, before.answers);
    stage.Find(withSquirrel().answers.front());
    stage.Step(3);
    EXPECT_FALSE(stage.Controller().IsWin());
    EXPECT_EQ(stage.Says(), "");
    // The wait for the landing must not leave the guide or its lock on the buttons behind.
    EXPECT_TRUE(Input::IsOpenToTouch(*stage.Controller().backHomeButton));
}

TEST(HandGuide, HelpsThoseWhoHaveBeenIdle) {
    struct Case {
        int level;
        bool playsDaily;
        float seconds;   // 0: never.
    };
    // The hand comes after 6 idle seconds, or 10 for those who have played daily, and from level 6
    // on this row expects none at all.
    for (const Case& c :
         {Case{2, false, 6}, Case{2, true, 10}, Case{5, false, 6}, Case{6, false, 0}}) {
        SCOPED_TRACE(c.level);
        GuideStage stage(1);
        CUtils::SetFirstPlayDaily(c.playsDaily);
        stage.Play(c.level);
        const auto isDrawing = [] {
            // The instance may be null, which counts as not drawing.
            return GuideControllerQZ::Instance && GuideControllerQZ::Instance->IsDrawing();
        };
        const Vec2 beside = WheelBase::current->WorldPosition() + Vec2{0, 250};
        stage.Touch(beside);   // From now on.
        // Half a second has passed since the finger went up. For 6 seconds this checks at about
        // 4.5, too early, and the next step at about 6.5, when the hand must be there.
        stage.Step(c.seconds > 0 ? c.seconds - 2 : 12);
        EXPECT_FALSE(isDrawing());
        if (c.seconds == 0) continue;
        stage.Step(2);
        EXPECT_TRUE(isDrawing());
        stage.Touch(beside);
        EXPECT_FALSE(isDrawing());
        // The touch took the hand away and must have started the wait over, so about 4.5 seconds
        // later there is still none.
        stage.Step(c.seconds - 2);
        EXPECT_FALSE(isDrawing());
    }
}

// Who watches a video, or waits for one, would never see it.
TEST(Guides, ExplainNothingUnderAnAd) {
    for (const bool isLoaded : {true, false}) {
        SCOPED_TRACE(isLoaded);
        // Built before the stage, so the ads are in their state when the level starts. Both a
        // video that is there and one still awaited have to hold the guide back.
        ReadyAds ads(isLoaded);
        GuideStage stage(40);
        CountdownGift::AddEvent(TYPE_BUTTERFLY::YELLOW_BTF);
        stage.Step(1);
        CollectEventButton::instance->Receive();
        AdsController::ShowRewardBasedVideo("a place", false);
        stage.Step(1);
        EXPECT_EQ(stage.Says(), "");
        // The flag must stay off while the ad is in the way. If it were set here, the guide would
        // count as shown and not come afterwards.
        EXPECT_FALSE(Prefs::IsShowGuideCountDown);
        stage.Step(8);   // Nothing comes of it.
        EXPECT_EQ(stage.Says(), Text_("collectEventDialog_introduction"));
    }
}
