/*
 * Keeps the rules and the stored state of the Monday dig. Opening reads the saved bed and checks
 * it against the current round, and a bed that fails is replaced by a random one drawn from the
 * table of rounds. A dig spends a shovel, works out what came free, books the payment as owed and
 * saves the bed before it signals the change. The dig that frees the last carrot clears the saved
 * bed and, while gifts remain, moves the stored step on, so the next opening starts a new round.
 */
#include "game/events/monday/carrot_bed.h"

#include <algorithm>
#include <numeric>
#include <set>

#include "engine/core/random.h"
#include "game/analytics/analytics_events.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/events/weekday/event_kinds.h"
#include "game/state/const_tables.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_events.h"

namespace {

struct Round {
    int side;
    int carrots[4];   // Of 3 x 3, 3 x 2, 2 x 2 and 2 blocks.
    int bees;
};
// One row a step, the last for all beds after the gifts. The points of a row must add up to the
// step's target, or LayOut would never stop: the fourth row gives 4 + 3 + 11 * 1 = 18.
constexpr Round kRounds[] = {
    {3, {0, 0, 0, 3}, 0},  {5, {0, 0, 1, 5}, 2},  {7, {0, 0, 2, 6}, 3},
    {7, {0, 1, 1, 11}, 4}, {9, {1, 1, 1, 10}, 5}, {9, {0, 0, 0, 10}, 5},
};
constexpr float kBlock = 100;   // Of the stored positions.

int Points(size_t blocks) {
    return blocks == 9 ? 5 : blocks == 6 ? 4 : blocks == 4 ? 3 : 1;
}

// Places one carrot after the other on free blocks.
class Layout {
public:
    explicit Layout(const Round& round) : side_(round.side) {
        using Offsets = std::vector<std::pair<int, int>>;   // Right, down.
        const std::vector<Offsets> kinds[] = {
            {{{0, 0}, {1, 0}, {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {-1, 1}, {1, -1}, {-1, -1}}},
            {{{0, 0}, {1, 0}, {-1, 0}, {0, 1}, {1, 1}, {-1, 1}}},
            {{{0, 0}, {1, 0}, {0, 1}, {1, 1}}},
            {{{0, 0}, {0, -1}}, {{0, 0}, {-1, 0}}},   // Upright if there is room.
        };
        for (int kind = 0; kind < 4; ++kind) {
            // Refilled for each kind, as a block that was no good for a large carrot may suit a
            // smaller one. Large ones go first, while there is still connected room.
            FillCandidates();
            // Each try uses up a candidate, so this ends even when a carrot finds no place; LayOut
            // then draws again.
            for (int left = round.carrots[kind]; left > 0 && !candidates_.empty();) {
                const int block = Pick();
                const bool placed = std::ranges::any_of(
                    kinds[kind], [&](const auto& shape) { return Place(block, shape); });
                left -= placed;
            }
        }
        FillCandidates();
        // Pick needs a candidate left: the fourth round covers 32 of 49 blocks, which leaves 17
        // for 4 bees.
        for (int bee = 0; bee < round.bees; ++bee)
            data.bonusItems.push_back(Pick());
    }

    MondayCustom data;

private:
    void FillCandidates() {
        candidates_.clear();
        for (int block = 0; block < side_ * side_; ++block)
            if (!used_.contains(block)) candidates_.push_back(block);
    }
    int Pick() {
        const int place = Random::Range(0, static_cast<int>(candidates_.size()));
        const int block = candidates_[place];
        candidates_.erase(candidates_.begin() + place);
        return block;
    }
    bool Place(int block, const std::vector<std::pair<int, int>>& shape) {
        MondayItemCustom carrot;
        for (const auto& [right, down] : shape) {
            const int column = block % side_ + right, row = block / side_ + down;
            const int at = row * side_ + column;
            // Checking the number alone would let a shape wrap round the edge: with side 3, one to
            // the right of block 2 is 3, the start of the next row.
            if (column < 0 || row < 0 || column >= side_ || row >= side_ || used_.contains(at))
                return false;
            carrot.id.push_back(at);
        }
        // Marked only once the whole shape fits, so a refused shape leaves no trace.
        for (int at : carrot.id) {
            used_.insert(at);
            std::erase(candidates_, at);
        }
        data.items.push_back(std::move(carrot));
        return true;
    }

    int side_;
    std::vector<int> candidates_;
    std::set<int> used_;
};

int OweGift(int gift) {
    CUtils::SetStateWeekdayGift(gift, '2');
    const Const::Reward& reward = Const::MONDAY_EVENT[gift].reward;
    return CurrencyController::Owe({.kind = reward.kind,
                                    .amount = reward.amount,
                                    .from = VirtualCurrencyFrom::EVENT_FOUR_LEAF,
                                    .valueType = VirtualCurrencyValueType::GAME});
}

}   // namespace

CarrotBed CarrotBed::Open() {
    CollectEventManager::BeginDay();
    CUtils::GetStateWeekdayGift(kGifts);
    CarrotBed bed;
    // Keeps the index within the six rounds: a stored step of 7 becomes 5.
    bed.step_ = std::clamp(CollectEventManager::GetStep(), 0, kGifts);
    if (!bed.Read()) bed.LayOut();
    return bed;
}

int CarrotBed::Side() const {
    return kRounds[step_].side;
}

int CarrotBed::Shovels() {
    return CollectEventManager::GetNumItem();
}

// What is stored counts only when it is whole and this round's.
bool CarrotBed::Read() {
    dug_ = Prefs::MondayBlockOpen;
    const auto blocks = static_cast<int>(dug_.size());
    if (blocks != Side() * Side() || dug_.find_first_not_of("01") != dug_.npos) return false;
    const auto stored = FromJson<MondayCustom>(Prefs::MondayData.Get());
    if (!stored) return false;
    int points = 0;
    std::set<int> used;
    // Remembers the blocks it has seen, so a block under two things fails the whole bed.
    const auto fits = [&](int block) {
        return block >= 0 && block < blocks && used.insert(block).second;
    };
    for (const MondayItemCustom& carrot : stored->items) {
        if (!std::ranges::all_of(carrot.id, fits)) return false;
        points += Points(carrot.id.size());
    }
    // Rounds may share a side; the points tell a 7 by 7 bed of 12 from one of 18.
    if (points != Const::MONDAY_EVENT[step_].target ||
        !std::ranges::all_of(stored->bonusItems, fits))
        return false;
    data_ = *stored;
    return Missing() > 0;
}

void CarrotBed::LayOut() {
    // Must come before the loop, since Missing counts carrots by the dug blocks.
    dug_.assign(Side() * Side(), '0');
    do {
        data_ = Layout(kRounds[step_]).data;
    } while (Missing() != Const::MONDAY_EVENT[step_].target);
    const auto place = [side = Side()](const std::vector<int>& blocks) {
        MondayPosition middle;
        for (int block : blocks) {
            const float count = static_cast<float>(blocks.size());
            // The mean of the block centres, measured from the middle of the bed with y upwards.
            // Side 3, blocks 0 and 1: x is (-100 + 0) / 2 = -50, y is 100.
            middle.x += (static_cast<float>(block % side) - (side - 1) / 2.0f) * kBlock / count;
            middle.y -= (static_cast<float>(block / side) - (side - 1) / 2.0f) * kBlock / count;
        }
        return middle;
    };
    for (const MondayItemCustom& carrot : data_.items)
        data_.positions.push_back(place(carrot.id));
    for (int bee : data_.bonusItems)
        data_.bonusItemsPosition.push_back(place({bee}));
    Prefs::ItemMondayCollected = 0;
    Store();
}

void CarrotBed::Store() const {
    Prefs::MondayBlockOpen = dug_;
    Prefs::MondayData = ToJson(data_);
}

bool CarrotBed::IsFree(const MondayItemCustom& carrot) const {
    return std::ranges::all_of(carrot.id, [this](int block) { return IsDug(block); });
}

// A carrot counts in full until its last block is dug.
int CarrotBed::Missing() const {
    int missing = 0;
    for (const MondayItemCustom& carrot : data_.items)
        if (!IsFree(carrot)) missing += Points(carrot.id.size());
    return missing;
}

std::optional<CarrotBed::Find> CarrotBed::Dig(int block) {
    if (!CollectEventManager::IsOnEventCollect(TypeEvent::MONDAY) || Shovels() <= 0 ||
        IsDug(block) || Missing() == 0)
        return std::nullopt;
    Prefs::WeekdayEventNumCollectedItem -= 1;
    dug_[block] = '1';

    Find find;
    const auto has = [block](const MondayItemCustom& carrot) {
        return std::ranges::find(carrot.id, block) != carrot.id.end();
    };
    const auto carrot = std::ranges::find_if(data_.items, has);
    const auto bee = std::ranges::find(data_.bonusItems, block);
    Grant grant{.from = VirtualCurrencyFrom::EVENT_FOUR_LEAF,
                .valueType = VirtualCurrencyValueType::GAME};
    if (carrot != data_.items.end()) {
        if (IsFree(*carrot)) {
            find.carrot = static_cast<int>(carrot - data_.items.begin());
            find.points = Points(carrot->id.size());
            // Two coins a point: a carrot of four blocks is worth 3 points, so 6 coins.
            if (step_ == kGifts) grant.amount = 2 * find.points;
        }
    } else if (bee != data_.bonusItems.end()) {
        find.bee = static_cast<int>(bee - data_.bonusItems.begin());
        grant.kind = VirtualCurrencyNameType::BEE;
        grant.amount = 1;
    }
    if (grant.amount > 0) find.ticket = CurrencyController::Owe(grant);

    Prefs::ItemMondayCollected += find.points;
    if (Missing() == 0)
        FinishRound(find);
    else
        Store();
    // Sent last, so that listeners read what is already saved.
    CollectEventManager::onChanged();
    return find;
}

// The next one is laid out when it is opened.
void CarrotBed::FinishRound(Find& find) {
    find.endsRound = true;
    Prefs::MondayBlockOpen = "";
    Prefs::MondayData = "";
    Prefs::ItemMondayCollected = 0;
    if (step_ == kGifts) return;
    find.gift = OweGift(step_);
    Prefs::FirstCollectRewardWeekday = false;
    // Only the stored step moves; step_ stays with the finished round until Open gives a new bed.
    Prefs::WeekdayEventStepCollected = step_ + 1;
    Analytics::ClaimEventPrize(EventName::MONDAY, step_ + 1);
}
