/*
 * Counts the themes of all chapter and pack pictures and looks some of them up by number. The
 * totals guard tables too long to check entry by entry, since a wrong style or colour of a chapter
 * shifts them.
 */
#include "game/ui/themes.h"

#include <gtest/gtest.h>

#include <map>

TEST(Themes, EveryPictureHasOneAndTheTotalsHold) {
    std::map<int, int> styles, colours;
    int lightPacks = Themes::kPackDefault.Dark() ? 0 : 1;
    auto count = [&](Theme theme) { ++styles[theme.style], ++colours[theme.colour]; };
    count(Themes::kChapterDefault);
    for (int i = 0; i < Themes::kChapterPictures; ++i)
        count(Themes::Chapter(i));
    for (int i = 1; i < Themes::kPackPictures; ++i)
        lightPacks += !Themes::Pack(i).Dark();
    // The default is counted too: 496 + 371 = 867 is one default and 866 chapter pictures, and the
    // colours add up to 867 as well.
    EXPECT_EQ(styles, (std::map<int, int>{{1, 496}, {2, 371}}));
    EXPECT_EQ(colours, (std::map<int, int>{
                           {1, 202}, {2, 138}, {3, 47}, {4, 149}, {5, 86}, {6, 124}, {7, 121}}));
    EXPECT_EQ(lightPacks, 78);
}

TEST(Themes, AreFoundByPictureElseTheDefault) {
    struct Case {
        Theme found;
        int style, colour;
        std::string_view filled;
    };
    // 865 is the last chapter picture, so 866 and -1 both give the default. The filled colour goes
    // with the colour number: 3 is #2b5492 in both styles.
    for (const Case& c : {Case{Themes::Chapter(0), 1, 3, "#2b5492"},
                          {Themes::Chapter(5), 2, 7, "#c95235"},
                          {Themes::Chapter(20), 2, 3, "#2b5492"},
                          {Themes::Chapter(865), 2, 5, "#3a3f8c"},
                          {Themes::Chapter(866), 2, 1, "#5485f3"},
                          {Themes::Chapter(-1), 2, 1, "#5485f3"},
                          {Themes::Pack(0), 1, 2, "#4673a7"},
                          {Themes::Pack(1), 1, 3, "#2b5492"},
                          {Themes::Pack(90), 2, 7, "#c95235"}}) {
        EXPECT_EQ(c.found.style, c.style);
        EXPECT_EQ(c.found.colour, c.colour);
        EXPECT_EQ(c.found.FilledColour(), c.filled);
    }
}
