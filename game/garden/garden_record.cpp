/*
 * Turns stored text into the gardens' data and back. `Read` starts from empty data, replaces it if
 * the text parses, and then passes each garden through `Mend`, which fixes list lengths, clamps
 * numbers and fills in names. Code that uses the result of `Read` can therefore index gardens,
 * types and sizes without checking lengths. `Text` writes the data as it stands, without mending.
 */
#include "game/garden/garden_record.h"

#include <algorithm>
#include <array>

#include "engine/core/log.h"

namespace {

constexpr Log kLog{"Garden"};

// One row for each garden, in the order of their ids, and in it one name for each type. Moving an
// entry renames the butterflies that still bear the default name.
constexpr std::array<std::string_view, GardenModel::kTypes>
    kNames[DataEventButterGarden::kGardens] = {
        {"Coral Flare", "Sea Sprite", "Tide Dancer", "Reef Guardian", "Mystic Manta",
         "Nautilus Dream", "Star Current", "Aqua Glimmer", "Pearl Whisper"},
        {"Blossom Wisp", "Sun Bloom", "Petal Glide", "Daisy Flicker", "Poppy Twirl",
         "Wildflower Glimmer", "Lavender Breeze", "Meadow Whisper", "Rose Vortex"},
        {"Bamboo Serenade", "Emerald Shade", "Jade Wing", "Whispering Bamboo", "Forest Breeze",
         "Bamboo Wisp", "Tranquil Mist", "Sakura Glow", "Zen Flutter"},
        {"Lotus Dream", "Golden Night", "Dreamer", "Pearl Deep", "Sakura Flutter", "Aoi Umi",
         "Choco", "Koi Wing", "Wisteria Twirl"},
        {"Dawn Wings", "Morning Star", "Royal Aurora", "Twilight Shimmer", "Violet Whisper",
         "Choco Dawn", "Lavender Haze", "Lilac Mist", "Dusky Plum"},
        {"Emerald Frosting", "Copper Flame", "Frosted Rose", "Sunset Ember", "Azure Crystal",
         "Chestnut Chill", "Amethyst Blizzard", "Ivy Glacial", "Frosty Tangerine"},
        {"Amber Harbor", "Emerald Shore", "Lavender Wave", "Seagrass Glider", "Crimson Sunset",
         "Minty Coral", "Tidal Jade", "Indigo Tide", "Violet Breeze"},
};

// Keeps the largest of them, when there are more than a kind can have.
void Mend(ButterflyModel& butterfly) {
    // The loop below indexes three sizes, whatever length was stored.
    butterfly.tier.resize(3);
    int room = DataEventButterGarden::kTypeWeight;
    // A butterfly of a size weighs 1, 2 or 4, which is 1 << size. From {5, 1, 0} no large one
    // takes room, the medium one leaves 4 - 2 = 2, and the small ones are cut to 2. From {3, 1, 1}
    // the large one takes all 4, which leaves {0, 0, 1}.
    for (int size = 2; size >= 0; --size) {
        int& count = butterfly.tier[size];
        count = std::clamp(count, 0, room >> size);
        room -= count << size;
    }
}

void Mend(GardenModel& garden, int id) {
    // The place in the list decides, not the stored id.
    garden.id = id;
    garden.itemCollection = std::clamp(garden.itemCollection, 0, 4);
    garden.cocoonNeedSelect = std::clamp(garden.cocoonNeedSelect, 0, GardenModel::kNeverOpened);
    garden.claimProcess = std::clamp(garden.claimProcess, 0, 3);
    garden.tierComplete = std::clamp(garden.tierComplete, 0, 3);
    garden.defaultName.resize(GardenModel::kTypes);
    garden.butterfliesType.resize(GardenModel::kTypes);
    for (int type = 0; type < GardenModel::kTypes; ++type) {
        ButterflyModel& butterfly = garden.butterfliesType[type];
        butterfly.id = type;
        Mend(butterfly);
        // A name that the player never changed follows the table.
        std::string& old = garden.defaultName[type];
        // `old` still holds the default of the time of storing, so this comparison must come
        // before it is overwritten below.
        if (butterfly.name.empty() || butterfly.name == old) butterfly.name = kNames[id][type];
        old = kNames[id][type];
    }
}

}   // namespace

DataEventButterGarden DataEventButterGarden::Read(std::string_view text) {
    DataEventButterGarden data;
    if (!text.empty()) {
        std::string error;
        auto read = FromJson<DataEventButterGarden>(text, &error);
        if (read)
            data = std::move(*read);
        else
            kLog.Warn("the stored gardens can't be read: ", error);
    }
    // After empty or unreadable text the list is empty here, and this makes new gardens with their
    // default values.
    data.gardens.resize(kGardens);
    for (int id = 0; id < kGardens; ++id)
        Mend(data.gardens[id], id);
    return data;
}

std::string DataEventButterGarden::Text() const {
    return ToJson(*this, 4);
}
