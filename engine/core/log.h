/*
 * Joins the parts of a message to one string and hands it to Write with the tag and the level of
 * the method called.
 */
#pragma once

#include <string>
#include <string_view>

#include "engine/core/to_text.h"

enum class LogLevel { Info, Warn, Error };

// Writes lines that begin with a bracketed tag: `constexpr Log kLog{"Teams"};`
class Log {
public:
    constexpr explicit Log(std::string_view tag) : tag_(tag) {}

    template <class... Parts>
    void Info(const Parts&... parts) const {
        Write(LogLevel::Info, tag_, Join(parts...));
    }
    template <class... Parts>
    void Warn(const Parts&... parts) const {
        Write(LogLevel::Warn, tag_, Join(parts...));
    }
    template <class... Parts>
    void Error(const Parts&... parts) const {
        Write(LogLevel::Error, tag_, Join(parts...));
    }

private:
    static void Write(LogLevel level, std::string_view tag, const std::string& line);

    // A view, not a copy: the tag's characters have to outlive the Log, as a literal's do.
    std::string_view tag_;
};
