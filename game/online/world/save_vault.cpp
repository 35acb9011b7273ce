#include "game/online/world/save_vault.h"

#include <openssl/rand.h>

#include "engine/core/letters.h"
#include "game/online/saves/user_saved_game.h"
#include "game/online/world/nodes.h"

using platform::CodeAnswer;
using platform::DbAnswer;
using platform::DbFail;

namespace {

constexpr int kDay = 24 * 3600;
constexpr int kBegins = 600;        // Seconds in which a game may still ask what it has begun.
constexpr int kCodeLives = 300;     // Seconds.
constexpr int kWrongTries = 5;      // That end a code, and all that one game may do in a day.
constexpr size_t kCodes = 3;        // That one game gets in an hour,
constexpr size_t kCodesOfDay = 6;   // and in a day: or it could use up all of an address.
constexpr size_t kAddresses = 10;   // That one game may ask about in a day.
constexpr size_t kGames = 2;        // As much as these may do all at one network address.
constexpr size_t kAllCodes = 30;    // Of all games for one mail address, in a day. The last ones
constexpr size_t kKeptCodes = 10;   // are for networks that haven't asked: the owner's may be one.
constexpr size_t kMostSave = 500'000;   // Ten years of daily puzzles, and all gardens.
constexpr size_t kUsualSave = 50'000;   // Such a one is kept up however much its network stores.
constexpr int kOldCoins = 5;            // One coin of the older table is worth so many.

constexpr std::string_view kSaves = "/user_save_game_v2", kOldSaves = "/user_save_game";
constexpr std::string_view kProved = "proved", kRegistered = "registered";

// Each from 100000 to 999999 is as likely as the others. None when the system gives no chance.
std::optional<std::string> Draw() {
    constexpr uint32_t kCodes = 900'000;
    for (;;) {
        uint32_t drawn = 0;
        if (RAND_bytes(reinterpret_cast<unsigned char*>(&drawn), sizeof drawn) != 1)
            return std::nullopt;
        if (drawn < UINT32_MAX / kCodes * kCodes) return Join(100'000 + drawn % kCodes);
    }
}

}   // namespace

SaveVault::SaveVault(SharedWorld& world, const SharedWorld::Asker& asker, DateTime utcNow,
                     std::string mail)
    : world_(world),
      asker_(asker),
      root_(asker.root),
      proof_(SharedWorld::Hash(asker.token)),
      now_(utcNow.UnixSeconds()),
      counts_(world, asker, now_),
      mail_(Letters::Lower(mail)),   // Else each spelling had codes and tries of its own.
      mark_(SharedWorld::Hash(mail_).substr(0, 12)) {}

std::string SaveVault::ConvertMailToId(std::string mail) {
    std::ranges::replace(mail, '@', '_');
    std::erase(mail, '.');
    return mail;
}

// Two addresses may have the same id, as a@bc.de and a@b.cde do. The second one gets its own.
std::string SaveVault::KeyOf() const {
    const std::string id = ConvertMailToId(mail_), own = Join(id, '_', mark_);
    if (!world_.Read(Join(root_, kSaves), own).IsNull()) return own;
    for (std::string_view table : {kSaves, kOldSaves}) {
        const Json there = world_.Read(Join(root_, table), id);
        if (there.IsNull()) continue;
        return there["mail"].Get(std::string()) == mail_ ? id : own;
    }
    return id;
}

// One of the older table moves in the step that reads it: its coins count five times, but once.
Json SaveVault::Save() {
    Json save = world_.Read(Join(root_, kSaves), key_);
    if (!save.IsNull()) return save;
    save = world_.Read(Join(root_, kOldSaves), key_);
    if (save.IsNull()) return save;
    save["gold"] = static_cast<int64_t>(save["gold"].Get(0)) * kOldCoins;
    world_.Write(Join(root_, kSaves), key_, save);
    return save;
}

// With the address: before somebody saves there, others may have proved one of the same id.
std::string SaveVault::Marked(std::string_view access) const {
    return Join(access, ' ', mark_);
}

std::string_view SaveVault::Access() {
    const auto access = world_.Read(Join(root_, "/@savers/", key_), proof_).Get(std::string());
    return access == Marked(kProved) ? kProved : access == Marked(kRegistered) ? kRegistered : "";
}

std::string SaveVault::HashOf(const std::string& code) const {
    return SharedWorld::Hash(Join(proof_, mark_, code));
}

// A game may ask about some ten addresses a day: it can't find out who plays. Its own is none.
bool SaveVault::MayAsk() {
    if (!Access().empty() || HasAsked(kDay)) return true;
    return counts_.Add("addresses", proof_, {kAddresses}) &&
           counts_.AddOfNetwork("addresses", Shares::kLooks) &&
           world_.Write(Join(root_, "/@asked/", proof_), key_, now_);
}

bool SaveVault::HasAsked(int seconds) const {
    return world_.Read(Join(root_, "/@asked/", proof_), key_).Get(int64_t{}) > now_ - seconds;
}

std::vector<std::string> SaveVault::Registered() {
    const std::string savers = Join(root_, "/@savers/", key_);
    std::vector<std::string> proofs;
    for (const auto& row : world_.Store().List(savers, {}).value_or(std::vector<WorldStore::Row>()))
        if (world_.Read(savers, row.key).Get(std::string()) == Marked(kRegistered))
            proofs.push_back(row.key);
    return proofs;
}

// Of all games together no limit is needed: an address's codes have few tries.
bool SaveVault::HasGuessedTooOften() {
    return counts_.Times("wrong", key_ + '/' + proof_) >= kWrongTries ||
           counts_.HasNetworkDone("wrong", kGames * kWrongTries, key_);
}

bool SaveVault::CountCode() {
    const bool isFirst = !counts_.HasNetworkDone("codes", 1, key_);
    return counts_.Add("codes", key_ + '/' + proof_, {kCodesOfDay, kCodes}) &&
           counts_.AddOfNetwork("codes", {kGames * kCodesOfDay, kGames * kCodes}, key_) &&
           counts_.AddOfNetwork("mails", Shares::kMails) &&
           counts_.Add("codes", key_, {isFirst ? kAllCodes : kAllCodes - kKeptCodes});
}

DbFail SaveVault::Atomically(const std::function<DbFail()>& step) {
    DbFail fail = DbFail::Io;
    const bool isStored = world_.Store().Atomically([&] {
        key_ = KeyOf();
        fail = step();
        return fail == DbFail::None;
    });
    if (world_.Store().HasFailed()) return DbFail::Io;
    return isStored ? DbFail::None : fail == DbFail::None ? DbFail::Io : fail;
}

DbAnswer<bool> SaveVault::Exists() {
    DbAnswer<bool> answer;
    answer.fail = Atomically([&] {
        if (!MayAsk()) return DbFail::Denied;
        // Who has just saved there for the first time asks again when the answer got lost.
        const bool isOwn = Access() == kRegistered && HasAsked(kBegins);
        answer.value = !isOwn && UserSavedGame::From(Save());
        return DbFail::None;
    });
    return answer;
}

DbAnswer<std::string> SaveVault::DrawCode() {
    DbAnswer<std::string> answer;
    const auto code = Draw();
    if (!code) return {{}, DbFail::Io, "the system gives no random numbers"};
    answer.fail = Atomically([&] {
        if (HasGuessedTooOften() || !MayAsk() || !CountCode()) return DbFail::Denied;
        Json note;
        note["code"] = HashOf(*code);
        note["at"] = now_;
        note["tries"] = 0;
        world_.Write(Join(root_, "/@codes/", key_), proof_, note);
        return DbFail::None;
    });
    if (answer.Ok()) answer.value = *code;
    return answer;
}

void SaveVault::TakeBackCode() {
    Atomically([&] {
        world_.Write(Join(root_, "/@codes/", key_), proof_, {});
        for (const std::string& who : {key_ + '/' + proof_, key_})
            counts_.TakeBack("codes", who);
        counts_.TakeBackOfNetwork("codes", key_);
        counts_.TakeBackOfNetwork("mails", "");
        return DbFail::None;
    });
}

DbAnswer<CodeAnswer> SaveVault::Redeem(const std::string& code) {
    DbAnswer<CodeAnswer> answer{CodeAnswer::Expired};
    answer.fail = Atomically([&] {
        answer.value = CodeAnswer::Expired;
        const std::string folder = Join(root_, "/@codes/", key_);
        Json note = world_.Read(folder, proof_);
        const int64_t at = note["at"].Get(int64_t{});
        const int tries = note["tries"].Get(0);
        if (note.IsNull() || now_ - at >= kCodeLives || now_ < at || tries >= kWrongTries ||
            HasGuessedTooOften()) {
            world_.Write(folder, proof_, {});
            return DbFail::None;
        }
        if (note["code"].Get(std::string()) == HashOf(code)) {
            answer.value = CodeAnswer::Right;   // Also again: the first answer may get lost.
            world_.Write(Join(root_, "/@savers/", key_), proof_, Marked(kProved));
            // This game may play on. Who began the save is asked before they replace it.
            for (const std::string& proof : Registered())
                world_.Write(Join(root_, "/@asked/", proof), key_, {});
            return DbFail::None;
        }
        answer.value = CodeAnswer::Wrong;
        note["tries"] = tries + 1;
        counts_.Add("wrong", key_ + '/' + proof_, {kWrongTries});
        counts_.AddOfNetwork("wrong", {kGames * kWrongTries}, key_);
        world_.Write(folder, proof_, note);
        return DbFail::None;
    });
    return answer;
}

DbAnswer<Json> SaveVault::Read() {
    DbAnswer<Json> answer;
    bool isAnothers = false;
    answer.fail = Atomically([&] {
        // No refusal: that would sign the player out.
        if (!MayAsk()) return DbFail::Io;
        answer.value = Save();
        isAnothers = !answer.value.IsNull() && Access().empty();
        return DbFail::None;   // That they asked counts in any case.
    });
    if (answer.Ok() && isAnothers) answer.fail = DbFail::Denied;
    if (!answer.Ok()) answer.value = {};
    return answer;
}

// What is known of the player goes on counting.
DbAnswer<Json> SaveVault::TakeOver() {
    DbAnswer<Json> answer;
    answer.fail = Atomically([&] {
        if (Access() != kProved) return DbFail::Denied;
        answer.value = Save();
        const std::string player = answer.value["user_id"].Get(std::string());
        if (player.empty()) return DbFail::Denied;
        const std::string games = SharedWorld::ProofsOf(root_, player);
        const auto known = world_.Store().List(games, {.first = 1});
        if (!known) return DbFail::Io;
        if (known->empty())
            world_.Write(games, proof_, Beginning{.at = now_});
        else if (world_.Read(games, proof_).IsNull())
            world_.Write(games, proof_, world_.Read(games, known->front().key));
        return DbFail::None;
    });
    if (!answer.Ok()) answer.value = {};
    return answer;
}

DbAnswer<bool> SaveVault::Write(const Json& save) {
    DbAnswer<bool> answer;
    bool isAnothers = false;
    const size_t size = save.Text().size();
    size_t known = 0;   // Bytes that it takes the place of.
    answer.fail = Atomically([&] {
        const auto game = UserSavedGame::From(save);
        if (!game || game->mail != mail_ || size > kMostSave || !MayAsk()) return DbFail::Denied;
        const std::string savers = Join(root_, "/@savers/", key_);
        const std::string_view access = Access();
        // Strangers are refused before it is looked what stands there: else they could tell.
        const Json before = access.empty() ? Json() : Save();
        known = before.IsNull() ? 0 : before.Text().size();
        // No refusal: later it may be taken.
        if (!asker_.mayGrow && size > known && (known == 0 || size > kUsualSave)) return DbFail::Io;
        // A made-up save would hand out another player's identity.
        if (!world_.Claims(asker_, game->user_id).refusal.empty()) return DbFail::Denied;
        if (before.IsNull() && !counts_.AddOfNetwork("saves", Shares::kNewSaves))
            return DbFail::Denied;
        isAnothers = access.empty() && UserSavedGame::From(Save());
        if (isAnothers) {
            counts_.TakeBackOfNetwork("saves", "");
            return DbFail::None;   // That they asked counts.
        }
        if (access.empty()) {
            world_.Write(savers, proof_, Marked(kRegistered));
            world_.Write(Join(root_, "/@asked/", proof_), key_, now_);
            // It told of nobody. But a customer with many networks could so try all addresses.
            for (const std::string& who : {proof_, asker_.network})
                counts_.TakeBack("addresses", who);
        }
        // The address is proved to be somebody else's than who registered it unproved.
        if (access == kProved && before["user_id"].Get(game->user_id) != game->user_id)
            for (const std::string& proof : Registered())
                world_.Write(savers, proof, {});
        return world_.Write(Join(root_, kSaves), key_, save) ? DbFail::None : DbFail::Io;
    });
    if (answer.Ok() && isAnothers) answer.fail = DbFail::Denied;
    if (answer.Ok() && size > known) world_.Grow(size - known);
    answer.value = answer.Ok();
    return answer;
}

void SaveVault::Leave() {
    Atomically([&] {
        const bool isGone = world_.Write(Join(root_, "/@codes/", key_), proof_, {}) &&
                            world_.Write(Join(root_, "/@savers/", key_), proof_, {});
        return isGone ? DbFail::None : DbFail::Io;
    });
}
