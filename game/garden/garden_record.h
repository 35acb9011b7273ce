#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/store/json.h"
#include "game/state/const.h"

// What is stored of the seven gardens. The names are the stored ones.
struct ButterflyModel {
    int id = 0;                       // Its kind, 0 to 8.
    std::string name;                 // The player may change it.
    std::vector<int> tier{0, 0, 0};   // How many live there: small, medium, large.
    JSON_FIELDS(id, name, tier)
};

struct GardenModel {
    static constexpr int kTypes = Const::NUM_BUTTERFLIES_TYPE;
    static constexpr int kCocoons =
        Const::NUM_BUTTERFLIES_GARDEN * Const::NUM_COCOON_BUTTERFLIES_GARDEN;
    static constexpr int kNeverOpened = kCocoons + 1;

    int id = 0;
    int itemCollection = 0;                // Level of its habitat, 0 to 4.
    int cocoonNeedSelect = kNeverOpened;   // Until it is full.
    int claimProcess = 0;                  // Prizes taken, of three.
    int tierComplete = 0;                  // Prizes reached, and reported.
    std::vector<std::string> defaultName;
    std::vector<ButterflyModel> butterfliesType;
    JSON_FIELDS(id, itemCollection, cocoonNeedSelect, claimProcess, tierComplete, defaultName,
                butterfliesType)
};

struct DataEventButterGarden {
    static constexpr int kGardens = Const::NUM_GARDENS;
    static constexpr int kTypeWeight = 4;   // Cocoons for a large butterfly.

    std::vector<GardenModel> gardens;
    JSON_FIELDS(gardens)

    // Always whole: what is missing is new, what is damaged is brought back into its range.
    static DataEventButterGarden Read(std::string_view text);
    std::string Text() const;
};
