/*
 * Stands in where nothing is sold: no products are listed, and each attempt to buy fails. Answers
 * are still posted, so callers get them later, as from a real store.
 */
#include "platform/purchases.h"

#include "engine/core/worker.h"

namespace platform {

namespace {

class NoPurchases : public Purchases {
public:
    void Products(std::vector<std::string>,
                  std::function<void(std::vector<Product>)> done) override {
        Worker::Post([done = std::move(done)] { done({}); });
    }
    void Buy(const std::string& productId, std::function<void(Purchase)> done) override {
        // Only the product is filled in; the result keeps its default, Failed.
        Worker::Post([done = std::move(done), productId] { done({.productId = productId}); });
    }
    void Finish(const std::string&) override {}
    void Owned(std::function<void(std::vector<Purchase>)> done) override {
        Worker::Post([done = std::move(done)] { done({}); });
    }
};

}   // namespace

Purchases& LocalPurchases() {
    static NoPurchases purchases;
    return purchases;
}

}   // namespace platform
