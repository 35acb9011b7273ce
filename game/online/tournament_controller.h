#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/signal.h"
#include "game/online/tournament/tournament_week.h"
#include "game/state/const.h"

// The weekly tournament: from Friday to Sunday, the butterflies that a player finds count in a
// group of a hundred. From Monday to Thursday its result is paid. `Init` alone turns the week;
// questions change nothing.
class TournamentController {
public:
    static constexpr int LEVEL_START_EVENT = 61;
    static constexpr int TOP_RANK = Const::RANK_HAS_REWARD;   // That are rewarded.

    using Week = TournamentWeek;
    // The latest one that has begun by then, as `Weekend::At`.
    static Week BuildTimeEvent(DateTime now, int firstDay);
    static Week GetWeek();

    static bool IsOpenToPlayer();       // From level 61 on.
    static void Init();                 // Begins a new week, if there is one.
    static inline Signal<> onLeaving;   // Before that: an open ranking claims what is left.
    static bool IsOnTimeEvent();        // It runs for this player.
    static bool IsOnEventOpen() { return IsOnTimeEvent(); }
    static bool IsCanBuildItem();   // On this level.
    static int GetTimeRemain();     // Seconds; negative after the end.

    static int GetItems();            // This week's butterflies.
    static void AddItem(int items);   // And tells the group. Nothing after the end.
    static inline Signal<> onChanged;

    // Gifts on the way. They open in order: the next one is `StepCollectSideTournament`.
    static bool CanClaimSideEventTournament(int id = -1);   // -1: any.
    static int GetNumSideEvent(int items);                  // That are ready with so many.
    static int TakeSideEvent();   // The one that was taken; the caller pays it in this step.

    // Whether a result is still to be shown: of the week that has ended, or of the last one that
    // was left unpaid. Answers once its final ranking was read.
    static void CheckShowResultEventInHome(std::function<void(bool)> done);
    static bool HasShowResultEvent();
    struct Result {
        int rank = 0;     // From 0.
        int ticket = 0;   // Of its coins, which are owed.
        int coins = 0;
        bool hasPortrait = false;   // Has been won with it.
        bool isOfEarlierWeek = false;
        std::vector<int> gifts;   // Tickets: what was left on that week's way.
    };
    // Stores and owes all that the week has brought. None when it was taken, or isn't known yet.
    static std::optional<Result> TakeResult();

    // For the saved game: how the weeks stand that aren't paid yet, with the latest one.
    static std::string WeeksToSave();
    // They take the place of what this phone knows of them: what was paid after the game had been
    // saved went with its coins. Butterflies stay.
    static void RestoreWeeks(const std::string& weeks);

    static int GetReward(int rank);   // Coins.

    // Portraits that were won. -1 is this week's.
    static void AddAvatar(int id);
    static bool IsClaimTournamentAvatar(int id = -1);
    static std::vector<int> AvatarsWon();
    static bool RemoveNotiAvatarTournament(int id);   // Whether it was new; from now on it isn't.

    static std::string GetTournamentTitle();   // "WINTER TOURNAMENT"
};
