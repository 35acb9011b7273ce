#pragma once

#include "engine/core/lifetime.h"
#include "platform/hosted_db.h"

// What both ways into the shared world have in common.
class WorldDb : public platform::HostedDb {
public:
    void Transact(const platform::DbPath& path, Change change,
                  platform::DbDone<Json> done) override;

protected:
    // Only while `expected` still stands there; else it fails with `Changed` and tells what does.
    virtual void Replace(const platform::DbPath& path, const Json& expected, Json value,
                         platform::DbDone<Json> done) = 0;

private:
    void Try(const platform::DbPath& path, const Change& change, const platform::DbDone<Json>& done,
             const Json& before, int tries);

    const Lifetime lifetime_;
};
