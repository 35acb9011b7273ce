/*
 * Asks the player about a test purchase and reports the choice once through the callback given to
 * Begin. Its two other buttons step through the store's answers and the states of the membership.
 * Those choices are kept by LocalStore, so they outlast the panel, and ShowChoices reads them
 * afresh after each change.
 */
#include "platform/test_purchase.h"

#include "engine/core/scene_class.h"
#include "engine/core/world.h"
#include "engine/draw/label.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "platform/local_store.h"

SCENE_CLASS(TestPurchase, Component, product, price, answer, membership, OnBuy, OnCancel, OnAnswer,
            OnMembership)

namespace {

// In the order of LocalStore::Answer, whose values serve as index. The length also tells NextOf
// where to start over.
constexpr std::string_view kAnswers[] = {"testStore_atOnce", "testStore_late", "testStore_fails",
                                         "testStore_offline"};
// The same for LocalStore::Membership.
constexpr std::string_view kMemberships[] = {"testStore_renews", "testStore_runsOut",
                                             "testStore_isOver"};

// The next value, with the first after the last: Offline is 3 of 4 names, and (3 + 1) % 4 gives 0,
// AtOnce.
template <class E, size_t N>
E NextOf(E value, const std::string_view (&names)[N]) {
    return static_cast<E>((static_cast<size_t>(value) + 1) % std::size(names));
}

}   // namespace

void TestPurchase::Begin(const std::string& productId, const std::string& priceText,
                         std::function<void(bool)> closed) {
    closed_ = std::move(closed);
    product->SetText(productId);
    price->SetText(priceText);
    ShowChoices();
}

void TestPurchase::OnFrame() {
    // The game sees the finger leave before it stands still.
    if (++frames_ == 2) World::Current()->StandStillFor(*this);
    if (Input::BackPressed()) OnCancel();
}

void TestPurchase::OnDestroy() {
    Input::Push({.kind = InputEvent::Kind::Cancel});   // A finger on it isn't one on the game.
}

void TestPurchase::OnBuy() {
    Close(true);
}

void TestPurchase::OnCancel() {
    Close(false);
}

// An Offline that has lapsed reads as AtOnce, so the next press leads to Late.
void TestPurchase::OnAnswer() {
    auto& store = platform::LocalPurchases();
    store.SetAnswer(NextOf(store.GetAnswer(), kAnswers));
    ShowChoices();
}

void TestPurchase::OnMembership() {
    auto& store = platform::LocalPurchases();
    store.SetMembership(NextOf(store.GetMembership(), kMemberships));
    ShowChoices();
}

void TestPurchase::ShowChoices() {
    const auto& store = platform::LocalPurchases();
    answer->SetText(Text::Key(kAnswers[static_cast<int>(store.GetAnswer())]));
    // Hidden until a membership has been bought, as SetMembership has no receipt to change before
    // that.
    membership->SetActive(store.HasMembership());
    membership->SetText(Text::Key(kMemberships[static_cast<int>(store.GetMembership())]));
}

void TestPurchase::Close(bool agrees) {
    // The callback is taken out before it is called, so a second Close, say by a button and the
    // back key in one frame, tells nothing more.
    if (auto closed = std::exchange(closed_, nullptr)) closed(agrees);
    Destroy();
}
