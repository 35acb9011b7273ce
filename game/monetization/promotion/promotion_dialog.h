#pragma once

#include "game/shell/dialog.h"

class Button;
class PageView;

// Our other games: pages that turn by themselves, and below them all at a glance.
class PromotionDialog : public Dialog {
public:
    Ref<PageView> snapScrollRectPromotion;
    Ref<Component> contentDic;        // The pages.
    Ref<Component> indicatorsBlock;   // A dot for each.
    Ref<Component> transContent;      // The list.

    void OnStart() override;

private:
    void RunFooter();
};
