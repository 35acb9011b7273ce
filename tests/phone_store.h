#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "platform/services.h"

// A phone's store in the test's hands, as long as this lives: it keeps all that it is asked, and
// answers when the test says so, late, or never.
struct PhoneStore : platform::Purchases {
    using Product = platform::Product;
    using Purchase = platform::Purchase;

    PhoneStore() : before(std::exchange(platform::services.purchases, this)) {}
    ~PhoneStore() override { platform::services.purchases = before; }

    void Products(std::vector<std::string> ids,
                  std::function<void(std::vector<Product>)> done) override {
        wanted = std::move(ids);
        prices.push_back(std::move(done));
    }
    void Buy(const std::string& productId, std::function<void(Purchase)> done) override {
        buys.emplace_back(productId, std::move(done));
    }
    void Finish(const std::string& receipt) override { finished.push_back(receipt); }
    void Owned(std::function<void(std::optional<std::vector<Purchase>>)>) override {}   // Never.

    // Answers the last question for prices: all cost the same.
    void TellPrices(const Product& price) {
        std::vector<Product> products;
        for (const std::string& id : wanted) {
            products.push_back(price);
            products.back().id = id;
        }
        const auto answer = prices.back();   // It may ask anew.
        answer(products);
    }
    void Sell(size_t buy) {
        const auto [product, done] = buys.at(buy);
        done({.result = Purchase::Bought, .receipt = Join(product, buy), .productId = product});
    }

    std::vector<std::string> wanted;
    std::vector<std::function<void(std::vector<Product>)>> prices;
    std::vector<std::pair<std::string, std::function<void(Purchase)>>> buys;
    std::vector<std::string> finished;
    platform::Purchases* const before;
};
