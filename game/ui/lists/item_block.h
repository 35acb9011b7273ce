#pragma once

#include "engine/core/component.h"

class ScrollViewController;

enum class StateItemBlock { NEXT, VIEW, BACK };   // Above the view, in it, below it.

// One of the few blocks of a ScrollViewController, which shows another part of the content whenever
// it gets another id. Subclasses fill it in `Load`.
class ItemBlock : public Component {
public:
    int id = 0;   // 0 is the lowest.
    Ref<ScrollViewController> scrollViewController;
    StateItemBlock stateItemBlock = StateItemBlock::VIEW;

    void Init(int idInit, ScrollViewController& owner);
    virtual void UpdateItem(int newId);
    virtual void Init() {}   // Once.
    virtual void Load() {}   // For each new id.

private:
    void SetId(int newId);
};
