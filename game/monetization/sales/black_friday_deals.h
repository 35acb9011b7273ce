#pragma once

#include "engine/core/date_time.h"

enum class VirtualCurrencyNameType;

// The deals of a Black Friday's day, for coins or for nothing.
class BlackFridayDeals {
public:
    struct Deal {
        VirtualCurrencyNameType kind;
        int amount;
        int offer = 0;   // Per cent less than it was.
        int cost = 0;    // Coins.
    };
    static void BeginDay(DateTime day);   // Draws them, once.
    static Deal GetItemFree();
    static Deal GetItemBuy();

    static bool CanClaimFree();
    static bool CanBuyItem();
    static bool CanBuyAvatar();   // Once.

    // They use up the deal, and take its coins. The wallet's ticket; 0: it is gone, or there are
    // too few coins.
    static int ClaimFree();
    static int BuyProduct();
    static bool BuyAvatar();

    static constexpr int kAvatarPrice = 200;
};
