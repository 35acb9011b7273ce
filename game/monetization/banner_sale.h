#pragma once

#include <memory>
#include <optional>
#include <string>

class Texture;

struct BannerSaleConfig {
    std::string eventName;
    std::string typeEvent;
    std::string timeStart;   // "2026-11-27-0-0-0", local time.
    std::string timeEnd;
};

// The sale that the content server announces. None is fetched yet.
struct BannerSale {
    static inline std::optional<BannerSaleConfig> config;
    static inline bool picturesReady = false;

    static void FetchBannerSale() {}
    static std::shared_ptr<Texture> GetIconSpecialSale() { return nullptr; }
};
