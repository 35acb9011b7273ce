/*
 * Plays short scripts of opening, closing and waiting against the real dialog controller and
 * checks what is left on the screen. A script runs word by word on a test stage, and time passes
 * only at its waits and frames, so words without one between them act in the same frame. Letters
 * stand for dialogs and are kept as references that turn empty once the dialog is destroyed. Later
 * tests add taps, the back key, random haste, changing window sizes and odd stored values, and
 * mostly let a second pass before they judge, so that entrances and exits are over.
 */
#include <gtest/gtest.h>

#include "engine/core/enum_names.h"
#include "engine/core/layout.h"
#include "engine/core/random.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/draw/picture.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/level_flow/guides/guide_controller_qz.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_overlay.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/prefs_progress.h"
#include "tests/ready_ads.h"
#include "tests/ui/finger.h"

namespace {

// Plays lines such as "A  B:STACK  wait  close B", where A, B and C are dialogs.
class DialogPlay {
public:
    // The controller and the overlay are reached through static instances, so the persistent
    // objects are created before a script can run, and get one frame to start.
    DialogPlay() {
        DonotDestroyOnLoad::Create();
        stage.Frames(1);
    }

    // Any word it doesn't know is taken for a dialog to open. "close" and "destroy" also consume
    // the next word as the letter. A failed assertion leaves only this function, not the test that
    // called it.
    void Do(const std::string& steps) {
        std::istringstream words(steps);
        for (std::string word; words >> word;) {
            if (word == "wait") {
                stage.Step(1);
            } else if (word == "frame") {
                stage.Frames(1);
            } else if (word == "close" || word == "destroy") {
                char name = ' ';
                words >> name;
                // The lookup adds an empty entry for an unknown letter, so a letter never opened
                // and one already destroyed both stop here, before the call through the reference.
                ASSERT_TRUE(dialogs[name]) << word << ' ' << name;
                word == "close" ? dialogs[name]->Close() : dialogs[name]->Destroy();
            } else {
                Open(word);
            }
        }
    }

    // Those on the screen from below, the current one with a star: "A B*".
    std::string Seen() {
        std::string seen;
        // The map goes by letter, not by height, so the result reads from below only if scripts
        // open their dialogs in alphabetical order.
        for (auto& [name, dialog] : dialogs) {
            if (dialog && dialog->Active()) seen += std::string(seen.empty() ? "" : " ") + name;
            if (dialog && DialogController::instance->current == dialog) seen += '*';
        }
        return seen;
    }

    // The shared dimmer, or that of the dialog on top.
    bool Dimmed() const {
        auto& current = DialogController::instance->current;
        auto dims = [](const Ref<Picture>& veil) {
            // A veil that is still fading counts as dimming until it is at half strength or less.
            return veil && veil->Active() && veil->color.a > 0.5f;
        };
        return dims(DialogOverlay::instance->overlay) || (current && dims(current->overlay));
    }

    TestStage stage;
    std::map<char, Ref<Dialog>> dialogs;

private:
    void Open(const std::string& word) {
        // A bare "A" replaces the current dialog. With a mode, the text after the colon is its
        // name: "B:STACK" gives "STACK".
        auto show = DialogShow::REPLACE_CURRENT;
        if (word.size() > 2) show = EnumFrom<DialogShow>(word.substr(2)).value();
        // Each letter is a Shop dialog; only how it is shown differs between them.
        Dialog& dialog = DialogController::instance->GetDialog(DialogType::Shop);
        // Entered before it is shown, so that handlers which run during the show already find it.
        // A letter used again now means the new dialog, and the older one can no longer be reached
        // by it.
        dialogs[word[0]] = dialog;
        DialogController::instance->ShowDialog(dialog, show);
    }
};

}   // namespace

TEST(Dialogs, RelateToTheOpenOneAsAsked) {
    struct Case {
        const char* steps;
        const char* seen;
        bool dimmed;
    };
    // STACK hides the dialog below until the upper one ends, while OVER_CURRENT leaves it active.
    // REPLACE_CURRENT ends only the current one: with B stacked on A, C takes the place of B and A
    // becomes active again beneath, hence "A C*".
    for (const Case& c : {
             Case{"A:STACK wait", "A*", true},
             {"A:OVER_CURRENT wait", "A*", true},
             {"A:OVER_CURRENT wait B:STACK wait", "B*", true},
             {"A:OVER_CURRENT wait close A wait", "", false},
             {"A wait close A wait", "", false},

             // Each way to open a second one, and what its end leaves.
             {"A wait B:STACK wait", "B*", true},
             {"A wait B:STACK wait close B wait", "A*", true},
             {"A wait B:REPLACE_CURRENT wait", "B*", true},
             {"A wait B:REPLACE_CURRENT wait close B wait", "", false},
             {"A wait B:DONT_SHOW_IF_OTHERS_SHOWING wait", "A*", true},
             {"A:DONT_SHOW_IF_OTHERS_SHOWING wait", "A*", true},
             {"A wait B:OVER_CURRENT wait", "A B*", true},
             {"A wait B:OVER_CURRENT wait close B wait", "A*", true},
             {"A wait B:OVER_CURRENT wait close A wait", "B*", true},
             {"A wait B:OVER_CURRENT wait close A wait close B wait", "", false},

             // Three high.
             {"A wait B:STACK wait C:STACK wait close C wait close B wait", "A*", true},
             {"A wait B:STACK wait C:REPLACE_CURRENT wait", "A C*", true},
             {"A wait B:STACK wait C:REPLACE_CURRENT wait close C wait", "A*", true},
             {"A wait B:OVER_CURRENT wait C:STACK wait close C wait close B wait", "A*", true},
             {"A wait B:OVER_CURRENT wait close B C:STACK wait D:REPLACE_CURRENT wait", "A D*",
              true},

             // Hidden ones don't hear of it when they are closed.
             {"A wait B:STACK wait close A wait close B wait", "A*", true},

             // Destroyed without closing.
             {"A wait B:STACK wait destroy A close B wait", "", false},
             {"A wait B:STACK wait C:STACK wait destroy B close C wait", "A*", true},
             {"A wait destroy A wait B wait close B wait", "", false},

             // In one frame.
             {"A B:STACK wait", "B*", true},
             {"A B:STACK wait close B wait", "A*", true},
             {"A B:REPLACE_CURRENT wait", "B*", true},
             {"A B:REPLACE_CURRENT wait close B wait", "", false},
             {"A B:OVER_CURRENT wait", "A B*", true},
             {"A wait close A B wait", "B*", true},
             {"A wait B:STACK wait close B C wait", "A C*", true},
             {"A wait close A frame B frame close B wait", "", false},
         }) {
        SCOPED_TRACE(c.steps);
        // A new stage for each case, so nothing that one script leaves open reaches the next.
        DialogPlay play;
        play.Do(c.steps);
        EXPECT_EQ(play.Seen(), c.seen);
        EXPECT_EQ(play.Dimmed(), c.dimmed);
        for (const auto& [name, dialog] : play.dialogs) {   // A lower one doesn't stick out.
            if (!dialog || !dialog->Active()) continue;
            // The comparison gives 1 or 0: for "A B*", B must be fully opaque and A, though
            // active, fully transparent.
            EXPECT_EQ(dialog->alpha, DialogController::instance->current == dialog) << name;
        }
    }
}

// Its hand was on its way from letter to letter when another dialog took its place.
TEST(Dialogs, GoOnExplainingAfterAnotherOne) {
    TestStage stage;
    DonotDestroyOnLoad::Create();
    stage.Frames(1);
    auto& dialogs = *DialogController::instance;
    // Stacking only hides the guide, so this reference still holds after the other dialog has come
    // and gone.
    const Dialog& guide = *dialogs.ShowDialog(DialogType::HowtoPlay, DialogShow::STACK);
    stage.Step(1);
    dialogs.ShowDialog(DialogType::QuitGame, DialogShow::STACK);
    stage.Step(1);
    dialogs.CloseCurrentDialog();
    stage.Step(1);
    EXPECT_TRUE(guide.Active());
    const auto hands = guide.GetInChildren<GuideControllerQZ>();
    ASSERT_EQ(hands.size(), 1u);
    EXPECT_TRUE(hands[0]->IsDrawing());
}

// Once, however they close: what waits for it must go on.
TEST(Dialogs, TellWhenTheyHaveGone) {
    struct Case {
        const char* steps;
        int gone;
    };
    // Being covered is not being gone, and one frame after closing the exit is still under way.
    // Being replaced or destroyed counts just as closing does, and closing twice must still tell
    // once.
    for (const Case& c : {Case{"wait", 0},
                          {"B:STACK wait", 0},
                          {"close A frame", 0},
                          {"close A wait", 1},
                          {"close A close A wait", 1},
                          {"B wait", 1},
                          {"destroy A frame frame", 1}}) {
        SCOPED_TRACE(c.steps);
        DialogPlay play;
        play.Do("A wait");
        // Two ways to hear of it are counted apart: `told` by the signal, `waited` by a routine
        // that awaits the end. Both must agree in each case.
        int told = 0, waited = 0;
        play.dialogs['A']->onGone.Connect([&] { ++told; });
        struct Waiting : Component {
            // The routine keeps its own copy of the reference, so it can go on waiting while the
            // dialog itself is destroyed.
            Routine Wait(Ref<Dialog> dialog, int* waited) {
                co_await Gone(dialog);
                ++*waited;
            }
        };
        auto& waiting = play.stage.Add<Waiting>();
        waiting.Run(waiting.Wait(play.dialogs['A'], &waited));
        play.Do(c.steps);
        EXPECT_EQ(told, c.gone);
        EXPECT_EQ(waited, c.gone);
    }
}

TEST(Dialogs, TakeNoTouchesOnTheirWayOut) {
    DialogPlay play;
    play.Do("A wait");
    Dialog& dialog = *play.dialogs['A'];
    Button& claim = dialog.Spawn<Button>("green_button");
    int claimed = 0;
    claim.click.Connect([&] {
        ++claimed;
        dialog.Close();
    });
    play.stage.Frames(1);
    // The first tap claims and closes; the other two land while the dialog is on its way out and
    // must not count.
    for (int i = 0; i < 3; ++i)
        TapOn(play.stage, claim);
    // The dialog must still exist here. Otherwise the later taps would have had nothing to hit,
    // and the count of one would prove nothing.
    EXPECT_TRUE(play.dialogs['A']);
    EXPECT_EQ(claimed, 1);
}

// A swipe that was meant for the wheel begins as an offer opens by itself, and ends on its price.
TEST(Dialogs, TakeNoTouchMeantForWhatTheyCover) {
    for (const bool isAsked : {false, true}) {
        SCOPED_TRACE(isAsked);
        DialogPlay play;
        Button& asks = play.stage.Open<Button>("play_button");
        asks.click.Connect([&] { play.Do("A"); });
        play.stage.Frames(1);
        // Either the player's own tap opens the dialog, or it appears without one. Both ways fill
        // in the letter A before the next line needs it.
        isAsked ? TapOn(play.stage, asks) : play.Do("A frame frame");
        Button& price = play.dialogs['A']->Spawn<Button>("green_button");
        price.position = {0, 200};   // Elsewhere: in the same place it might be a double tap.
        int bought = 0;
        price.click.Connect([&] { ++bought; });
        // The first tap comes 0.2 seconds on, the second at least 0.4 after that. A dialog that
        // opened by itself ignores the first and takes the second, so it sells once; one that was
        // asked for sells twice.
        for (const float seconds : {0.2f, 0.4f}) {
            play.stage.Step(seconds);
            TapOn(play.stage, price);
        }
        EXPECT_EQ(bought, isAsked ? 2 : 1);
    }
}

// They return without another entrance.
TEST(Dialogs, TakeTouchesAlsoWhenCoveredAsTheyCome) {
    DialogPlay play;
    play.Do("A");
    // Connected before any time passes, so that A is covered in the moment it reports itself open.
    // The check for B keeps a repeated report from opening a second B while the first exists.
    play.dialogs['A']->onDialogOpened.Connect([&play](Dialog&) {
        if (!play.dialogs['B']) play.Do("B:STACK");
    });
    // A is covered twice over, by B and then C, and both leave in turn. It must be able to take
    // touches again although its entrance was followed at once by a cover.
    play.Do("wait C:OVER_CURRENT wait close C wait close B wait");
    EXPECT_EQ(play.Seen(), "A*");
    EXPECT_TRUE(play.dialogs['A']->interactable);
}

TEST(Dialogs, LetNothingBehindThemBeTouched) {
    DialogPlay play;
    Button& behind = play.stage.Open<Button>("play_button");
    // The second round opens a new dialog under the same letter, so the close button is looked up
    // anew each time.
    for (const char* show : {"A:STACK", "A:OVER_CURRENT"}) {
        play.Do(show);
        play.stage.Step(1);
        EXPECT_FALSE(Input::IsOpenToTouch(behind));
        EXPECT_TRUE(Input::IsOpenToTouch(*play.dialogs['A']->closeButton));
        play.dialogs['A']->closeButton->Press();
        play.stage.Step(1);
        EXPECT_TRUE(Input::IsOpenToTouch(behind));
    }
}

TEST(Dialogs, CloseByTheBackKey) {
    DialogPlay play;
    play.Do("A wait B:STACK wait");
    // Each press of the key ends just the top dialog: the first uncovers A, the second leaves
    // nothing.
    for (const char* seen : {"A*", ""}) {
        Input::Push({.kind = InputEvent::Kind::Back});
        play.stage.Step(1);
        EXPECT_EQ(play.Seen(), seen);
    }
}

// A quick player: opens, closes and goes back at any moment. Once she rests, the one on top is
// whole and can be closed, and at the end nothing is left.
TEST(Dialogs, ComeToRestAfterAnyHaste) {
    // "frame" and "back" stand twice and so come up twice as often as the others. "back" and the
    // bare "close" are handled in the loop below, since the script player would take the one for a
    // dialog and wait for a letter after the other.
    constexpr const char* kSteps[] = {"A:STACK",
                                      "B:STACK",
                                      "C:REPLACE_CURRENT",
                                      "D:OVER_CURRENT",
                                      "E:DONT_SHOW_IF_OTHERS_SHOWING",
                                      "frame",
                                      "frame",
                                      "back",
                                      "back",
                                      "close"};
    for (int seed = 0; seed < 100; ++seed) {
        DialogPlay play;
        // Seeded by the loop's number, so a failing run can be repeated exactly.
        Random random(static_cast<uint64_t>(seed));
        std::string steps;
        for (int i = 0; i < 12; ++i) {
            std::string step = kSteps[random.Int(0, std::size(kSteps))];
            steps += step + ' ';
            if (step == "back") {
                Input::Push({.kind = InputEvent::Kind::Back});
                play.stage.Frames(1);
            } else if (step == "close") {
                DialogController::instance->CloseCurrentDialog();
            } else {
                play.Do(step);
            }
            play.stage.Frames(random.Int(0, 12));
        }
        // Set only now, when the list of steps is complete, so that a failure below prints the
        // whole sequence.
        SCOPED_TRACE(steps);
        // Twelve steps open at most twelve dialogs, so twenty rounds are enough to close them all.
        // The second at the start of each round lets the one on top finish arriving before it is
        // judged.
        for (int closes = 0; closes < 20; ++closes) {
            play.stage.Step(1);
            auto& current = DialogController::instance->current;
            if (!current) break;
            ASSERT_TRUE(current->IsShowing()) << play.Seen();
            ASSERT_EQ(current->alpha, 1);
            ASSERT_EQ(current->panel->scale, (Vec2{1, 1}));
            ASSERT_TRUE(play.Dimmed());
            ASSERT_TRUE(Input::IsOpenToTouch(*current->closeButton)) << play.Seen();
            current->closeButton->Press();
        }
        // The whole tree is searched, not the letters: a letter opened twice remembers only its
        // latest dialog, and an older one left behind would go unnoticed.
        ASSERT_TRUE(play.stage.TheWorld().Root().GetInChildren<Dialog>().empty());
        ASSERT_FALSE(play.Dimmed());
        ASSERT_EQ(DialogController::instance->OpenDialogs(), 0);
    }
}

// Also when the window changes while they are open.
TEST(Dialogs, KeepTheirButtonsClearOfABanner) {
    const NoPrompts quiet;
    ReadyAds ads;
    TestStage stage;
    ConfigController::SetLevelMaxReached(99);
    Prefs::currentLevel = 9;
    Prefs::IsConvertNewVersion = true;   // Its notice would lie over them.
    Files::Write("settings.json", R"({"storePagePromoApp1":"https://example.com"})");
    Scenes::Load(Const::INDEX_SCENE_HOME);
    stage.Step(1);
    auto& dialogs = *DialogController::instance;
    int seen = 0;
    for (const auto& [type, layout] : Layouts::With("dialog")) {
        // The dialog is opened at the first size and normally stays open for the other two, so it
        // has to arrange itself again around the banner.
        for (Vec2 pixels : {Vec2{1080, 2340}, {1536, 2048}, {720, 1280}}) {
            SCOPED_TRACE(Join(type, ' ', pixels.x));
            Screen::Set(pixels);
            AdsController::ShowBanner();   // Some have hidden it.
            if (!dialogs.current)
                dialogs.ShowDialog(*EnumFrom<DialogType>(type), DialogShow::STACK);
            stage.Step(2);
            if (!dialogs.current) break;   // Nothing to show today.
            // The top edge of the banner, with zero at the middle of the screen and y upwards: a
            // height of 1136 and a banner of 100 give 100 - 568 = -468.
            const float lowest = AdsController::BannerHeight() - Screen::Size().y / 2;
            for (const Button* button : dialogs.current->GetInChildren<Button>()) {
                const Rect area = button->WorldArea();
                // Buttons taller than the screen can't stay clear of the banner, and those closed
                // to touch can't be pressed by mistake.
                if (area.height > Screen::Size().y || !Input::IsOpenToTouch(*button)) continue;
                EXPECT_GT(area.y, lowest) << button->name;
                ++seen;
            }
        }
        for (int closed = 0; dialogs.current; ++closed) {   // Another one may follow.
            ASSERT_LT(closed, 5) << type;
            dialogs.current->Close();
            stage.Step(1);
        }
    }
    // Without this the test would also pass if no dialog opened or every button were skipped.
    EXPECT_GT(seen, 300);
}

// A save may come from another version, and hold what means nothing here.
TEST(Dialogs, OpenWhateverIsStored) {
    const NoPrompts quiet;
    TestStage stage;
    ConfigController::SetLevelMaxReached(99);
    // Refers to the static itself rather than to the controller, so it stays right if loading a
    // scene sets another one.
    auto& dialogs = DialogController::instance;
    const auto openAll = [&] {
        for (int scene : {2, 3, 4, 5, 6, 7, Const::INDEX_SCENE_HOME}) {
            Scenes::Load(scene);
            stage.Step(2);
        }
        for (const auto& [type, layout] : Layouts::With("dialog")) {
            dialogs->ShowDialog(*EnumFrom<DialogType>(type), DialogShow::STACK);
            stage.Frames(Random::Range(1, 60));   // It may still be coming.
            for (int closed = 0; closed < 3 && dialogs->current; ++closed) {
                dialogs->current->Close();
                stage.Step(0.5f);
            }
        }
    };
    openAll();   // Each stores what it needs.
    std::vector<std::string> keys;
    // Used to list the keys: the answer is false for each of them, so none is deleted.
    CPlayerPrefs::DeleteKeys([&](const std::string& key) {
        keys.push_back(key);
        return false;
    });
    // A fixed order makes the random picks below fall on the same keys whatever order the store
    // lists them in.
    std::ranges::sort(keys);
    constexpr const char* kOdd[] = {"99", "5000", "9-9-9", "[]", "2026|13|45|9|9|9", "x"};
    for (int round = 0; round < 10; ++round) {
        // About a third of the keys are overwritten in each round. They are not restored
        // afterwards, so odd values pile up over the rounds unless the game itself writes new
        // ones.
        for (const std::string& key : keys)
            if (Random::Range(0, 3) == 0) CPlayerPrefs::SetString(key, kOdd[Random::Range(0, 6)]);
        openAll();
    }
}
