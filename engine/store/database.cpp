#include "engine/store/database.h"

#include <sqlite3.h>

#include <mutex>
#include <set>
#include <thread>

namespace {

constexpr Log kLog{"Database"};

// Once a run for each message: a full device refuses every frame anew.
void Complain(const std::string& message) {
    static auto& mutex = *new std::mutex;   // These outlive the last writer.
    static auto& told = *new std::set<std::string>;
    std::lock_guard lock(mutex);
    if (told.insert(message).second) kLog.Error(message);
}

struct Opened {
    std::shared_ptr<sqlite3> db;
    bool isNone = false;   // What is there is no database.
};

// A folder, a link that leads nowhere, or a pipe that holds whoever opens it.
bool IsInTheWay(const std::filesystem::path& file) {
    using std::filesystem::file_type;
    std::error_code error;
    if (!std::filesystem::exists(std::filesystem::symlink_status(file, error))) return false;
    const file_type type = std::filesystem::status(file, error).type();
    return type != file_type::regular && type != file_type::none;   // None: no answer.
}

constexpr sqlite3_int64 kLargest = 64 << 20;   // Bytes. No file of the game comes near it.

// Whether a read has failed, or gives less than the file has. SQLite may take either for damage.
bool IsUnread(sqlite3_file* file) {
    if (!file || !file->pMethods) return false;
    int error = 0;
    file->pMethods->xFileControl(file, SQLITE_FCNTL_LAST_ERRNO, &error);
    sqlite3_int64 size = 0;
    if (error != 0 || file->pMethods->xFileSize(file, &size) != SQLITE_OK) return true;
    size = std::min(size, kLargest);
    std::vector<char> part(1 << 16);
    for (sqlite3_int64 at = 0; at < size; at += std::ssize(part)) {
        const auto bytes = static_cast<int>(std::min<sqlite3_int64>(size - at, std::ssize(part)));
        if (file->pMethods->xRead(file, part.data(), bytes, at) != SQLITE_OK) return true;
    }
    return false;
}

bool IsUnread(sqlite3* db) {
    sqlite3_file *file = nullptr, *log = nullptr;
    sqlite3_file_control(db, "main", SQLITE_FCNTL_FILE_POINTER, &file);
    sqlite3_file_control(db, "main", SQLITE_FCNTL_JOURNAL_POINTER, &log);
    return IsUnread(file) || IsUnread(log);
}

bool IsDamage(int result) {
    return (result & 0xFF) == SQLITE_NOTADB || (result & 0xFF) == SQLITE_CORRUPT;
}

// Up to two seconds. SQLite's own waits grow to a tenth each: of many, some never had their turn.
int WaitForLock(void*, int tries) {
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
    return tries < 1000;
}

Opened OpenFile(const std::string& name, int flags, const char* setUp = "") {
    sqlite3* raw = nullptr;
    int result = sqlite3_open_v2(name.c_str(), &raw, flags, nullptr);
    std::shared_ptr<sqlite3> db(raw, sqlite3_close_v2);
    if (result == SQLITE_OK) {
        sqlite3_busy_handler(raw, WaitForLock, nullptr);
        result = sqlite3_exec(raw, setUp, nullptr, nullptr, nullptr);
    }
    if (result == SQLITE_OK) {   // Damage shows when the tables are first asked for.
        result = sqlite3_exec(raw, "SELECT 1 FROM sqlite_schema", nullptr, nullptr, nullptr);
    }
    if (result == SQLITE_OK) return {db};
    Complain(Join(name, " cannot be opened: ", sqlite3_errmsg(raw)));
    // A plain error is damage here, too: the question was sound, the file's header wasn't.
    const bool isNone = (IsDamage(result) || result == SQLITE_ERROR) && !IsUnread(raw);
    return {nullptr, isNone};
}

Opened OpenToWrite(const std::filesystem::path& file, std::string_view setUp) {
    // The log beside the file makes commits cheap, and survives a kill of the program.
    return OpenFile(file.string(), SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE,
                    Join(setUp, "PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL").c_str());
}

}   // namespace

Database Database::Open(const std::filesystem::path& file, std::string_view setUp) {
    std::error_code error;
    std::filesystem::create_directories(file.parent_path(), error);
    for (const char* log : {"-wal", "-shm", "-journal"})
        if (IsInTheWay(file.string() + log)) PutAside(file.string() + log);
    if (IsInTheWay(file)) PutAside(file);
    Opened opened = OpenToWrite(file, setUp);
    if (opened.isNone) opened = OpenToWrite(file, setUp);   // A single read may have gone wrong.
    if (opened.isNone) {
        PutAside(file);
        opened = OpenToWrite(file, setUp);
    }
    Database database;
    database.db_ = opened.db;
    return database;
}

Database Database::OpenToRead(const std::filesystem::path& file) {
    std::string address = "file:";
    for (char letter : file.string()) {
        constexpr std::string_view kSpecial = "%?#";
        size_t special = kSpecial.find(letter);
        address += special < 3 ? std::array{"%25", "%3F", "%23"}[special] : std::string(1, letter);
    }
    // Immutable: SQLite then needs no file beside it.
    const Opened opened = IsInTheWay(file) ? Opened{.isNone = true}
                                           : OpenFile(address + "?immutable=1",
                                                      SQLITE_OPEN_READONLY | SQLITE_OPEN_URI);
    Database database;
    database.db_ = opened.db;
    database.isNone_ = opened.isNone;
    return database;
}

bool Database::MayExist(const std::filesystem::path& file) {
    std::error_code error;
    return std::filesystem::status(file, error).type() != std::filesystem::file_type::not_found;
}

void Database::PutAside(const std::filesystem::path& file) {
    kLog.Error(file.string(), " is damaged and put aside");
    std::error_code error;
    std::filesystem::rename(file, file.string() + ".damaged", error);
    // A folder there takes no file's place.
    for (int i = 2; error && i < 10; ++i)
        std::filesystem::rename(file, Join(file.string(), ".damaged", i), error);
    for (const char* ending : {"-wal", "-shm"})
        std::filesystem::remove(file.string() + ending, error);
}

Database::State Database::Check() {
    if (!db_) return isNone_ ? Damaged : Unread;
    Statement check = Prepare("PRAGMA integrity_check(1)");
    check.Start();
    const bool isAnswered = check.Next();
    if (isAnswered && check.Text(0) == "ok") return Sound;
    return (isAnswered || check.Damaged()) && !IsUnread(db_.get()) ? Damaged : Unread;
}

bool Database::CopyTo(Database& other) {
    sqlite3_backup* copy = sqlite3_backup_init(other.db_.get(), "main", db_.get(), "main");
    if (!copy) return false;
    sqlite3_backup_step(copy, -1);
    return sqlite3_backup_finish(copy) == SQLITE_OK;
}

bool Database::Sync() {
    sqlite3_file* log = nullptr;
    sqlite3_file_control(db_.get(), "main", SQLITE_FCNTL_JOURNAL_POINTER, &log);
    return log && (!log->pMethods || log->pMethods->xSync(log, SQLITE_SYNC_NORMAL) == SQLITE_OK);
}

Statement Database::Prepare(std::string_view sql) {
    Statement statement;
    statement.ok_ = static_cast<bool>(db_);   // Why it could not be opened has been said.
    if (!db_) return statement;
    sqlite3_stmt* raw = nullptr;
    const int result =
        sqlite3_prepare_v2(db_.get(), sql.data(), static_cast<int>(sql.size()), &raw, nullptr);
    if (result != SQLITE_OK) {
        Complain(Join(sql, ": ", sqlite3_errmsg(db_.get())));
        statement.ok_ = false;
        statement.damaged_ = IsDamage(result);
    }
    // The statement keeps its database open.
    statement.statement_ = {raw, [db = db_](sqlite3_stmt* s) { sqlite3_finalize(s); }};
    return statement;
}

bool Statement::Next() {
    if (!statement_) return ok_ = false;
    int result = sqlite3_step(statement_.get());
    if (result == SQLITE_ROW) return true;
    ok_ = result == SQLITE_DONE;
    damaged_ |= IsDamage(result);
    if (!ok_) {
        Complain(Join(sqlite3_sql(statement_.get()), ": ",
                      sqlite3_errmsg(sqlite3_db_handle(statement_.get()))));
    }
    sqlite3_reset(statement_.get());
    return false;
}

std::string Statement::Text(int column) const {
    auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement_.get(), column));
    return text ? std::string(text, sqlite3_column_bytes(statement_.get(), column)) : "";
}
int64_t Statement::Int(int column) const {
    return sqlite3_column_int64(statement_.get(), column);
}
bool Statement::IsNull(int column) const {
    return sqlite3_column_type(statement_.get(), column) == SQLITE_NULL;
}
bool Statement::IsInt(int column) const {
    return sqlite3_column_type(statement_.get(), column) == SQLITE_INTEGER;
}

void Statement::Reset() {
    if (statement_) sqlite3_reset(statement_.get());
}
void Statement::Bind(int index, std::string_view text) {
    sqlite3_bind_text(statement_.get(), index, text.data(), static_cast<int>(text.size()),
                      SQLITE_TRANSIENT);
}
void Statement::Bind(int index, std::nullptr_t) {
    sqlite3_bind_null(statement_.get(), index);
}
void Statement::Bind(int index, int64_t number) {
    sqlite3_bind_int64(statement_.get(), index, number);
}
