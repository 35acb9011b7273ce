/*
 * Dates a log entry by its id, which holds UTC ticks, and knows it again after redating by the
 * last 10 ms of them, which DateFrom keeps.
 */
#include "game/teams/team_logwork_model.h"

#include <charconv>

namespace {

constexpr int64_t kOwnTicks = 100'000;   // 10 ms: what of its game's time stays.
constexpr size_t kDigits = 18;

int64_t OwnTicks(std::string_view id) {
    return TeamLogworkModel::TimeOf(id).ticks % kOwnTicks;
}

}   // namespace

// More than 18 digits count as no time, so the value fits into int64_t.
DateTime TeamLogworkModel::TimeOf(std::string_view id) {
    uint64_t ticks = 0;
    const char* end = id.data() + id.size();
    const bool isTime = id.size() <= kDigits && std::from_chars(id.data(), end, ticks).ptr == end;
    return {isTime ? static_cast<int64_t>(ticks) : 0};
}

void TeamLogworkModel::Date(DateTime utc) {
    id = Join(utc.ticks);
    dateCreate = utc.Text("MM/dd/yyyy HH:mm:ss");
}

void TeamLogworkModel::DateFrom(DateTime utc) {
    const int64_t further = OwnTicks(id) - utc.ticks % kOwnTicks;
    // An id ending in 20'000 and a time ending in 70'000 give -50'000, so 50'000 ticks are added.
    Date({utc.ticks + further + (further < 0 ? kOwnTicks : 0)});
}

bool TeamLogworkModel::EndsLike(std::string_view other) const {
    return OwnTicks(id) == OwnTicks(other);
}

bool TeamLogworkModel::IsSameAs(const TeamLogworkModel& other) const {
    return EndsLike(other.id) && ownerId == other.ownerId && typeLog == other.typeLog &&
           message == other.message;
}
