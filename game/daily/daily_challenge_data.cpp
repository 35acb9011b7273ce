/*
 * Turns the record of the daily puzzles into JSON and back, and adds up what the player has done.
 * `Write` calls itself for each nested value, so one function covers years, months, days and their
 * fields. `Read` takes two layouts and sends both through `ReadMonths`, which applies the same
 * checks to either. The day's getters and setters reach the board of the present language through
 * `OfLanguage`, so their result changes with the language setting.
 */
#include "game/daily/daily_challenge_data.h"

#include "engine/core/clock.h"
#include "game/locale/language_control.h"
#include "game/state/const_tables.h"
#include "game/state/cutils.h"

namespace {

constexpr Log kLog{"Daily"};
constexpr std::string_view kDate = "yyyy-MM-dd";
constexpr int kGifts = static_cast<int>(std::size(Const::REWARD_DAILY_CHALLENGE));

using Day = DailyChallengeDayData;
using Month = DailyChallengeMonthData;
using Form = DailyChallengeData::Form;

// Gives a reference, so the setters can assign through it. 2 is German and 1 French; any other
// number falls to English.
auto& OfLanguage(auto& english, auto& french, auto& german) {
    const int language = LanguageControl::instance.idLanguage;
    return language == 2 ? german : language == 1 ? french : english;
}

// Writes a record, straight into the text: ten years are written in the frame of a found word.
template <class T>
void Write(std::string& out, const T& value, Form form) {
    // True while only the opening bracket has been added since this call began. The bracket must
    // therefore be written before the first member or item. Nested calls have a `begin` of their
    // own.
    const auto isFirst = [&out, begin = out.size()] { return out.size() == begin + 1; };
    const auto writeMember = [&](const auto& key, const auto& member) {
        if (!isFirst()) out += ',';
        out += '"';
        AppendText(out, key);
        out += "\":";
        Write(out, member, form);
    };
    // The order of the branches matters: maps and strings are ranges as well, and would come out
    // as arrays if the range branch stood before theirs.
    if constexpr (json::Record<T>) {
        out += '{';
        json::ForFields(value, [&]<class Member>(std::string_view key, const Member& member) {
            // Only numbers, flags and strings are left out at their defaults; lists are written
            // even when empty. A solved day with 5 butterflies keeps just `c`, `ti`, `dr` and
            // `dom`.
            if constexpr (std::integral<Member> || std::same_as<Member, std::string>)
                if (form == Form::Compact && member == Member{}) return;
            writeMember(key, member);
        });
        out += '}';
    } else if constexpr (json::Map<T>) {
        out += '{';
        for (const auto& [key, member] : value)
            writeMember(key, member);
        out += '}';
    } else if constexpr (std::same_as<T, std::string>) {
        out += Json(value).Text();
    } else if constexpr (std::ranges::range<T>) {
        out += '[';
        for (const auto& item : value) {
            if (!isFirst()) out += ',';
            Write(out, item, form);
        }
        out += ']';
    } else {
        AppendText(out, value);
    }
}

// Calls `read` with the text and the record of each month.
void ReadMonths(const Json& years, DailyChallengeData& data, void (*read)(const Json&, Month&)) {
    // Anything that isn't an object counts as having no members, so a damaged year is passed over
    // and the others are still read.
    const auto members = [](const Json& json) {
        const auto* object = std::get_if<Json::Object>(&json.value);
        return object ? std::span(*object) : std::span<const Json::Object::value_type>();
    };
    for (const auto& [year, months] : members(years)) {
        for (const auto& [number, text] : members(months)) {
            const auto begin = DateTime::Parse(Join(year, ' ', number), "yyyy M");
            // The first of the month is what gets compared, so "2026 12" stands for 2026-12-01.
            // Keys that don't parse are skipped along with months before the start.
            if (!begin || *begin < Const::DATE_START_DAILY_CHALLENGE) continue;
            // A month found in both layouts lands in the same record.
            Month& month = data.md[begin->Year()][begin->Month()];
            read(text, month);
            // The keys decide year and month, whatever the record itself says. `sc` is held
            // between 0 and `kGifts`, where `kGifts` means that all are claimed. Days without a
            // readable date go, since `Find` and `Date` depend on it.
            month.y = begin->Year();
            month.moy = begin->Month();
            month.sc = std::clamp(month.sc, 0, kGifts);
            std::erase_if(month.dd,
                          [](const Day& day) { return !DateTime::Parse(day.dom, kDate); });
        }
    }
}

// As older versions wrote it.
void ReadOldMonth(const Json& text, Month& month) {
    // Only the names differ from the present layout. Year and month aren't set here: `ReadMonths`
    // fills them in from the keys afterwards.
    text["StepCollected"].Read(month.sc);
    for (const Json& old : text["DayDatas"].Items()) {
        Day& day = month.dd.emplace_back();
        old["IsCompleted"].Read(day.c);
        old["IsUnlockByAds"].Read(day.ia);
        old["TotalItemCollected"].Read(day.ti);
        old["ItemCollected"].Read(day.ic);
        old["ItemCollectedFr"].Read(day.icFr);
        old["ItemCollectedGe"].Read(day.icGe);
        old["DataLevel"].Read(day.dl);
        old["DataLevelFr"].Read(day.dlFr);
        old["DataLevelGe"].Read(day.dlGe);
        old["LineGiftEN"].Read(day.lgEn);
        old["LineGiftFR"].Read(day.lgFr);
        old["LineGiftGE"].Read(day.lgGe);
        old["DayRetry"].Read(day.dr);
        old["DayOfMonth"].Read(day.dom);
    }
}

}   // namespace

DailyChallengeDayData::DailyChallengeDayData(DateTime date) : dom(date.Text(kDate)) {}

// An empty or unreadable `dom` gives the default date instead of failing.
DateTime DailyChallengeDayData::Date() const {
    return DateTime::Parse(dom, kDate).value_or(DateTime{});
}

void DailyChallengeDayData::SetCompleted() {
    // Both values must be taken before the record is wiped. The wipe drops the boards of all
    // languages, the retries and `ia`. With `ic` 1 and `icFr` 3, solving in French leaves `ti` at
    // 3; a `ti` that is already set stays, so completing twice changes nothing.
    const int total = ti == 0 ? GetItemCollected() : ti;
    const std::string date = dom;
    *this = {};
    c = true;
    ti = total;
    dom = date;
}

void DailyChallengeDayData::AddRetry(DateTime date) {
    const std::string day = date.Text(kDate);
    // Nothing is added for the puzzle's own day or for a date already listed. Entries carry a time
    // and an offset after the date, hence the comparison of beginnings.
    if (day == dom || std::ranges::any_of(dr, [&](auto& known) { return known.starts_with(day); }))
        return;
    // Local time less UTC. The sign is written apart because "HH:mm" can only show a positive
    // span: -18000 seconds become "-05:00". The two clock readings differ by a moment, and
    // rounding keeps 7199.9998 from showing as 01:59.
    const double offset = Clock::Now().SecondsSince(Clock::UtcNow());
    dr.push_back(Join(day, "T00:00:00", offset < 0 ? '-' : '+',
                      DateTime{}.AddSeconds(std::round(std::abs(offset))).Text("HH:mm")));
}

int DailyChallengeDayData::GetItemCollected() const {
    return OfLanguage(ic, icFr, icGe);
}

void DailyChallengeDayData::SetItemCollected(int itemCollected) {
    OfLanguage(ic, icFr, icGe) = itemCollected;
}

const std::string& DailyChallengeDayData::GetDataLevel() const {
    return OfLanguage(dl, dlFr, dlGe);
}

void DailyChallengeDayData::SetDataLevel(const std::string& dataLevel) {
    OfLanguage(dl, dlFr, dlGe) = dataLevel;
}

std::vector<int> DailyChallengeDayData::GetLineGift() const {
    return CUtils::SplitNumbers(OfLanguage(lgEn, lgFr, lgGe), '|');
}

// Stored as one string, with '|' between the numbers, which `GetLineGift` splits again.
void DailyChallengeDayData::SetLineGift(const std::vector<int>& answers) {
    OfLanguage(lgEn, lgFr, lgGe) = CUtils::JoinNumbers(answers, '|');
}

int DailyChallengeMonthData::GetItemCollected() const {
    int items = 0;
    for (const Day& day : dd)
        if (day.c) items += day.ti;
    return items;
}

int DailyChallengeMonthData::GetDayCompleted() const {
    return static_cast<int>(std::ranges::count(dd, true, &Day::c));
}

// Compares the stored text, so `dom` has to be in the form of `kDate`. The pointer leads into `dd`
// and is good only until that list changes.
const DailyChallengeDayData* DailyChallengeMonthData::Find(DateTime date) const {
    const auto found = std::ranges::find(dd, date.Text(kDate), &Day::dom);
    return found == dd.end() ? nullptr : &*found;
}

int DailyChallengeData::GetTotalLevelCompleted() const {
    int days = 0;
    for (const auto& [year, months] : md)
        for (const auto& [number, month] : months)
            days += month.GetDayCompleted();
    return days;
}

int DailyChallengeData::GetTotalItemCollected() const {
    int items = 0;
    for (const auto& [year, months] : md)
        for (const auto& [number, month] : months)
            items += month.GetItemCollected();
    return items;
}

std::string DailyChallengeData::Text(Form form) const {
    std::string out = "{\"md\":";
    Write(out, md, form);
    return out + '}';
}

std::optional<DailyChallengeData> DailyChallengeData::Read(std::string_view text) {
    std::string error;
    const auto json = Json::Parse(text, &error);
    if (!json) {
        if (!text.empty()) kLog.Warn("Error parsing old challenge data: ", error);
        return std::nullopt;
    }
    // Only a text that doesn't parse, or has neither key, gives none. An "md" without a usable
    // month still gives an empty record.
    if ((*json)["md"].IsNull() && (*json)["MonthDatas"].IsNull()) return std::nullopt;
    DailyChallengeData data;
    ReadMonths((*json)["MonthDatas"], data, ReadOldMonth);
    // Comes after the older layout, so the current one is read over it where both have the month.
    ReadMonths((*json)["md"], data, [](const Json& text, Month& month) { text.Read(month); });
    return data;
}

// Looks for a key that holds days before the syntax of the whole text is checked. A value of
// blanks alone makes `begin` npos, which `substr` would throw on; `std::min` turns it into the end
// of the text.
bool DailyChallengeData::IsText(std::string_view text) {
    constexpr size_t kMostParts = 100;
    const auto parts = JsonParts(text, kMostParts);
    const auto holdsDays = [](const JsonPart& part) {
        const size_t begin = part.text.find_first_not_of(" \t\r\n");
        return (part.key == "md" || part.key == "MonthDatas") &&
               !part.text.substr(std::min(begin, part.text.size())).starts_with("null");
    };
    return parts && std::ranges::any_of(*parts, holdsDays) && Json::IsText(text);
}
