#include <iostream>

#include "engine/draw/label.h"
#include "engine/store/files.h"
#include "tests/stage/stage.h"

namespace {

// The panel for the code says where the mail lies: with the player's files, or with the server's.
std::string Mail(Stage& stage) {
    const std::string text = static_cast<Label&>(stage.Find("messageObj")).ShownText();
    const auto mail = Files::Read(text.substr(text.find('\n') + 1));
    if (!mail) throw StageFailure("no mail has been sent");
    return *mail;
}

const StageCommand kMail{"mail", "the one with the code that the dialog asks for",
                         [](Stage& stage, const auto&) { std::cout << Mail(stage); }};
// The code isn't known when the script is written.
const StageCommand kCode{"code", "types the code of that mail, into the field that was touched",
                         [](Stage& stage, const auto&) {
                             const std::string mail = Mail(stage);
                             const size_t title = mail.find("<title>");
                             if (title == std::string::npos) throw StageFailure("it has no code");
                             stage.Do("type " + mail.substr(title + 7, 6));
                         }};

}   // namespace
