#pragma once

#include <optional>
#include <string>

// The mail that proves an address.
class Mailer {
public:
    static bool IsAddress(const std::string& text);
    static std::string Subject(const std::string& code);
    static std::string Body(const std::string& code);   // HTML.
    // What a browser shows of it.
    static std::string Page(const std::string& address, const std::string& code);

    // On one machine no mail leaves it: it becomes a file, whose path is returned.
    static std::optional<std::string> SendVerificationCode(const std::string& address,
                                                           const std::string& code);
};
