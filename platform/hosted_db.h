#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/clock.h"
#include "engine/store/json.h"

namespace platform {

enum class DbFail {   // Sent as numbers: a new one goes to the end.
    None,
    Offline,
    Timeout,
    Denied,
    Taken,   // Denied, because somebody else has that player's id.
    BadPath,
    Io,
    Changed,   // Others changed the value again and again.
    Early,     // Denied as yet: so much takes more time.
};

template <class T>
struct DbAnswer {
    T value{};
    DbFail fail = DbFail::None;
    std::string message;   // For the log.

    bool Ok() const { return fail == DbFail::None; }
};
template <class T>
using DbDone = std::function<void(const DbAnswer<T>&)>;

// Where a value stands in the tree: DbPath{"users", id}. A part that comes from outside cannot lead
// elsewhere: an empty one, "." and "..", a slash or a control character make the path invalid.
class DbPath {
public:
    DbPath(std::initializer_list<std::string_view> parts);
    static DbPath Of(std::string_view text);   // As `Text` wrote it.

    DbPath operator/(std::string_view part) const;
    const std::string& Text() const { return text_; }   // "users/17"
    bool Valid() const { return valid_; }

private:
    std::string text_;
    bool valid_ = true;
};

struct DbChild {
    std::string key;
    Json value;
    JSON_FIELDS(key, value)
};

struct DbQuery {
    std::string orderBy;             // A field of the children; "" orders by key.
    std::optional<int64_t> equals;   // Only children whose `orderBy` is this.
    int first = 0;   // At most that many from the front, or `last` from the end; 0: all.
    int last = 0;

    struct Where {
        std::string field;
        Json equals;   // A number or a text.
        JSON_FIELDS(field, equals)
    };
    std::optional<Where> where;
    struct Contains {
        std::string field;
        std::string text;   // Capitals don't count. Such a query asks for nothing else.
        JSON_FIELDS(field, text)
    };
    std::optional<Contains> contains;
    JSON_FIELDS(orderBy, equals, first, last, where, contains)
};

// A tree of JSON values that all players share. A null is the same as no value. Each request is
// answered once, in a later frame.
class HostedDb {
public:
    using Change = std::function<std::optional<Json>(const Json&)>;
    using Subscription = std::shared_ptr<void>;   // Ends when the last copy goes.

    virtual ~HostedDb() = default;

    virtual void Get(const DbPath& path, DbDone<Json> done) = 0;
    virtual void List(const DbPath& path, const DbQuery& query,
                      DbDone<std::vector<DbChild>> done) = 0;   // Ascending.
    virtual void Put(const DbPath& path, Json value, DbDone<Json> done) = 0;
    // Reads, changes and writes as one step, so that two players never undo each other's change.
    // `change` may run several times; none leaves the value as it is. Answers what stands there.
    virtual void Transact(const DbPath& path, Change change, DbDone<Json> done) = 0;
    // Adds to a number that many change at once. Answers the sum.
    virtual void Add(const DbPath& path, int64_t more, DbDone<Json> done) = 0;

    // Whether it answers now. Asks nobody: the last request tells.
    virtual bool IsOnline() const = 0;
    // Somebody waits for that: while it doesn't answer, it is asked now, and soon again.
    virtual void LookAgain() {}
    // The clock of all players, which the device's needn't agree with. As the last answer told it.
    virtual DateTime UtcNow() const { return Clock::UtcNow(); }

    // Each child that is added, changed or removed (null) from now on; one may be told twice.
    // Subscribe before you list, and you miss none.
    virtual Subscription OnChild(const DbPath& path, std::function<void(DbChild)> handler) = 0;
    // The value as it stands, then each change.
    virtual Subscription OnValue(const DbPath& path, std::function<void(Json)> handler) = 0;
};

HostedDb& LocalDb();   // As without a network: every request fails.

}   // namespace platform
