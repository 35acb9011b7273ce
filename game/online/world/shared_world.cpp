/*
 * Answers reads, lists and writes on one stored tree, under the rules of the node to which a path
 * leads. A request finds its Node and hands the node's rule an Access, through which the rule can
 * look at the world without being checked itself. Put and Add differ only in how they decide on
 * the new value; Change does the rest inside one Atomically. A game is known by the hash of its
 * token, which is kept under each player it has claimed.
 */
#include "game/online/world/shared_world.h"

#include <openssl/evp.h>

#include "engine/core/clock.h"
#include "game/online/world/day_counts.h"
#include "game/online/world/nodes.h"

using platform::DbAnswer;
using platform::DbFail;
using platform::DbPath;
using platform::DbQuery;

namespace {

constexpr size_t kLongestId = 32;        // Of a player.
constexpr int kPlayersOfGame = 5;        // That one game may begin in its life.
constexpr size_t kOfRecord = 200;        // Bytes that each takes beside its text.
constexpr double kBlockedKept = 10;      // Seconds.
constexpr size_t kLongestSearch = 200;   // Bytes. Nothing has a longer name.
constexpr int kNewest = 50;   // Rows of a log among which a record that comes again is looked for.

std::vector<std::string> Split(std::string_view path) {
    // Callers use parts[0] in their messages, and splitting an empty text would yield no part at
    // all.
    if (path.empty()) return {""};
    std::vector<std::string> parts;
    for (auto part : std::views::split(path, '/'))
        parts.emplace_back(part.begin(), part.end());
    return parts;
}

struct Place {
    std::string folder;
    std::string key;
};

// With root "r", the path "a/b/c" becomes folder "r/a/b" and key "c"; "a" alone lies in folder
// "r".
Place PlaceOf(const std::string& root, const std::string& path) {
    const size_t slash = path.rfind('/');
    if (slash == std::string::npos) return {root, path};
    return {root + '/' + path.substr(0, slash), path.substr(slash + 1)};
}

// Nobody has a use for them, and they break lines, logs and other databases.
bool HoldsControls(const Json& value) {
    // Taken as unsigned, since bytes of letters beyond ASCII would be negative where char is
    // signed, and count as below 32.
    if (const auto* text = std::get_if<std::string>(&value.value))
        return std::ranges::any_of(*text, [](unsigned char c) { return c < 32 || c == 127; });
    if (const auto* object = std::get_if<Json::Object>(&value.value))
        return std::ranges::any_of(*object, [](const auto& field) {
            return HoldsControls(field.first) || HoldsControls(field.second);
        });
    return std::ranges::any_of(value.Items(), HoldsControls);
}

template <class T>
DbAnswer<T> Failed(DbFail fail, std::string why) {
    return {{}, fail, std::move(why)};
}

}   // namespace

Access::Access(SharedWorld& world, const Asker& asker, std::vector<std::string> path,
               const DbQuery* query, Json before, Json after)
    : asker(asker),
      path(std::move(path)),
      query(query),
      before(std::move(before)),
      after(std::move(after)),
      world_(world),
      proof_(SharedWorld::Hash(asker.token)) {}

bool Access::Is(const std::string& player) const {
    return !world_.Read(SharedWorld::ProofsOf(asker.root, player), proof_).IsNull();
}

// Each line of a chat is read by fifty members: whom a game was last time is noted, so that it
// needn't be looked for among them.
bool Access::IsOneOf(const std::vector<std::string>& players) const {
    const std::string notes = asker.root + "/@games";
    // The note only says where to look first: Is checks it again, and a note that isn't among the
    // players leads to the full search. Whoever is found there replaces it. If that can't be
    // written, the result is false.
    const auto noted = std::ranges::find(players, world_.Read(notes, proof_).Get(std::string()));
    if (noted != players.end() && Is(*noted)) return true;
    const auto found =
        std::ranges::find_if(players, [this](const std::string& player) { return Is(player); });
    return found != players.end() && world_.Write(notes, proof_, *found);
}

Access::Claim Access::Claims(const std::string& player) const {
    return world_.Claims(asker, player);
}

bool Access::Note(const std::string& player, const Json& since) const {
    return world_.Write(SharedWorld::ProofsOf(asker.root, player), proof_, since);
}

bool Access::Counts(const std::string& what, size_t most, Share ofNetwork,
                    const std::string& whom) const {
    // The network's count is touched only once the game's own count has let it through.
    const DayCounts counts(world_, asker, Clock::UtcNow().UnixSeconds());
    return counts.Add(what, proof_, {most}) && counts.AddOfNetwork(what, ofNetwork, whom);
}

// No rule is asked here, so a rule may decide by nodes that the asker can't read. A bad path gives
// null.
Json Access::Read(const DbPath& path) const {
    const Place place = PlaceOf(asker.root, path.Text());
    return path.Valid() ? world_.Read(place.folder, place.key) : Json();
}

std::vector<Json> Access::ReadSome(const DbPath& folder,
                                   const std::vector<std::string>& keys) const {
    std::vector<Json> found;
    for (const std::string& text : world_.Store().ReadSome(asker.root + '/' + folder.Text(), keys))
        found.push_back(Json::Parse(text).value_or(Json()));
    return found;
}

bool Access::Write(const DbPath& path, const Json& value) const {
    const Place place = PlaceOf(asker.root, path.Text());
    return path.Valid() && world_.Write(place.folder, place.key, value);
}

DbAnswer<Json> SharedWorld::Get(const Asker& asker, const DbPath& path) {
    auto [text, fail, message] = GetText(asker, path);
    return {text.empty() ? Json() : Json::Parse(text).value_or(Json()), fail, std::move(message)};
}

DbAnswer<std::vector<platform::DbChild>> SharedWorld::List(const Asker& asker, const DbPath& path,
                                                           const DbQuery& query) {
    auto [rows, fail, message] = ListTexts(asker, path, query);
    std::vector<platform::DbChild> children;
    for (const WorldStore::Row& row : rows)
        children.push_back({row.key, Json::Parse(row.value).value_or(Json())});
    return {std::move(children), fail, std::move(message)};
}

DbAnswer<std::string> SharedWorld::GetText(const Asker& asker, const DbPath& path) {
    const auto parts = Split(path.Text());
    const Node* node = path.Valid() ? FindNode(path.Text()) : nullptr;
    if (!node) return Failed<std::string>(DbFail::BadPath, "no such node: " + parts[0]);
    const bool mayRead = node->mayRead({*this, asker, parts, nullptr, {}, {}});
    const Place place = PlaceOf(asker.root, path.Text());
    std::string text = mayRead ? store_->Read(place.folder, place.key) : "";
    // The rule reads the store too, so a failed store can make mayRead false. Checked in the other
    // order, an outage would come out as Denied.
    if (store_->HasFailed()) return Failed<std::string>(DbFail::Io, "the world can't be read");
    if (!mayRead) return Failed<std::string>(DbFail::Denied, parts[0] + " may not be read");
    return {std::move(text)};
}

DbAnswer<std::vector<WorldStore::Row>> SharedWorld::ListTexts(const Asker& asker,
                                                              const DbPath& path,
                                                              const DbQuery& query) {
    using Rows = std::vector<WorldStore::Row>;
    const auto parts = Split(path.Text());
    const Node* node = path.Valid() ? FindNode(path.Text() + "/*") : nullptr;
    if (!node) return Failed<Rows>(DbFail::BadPath, "no such node: " + parts[0]);
    const bool isFindable = node->CanFind(query) &&
                            !(query.where && HoldsControls(query.where->equals)) &&
                            !(query.contains && HoldsControls(query.contains->text));
    if (!isFindable) return Failed<Rows>(DbFail::Denied, parts[0] + " has no index for that");
    // For each letter of it the database would look through its index.
    if (query.contains && query.contains->text.size() > kLongestSearch) return {};
    const bool mayRead = node->mayRead({*this, asker, parts, &query, {}, {}});
    const auto blocked = node->isOfPlayers ? Blocked(asker.root) : std::vector<std::string>();
    auto rows =
        mayRead ? store_->List(asker.root + '/' + path.Text(), query, blocked) : std::nullopt;
    if (store_->HasFailed() || (mayRead && !rows))
        return Failed<Rows>(DbFail::Io, "the world can't be read");
    if (!mayRead) return Failed<Rows>(DbFail::Denied, parts[0] + " may not be read");
    return {std::move(*rows)};
}

// With expected this is a compare-and-set: on a mismatch nothing is written, and the answer
// carries what stands there, from which the caller can try again. Without it the old value doesn't
// matter to the decision.
DbAnswer<Json> SharedWorld::Put(const Asker& asker, const DbPath& path, Json value,
                                const Json* expected) {
    return Change(asker, path, [&](const Json& before, DbAnswer<Json>& answer) {
        if (!expected || before == *expected) return std::optional(value);
        answer = {before, DbFail::Changed, "somebody else was first"};
        return std::optional<Json>();
    });
}

DbAnswer<Json> SharedWorld::Add(const Asker& asker, const DbPath& path, int64_t more) {
    return Change(asker, path, [more](const Json& before, DbAnswer<Json>& answer) {
        int64_t sum = 0;
        // Nothing there counts as 0, so adding 5 stores 5. A text, or a sum beyond 64 bits, leaves
        // the record as it was.
        if ((before.IsNull() || before.Read(sum)) && !__builtin_add_overflow(sum, more, &sum))
            return std::optional<Json>(sum);
        answer = Failed<Json>(DbFail::Denied, "no number to add to");
        return std::optional<Json>();
    });
}

DbAnswer<Json> SharedWorld::Change(const Asker& asker, const DbPath& path, const Decide& decide) {
    const auto parts = Split(path.Text());
    const Node* node = path.Valid() ? FindNode(path.Text()) : nullptr;
    if (!node) return Failed<Json>(DbFail::BadPath, "no such node: " + parts[0]);
    const Place place = PlaceOf(asker.root, path.Text());
    DbAnswer<Json> answer;
    size_t grown = 0;
    const bool isStored = store_->Atomically([&] {
        // Stands for the ways out that set no answer of their own, such as a failed Write.
        answer = Failed<Json>(DbFail::Io, "the world can't be written");
        // Who looks through a folder has it alone. After the first record two would wait for each
        // other.
        std::optional<std::vector<WorldStore::Row>> newest;
        if (node->enter) newest = store_->List(place.folder, {.last = kNewest});
        const Json before = Read(place.folder, place.key);
        auto value = decide(before, answer);
        if (!value) return false;
        const bool isNew = before.IsNull() && !value->IsNull();
        if (isNew && !asker.mayGrow) {
            // Only the message changes: fail stays Io, so the caller doesn't take it for Denied.
            answer.message = "too much that is new";   // No refusal: later it may be taken.
            return false;
        }
        std::string why;
        const size_t size = value->Text().size();
        // Size and control characters come before the node's rule, which may count or note things
        // through Access and needn't do so for a value that is refused anyway.
        if (size > node->mostBytes) {
            why = "too long";
        } else if (HoldsControls(*value)) {
            why = "control characters";
        } else {
            why = node->refuses({*this, asker, parts, nullptr, before, *value});
        }
        if (!why.empty()) {
            // The text chooses the kind of failure: kTaken and kEarly have their own, and other
            // reasons are Denied.
            answer = Failed<Json>(why == kTaken   ? DbFail::Taken
                                  : why == kEarly ? DbFail::Early
                                                  : DbFail::Denied,
                                  why);
            return false;
        }
        // The value has passed the rules but isn't written here, and grown stays 0.
        if (node->isOnlyTold) {
            answer = {*value};
            return true;
        }
        // A new record in such a folder gets its key from enter, which sees the value and up to 50
        // of the newest rows. A change to an existing record keeps the key that was asked for.
        const std::string key = newest && isNew ? node->enter(*value, *newest) : place.key;
        if (!Write(place.folder, key, *value)) return false;
        answer = {*value};
        // A new record of 120 bytes counts as 320; changing or removing one counts as 0. It is
        // added up only after the whole is stored.
        grown = isNew ? size + kOfRecord : 0;
        return true;
    });
    if (isStored) Grow(grown);
    // The steps above may have set a good answer and the storing still have failed. A refusal
    // keeps its own answer unless the store itself failed.
    if (store_->HasFailed() || (!isStored && answer.Ok()))
        answer = Failed<Json>(DbFail::Io, "the world can't be written");
    return answer;
}

bool SharedWorld::MayHear(const Asker& asker, const DbPath& path) {
    const auto parts = Split(path.Text());
    if (!path.Valid()) return false;
    const auto mayHear = [&](const Node* node) {
        return node && node->isHeard && node->mayRead({*this, asker, parts, nullptr, {}, {}});
    };
    // A path can be heard for its own value or for its children, and either node may allow it.
    return mayHear(FindNode(path.Text())) || mayHear(FindNode(path.Text() + "/*"));
}

std::set<std::string_view> SharedWorld::Indexes() {
    std::set<std::string_view> fields;
    for (const Node& node : kNodes)
        fields.insert(node.indexes.begin(), node.indexes.end());
    return fields;
}

// SHA-256 as 64 hexadecimal digits, the high half of each byte first: 167 becomes "a7". Stored
// proofs have it as their key, so another form would cut games off from their players.
std::string SharedWorld::Hash(std::string_view token) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    EVP_Digest(token.data(), token.size(), digest, &size, EVP_sha256(), nullptr);
    std::string text;
    for (unsigned int i = 0; i < size; ++i)
        for (int digit : {digest[i] >> 4, digest[i] & 15})
            text += "0123456789abcdef"[digit];
    return text;
}

Json SharedWorld::Read(const std::string& folder, const std::string& key) {
    const std::string text = store_->Read(folder, key);
    return text.empty() ? Json() : Json::Parse(text).value_or(Json());
}

Access::Claim SharedWorld::Claims(const Asker& asker, const std::string& player) {
    const std::string proofs = ProofsOf(asker.root, player), proof = Hash(asker.token);
    // An empty text in the claim means yes. A game that already has the player passes before any
    // limit is looked at.
    if (Json since = Read(proofs, proof); !since.IsNull()) return {"", std::move(since)};
    const auto others = store_->List(proofs, {.first = 1});
    // A list that can't be read counts as taken too, so that no player is given away while the
    // store fails.
    if (!others || !others->empty()) return {std::string(kTaken), {}};
    // Who makes up one player after another would else have all of the lists.
    if (player.size() > kLongestId) return {"the id's length", {}};
    const std::string own = asker.root + "/@own";
    const int players = Read(own, proof).Get(0);
    const int64_t now = Clock::UtcNow().UnixSeconds();
    // With 4 players so far, the fifth may pass and 5 is stored; the next attempt stops here. This
    // test comes first, so a game at its limit takes nothing from the network's share.
    if (players >= kPlayersOfGame ||
        !DayCounts(*this, asker, now).AddOfNetwork("players", Shares::kPlayers))
        return {"too many new players", {}};
    Json since = Beginning{.at = now};
    if (!Write(own, proof, players + 1) || !Write(proofs, proof, since)) return {"not stored", {}};
    return {"", std::move(since)};
}

std::vector<std::string> SharedWorld::Blocked(const std::string& root) {
    const DateTime now = Clock::UtcNow();
    // Read anew for another root, after 10 seconds, or when the clock was set back: a list kept
    // until 110 would, at 50, otherwise stay for 60 seconds more.
    if (blocked_.root != root || now >= blocked_.until ||
        blocked_.until.SecondsSince(now) > kBlockedKept) {
        const Json lists = Read(root, "remote_device_crash");
        blocked_ = {root, now.AddSeconds(kBlockedKept),
                    lists["userBlockAll"].Get(std::vector<std::string>())};
    }
    return blocked_.players;
}

// Null is stored as an empty text, which Read turns into null again, so putting null removes the
// value.
bool SharedWorld::Write(const std::string& folder, const std::string& key, const Json& value) {
    return store_->Write(folder, key, value.IsNull() ? "" : value.Text());
}
