/*
 * Builds the mail that carries a verification code and writes it to a file in place of sending it.
 * SendVerificationCode asks Page for the whole document, Page puts Subject and Body together, and
 * these two take their words from kTexts through In. No state is kept here apart from the file, so
 * whoever made the code must keep it to compare it later.
 */
#include "game/online/saves/mailer.h"

#include <algorithm>
#include <regex>

#include "engine/core/to_text.h"
#include "engine/store/files.h"
#include "engine/store/own_file.h"

namespace {

// The path depends on neither address nor code, so all mails share this one file.
constexpr std::string_view kFile = "outbox/verification_code.html";
const OwnFile kOutbox{"outbox/"};

// They stand here, since the server comes without the game's texts.
struct Texts {
    std::string_view language;
    std::string_view subject;   // Behind the code. Headers take no accents.
    std::string_view hello;
    std::string_view code;   // Before it.
    std::string_view hurry;
    std::string_view noReply;
};
// English must stay first, since In falls back to entry 0.
constexpr Texts kTexts[] = {
    {.language = "en",
     .subject = " is your Trelvan verification code",
     .hello = "Hi!",
     .code = "You are completing data restoration verification. Your verification code is: ",
     .hurry = "Please complete the email verification process in 5 minutes.",
     .noReply = "This is an automated email. Please do not reply to this email."},
    {.language = "fr",
     .subject = " est votre code Trelvan",
     .hello = "Bonjour !",
     .code = "Ce code confirme votre adresse et restaure votre partie : ",
     .hurry = "Il est valable 5 minutes.",
     .noReply = "Cet e-mail a été envoyé automatiquement. Merci de ne pas y répondre."},
    {.language = "de",
     .subject = " ist dein Code von Trelvan",
     .hello = "Hallo!",
     .code = "Dieser Code bestätigt deine Adresse und holt deinen Spielstand zurück: ",
     .hurry = "Er gilt 5 Minuten lang.",
     .noReply = "Diese E-Mail wurde automatisch verschickt. Bitte antworte nicht darauf."},
};

// The match is exact: "de" finds the German texts, while "de-AT" reaches the end of the table and
// gets English.
const Texts& In(std::string_view language) {
    const auto found = std::ranges::find(kTexts, language, &Texts::language);
    return found == std::end(kTexts) ? kTexts[0] : *found;
}

}   // namespace

// Letters, digits and a few signs only: it stands in the mail's headers, in pages and file names.
bool Mailer::IsAddress(const std::string& text) {
    static const std::regex kAddress(R"([a-zA-Z0-9._-]+@[a-zA-Z0-9.-]+\.[a-zA-Z]{2,})");
    // The length is tested first, so the regex runs on 200 characters at most. The whole text has
    // to match, so a space before or after the address is refused.
    return text.size() <= 200 && std::regex_match(text, kAddress);
}

// The text behind the code brings its own space, as Join puts none between its parts.
std::string Mailer::Subject(const std::string& code, std::string_view language) {
    return Join(code, In(language).subject);
}

std::string Mailer::Body(const std::string& code, std::string_view language) {
    const Texts& texts = In(language);
    return Join("<p><b>", texts.hello, "</b></p>\n<p>", texts.code,
                "<b><span style=\"color:#00b0f0\">", code,
                "</span><span style=\"color:black\">.</span></b></p>\n"
                "<p style=\"color:black\">",
                texts.hurry,
                "</p>\n"
                "<p style=\"color:black\"><b>Trelvan</b></p>\n"
                "<p style=\"color:black\"><b>Venmora</b></p>\n"
                "<p style=\"line-height:normal;background:white;font:bold 13px Arial,sans-serif;"
                "color:#777777\">",
                texts.noReply, "</p>\n");
}

// Address and code go into the markup as they are. An address that has passed IsAddress holds no
// '<' or '&', so check it before calling this.
std::string Mailer::Page(const std::string& address, const std::string& code,
                         std::string_view language) {
    return Join("<meta charset=\"utf-8\"><title>", Subject(code, language),
                "</title>\n<p>To: ", address, "</p>\n", Body(code, language));
}

std::optional<std::string> Mailer::SendVerificationCode(const std::string& address,
                                                        const std::string& code,
                                                        std::string_view language) {
    // A failed write gives nullopt, so a caller can tell it from a path.
    if (!Files::Write(kFile, Page(address, code, language))) return std::nullopt;
    return Files::PathOf(kFile).string();
}
