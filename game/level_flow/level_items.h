#pragma once

#include "engine/core/component.h"

class IconEvent;
class Plate;
enum class TypeCell;

// What levels carry beside letters: which of them get bees and the squirrel, and the acorns and
// events' things found on the way.
class LevelItems : public Component {
public:
    Ref<Component> beeButton;   // Bees start here.
    Ref<Plate> numbeeText;
    Ref<IconEvent> iconEventRight;   // Acorns.
    Ref<IconEvent> iconEventLeftButterGarden;
    Ref<IconEvent> iconEventLeftButterflyTourmament;

    bool IsEarnedBeeEndLevel = false;   // The video at this level's end pays bees.

    void Arrange() override;

    static bool HasBee(int level);
    static bool HasSquirrel(int level);
    static bool VideoPaysBees(int level);   // At its end.
    void SetNumBee(bool activeIcon, bool hasAnimation);
    void CheckRewardEndlevelHasValueBee(int level);
    void AddAcorn(int value);
    bool IsLeftPlaceTaken() const;   // Above the jar.
    void ShowAcorn();                // All of the solved level; stays.
    // What events laid on squares. Null for what has no counter.
    Component* ShowItemCounter(TypeCell badge);
    void AddItem(TypeCell badge);
};
