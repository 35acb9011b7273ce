/*
 * Keeps JSON records in one SQLite table, by folder and key, and searches them by fields inside
 * the JSON. OpenSqliteStore makes the store: the file gets its rights, is checked and if need be
 * mended, and only then come the table, the indexes and the statements. Reads, lists and writes
 * share one connection, so what a step does through the store belongs to the transaction that
 * Atomically has begun. Failures are remembered in flags, which the caller asks for afterwards.
 */
#include "game/online/world/world_store.h"

#include <fstream>

#include "engine/core/letters.h"
#include "engine/core/log.h"
#include "engine/store/database.h"

namespace {

constexpr Log kLog{"World"};
constexpr std::string_view kTable =
    "CREATE TABLE IF NOT EXISTS records (folder TEXT, key TEXT, value TEXT, "
    "PRIMARY KEY (folder, key)) WITHOUT ROWID";

// Indexes and queries both take the expression from here, as SQLite uses such an index only for
// the same expression. The name goes into the SQL as it is, so it has to be checked before.
std::string Field(std::string_view name) {
    return Join("json_extract(value, '$.", name, "')");
}

// For its user's eyes only, before anything stands in it: what SQLite puts beside the file gets the
// same rights.
const std::filesystem::path& Guarded(const std::filesystem::path& file) {
    std::error_code error;
    const bool isInTheWay =
        std::filesystem::exists(file, error) && !std::filesystem::is_regular_file(file, error);
    if (file == ":memory:" || isInTheWay) return file;
    std::filesystem::create_directories(file.parent_path(), error);
    // Opened for appending, a missing file is created and an existing one keeps what it holds.
    std::ofstream(file, std::ios::app).close();
    using std::filesystem::perms;
    for (const char* ending : {"", "-wal", "-shm"})
        std::filesystem::permissions(file.string() + ending, perms::owner_read | perms::owner_write,
                                     error);
    return file;
}

// Keeps what can still be read, from either end up to the damage. Put aside whole, the file would
// take every team and saved game along. False when a read ends by anything but damage: what lies
// behind it may be sound.
bool Mend(Database& world) {
    Database saved = Database::Open(":memory:");
    saved.Run(kTable);
    Statement keep = saved.Prepare("INSERT OR IGNORE INTO records VALUES (?, ?, ?)");
    // The second way starts at the other end and meets the damage from behind; rows that the first
    // has kept are ignored. With damage at M, the first keeps A to L and the second Z down to N.
    for (const char* way : {"", " DESC"}) {
        Statement row = world.Prepare(
            Join("SELECT folder, key, value FROM records ORDER BY folder", way, ", key", way));
        for (row.Start(); row.Next();)
            if (!keep.Run(row.Text(0), row.Text(1), row.Text(2))) return false;
        // A way that came to its end has met every row, so the other isn't needed.
        if (row.Ok()) break;
    }
    if (world.Check() != Database::Damaged) return false;
    const bool isMended = saved.CopyTo(world);
    kLog.Error("the shared world was damaged, and is ", isMended ? "mended" : "still so");
    return true;
}

// None when the disk doesn't answer: opened later, the world may be as it was.
Database OpenWorld(const std::filesystem::path& file) {
    Database world = Database::Open(Guarded(file));
    if (!world) return world;
    if (world.Check() == Database::Sound) return world;
    // Closed first: otherwise the old connection would still be open while the new one is made.
    world = {};
    world = Database::Open(file);   // Damage is believed once a newly opened file shows it again.
    const Database::State state = world.Check();
    const bool isUsable = state == Database::Sound || (state == Database::Damaged && Mend(world));
    return isUsable ? world : Database();
}

// Statements with a fixed text are prepared once and started again for each call; List prepares
// its own, whose text depends on the query.
class SqliteStore : public WorldStore {
public:
    SqliteStore(const std::filesystem::path& file, const std::set<std::string_view>& indexes)
        : db_(OpenWorld(file)) {
        // Before the statements, which can't be prepared without the table.
        db_.Run(kTable);
        // The columns stand in the order in which List narrows and sorts: folder, field, key. So
        // SQLite can walk the index instead of sorting.
        for (std::string_view name : indexes)
            db_.Run(Join("CREATE INDEX IF NOT EXISTS by_", name, " ON records (folder, ",
                         Field(name), ", key)"));
        read_ = db_.Prepare("SELECT value FROM records WHERE folder = ? AND key = ?");
        write_ = db_.Prepare("INSERT OR REPLACE INTO records VALUES (?, ?, ?)");
        remove_ = db_.Prepare("DELETE FROM records WHERE folder = ? AND key = ?");
        // "/" and "0" are neighbours: all between them begins with the folder's name.
        empty_ = db_.Prepare(
            "DELETE FROM records WHERE folder = ?1 OR "
            "(folder > ?1 || '/' AND folder < ?1 || '0')");
        version_ = db_.Prepare("PRAGMA data_version");
    }

    bool IsUsable() const override {
        return db_ && !isDamaged_ && !read_.Damaged() && !write_.Damaged() && !remove_.Damaged();
    }

    std::string Read(const std::string& folder, const std::string& key) override {
        std::string value;
        for (read_.Start(folder, key); read_.Next();)
            value = read_.Text(0);
        hasFailed_ |= !read_.Ok();   // Or a saved game that can't be read would count as none.
        return value;
    }

    std::vector<std::string> ReadSome(const std::string& folder,
                                      const std::vector<std::string>& keys) override {
        std::vector<std::string> found;
        for (const std::string& key : keys)
            if (std::string value = Read(folder, key); !value.empty())
                found.push_back(std::move(value));
        return found;
    }

    std::optional<std::vector<Row>> List(const std::string& folder, const platform::DbQuery& query,
                                         const std::vector<std::string>& without) override {
        std::string sql = "SELECT key, value FROM records WHERE folder = ?1";
        if (query.equals) sql += Join(" AND ", Field(query.orderBy), " = ", *query.equals);
        std::string text;
        // A text is bound as ?2, a whole number is written into the SQL. What reads as neither
        // gives no list at all.
        const bool isText = query.where && query.where->equals.Read(text);
        if (query.where) {
            int64_t number = 0;
            if (!isText && !query.where->equals.Read(number)) return std::nullopt;
            sql += Join(" AND ", Field(query.where->field), " = ", isText ? "?2" : Join(number));
        }
        const char* way = query.last ? " DESC" : "";
        sql += " ORDER BY ";
        if (!query.orderBy.empty()) sql += Field(query.orderBy) + way + ", ";
        sql += Join("key", way);
        const size_t most = static_cast<size_t>(std::max(query.first, query.last));
        // SQLite may only count when nothing is dropped afterwards: of the first 10 with 2 left
        // out, a limit of 10 would bring 8. Otherwise the loop below stops at `most`; 0 means no
        // limit.
        if (most && !query.contains && without.empty()) sql += Join(" LIMIT ", most);

        std::vector<Row> rows;
        Statement found = db_.Prepare(sql);
        const std::string part = query.contains ? Letters::Lower(query.contains->text) : "";
        isText ? found.Start(folder, text) : found.Start(folder);
        while ((!most || rows.size() < most) && found.Next()) {
            Row row{found.Text(0), found.Text(1)};
            if (std::ranges::find(without, row.key) != without.end()) continue;
            if (!query.contains || Holds(row.value, query.contains->field, part))
                rows.push_back(std::move(row));
        }
        isDamaged_ |= found.Damaged();
        if (!found.Ok()) return std::nullopt;
        // The last ones were read backwards: of 1 to 5 the last three come as 5, 4, 3 and leave as
        // 3, 4, 5.
        if (query.last) std::ranges::reverse(rows);
        return rows;
    }

    bool Write(const std::string& folder, const std::string& key,
               const std::string& value) override {
        ++changes_;
        if (!value.empty()) return write_.Run(folder, key, value);
        // Removing "17" from "users" also empties the folder "users/17" and those that begin with
        // "users/17/", but not "users/170".
        return remove_.Run(folder, key) && empty_.Run(folder + '/' + key);
    }

    bool Atomically(const std::function<bool()>& step) override {
        // Takes the right to write at once, so no other connection can change what the step reads
        // before the commit.
        if (!db_.Run("BEGIN IMMEDIATE")) return false;
        // A step that says no never gets to the commit, and a commit that fails is rolled back as
        // well.
        const bool isDone = step() && db_.Run("COMMIT");
        if (!isDone) db_.Run("ROLLBACK");
        return isDone;
    }

    int64_t Version() override {
        int64_t others = 0;
        for (version_.Start(); version_.Next();)
            others = version_.Int(0);
        // The others' count stands above the lower 32 bits, so the two don't mix: 2 from others
        // and 3 of its own give 8589934595.
        return (others << 32) + changes_;
    }

private:
    // `part` has to be in lower case already; List does that once for all rows. A record that
    // doesn't parse counts as an empty text.
    static bool Holds(const std::string& record, const std::string& field,
                      const std::string& part) {
        const auto value = Json::Parse(record);
        const auto text = value ? (*value)[field].Get(std::string()) : "";
        return Letters::Lower(text).find(part) != std::string::npos;
    }

    // Declared before the statements, so it is destroyed after them.
    Database db_;
    Statement read_, write_, remove_, empty_, version_;
    bool isDamaged_ = false;   // Met by a list.
    int64_t changes_ = 0;      // By this store: the version tells only those of others.
};

}   // namespace

std::unique_ptr<WorldStore> OpenSqliteStore(const std::filesystem::path& file,
                                            const std::set<std::string_view>& indexes) {
    return std::make_unique<SqliteStore>(file, indexes);
}
