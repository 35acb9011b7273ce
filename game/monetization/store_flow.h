#pragma once

// What the store knows of the VIP subscription. Nothing is sold yet.
class StoreFlow {
public:
    static bool IsVipActive() { return false; }
    static bool HasVipExpired() { return false; }   // Ended after being cancelled.
    static bool HasVipReward() { return false; }    // One waits to be collected.
};
