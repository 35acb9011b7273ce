#include <iostream>

#include "engine/store/files.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kMail{"mail", "the last one that the game has sent", [](Stage&, const auto&) {
                             std::cout
                                 << Files::Read("outbox/verification_code.html").value_or("none\n");
                         }};
// The code isn't known when the script is written.
const StageCommand kCode{"code", "types the code of that mail, into the field that was touched",
                         [](Stage& stage, const auto&) {
                             const std::string mail =
                                 Files::Read("outbox/verification_code.html").value_or("");
                             const size_t title = mail.find("<title>");
                             if (title == std::string::npos)
                                 throw StageFailure("no mail has been sent");
                             stage.Do("type " + mail.substr(title + 7, 6));
                         }};

}   // namespace
