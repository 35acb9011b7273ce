#pragma once

#include "game/analytics/analytics.h"

enum class ItemName;
enum class VirtualCurrencyNameType;

// What the player earns, spends and uses. The wallet's signals send these reports.
namespace FirebaseAnalyticsController {

void ReportFirstCoins();   // Of a new install: no grant has brought them.

VirtualCurrencyNameType KindOf(ItemName item);
int Owned(VirtualCurrencyNameType kind);   // An acorn's included.

}   // namespace FirebaseAnalyticsController
