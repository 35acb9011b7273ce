#pragma once

#include <string>

#include "engine/core/signal.h"

enum class DialogType;

// Offers that end at a set time, each named by the dialog that sells it. The piggy bank is one from
// the moment when it is full.
class Sales {
public:
    static bool CheckTimeShowSale(DialogType type);   // It runs, for another second at least.
    // The time left; "" when it doesn't run.
    static std::string TextTimeSale(DialogType type);        // "LIMITED TIME: 2days:3hrs:0mins"
    static std::string TextTimeSaleShort(DialogType type);   // "2d 3h", or as its icon shows it.

    static bool IsSaleReady(DialogType type);   // May be offered again.
    static void StartSale(DialogType type);     // Its time begins; its dialog opens next.
    static inline Signal<> OnShowDialogSale;    // Sale icons look anew.

    static bool IsSpeicalX4();         // The announced sale is the special one.
    static bool IsHasSpecialEvent();   // It runs, or the special sale does.
};
