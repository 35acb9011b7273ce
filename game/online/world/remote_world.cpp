/*
 * Turns what a game asks of its database and its saved games into questions for the server. A
 * request fills a Call or a SaveCall, ServerLine queues it and sends what waits when a frame ends,
 * and Reading makes the returned Json the type that the caller wants before done gets it.
 * Subscriptions go to ServerNews instead. Whatever one RemoteWorld connects shares its line, so
 * also one queue and one view of whether the server can be reached.
 */
#include "game/online/world/remote_world.h"

#include "engine/core/worker.h"
#include "game/locale/language_control.h"
#include "game/online/world/server_answer.h"
#include "game/online/world/world_db.h"

using platform::CodeAnswer;
using platform::DbAnswer;
using platform::DbChild;
using platform::DbDone;
using platform::DbFail;
using platform::DbPath;
using platform::DbQuery;
using world_protocol::Call;
using world_protocol::SaveCall;

namespace {

// T picks the ReadValue that unpacks the answer. Failures reach done as well, so it has to look at
// Ok() before it uses the value.
template <class T>
ServerLine::Done Reading(DbDone<T> done) {
    return [done = std::move(done)](const DbAnswer<Json>& answer) {
        done(server_answer::Read<T>(answer));
    };
}

class RemoteDb : public WorldDb {
public:
    RemoteDb(std::shared_ptr<ServerLine> line, std::shared_ptr<ServerNews> news)
        : line_(std::move(line)), news_(std::move(news)) {}

    bool IsOnline() const override { return line_->IsOnline(); }
    void LookAgain() override { line_->LookAgain(); }
    DateTime UtcNow() const override { return line_->UtcNow(); }

    void Get(const DbPath& path, DbDone<Json> done) override {
        Ask("get", path, {}, std::move(done));
    }
    void List(const DbPath& path, const DbQuery& query,
              DbDone<std::vector<DbChild>> done) override {
        Ask("list", path, {.query = query}, std::move(done));
    }
    void Put(const DbPath& path, Json value, DbDone<Json> done) override {
        Ask("put", path, {.value = std::move(value)}, std::move(done));
    }
    void Add(const DbPath& path, int64_t more, DbDone<Json> done) override {
        // Read as int64_t first, so that an answer without a whole number becomes a failure. A
        // failed one gives an empty Json, since a 0 would look like a sum.
        Ask<int64_t>("add", path, {.value = more}, [done](const DbAnswer<int64_t>& sum) {
            done({sum.Ok() ? Json(sum.value) : Json(), sum.fail, sum.message});
        });
    }

    Subscription OnChild(const DbPath& path, std::function<void(DbChild)> handler) override {
        return news_->OnChild(path, std::move(handler));
    }
    Subscription OnValue(const DbPath& path, std::function<void(Json)> handler) override {
        return news_->OnValue(path, std::move(handler));
    }

private:
    // ServerLine sends a request that holds a replace or an add as isOnce, and with it all other
    // calls bundled into the same request.
    void Replace(const DbPath& path, const Json& expected, Json value, DbDone<Json> done) override {
        Ask("replace", path, {.value = std::move(value), .expected = expected}, std::move(done));
    }

    template <class T>
    void Ask(const char* what, const DbPath& path, Call call, DbDone<T> done) {
        if (!path.Valid())   // As a text it may lead elsewhere.
            return Worker::Post([done] { done({{}, DbFail::BadPath, "no such node"}); });
        // The root isn't set here: ServerLine writes it once for the whole bundle of calls.
        call.ask = what;
        call.path = path.Text();
        line_->Ask(call, Reading(std::move(done)));
    }

    const std::shared_ptr<ServerLine> line_;
    const std::shared_ptr<ServerNews> news_;
};

// Unlike the calls of RemoteDb, these are never bundled: each is a request of its own with a
// longer timeout, and what else waits on the line goes out after its answer.
class RemoteSaves : public platform::SavedGames {
public:
    explicit RemoteSaves(std::shared_ptr<ServerLine> line) : line_(std::move(line)) {}

    void Exists(const std::string& mail, DbDone<bool> done) override {
        Ask({.ask = "exists", .mail = mail}, std::move(done));
    }
    void SendCode(const std::string& mail, DbDone<std::string> done) override {
        const int language = LanguageControl::instance.idLanguage;
        Ask({.ask = "send",
             .mail = mail,
             .language = std::string(LanguageControl::GetCode(language))},
            std::move(done));
    }
    void Redeem(const std::string& mail, const std::string& code,
                DbDone<CodeAnswer> done) override {
        Ask({.ask = "redeem", .mail = mail, .code = code}, std::move(done));
    }
    void Read(const std::string& mail, DbDone<Json> done) override {
        Ask({.ask = "read", .mail = mail}, std::move(done));
    }
    void TakeOver(const std::string& mail, DbDone<Json> done) override {
        Ask({.ask = "take", .mail = mail}, std::move(done));
    }
    void Write(const std::string& mail, Json save, DbDone<bool> done) override {
        Ask({.ask = "write", .mail = mail, .save = std::move(save)}, std::move(done));
    }
    void Leave(const std::string& mail) override {
        // T is named because it can't be deduced from a lambda. Nobody learns whether the leaving
        // worked.
        Ask<Json>({.ask = "leave", .mail = mail}, [](const auto&) {});
    }

private:
    template <class T>
    void Ask(SaveCall call, DbDone<T> done) {
        // A save call travels alone, without the bundle that would name the root, so it carries
        // the root itself.
        call.root = line_->Root();
        line_->Ask(call, Reading(std::move(done)));
    }

    const std::shared_ptr<ServerLine> line_;
};

}   // namespace

// news_ is built from line_, so the header has to declare line_ first.
RemoteWorld::RemoteWorld(std::string address, std::string root, std::string token)
    : line_(std::make_shared<ServerLine>(std::move(address), std::move(root), std::move(token))),
      news_(std::make_shared<ServerNews>(line_)) {}

// The connection holds its own shares of both, so it may outlive this RemoteWorld.
std::unique_ptr<platform::HostedDb> RemoteWorld::Connect() const {
    return std::make_unique<RemoteDb>(line_, news_);
}
std::unique_ptr<platform::SavedGames> RemoteWorld::ConnectSaves() const {
    return std::make_unique<RemoteSaves>(line_);
}
