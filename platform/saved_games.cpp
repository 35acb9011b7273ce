/*
 * Turns down each request for a saved game as if there were no network, so callers take the same
 * path as when they are offline.
 */
#include "platform/saved_games.h"

#include "engine/core/worker.h"

namespace platform {

namespace {

// Answers with an empty value of the type asked for, next to the failure. It is posted, so that
// done doesn't run inside the request.
template <class T>
void Refuse(DbDone<T> done) {
    Worker::Post([done = std::move(done)] {
        done({{}, DbFail::Offline, "nobody keeps saved games"});
    });
}

class NoSavedGames : public SavedGames {
public:
    void Exists(const std::string&, DbDone<bool> done) override { Refuse(std::move(done)); }
    void SendCode(const std::string&, DbDone<std::string> done) override {
        Refuse(std::move(done));
    }
    void Redeem(const std::string&, const std::string&, DbDone<CodeAnswer> done) override {
        Refuse(std::move(done));
    }
    void Read(const std::string&, DbDone<Json> done) override { Refuse(std::move(done)); }
    void TakeOver(const std::string&, DbDone<Json> done) override { Refuse(std::move(done)); }
    void Write(const std::string&, Json, DbDone<bool> done) override { Refuse(std::move(done)); }
    // No access was ever given, and the caller expects no answer, so nothing is left to do.
    void Leave(const std::string&) override {}
};

}   // namespace

SavedGames& LocalSavedGames() {
    static NoSavedGames games;
    return games;
}

}   // namespace platform
