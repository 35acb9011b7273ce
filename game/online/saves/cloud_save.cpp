/*
 * Keeps one saved game per mail address, and carries it between devices. OfThisDevice gathers the
 * state into a UserSavedGame, Post writes it, and SyncDataFromServer spreads a saved one over
 * preferences and controllers. Before the regular saves and the sign-out the cloud's copy is read
 * and compared, so that progress made on another device isn't written over; the comparison also
 * moves what is further there into this device's copy. Marks of the last save sent and the last
 * confirmed tell this device's work from another's. A purchase stays noted in the preferences
 * until a save that holds it has been confirmed.
 */
#include "game/online/saves/cloud_save.h"

#include <charconv>

#include "engine/core/clock.h"
#include "engine/core/letters.h"
#include "engine/core/scenes.h"
#include "game/analytics/analytics_user.h"
#include "game/analytics/user_detect_controller.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/daily/daily_challenge_data.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/tournament_controller.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/data_backup_ios.h"
#include "game/state/key_owners.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_garden.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_progress.h"
#include "game/teams/team_client.h"
#include "game/ui/notify_controller.h"
#include "game/vip/vip_puzzle_controller.h"
#include "platform/services.h"

using platform::DbAnswer;
using platform::DbFail;

namespace {

constexpr Log kLog{"Save"};
constexpr float kBeforeReports = 0.2f;   // Seconds, as are the others.
constexpr float kBeforeNotice = 1;
constexpr float kNotice = 8;
constexpr float kAfterPurchase = 3;

// They tell this device's last save from one that another device has written since. The answer to
// what was sent may have got lost.
constexpr Pref<int64_t> kLastSaved{"last_saved_game", 0};
// Differs from the one above while no answer has come, or after a write that failed.
constexpr Pref<int64_t> kLastSent{"last_sent_game", 0};
// When something came in that was paid for, and that the saved game still lacks.
constexpr Pref<int64_t> kUnsavedPurchase{"unsaved_purchase", 0};

using Three = std::array<Pref<int>, 3>;
// The order is that of the numbers in the saved text. Changing it would swap the counts of games
// already saved.
constexpr Three kKeys = {Prefs::TotalKeyBronze, Prefs::TotalKeySliver, Prefs::TotalKeyGold};
constexpr Three kPlaces = {Prefs::TotalTournamentTop1, Prefs::TotalTournamentTop2,
                           Prefs::TotalTournamentTop3};

// Keys of 3, 0 and 12 become "3|0|12", which Split takes apart again.
std::string Joined(const Three& values) {
    return Join(values[0].Get(), '|', values[1].Get(), '|', values[2].Get());
}

// What is missing or no number is 0.
void Split(std::string_view text, const Three& values) {
    // "3|12" gives 3, 12 and 0: the first part is cut off with its bar, the second reaches to the
    // end, and the third finds nothing left. The min keeps the cut within the text when no bar
    // follows.
    for (const Pref<int>& value : values) {
        const std::string_view part = text.substr(0, text.find('|'));
        text.remove_prefix(std::min(text.size(), part.size() + 1));
        int number = 0;
        // Leaves the number at 0 when there are no digits, or too many for an int.
        std::from_chars(part.data(), part.data() + part.size(), number);
        value = std::max(0, number);
    }
}

// Another player's game comes to this phone. Who has saved theirs plays on elsewhere, or comes
// back; nobody else can be that player again, and their team would wait for them in vain.
void ForgetFormerPlayer() {
    const bool hasSaved = Prefs::EmailUserLogin.Exists();   // Signed out, it is there, but empty.
    // Asks for the former player's client and team, so it has to run before the new player is put
    // in their place.
    if (!hasSaved) TeamClient::Own().LeaveBehind();
    KeyOwners::ForgetPlayer();
    DictionaryManager::ForgetFound();
}

// What a player who has come this far has been shown.
void MarkIntroductions(const UserSavedGame& save) {
    // level_max counts from 0, the limits below from 1: a level_max of 4 is level 5 and passes the
    // second test. Marks are only set here; a lower level takes none away.
    const int level = save.level_max + 1;
    if (level > Const::LEVEL_UNLOCK_TEAM) Prefs::IsShowIntroTeam = true;
    if (level >= 5) CUtils::SetIsShowFirstGuildeQuest(true);
    if (level >= Const::LEVEL_START_VIP_PUZZLE) Prefs::IsShowIntrolVipPuzzle = true;
    if (level >= Const::LEVEL_UNLOCK_DAILY_PUZZLE) CUtils::SetIsShowIntroDailyPuzzle();
    if (save.level_daily_max >= 1) CUtils::SetFirstPlayDaily(true);
    if (level > Const::LEVEL_START_BEE) CUtils::SetShowIntroBee();
}

void RestoreProgress(const UserSavedGame& save) {
    ConfigController::SetLevelMaxReached(save.level_max);
    ConfigController::SetLevelDailyMaxReached(save.level_daily_max);
    ConfigController::SetLevelMaxReachedVip(save.level_max_vip);
    ConfigController::CheckSetMaxLevel();
    // A saved score of 0 leaves the device's score as it is.
    if (save.score > 0) {
        CUtils::SetScoreUser(save.score);
        CUtils::SetScoreThisLevel(0);
    }
    // Progress kept under this key belongs to the game that is being replaced, not to the restored
    // level.
    CPlayerPrefs::DeleteKey("level_progress");
    CUtils::SetLevelPointDone(save.level_point_done);
    DataBackupIOS::ResetWordSpellingProgress(save.level_max + 1);
}

void RestoreGoods(const UserSavedGame& save) {
    // Gold of 0 leaves the balance alone, whereas the counts further down are taken over even when
    // they are 0.
    if (save.gold > 0) {
        CurrencyController::SetBalance(save.gold);
        // The highest balance only ever rises here: with 900 on record, restoring 500 leaves 900.
        if (CurrencyController::GetMaxBalance() < save.gold)
            CurrencyController::SetMaxBalance(save.gold);
    }
    // A save without it doesn't take away what this device has.
    if (save.remove_ads) CUtils::SetRemoveAds(true);
    Prefs::numHint = save.hint;
    Prefs::numPickUp = save.pick_up;
    Prefs::numPowUp = save.rocket;
    Prefs::NumLuckySpin = save.spin;
    CurrencyController::SetBee(save.bee);
}

void RestorePlayer(const UserSavedGame& save) {
    // The player is kept twice, in the client for this run and in the preferences for the next.
    // Both have to change together.
    PlayerClient& player = RealtimeDBController::Player();
    player.user.id = save.user_id;
    player.user.avatar = save.avatar;
    player.user.name = save.name;
    player.user.teamId = save.team_id;
    player.user.score = save.score;
    player.user.level = save.level_max + 1;
    // The former player's team must be gone before FindMyTeam looks for the new one.
    player.team.reset();
    CUtils::SetAfUserId(save.user_id);
    Prefs::UserName = save.name;
    Prefs::AvataUser = save.avatar;
    Prefs::TeamId = save.team_id;   // Also none: the former player's isn't this one's.
    Prefs::IsShowProfileSettingOnFirstTeamDaily = true;
    TeamClient::Own().FindMyTeam([](const auto&) {});
}

void RestoreAchievements(const UserSavedGame& save) {
    Prefs::MaxDailyStreak = save.daily_streak;
    Prefs::TotalGiftDailyPuzzle = save.gifts;
    Split(save.magic_key, kKeys);
    Split(save.tournament_achievement, kPlaces);
    // Both copies get the same value, so that neither the local rank nor the other one keeps the
    // former player's. The unlock time below is treated alike.
    Prefs::HighestRankTournamentLocal = save.highestRankTournament;
    Prefs::HighestRankTournament = save.highestRankTournament;
    Prefs::TimeUnlockRankLocal = save.timeUnlockRank;
    Prefs::TimeUnlockRank = save.timeUnlockRank;
    Prefs::IdAvatarTournament = save.tournament_avatar;
    TournamentController::RestoreWeeks(save.tournament_weeks);
    Prefs::WeekdayEventAvatarCollected = save.weekday_avatar;
    Prefs::DataEventButterGarden = save.garden_data;
    Prefs::DailyChallengeData = save.daily_data;
    // Has to follow the line above, since a controller that is already running would otherwise go
    // on with the former player's days.
    if (DailyChallengeController::instance) DailyChallengeController::instance->SetData();
}

// Each device may be ahead in one thing and behind in another: `device` takes over what is
// further in any case, for whoever saves it.
bool IsAhead(UserSavedGame& device, const UserSavedGame& cloud) {
    // With level 12 and VIP level 3 here, 10 and 5 there, the answer is true and `device` leaves
    // with 12 and 5. It is changed when the answer is false, too.
    const int days = device.DaysSolved(), daysThere = cloud.DaysSolved();
    const bool isAhead = device.level_max > cloud.level_max ||
                         device.level_max_vip > cloud.level_max_vip || days > daysThere;
    // The days go over as a whole, from the side with more of them solved; they aren't merged day
    // by day.
    if (daysThere > days) device.daily_data = cloud.daily_data;
    device.level_max = std::max(device.level_max, cloud.level_max);
    device.level_max_vip = std::max(device.level_max_vip, cloud.level_max_vip);
    return isAhead;
}

// Whether `device`, which has taken over what is further, loses nothing in the save's place.
// Another one may only have restored the game since, and saved it again.
bool HasAllOf(const UserSavedGame& cloud, const UserSavedGame& device) {
    using Save = UserSavedGame;
    // Levels and solved days are missing on purpose: IsAhead has already raised those in `device`,
    // so it has to run first.
    constexpr int Save::*kCounts[] = {&Save::gold,  &Save::hint,         &Save::pick_up,
                                      &Save::bee,   &Save::rocket,       &Save::spin,
                                      &Save::score, &Save::daily_streak, &Save::gifts};
    // Nothing tells which of two such texts is further, so they have to be equal.
    constexpr std::string Save::*kWon[] = {&Save::garden_data, &Save::magic_key,
                                           &Save::tournament_achievement, &Save::weekday_avatar,
                                           &Save::tournament_avatar};
    // False counts as less than true: this fails only if the cloud has the purchase and the device
    // lacks it.
    return cloud.remove_ads <= device.remove_ads &&
           std::ranges::all_of(kCounts,
                               [&](auto count) { return cloud.*count <= device.*count; }) &&
           std::ranges::all_of(kWon, [&](auto won) { return cloud.*won == device.*won; });
}

void SignOutOf(const std::string& mail) {
    // The call comes a moment after the refusal, and by then another address may have signed in.
    if (mail != Letters::Lower(Prefs::EmailUserLogin.Get())) return;
    kLog.Warn("the address is somebody else's: signed out");
    // Emptied, not deleted: ForgetFormerPlayer takes an entry that exists as the sign that this
    // player has saved their game.
    Prefs::EmailUserLogin = "";
    NotifyController::Show(Text::Key("notice_signed_out"), kNotice);
}

// A number for the whole save, compared only for equality. Whatever changes the JSON, a new field
// included, changes the mark, and those already stored no longer match.
int64_t MarkOf(const UserSavedGame& save) {
    return static_cast<int64_t>(std::hash<std::string>()(ToJson(save)));
}

// Whether nobody has played on elsewhere since the last save from here. `device` takes over what is
// further, as above.
bool IsNewest(UserSavedGame& device, UserSavedGame cloud) {
    // The comparison below raises `device`, and the last line needs the values from before that.
    const UserSavedGame own = device;
    // Being ahead in one thing is enough, since `device` has by now taken over what the cloud was
    // ahead in.
    if (IsAhead(device, cloud)) return true;
    // Taken before the last line, where IsAhead may change `cloud`. That is also why `cloud` comes
    // in as a copy.
    const int64_t mark = MarkOf(cloud);
    // The mark of what was sent counts as well: the write may have arrived though its answer never
    // did.
    if (kLastSaved.Exists()) return mark == kLastSaved || mark == kLastSent;
    return !IsAhead(cloud, own);   // An older version has saved it.
}

void Post(const UserSavedGame& save, std::function<void(DbFail)> done = {}) {
    // Noted before the write goes out, so that it is there even if the game ends before the
    // answer.
    kLastSent = MarkOf(save);
    // Mark and purchase are those of the moment of sending. The state may have moved on by the
    // time the answer comes.
    const auto written = [mark = MarkOf(save), bought = kUnsavedPurchase.Get(),
                          done](const DbAnswer<bool>& answer) {
        if (answer.Ok()) kLastSaved = mark;
        // A purchase made during the write has put in a newer time; the two then differ, and the
        // note stays for the next save.
        if (answer.Ok() && kUnsavedPurchase == bought) kUnsavedPurchase.Delete();
        if (!answer.Ok()) kLog.Warn("the game can't be saved: ", answer.message);
        if (done) done(answer.fail);
    };
    platform::services.saves->Write(save.mail, save, written);
}

// In the frame in which it comes in: a kill loses neither.
void NotePurchase(const CurrencyController::Earned& earned) {
    // Without an address there is no saved game to bring up to date, so nothing is noted.
    if (earned.grant.from != VirtualCurrencyFrom::PURCHASE || Prefs::EmailUserLogin.Get().empty())
        return;
    // Stays over the end of the program: InitRealtimeDB calls SavePurchase at the next start.
    kUnsavedPurchase = Clock::UtcNow().ticks;
    constexpr std::string_view kName = "save purchase";
    Component& clock = Scenes::Persistent();
    // Each purchase starts the three seconds anew. Two that come one second apart lead to one
    // save, three seconds after the second.
    clock.CancelCalls(kName);
    clock.CallLater(kName, kAfterPurchase, CloudSave::SavePurchase);
}

[[maybe_unused]] const int kPurchases = CurrencyController::onEarned.Connect(NotePurchase);

}   // namespace

UserSavedGame CloudSave::OfThisDevice() {
    const UserModel& user = RealtimeDBController::Player().user;
    const DateTime now = Clock::Now();
    // Read once, so that the text that is checked is also the one that is saved.
    const std::string days = Prefs::DailyChallengeData;
    // The language wants these names in the order in which the struct declares its fields. The
    // address is empty when nobody is signed in.
    return {
        .mail = Letters::Lower(Prefs::EmailUserLogin.Get()),
        .level_max = ConfigController::GetLevelMaxReached(),
        .level_daily_max = Prefs::currentLevelDaily,
        .modify_date = Join(now.Day(), '/', now.Month(), '/', now.Year()),
        .gold = CurrencyController::GetBalance(),
        .remove_ads = CUtils::HasBoughtNoAds(),
        .score = CUtils::GetScoreUser(),
        .level_max_vip = ConfigController::GetLevelMaxReachedVip(),
        .user_id = user.id,
        .avatar = user.avatar,
        .name = user.name,
        .team_id = user.teamId,
        .daily_streak = Prefs::MaxDailyStreak,
        .gifts = Prefs::TotalGiftDailyPuzzle,
        .magic_key = Joined(kKeys),
        .tournament_achievement = Joined(kPlaces),
        .garden_data = Prefs::DataEventButterGarden,
        .hint = Prefs::numHint,
        .pick_up = Prefs::numPickUp,
        .bee = CurrencyController::GetBee(),
        .rocket = Prefs::numPowUp,
        .spin = Prefs::NumLuckySpin,
        .level_point_done = CUtils::GetLevelPointDone(),
        .segment_name = UserDetectController::SegmentNameUser,
        .total_inter_view = UserDetectController::TotalInterView,
        .total_reward_view = UserDetectController::TotalViewReward,
        // Damaged ones read as none here, too; no save that holds them would be taken.
        .daily_data = DailyChallengeData::Read(days) ? days : "",
        .highestRankTournament = Prefs::HighestRankTournament,
        .timeUnlockRank = Prefs::TimeUnlockRank,
        .weekday_avatar = Prefs::WeekdayEventAvatarCollected,
        .tournament_avatar = Prefs::IdAvatarTournament,
        .tournament_weeks = TournamentController::WeeksToSave(),
    };
}

void CloudSave::CheckEmailIsOnServer(const std::string& mail, std::function<void(Found)> done) {
    // A failed question is kept apart from No, so that nobody is told that there is no saved game
    // when it just couldn't be asked.
    platform::services.saves->Exists(mail, [done](const DbAnswer<bool>& answer) {
        if (!answer.Ok()) kLog.Warn("whether a game is saved isn't known: ", answer.message);
        done(!answer.Ok() ? Found::Failed : answer.value ? Found::Yes : Found::No);
    });
}

// Writes without looking at the cloud's copy first, and so replaces whatever is there.
// CheckGameDataHasBeenInServer is the one that compares.
void CloudSave::PostUserSaveGame(const std::string& mail, Done done) {
    UserSavedGame save = OfThisDevice();
    // An address that is handed in goes before the one signed in, and is used as given.
    if (!mail.empty()) save.mail = mail;
    const auto posted = [done](DbFail fail) {
        if (done) done(fail == DbFail::None);
    };
    if (!save.mail.empty()) return Post(save, posted);
    kLog.Info("User Not Loggin");
    // With no address the answer comes before the return, and `done` gets false.
    posted(DbFail::Denied);
}

void CloudSave::CheckGameDataHasBeenInServer() {
    const std::string mail = Letters::Lower(Prefs::EmailUserLogin.Get());
    if (mail.empty()) return;
    platform::services.saves->Read(mail, [mail](const DbAnswer<Json>& answer) {
        if (mail != Letters::Lower(Prefs::EmailUserLogin.Get())) return;   // Signed out meanwhile.
        if (answer.fail == DbFail::Denied) {
            // In the next scene, if one is about to load. Who ends the game first is told later.
            return Scenes::Persistent().CallLater("signed out", kBeforeNotice,
                                                  [mail] { SignOutOf(mail); });
        }
        if (!answer.Ok()) return kLog.Warn("the saved game can't be read: ", answer.message);
        UserSavedGame device = OfThisDevice();
        // None both when nothing is saved yet and when the text can't be read. Only the second is
        // reported, but this device's game is written in either case.
        const auto cloud = UserSavedGame::From(answer.value);
        if (!cloud && !answer.value.IsNull())
            kLog.Error("the saved game is damaged: this device's takes its place");
        // Without a noted purchase only further progress is worth a write. A purchase alone moves
        // no level, so with one it is enough that nobody has saved elsewhere since, or that the
        // cloud would lose nothing.
        const auto isDue = [&] {
            if (!kUnsavedPurchase.Exists()) return IsAhead(device, *cloud);
            // The order matters: IsNewest first moves the further levels and days into `device`,
            // and HasAllOf counts on that.
            return IsNewest(device, *cloud) || HasAllOf(*cloud, device);
        };
        // Testing for a missing save first keeps isDue from reading through an empty `cloud`. When
        // it does run, `device` goes out with what it has taken over.
        if (!cloud || isDue()) Post(device);
    });
}

void CloudSave::SavePurchase() {
    // Can be called at any time: with nothing noted it does nothing, and the note goes away only
    // after a confirmed write.
    if (kUnsavedPurchase.Exists()) CheckGameDataHasBeenInServer();
}

void CloudSave::SyncDataFromServer(const UserSavedGame& save) {
    // Has to come first, while the client still holds the former player's id; RestorePlayer
    // overwrites it. The same player coming back keeps their keys and found words.
    if (RealtimeDBController::Player().user.id != save.user_id) ForgetFormerPlayer();
    CUtils::SetUserSyncData();
    RestoreProgress(save);
    RestoreGoods(save);
    RestorePlayer(save);
    RestoreAchievements(save);
    MarkIntroductions(save);
    // Neither an empty name nor a count of 0 replaces what this device has.
    if (!save.segment_name.empty()) UserDetectController::SegmentNameUser = save.segment_name;
    if (save.total_inter_view > 0) UserDetectController::TotalInterView = save.total_inter_view;
    if (save.total_reward_view > 0) UserDetectController::TotalViewReward = save.total_reward_view;
    VipPuzzleController::CheckForNewDayByStartOrPause();
    // Marks the cloud's copy as this device's own, so that IsNewest recognises it even if the
    // write below never arrives.
    kLastSaved = MarkOf(save);   // The next one may get lost.
    // The address is taken from the save, whoever is signed in at this moment.
    PostUserSaveGame(save.mail);
    // The reports are about another player from now on.
    Scenes::Persistent().CallLater("restored player", kBeforeReports, Analytics::SetUserProperties);
}

void CloudSave::SignOut(Done done) {
    // Kept for the whole way out: the answers come later, and may find another address signed in.
    const std::string mail = Letters::Lower(Prefs::EmailUserLogin.Get());
    const auto leave = [mail, done] {
        platform::services.saves->Leave(mail);
        // Leaves the entry alone if somebody else has signed in meanwhile. It is emptied for the
        // same reason as in SignOutOf.
        if (mail == Letters::Lower(Prefs::EmailUserLogin.Get())) Prefs::EmailUserLogin = "";
        if (done) done(true);
    };
    // The game is saved one last time before leaving, but only after a look at what is there.
    platform::services.saves->Read(mail, [leave, done](const DbAnswer<Json>& answer) {
        if (answer.fail == DbFail::Denied) return leave();   // It is somebody else's.
        // Without an answer the player stays signed in, and can try again with nothing lost.
        if (!answer.Ok()) return done ? done(false) : void();
        UserSavedGame device = OfThisDevice();
        const auto cloud = UserSavedGame::From(answer.value);
        // Another device has played on since, and its save stays as it is. This device leaves
        // without writing.
        if (cloud && !IsNewest(device, *cloud)) return leave();
        // Leaving waits for the write to be confirmed. After any failure but a refusal the player
        // stays signed in, and `done` gets false.
        Post(device, [leave, done](DbFail fail) {
            // A refusal would come again.
            if (fail == DbFail::None || fail == DbFail::Denied) return leave();
            if (done) done(false);
        });
    });
}
