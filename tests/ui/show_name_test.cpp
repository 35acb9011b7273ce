/*
 * Gives ShowName a table of names and reads what a label 246 wide shows: names that fit stay
 * whole, a too wide one ends in an ellipsis, mixed scripts or mere blanks become a user_ number,
 * and an empty name stays empty.
 */
#include "game/ui/show_name.h"

#include <gtest/gtest.h>

#include "engine/draw/label.h"
#include "tests/test_stage.h"

TEST(ShowName, CutsOnlyWhatWouldBeTooSmall) {
    const std::pair<const char*, const char*> names[] = {
        {"Ann", "Ann"},
        {"Maximilian der Kluge", "Maximilian der Kluge"},
        {"WWWWWWWWWWWWWWWWWWWW", "WWWWWWWWWWW…"},
        {"Жанна", "Жанна"},
        {"민수", "민수"},
        {"Ali علي", "user_2911"},
        {"  \u200b", "user_2277"},
        {"", ""}};
    TestStage stage;
    auto& label = stage.Add<Label>();
    label.size = {246, 0};
    label.fontSize = 26;
    label.plain = true;
    for (const auto& [name, shown] : names) {
        ShowName(label, name);
        EXPECT_EQ(label.ShownText(), shown);
    }
}
