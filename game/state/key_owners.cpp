/*
 * Sorts stored preference keys by owner, so that a player's keys can be deleted while the phone's
 * stay. Two tables of names and wildcard patterns are split into words on first use and kept; a
 * key is then tried against both. It has an owner just when exactly one table matches; otherwise
 * it is unknown, and the deletion leaves it alone. So a newly stored key needs a name or pattern
 * in one table, and must not be caught by the other.
 */
#include "game/state/key_owners.h"

#include <fnmatch.h>

#include <algorithm>
#include <iterator>
#include <span>
#include <sstream>
#include <string>
#include <vector>

#include "engine/store/preference_store.h"

namespace {

// Each stored key belongs to one row. A "*" stands for any text.
struct Keys {
    // Label for whoever reads the table; the code below uses just the names.
    std::string_view what;
    // Separated by spaces, each a pattern for the whole key. A plain name such as bee matches
    // itself alone; a question mark, as in TotalTournamentTop?, stands for exactly one character.
    std::string_view names;
};

// Keys that go with the player. Adjacent literals of a row are joined into one string, so each
// line but a row's last must end in a space: without it, unlocked_world and unlocked_sub_world
// would fuse into one name and neither key would be found. Patterns cover keys built at run time:
// pan_word_indexes_* also takes the daily orders, and *_used_main takes hint_used_main.
constexpr Keys kPlayers[] = {
    {"identity",
     "af_user_id userName avataUser teamId HasEverSetAvatar NewProfile unsaved_purchase"},
    {"main levels",
     "current_world current_sub_world current_level current_subworld_name unlocked_world "
     "unlocked_sub_world unlocked_level solved_level level_progress level_progress_language "
     "pumpkin_progress pan_word_indexes_* score_User score_this_level level_point_done "
     "Is_Showed_Quad_Chapter_Reward"},
    {"the level being played",
     "CoinEarnInLevel HintEarnInLevel PickupEarnInLevel FlashEarnInLevel *_used_main "
     "TypeKeyInCell NumKeyRemain TypeBTFInLevel IsShowBTFInLevel LetterHightLightInLevel "
     "time_play_level_* Attempts* count_swipe_on_level CountSwipeOnLevel* PushStart* "
     "send_event_start_level_current"},
    {"packs and daily puzzle",
     "current_worldVipPuzzle current_sub_worldVipPuzzle current_levelVipPuzzle "
     "unlocked_worldVipPuzzle unlocked_sub_worldVipPuzzle unlocked_levelVipPuzzle "
     "vip_level_progress landmarkChapterVipPuzzle LevelStartVipPuzzle current_levelDaily "
     "level_progressDaily DailyChallengeData played_DailyChalleger num_win_daily_puzzle "
     "CountDailyStreak MaxDailyStreak butterfly_progress TotalGiftDailyPuzzle"},
    {"words",
     "found_words_* extra_words_* extra_word_process extra_target total_extra_added "
     "data_extra_word*"},
    {"boosters and spins",
     "bee numHintHaveInGame numPickUpHaveInGame numPowUpHaveInGame Acorn* DateTimeAcornUsing* "
     "numLuckySpinInGame NumSpinSpecial used_spin DataWheelSpin NumBeeUsed level_rw_bee"},
    {"piggy bank",
     "NumberCointPiggyBankEvent IsDonePiggy open_event_piggybank num_open_piggybank "
     "time_end_piggy_bank level_show_piggybank_full level_show_max_out count_show_max_out"},
    {"trivia",
     "minigame_running minigame_endtime level_minigame_done process_minigame "
     "current_process_minigame level_current_process_minigame current_spin_minigame "
     "current_landmark_minigame num_current_change_minigame level_donee level_event_game_next "
     "current_word_spelling_level NumBerPassNotCollectMiniGame next_level_to_play_word_spelling "
     "ViewBtnWordSpelling IsUpdateWordSpelling"},
    {"gardens",
     "DataEventButterGarden CurrentGarden DayStartButterGarden IsEndButterGarden NumMakeCocoon "
     "NumTakeCocoonInLevel"},
    {"daisies and keys",
     "TotalDaisy StepCollectedDaisy CurrentDaisyMilestone TotalKeyBronze TotalKeySliver "
     "TotalKeyGold"},
    {"tournament",
     "DateTimeStartTournament IdWeekTournament GroupTournament NumItemTournament "
     "NumKeyTournament NumTakeButterflyTournamentInLevel StepCollectSideTournament "
     "CurrentRankTournament CurrentTournamentTheme IsShowResultTournament "
     "IsClaimRewardTournament TournamentUnpaidWeek TournamentLeft_* "
     "IsUpdateHighestRankTournament HighestRankTournament* TimeUnlockRank* TotalTournamentTop?"},
    {"portraits won",
     "CurrentAvatarTournament IdAvatarTournament NewAvatarTournament WeekdayEventAvatarCollected "
     "WeekdayAvatarNotify"},
    {"team",
     "TeamChatDraft TeamChatUnsent TeamClaimSent TeamHelpSent TeamIdRequestJoins TeamNeighbours* "
     "DateTimeRequestHintMyTeam IsSendRequestHintMyTeam"},
    {"quests of a lifetime",
     "numDailyInGameAchivement numDailyActiveAchivement numShareTheGameAchivementSSS "
     "numUseHintAchievement IsClaimAchivementDailyActiveUserSevenDay"},
    {"what is due to who returns", "numDailyRewardInArrow IsClaimComeBack"},
    {"explained and introduced",
     "ShowGuideLevelOne FirstPlaySceneMain guideSuggestVideo first_DailyBonus first_playDaily "
     "show_Intro_DailyChalleger IsShowFirstGuildeQuest isShow* isInitPickUpClick IsIntroHint "
     "IsShowGuide* IsShowIntro* IsShowProfileSetting* IsShowShowHelpRequestHint "
     "FirstCollectExtraWord IsDontShowAgainLetterInCell is_first_show_butterfly KnowsKeyButterfly "
     "KnowsPiggyBank CountShowRate is_show_guide_minigame FirstShow* First_Show_* FirstOpenGarden "
     "FirstOpenRankTournament FirstCollectItemTournament FirstPostTrackingTournament "
     "FirstOpenBlackFriday IsFirstTimeOpenQuest IsAutoOpenQuest isCompleteGuideAchievement "
     "show_intro_bee first_full_piggybank first_intro_piggybank IsShowWelcomeGiftDialog"},
};

// Keys that stay with the phone. A pattern here must not reach a player's key, since a key found
// in both tables is unknown and would survive ForgetPlayer. Small differences keep the tables
// apart: case counts, so isShow* above does not catch IsShowSuccessFirstInter, and the whole key
// must fit, so FirstShow* does not catch IsFirstShowInterstitial. Overlap within one table is
// harmless. Quest keys need no entry for each kind: PassLevelInDay fits *InDay, and
// ProgressPassLevelInLevel fits Progress*InLevel.
constexpr Keys kPhones[] = {
    {"settings",
     "ID_Language_Select IdLanguageDevice IdLanguageThree HasChangeLanguage NewSetting "
     "IsAllowNotification ShowRequestNotification music_enabled sound_enabled "
     "hapticFeedback_enabled IndexMusicItemVipSelected HasCustomBackground ChangeBGCount "
     "RandomBG* RandomVipBG*"},
    {"consent",
     "data_att to_seting_att CountShowATTDialog LevelShowATT is_allow_att idfa rate_game "
     "IsClaimAchievementNotification IsClaimAchievementAllowTracking IsClaimAchievementInstall* "
     "IsClaimAchivementCompleteActionOpenedFeedBack numOpenedFeedBackFormxxx"},
    {"this install and its sessions",
     "first_play user_install_new_version new_user_v129 date_install_app* ver_install_app "
     "country_code group_ab_test session_count* *total_session_time dateTime* date_utc "
     "count_daily_active date_first_open_on_day from_loading user_sync_data online_token "
     "EmailUserLogin last_saved_game last_sent_game init_score_User_update IsCheckUpdateNewLevel "
     "IsConvertNewVersion first_init_dictionary test_dictionary IsUpdateDictionary* *_time"},
    // What was bought here stays here. The save brings coins of its own, unless it has none.
    {"purchases",
     "coins max_coins owed_grants remove_ads no_ads vip_end_utc vip_renews vip_is_a_testers "
     "store_requests store_paid_receipts PendingVipSignUpBonus FirstSubVip IsBuyBigestSale "
     "IsX2BigestSale buy_super_sale IsBuyedPiggyBankEvent num_buyed_spin numPurchaseAchievement "
     "IsClaimAchievementPurchase numberOfInAppPurchases paying_user_type total_rev_iap "
     "ItemNameCheckOutIAP"},
    {"ads and offers",
     "IsFirstShowInterstitial IsShowSuccessFirstInter DateTimeRequestShowAds AdFomat AdPlacement* "
     "CurPlacementNameReward RemoveAdsDialogShowedInThisPeriod time_next_* time_end_*_sale "
     "TimeOffDoubleGoldSale TimeNextShowDoubleGoldSale count_show_super_sale "
     "count_show_bigest_sale count_show_vip_re_sub idCurrentBannerSale "
     "num_watch_video_end_level segment_name_user total_rev_Ads* total_*_view total_*_click "
     "total_view_reward total_click_ads_reward"},
    {"reports",
     "conversion_data search_ads_attribution user_id_fb user_pseudo_id user_group "
     "data_level_funnel offset_day_pass_level_50 gold_min_before_buy_iap media_source_buy_iap "
     "data_notification send_event_rw_count_* HistoryUser FirstOpenIsSend "
     "GAAllowTrackingProgresion OnOutOfHint ClaimLogginFacebook funnel_start_level "
     "ga_start_level"},
    {"device and content",
     "applyDetectAnr AnrCountUser AllowDevice* DataRemoteDeviceCrash TournamentConfig "
     "TournamentRefreshId LoadingConfig LoadingRefeshId BannerSaleConfig DeactivateTournament "
     "IndexDayOfWeekShowButterflyTournament IndexDayInWeekShow* Day_Start_Butter_Garden"},
    // What today has paid stays paid, whoever plays. All of it ends by itself.
    {"gifts and videos of today",
     "ClaimDailyRewardNewDay DateTimeScratchTicket gold_daily_shopping_reward vip_reward_day "
     "IsResetSpinVip NumSpinVip Column1Black Column2Black DateTimeEnterBlackFridaySale "
     "reward_capping_* count_inter_show_in_day num_watch_video_today "
     "count_watch_video_reward_daily resub_show_today show_dialog_reward_bee "
     "is_show_bee_shop_in_day engaged_* DateTimeSaveNewWeek NumUnlockedVipPuzzleForWeek "
     "last_butterfly_collect_* calmness_collected butterfly_word_collected"},
    {"quests and word ladder of today",
     "*InDay Index*InWeek IndexQuestUnlock* Progress*InLevel DailyQuest* TimeNextDailyQuest "
     "TimeLimitedFirefly FirstDoneQuest CountResetDailyQuest CountUnlockDailyQuest "
     "CanMoveItemQuest IsEarnRewardQuest IsNeedShowNotificationQuest has_claimed_* "
     "numLevelInDayAchivement numWatchVideoAchievement numSpinAchievement CurrentStepBrainMaster "
     "TotalWordsBrainMaster WordsGetBrainMasterInLevel BrainMasterLevelRemaining TimeBrainX2"},
    {"events of today",
     "WeekdayEventDay WeekdayEventStepCollected WeekdayEventNumCollectedItem "
     "WeekdayEventFirstOpen WeekdayEventOpen WeekdayEventFinished WeekdayEventLeft "
     "WednesdayCollectNumLastOpen FirstCollectRewardWeekday Monday* ItemMondayCollected "
     "StateWeekdayGift ListRewardEventType *SpecialEvent SpecialEventLeft"},
    {"the gift of a caught key",
     "timeCountDownEvent TimePauseGameCountDown TypeBTFOpenGift ContentsOpenGift "
     "UnlockGiftCountDown FirstCountDownEvent"},
};

// Flattens the rows into one list of patterns, dropping the labels. Each row is read by its own
// stream, so the last name of one cannot run into the first of the next.
std::vector<std::string> NamesIn(std::span<const Keys> rows) {
    std::vector<std::string> names;
    for (const Keys& row : rows) {
        std::istringstream text{std::string(row.names)};
        // Reading by words skips any run of spaces, and the empty braces make the end-of-stream
        // iterator.
        names.insert(names.end(), std::istream_iterator<std::string>(text), {});
    }
    return names;
}

// True as soon as one pattern fits the key. The list is walked in order, because wildcards rule
// out a plain lookup by name.
bool Holds(const std::vector<std::string>& names, const std::string& key) {
    return std::ranges::any_of(names, [&key](const std::string& name) {
        // fnmatch returns 0 for a match. With no flags set, a star also runs across slashes and
        // leading dots.
        return fnmatch(name.c_str(), key.c_str(), 0) == 0;
    });
}

}   // namespace

// Finds the owner by trying both tables. For example, extra_words_0_3_2 fits extra_words_* among
// the players' patterns and nothing among the phone's, so it is Player; coins is listed just for
// the phone, so it is Phone.
KeyOwners::Owner KeyOwners::Of(const std::string& key) {
    // Split once, on the first call, and reused after that, since ForgetPlayer asks about one key
    // after another.
    static const std::vector<std::string> players = NamesIn(kPlayers), phones = NamesIn(kPhones);
    // Both lists are searched even when the first has a match, so that a key claimed twice is
    // noticed.
    const bool isPlayers = Holds(players, key), isPhones = Holds(phones, key);
    // Equal answers mean neither or both. Unknown is the cautious result: the key is kept.
    if (isPlayers == isPhones) return Owner::Unknown;
    return isPlayers ? Owner::Player : Owner::Phone;
}

// Deletes just the keys that are clearly the player's. Unknown ones stay, so a player's key left
// out of the tables would carry over into the next player's game.
void KeyOwners::ForgetPlayer() {
    CPlayerPrefs::DeleteKeys([](const std::string& key) { return Of(key) == Owner::Player; });
}
