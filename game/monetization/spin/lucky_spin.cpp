/*
 * Draws the prizes of the wheel from a fixed table of sectors and books them in the wallet. Spin
 * takes one spin from the stock, has Draw choose a sector and returns a ticket for what is owed,
 * so the win stands before anything has turned. Which sectors are worth more is kept in Prefs as a
 * string of marks that Marks reads and Keep writes. A second stored number counts down to the
 * promised win of the biggest prize.
 */
#include "game/monetization/spin/lucky_spin.h"

#include <algorithm>
#include <array>
#include <string>

#include "engine/core/random.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_quests.h"
#include "game/ui/colors.h"

namespace {

using Kind = VirtualCurrencyNameType;

constexpr Color kWhite;
constexpr std::string_view kRinged = "icons/coin_on_color";

constexpr WheelSector kSectors[] = {
    {.amount = 200, .weight = 1237, .picture = kRinged, .ink = Colors::Ink, .size = 1.1f},
    {.kind = Kind::FLASH, .amount = 1, .weight = 1237, .ink = Colors::Ink},
    {.amount = 20, .weight = 1237, .picture = kRinged, .ink = kWhite},
    {.kind = Kind::HINT, .amount = 1, .weight = 1237, .ink = Colors::Ink},
    {.amount = 50, .weight = 1238, .picture = kRinged, .ink = kWhite},
    {.amount = 40, .weight = 1238, .ink = Colors::Ink},
    {.amount = 50, .weight = 1238, .picture = kRinged, .ink = kWhite},
    {.kind = Kind::BEE, .amount = 10, .weight = 1238, .ink = Colors::Ink},
};
// By sector, in the order of kSectors. A booster has the same 1 in both tables, so it can't
// improve; the coin sectors and the bees can, as sector 4 from 50 to 75.
constexpr int kBetter[] = {250, 1, 25, 1, 75, 50, 75, 15};
constexpr int kCount = std::size(kSectors);
static_assert(std::size(kBetter) == kCount);

constexpr int kBiggest = 0;       // The sector that one of the first spins is sure to win.
constexpr int kOneInSoMany = 4;   // Of the spins before the last chance.
constexpr int kNotPromised = -5;
constexpr int kChances = 3;

// "0-1-0-0-0-0-0-0": which sectors are better today. None when it is anything else.
std::optional<std::array<bool, kCount>> Marks() {
    // Eight marks need exactly seven dashes. The last mark has none after it, so its end is the
    // end of the text. A mark other than "1" counts as not better.
    const std::string text = Prefs::DataWheelSpin;
    if (std::ranges::count(text, '-') != kCount - 1) return std::nullopt;
    std::array<bool, kCount> marks{};
    size_t from = 0;
    for (bool& mark : marks) {
        const size_t to = std::min(text.find('-', from), text.size());
        mark = text.substr(from, to - from) == "1";
        from = to + 1;
    }
    return marks;
}

void Keep(const std::array<bool, kCount>& marks) {
    std::string text;
    for (bool mark : marks)
        text += mark ? "-1" : "-0";
    // Drops the dash that the loop puts before the first mark; Marks would refuse the text with an
    // eighth.
    Prefs::DataWheelSpin = text.substr(1);
}

int Draw() {
    // Starting from 3, two misses leave 1, and the third spin wins for certain. The -1 set then
    // differs from kNotPromised, so PromisePrize can't begin it again.
    const int chances = Prefs::NumSpinSpecial;
    if (chances < 1) return RollSector(kSectors);
    if (chances == 1 || Random::Range(0, kOneInSoMany) == 0) {
        Prefs::NumSpinSpecial = -1;
        return kBiggest;
    }
    --Prefs::NumSpinSpecial;
    return RollSector(kSectors);
}

}   // namespace

std::span<const WheelSector> LuckySpin::Sectors() {
    return kSectors;
}

std::optional<LuckySpin::Win> LuckySpin::Spin(bool isFromAd) {
    if (Prefs::NumLuckySpin <= 0) return std::nullopt;
    if (isFromAd) {
        --Prefs::NumLuckySpin;   // Not reported: it was never the player's to keep.
    } else {
        CurrencyController::Use(ItemName::SPIN);
    }
    ++Prefs::usedSpin;
    ++Prefs::NumSpinAchievement;

    const int sector = Draw();
    const Kind kind = kSectors[sector].kind;
    const bool isInGame = kind == Kind::HINT || kind == Kind::BEE;   // As it is reported.
    const int ticket = CurrencyController::Owe(
        {.kind = kind,
         .amount = GetValueBonus(sector),
         .from = VirtualCurrencyFrom::SPIN_WHEEL,
         .valueType = isInGame ? VirtualCurrencyValueType::GAME : VirtualCurrencyValueType::FREE});
    // Comes after Owe: this win still pays the old amount. The first win of sector 0 brings 200,
    // the next one 250.
    const bool improves = kBetter[sector] > kSectors[sector].amount && !IsBonusUpgrade(sector);
    if (improves) SetFirstDayClaimDone(sector);
    return Win{sector, ticket, improves};
}

void LuckySpin::PromisePrize() {
    if (ConfigController::GetLevelCurrent() + 1 >= Const::LEVEL_UNLOCK_SPIN &&
        Prefs::NumSpinSpecial == kNotPromised)
        Prefs::NumSpinSpecial = kChances;
}

int LuckySpin::GetValueBonus(int sector) {
    return IsBonusUpgrade(sector) ? kBetter[sector] : kSectors[sector].amount;
}

bool LuckySpin::IsBonusUpgrade(int sector) {
    const auto marks = Marks();
    // Asking also mends: an unreadable text is replaced by one without marks.
    if (!marks) Keep({});
    return marks && (*marks)[sector];
}

void LuckySpin::SetFirstDayClaimDone(int sector) {
    // Starts from the stored marks, so that sectors improved earlier stay so.
    auto marks = Marks().value_or(std::array<bool, kCount>{});
    marks[sector] = true;
    Keep(marks);
}

void LuckySpin::AddSpins(int count, VirtualCurrencyFrom from, VirtualCurrencyValueType valueType) {
    CurrencyController::Settle(CurrencyController::Owe(
        {.kind = Kind::SPIN, .amount = count, .from = from, .valueType = valueType}));
}
