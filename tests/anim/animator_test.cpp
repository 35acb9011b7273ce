/*
 * Drives an Animator through clips and checks its state, the values it writes and the functions it
 * calls. ClipsProbe is the root of a scene whose clips change its fields and call its methods by
 * name; Probe opens that scene afresh, so each case starts in "Idle" with alpha 1. The last test
 * instead gives the clip reader faulty text and compares its messages, first for what the text
 * alone shows, then for names that the components don't have.
 */
#include "engine/anim/animator.h"

#include <gtest/gtest.h>

#include "engine/core/layout.h"
#include "engine/core/layout_file.h"
#include "engine/core/scene_class.h"
#include "tests/test_stage.h"

// Has what the clips of `clips_probe.anim` change and call.
class ClipsProbe : public Component {
public:
    Ref<Component> card;
    float amount = 0;
    std::string word;
    std::string heard;

    void OnSaid() { heard += "said "; }
    void SetLit(bool lit) { heard += lit ? "lit " : "dark "; }
    // Called from a clip's event, so the Animator loses its own component while it is still
    // playing.
    void OnRemove() { Destroy(); }
    void OnAgain() { Get<Animator>()->Trigger("show"); }
};
// Clips find fields and functions by their names, so each one that a clip uses has to be listed
// here.
SCENE_CLASS(ClipsProbe, Component, card, amount, word, OnSaid, SetLit, OnRemove, OnAgain)

namespace {

// The order matters: the stage opens the scene, and the references below point into it.
struct Probe {
    TestStage stage;
    ClipsProbe& root = stage.Open<ClipsProbe>("clips_probe");
    Animator& animator = *root.Get<Animator>();
    Component& card = *root.card;
};

}   // namespace

TEST(Animator, PlaysAClipAndRests) {
    Probe p;
    EXPECT_TRUE(p.animator.IsIdle());
    EXPECT_FLOAT_EQ(p.animator.Length("show"), 0.4f);

    EXPECT_TRUE(p.animator.Trigger("show"));
    EXPECT_EQ(p.animator.State(), "show");
    EXPECT_EQ(p.root.alpha, 0);   // Before the next picture.
    EXPECT_EQ(p.card.position, (Vec2{100, -50}));
    // Half of the clip's 0.4 seconds: alpha is half way from 0 to 1 and the card later ends at
    // exactly 50. "lit" has been called by now, "said" comes in the second half.
    p.stage.Step(0.2f);
    EXPECT_NEAR(p.root.alpha, 0.5f, 0.01f);
    EXPECT_NEAR(p.root.amount, 5, 0.01f);
    EXPECT_EQ(p.root.word, "a");
    EXPECT_EQ(p.root.heard, "lit ");
    p.stage.Step(0.2f);
    EXPECT_TRUE(p.animator.IsIdle());
    EXPECT_EQ(p.card.position, (Vec2{100, 50}));
    EXPECT_EQ(p.root.word, "b c");
    EXPECT_EQ(p.root.heard, "lit said ");
}

TEST(Animator, ObeysPlayTriggersAndBools) {
    struct Case {
        const char* name;
        std::function<void(Probe&)> act;
        float seconds;
        std::string state;
        float alpha;
    };
    // The second argument of Play is a share of the clip: "show" from 0.5 starts at 0.2 of its 0.4
    // seconds, and 0.1 more make 0.3, so alpha is 0.75. At speed 2 the same 0.1 seconds count as
    // 0.2, which gives 0.5.
    const Case cases[] = {
        {"from the middle", [](Probe& p) { p.animator.Play("show", 0.5f); }, 0.1f, "show", 0.75f},
        {"at its end", [](Probe& p) { p.animator.Play("hide", 1); }, 0, "hide", 0},
        {"stays", [](Probe& p) { p.animator.Trigger("leave"); }, 1, "hide", 0},
        {"leads on", [](Probe& p) { p.animator.Play("blink"); }, 0.15f, "hide", 0.75f},
        {"bool on", [](Probe& p) { p.animator.SetBool("lit", true); }, 0, "glow", 0.5f},
        {"bool off",
         [](Probe& p) {
             p.animator.SetBool("lit", true);
             p.animator.SetBool("lit", false);
         },
         0, "dim", 0.25f},
        {"bool twice",
         [](Probe& p) {
             p.animator.SetBool("lit", true);
             p.animator.Play("show", 1);
             // The bool is on already, so this is no change and must not start "glow" again.
             p.animator.SetBool("lit", true);
         },
         0, "show", 1},
        {"twice as fast",
         [](Probe& p) {
             p.animator.speed = 2;
             p.animator.Play("show");
         },
         0.1f, "show", 0.5f},
        {"standing still",
         [](Probe& p) {
             p.animator.Play("show", 0.5f);
             p.animator.running = false;
         },
         1, "show", 0.5f},
        {"cut short, a clip leaves things as at its end",
         [](Probe& p) {
             p.animator.Play("hide");
             // "hide" hadn't reached alpha 0 yet, but its end value is set before "wait" takes
             // over.
             p.animator.Play("wait");
         },
         0.01f, "wait", 0},
        {"unknown", [](Probe& p) { p.animator.Play("nothing"); }, 0, "Idle", 1},
        {"hidden, it takes no triggers",
         [](Probe& p) {
             p.root.Hide();
             EXPECT_FALSE(p.animator.Trigger("leave"));
             p.root.Show();
         },
         0.1f, "Idle", 1},
        {"shown again, everything is back",
         [](Probe& p) {
             p.animator.Play("hide", 1);
             p.stage.Frames(1);
             p.root.Hide();
             // Hiding and showing takes back what the clip wrote and returns to "Idle".
             p.root.Show();
         },
         0, "Idle", 1},
        {"what others have changed since stays",
         [](Probe& p) {
             p.animator.Play("hide", 1);
             p.stage.Frames(2);
             // Written after the clip's own last value, so Reset must not replace it with the old
             // alpha of 1.
             p.root.alpha = 0.3f;
             p.animator.Reset();
         },
         0, "Idle", 0.3f},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        Probe p;
        c.act(p);
        // With 0 seconds no frame runs, so the checks see what the call itself has done at once.
        if (c.seconds > 0) p.stage.Step(c.seconds);
        EXPECT_EQ(p.animator.State(), c.state);
        EXPECT_NEAR(p.root.alpha, c.alpha, 0.01f);
    }
}

TEST(Animator, EventsMayDoAnything) {
    Probe p;
    p.animator.Play("round");
    p.stage.Step(0.35f);   // Its first event comes at 0, 0.1, 0.2 and 0.3.
    EXPECT_EQ(p.root.heard, "said said said said ");

    p.animator.Play("again");
    p.stage.Frames(2);
    EXPECT_EQ(p.animator.State(), "show");

    // `p.root` is a plain reference and can't be used once the clip has removed the component; a
    // Ref tells that it is gone.
    Ref<ClipsProbe> root = p.root;
    p.animator.Play("remove");
    p.stage.Frames(2);
    EXPECT_FALSE(root);
}

TEST(Clips, ReportMistakesWithFileAndLine) {
    // Takes away what earlier tests may have left, so that the comparison below starts from
    // nothing.
    Layouts::TakeMessages();
    std::vector<std::string> ignored;
    Clips::From(ParseLayout(R"(Clips {
    show {
        self { alpha: 0 0, 0.2 }
        self { scale: 0 1, 0.2 1 Outback }
        self { scale: 0.3 1, 0.2 1 }
        self { amount: 0.3 1 }
        event: 0.3
        lenght: 3
        next: hide
    }
})",
                            "a.anim", ignored),
                "a.anim");
    // Lines count from "Clips {" as 1. The clip's own entries are checked before its tracks, hence
    // 7 and 8 before 3 to 6, and `next` comes last, since it can only be judged when all clips are
    // known. Times must not run backwards, as 0.3 and then 0.2 do.
    EXPECT_EQ(Layouts::TakeMessages(),
              (std::vector<std::string>{
                  "a.anim:7: '0.3' doesn't fit event",
                  "a.anim:8: a clip has no 'lenght' (did you mean 'length'?)",
                  "a.anim:3: '0 0, 0.2' doesn't fit alpha",
                  "a.anim:4: '0 1, 0.2 1 Outback' doesn't fit scale",
                  "a.anim:5: '0.3 1, 0.2 1' doesn't fit scale",
                  "a.anim:6: 'amount' needs a value at 0",
                  "a.anim:1: there is no clip 'hide'",
              }));

    TestStage stage;
    // The names in this file can only be checked against real components, so the messages come
    // when the animation is set on one.
    stage.Add("box").Attach<Animator>().SetAnimation("clips_mistakes");
    EXPECT_EQ(Layouts::TakeMessages(),
              (std::vector<std::string>{
                  "tests/anim/clips_mistakes.anim:4: box holds no 'crad'",
                  "tests/anim/clips_mistakes.anim:5: Component has no 'amuont' to change",
                  "tests/anim/clips_mistakes.anim:6: nothing around box has a function "
                  "'OnSiad' to call like this",
              }));
}
