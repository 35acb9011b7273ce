/*
 * Gives the stored preferences what a plain read or write lacks: positions made of three separate
 * values, keys built for a single level or currency, and setters that do more than store. Word
 * orders and extra words are arrays under one key for each level, and old main-mode orders are
 * cleared by prefix. A booster change is stored first and then announced with its old and new
 * amounts.
 */
#include <algorithm>

#include "engine/core/enum_names.h"
#include "engine/core/letters.h"
#include "engine/store/preference_array.h"
#include "game/state/currency_kinds.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_garden.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_progress.h"

namespace Prefs {

namespace {

constexpr Log kLog{"Prefs"};

// World 1, chapter 4, level 7 with the prefix extra_words_ gives extra_words_1_4_7.
std::string LevelKey(std::string_view prefix, int world, int subWorld, int level) {
    return Join(prefix, world, "_", subWorld, "_", level);
}

// The first prefix also begins the daily keys, so a search by kOrder alone would find daily orders
// too.
constexpr std::string_view kOrder = "pan_word_indexes_", kDailyOrder = "pan_word_indexes_daily_";

// An empty order removes the key instead of storing an empty array.
void StoreOrder(const std::string& key, const std::vector<int>& indexes) {
    if (indexes.empty())
        CPlayerPrefs::DeleteKey(key);
    else
        CPlayerPrefsArray::SetIntArray(key, indexes);
}

// HINT gives hint_used_main. The key follows the enum member's name, so renaming a member would
// lose its stored count.
std::string UsedKey(VirtualCurrencyNameType kind) {
    return Letters::Lower(EnumName(kind)) + "_used_main";
}

}   // namespace

Position CurrentPosition() {
    return {currentWorld, currentSubWorld, currentLevel};
}
void SetCurrentPosition(Position position) {
    currentWorld = position.world;
    currentSubWorld = position.subWorld;
    currentLevel = position.level;
}

// True just at the furthest unlocked level; an earlier one differs in at least one of the three
// parts.
bool IsLastLevel() {
    return currentWorld == unlockedWorld && currentSubWorld == unlockedSubWorld &&
           currentLevel == unlockedLevel;
}
bool IsLastLevelVip() {
    return currentWorldVipPuzzle == unlockedWorldVipPuzzle &&
           currentSubWorldVipPuzzle == unlockedSubWorldVipPuzzle &&
           currentLevelVipPuzzle == unlockedLevelVipPuzzle;
}

std::vector<int> GetPanWordIndexes(int world, int subWorld, int level) {
    return CPlayerPrefsArray::GetIntArray(LevelKey(kOrder, world, subWorld, level));
}
void SetPanWordIndexes(int world, int subWorld, int level, const std::vector<int>& indexes) {
    StoreOrder(LevelKey(kOrder, world, subWorld, level), indexes);
}
std::vector<int> GetPanWordIndexesDaily(int world, int subWorld, int level) {
    return CPlayerPrefsArray::GetIntArray(LevelKey(kDailyOrder, world, subWorld, level));
}
void SetPanWordIndexesDaily(int world, int subWorld, int level, const std::vector<int>& indexes) {
    StoreOrder(LevelKey(kDailyOrder, world, subWorld, level), indexes);
}
// Keeps the main-mode order of the furthest unlocked level and deletes the others; daily orders
// stay.
void ForgetOldPanWordIndexes() {
    const std::string newest = LevelKey(kOrder, unlockedWorld, unlockedSubWorld, unlockedLevel);
    CPlayerPrefs::DeleteKeys([&newest](const std::string& key) {
        return key.starts_with(kOrder) && !key.starts_with(kDailyOrder) && key != newest;
    });
}

std::vector<std::string> GetExtraWords(int world, int subWorld, int level) {
    return CPlayerPrefsArray::GetStringArray(LevelKey("extra_words_", world, subWorld, level));
}
void SetExtraWords(int world, int subWorld, int level, const std::vector<std::string>& extraWords) {
    CPlayerPrefsArray::SetStringArray(LevelKey("extra_words_", world, subWorld, level), extraWords);
}

// The stock must be listed in kRows, which supplies the currency kind and the acorn flag for the
// announcement.
void SetBooster(const Pref<int>& stock, const int& value) {
    struct Row {
        const Pref<int>& stock;
        VirtualCurrencyNameType kind;
        bool acorn;
    };
    static constexpr Row kRows[] = {
        {numHint, VirtualCurrencyNameType::HINT, false},
        {numPickUp, VirtualCurrencyNameType::PICKUP, false},
        {numPowUp, VirtualCurrencyNameType::FLASH, false},
        {NumLuckySpin, VirtualCurrencyNameType::SPIN, false},
        {AcornNumHintEarn, VirtualCurrencyNameType::HINT, true},
        {AcornNumPickUpEarn, VirtualCurrencyNameType::PICKUP, true},
        {AcornNumPowUpEarn, VirtualCurrencyNameType::FLASH, true},
    };
    // Read before the store overwrites it: going from 3 to 5 announces both 3 and 5.
    int before = stock;
    stock.Store(value);
    auto row = std::ranges::find(kRows, stock.Name(), [](const Row& r) { return r.stock.Name(); });
    onBoosterChanged({row->kind, row->acorn, before, value});
}

int GetCurrencyUsedThisLevel(VirtualCurrencyNameType kind) {
    return CPlayerPrefs::GetInt(UsedKey(kind));
}
void SetCurrencyUsedThisLevel(VirtualCurrencyNameType kind, int value) {
    CPlayerPrefs::SetInt(UsedKey(kind), value);
}

void SetTypeBTFInLevel(const Pref<int>& pref, const int& type) {
    pref.Store(type);
    kLog.Info("Typeof key: ", type);
}

// Whatever value is passed, false is stored.
void SetFirstOpenGarden(const Pref<bool>& pref, const bool& /*value*/) {
    pref.Store(false);
}

// Lowered first, so that Spring and spring are stored alike.
void SetTournamentTheme(const Pref<std::string>& pref, const std::string& theme) {
    pref.Store(Letters::Lower(theme));
}

}   // namespace Prefs
