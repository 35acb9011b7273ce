/*
 * Writes the time left of one sale and looks again every second while it is enabled. When no text
 * comes back the sale is over: it hides, and RunTime tells its listeners.
 */
#include "game/monetization/sales/text_time_end_sale.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/monetization/sales/sales.h"

SCENE_CLASS(TextTimeEndSale, Row, dialogType, textTime, isShort, maxWidth)

void TextTimeEndSale::OnEnable() {
    CallEvery("RunTime", 1, 1, [this] { RunTime(); });
    // If the sale is over from the outset, it hides without sending onEnded.
    if (!ShowTime()) Hide();
}

void TextTimeEndSale::OnDisable() {
    CancelCalls("RunTime");
}

bool TextTimeEndSale::ShowTime() {
    const std::string left =
        isShort ? Sales::TextTimeSaleShort(dialogType) : Sales::TextTimeSale(dialogType);
    if (left.empty()) return false;
    textTime->SetText(left);
    if (maxWidth > 0) textTime->size.x = std::min(maxWidth, textTime->PreferredWidth());
    return true;
}

void TextTimeEndSale::RunTime() {
    if (ShowTime()) return;
    Hide();
    onEnded();
}
