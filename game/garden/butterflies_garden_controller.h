#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/signal.h"
#include "game/garden/garden_record.h"
#include "game/state/const.h"

// The rules of the butterfly gardens, of which each week has one from Friday to Sunday.
//
// Boards bring cocoons; twenty make a butterfly that waits to be hatched, four of a kind merge into
// a large one. Gardens count from 0 to 6 and -1 is this week's, kinds from 0 to 8, sizes from 0,
// small, to 2. Each change is stored in its own frame.
class ButterfliesGardenController {
public:
    static constexpr int LEVEL_START_BUTTERFLIES_GARDEN = 30;
    static constexpr int kCocoonsOfButterfly = Const::NUM_COCOON_BUTTERFLIES_GARDEN;
    static constexpr int kLevelsOfHabitat = 4;

    // The week. A new one begins with a day, home or a level; all questions change nothing.
    static void BeginWeek();
    static bool IsInEventButterGarden();     // Today, for this player.
    static bool IsShowEventButterGarden();   // And not all gardens are full.
    static bool IsShowIntroButterGarden();   // It has been announced.
    static int GetCurrentGarden();
    static void OpenGarden(int garden);         // All cocoons go there from now on.
    static int SecondsLeft();                   // 0 outside the week.
    static std::string GetTimeButterGarden();   // "1d 2h 3m" or "05:06:07".

    // Cocoons.
    static int GetNumMakeCocoon(int answers);   // For a new board.
    static std::string_view GetCocoonFlyPrefab() { return "icons/cocoon"; }
    static void UpdateCocoonCollect(int count);
    static int GetCocoonCollected(int garden = -1);
    static int GetCocoonOfCurrentButter(int garden = -1);   // Toward the next butterfly.
    static float GetProcessGarden(int garden);              // 0 to 1.
    static bool CheckUnlockGarden(int garden);              // It has been open once.

    // Butterflies, in hatched cocoons: a medium one counts as two, a large one as four.
    static int GetCurrentButterfly(int garden = -1);   // Those that the cocoons have brought.
    static int GetCurrentClaim(int garden = -1);       // Those that have hatched.
    static int GetNumButterCollected(int garden, int size);   // In butterflies of that size.
    static int GetNumWaiting(int garden = -1);
    static bool IsCollectFullButter(int garden = -1);

    struct Butterfly {
        int type;
        int size;
        bool operator==(const Butterfly&) const = default;
    };
    static std::vector<Butterfly> GetListButterShowInGarden(int garden = -1);

    // Hatching and merging.
    static int GetTypeMakeButterfly(int garden = -1);      // A kind that can still hatch; -1: none.
    static void AddListClaim(int type, int garden = -1);   // One of that kind hatches.
    static int CheckMergeButterfly(int type, int garden = -1);   // Size of a pair; -1: none.
    static void MergeButterflyData(int type, int garden = -1);
    static int GetNumButterMerge(int garden = -1);   // How often that can be done in all.
    static inline Signal<> onChanged;                // Cocoons, butterflies or the week.

    static int GetLargest(int type, int garden = -1);   // Size of the largest one; -1: none.

    // Names.
    static std::string GetGardenName(int garden);
    static const std::string& GetName(int type, int garden);
    static const std::string& GetDefaultName(int type, int garden);
    static void ChangeNameButterfly(int type, int garden, const std::string& newName);

    // The three prizes of a collection: each kind lives there, is medium, is large.
    static constexpr int kPrizes[] = {200, 300, Const::GOLD_REWARD_BUTTER_GARDEN};   // Coins.
    static bool CheckClaim(int process = 1, int garden = -1);   // `process` counts from 1.
    static int GetClaimProcess(int garden = -1);                // Taken.
    static bool CanClaimPrize(int garden = -1);
    // Takes the next one. What it pays is owed from now on, by this ticket; 0: there is none.
    static int ClaimPrize(int garden = -1);

    // The habitat, which grows with the butterflies.
    static int GetItemCollection(int garden = -1);
    static int GetMaxIdBg(int garden = -1);             // The level that could be built.
    static float GetHabitatProgress(int garden = -1);   // Toward the next one; 1: it can be built.
    static void IncrementItemCollection(int garden = -1);
};
