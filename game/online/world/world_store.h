#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "platform/hosted_db.h"

// Where the shared world keeps its records: JSON texts in folders, by key. One thread at a time;
// other stores may have the same records open.
class WorldStore {
public:
    struct Row {
        std::string key;
        std::string value;
    };

    virtual ~WorldStore() = default;

    // False when its file didn't open, as another program may hold it for a moment, or turned out
    // to be damaged. Opened again, it may go on.
    virtual bool IsUsable() const { return true; }
    virtual std::string Read(const std::string& folder, const std::string& key) = 0;   // "": none.
    // Those of the records that are there. Also within a step they may change before it ends.
    virtual std::vector<std::string> ReadSome(const std::string& folder,
                                              const std::vector<std::string>& keys) = 0;
    // Ascending. The fields have been checked. None when the store fails.
    virtual std::optional<std::vector<Row>> List(const std::string& folder,
                                                 const platform::DbQuery& query,
                                                 const std::vector<std::string>& without = {}) = 0;
    // "" removes the record and all that stands below it.
    virtual bool Write(const std::string& folder, const std::string& key,
                       const std::string& value) = 0;
    // All that `step` writes, or nothing when it or the store says no. What it reads doesn't change
    // before it ends. It may run again, when others were in its way.
    virtual bool Atomically(const std::function<bool()>& step) = 0;
    // Whether it has failed since this was last asked: then what is there may have read as nothing.
    bool HasFailed() { return std::exchange(hasFailed_, false); }
    // Another one after each change, whoever made it. Where news come by themselves it stays.
    virtual int64_t Version() { return 0; }

protected:
    bool hasFailed_ = false;
};

// A file that several games of one machine may open; ":memory:" is nobody else's.
std::unique_ptr<WorldStore> OpenSqliteStore(const std::filesystem::path& file,
                                            const std::set<std::string_view>& indexes);
