/*
 * Keeps snapshots of a day's preference entries as a JSON list under `key`, so that the day can be
 * resumed. `Leave` copies the present entries into the list, and `ReturnTo` writes them back
 * without removing the snapshot. Text that can't be parsed counts as an empty list.
 */
#include "game/events/weekday/left_days.h"

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "engine/store/json.h"
#include "engine/store/preference_store.h"

namespace {

constexpr size_t kKept = 7;

struct LeftDay {
    std::string day;                              // "2026-11-23"
    std::map<std::string, std::string> entries;   // As they are stored.
    JSON_FIELDS(day, entries)
};

std::string NameOf(DateTime day) {
    return day.Text("yyyy-MM-dd");
}

std::vector<LeftDay> Stored(std::string_view key) {
    return FromJson<std::vector<LeftDay>>(CPlayerPrefs::GetString(key, "[]"))
        .value_or(std::vector<LeftDay>());
}

}   // namespace

void LeftDays::Leave(DateTime day) const {
    std::vector<LeftDay> days = Stored(key);
    // Removing the day's old snapshot avoids duplicates and moves the day to the end, so the front
    // is the one left longest ago and the first to be dropped.
    std::erase_if(days, [&](const LeftDay& other) { return other.day == NameOf(day); });
    LeftDay& left = days.emplace_back();
    left.day = NameOf(day);
    for (std::string_view entry : entries)
        if (CPlayerPrefs::HasKey(entry))
            left.entries[std::string(entry)] = CPlayerPrefs::GetString(entry);
    if (days.size() > kKept) days.erase(days.begin());
    CPlayerPrefs::SetString(key, ToJson(days));
}

bool LeftDays::ReturnTo(DateTime day) const {
    const std::vector<LeftDay> days = Stored(key);
    const auto left = std::ranges::find(days, NameOf(day), &LeftDay::day);
    if (left == days.end()) return false;
    for (std::string_view entry : entries) {
        const auto stored = left->entries.find(std::string(entry));
        // An entry that was missing then must be missing again, or a value of another day would
        // leak in.
        if (stored == left->entries.end())
            CPlayerPrefs::DeleteKey(entry);
        else
            CPlayerPrefs::SetString(entry, stored->second);
    }
    return true;
}
