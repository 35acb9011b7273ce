/*
 * Changes a record that others may write too: Transact reads it, Try works out the new value and
 * replaces the old only while that still stands, else starts over from what it met.
 */
#include "game/online/world/world_db.h"

using platform::DbAnswer;
using platform::DbDone;
using platform::DbFail;
using platform::DbPath;

namespace {

constexpr int kMostTries = 200;   // Of one change while others write, too.

}   // namespace

void WorldDb::Transact(const DbPath& path, Change change, DbDone<Json> done) {
    Get(path, lifetime_.IfAlive([this, path, change = std::move(change),
                                 done = std::move(done)](const DbAnswer<Json>& now) {
        now.Ok() ? Try(path, change, done, now.value, kMostTries) : done(now);
    }));
}

void WorldDb::Try(const DbPath& path, const Change& change, const DbDone<Json>& done,
                  const Json& before, int tries) {
    auto after = change(before);
    if (!after) return done({before});
    Replace(path, before, std::move(*after),
            lifetime_.IfAlive([=, this](const DbAnswer<Json>& answer) {
                // With 200 tries left at first, `change` may run 201 times, so it should do
                // nothing but compute.
                if (answer.fail != DbFail::Changed || tries == 0) return done(answer);
                Try(path, change, done, answer.value, tries - 1);
            }));
}
