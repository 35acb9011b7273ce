/*
 * Turns ticks into calendar dates and back, and writes and reads them by patterns. From and Split
 * both rest on DaysBefore, which numbers the days from 0 for 1 January of year 1, so each undoes
 * the other down to whole seconds. Text and Parse walk the pattern from left to right with the
 * same FieldAt, so both cut it into the same fields.
 */
#include "engine/core/date_time.h"

#include <algorithm>

#include "engine/core/to_text.h"

namespace {

bool IsLeap(int year) {
    return (year % 4 == 0 && year % 100 != 0) || year % 400 == 0;
}

int64_t DaysBefore(int year, int month, int day) {   // Since the first day of year 1.
    int64_t y = year - 1;
    // Counts the leap days of the full years before; the 29 February of `year` itself comes in
    // through DaysInMonth below.
    int64_t days = y * 365 + y / 4 - y / 100 + y / 400;
    for (int m = 1; m < month; ++m)
        days += DaysInMonth(year, m);
    return days + day - 1;
}

// Ties the letters of a pattern to the part they stand for. A padded field has a fixed width when
// it is read and a least width when it is written.
struct Field {
    std::string_view letters;
    int DateTime::Parts::*part;
    bool padded;
};

// Longer patterns first.
constexpr Field kFields[] = {
    {"yyyy", &DateTime::Parts::year, true}, {"yy", &DateTime::Parts::year, true},
    {"MM", &DateTime::Parts::month, true},  {"M", &DateTime::Parts::month, false},
    {"dd", &DateTime::Parts::day, true},    {"d", &DateTime::Parts::day, false},
    {"HH", &DateTime::Parts::hour, true},   {"H", &DateTime::Parts::hour, false},
    {"mm", &DateTime::Parts::minute, true}, {"m", &DateTime::Parts::minute, false},
    {"ss", &DateTime::Parts::second, true}, {"s", &DateTime::Parts::second, false},
};

const Field* FieldAt(std::string_view pattern) {
    for (const Field& field : kFields) {
        // The first match wins, so the order of the table decides: "yyy" is taken as "yy" and a
        // plain y.
        if (pattern.starts_with(field.letters)) return &field;
    }
    return nullptr;
}

}   // namespace

// The month must be from 1 to 12, since it is used as an index.
int DaysInMonth(int year, int month) {
    constexpr int kDays[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    return month == 2 && IsLeap(year) ? 29 : kDays[month - 1];
}

std::optional<DateTime> DateTime::From(const Parts& p) {
    // The month is tested before DaysInMonth uses it; `||` stops at the first failure.
    if (p.year < 1 || p.year > 9999 || p.month < 1 || p.month > 12 || p.day < 1 ||
        p.day > DaysInMonth(p.year, p.month) || p.hour < 0 || p.hour > 23 || p.minute < 0 ||
        p.minute > 59 || p.second < 0 || p.second > 59) {
        return std::nullopt;
    }
    int64_t seconds = p.hour * 3600 + p.minute * 60 + p.second;
    return DateTime{DaysBefore(p.year, p.month, p.day) * kTicksPerDay + seconds * kTicksPerSecond};
}

DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second) {
    // A date that does not exist becomes tick 0, the start of year 1.
    return From({year, month, day, hour, minute, second}).value_or(DateTime{});
}

DateTime::Parts DateTime::Split() const {
    int64_t days = ticks / kTicksPerDay;
    // No year has more than 366 days, so the guess can only be early. For 1 January 2024, day
    // 738885, it is 2019, and the loop takes five steps.
    int year = static_cast<int>(days / 366) + 1;   // A first guess, never too late.
    while (DaysBefore(year + 1, 1, 1) <= days)
        ++year;
    int month = 1;
    while (month < 12 && DaysBefore(year, month + 1, 1) <= days)
        ++month;
    // Fractions of a second are dropped here.
    int seconds = static_cast<int>(ticks % kTicksPerDay / kTicksPerSecond);
    return {year,
            month,
            static_cast<int>(days - DaysBefore(year, month, 1)) + 1,
            seconds / 3600,
            seconds / 60 % 60,
            seconds % 60};
}

int DateTime::DayOfWeek() const {
    // Day 0 was a Monday, hence the 1 that makes Sunday 0.
    return static_cast<int>((ticks / kTicksPerDay + 1) % 7);
}

int DateTime::DayOfYear() const {
    return static_cast<int>(ticks / kTicksPerDay - DaysBefore(Year(), 1, 1)) + 1;
}

DateTime DateTime::AddMonths(int months) const {
    Parts parts = Split();
    // Months are counted from 0 to make the division work. 31 January 2023 plus 1 gives 24277,
    // which is year 2023, month 2, and the day is cut to 28.
    int total = parts.year * 12 + parts.month - 1 + months;
    int year = total / 12, month = total % 12 + 1;
    int day = std::min(parts.day, DaysInMonth(year, month));
    // The time of day is carried over in ticks, so its fraction of a second survives.
    return {DaysBefore(year, month, day) * kTicksPerDay + ticks % kTicksPerDay};
}

std::string DateTime::Text(std::string_view pattern) const {
    Parts parts = Split();
    std::string out;
    while (!pattern.empty()) {
        const Field* field = FieldAt(pattern);
        if (!field) {
            out += pattern[0];
            pattern.remove_prefix(1);
            continue;
        }
        int value = parts.*field->part;
        if (field->letters == "yy") value %= 100;
        std::string digits = Join(value);
        // Year 33 is written as 0033 by "yyyy", and 2005 as 05 by "yy". Longer numbers are not
        // cut.
        if (field->padded && digits.size() < field->letters.size()) {
            out.append(field->letters.size() - digits.size(), '0');
        }
        out += digits;
        pattern.remove_prefix(field->letters.size());
    }
    return out;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern) {
    Parts parts;
    while (!pattern.empty()) {
        const Field* field = FieldAt(pattern);
        if (!field) {
            if (text.empty() || text[0] != pattern[0]) return std::nullopt;
            text.remove_prefix(1);
            pattern.remove_prefix(1);
            continue;
        }
        size_t least = field->padded ? field->letters.size() : 1;
        // A padded field takes exactly its width in digits, another takes one or two: "d" reads
        // both 7 and 17.
        size_t most = field->padded ? least : 2;
        size_t digits = 0;
        int value = 0;
        while (digits < text.size() && digits < most && text[digits] >= '0' &&
               text[digits] <= '9') {
            value = value * 10 + text[digits++] - '0';
        }
        if (digits < least) return std::nullopt;
        // Two digits mean 2000 to 2099, so 1999 written with "yy" is read back as 2099.
        parts.*field->part = field->letters == "yy" ? 2000 + value : value;
        text.remove_prefix(digits);
        pattern.remove_prefix(field->letters.size());
    }
    // Text left over is a failure. Parts that the pattern lacks keep their defaults, so "HH:mm"
    // gives a time on the first day of year 1.
    return text.empty() ? From(parts) : std::nullopt;
}
