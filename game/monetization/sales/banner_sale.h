#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/store/json.h"

class Texture;

struct BannerSaleConfig {
    int id = 0;   // A new one brings new pictures.
    std::string eventName;
    std::string typeEvent;
    std::string timeStart;   // "2026-11-27-0-0-0", local time.
    std::string timeEnd;
    int option = 0;      // What comes with the coins, of `Const::OptionSpecial`.
    std::string color;   // "#F0C040", of the dialog's frame; "" for its own.
    JSON_FIELDS(id, eventName, typeEvent, timeStart, timeEnd, option, color)
};

// The sale that the content server announces, with its pictures.
struct BannerSale {
    static inline std::optional<BannerSaleConfig> config;
    static inline bool picturesReady = false;

    static void FetchBannerSale();   // Whenever home begins.
    // Null where there are none.
    static std::shared_ptr<Texture> GetIconSpecialSale();
    static std::shared_ptr<Texture> GetBannerSaleInShop();
    static std::shared_ptr<Texture> GetBannerSaleInDialog();
};
