#pragma once

#include "engine/core/signal.h"
#include "platform/purchases.h"

namespace platform {

// A store for trying the game. A panel asks before each purchase, says that no money is taken, and
// sets what comes of the next one. Receipts lie in the player's folder.
class LocalStore : public Purchases {
public:
    // How a purchase is answered once the player has agreed to it.
    enum class Answer { AtOnce, Late, Fails, Offline };
    enum class Membership { Renews, RunsOut, IsOver };

    void SetAnswer(Answer answer);   // Offline ends by itself after a minute.
    Answer GetAnswer() const;
    bool HasMembership() const;
    void SetMembership(Membership membership);
    Membership GetMembership() const;
    int Sold() const;   // Ever, renewals included.

    void Products(std::vector<std::string> ids,
                  std::function<void(std::vector<Product>)> done) override;
    void Buy(const std::string& productId, std::function<void(Purchase)> done) override;
    void Finish(const std::string& receipt) override;
    void Owned(std::function<void(std::optional<std::vector<Purchase>>)> done) override;

private:
    bool IsOffline() const;
    void Sell(const std::string& productId, const std::function<void(Purchase)>& done);

    Answer answer_ = Answer::AtOnce;
    double offlineUntil_ = 0;   // Real time.
};

LocalStore& LocalPurchases();

}   // namespace platform
