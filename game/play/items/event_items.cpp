/*
 * Defines the providers for event items as static objects, which register themselves through the
 * `ItemProvider` constructor. For a fresh level `MayPlace` asks whether the event is on and
 * `Choose` picks plain squares by chance. The tournament and weekday kinds ask again in `Show` and
 * `Collect`, since a saved board can outlast its event; then they clear the square instead.
 * Weekday events share one class, and Monday replaces only the choice of squares.
 */
#include <algorithm>
#include <list>

#include "engine/core/random.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/events/weekday/event_kinds.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/online/tournament_controller.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/play/item_provider.h"
#include "game/state/config_controller.h"

// What the events lay on the squares of main levels.
namespace {

// More answers carry more items: up to 6, up to 9, and above.
int BySize(const BoardModel& board, int few, int some, int many) {
    // With 2, 3 and 4 as amounts, 6 answers give 2, 9 give 3 and 10 give 4.
    const size_t answers = board.answers.size();
    return answers <= 6 ? few : answers <= 9 ? some : many;
}

// Cocoons for the garden.
class Cocoons : public ItemProvider {
public:
    Cocoons() : ItemProvider(TypeCell::BUTTER_GARDEN) {}

    bool MayPlace(const BoardBase&) const override {
        return ButterfliesGardenController::IsShowEventButterGarden();
    }
    std::vector<int> Choose(const BoardModel& board) override {
        const int answers = static_cast<int>(board.answers.size());
        return Some(board.PlainCells(), ButterfliesGardenController::GetNumMakeCocoon(answers));
    }
    Component* Show(Cell& cell) override {
        // Replaces the default drawing because the garden names the prefab for its cocoon.
        return &cell.AddBadge(badge, ButterfliesGardenController::GetCocoonFlyPrefab());
    }
    void Collect(Cell& cell) override { FlyToCounter(cell, 0.4f, 0.2f); }
} cocoons;

// Butterflies for the tournament. After its end they leave the board.
class TournamentButterflies : public ItemProvider {
public:
    TournamentButterflies() : ItemProvider(TypeCell::BUTTERFLY_TOURNAMENT) {}

    bool MayPlace(const BoardBase&) const override {
        return TournamentController::IsOnEventOpen() && TournamentController::IsCanBuildItem();
    }
    std::vector<int> Choose(const BoardModel& board) override {
        // `Range` is evaluated on every call, even when the board's size picks one of the fixed
        // amounts.
        const int count = BySize(board, 1, Random::Range(1, 3), 2);
        const bool test = ConfigController::instance.finalTestMode;
        return Some(board.PlainCells(), test ? 2 * count : count);
    }
    Component* Show(Cell& cell) override {
        if (TournamentController::IsOnEventOpen()) return ItemProvider::Show(cell);
        // Clears the badge as well as drawing nothing, so the square is free of the ended event.
        cell.InitState(TypeCell::NONE);
        return nullptr;
    }
    void Collect(Cell& cell) override {
        if (TournamentController::IsOnEventOpen())
            FlyToCounter(cell, 0.5f, 1);
        else
            cell.InitState(TypeCell::NONE);
    }
} tournamentButterflies;

// What a weekday's event looks for, no more than it still needs. Yesterday's leaves the board.
class WeekdayItems : public ItemProvider {
public:
    explicit WeekdayItems(const WeekdayEventData& event)
        : ItemProvider(event.badge), event_(event.type) {
        // The handler holds `this`, so the object must keep its address for as long as the signal
        // can fire.
        CollectEventManager::onDayBegan.Connect([this] {
            // Nothing to clear without a board, or while this provider's own event is the one that
            // is on.
            if (!BoardBase::current || CollectEventManager::IsOnEventCollect(event_)) return;
            for (const Ref<Cell>& cell : BoardBase::current->Cells())
                if (cell->Data().badge == this->badge) cell->InitState(TypeCell::NONE);
        });
    }

    bool MayPlace(const BoardBase&) const override {
        return CollectEventManager::IsOnEventCollect(event_);
    }
    std::vector<int> Choose(const BoardModel& board) override {
        const int least = BySize(board, 2, 3, 4);
        const int needed = CollectEventManager::GetTotalItem(event_) -
                           CollectEventManager::GetProgressEvent(event_);
        // On 5 answers `least` is 2, but with 9 of 10 collected only 1 is laid. Should progress
        // exceed the total, the negative count becomes none in `Some`.
        return Some(board.PlainCells(), std::min(Random::Range(least, least + 2), needed));
    }
    Component* Show(Cell& cell) override {
        if (CollectEventManager::IsOnEventCollect(event_))
            return &cell.AddBadge(badge, WeekdayEventData::Of(event_).Item());
        cell.InitState(TypeCell::NONE);
        return nullptr;
    }
    void Collect(Cell& cell) override {
        // `AddItem` takes over the counting here, with the square's position, so `FlyToCounter`
        // isn't used. The square is cleared whether or not the event is still on.
        if (CollectEventManager::IsOnEventCollect(event_))
            CollectEventManager::AddItem(event_, cell.WorldPosition());
        cell.InitState(TypeCell::NONE);
    }

private:
    TypeEvent event_;
};

// Three shovels, or none when there is no room for all.
class MondayItems : public WeekdayItems {
public:
    MondayItems() : WeekdayItems(WeekdayEventData::Of(TypeEvent::MONDAY)) {}

    // Unlike the base class, it doesn't look at how many are still needed. With 2 plain squares
    // the result is empty.
    std::vector<int> Choose(const BoardModel& board) override {
        const std::vector<int> plain = board.PlainCells();
        return plain.size() < 3 ? std::vector<int>{} : Some(plain, 3);
    }
} mondayItems;

// Of all events without a rule of their own.
const std::list<WeekdayItems> otherItems = [] {
    // A list keeps its elements in place as it grows, which the registry's pointers and the
    // handlers' `this` depend on.
    std::list<WeekdayItems> items;
    for (const WeekdayEventData& event : WeekdayEventData::All()) {
        if (event.source == EventSource::Squares && !ItemProvider::Of(event.badge))
            items.emplace_back(event);
    }
    return items;
}();

}   // namespace
