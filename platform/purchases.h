#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"

namespace platform {

struct Product {
    std::string id;
    std::string priceText;   // "2,99 €"
    std::string currency;
    int64_t priceMicros = 0;
};

struct Purchase {
    enum Result { Bought, Cancelled, Failed } result = Failed;
    std::string receipt;
    std::string productId;
    bool isFinished = false;   // On some device of this player.
    bool autoRenews = false;
    DateTime expiresUtc;   // None for what lasts.
};

// The phone's store. Each request is answered once, in a later frame.
class Purchases {
public:
    virtual ~Purchases() = default;

    // Answers nothing when the store cannot be reached.
    virtual void Products(std::vector<std::string> ids,
                          std::function<void(std::vector<Product>)> done) = 0;
    // What lasts is sold once: later purchases answer its old receipt.
    virtual void Buy(const std::string& productId, std::function<void(Purchase)> done) = 0;
    // Tells the store that a receipt's goods are saved. Until then it is among the owned ones, so
    // that a kill in between loses nothing.
    virtual void Finish(const std::string& receipt) = 0;
    // What lasts or runs, and what isn't finished. None when the store cannot be reached.
    virtual void Owned(std::function<void(std::optional<std::vector<Purchase>>)> done) = 0;
};

}   // namespace platform
