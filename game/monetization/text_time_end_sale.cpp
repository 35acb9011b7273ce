/*
 * Shows how long a sale still runs and hides the row when it is over. While enabled it looks once
 * a second: ShowTime asks the session whether the sale runs and writes the text, and RunTime
 * reacts when it doesn't.
 */
#include "game/monetization/text_time_end_sale.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/locale/time_text.h"
#include "game/shell/dialog_controller_new.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"

SCENE_CLASS(TextTimeEndSale, Row, dialogType, textTime, isShort, maxWidth)

namespace {

using Session = DialogControllerNew;

// Points to the members in which the session keeps the finished texts of a sale.
struct Texts {
    DialogType sale;
    std::string Session::*longText;
    std::string Session::*shortText;
};
constexpr Texts kTexts[] = {
    {DialogType::SaleDoubleGold, &Session::TextTimeDoubleSale, &Session::TextTimeDoubleSaleShort},
    {DialogType::SaleSpecial, &Session::TextTimeSpecialSale, &Session::TextTimeSpecialSaleShort},
    {DialogType::piggyBankDialog, &Session::TextTimePiggy, &Session::TextTimePiggyShort},
    {DialogType::SaleBigest, &Session::TextTimeBigestSale, &Session::TextTimeBigestSaleShort},
};

std::string TimeLeft(const Session& session, DialogType sale, bool isShort) {
    const auto* texts = std::ranges::find(kTexts, sale, &Texts::sale);
    if (texts != std::end(kTexts)) return session.*(isShort ? texts->shortText : texts->longText);
    // A sale that isn't in the table is treated as the one that removes ads. Its long text is
    // worked out here from the end time.
    if (isShort) return session.TextTimeRemoveAdsSale;
    const double left = CUtils::GetTimeEndRemoveAdsSale().SecondsSince(Clock::Now());
    return TimeText::FormatTimeEndLong(static_cast<int>(left));
}

}   // namespace

void TextTimeEndSale::OnEnable() {
    CallEvery("RunTime", 1, 1, [this] { RunTime(); });
    // Fills the text at once, as the first call comes after a second. A sale already over hides
    // the row without onEnded.
    if (!ShowTime()) Hide();
}

void TextTimeEndSale::OnDisable() {
    CancelCalls("RunTime");
}

bool TextTimeEndSale::ShowTime() {
    auto* session = DialogControllerNew::instance.Get();
    // Without a session the sale counts as not running.
    const bool runs = session && session->CheckTimeShowSale(dialogType);
    if (runs) {
        textTime->SetText(TimeLeft(*session, dialogType, isShort));
        // With a maxWidth of 200, a text of 150 gets 150 and one of 260 gets 200. 0 leaves the
        // width alone.
        if (maxWidth > 0) textTime->size.x = std::min(maxWidth, textTime->PreferredWidth());
    }
    return runs;
}

void TextTimeEndSale::RunTime() {
    if (ShowTime()) return;
    Hide();
    onEnded();
}
