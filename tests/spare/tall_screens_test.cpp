/*
 * Checks that two layout helpers act on a tall screen and leave an ordinary one as it was.
 */
#include "game/spare/tall_screens.h"

#include <gtest/gtest.h>

#include "engine/core/screen.h"
#include "tests/test_stage.h"

TEST(TallScreens, GetTheirOwnSizesAndPlaces) {
    for (Vec2 pixels : {Vec2{1080, 2340}, Vec2{1080, 1920}}) {
        SCOPED_TRACE(pixels.y);
        Screen::Set(pixels);
        TestStage stage;
        Component& list = stage.Add();
        list.size = {500, 600};
        list.pivot = {0.5f, 1};
        list.position.y = 400;
        list.Attach<CalculateScrollviewSize>();
        Component& button = stage.Add();
        button.Attach<RelativePosition>();
        stage.Frames(3);
        bool tall = pixels.y > 2000;
        // The list hangs from its top edge at 400, so this is the space above it. On a tall screen
        // it must reach to 100 units above the bottom.
        float above = Screen::Size().y / 2 - 400;
        EXPECT_FLOAT_EQ(list.size.y, tall ? Screen::Size().y - above - 100 : 600);
        EXPECT_FLOAT_EQ(Screen::ToPixels(button.WorldPosition()).y, tall ? 2140 : 960);
    }
    // The screen size is shared with later tests.
    Screen::Set({720, 1280});
}
