// Offers that end at a set time, and their countdowns.
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "game/analytics/analytics_shop.h"
#include "game/locale/time_text.h"
#include "game/monetization/banner_sale.h"
#include "game/monetization/shop_dialog.h"
#include "game/monetization/store_flow.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_offers.h"

namespace {

constexpr Log kLog{"Sales"};

using Session = DialogControllerNew;

// One countdown: the offer's type, where its end time is read, and the controller's strings that
// CheckTimeShowSale fills, given as member pointers.
struct Sale {
    DialogType type;
    DateTime (*end)();
    std::string Session::*longText;   // None: only the other one.
    std::string Session::*otherText;
    std::string (*otherForm)(int seconds);
};
// Looked up by type, so the order is free. CheckTimeShowSale returns false for a type without a
// row, except Black Friday, which has its own branch.
constexpr Sale kSales[] = {
    {DialogType::SaleDoubleGold, CUtils::GetTimeOffDoubleGoldSale, &Session::TextTimeDoubleSale,
     &Session::TextTimeDoubleSaleShort, TimeText::FormatTimeEndShort},
    {DialogType::SaleRemoveAds, CUtils::GetTimeEndRemoveAdsSale, nullptr,
     &Session::TextTimeRemoveAdsSale, TimeText::FormatTimeEndDefaut},
    {DialogType::SaleSpecial, CUtils::GetTimeEndSpecialSale, &Session::TextTimeSpecialSale,
     &Session::TextTimeSpecialSaleShort, TimeText::FormatTimeEndShort},
    {DialogType::piggyBankDialog, CUtils::GetTimeEndPiggyBank, &Session::TextTimePiggy,
     &Session::TextTimePiggyShort, TimeText::FormatTimeEndDefaut},
    {DialogType::SaleBigest, CUtils::GetTimeEndBigestSale, &Session::TextTimeBigestSale,
     &Session::TextTimeBigestSaleShort, TimeText::FormatTimeEndShort},
};

std::optional<DateTime> TimeOfBanner(const std::string& stored) {
    return DateTime::Parse(stored, "yyyy-M-d-H-m-s");
}

}   // namespace

// Tells whether the offer still runs and, as a side effect, writes its countdown texts, so they
// are only as fresh as the last call. On false they keep their last value.
bool DialogControllerNew::CheckTimeShowSale(DialogType type) {
    if (type == DialogType::BlackFridaySaleDialog) {
        // This sale goes by the corrected local time; the others below go by Clock::Now(), as
        // StartSale does when it sets their ends.
        DateTime now = ExactDateTimeLocal();
        double left = Const::TIME_END_BLACK_FRIDAY_SALE.SecondsSince(now);
        if (ConfigController::GetLevelMaxReached() + 1 < Const::LEVEL_UNLOCK_BLACK_FRIDAY ||
            now < Const::TIME_START_BLACK_FRIDAY_SALE || left < 1) {
            return false;
        }
        TextTimeBlackFridaySale = TimeText::FormatTimeEventButton(static_cast<int>(left));
        CheckBlackFridayDeal(now);
        return true;
    }
    auto sale = std::ranges::find(kSales, type, &Sale::type);
    if (sale == std::end(kSales)) return false;
    if (type == DialogType::SaleRemoveAds && CUtils::IsAdsRemoved()) return false;
    const double left = sale->end().SecondsSince(Clock::Now());
    // With 0.9 seconds left the offer is over; 1.5 still runs and is cut to 1 for the texts.
    if (left < 1) return false;
    const int seconds = static_cast<int>(left);
    if (sale->longText) this->*sale->longText = TimeText::FormatTimeEndLong(seconds);
    this->*sale->otherText = sale->otherForm(seconds);
    return true;
}

// Asks whether a new run may start, not whether one is running; that is CheckTimeShowSale's
// question. Types without a rule here are ready at any time.
bool DialogControllerNew::IsSaleReady(DialogType type) const {
    // A time already past gives a negative difference and passes too; one second ahead counts as
    // come.
    const auto hasCome = [](DateTime next) { return next.SecondsSince(Clock::Now()) <= 1; };
    if (type == DialogType::SaleRemoveAds)
        return !CUtils::IsAdsRemoved() && hasCome(CUtils::GetTimeNextRemoveAdsSale());
    if (type == DialogType::SaleDoubleGold) {
        return !ConfigController::instance.isNewUser &&
               hasCome(CUtils::GetTimeNextShowDoubleGoldSale());
    }
    return true;
}

void DialogControllerNew::StartSale(DialogType type) {
    // Read once, so that the end and the next showing count from the same moment.
    const DateTime now = Clock::Now();
    switch (type) {
        case DialogType::SaleDoubleGold:
            CUtils::SetTimeNextShowDoubleGoldSale(now.AddDays(Const::TIME_NEXT_SALE_DOUBLE));
            CUtils::SetTimeOffDoubleGoldSale(now.AddHours(Const::TIME_END_SALE_DOUBLE));
            break;
        case DialogType::SaleBigest:
            // Takes the flag as it stands at the start; a later change is copied here only when
            // the sale starts again.
            Prefs::IsX2BigestSale = Prefs::IsBuyBigestSale;
            CUtils::SetTimeEndBigestSale(now.AddHours(Const::TIME_END_SALE_BIGEST));
            BigestSaleShowThisSesson = true;
            CUtils::SetCountShowBigestSale(CUtils::GetCountShowBigestSale() + 1);
            break;
        case DialogType::SaleRemoveAds:
            CUtils::SetTimeNextRemoveAdsSale(now.AddDays(Const::TIME_NEXT_SALE_REMOVE_ADS));
            CUtils::SetTimeEndRemoveAdsSale(now.AddDays(Const::TIME_END_SALE_REMOVE_ADS));
            return;   // No icon counts it down.
        case DialogType::SaleSpecial: {
            const auto& sale = BannerSale::config;
            const auto end = sale ? TimeOfBanner(sale->timeEnd) : std::nullopt;
            // Without a config or a readable end the sale ends now: CheckTimeShowSale then finds
            // no whole second left and returns false.
            CUtils::SetTimeEndSpecialSale(end.value_or(now));
            break;
        }
        default:
            return;
    }
    OnShowDialogSale();
}

void DialogControllerNew::CheckShowSaleHint() {
    const auto open = [](DialogType type) {
        return DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
    };
    // A running offer without a price is passed over for the next choice: special, then double
    // gold, then the shop.
    const auto runs = [this](DialogType type, PlacementIAP offer) {
        return CheckTimeShowSale(type) && StoreFlow::HasPrice(offer);
    };
    if (runs(DialogType::SaleSpecial, PlacementIAP::SALE_SPECIAL_IN_DIALOG)) {
        FirebaseAnalyticsController::ViewItem(PlacementIAP::SALE_DOUBLE_IN_DIALOG, "out_of_hint");
        ShopDialog::OfferFreeCoinsAfter(open(DialogType::SaleSpecial));
    } else if (runs(DialogType::SaleDoubleGold, PlacementIAP::SALE_DOUBLE_IN_DIALOG)) {
        ShopDialog::OfferFreeCoinsAfter(open(DialogType::SaleDoubleGold));
    } else {
        FirebaseAnalyticsController::salePlacement = "out_of_hint";
        open(DialogType::Shop);
        After(0.6f, [] {
            // The current dialog is looked up only now, as the shop may have been closed or
            // covered within the 0.6 seconds.
            if (auto* shop = DialogController::instance->Current<ShopDialog>()) {
                shop->ScrollToPack3();
            }
        });
    }
}

bool DialogControllerNew::IsSpeicalX4() const {
    auto& sale = BannerSale::config;
    if (!sale) kLog.Info("IsHasSpeicalEvent = false because BannerSaleConfig = null");
    return sale && sale->typeEvent == "special";
}

// Config and pictures are required even for a sale already started. After that, either a stored
// end still ahead or the banner's own start and end decide.
bool DialogControllerNew::IsHasSpecialEvent() {
    auto& sale = BannerSale::config;
    if (!sale || !BannerSale::picturesReady) {
        kLog.Info("IsHasSpeicalEvent = false because ",
                  sale ? "banner sale is not loaded" : "BannerSaleConfig = null");
        return false;
    }
    // Comes before the dates are parsed, so a started sale goes on even if the config's dates
    // can't be read.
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
    return *start < now && now < *end;
}

// Each day draws its deal once.
void DialogControllerNew::CheckBlackFridayDeal(DateTime now) {
    // An equal or earlier date keeps the deal. With the 27th stored, the first check on the 28th
    // draws anew, later ones that day return here, and a clock set back to the 26th draws nothing.
    if (now.Date() <= Prefs::DateTimeEnterBlackFridaySale.Get()) return;
    Prefs::DateTimeEnterBlackFridaySale = now.Date();
    Prefs::Column1Black = Random::Range(0, Const::NumItemBlackFree);
    Prefs::Column2Black = Random::Range(0, Const::NumItemBlackBuy);
}
