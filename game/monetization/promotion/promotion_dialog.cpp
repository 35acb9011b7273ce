/*
 * Fills the dialog with two PromotionItems for each game on sale, a page and an entry in the list,
 * and adds a dot for the page view. A frame later it goes to the last page and starts the timer
 * whose RunFooter turns the pages in a circle.
 */
#include "game/monetization/promotion/promotion_dialog.h"

#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/page_view.h"
#include "game/monetization/promotion/detect_app_install.h"
#include "game/monetization/promotion/promotion_controller.h"
#include "game/monetization/promotion/promotion_item.h"
#include "game/shell/dialog_panel.h"

SCENE_CLASS(PromotionDialog, Dialog, snapScrollRectPromotion, contentDic, indicatorsBlock,
            transContent)

namespace {

constexpr float kPageStays = 5;   // Seconds.
constexpr float kMessage = 70;    // Its part of the panel.

}   // namespace

void PromotionDialog::OnStart() {
    Dialog::OnStart();
    // Coins are paid for games that the device can find.
    if (!DetectAppInstall::CanTell()) {
        message->Hide();
        panel->size.y -= kMessage;
    }
    PageView& pages = *snapScrollRectPromotion;
    for (const Const::PromotedGame& game : PromotionController::Games()) {
        contentDic->Spawn<PromotionItem>("promotion_page")
            .Init(game, Join("games/", EnumName(game.id)));
        transContent->Spawn<PromotionItem>("promotion_link")
            .Init(game, Join("games/install_", game.link));
        pages.indicators.push_back(indicatorsBlock->Spawn("page_dot").Find("inFront"));
    }
    // Without pages there is nothing to turn, and RunFooter's modulo needs a count above zero.
    if (PromotionController::Games().empty()) return;
    pages.InitPoints(contentDic->ChildCount());
    AfterFrames(1, [this] {
        // From the last page the first turn wraps to the start: with 4 pages, (3 + 1) % 4 is 0.
        snapScrollRectPromotion->SetPage(snapScrollRectPromotion->screens - 1);
        CallEvery("RunFooter", kPageStays, kPageStays, [this] { RunFooter(); });
    });
}

void PromotionDialog::RunFooter() {
    PageView& pages = *snapScrollRectPromotion;
    // A turn that falls into a drag is dropped; the timer keeps running.
    if (!pages.Dragged()) pages.MoveToPage((pages.Index() + 1) % pages.screens);
}
