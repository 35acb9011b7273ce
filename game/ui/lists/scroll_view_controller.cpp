/*
 * Spreads a few blocks over a tall content and gives them new ids as it scrolls. ConfigAndInit has
 * to come first: it sets counts and sizes, then builds content and blocks and listens to the view.
 * Each change first recycles ids, then reports blocks whose state has changed, and last the one
 * nearest to the middle. MoveToItemBlock places the content itself and then goes the same way.
 */
#include "game/ui/lists/scroll_view_controller.h"

#include "engine/core/scene_class.h"

SCENE_CLASS(ScrollViewController, Component, numBlockShow, cacheDistance, sizeItemBlock,
            itemBlockPrefabs, scrollRect)

void ScrollViewController::ConfigAndInit(int count, float width, float height) {
    numBlock = std::max(0, count);
    sizeItemBlock = {width, height};
    // An odd number has a middle: of 5 blocks, SetListIdByBlockView puts 2 on either side of the
    // one asked for.
    if (numBlockShow % 2 == 0) ++numBlockShow;
    if (cacheDistance == 0) cacheDistance = scrollRect->Size().y / 2;
    CreateContent();
}

void ScrollViewController::CreateContent() {
    // Without this a second ConfigAndInit would leave two listeners.
    scrollRect->changed.Disconnect(listened_);
    if (scrollRect->content) scrollRect->content->Destroy();
    Component& content = scrollRect->Add("content");
    content.size = {scrollRect->Size().x, sizeItemBlock.y * static_cast<float>(numBlock)};
    content.anchor = {0.5f, 0};
    content.pivot = {0.5f, 1};
    // The pivot is at the top and the anchor at the bottom, so y tells how far the content's upper
    // end lies above the view's lower edge. MoveToItemBlock reckons the same way.
    content.position = {0, content.size.y};   // Its lower end is in view.
    scrollRect->content = content;

    itemBlock.clear();
    for (int i = 0; i < std::min(numBlock, numBlockShow); ++i) {
        auto& block = content.Spawn<ItemBlock>(itemBlockPrefabs);
        itemBlock.push_back(block);
        block.Init(i, *this);
    }
    listened_ = scrollRect->changed.Connect(*this, [this](Vec2) { OnChangeValue(); });
    CreateContentDone();
}

ItemBlock* ScrollViewController::FindItemBlock(int id) const {
    for (const auto& block : itemBlock) {
        if (block && block->id == id) return block.Get();
    }
    return nullptr;
}

StateItemBlock ScrollViewController::StateOf(const ItemBlock& block) const {
    Rect view = scrollRect->Area();
    float middle = view.Middle().y;
    float at = scrollRect->FromWorld(block.WorldPosition()).y, half = sizeItemBlock.y / 2;
    if (at - half > middle + cacheDistance) return StateItemBlock::NEXT;
    if (at + half < middle - cacheDistance) return StateItemBlock::BACK;
    return StateItemBlock::VIEW;
}

void ScrollViewController::OnChangeValue() {
    CheckPosItem();
    CheckItemCenter();
}

void ScrollViewController::CheckPosItem() {
    Recycle();
    // A copy, so that the loop stays valid if a handler rebuilds the list.
    for (const auto& block : std::vector(itemBlock)) {
        if (!block) continue;
        StateItemBlock now = StateOf(*block);
        if (now == std::exchange(block->stateItemBlock, now)) continue;
        OnChangeStateItemBlock(*block);
    }
}

// Shifts the range of ids that exist just as far as the view needs, so that most blocks stay.
void ScrollViewController::Recycle() {
    if (itemBlock.empty()) return;
    float height = sizeItemBlock.y, middle = scrollRect->Area().Middle().y;
    float end = scrollRect->FromWorld(scrollRect->content->WorldPosition()).y -
                height * static_cast<float>(numBlock);   // The content's lower one.
    // The ids at both ends of the range to be covered. With a height of 100, the content's end at
    // -1000, the middle at 0 and a distance of 250, they are 7 and 12.
    int first = static_cast<int>(std::floor((middle - cacheDistance - end) / height));
    int last = static_cast<int>(std::floor((middle + cacheDistance - end) / height));
    int count = static_cast<int>(itemBlock.size());
    int lowest = numBlock;
    for (const auto& block : itemBlock)
        lowest = std::min(lowest, block->id);
    if (last - first < count) {
        // For 7 to 12 and 7 blocks, the lowest id may be 6 or 7 and changes only if it is neither.
        // The condition above also keeps the two bounds in order, which clamp requires.
        lowest = std::clamp(lowest, last - count + 1, first);
    } else {
        // Too few blocks for the whole range, so they gather around its middle: 5 blocks for 7 to
        // 12 take 7 to 11.
        lowest = (first + last - count + 1) / 2;
    }
    lowest = std::clamp(lowest, 0, numBlock - count);
    for (const auto& block : std::vector(itemBlock)) {
        // Ids keep their remainder by count: when 5 to 9 become 7 to 11, 5 turns into 10 and 6
        // into 11, and the others are not loaded again. The added count makes a negative remainder
        // positive.
        int id = lowest + ((block->id - lowest) % count + count) % count;
        if (id != block->id) block->UpdateItem(id);
    }
}

void ScrollViewController::CheckItemCenter() {
    Vec2 middle = scrollRect->ToWorld().Apply(scrollRect->Area().Middle());
    ItemBlock* nearest = nullptr;
    for (const auto& block : itemBlock) {
        if (block->stateItemBlock != StateItemBlock::VIEW) continue;
        if (!nearest ||
            Distance(block->WorldPosition(), middle) < Distance(nearest->WorldPosition(), middle)) {
            nearest = block.Get();
        }
    }
    if (!nearest && !itemBlock.empty()) nearest = itemBlock.front().Get();
    if (nearest) OnChangeItemCenter(*nearest);
}

void ScrollViewController::MoveToItemBlock(int idBlock, float offset) {
    SetListIdByBlockView(idBlock);
    float height = sizeItemBlock.y, view = scrollRect->Size().y;
    float whole = height * static_cast<float>(numBlock);
    // With 20 blocks of 100, id 5 and an offset of 30, y is 1530: the content's lower end is at
    // -470, and the block's lower edge at 30.
    float y = height * static_cast<float>(std::max(numBlockShow, numBlock) - idBlock) + offset;
    scrollRect->velocity = {};
    scrollRect->content->position = {0, std::max(std::min(y, whole), view)};
    OnChangeValue();
}

// The ids around a block; near the upper end they run downwards.
void ScrollViewController::SetListIdByBlockView(int idBlock) {
    if (numBlockShow >= numBlock) return;
    int half = numBlockShow / 2;
    for (int i = 0; i < numBlockShow; ++i) {
        int id = i;
        // With 20 blocks of which 5 exist, 18 gives 19 down to 15, 10 gives 8 to 12, and 1 gives 0
        // to 4.
        if (idBlock >= numBlock - half) {
            id = numBlock - 1 - i;
        } else if (idBlock >= half) {
            id = idBlock - half + i;
        }
        itemBlock[i]->UpdateItem(id);
    }
}
