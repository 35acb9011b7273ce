/*
 * Shows the butterfly of a daily cell and passes its catch on to the board. MayPlace refuses
 * whatever board asks, so this provider adds none of its own.
 */
#include "engine/anim/tween.h"
#include "engine/core/random.h"
#include "game/daily/daily_word_region.h"
#include "game/play/cell.h"
#include "game/play/item_provider.h"

namespace {

constexpr float kLeastTurn = 6;   // Degrees.
constexpr float kMostTurn = 12;
constexpr float kComes = 0.25f;   // Seconds.

// The butterflies of the daily puzzle. Its board lays them itself.
class LeafButterflies : public ItemProvider {
public:
    LeafButterflies() : ItemProvider(TypeCell::GIFT) {}

    bool MayPlace(const BoardBase&) const override { return false; }
    Component* Show(Cell& cell) override {
        Component& item = cell.Spawn("leaf_butterfly");
        const float turn = Random::Range(kLeastTurn, kMostTurn);
        // Tilted 6 to 12 degrees to either side, so it never hangs quite straight.
        item.Find("butterfly")->rotation = Random::Range(0, 2) == 0 ? turn : -turn;
        // From makes 0 the start, so it grows to its own size.
        ScaleTo(item, 0, kComes).From().With(Ease::OutBack);
        return &item;
    }
    void Collect(Cell& cell) override { DailyWordRegion::instance->Catch(cell); }
} leafButterflies;

}   // namespace
