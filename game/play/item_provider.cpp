/*
 * Keeps the providers in one list sorted by badge, which constructors fill and destructors clear.
 * The default `Place` asks `Choose` for squares and sets the provider's badge on each;
 * `FlyToCounter` later counts the item and sends its picture away.
 */
#include "game/play/item_provider.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/random.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/play/play_host.h"

namespace {

std::vector<ItemProvider*>& Registered() {
    // Built on first use, so a static provider in another source file can register whatever the
    // order of initialisation. It also outlives the providers that registered in it.
    static std::vector<ItemProvider*> providers;
    return providers;
}

}   // namespace

ItemProvider::ItemProvider(TypeCell badge) : badge(badge) {
    auto& all = Registered();
    all.insert(std::ranges::upper_bound(all, badge, {}, &ItemProvider::badge), this);
}

ItemProvider::~ItemProvider() {
    std::erase(Registered(), this);
}

const std::vector<ItemProvider*>& ItemProvider::All() {
    return Registered();
}

ItemProvider* ItemProvider::Of(TypeCell badge) {
    auto found = std::ranges::find(All(), badge, &ItemProvider::badge);
    return found == All().end() ? nullptr : *found;
}

void ItemProvider::Place(BoardBase& board) {
    for (int square : Choose(board.Model()))
        board.CellAt(square).InitState(badge);
}

Component* ItemProvider::Show(Cell& cell) {
    return &cell.AddBadge(badge);
}

// Works on its own copy of the list. A count below zero gives none, and 5 out of 3 squares gives
// all 3.
std::vector<int> ItemProvider::Some(std::vector<int> squares, int count) {
    Random::shared.Shuffle(std::span(squares));
    squares.resize(std::clamp(count, 0, static_cast<int>(squares.size())));
    return squares;
}

void ItemProvider::FlyToCounter(Cell& cell, float seconds, float endScale) {
    PlayHost& host = PlayHost::Current();
    const TypeCell kind = cell.Data().badge;
    Component* counter = host.ShowItemCounter(kind);
    // Counted before the picture is looked at, so a missing picture or counter loses nothing.
    host.AddItem(kind);
    Component* item = cell.itemEvent.Get();
    if (!item) return;
    if (!counter) {
        item->Destroy();
        return;
    }
    item->Raise(Layer::UIEffect, 0);
    ScaleTo(*item, item->scale * endScale, seconds).With(Ease::InQuad);
    MoveWorldTo(*item, counter->WorldPosition(), seconds).With(Ease::InOutQuad).Then([item] {
        item->Destroy();
    });
}
