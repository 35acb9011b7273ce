/*
 * Runs real command line programs through the local launcher and checks the exit status and output
 * it reports. The answers arrive as calls posted to the worker, so the tests run these until one
 * has come. A program that cannot start, or is ended together with the game, reports -1.
 */
#include "platform/launcher.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/core/worker.h"
#include "tests/test_game.h"

namespace {

// Real programs, in real time.
platform::ProgramEnd Ask(std::vector<std::string> command) {
    std::optional<platform::ProgramEnd> end;
    platform::LocalLauncher().Ask(std::move(command), [&end](auto answer) { end = answer; });
    EXPECT_FALSE(end) << "the answer comes in a later frame";
    while (!end) {
        Worker::RunPosted();
        std::this_thread::yield();
    }
    return *end;
}

}   // namespace

TEST(Launcher, TellsHowAProgramEnded) {
    // Each word arrives as it is: there is no shell.
    const platform::ProgramEnd printed = Ask({"printf", "%s|%s\n", "a $HOME; b", "`c`"});
    EXPECT_EQ(printed.status, 0);
    // The line break that printf puts at the end is cut from the output.
    EXPECT_EQ(printed.output, "a $HOME; b|`c`");

    EXPECT_EQ(Ask({"false"}).status, 1);
    EXPECT_EQ(Ask({"no-such-program"}).status, -1);
    EXPECT_TRUE(platform::LocalLauncher().Has("printf"));
    EXPECT_FALSE(platform::LocalLauncher().Has("no-such-program"));
}

// Else a forgotten file dialog would stand there alone.
TEST(Launcher, EndsWhatAnswersWithTheGame) {
    std::optional<platform::ProgramEnd> end;
    {
        TestDevice device;
        TestGame game(device.Data());
        // It would sleep for ten minutes, so an early answer can only come from the end of the
        // block. The callback outlives the game, which is why its target is declared outside.
        platform::LocalLauncher().Ask({"sleep", "600"}, [&end](auto answer) { end = answer; });
    }
    while (!end) {
        Worker::RunPosted();
        std::this_thread::yield();
    }
    EXPECT_EQ(end->status, -1);
}
