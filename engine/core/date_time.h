#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A moment without a zone, in ticks of 100 ns since the first day of year 1. Never follows the
// device's region.
struct DateTime {
    static constexpr int64_t kTicksPerSecond = 10'000'000;
    static constexpr int64_t kTicksPerDay = 86'400 * kTicksPerSecond;
    static constexpr int64_t kUnixEpoch = 621'355'968'000'000'000;

    int64_t ticks = 0;

    struct Parts {
        int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    };

    // None for a date that does not exist, such as 30 February.
    static std::optional<DateTime> From(const Parts& parts);
    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime FromUnix(int64_t seconds) { return {kUnixEpoch + seconds * kTicksPerSecond}; }

    Parts Split() const;
    int Year() const { return Split().year; }
    int Month() const { return Split().month; }
    int Day() const { return Split().day; }
    int Hour() const { return Split().hour; }
    int Minute() const { return Split().minute; }
    int Second() const { return Split().second; }
    int DayOfWeek() const;   // 0 is Sunday.
    int DayOfYear() const;   // From 1.
    int64_t UnixSeconds() const { return (ticks - kUnixEpoch) / kTicksPerSecond; }

    DateTime Date() const { return {ticks - ticks % kTicksPerDay}; }
    DateTime AddSeconds(double seconds) const {
        return {ticks + static_cast<int64_t>(seconds * kTicksPerSecond)};
    }
    DateTime AddMinutes(double minutes) const { return AddSeconds(minutes * 60); }
    DateTime AddHours(double hours) const { return AddSeconds(hours * 3600); }
    DateTime AddDays(double days) const { return AddSeconds(days * 86'400); }
    DateTime AddMonths(int months) const;   // The day is cut to the month's length.
    double SecondsSince(DateTime earlier) const {
        return static_cast<double>(ticks - earlier.ticks) / kTicksPerSecond;
    }

    // Letters of a pattern: yyyy yy MM M dd d HH H mm m ss s; all others stand for themselves.
    std::string Text(std::string_view pattern) const;
    static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern);

    auto operator<=>(const DateTime&) const = default;
};

int DaysInMonth(int year, int month);
