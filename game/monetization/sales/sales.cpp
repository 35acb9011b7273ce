/*
 * Answers whether a timed sale runs, how long it has left and when it may come again, and starts
 * it. The table kSales ties each dialog to a function that finds its end; the questions about time
 * go through Find and SecondsLeft, so they agree with one another. StartSale stores the ends that
 * those functions read later, then tells the sale icons. The announced sale also depends on the
 * banner's configuration, which must be there with its pictures before the sale can be offered.
 */
#include "game/monetization/sales/sales.h"

#include "engine/core/clock.h"
#include "game/locale/time_text.h"
#include "game/monetization/sales/banner_sale.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_offers.h"

namespace {

constexpr Log kLog{"Sales"};

// By the corrected time: a clock that was set ahead opens nothing.
DateTime EndOfBlackFriday() {
    const DateTime now = DialogControllerNew::instance->ExactDateTimeLocal();
    const bool isOpen =
        ConfigController::GetLevelMaxReached() + 1 >= Const::LEVEL_UNLOCK_BLACK_FRIDAY &&
        now >= Const::TIME_START_BLACK_FRIDAY_SALE;
    if (!isOpen) return {};
    // SecondsLeft measures against Clock::Now, so the end is moved onto that clock. If the
    // corrected time says two hours remain, this gives two hours from Clock::Now, even when the
    // device's clock is wrong.
    return Clock::Now().AddSeconds(Const::TIME_END_BLACK_FRIDAY_SALE.SecondsSince(now));
}

DateTime EndOfRemoveAds() {
    return CUtils::IsAdsRemoved() ? DateTime() : CUtils::GetTimeEndRemoveAdsSale();
}

// One row for each sale. The end is a function, not a value, because it may change during play and
// is looked up at every question.
struct Sale {
    DialogType type;
    DateTime (*end)();
    std::string (*shortForm)(int seconds);
};
constexpr Sale kSales[] = {
    {DialogType::SaleDoubleGold, CUtils::GetTimeOffDoubleGoldSale, TimeText::FormatTimeEndShort},
    {DialogType::SaleRemoveAds, EndOfRemoveAds, TimeText::FormatTimeEndDefaut},
    {DialogType::SaleSpecial, CUtils::GetTimeEndSpecialSale, TimeText::FormatTimeEndShort},
    {DialogType::piggyBankDialog, CUtils::GetTimeEndPiggyBank, TimeText::FormatTimeEndDefaut},
    {DialogType::SaleBigest, CUtils::GetTimeEndBigestSale, TimeText::FormatTimeEndShort},
    {DialogType::BlackFridaySaleDialog, EndOfBlackFriday, TimeText::FormatTimeEventButton},
};

// A dialog without a row gives nullptr, which SecondsLeft turns into no time left.
const Sale* Find(DialogType type) {
    const auto* sale = std::ranges::find(kSales, type, &Sale::type);
    return sale == std::end(kSales) ? nullptr : sale;
}

int SecondsLeft(const Sale* sale) {
    const double left = sale ? sale->end().SecondsSince(Clock::Now()) : 0;
    // Less than a whole second counts as over: 0.9 gives 0, and 1.5 gives 1. An end long past
    // gives 0 too, before the cast.
    return left < 1 ? 0 : static_cast<int>(left);
}

std::optional<DateTime> TimeOfBanner(const std::string& stored) {
    return DateTime::Parse(stored, "yyyy-M-d-H-m-s");
}

}   // namespace

bool Sales::CheckTimeShowSale(DialogType type) {
    return SecondsLeft(Find(type)) > 0;
}

std::string Sales::TextTimeSale(DialogType type) {
    const int left = SecondsLeft(Find(type));
    return left > 0 ? TimeText::FormatTimeEndLong(left) : "";
}

std::string Sales::TextTimeSaleShort(DialogType type) {
    const Sale* sale = Find(type);
    const int left = SecondsLeft(sale);
    // Time left means that a row was found, so sale isn't null here.
    return left > 0 ? sale->shortForm(left) : "";
}

bool Sales::IsSaleReady(DialogType type) {
    // A sale that is due within the next second counts as due.
    const auto hasCome = [](DateTime next) { return next.SecondsSince(Clock::Now()) <= 1; };
    if (type == DialogType::SaleRemoveAds)
        return !CUtils::IsAdsRemoved() && hasCome(CUtils::GetTimeNextRemoveAdsSale());
    if (type == DialogType::SaleDoubleGold) {
        return !ConfigController::instance.isNewUser &&
               hasCome(CUtils::GetTimeNextShowDoubleGoldSale());
    }
    return true;
}

void Sales::StartSale(DialogType type) {
    const DateTime now = Clock::Now();
    switch (type) {
        case DialogType::SaleDoubleGold:
            CUtils::SetTimeNextShowDoubleGoldSale(now.AddDays(Const::TIME_NEXT_SALE_DOUBLE));
            CUtils::SetTimeOffDoubleGoldSale(now.AddHours(Const::TIME_END_SALE_DOUBLE));
            break;
        case DialogType::SaleBigest:
            // Taken over as the sale starts. Buying it sets IsBuyBigestSale, but the doubled
            // contents wait for the next start and don't change in the middle of this one.
            Prefs::IsX2BigestSale = Prefs::IsBuyBigestSale;
            CUtils::SetTimeEndBigestSale(now.AddHours(Const::TIME_END_SALE_BIGEST));
            CUtils::SetCountShowBigestSale(CUtils::GetCountShowBigestSale() + 1);
            break;
        case DialogType::SaleRemoveAds:
            CUtils::SetTimeNextRemoveAdsSale(now.AddDays(Const::TIME_NEXT_SALE_REMOVE_ADS));
            CUtils::SetTimeEndRemoveAdsSale(now.AddDays(Const::TIME_END_SALE_REMOVE_ADS));
            return;   // No icon counts it down.
        case DialogType::SaleSpecial: {
            const auto& sale = BannerSale::config;
            const auto end = sale ? TimeOfBanner(sale->timeEnd) : std::nullopt;
            // Without a configuration, or with an end that can't be read, the sale ends now and so
            // doesn't run at all.
            CUtils::SetTimeEndSpecialSale(end.value_or(now));
            break;
        }
        default:
            // Other dialogs have no time to begin here, and the icons aren't told.
            return;
    }
    // Sent after the new end is stored, so that icons asking for the time left get the new one.
    OnShowDialogSale();
}

bool Sales::IsSpeicalX4() {
    auto& sale = BannerSale::config;
    if (!sale) kLog.Info("IsHasSpeicalEvent = false because BannerSaleConfig = null");
    return sale && sale->typeEvent == "special";
}

bool Sales::IsHasSpecialEvent() {
    auto& sale = BannerSale::config;
    if (!sale || !BannerSale::picturesReady) {
        kLog.Info("IsHasSpeicalEvent = false because ",
                  sale ? "banner sale is not loaded" : "BannerSaleConfig = null");
        return false;
    }
    // A sale that has been started runs to its stored end, whatever start and end the
    // configuration gives now.
    if (CheckTimeShowSale(DialogType::SaleSpecial)) {
        kLog.Info("IsHasSpeicalEvent = true because In event");
        return true;
    }
    auto start = TimeOfBanner(sale->timeStart);
    auto end = TimeOfBanner(sale->timeEnd);
    if (!start || !end) {
        kLog.Warn("IsHasSpeicalEvent Error bannerSaleConfig: ", sale->timeStart, ", ",
                  sale->timeEnd);
        return false;
    }
    DateTime now = Clock::Now();
    // Both limits are exclusive: at the very second of the start or the end it doesn't count as
    // running.
    return *start < now && now < *end;
}
