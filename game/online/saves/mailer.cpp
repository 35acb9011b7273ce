#include "game/online/saves/mailer.h"

#include "engine/core/to_text.h"
#include "engine/store/files.h"
#include "engine/store/own_file.h"

namespace {

constexpr std::string_view kFile = "outbox/verification_code.html";
const OwnFile kOutbox{"outbox/"};

}   // namespace

std::string Mailer::Subject(const std::string& code) {
    return code + " is your Trelvan verification code";
}

std::string Mailer::Body(const std::string& code) {
    return Join(
        "<p><b>Hi!</b></p>\n"
        "<p>You are completing data restoration verification. Your verification code is: "
        "<b><span style=\"color:#00b0f0\">",
        code,
        "</span><span style=\"color:black\">.</span></b></p>\n"
        "<p style=\"color:black\">Please complete the email verification process in 5 "
        "minutes.</p>\n"
        "<p style=\"color:black\"><b>Trelvan</b></p>\n"
        "<p style=\"color:black\"><b>Venmora</b></p>\n"
        "<p style=\"line-height:normal;background:white;font:bold 13px Arial,sans-serif;"
        "color:#777777\">This is an automated email. Please do not reply to this email.</p>\n");
}

std::optional<std::string> Mailer::SendVerificationCode(const std::string& address,
                                                        const std::string& code) {
    // Addresses hold letters, digits, dots, hyphens and underscores only.
    const std::string page = Join("<meta charset=\"utf-8\"><title>", Subject(code),
                                  "</title>\n<p>To: ", address, "</p>\n", Body(code));
    if (!Files::Write(kFile, page)) return std::nullopt;
    return Files::PathOf(kFile).string();
}
