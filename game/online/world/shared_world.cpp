#include "game/online/world/shared_world.h"

#include <openssl/evp.h>

#include "game/online/world/nodes.h"

using platform::DbAnswer;
using platform::DbFail;
using platform::DbPath;
using platform::DbQuery;

namespace {

constexpr int kNewest = 50;   // Rows of a log among which a record that comes again is looked for.

std::vector<std::string> Split(std::string_view path) {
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

Place PlaceOf(const std::string& root, const std::string& path) {
    const size_t slash = path.rfind('/');
    if (slash == std::string::npos) return {root, path};
    return {root + '/' + path.substr(0, slash), path.substr(slash + 1)};
}

// Nobody has a use for them, and they break lines, logs and other databases.
bool HoldsControls(const Json& value) {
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

Access::Access(SharedWorld& world, std::string root, std::string proof,
               std::vector<std::string> path, const DbQuery* query, Json before, Json after)
    : path(std::move(path)),
      query(query),
      before(std::move(before)),
      after(std::move(after)),
      world_(world),
      root_(std::move(root)),
      proof_(std::move(proof)) {}

bool Access::Is(const std::string& player) const {
    return !world_.Read(SharedWorld::ProofsOf(root_, player), proof_).IsNull();
}

// Each line of a chat is read by fifty members: whom a game was last time is noted, so that it
// needn't be looked for among them.
bool Access::IsOneOf(const std::vector<std::string>& players) const {
    const std::string notes = root_ + "/@games";
    const auto noted = std::ranges::find(players, world_.Read(notes, proof_).Get(std::string()));
    if (noted != players.end() && Is(*noted)) return true;
    const auto found =
        std::ranges::find_if(players, [this](const std::string& player) { return Is(player); });
    return found != players.end() && world_.Write(notes, proof_, *found);
}

bool Access::Claims(const std::string& player) const {
    return world_.Claims(root_, player, proof_);
}

Json Access::Read(const DbPath& path) const {
    const Place place = PlaceOf(root_, path.Text());
    return path.Valid() ? world_.Read(place.folder, place.key) : Json();
}

DbAnswer<Json> SharedWorld::Get(const Asker& asker, const DbPath& path) {
    const auto parts = Split(path.Text());
    const Node* node = path.Valid() ? FindNode(path.Text()) : nullptr;
    if (!node) return Failed<Json>(DbFail::BadPath, "no such node: " + parts[0]);
    const Place place = PlaceOf(asker.root, path.Text());
    const Access access(*this, asker.root, Hash(asker.token), parts, nullptr,
                        Read(place.folder, place.key), {});
    const bool mayRead = node->mayRead(access);
    if (store_->HasFailed()) return Failed<Json>(DbFail::Io, "the world can't be read");
    if (!mayRead) return Failed<Json>(DbFail::Denied, parts[0] + " may not be read");
    return {access.before};
}

DbAnswer<std::vector<platform::DbChild>> SharedWorld::List(const Asker& asker, const DbPath& path,
                                                           const DbQuery& query) {
    using Children = std::vector<platform::DbChild>;
    const auto parts = Split(path.Text());
    const Node* node = path.Valid() ? FindNode(path.Text() + "/*") : nullptr;
    if (!node) return Failed<Children>(DbFail::BadPath, "no such node: " + parts[0]);
    if (!node->CanFind(query))
        return Failed<Children>(DbFail::Denied, parts[0] + " has no index for that");
    const Access access(*this, asker.root, Hash(asker.token), parts, &query, {}, {});
    const bool mayRead = node->mayRead(access);
    const auto rows = mayRead ? store_->List(asker.root + '/' + path.Text(), query) : std::nullopt;
    if (store_->HasFailed() || (mayRead && !rows))
        return Failed<Children>(DbFail::Io, "the world can't be read");
    if (!mayRead) return Failed<Children>(DbFail::Denied, parts[0] + " may not be read");
    DbAnswer<Children> answer;
    for (const WorldStore::Row& row : *rows)
        answer.value.push_back({row.key, Json::Parse(row.value).value_or(Json())});
    return answer;
}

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
    const bool isStored = store_->Atomically([&] {
        answer = Failed<Json>(DbFail::Io, "the world can't be written");
        // Who looks through a folder has it alone. After the first record two would wait for each
        // other.
        std::optional<std::vector<WorldStore::Row>> newest;
        if (node->enter) newest = store_->List(place.folder, {.last = kNewest});
        const Json before = Read(place.folder, place.key);
        auto value = decide(before, answer);
        if (!value) return false;
        std::string why;
        if (value->Text().size() > node->mostBytes) {
            why = "too long";
        } else if (HoldsControls(*value)) {
            why = "control characters";
        } else {
            why = node->refuses(
                {*this, asker.root, Hash(asker.token), parts, nullptr, before, *value});
        }
        if (!why.empty()) {
            answer = Failed<Json>(why == kTaken ? DbFail::Taken : DbFail::Denied, why);
            return false;
        }
        const bool isEntered = newest && before.IsNull() && !value->IsNull();
        const std::string key = isEntered ? node->enter(*value, *newest) : place.key;
        if (!Write(place.folder, key, *value)) return false;
        answer = {*value};
        return true;
    });
    if (store_->HasFailed() || (!isStored && answer.Ok()))
        answer = Failed<Json>(DbFail::Io, "the world can't be written");
    return answer;
}

bool SharedWorld::MayHear(const Asker& asker, const DbPath& path) {
    const auto parts = Split(path.Text());
    if (!path.Valid()) return false;
    const auto mayHear = [&](const Node* node) {
        return node && node->isHeard &&
               node->mayRead({*this, asker.root, Hash(asker.token), parts, nullptr, {}, {}});
    };
    return mayHear(FindNode(path.Text())) || mayHear(FindNode(path.Text() + "/*"));
}

std::set<std::string_view> SharedWorld::Indexes() {
    std::set<std::string_view> fields;
    for (const Node& node : kNodes)
        fields.insert(node.indexes.begin(), node.indexes.end());
    return fields;
}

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

bool SharedWorld::Claims(const std::string& root, const std::string& player,
                         const std::string& proof) {
    const std::string proofs = ProofsOf(root, player);
    if (!Read(proofs, proof).IsNull()) return true;
    const auto others = store_->List(proofs, {.first = 1});
    return others && others->empty() && Write(proofs, proof, 1);
}

bool SharedWorld::Write(const std::string& folder, const std::string& key, const Json& value) {
    return store_->Write(folder, key, value.IsNull() ? "" : value.Text());
}
