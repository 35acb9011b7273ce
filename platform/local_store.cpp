/*
 * Plays a phone's store on this machine. A request is posted to the Worker, Buy puts up a
 * TestPurchase panel, and Sell runs only if the player agrees there. Receipts live in a file, not
 * in LocalStore: each step that needs them opens a Book of its own, changes it and calls Keep, so
 * an unkept change is gone with that Book. The object itself holds only the answer chosen for
 * tests and the time at which being offline ends.
 */
#include "platform/local_store.h"

#include "engine/core/clock.h"
#include "engine/core/scenes.h"
#include "engine/core/texts.h"
#include "engine/core/worker.h"
#include "engine/net/http.h"
#include "engine/store/files.h"
#include "engine/store/json.h"
#include "engine/store/store_files.h"
#include "platform/test_purchase.h"

namespace platform {

namespace {

constexpr double kLate = 5;   // Seconds, as are the others.
constexpr double kOffline = 60;
constexpr int kWeek = 7;   // Days.

// UsedUp things can be bought again and again, a Lasting one is sold once, and a Weekly one can be
// sold again after it has run out. The table names the term only where it isn't UsedUp.
struct Ware {
    enum Term { UsedUp, Lasting, Weekly } term = UsedUp;
    std::string_view id;
    int cents = 0;
};
constexpr Ware kWares[] = {
    {.id = "coins_300", .cents = 109},
    {.id = "coins_1650", .cents = 499},
    {.id = "coins_3600", .cents = 999},
    {.id = "coins_7800", .cents = 1999},
    {.id = "coins_30000", .cents = 4999},
    {.id = "pack_starter", .cents = 199},
    {.id = "pack_junior", .cents = 499},
    {.id = "pack_pro", .cents = 999},
    {.id = "pack_genius_small", .cents = 1699},
    {.id = "pack_genius", .cents = 1999},
    {.id = "bees_12", .cents = 99},
    {.id = "bees_30", .cents = 199},
    {.id = "bees_100", .cents = 499},
    {.id = "bees_220", .cents = 899},
    {.id = "spins_10", .cents = 199},
    {.id = "spins_20", .cents = 299},
    {.id = "sale_coins", .cents = 199},
    {.id = "sale_special", .cents = 399},
    {.id = "sale_biggest", .cents = 4999},
    {.id = "piggy_bank", .cents = 299},
    {.id = "black_friday", .cents = 399},
    {.id = "black_friday_biggest", .cents = 4999},
    {.term = Ware::Lasting, .id = "remove_ads", .cents = 499},
    {.term = Ware::Lasting, .id = "remove_ads_sale", .cents = 399},
    {.term = Ware::Weekly, .id = "vip_week", .cents = 499},
};

// Null for an id that isn't sold here. The pointer leads into the constant table, so it stays
// valid.
const Ware* FindWare(std::string_view id) {
    const auto* ware = std::ranges::find(kWares, id, &Ware::id);
    return ware == std::end(kWares) ? nullptr : ware;
}

// One sale as it is kept in the book. expiresUtc counts DateTime ticks and is 0 for what doesn't
// run out; only weekly wares are sold with autoRenews.
struct Receipt {
    std::string id;
    std::string product;
    bool isFinished = false;
    bool autoRenews = false;
    int64_t expiresUtc = 0;
    JSON_FIELDS(id, product, isFinished, autoRenews, expiresUtc)

    Purchase AsPurchase() const {
        return {.result = Purchase::Bought,
                .receipt = id,
                .productId = product,
                .isFinished = isFinished,
                .autoRenews = autoRenews,
                .expiresUtc = {expiresUtc}};
    }
};

// The store's own book, as safe as the player's state: what was paid for must not be lost. It stays
// when the game forgets the player, as a phone's store does.
constexpr std::string_view kBook = "store.db";
constexpr std::string_view kOldBook = "store.json";   // Of older versions: a single file.
const std::string kReceipts = "receipts";

// Open for one step. What can't be read must not be written either.
class Book {
public:
    Book() : files_(Files::PathOf(kBook)) {
        const StoreEntries entries = files_.Read();
        const auto entry = entries.find(kReceipts);
        const std::string text =
            entry != entries.end() ? entry->second.text : Files::Read(kOldBook).value_or("[]");
        // Text that can't be parsed counts as an empty book.
        receipts = FromJson<std::vector<Receipt>>(text).value_or(std::vector<Receipt>{});
        // A membership that renews itself has done so.
        for (Receipt& receipt : receipts) {
            const DateTime now = Clock::UtcNow();
            // Several weeks may have passed since the last opening. If the week ended 10 days ago,
            // one step leads to 3 days ago and the next to 4 days ahead, where it stops. The new
            // date reaches the file only with the next Keep, but until then each opening works it
            // out again.
            while (receipt.autoRenews && DateTime{receipt.expiresUtc} <= now)
                receipt.expiresUtc = DateTime{receipt.expiresUtc}.AddDays(kWeek).ticks;
        }
        // Else damage to one file would wait for damage to the other.
        if (!files_.AreWhole() && !receipts.empty()) Keep();
    }
    // True only when the receipts are both written and synced. Sell reports a purchase as bought
    // only after that.
    bool Keep() {
        return files_.Write({{kReceipts, {StoreEntry::Plain, ToJson(receipts)}}}, false) &&
               files_.Sync();
    }

    // The newest of a product, or none.
    Receipt* Latest(std::string_view product) {
        // New receipts are added at the end, so the search from the back meets the newest first.
        // The pointer leads into the vector: it is void after a push_back, and when the Book is
        // gone.
        const auto found =
            std::ranges::find(receipts.rbegin(), receipts.rend(), product, &Receipt::product);
        return found == receipts.rend() ? nullptr : &*found;
    }

    std::vector<Receipt> receipts;

private:
    StoreFiles files_;
};

// Puts whole units for {0} and two digits of cents for {1} into the translated pattern, which may
// have them in either order. 109 gives "1" and "09": the tens digit is written by itself, or the
// zero would be lost.
std::string PriceText(int cents) {
    std::string text = Texts::Get("testStore_price");
    const std::string parts[] = {Join(cents / 100), Join(cents / 10 % 10, cents % 10)};
    for (int i = 0; i < 2; ++i) {
        const std::string mark = Join('{', i, '}');
        if (const size_t at = text.find(mark); at != std::string::npos)
            text.replace(at, mark.size(), parts[i]);
    }
    return text;
}

}   // namespace

// A new choice of Offline starts the minute afresh; other answers clear the time.
void LocalStore::SetAnswer(Answer answer) {
    answer_ = answer;
    offlineUntil_ = answer == Answer::Offline ? Clock::RealTime() + kOffline : 0;
}

// The lapse is worked out when asked, and answer_ itself stays Offline. Set at real time 100, it
// reads as Offline until 160 and as AtOnce from then on.
LocalStore::Answer LocalStore::GetAnswer() const {
    const bool isBack = answer_ == Answer::Offline && Clock::RealTime() >= offlineUntil_;
    return isBack ? Answer::AtOnce : answer_;
}

bool LocalStore::IsOffline() const {
    return Http::offline || GetAnswer() == Answer::Offline;
}

bool LocalStore::HasMembership() const {
    return Book().Latest("vip_week");
}

// Changes the newest vip_week receipt, and does nothing when there is none. RunsOut leaves the
// paid week in place, while IsOver ends it now. Renews on a week that has ended takes effect when
// a Book is next opened, as that moves the date past the present.
void LocalStore::SetMembership(Membership membership) {
    Book book;
    Receipt* receipt = book.Latest("vip_week");
    if (!receipt) return;
    receipt->autoRenews = membership == Membership::Renews;
    if (membership == Membership::IsOver) receipt->expiresUtc = Clock::UtcNow().ticks;
    book.Keep();
}

LocalStore::Membership LocalStore::GetMembership() const {
    Book book;
    const Receipt* receipt = book.Latest("vip_week");
    // A week that ends at this very moment is over, as it is in Sell and Owned.
    if (!receipt || DateTime{receipt->expiresUtc} <= Clock::UtcNow()) return Membership::IsOver;
    return receipt->autoRenews ? Membership::Renews : Membership::RunsOut;
}

int LocalStore::Sold() const {
    return static_cast<int>(Book().receipts.size());
}

void LocalStore::Products(std::vector<std::string> ids,
                          std::function<void(std::vector<Product>)> done) {
    Worker::Post([this, ids = std::move(ids), done = std::move(done)] {
        std::vector<Product> products;
        for (const std::string& id : ids) {
            const Ware* ware = FindWare(id);
            // Unknown ids are left out of the answer, so it may be shorter than the list asked
            // for. Offline it is empty.
            if (!ware || IsOffline()) continue;
            products.push_back({.id = id,
                                .priceText = PriceText(ware->cents),
                                .currency = "USD",
                                .priceMicros = int64_t{ware->cents} * 10'000});
        }
        done(std::move(products));
    });
}

void LocalStore::Buy(const std::string& productId, std::function<void(Purchase)> done) {
    Worker::Post([this, productId, done = std::move(done)] {
        const Ware* ware = FindWare(productId);
        // The result is left at its default, Failed.
        if (!ware || IsOffline()) return done({.productId = productId});
        auto& panel = Scenes::Persistent().Spawn<TestPurchase>("test_purchase");
        panel.Begin(productId, PriceText(ware->cents), [this, productId, done](bool agrees) {
            if (agrees) return Sell(productId, done);
            // Posted, because the panel calls this from within its own Close.
            Worker::Post([=] { done({.result = Purchase::Cancelled, .productId = productId}); });
        });
    });
}

// Called when the player has agreed, with an id that Buy has found in the table. An owned ware
// answers its old receipt, even when the chosen answer is Fails. Otherwise Fails alone prevents
// the sale here, since Buy checked for Offline before the panel came up.
void LocalStore::Sell(const std::string& productId, const std::function<void(Purchase)>& done) {
    Purchase answer{.productId = productId};
    const Ware* ware = FindWare(productId);
    Book book;
    auto& receipts = book.receipts;
    const Receipt* owned = ware->term == Ware::UsedUp ? nullptr : book.Latest(productId);
    // A week that has run out no longer counts as owned, so it is sold anew with a second receipt.
    if (owned && ware->term == Ware::Weekly && DateTime{owned->expiresUtc} <= Clock::UtcNow())
        owned = nullptr;
    if (owned) {
        answer = owned->AsPurchase();
    } else if (GetAnswer() != Answer::Fails) {
        const bool isWeekly = ware->term == Ware::Weekly;
        // The count of receipts keeps ids apart when two sales of a product fall on the same tick:
        // none is ever removed, so the count only grows.
        receipts.push_back({.id = Join(productId, '-', Clock::UtcNow().ticks, '-', receipts.size()),
                            .product = productId,
                            .autoRenews = isWeekly,
                            .expiresUtc = isWeekly ? Clock::UtcNow().AddDays(kWeek).ticks : 0});
        // If the book can't be kept, the answer stays Failed.
        if (book.Keep()) answer = receipts.back().AsPurchase();
    }
    // Takes a copy of the answer, as the book is closed by the time it is told.
    const auto tell = [=] { Worker::Post([=] { done(answer); }); };
    // Only the answer is late. The receipt is in the book already, so Owned can list it during
    // those seconds.
    if (GetAnswer() != Answer::Late) return tell();
    Scenes::Persistent().CallLater("Store's answer", kLate, tell);
}

// Marks the receipt, but keeps it in the book. An unknown id or a second call changes nothing and
// writes nothing.
void LocalStore::Finish(const std::string& id) {
    Book book;
    const auto receipt = std::ranges::find(book.receipts, id, &Receipt::id);
    if (receipt == book.receipts.end() || receipt->isFinished) return;
    receipt->isFinished = true;
    book.Keep();
}

void LocalStore::Owned(std::function<void(std::optional<std::vector<Purchase>>)> done) {
    Worker::Post([this, done = std::move(done)] {
        // No list at all means the store is out of reach; an empty one means that nothing is
        // owned.
        if (IsOffline()) return done(std::nullopt);
        std::vector<Purchase> owned;
        const DateTime now = Clock::UtcNow();
        Book book;
        for (const Receipt& receipt : book.receipts) {
            const Ware* ware = FindWare(receipt.product);
            const bool isHeld =
                ware && (ware->term == Ware::Lasting ||
                         (ware->term == Ware::Weekly && DateTime{receipt.expiresUtc} > now));
            // Finished coins drop out here, while unfinished ones come back at each call until
            // Finish. Unfinished receipts are listed even if their week is over or their product
            // is no longer sold.
            if (isHeld || !receipt.isFinished) owned.push_back(receipt.AsPurchase());
        }
        done(std::move(owned));
    });
}

LocalStore& LocalPurchases() {
    static LocalStore store;
    return store;
}

}   // namespace platform
