#include "engine/store/store_files.h"

#include <unistd.h>

#include <thread>

#include "engine/store/files.h"
#include "engine/store/own_file.h"
#include "engine/store/pref_cipher.h"

namespace {

namespace fs = std::filesystem;

constexpr Log kLog{"Store"};

// What could be saved when neither file was whole; about to take the first one's place.
constexpr std::string_view kSaved = ".saved";
constexpr std::string_view kCopy = ".copy";
constexpr std::string_view kDraft = ".0-0.tmp";   // Of any.
constexpr double kBetweenTries = 0.1;             // Seconds.

const OwnFile kFile{"player.db"}, kCopyFile{"player.db.copy"}, kSavedFile{"player.db.saved"};

// The row that counts the commits. It tells which file has the newest.
constexpr std::string_view kCommits = "#commits";
// One over all rows: a part of the file may be older than the rest, though each row is sound.
constexpr std::string_view kTotal = "#total";

fs::path Beside(fs::path file, std::string_view ending) {
    return file += ending;
}

// Small pages, as most frames change a few short rows. Locked, a file can also be read when the
// device is full. Who may wait does so for both files together.
Database OpenTable(const fs::path& file) {
    Database database = Database::Open(
        file, "PRAGMA busy_timeout=0; PRAGMA page_size=512; PRAGMA locking_mode=EXCLUSIVE;");
    const bool ok = database && database.Run(
                                    "CREATE TABLE IF NOT EXISTS prefs "
                                    "(key TEXT PRIMARY KEY, value, sum INTEGER) WITHOUT ROWID");
    return ok ? database : Database();
}

// Of a file that doesn't open just now, with what its log holds. The copy is gone with the program.
Database OpenCopy(const fs::path& file) {
    std::error_code error;
    for (const fs::path& folder : {file.parent_path(), fs::temp_directory_path(error)}) {
        if (folder.empty()) continue;   // The system names none for such files.
        const fs::path copy = folder / Join(file.filename().string(), ".0-", getpid(), ".tmp");
        const auto take = [&](std::string_view part) {
            fs::copy_file(Beside(file, part), Beside(copy, part), error);
            if (error) return false;
            fs::permissions(Beside(copy, part), fs::perms::owner_read | fs::perms::owner_write,
                            error);
            return !error;
        };
        const bool isCopied = take("") && (!Files::Exists(Beside(file, "-wal")) || take("-wal"));
        const Database database = isCopied ? OpenTable(copy) : Database();
        for (const char* part : {"", "-wal", "-shm"})
            fs::remove(Beside(copy, part), error);
        if (database) return database;
    }
    return {};
}

bool HasSums(Database& database) {
    Statement column =
        database.Prepare("SELECT 1 FROM pragma_table_info('prefs') WHERE name = 'sum'");
    column.Start();
    return column.Next();
}

int64_t SumOf(std::string_view key, std::string_view value) {   // FNV-1a.
    uint64_t sum = 0xCBF29CE484222325;
    for (std::string_view text : {key, std::string_view("\0", 1), value})
        for (char byte : text)
            sum = (sum ^ static_cast<uint8_t>(byte)) * 0x100000001B3;
    return static_cast<int64_t>(sum);
}

// What a row adds to the total.
constexpr int64_t kShare = 0xFFFFFFFF;

int64_t TotalOf(Database& database) {
    Statement row = database.Prepare(
        "SELECT ifnull((SELECT value FROM prefs WHERE key = '#total'), "
        "(SELECT sum(sum & 0xFFFFFFFF) FROM prefs WHERE key <> '#commits'))");
    int64_t total = 0;
    for (row.Start(); row.Next();)
        total = row.Int(0);
    return total;
}

// What a file holds.
struct Rows {
    StoreEntries sound;   // Older versions kept removed keys, too.
    StoreEntries damaged;
    int64_t commits = 0;
    int64_t total = 0;
    std::optional<int64_t> storedTotal;   // Older versions have none.
    bool areWhole = true;
    bool isTableSound = true;
};

void ReadRow(const Statement& row, Rows& rows) {
    const std::string key = row.Text(0), text = row.Text(1);
    const bool hasSum = !row.IsNull(2);   // Else other hands have written it.
    const bool isSound = !hasSum || row.Int(2) == SumOf(key, text);
    rows.areWhole &= hasSum && isSound;
    if (key == kCommits) {
        if (isSound) rows.commits = row.Int(1);
        return;
    }
    if (key == kTotal) {
        rows.storedTotal = row.Int(1);
        return;
    }
    rows.total += row.Int(2) & kShare;
    (isSound ? rows.sound : rows.damaged)[key] = {row.IsNull(1)  ? StoreEntry::Deleted
                                                  : row.IsInt(1) ? StoreEntry::PlainNumber
                                                                 : StoreEntry::Sealed,
                                                  text};
}

Rows ReadRows(Database& database) {
    Rows rows;
    rows.isTableSound = HasSums(database);   // The oldest have none.
    const std::string_view sum = rows.isTableSound ? "sum" : "NULL";
    // What lies before a damaged part of the file, and what lies behind it.
    for (const char* order : {"ASC", "DESC"}) {
        Statement row =
            database.Prepare(Join("SELECT key, value, ", sum, " FROM prefs ORDER BY key ", order));
        for (row.Start(); row.Next();)
            ReadRow(row, rows);
        if (row.Ok()) break;
        rows.isTableSound = false;
    }
    rows.isTableSound &= database.IsSound();   // Rows may be missing silently.
    rows.areWhole &= rows.isTableSound && rows.commits > 0 &&
                     rows.storedTotal.value_or(rows.total) == rows.total;
    return rows;
}

bool Commit(Database& database, const StoreEntries& entries, bool forgetsOlder, int64_t commits) {
    if (!database.Run("BEGIN IMMEDIATE")) return false;
    bool ok = !forgetsOlder || database.Run("DELETE FROM prefs");
    Statement put = database.Prepare("REPLACE INTO prefs (key, value, sum) VALUES (?, ?, ?)");
    Statement remove = database.Prepare("DELETE FROM prefs WHERE key = ?");
    Statement old = database.Prepare("SELECT sum FROM prefs WHERE key = ?");
    int64_t total = TotalOf(database);
    for (const auto& [key, entry] : entries) {
        if (!ok) break;
        const int64_t sum = SumOf(key, entry.text);
        for (old.Start(key); old.Next();)
            total -= old.Int(0) & kShare;
        if (entry.form != StoreEntry::Deleted) total += sum & kShare;
        if (entry.form == StoreEntry::Deleted)
            ok = remove.Run(key);
        else if (entry.form == StoreEntry::PlainNumber)
            ok = put.Run(key, std::stoll(entry.text), sum);
        else
            ok = put.Run(key, entry.text, sum);
    }
    ok = ok && put.Run(kCommits, commits, SumOf(kCommits, Join(commits)));
    ok = ok && put.Run(kTotal, total, SumOf(kTotal, Join(total))) && database.Run("COMMIT");
    if (!ok) database.Run("ROLLBACK");
    return ok;
}

// Puts a finished file in another one's place. It has no log beside it.
bool Place(const fs::path& finished, const fs::path& file) {
    std::error_code error;
    for (const char* log : {"-wal", "-shm", "-journal"})
        fs::remove(Beside(file, log), error);
    fs::rename(finished, file, error);
    if (!error) return true;
    Database::PutAside(file);   // A folder stands there.
    fs::rename(finished, file, error);
    return !error;
}

// A kill at any moment leaves the damaged files or the saved one: the next start ends what this one
// began.
bool PlaceSaved(const fs::path& file) {
    const fs::path saved = Beside(file, kSaved);
    if (!Files::Exists(saved)) return true;
    if (Database store = Database::OpenToRead(saved); !store || !HasSums(store)) {
        Database::PutAside(saved);   // Nothing that this game has saved.
        return false;
    }
    Database::PutAside(file);
    return Place(saved, file);
}

}   // namespace

StoreFiles::StoreFiles(const fs::path& file)
    : files_{{.path = file}, {.path = Beside(file, kCopy)}} {}

void StoreFiles::Open(double patience) {
    for (;; patience -= kBetweenTries) {
        bool isComplete = files_[0].database || PlaceSaved(files_[0].path);
        for (File& file : files_) {
            if (!file.database) file.database = OpenTable(file.path);
            isComplete &= file.database || !Files::Exists(file.path);
        }
        if (isComplete || patience <= 0) return;
        std::this_thread::sleep_for(std::chrono::duration<double>(kBetweenTries));
    }
}

StoreEntries StoreFiles::Read(double patience) {
    Open(patience);
    Rows rows[2];
    bool isOneClosed = false, isPartial = false;
    for (int i : {0, 1}) {
        Database database = files_[i].database;
        if (!database && Files::Exists(files_[i].path)) {
            isOneClosed = true;
            database = OpenCopy(files_[i].path);
        }
        if (!database) {   // At least what its log doesn't hold.
            database = Database::OpenToRead(files_[i].path);
            isPartial |= Files::Exists(Beside(files_[i].path, "-wal"));
        }
        if (database) rows[i] = ReadRows(database);
        for (const auto& [key, entry] : rows[i].damaged)
            kLog.Error("the entry \"", key, "\" is damaged in ", files_[i].path.string());
    }
    Rows *best = &rows[0], *other = &rows[1];
    if (other->commits > best->commits) std::swap(best, other);
    commits_ = best->commits;
    // A kill between the two leaves one a single commit behind. That is still whole frames.
    if (!best->areWhole && other->areWhole && other->commits + 1 >= commits_)
        std::swap(best, other);
    for (int i : {0, 1}) {
        files_[i].isSound = files_[i].database && rows[i].isTableSound;
        files_[i].isWhole =
            files_[i].isSound && rows[i].areWhole && rows[i].commits == best->commits;
    }
    isUnsure_ = isOneClosed && !AnyIsWhole();
    areShut_ = isUnsure_ && (isPartial || !best->areWhole);
    StoreEntries entries = std::move(best->sound);
    if (!best->areWhole) {
        entries.merge(other->sound);
        for (Rows* part : {best, other})   // Perhaps something in them can still be read.
            entries.merge(part->damaged);
    }
    std::erase_if(entries, [](auto& row) { return row.second.form == StoreEntry::Deleted; });
    return entries;
}

// Whoever held the files may have changed them since they were read.
bool StoreFiles::MayWrite() {
    if (isUnsure_ && !areShut_) {
        Open(0);
        if (!files_[0].database && !files_[1].database) return false;
        const int64_t read = commits_;
        Read();
        areShut_ |= commits_ != read;
    }
    return !isUnsure_ && !areShut_;
}

bool StoreFiles::Write(const StoreEntries& entries, bool forgetsOlder) {
    if (!MayWrite()) return false;
    ++commits_;
    const bool isNew = !AnyIsWhole();
    if (isNew && !files_[0].isSound && !files_[1].isSound) return BeginAnew(entries);
    bool hasIt[2];
    for (int i : {0, 1}) {
        hasIt[i] = (isNew ? files_[i].isSound : files_[i].isWhole) &&
                   Commit(files_[i].database, entries, forgetsOlder || isNew, commits_);
    }
    if (!hasIt[0] && !hasIt[1]) return false;
    for (int i : {0, 1})
        files_[i].isWhole = hasIt[i];
    return true;
}

bool StoreFiles::Sync() {
    bool isSafe = false;
    for (File& file : files_) {
        if (!file.isWhole && AnyIsWhole()) Renew(file);
        isSafe |= file.isWhole && file.database.Sync();
    }
    return isSafe;
}

bool StoreFiles::BeginAnew(const StoreEntries& entries) {
    // Not while another program has it open, or the device takes no writes.
    if (!files_[0].database) files_[0].database = OpenTable(files_[0].path);
    if (!files_[0].database) return false;
    const fs::path saved = Beside(files_[0].path, kSaved), draft = Beside(saved, kDraft);
    Files::Delete(draft);
    {
        Database database = OpenTable(draft);
        // In a single file, without a log beside it.
        if (!database || !database.Run("PRAGMA journal_mode=DELETE") ||
            !Commit(database, entries, false, commits_))
            return false;
    }
    files_[0].database = {};
    std::error_code error;
    fs::rename(draft, saved, error);
    if (error || !PlaceSaved(files_[0].path)) return false;
    files_[0].database = OpenTable(files_[0].path);
    return files_[0].isWhole = static_cast<bool>(files_[0].database);
}

void StoreFiles::Renew(File& file) {
    Database& whole = files_[&file == &files_[0]].database;
    kLog.Warn(file.path.string(), " is made anew from the other file");
    const fs::path draft = Beside(file.path, kDraft);
    Files::Delete(draft);
    file.database = {};
    if (whole.Run("VACUUM INTO ?", draft.string()) && Place(draft, file.path)) {
        file.database = OpenTable(file.path);
        file.isWhole = static_cast<bool>(file.database);
    }
    Files::Delete(draft);   // On a full device it takes the last room.
}
