/*
 * Checks that a panel grows or fades in whenever it is shown and reports the end once.
 */
#include "game/ui/effects/panel_effects.h"

#include <gtest/gtest.h>

#include "tests/test_stage.h"

TEST(PanelEffects, ComeWhenShown) {
    TestStage stage;
    Component& panel = stage.Add();
    panel.Hide();
    auto& show = panel.Attach<EffectShow>();
    int done = 0;
    show.eventDone.Connect([&] { ++done; });
    for (auto type : {EffectShow::TypeShow::SCALE, EffectShow::TypeShow::FADE_ALPHA}) {
        show.typeShow = type;
        done = 0;
        panel.Show();
        // The product covers both types: either the scale or the alpha starts near 0, and both
        // must end at 1.
        EXPECT_LT(panel.scale.x * panel.alpha, 0.1f);
        stage.Step(0.4f);
        EXPECT_EQ(panel.scale.x * panel.alpha, 1);
        EXPECT_EQ(done, 1);
        panel.Hide();
    }
}
