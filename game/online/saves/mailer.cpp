#include "game/online/saves/mailer.h"

#include <regex>

#include "engine/core/to_text.h"
#include "engine/store/files.h"
#include "engine/store/own_file.h"

namespace {

constexpr std::string_view kFile = "outbox/verification_code.html";
const OwnFile kOutbox{"outbox/"};

}   // namespace

// Letters, digits and a few signs only: it stands in the mail's headers, in pages and file names.
bool Mailer::IsAddress(const std::string& text) {
    static const std::regex kAddress(R"([a-zA-Z0-9._-]+@[a-zA-Z0-9.-]+\.[a-zA-Z]{2,})");
    return text.size() <= 200 && std::regex_match(text, kAddress);
}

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

std::string Mailer::Page(const std::string& address, const std::string& code) {
    return Join("<meta charset=\"utf-8\"><title>", Subject(code), "</title>\n<p>To: ", address,
                "</p>\n", Body(code));
}

std::optional<std::string> Mailer::SendVerificationCode(const std::string& address,
                                                        const std::string& code) {
    if (!Files::Write(kFile, Page(address, code))) return std::nullopt;
    return Files::PathOf(kFile).string();
}
