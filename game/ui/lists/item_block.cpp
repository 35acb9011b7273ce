/*
 * Places a block by its id and has the subclass fill it, again after each new id.
 */
#include "game/ui/lists/item_block.h"

#include "engine/core/scene_class.h"
#include "game/ui/lists/scroll_view_controller.h"

SCENE_CLASS(ItemBlock, Component)

void ItemBlock::Init(int idInit, ScrollViewController& owner) {
    scrollViewController = owner;
    SetId(idInit);
    // Needs the position that SetId has just set.
    stateItemBlock = owner.StateOf(*this);
    Init();
    Load();
}

void ItemBlock::UpdateItem(int newId) {
    SetId(newId);
    Load();
}

void ItemBlock::SetId(int newId) {
    id = newId;
    name = Join("Item id ", id);
    size = scrollViewController->sizeItemBlock;
    anchor = {0.5f, 0};
    // The block's middle: at a height of 100, id 0 lies at 50 and id 3 at 350.
    position = {0, size.y * (static_cast<float>(id) + 0.5f)};
}
