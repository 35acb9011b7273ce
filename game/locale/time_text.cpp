/*
 * Turns a number of seconds into text for countdowns, in four styles. Each function splits the
 * number by `Span` and then picks the units worth showing, mostly from translated patterns.
 */
#include "game/locale/time_text.h"

#include "game/locale/data_multi_language.h"

namespace {

using Language = DataMultiLanguage;

// Each field is what remains beside the larger units: 183,600 s are 51 hours, which gives 2 days
// and 51 % 24 = 3 hours, with 0 minutes and 0 seconds.
struct Span {
    int days, hours, minutes, seconds;
    explicit Span(int all)
        : days(all / 86'400), hours(all / 3600 % 24), minutes(all / 60 % 60), seconds(all % 60) {}
};

std::string TwoDigits(int number) {
    return Language::Format("{0:D2}", number);
}

}   // namespace

std::string TimeText::FormatTimeEndLong(int seconds) {
    Span span(seconds);
    // Only 1 takes the singular key; 0 takes the plural, as in "minutes".
    auto part = [](int number, std::string_view unit) {
        return Language::Get(number == 1 ? unit : Join(unit, "s"), number);
    };
    std::string days = part(span.days, "day") + ':';
    std::string hours = part(span.hours, "hour") + ':';
    std::string minutes = part(span.minutes, "minute");
    std::string rest = ':' + part(span.seconds, "second");
    // Three units at most: seconds are dropped as soon as there are days, and hours as well as
    // days when both are 0.
    std::string text = span.days    ? days + hours + minutes
                       : span.hours ? hours + minutes + rest
                                    : minutes + rest;
    return Language::Get("limitedTime_text") + ' ' + text;
}

std::string TimeText::FormatTimeEndShort(int seconds) {
    Span span(seconds);
    if (span.days) return Language::Get("time_days_hours", span.days, span.hours);
    if (span.hours) return Language::Get("time_hours_minutes", span.hours, span.minutes);
    return Language::Get("time_minutes_seconds", span.minutes, span.seconds);
}

std::string TimeText::FormatTimeEndDefaut(int seconds) {
    Span span(seconds);
    std::string text = TwoDigits(span.minutes) + ':' + TwoDigits(span.seconds);
    // Counts all hours, not those left beside the days, so 183,600 s give "51:00:00".
    int hours = seconds / 3600;
    return hours ? TwoDigits(hours) + ':' + text : text;
}

std::string TimeText::FormatTimeEventButton(int seconds) {
    Span span(seconds);
    if (span.days) return Language::Get("time_days_hours", span.days, span.hours);
    return Language::Format("{0:D2}:{1:D2}:{2:D2}", span.hours, span.minutes, span.seconds);
}
