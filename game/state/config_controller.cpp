/*
 * Prepares the stored state at program start and answers questions about the player's progress,
 * language, score and test group. Most methods work directly on the stored preferences: a place in
 * the game is kept as world, sub-world and level, and converted to and from a single index through
 * `Position`. The end of the content depends on the current language. Choices of language and test
 * group are announced through signals. `Start` runs before any scene and again after all data has
 * been deleted, so it must cope with an empty store.
 */
#include "game/state/config_controller.h"

#include <charconv>

#include "engine/core/enum_names.h"
#include "engine/core/letters.h"
#include "engine/core/random.h"
#include "engine/program.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_reports.h"
#include "platform/services.h"

namespace {

constexpr Log kLog{"ConfigController"};

// Where the content of the current language ends.
struct Content {
    int levels;
    Position last;
};

Content LanguageContent() {
    int id = CUtils::GetIDLanguage();
    // The table is indexed by language: 0 is English, 1 French, and whatever else takes the entry
    // of German.
    int levels = kMainLevels[id == 0 || id == 1 ? id : 2].levels;
    // Indexes count from 0, so the last level has the index one below the number of levels.
    Position last = Position::At(levels - 1);
    if (id == 0) last.subWorld = 14;   // English ends by its number of levels, within a world.
    return {levels, last};
}

Position Unlocked() {
    return {Prefs::unlockedWorld, Prefs::unlockedSubWorld, Prefs::unlockedLevel};
}
void SetUnlocked(Position position) {
    Prefs::unlockedWorld = position.world;
    Prefs::unlockedSubWorld = position.subWorld;
    Prefs::unlockedLevel = position.level;
}

// The numbers of a version; -1 stands for a part that is none.
std::vector<int> VersionParts(std::string_view version) {
    std::vector<int> parts;
    version = Letters::Trimmed(version);
    // The `<=` lets a closing dot yield one more, empty part, so "1.9." is not taken for "1.9". An
    // empty text gives a single -1.
    for (size_t begin = 0; begin <= version.size();) {
        size_t end = std::min(version.find('.', begin), version.size());
        int part = 0;
        const char* stop = version.data() + end;
        auto [read, error] = std::from_chars(version.data() + begin, stop, part);
        // The number must fill the whole part: "4b" gives -1, not 4.
        parts.push_back(read == stop && error == std::errc() ? part : -1);
        begin = end + 1;
    }
    if (parts.size() == 3) parts.push_back(0);
    return parts;
}

// Marks that earlier versions kept in the clear.
constexpr std::string_view kOldKeys[] = {"clear_data_event_old_done_3", "leaf_collect_done",
                                         "event_game_current", "event_game_previous",
                                         "event_game_next"};

// With the program, before any scene.
[[maybe_unused]] const int kStarting = Program::onStart.Connect(ConfigController::Start);

}   // namespace

void ConfigController::Start() {
    // A start after the deletion of all data must not carry over values from the run before.
    instance = {};
    // The mark is set by the very first start, so true means that the game has been started
    // before, and the other branch is the new player's.
    if (CUtils::IsFirstPlay()) {
        Prefs::FirstOpenIsSend = true;
    } else {
        instance.isNewUser = true;
        CUtils::SetFirstPlay(true);
        CUtils::SetUserHasTotalSessionTime(true);
        CUtils::SetUserInstallNewVersion();
        CUtils::SetVerInstallApp(platform::services.device->AppVersion());   // Nothing to convert.
        Prefs::GAAllowTrackingProgresion = true;
    }
    InitScoreUserUpdate();
    for (std::string_view key : kOldKeys)
        CPlayerPrefs::DeleteKey(key);
    Prefs::ForgetOldPanWordIndexes();
    // Whoever already has a stored id counts as having claimed the reward for logging in.
    if (!CUtils::GetUserIdFB().empty()) CUtils::SetIsClaimLogginFacebook(true);
    CurrencyController::SettleAll();
}

bool ConfigController::IsWinPuzzle() const {
    kLog.Info("[IsWinPuzzle] : ", isWinPuzzle ? "True" : "False");
    return isWinPuzzle;
}

const std::string& ConfigController::SessionId() {
    // Made when first asked for, then kept the same.
    if (sessionId_.empty()) sessionId_ = RandomID();
    return sessionId_;
}

std::string ConfigController::RandomID() {
    constexpr std::string_view kLetters =
        "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz1234567890";
    std::string id;
    // The remainder by the 62 letters and digits keeps the index within the text, whatever number
    // is drawn.
    while (id.size() < 6)
        id += kLetters[Random::Range(100, 6200) % kLetters.size()];
    return id;
}

int ConfigController::WordMax() {
    return LanguageContent().last.world;
}
int ConfigController::SubWordMax() {
    return LanguageContent().last.subWorld;
}
int ConfigController::TotalLevelMain() {
    return LanguageContent().levels;
}

int ConfigController::GetLevelCurrent() {
    return Prefs::CurrentPosition().Index();
}
int ConfigController::GetLevelCurrent(int world, int subWorld, int level) {
    return Position{world, subWorld, level}.Index();
}
int ConfigController::GetLevelMaxReached() {
    return Unlocked().Index();
}
void ConfigController::SetLevelMaxReached(int index) {
    // Moves only the unlocked place; the one being played stays, unlike in
    // `SetLevelMaxReachedVip`.
    SetUnlocked(Position::At(index));
}
void ConfigController::SetLevelDailyMaxReached(int index) {
    Prefs::currentLevelDaily = index;
}
int ConfigController::GetLevelCurrentTrivia() {
    // Stored progress counts from 0, the level from 1.
    return CUtils::GetProcessMiniGame() + 1;
}
int ConfigController::GetLevelCurrentVip() {
    return Position{Prefs::currentWorldVipPuzzle, Prefs::currentSubWorldVipPuzzle,
                    Prefs::currentLevelVipPuzzle}
        .Index();
}
int ConfigController::GetLevelMaxReachedVip() {
    return Position{Prefs::unlockedWorldVipPuzzle, Prefs::unlockedSubWorldVipPuzzle,
                    Prefs::unlockedLevelVipPuzzle}
        .Index();
}
// The half-played board belongs to the level of before.
void ConfigController::SetLevelMaxReachedVip(int index) {
    CPlayerPrefs::DeleteKey("vip_level_progress");
    Position position = Position::At(index);
    Prefs::unlockedWorldVipPuzzle = position.world;
    Prefs::unlockedSubWorldVipPuzzle = position.subWorld;
    Prefs::unlockedLevelVipPuzzle = position.level;
    // The current place moves along with the unlocked one, so that both agree after this call.
    Prefs::currentWorldVipPuzzle = position.world;
    Prefs::currentSubWorldVipPuzzle = position.subWorld;
    Prefs::currentLevelVipPuzzle = position.level;
}

bool ConfigController::IsOutOfMainLevel() {
    // The further of the two places counts. With 100 levels, index 99 is the last one inside and
    // 100 is out.
    return std::max(GetLevelMaxReached(), GetLevelCurrent()) + 1 > TotalLevelMain();
}

void ConfigController::CheckSetMaxLevel() {
    Position last = LanguageContent().last;
    // In languages other than English, a player who has unlocked more than there is gets put on
    // the last level. Only the current place is held back: what was unlocked stays stored, for a
    // language with more levels.
    bool beyond = CUtils::GetIDLanguage() != 0 && Unlocked().Index() > last.Index();
    Prefs::SetCurrentPosition(beyond ? last : Unlocked());
}

int ConfigController::HandleScoreUser() {
    // A level is worth 10 points and one more for each chapter before it.
    int chapters = Halvex::Utils::GetCurrentSubWorld(Prefs::unlockedWorld, Prefs::unlockedSubWorld);
    // The first two terms sum up the finished chapters of ten levels each, the last one adds the
    // levels of the current chapter, including the unlocked one. Two chapters and `unlockedLevel`
    // 3 give 20 + 190 + 4 * 12 = 258, the same as 100 + 110 + 48.
    return 5 * chapters * chapters + 95 * chapters + (Prefs::unlockedLevel + 1) * (chapters + 10);
}

void ConfigController::InitScoreUserUpdate() {
    // Done once for a store; afterwards the score has its own life and must not be reset from the
    // progress.
    if (CUtils::IsInitScoreUserUpdate()) return;
    int score = HandleScoreUser();
    CUtils::SetScoreUser(score);
    CUtils::SetInitScoreUserUpdate(true);
    kLog.Info("Set score user update: ", score);
}

void ConfigController::SetABGroup() {
    if (!CUtils::IsEligibleForABTest(platform::services.device->AppVersion())) {
        SetNoneABTestGroup();
        return;
    }
    // The number drawn is cast to the enum and also stored, so reordering `ABTestGroup` would
    // change the meaning of groups already saved.
    auto group = static_cast<ABTestGroup>(Random::Range(0, 2));
    CUtils::SetGroupABTest(static_cast<int>(group));
    // Announced after storing, so that a listener who reads the stored group finds the new one.
    onABGroup(group);
}
void ConfigController::SetNoneABTestGroup() {
    CUtils::SetGroupABTest(static_cast<int>(ABTestGroup::NONE));
    onABGroup(ABTestGroup::NONE);
}

// Gives -1, 0 or 1 as the first is older, equal or newer, and -2 when they can't be compared.
// Parts compare as numbers, so "1.10.0" is newer than "1.9.4"; "1.9" has too few parts and gives
// -2.
int ConfigController::CompareVersion(std::string_view first, std::string_view second) {
    std::vector<int> a = VersionParts(first), b = VersionParts(second);
    if (a.size() != 4 || b.size() != 4) return -2;
    for (size_t i = 0; i < a.size(); ++i) {
        // An unreadable part matters only when the comparison gets that far: "1.x.0" against
        // "2.0.0" is already decided by the first part.
        if (a[i] < 0 || b[i] < 0) return -2;
        if (a[i] != b[i]) return a[i] < b[i] ? -1 : 1;
    }
    return 0;
}

void ConfigController::CheckUpdateNewLevel() {
    constexpr std::string_view kChanged = "1.9.4";
    if (Prefs::IsCheckUpdateNewLevel) return;
    // Only -1 goes on, so an install version that is missing or unreadable (-2) is not converted
    // either.
    if (CompareVersion(CUtils::GetVerInstallApp(), kChanged) != -1) return;
    int reached = GetLevelMaxReached();
    kLog.Info("User update Version <", kChanged);
    kLog.Info("Current LV max: ", reached);
    if (reached == 15149) {   // The last level of before, which had no next one.
        Position last = Position::At(reached);
        kLog.Info("world: ", last.world, "subWorld ", last.subWorld, " level: ", last.level);
        // The step on to 15150 puts a player who had finished everything on the first of the added
        // levels.
        SetLevelMaxReached(reached + 1);
        kLog.Info("Current LV max fixed: ", GetLevelMaxReached());
    }
    // Daily numbers above 1933 move up by one: 1934 becomes 1935, while 1933 stays.
    if (Prefs::currentLevelDaily > 1933) {
        ++Prefs::currentLevelDaily;
        kLog.Info("Tang id level daily: ", Prefs::currentLevelDaily);
    }
    // Without this mark the daily number would move up again at every check.
    Prefs::IsCheckUpdateNewLevel = true;
}

void ConfigController::InitLanguage() {
    int id = CUtils::GetIDLanguage();
    // Ids other than 1 and 2 are announced as 0, English.
    onLanguage(id == 1 || id == 2 ? id : 0);
}

void ConfigController::DetectLanguageNewUser() {
    std::string language = platform::services.device->Language();
    // These ids also index `kNames` below, so the order there must match.
    int id = language == "de" ? 2 : language == "fr" ? 1 : 0;
    constexpr std::string_view kNames[] = {"English", "france", "German"};
    // Id 0 stands both for English and for a language that isn't offered; only the code of the
    // device tells them apart, for the log.
    bool isKnown = id != 0 || language == "en";
    kLog.Warn("Language ", kNames[id], isKnown ? "" : " by not 4 language " + language);
    onLanguage(id);
}

// The acorn kinds share the name of the plain reward, so the name alone doesn't tell where it came
// from.
std::string ConfigController::GetNameTypeReward(TypeReward reward) {
    switch (reward) {
        case TypeReward::HINT:
        case TypeReward::HINT_ACORN:
            return "hint";
        case TypeReward::GOLD:
            return "coin";
        case TypeReward::PICK_UP:
        case TypeReward::PICK_UP_ACORN:
            return "pickup";
        case TypeReward::FLASH:
        case TypeReward::FLASH_ACORN:
            return "flash";
        case TypeReward::BEE:
            return "bee";
        case TypeReward::SPIN:
            return "spin";
    }
    return "";
}

// The shape depends on the count: none gives an empty list, a single reward two entries, its name
// and its amount, and several give one joined entry. Five "coin" and two "hint" become
// "5_coin_2_hint", in the map's order by name.
std::vector<std::string> ConfigController::GetNameTypeReward(
    const std::map<std::string, int>& rewards) {
    if (rewards.empty()) return {};
    if (rewards.size() == 1) return {rewards.begin()->first, Join(rewards.begin()->second)};
    std::string all;
    for (const auto& [name, amount] : rewards)
        all += Join(all.empty() ? "" : "_", amount, "_", name);
    return {all};
}
