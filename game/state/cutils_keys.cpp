/*
 * Reads and writes the stored values that need more than one fixed key and a plain type. Some keys
 * are built from an enum's name or number, some values are lists or records packed into one text,
 * and some answers combine several values. No copies are kept here, so a getter sees what the last
 * setter stored. Getters and setters of one value must agree on key and separator, as nothing else
 * ties them together.
 */
#include <ranges>

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/cutils.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_progress.h"

namespace CUtils {

namespace {

constexpr Log kLog{"CUtils"};

void DeleteEach(std::initializer_list<std::string_view> keys) {
    for (std::string_view key : keys)
        CPlayerPrefs::DeleteKey(key);
}

// The key is made of the quest's enumerator name, so renaming an enumerator leaves its stored
// value behind. Prefix and suffix keep the values of one quest apart: "Index" with "InWeek" and
// "Progress" with "InLevel" are two keys. The key is held as a `std::string` because the joined
// text is a temporary. Assigning to the returned `Pref` writes the store.
Pref<int, std::string> QuestPref(std::string_view before, QuestEventDaily quest,
                                 std::string_view after, int defaultValue = 0) {
    return Pref<int, std::string>(Join(before, EnumName(quest), after), defaultValue);
}
Pref<bool, std::string> InstallPref(GameID app) {
    return Pref<bool, std::string>(Join("IsClaimAchievementInstall", EnumName(app)));
}
constexpr PrefGroup<bool> kSentRewardCount{"send_event_rw_count_"};   // By videos.
constexpr PrefGroup<int> kRewardCapping{"reward_capping_"};           // By `VideoRewardType`.

}   // namespace

// Install and sessions.

bool IsSendEventRewardCount(int videos) {
    return kSentRewardCount[videos];
}
void SetSendEventRewardCount(int videos, bool sent) {
    kSentRewardCount[videos] = sent;
}

std::optional<DataATT> GetDataATT() {
    std::string text = CPlayerPrefs::GetString("data_att");
    return text.empty() ? std::nullopt : FromJson<DataATT>(text);
}
void SetDataATT(const DataATT& consent) {
    CPlayerPrefs::SetString("data_att", ToJson(consent));
}

// Text that cannot be read counts as none. The fresh history runs from 29 days ago to today,
// oldest first, with zero in the other fields. It is not stored here, so it is built anew on each
// call until `SetHistoryUser` keeps one.
HistoryUser GetHistoryUser() {
    std::string text = CPlayerPrefs::GetString("HistoryUser");
    if (!text.empty()) {
        if (auto history = FromJson<HistoryUser>(text)) return *history;
    }
    HistoryUser fresh;
    for (int daysAgo = 29; daysAgo >= 0; --daysAgo)
        fresh.statusDays.push_back({Clock::Now().AddDays(-daysAgo).Text("MM/dd/yyyy")});
    return fresh;
}
void SetHistoryUser(const HistoryUser& history) {
    CPlayerPrefs::SetString("HistoryUser", ToJson(history));
}

bool GetConvertVersion() {
    if (Prefs::IsConvertNewVersion) return false;
    std::string installed = GetVerInstallApp();
    // An install without a recorded version counts as old. "2.1.6" still needs converting, "2.1.7"
    // does not.
    return installed.empty() || ConfigController::CompareVersion(installed, "2.1.7") == -1;
}
bool IsEligibleForABTest(std::string_view /*version*/) {
    return false;
}

// Offers.

bool IsAdsRemoved() {
    // Two separate keys: when a membership ends and its flag is cleared, a purchase for good still
    // holds.
    return HasBoughtNoAds() || IsNoAds();
}
bool HasBoughtNoAds() {
    return CPlayerPrefs::GetBool("remove_ads");
}
void SetRemoveAds(bool removed) {
    CPlayerPrefs::SetBool("remove_ads", removed);
    // Comes after the store, so that a listener that asks `IsAdsRemoved` gets the new answer.
    onRemoveAds();
}
// The kind's number is part of where the count is stored, so reordering `VideoRewardType` would
// hand counts to other kinds.
int GetRewardCapping(VideoRewardType kind) {
    return kRewardCapping[static_cast<int>(kind)];
}
void SetRewardCapping(VideoRewardType kind, int count) {
    kRewardCapping[static_cast<int>(kind)] = count;
}
void ClearDataSpecialSale() {
    DeleteEach({"time_next_special_sale", "time_end_special_sale"});
}

// Play.

int GetIDLanguage() {
    return CPlayerPrefs::GetPlainInt("ID_Language_Select");
}
bool IsLanguageChosen() {
    // The default of -1 tells a missing choice apart from a stored language 0.
    return CPlayerPrefs::GetPlainInt("ID_Language_Select", -1) != -1;
}
void SetIDLanguage(int id) {
    CPlayerPrefs::SetPlainInt("ID_Language_Select", id);
}
int GetIdLanguageDevice() {
    return CPlayerPrefs::GetPlainInt("IdLanguageDevice");
}
void SetIdLanguageThree(int id) {
    int device = GetIdLanguageDevice();
    // Stores only while the device language is 0, and then only an id other than 0 and 1. With
    // device 0, id 3 is kept; with device 2 it is ignored and the older value stays.
    if (id != 0 && id != device && id != 1 && device == 0) Prefs::IdLanguageThree = id;
}
bool IsOnLanguageThree() {
    int device = GetIdLanguageDevice();
    int third = Prefs::IdLanguageThree;
    // Without a third language the answer is no. Otherwise a device language other than 0 must
    // differ from it: 2 and 3 give yes, 2 and 2 no. For device language 0 the third must not be 1
    // either.
    return device != 0 && third != 0 ? device != third : device == 0 && third != 0 && third != 1;
}
void ClearDataExtra() {
    DeleteEach({"data_extra_word", "data_extra_word_cache", "data_extra_word_France",
                "data_extra_word_cache_France", "data_extra_word_Germany",
                "data_extra_word_cache_Germany"});
    // Writes the deletion out at once, so that the old words do not come back if the program ends
    // soon after.
    CPlayerPrefs::Save();
}

// Quests and events.

bool GetIsClaimAchievementInstall(GameID app) {
    return InstallPref(app);
}
void SetIsClaimAchievementInstall(GameID app, bool claimed) {
    InstallPref(app) = claimed;
}

int GetProgressItemQuest(QuestEventDaily quest) {
    return QuestPref("", quest, "InDay");
}
void SetProgressItemQuest(QuestEventDaily quest, int progress) {
    QuestPref("", quest, "InDay") = progress;
}
int GetIndexItemQuest(QuestEventDaily quest) {
    return QuestPref("Index", quest, "InWeek");
}
void SetIndexItemQuest(QuestEventDaily quest, int index) {
    QuestPref("Index", quest, "InWeek") = index;
}
int GetIndexQuestUnlock(QuestEventDaily quest) {
    // -1 means nothing is stored yet, since 0 is an index too.
    return QuestPref("IndexQuestUnlock", quest, "", -1);
}
void SetIndexQuestUnlock(QuestEventDaily quest, int index) {
    QuestPref("IndexQuestUnlock", quest, "") = index;
}
int GetProgressQuestInLevel(QuestEventDaily quest) {
    return QuestPref("Progress", quest, "InLevel");
}
void SetProgressQuestInLevel(QuestEventDaily quest, int progress) {
    QuestPref("Progress", quest, "InLevel") = progress;
}

std::vector<int> GetDailyQuestItems() {
    return SplitNumbers(CPlayerPrefs::GetString("DailyQuestItems"), '-');
}
// Order and repeats are kept. The numbers must not be negative, because '-' separates them: a -1
// would be read back as 1.
void SetDailyQuestItems(const std::vector<int>& quests) {
    CPlayerPrefs::SetString("DailyQuestItems", JoinNumbers(quests, '-'));
}
std::vector<int> GetDailyQuestComplete() {
    return SplitNumbers(CPlayerPrefs::GetString("DailyQuestComplete"), '-');
}
void SetQuestComplete(const std::vector<int>& quests) {
    CPlayerPrefs::SetString("DailyQuestComplete", JoinNumbers(quests, '-'));
}

int GetLevelEventGameNext() {
    return CPlayerPrefs::GetInt("level_event_game_next");
}
void SetLevelEventGameNext(int level) {
    CPlayerPrefs::SetInt("level_event_game_next", level);
    kLog.Info("[EventGame] LevelEventGameNext: ", level);
}

// One character per gift, so 7 gifts start as "0000000". `gifts` matters only on the first call,
// which stores the text; later calls return it at its stored length.
std::string GetStateWeekdayGift(int gifts) {
    constexpr std::string_view kKey = "StateWeekdayGift";
    if (!CPlayerPrefs::HasKey(kKey)) CPlayerPrefs::SetString(kKey, std::string(gifts, '0'));
    return CPlayerPrefs::GetString(kKey);
}
void SetStateWeekdayGift(int index, char state) {
    // Read through the getter, which creates the text if there is none. An index outside it
    // changes no state.
    std::string states = GetStateWeekdayGift();
    if (index >= 0 && index < static_cast<int>(states.size())) states[index] = state;
    CPlayerPrefs::SetString("StateWeekdayGift", states);
}

std::vector<RewardEventType> GetRewardEventType() {
    std::vector<RewardEventType> rewards;
    for (int number : SplitNumbers(CPlayerPrefs::GetString("ListRewardEventType"), ',')) {
        auto reward = static_cast<RewardEventType>(number);
        // A stored number that no enumerator has is dropped, so callers get named rewards only.
        if (!EnumName(reward).empty()) rewards.push_back(reward);
    }
    return rewards;
}
void SetRewardEventType(const std::vector<RewardEventType>& rewards) {
    std::vector<int> numbers;
    for (RewardEventType reward : rewards)
        numbers.push_back(static_cast<int>(reward));
    CPlayerPrefs::SetString("ListRewardEventType", JoinNumbers(numbers, ','));
}

// The levels under "level_donee" are not touched here.
void ReloadMiniGame() {
    SetProcessMiniGame(0);
    SetCurrentProcessMiniGame(0);
    SetLevelCurrentProcessMiniGame(0);
    SetCurrentLandmarkMiniGame(0);
    SetNumCurrentChangeMiniGame(Const::ORIGIN_NUM_CHANGE_MINIGAME);
}

// A group's place in the text is its stage: "1|2__5" gives stage 0 the levels 1 and 2, stage 1
// none and stage 2 level 5. The first loop makes an empty entry for each known stage, so callers
// find one even when the text is short or missing.
std::map<int, std::vector<int>> GetLevelDone() {
    std::map<int, std::vector<int>> levels;
    for (int stage = 0; stage < static_cast<int>(std::size(Const::PROCESS_MINI_GAMES)); ++stage)
        levels[stage];
    int stage = 0;
    std::string text = CPlayerPrefs::GetString("level_donee");
    for (auto group : std::views::split(text, '_'))
        levels[stage++] = SplitNumbers({group.begin(), group.end()}, '|');
    return levels;
}
void SetLevelDone(const std::map<int, std::vector<int>>& levels) {
    std::string text;
    for (int stage = 0; stage < static_cast<int>(std::size(Const::PROCESS_MINI_GAMES)); ++stage) {
        // Written even for a stage without levels, or the later groups would move to lower stages
        // when read. Stages beyond the table are not stored.
        if (stage > 0) text += '_';
        auto found = levels.find(stage);
        if (found != levels.end()) text += JoinNumbers(found->second, '|');
    }
    CPlayerPrefs::SetString("level_donee", text);
}

}   // namespace CUtils
