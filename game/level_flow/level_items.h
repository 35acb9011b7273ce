#pragma once

#include "engine/core/component.h"

class Cell;
class IconEvent;
class Plate;
enum class TypeCell;

// What levels carry beside letters: which of them get bees and the squirrel, the acorns found on
// the way, and a letter that is offered for a video.
class LevelItems : public Component {
public:
    Ref<Component> beeButton;   // Bees start here.
    Ref<Plate> numbeeText;
    Ref<IconEvent> iconEventRight;   // Acorns.
    Ref<IconEvent> iconEventLeftButterGarden;
    Ref<IconEvent> iconEventLeftButterflyTourmament;
    Ref<Component> introRewardInCell;   // Points out the first such letter.
    Ref<Component> arrowRewardInCell;

    bool IsEarnedBeeEndLevel = false;   // The video at this level's end pays bees.

    static bool HasBee(int level);
    static bool HasSquirrel(int level);
    static bool VideoPaysBees(int level);   // At its end.
    void SetNumBee(bool activeIcon, bool hasAnimation);
    void CheckRewardEndlevelHasValueBee(int level);
    void AddAcorn(int value);
    void ShowAcorn();   // All of the solved level; stays.
    // What events laid on squares. Null for what has no counter.
    Component* ShowItemCounter(TypeCell badge);
    void AddItem(TypeCell badge);

    void ShowReward5SInCell(Cell& cell);
    void ShowIntroReward5S(Cell& cell);
    void HideIntrolRewardInCell();
    void ShowHintRewardInCell();   // The video has been seen.
    void ChangingStateCell();      // Shows the offer anew.

private:
    Ref<Cell> cellHasReward_;
};
