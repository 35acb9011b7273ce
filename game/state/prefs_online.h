#pragma once

#include "engine/store/pref.h"

// Tournament, keys, team and profile: the local side of what is online.
namespace Prefs {

// This tournament week. Ranks count from 0, -1 is none yet.
void SetTournamentTheme(const Pref<std::string>& pref, const std::string& theme);   // Lower case.
inline constexpr Pref<DateTime> DateTimeStartTournament{"DateTimeStartTournament"};
inline constexpr Pref<std::string> IdWeekTournament{"IdWeekTournament", ""};   // "12-2026"
inline constexpr Pref<int> IndexDayOfWeekShowButterflyTournament{
    "IndexDayOfWeekShowButterflyTournament", -1};
inline constexpr Pref<bool> DeactivateTournament{"DeactivateTournament", false};
inline constexpr Pref<int> GroupTournament{"GroupTournament", -1};
inline constexpr Pref<int> NumItemTournament{"NumItemTournament", 0};
inline constexpr Pref<int> NumKeyTournament{"NumKeyTournament", 0};
inline constexpr Pref<int> NumTakeButterflyTournamentInLevel{"NumTakeButterflyTournamentInLevel",
                                                             0};
inline constexpr Pref<int> StepCollectSideTournament{"StepCollectSideTournament", 0};
inline constexpr Pref<int> CurrentRankTournament{"CurrentRankTournament", -1};
inline constexpr Pref<std::string> CurrentTournamentTheme{"CurrentTournamentTheme", "",
                                                          SetTournamentTheme};   // "spring"

// Best rank. The local copies are what the profile shows; dates are "yyyy-MM-dd".
inline constexpr Pref<bool> IsUpdateHighestRankTournament{"IsUpdateHighestRankTournament", false};
inline constexpr Pref<int> HighestRankTournament{"HighestRankTournament", -1};
inline constexpr Pref<std::string> TimeUnlockRank{"TimeUnlockRank", ""};
inline constexpr Pref<int> HighestRankTournamentLocal{"HighestRankTournamentLocal", -1};
inline constexpr Pref<std::string> TimeUnlockRankLocal{"TimeUnlockRankLocal", ""};
inline constexpr Pref<int> TotalTournamentTop1{"TotalTournamentTop1", 0};   // Weeks.
inline constexpr Pref<int> TotalTournamentTop2{"TotalTournamentTop2", 0};
inline constexpr Pref<int> TotalTournamentTop3{"TotalTournamentTop3", 0};

// What the tournament has shown and paid.
inline constexpr Pref<bool> IsShowResultTournament{"IsShowResultTournament", false};
inline constexpr Pref<bool> IsClaimRewardTournament{"IsClaimRewardTournament", false};
inline constexpr Pref<bool> IsShowIntroTournamentDialog{"IsShowIntroTournamentDialog", false};
inline constexpr Pref<bool> FirstCollectItemTournament{"FirstCollectItemTournament", true};
inline constexpr Pref<bool> FirstPostTrackingTournament{"FirstPostTrackingTournament", true};
inline constexpr Pref<bool> FirstOpenRankTournament{"FirstOpenRankTournament", true};

// Avatars won and those whose new-mark is gone: "600|601", or JSON for the weekday events.
inline constexpr Pref<int> CurrentAvatarTournament{"CurrentAvatarTournament", -1};
inline constexpr Pref<std::string> IdAvatarTournament{"IdAvatarTournament", ""};
inline constexpr Pref<std::string> NewAvatarTournament{"NewAvatarTournament", ""};
inline constexpr Pref<std::string> WeekdayEventAvatarCollected{"WeekdayEventAvatarCollected", ""};
inline constexpr Pref<std::string> WeekdayAvatarNotify{"WeekdayAvatarNotify", ""};

// Keys found in board cells.
inline constexpr Pref<int> TotalKeyBronze{"TotalKeyBronze", 0};
inline constexpr Pref<int> TotalKeySliver{"TotalKeySliver", 0};
inline constexpr Pref<int> TotalKeyGold{"TotalKeyGold", 0};

// Team.
inline constexpr Pref<bool> IsShowIntroTeam{"IsShowIntrolTeam", false};
inline constexpr Pref<bool> IsSendRequestHintMyTeam{"IsSendRequestHintMyTeam", false};
inline constexpr Pref<bool> IsShowShowHelpRequestHint{"IsShowShowHelpRequestHint", false};

// Profile. Name and portrait are made when the player's record is first built.
inline constexpr Pref<std::string> OnlineToken{"online_token", ""};
inline constexpr Pref<std::string> UserName{"userName", ""};
inline constexpr Pref<int> AvataUser{"avataUser", 0};
inline constexpr Pref<std::string> TeamId{"teamId", ""};
inline constexpr Pref<bool> IsShowProfileSettingOnFirstTeamDaily{
    "IsShowProfileSettingOnFirstTeamDaily", false};
inline constexpr Pref<bool> IsShowProfileSettingFirst{"IsShowProfileSettingFirst", false};
inline constexpr Pref<bool> NewProfile{"NewProfile", false};   // A new avatar waits to be seen.
inline constexpr Pref<bool> HasEverSetAvatar{"HasEverSetAvatar", false};
inline constexpr Pref<std::string> EmailUserLogin{"EmailUserLogin", ""};   // "" when signed out.

}   // namespace Prefs
