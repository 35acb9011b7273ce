#pragma once

// When the membership is offered. Whether it runs, and what it pays, knows `StoreFlow`.
struct VipOffer {
    static bool HasShowVipDialog();
    static bool HasShowVipReSub();   // To who has ended it.
};
