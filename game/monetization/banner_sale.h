#pragma once

#include <optional>
#include <string>

struct BannerSaleConfig {
    std::string typeEvent;
    std::string timeStart;   // "2026-11-27-0-0-0", local time.
    std::string timeEnd;
};

// The sale that the content server announces. None is fetched yet.
struct BannerSale {
    static inline std::optional<BannerSaleConfig> config;
    static inline bool picturesReady = false;
};
