// Other programs of the computer: the stage starts none.
#include "tests/fake_launcher.h"
#include "tests/stage/stage.h"

namespace {

// The launcher is made at the first call and then lives until the process ends, so the commands
// below share one state.
FakeLauncher& TheLauncher() {
    static FakeLauncher launcher;
    return launcher;
}

// Connecting happens while statics are initialized, before main, so the launcher exists from the
// program's start even if the script uses none of these commands.
const int kStart = Program::onStart.Connect([] { TheLauncher(); });

std::string Rest(const Stage::Words& words, size_t from) {
    std::string text;
    for (size_t i = from; i < words.size(); ++i)
        text += (i > from ? " " : "") + words[i];
    return text;
}

const StageCommand kProgram{"program", "NAME STATUS [OUTPUT]: is installed, and how it will end",
                            [](Stage&, const Stage::Words& words) {
                                // For "program git 1 not found" the status is 1 and the output
                                // "not found"; a later line for the same name replaces the entry.
                                TheLauncher().programs[words.at(1)] = {
                                    .status = std::stoi(words.at(2)), .output = Rest(words, 3)};
                            }};

const StageCommand kOpens{
    "opens", "yes|no: whether the computer can open pages and write mails",
    [](Stage&, const Stage::Words& words) { TheLauncher().opens = words.at(1) == "yes"; }};

const StageCommand kOpened{"opened",
                           "[TEXT]: the last address that was opened, which holds this text",
                           [](Stage&, const Stage::Words& words) {
                               const auto& opened = TheLauncher().opened;
                               const std::string last = opened.empty() ? "" : opened.back();
                               // Without TEXT the search is for an empty string, which is found in
                               // anything, so only the second test fails the command when nothing
                               // was opened.
                               if (last.find(Rest(words, 1)) == std::string::npos || last.empty())
                                   throw StageFailure("opened '" + last + "'");
                           }};

}   // namespace
