#pragma once

#include "engine/ui/scroll_view.h"
#include "game/ui/lists/item_block.h"

// A long list of equal blocks, numbered from the bottom, of which only a handful exist: one that
// leaves the view on one side comes back on the other.
class ScrollViewController : public Component {
public:
    int numBlock = 0;       // In the content.
    int numBlockShow = 5;   // That exist; made odd.
    // From the view's middle to where a block counts as out of it. 0: half the view.
    float cacheDistance = 0;
    Vec2 sizeItemBlock;
    std::string itemBlockPrefabs;   // The layout of a block.
    Ref<ScrollView> scrollRect;
    std::vector<Ref<ItemBlock>> itemBlock;

    void ConfigAndInit(int count, float width, float height);
    ItemBlock* FindItemBlock(int id) const;
    // Puts the block's lower edge `offset` above that of the view, as far as the ends allow.
    void MoveToItemBlock(int idBlock, float offset);
    void CheckPosItem();
    void CheckItemCenter();
    StateItemBlock StateOf(const ItemBlock& block) const;

    virtual void OnChangeValue();   // The list was scrolled.
    virtual void OnChangeStateItemBlock(ItemBlock&) {}
    virtual void CreateContentDone() {}
    virtual void OnChangeItemCenter(ItemBlock&) {}   // The one nearest to the view's middle.

private:
    void CreateContent();
    void SetListIdByBlockView(int idBlock);
    void Recycle();

    int listened_ = 0;
};
