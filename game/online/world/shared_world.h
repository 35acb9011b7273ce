#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/online/world/access.h"
#include "game/online/world/world_store.h"

struct Node;

// The tree that all players share. It lets nothing through that the rules in `kNodes` refuse,
// whoever asks. One thread at a time.
class SharedWorld {
public:
    using Asker = ::Asker;

    explicit SharedWorld(std::unique_ptr<WorldStore> store) : store_(std::move(store)) {}

    platform::DbAnswer<Json> Get(const Asker& asker, const platform::DbPath& path);
    platform::DbAnswer<std::vector<platform::DbChild>> List(const Asker& asker,
                                                            const platform::DbPath& path,
                                                            const platform::DbQuery& query);
    // The same as it is stored: most of a server's work would else be reading and writing texts.
    platform::DbAnswer<std::string> GetText(const Asker& asker, const platform::DbPath& path);
    platform::DbAnswer<std::vector<WorldStore::Row>> ListTexts(const Asker& asker,
                                                               const platform::DbPath& path,
                                                               const platform::DbQuery& query);
    // With `expected` only while that still stands there; else it fails with `Changed` and tells
    // what does.
    platform::DbAnswer<Json> Put(const Asker& asker, const platform::DbPath& path, Json value,
                                 const Json* expected = nullptr);
    platform::DbAnswer<Json> Add(const Asker& asker, const platform::DbPath& path, int64_t more);
    // Whether that game may wait for changes there.
    bool MayHear(const Asker& asker, const platform::DbPath& path);
    int64_t Version() { return store_->Version(); }

    static std::set<std::string_view> Indexes();   // Of all nodes.
    static std::string Hash(std::string_view token);

    // Without any rule: for access rules, codes, saves and seeds.
    Json Read(const std::string& folder, const std::string& key);
    bool Write(const std::string& folder, const std::string& key, const Json& value);
    WorldStore& Store() { return *store_; }

    // Which games have been this player.
    static std::string ProofsOf(const std::string& root, const std::string& player) {
        return root + "/@players/" + player;
    }
    // Whom nobody has been yet becomes this game's player.
    Access::Claim Claims(const Asker& asker, const std::string& player);
    // Bytes that have come to stay since this was last asked: new records, and what saves add.
    size_t Grown() { return std::exchange(grown_, 0); }
    void Grow(size_t bytes) { grown_ += bytes; }

private:
    // What shall stand there, by what does. None: it stays, and `answer` says why.
    using Decide =
        std::function<std::optional<Json>(const Json& before, platform::DbAnswer<Json>& answer)>;
    platform::DbAnswer<Json> Change(const Asker& asker, const platform::DbPath& path,
                                    const Decide& decide);

    std::vector<std::string> Blocked(const std::string& root);   // Players whom no list has.

    std::unique_ptr<WorldStore> store_;
    size_t grown_ = 0;
    struct {
        std::string root;
        DateTime until;
        std::vector<std::string> players;
    } blocked_;
};
