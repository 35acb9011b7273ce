#include "engine/store/store_files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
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
        const bool isCopied =
            take("") && (!Database::MayExist(Beside(file, "-wal")) || take("-wal"));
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

bool ReadTotal(Database& database, int64_t& total) {
    Statement row = database.Prepare(
        "SELECT ifnull((SELECT value FROM prefs WHERE key = '#total'), "
        "(SELECT sum(sum & 0xFFFFFFFF) FROM prefs WHERE key <> '#commits'))");
    for (row.Start(); row.Next();)
        total = row.Int(0);
    return row.Ok();
}

// What a file holds.
struct Rows {
    Database::State table = Database::Unread;
    bool haveSums = false;   // The oldest have none.
    StoreEntries sound;      // Older versions kept removed keys, too.
    StoreEntries damaged;
    int64_t commits = 0;
    int64_t total = 0;
    std::optional<int64_t> storedTotal;   // Older versions have none.
    bool areWhole = false;

    bool AreReplaceable() const { return table == Database::Sound && haveSums; }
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
    Rows rows{.table = database.Check()};   // Rows may be missing silently.
    rows.haveSums = rows.areWhole = HasSums(database);
    const std::string_view sum = rows.haveSums ? "sum" : "NULL";
    // What lies before a damaged part of the file, and what lies behind it.
    for (const char* order : {"ASC", "DESC"}) {
        Statement row =
            database.Prepare(Join("SELECT key, value, ", sum, " FROM prefs ORDER BY key ", order));
        for (row.Start(); row.Next();)
            ReadRow(row, rows);
        if (row.Ok()) break;
        rows.table = std::max({rows.table, Database::Damaged, database.Check()});
    }
    rows.areWhole &= rows.AreReplaceable() && rows.commits > 0 &&
                     rows.storedTotal.value_or(rows.total) == rows.total;
    return rows;
}

bool Commit(Database& database, const StoreEntries& entries, bool forgetsOlder, int64_t commits) {
    if (!database.Run("BEGIN IMMEDIATE")) return false;
    bool ok = !forgetsOlder || database.Run("DELETE FROM prefs");
    Statement put = database.Prepare("REPLACE INTO prefs (key, value, sum) VALUES (?, ?, ?)");
    Statement remove = database.Prepare("DELETE FROM prefs WHERE key = ?");
    Statement old = database.Prepare("SELECT sum FROM prefs WHERE key = ?");
    int64_t total = 0;
    ok = ok && ReadTotal(database, total);
    for (const auto& [key, entry] : entries) {
        if (!ok) break;
        const int64_t sum = SumOf(key, entry.text);
        for (old.Start(key); old.Next();)
            total -= old.Int(0) & kShare;
        if (!(ok = old.Ok())) break;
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

bool TakePlace(const fs::path& saved, const fs::path& file) {
    Database::PutAside(file);
    return Place(saved, file);
}

// A kill at any moment leaves the damaged files or the saved one: the next start ends what this one
// began. False while that can't be done.
bool PlaceSaved(const fs::path& file) {
    const fs::path saved = Beside(file, kSaved);
    if (!Database::MayExist(saved)) return true;
    {
        Database store = Database::OpenToRead(saved);
        if (store.Check() == Database::Unread) return false;
        if (!HasSums(store)) {   // Nothing that this game has saved.
            store = {};
            Database::PutAside(saved);
            return true;
        }
    }
    return TakePlace(saved, file);
}

// What ends by anything but damage counts as a file that doesn't open. Damage is believed once a
// newly opened file shows it again.
Rows OpenRows(const fs::path& file, Database& database) {
    Rows rows;
    for (int look = 0; look < 2; ++look) {
        database = {};
        database = OpenTable(file);
        rows = database ? ReadRows(database) : Rows();
        if (rows.table != Database::Damaged) break;
    }
    if (rows.table == Database::Unread) database = {};
    return rows;
}

// What can be seen of a file that doesn't open.
Rows ReadClosed(const fs::path& file) {
    if (!Database::MayExist(file)) return {};
    Database copy = OpenCopy(file);
    const bool hasAll = copy || !Database::MayExist(Beside(file, "-wal"));
    if (!copy) copy = Database::OpenToRead(file);   // At least what its log doesn't hold.
    Rows rows = ReadRows(copy);
    rows.areWhole &= hasAll;
    return rows;
}

// As after a start by another user. Its folder still lets a new file take its place.
bool IsOnlyWriteProtected(const fs::path& file) {
    return faccessat(AT_FDCWD, file.c_str(), W_OK, AT_EACCESS) != 0 && errno == EACCES;
}

}   // namespace

StoreFiles::StoreFiles(const fs::path& file)
    : files_{{.path = file}, {.path = Beside(file, kCopy)}} {}

StoreEntries StoreFiles::Read(double patience) {
    Rows rows[2];
    bool isPlaced = false;
    for (File& file : files_)
        file.database = {};
    // By the clock: a dead sector may take a second to refuse each read.
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(patience);
    for (;;) {
        isPlaced = isPlaced || PlaceSaved(files_[0].path);
        bool isComplete = isPlaced;
        for (int i : {0, 1}) {
            File& file = files_[i];
            if (isPlaced && !file.database) rows[i] = OpenRows(file.path, file.database);
            isComplete &= file.database || !Database::MayExist(file.path);
        }
        if (isComplete || std::chrono::steady_clock::now() >= end) break;
        std::this_thread::sleep_for(std::chrono::duration<double>(kBetweenTries));
    }

    int closed = 0;
    bool isOneHidden = false;
    for (int i : {0, 1}) {
        const fs::path& path = files_[i].path;
        if (!files_[i].database) {
            rows[i] = ReadClosed(path);
            const bool isReplaceable = rows[i].areWhole && IsOnlyWriteProtected(path);
            closed += !isReplaceable;
            isOneHidden |= !isReplaceable && Database::MayExist(path);
        }
        for (const auto& [key, entry] : rows[i].damaged)
            kLog.Error("the entry \"", key, "\" is damaged in ", path.string());
    }
    Rows *best = &rows[0], *other = &rows[1];
    if (other->commits > best->commits) std::swap(best, other);
    commits_ = best->commits;
    // A kill between the two leaves one a single commit behind. That is still whole frames.
    if (!best->areWhole && other->areWhole && other->commits + 1 >= commits_)
        std::swap(best, other);
    for (int i : {0, 1}) {
        const bool isWhole = rows[i].areWhole && rows[i].commits == best->commits;
        files_[i].state = !files_[i].database || !rows[i].AreReplaceable() ? State::Broken
                          : isWhole                                        ? State::Whole
                                                                           : State::Replaceable;
    }
    if (AnyIsWhole())
        access_ = Access::Free;
    else if (!isPlaced || (isOneHidden && !best->areWhole))
        access_ = Access::Shut;
    else   // Neither there nor to be made: their whole folder may be away.
        access_ = isOneHidden || closed == 2 ? Access::Unsure : Access::Free;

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
void StoreFiles::ReadAgain() {
    const auto opens = [](const File& file) { return !file.database && OpenTable(file.path); };
    if (std::ranges::none_of(files_, opens)) return;
    const int64_t known = commits_;
    Read();
    if (access_ == Access::Shut) {   // They open, but still can't be read.
        access_ = Access::Unsure;
        commits_ = known;
    } else if (commits_ != known) {
        access_ = Access::Shut;
    }
}

bool StoreFiles::Write(const StoreEntries& entries, bool forgetsOlder) {
    if (access_ == Access::Unsure) ReadAgain();
    if (access_ != Access::Free) return false;
    ++commits_;
    const bool isNew = !AnyIsWhole();
    const State least = isNew ? State::Replaceable : State::Whole;
    if (files_[0].state < least && files_[1].state < least) return BeginAnew(entries);
    bool hasIt[2];
    for (int i : {0, 1}) {
        hasIt[i] = files_[i].state >= least &&
                   Commit(files_[i].database, entries, forgetsOlder || isNew, commits_);
    }
    if (!hasIt[0] && !hasIt[1]) return false;
    for (int i : {0, 1})
        files_[i].state = hasIt[i] ? State::Whole : State::Broken;
    return true;
}

bool StoreFiles::Sync() {
    bool isSafe = false;
    for (File& file : files_) {
        if (!file.IsWhole() && AnyIsWhole()) Renew(file);
        isSafe |= file.IsWhole() && file.database.Sync();
    }
    return isSafe;
}

bool StoreFiles::BeginAnew(const StoreEntries& entries) {
    const fs::path& path = files_[0].path;
    // Not while another program has it open, or the device takes no writes.
    if (!files_[0].database) files_[0].database = OpenTable(path);
    if (!files_[0].database && !IsOnlyWriteProtected(path)) return false;
    const fs::path saved = Beside(path, kSaved), draft = Beside(saved, kDraft);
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
    if (error || !TakePlace(saved, path)) return false;
    return Reopen(files_[0]);
}

void StoreFiles::Renew(File& file) {
    Database& whole = files_[&file == &files_[0]].database;
    kLog.Warn(file.path.string(), " is made anew from the other file");
    const fs::path draft = Beside(file.path, kDraft);
    Files::Delete(draft);
    file.database = {};
    if (whole.Run("VACUUM INTO ?", draft.string()) && Place(draft, file.path)) Reopen(file);
    Files::Delete(draft);   // On a full device it takes the last room.
}

bool StoreFiles::Reopen(File& file) {
    file.database = OpenTable(file.path);
    file.state = file.database ? State::Whole : State::Broken;
    return file.IsWhole();
}
