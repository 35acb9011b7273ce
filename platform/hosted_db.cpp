/*
 * Builds checked paths into the shared tree, and supplies the database used when there is none,
 * which refuses each request and never calls a subscriber.
 */
#include "platform/hosted_db.h"

#include "engine/core/worker.h"

namespace platform {

DbPath::DbPath(std::initializer_list<std::string_view> parts) {
    for (std::string_view part : parts)
        *this = *this / part;
}

DbPath DbPath::Of(std::string_view text) {
    // "a//b" and "a/" yield an empty part, which makes the path invalid.
    DbPath path{};
    for (auto part : std::views::split(text, '/'))
        path = path / std::string_view(part.begin(), part.end());
    return path;
}

DbPath DbPath::operator/(std::string_view part) const {
    DbPath path = *this;
    if (!path.text_.empty()) path.text_ += '/';
    path.text_ += part;
    // Validity is never regained: once one part is bad, all longer paths are too. The text still
    // grows, as in "users/..", so ask `Valid` before using it.
    const bool isStep = part.empty() || part == "." || part == "..";
    // Unsigned, because the bytes of letters such as "é" would be negative as signed chars and
    // pass for control characters.
    path.valid_ = valid_ && !isStep && std::ranges::none_of(part, [](unsigned char letter) {
                      return letter == '/' || letter < 32 || letter == 127;
                  });
    return path;
}

namespace {

template <class T>
void Refuse(DbDone<T> done) {
    // Posted, not called here, to keep the promise that answers come later.
    Worker::Post([done = std::move(done)] {
        done({{}, DbFail::Offline, "no database is set up"});
    });
}

class NoDb : public HostedDb {
public:
    void Get(const DbPath&, DbDone<Json> done) override { Refuse(std::move(done)); }
    void List(const DbPath&, const DbQuery&, DbDone<std::vector<DbChild>> done) override {
        Refuse(std::move(done));
    }
    void Put(const DbPath&, Json, DbDone<Json> done) override { Refuse(std::move(done)); }
    // The change is never run, as there is no value to give it.
    void Transact(const DbPath&, Change, DbDone<Json> done) override { Refuse(std::move(done)); }
    void Add(const DbPath&, int64_t, DbDone<Json> done) override { Refuse(std::move(done)); }
    bool IsOnline() const override { return false; }
    Subscription OnChild(const DbPath&, std::function<void(DbChild)>) override { return {}; }
    Subscription OnValue(const DbPath&, std::function<void(Json)>) override { return {}; }
};

}   // namespace

HostedDb& LocalDb() {
    static NoDb db;
    return db;
}

}   // namespace platform
