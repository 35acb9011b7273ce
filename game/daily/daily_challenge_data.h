#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/store/json.h"

// What the player did with one day's puzzle. Each language has a board of its own for the day; it
// is completed in all of them at once. The names are the stored ones.
struct DailyChallengeDayData {
    bool c = false;    // Completed.
    bool ia = false;   // A missed day, opened by a video.
    int ti = 0;        // Butterflies, once it is completed.
    // Of the half-played boards, in the order of the languages: butterflies caught, letters shown,
    // and the answers that have a butterfly on them.
    int ic = 0, icFr = 0, icGe = 0;
    std::string dl, dlFr, dlGe;
    std::string lgEn, lgFr, lgGe;
    std::vector<std::string> dr;   // Later days on which it was opened; only their date counts.
    std::string dom;               // "2026-12-22"
    JSON_FIELDS(c, ia, ti, ic, icFr, icGe, dl, dlFr, dlGe, lgEn, lgFr, lgGe, dr, dom)

    DailyChallengeDayData() = default;
    explicit DailyChallengeDayData(DateTime date);

    DateTime Date() const;
    void SetCompleted();   // With the butterflies that were caught in the present language.
    void AddRetry(DateTime date);

    // Those of the present language.
    int GetItemCollected() const;
    void SetItemCollected(int itemCollected);
    const std::string& GetDataLevel() const;   // "" when nothing has been done.
    void SetDataLevel(const std::string& dataLevel);
    std::vector<int> GetLineGift() const;
    void SetLineGift(const std::vector<int>& answers);
};

struct DailyChallengeMonthData {
    int moy = 0;   // Month, from 1.
    int y = 0;
    int sc = 0;   // Gifts claimed; the next one has this number.
    std::vector<DailyChallengeDayData> dd;
    JSON_FIELDS(moy, y, sc, dd)

    int GetItemCollected() const;   // Butterflies of the completed days.
    int GetDayCompleted() const;
    const DailyChallengeDayData* Find(DateTime date) const;   // Null when it was never opened.
};

struct DailyChallengeData {
    std::map<int, std::map<int, DailyChallengeMonthData>> md;   // By year and month.

    int GetTotalLevelCompleted() const;
    int GetTotalItemCollected() const;

    // The compact form leaves out what reading fills in by itself.
    enum class Form { Compact, Full };
    std::string Text(Form form) const;
    // Of either form, or of the one that older versions wrote. Without what can't be read; none
    // when that is all of it.
    static std::optional<DailyChallengeData> Read(std::string_view text);
    static bool IsText(std::string_view text);   // Whether it can be read, without doing so.
};
