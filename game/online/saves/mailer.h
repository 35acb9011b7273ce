#pragma once

#include <optional>
#include <string>
#include <string_view>

// The mail that proves an address. Languages are "en", "fr" and "de"; all others get English.
class Mailer {
public:
    static bool IsAddress(const std::string& text);
    static std::string Subject(const std::string& code, std::string_view language);
    static std::string Body(const std::string& code, std::string_view language);   // HTML.
    // What a browser shows of it.
    static std::string Page(const std::string& address, const std::string& code,
                            std::string_view language);

    // On one machine no mail leaves it: it becomes a file, whose path is returned.
    static std::optional<std::string> SendVerificationCode(const std::string& address,
                                                           const std::string& code,
                                                           std::string_view language);
};
