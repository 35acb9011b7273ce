#include "engine/store/preference_store.h"

#include <charconv>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <unordered_set>

#include "engine/core/letters.h"
#include "engine/core/worker.h"
#include "engine/core/world.h"
#include "engine/store/database.h"
#include "engine/store/files.h"
#include "engine/store/own_file.h"
#include "engine/store/pref_cipher.h"

namespace {

constexpr Log kLog{"Store"};

// A value as it lies in memory. What came from the file is deciphered when first read.
struct Entry {
    enum Form { FromFile, Clear, Plain, PlainNumber, Deleted } form;
    std::string text;
};
using Entries = std::unordered_map<std::string, Entry>;

// What the frames since the last commit wrote.
struct Changes {
    bool all = false;    // Everything older goes first.
    bool sync = false;   // The device must have it, not just the system.
    Entries entries;
    std::vector<Worker::Task> saved;   // To do once all this lies on the device.
    int awaited = 0;                   // How often the virtual clock waits for the first attempt.

    bool Empty() const { return !all && !sync && entries.empty(); }
    void Add(Changes&& newer) {
        if (newer.all) entries.clear();
        all |= newer.all;
        sync |= newer.sync;
        for (auto& [key, entry] : newer.entries)
            entries.insert_or_assign(key, std::move(entry));
        std::ranges::move(newer.saved, std::back_inserter(saved));
        awaited += newer.awaited;
        newer = {};
    }
};

// A file beside the store's own.
std::filesystem::path Beside(std::filesystem::path file, std::string_view ending) {
    return file += ending;
}
// The store as the last start found it. It fills in for what a damaged file has lost.
constexpr std::string_view kCopy = ".copy";
// What could be saved of a damaged store, whole; about to take its place.
constexpr std::string_view kSaved = ".saved";
constexpr std::string_view kDraft = ".0-0.tmp";   // Of either.

const OwnFile kFile{"player.db"}, kCopyFile{"player.db.copy"}, kSavedFile{"player.db.saved"};

bool HasSums(Database& database) {
    Statement column =
        database.Prepare("SELECT 1 FROM pragma_table_info('prefs') WHERE name = 'sum'");
    column.Start();
    return column.Next();
}

// Each row has a sum over its key and its value: one flipped bit may still make a readable entry.
// Removed keys stay as rows without a value until the copy has forgotten them too.
Database OpenTable(const std::filesystem::path& file) {
    Database database = Database::Open(file);
    bool ok = database && database.Run(
                              "CREATE TABLE IF NOT EXISTS prefs "
                              "(key TEXT PRIMARY KEY, value, sum INTEGER) WITHOUT ROWID");
    if (ok && !HasSums(database)) ok = database.Run("ALTER TABLE prefs ADD COLUMN sum INTEGER");
    return ok ? database : Database();
}

int64_t SumOf(std::string_view key, std::string_view value) {   // FNV-1a.
    uint64_t sum = 0xCBF29CE484222325;
    for (std::string_view text : {key, std::string_view("\0", 1), value})
        for (char byte : text)
            sum = (sum ^ static_cast<uint8_t>(byte)) * 0x100000001B3;
    return static_cast<int64_t>(sum);
}

// One transaction: all of it or nothing.
bool Write(Database& database, const Changes& changes) {
    if (!database.Run("BEGIN IMMEDIATE")) return false;
    bool ok = !changes.all || database.Run("DELETE FROM prefs");
    Statement put = database.Prepare("REPLACE INTO prefs (key, value, sum) VALUES (?, ?, ?)");
    for (auto& [key, entry] : changes.entries) {
        if (!ok) break;
        const std::string text =
            entry.form == Entry::Clear ? PrefCipher::Encrypt(key, entry.text) : entry.text;
        const int64_t sum = SumOf(key, text);
        switch (entry.form) {
            case Entry::Deleted:
                ok = put.Run(key, nullptr, sum);
                break;
            case Entry::PlainNumber:
                ok = put.Run(key, std::stoll(text), sum);
                break;
            default:
                ok = put.Run(key, text, sum);
        }
    }
    ok = ok && database.Run("COMMIT");
    if (!ok) database.Run("ROLLBACK");
    return ok;
}

// Puts what was saved of a damaged store in its place. A kill at any moment leaves one of them
// whole: the next start ends what this one began.
bool PutSavedInPlace(const std::filesystem::path& file) {
    const auto saved = Beside(file, kSaved);
    if (!Files::Exists(saved)) return true;
    if (Database store = Database::OpenToRead(saved); !store || !HasSums(store)) {
        Database::PutAside(saved);   // Nothing that this game has saved.
        return false;
    }
    Database::PutAside(file);
    std::error_code error;
    std::filesystem::rename(saved, file, error);
    return !error;
}

bool Replace(const std::filesystem::path& file, const Changes& whole) {
    const auto draft = Beside(Beside(file, kSaved), kDraft);
    Files::Delete(draft);
    {
        Database database = OpenTable(draft);
        // In a single file, without a log beside it.
        if (!database || !database.Run("PRAGMA journal_mode=DELETE") || !Write(database, whole))
            return false;
    }
    std::error_code error;
    std::filesystem::rename(draft, Beside(file, kSaved), error);
    return !error && PutSavedInPlace(file);
}

// Commits whole frames in order, on a thread of its own. What a commit fails to write is tried
// again with the next one, as when a full device has room again.
class Writer {
public:
    Writer(std::filesystem::path file, Database database, bool copies, bool isDamaged)
        : file_(std::move(file)),
          database_(std::move(database)),
          isDamaged_(isDamaged),
          writing_(copies) {
        thread_ = std::thread([this] { Loop(); });
    }
    ~Writer() {
        {
            std::lock_guard lock(mutex_);
            ending_ = true;
        }
        wake_.notify_one();
        thread_.join();
    }

    void Take(Changes&& changes) {
        {
            std::lock_guard lock(mutex_);
            waiting_.Add(std::move(changes));
        }
        wake_.notify_one();
    }
    void Wait() {
        std::unique_lock lock(mutex_);
        idle_.wait(lock, [this] { return waiting_.Empty() && !writing_; });
    }

private:
    void Loop() {
        if (writing_) Copy();
        std::unique_lock lock(mutex_);
        writing_ = false;
        idle_.notify_all();
        for (;;) {
            wake_.wait(lock, [this] { return ending_ || !waiting_.Empty(); });
            if (waiting_.Empty()) return;
            unwritten_.Add(std::move(waiting_));
            writing_ = true;
            lock.unlock();
            const int awaited = std::exchange(unwritten_.awaited, 0);
            if (Commit(unwritten_)) unwritten_ = Tell(std::move(unwritten_.saved));
            for (int i = 0; i < awaited; ++i)
                Worker::End();
            lock.lock();
            writing_ = false;
            idle_.notify_all();
        }
    }

    // A device that could only note the changes, but not keep them for sure, tries again.
    Changes Tell(std::vector<Worker::Task> saved) {
        if (!isSafe_ && !saved.empty()) return {.sync = true, .saved = std::move(saved)};
        for (Worker::Task& task : saved)
            Worker::Post(std::move(task));
        return {};
    }

    void Copy() {
        const auto copy = Beside(file_, kCopy), draft = Beside(copy, kDraft);
        std::error_code error;
        std::filesystem::remove(draft, error);
        if (!database_.Run("VACUUM INTO ?", draft.string())) return;
        std::filesystem::rename(draft, copy, error);
        if (error) {   // A folder stands there.
            Database::PutAside(copy);
            std::filesystem::rename(draft, copy, error);
        }
        if (!error) database_.Run("DELETE FROM prefs WHERE value IS NULL");
    }

    bool Commit(const Changes& changes) {
        std::error_code error;
        if (changes.all) std::filesystem::remove(Beside(file_, kCopy), error);
        // The changes then begin with all that could be read.
        isSafe_ = true;
        if (isDamaged_) return !(isDamaged_ = !Replace(file_, changes));
        if (!database_) database_ = OpenTable(file_);
        const bool ok = database_ && Write(database_, changes);
        // Moves the log into the file, for which both are synchronised with the device.
        if (ok && changes.sync) isSafe_ = database_.Run("PRAGMA wal_checkpoint(FULL)");
        return ok;
    }

    std::filesystem::path file_;
    Database database_;
    bool isDamaged_;       // What lies on the device.
    bool isSafe_ = true;   // What was last to be synchronised has been.
    std::mutex mutex_;
    std::condition_variable wake_;
    std::condition_variable idle_;
    Changes waiting_;   // Guarded, as are the next two.
    bool writing_;
    bool ending_ = false;
    Changes unwritten_;   // The thread's own.
    std::thread thread_;
};

struct Store {
    Entries entries;
    Changes frame;   // What this frame has written.
    std::unordered_set<std::string> reported;
    std::unique_ptr<Writer> writer;
};

// Leaked: services that end with the program may still read it.
Store& TheStore() {
    static Store* store = new Store;
    return *store;
}

void Put(std::string_view key, Entry entry) {
    Store& store = TheStore();
    if (store.writer) store.frame.entries.insert_or_assign(std::string(key), entry);
    if (entry.form == Entry::Deleted) {
        store.entries.erase(std::string(key));
    } else {
        store.entries.insert_or_assign(std::string(key), std::move(entry));
    }
}

Entry* Find(std::string_view key) {
    auto& entries = TheStore().entries;
    auto found = entries.find(std::string(key));
    return found == entries.end() ? nullptr : &found->second;
}

void Report(std::string_view key, bool tellPlayer) {
    auto& reported = TheStore().reported;
    std::string name(key);
    if (reported.contains(name)) return;
    kLog.Error("the entry \"", key, "\" cannot be read; its default is used");
    // Before the first scene nobody listens: then a later read tells it.
    if (CPlayerPrefs::onUnreadable.HasListeners()) reported.insert(name);
    CPlayerPrefs::onUnreadable(name, tellPlayer);
}

// The clear text of an encrypted entry; None when there is none or it cannot be read.
std::optional<std::string_view> Read(std::string_view key, bool tellPlayer = false) {
    Entry* entry = Find(key);
    if (!entry) return std::nullopt;
    if (entry->form == Entry::FromFile) {
        auto text = PrefCipher::Decrypt(key, entry->text);
        if (!text) {
            Report(key, tellPlayer);
            return std::nullopt;
        }
        *entry = {Entry::Clear, std::move(*text)};
    }
    return entry->text;
}

template <class T>
std::optional<T> Parse(std::string_view key, std::optional<std::string_view> text,
                       bool tellPlayer = false) {
    if (!text) return std::nullopt;
    T value{};
    auto [end, error] = std::from_chars(text->data(), text->data() + text->size(), value);
    if (error == std::errc() && end == text->data() + text->size()) return value;
    Report(key, tellPlayer);
    return std::nullopt;
}

// What a file holds. Removed keys are among the sound ones.
struct Rows {
    Entries sound;
    Entries damaged;
    Entries withoutSum;   // The sound ones that other hands have written.
    bool whole = true;
};

// For an entry without a sum.
bool IsReadable(const std::string& key, const std::string& text) {
    double number = 0;
    const char* end = text.data() + text.size();
    return std::from_chars(text.data(), end, number).ptr == end || PrefCipher::Decrypt(key, text);
}

void ReadRow(const Statement& row, Rows& rows) {
    const std::string key = row.Text(0);
    const bool hasSum = !row.IsNull(2);
    const Entry entry{row.IsNull(1)  ? Entry::Deleted
                      : row.IsInt(1) ? Entry::PlainNumber
                                     : Entry::FromFile,
                      row.Text(1)};
    const bool isSound =
        hasSum ? row.Int(2) == SumOf(key, entry.text) : IsReadable(key, entry.text);
    (isSound ? rows.sound : rows.damaged)[key] = entry;
    if (isSound && !hasSum) rows.withoutSum[key] = entry;
}

Rows ReadRows(Database& database) {
    Rows rows;
    const std::string_view sum = HasSums(database) ? "sum" : "NULL";
    // What lies before a damaged part of the file, and what lies behind it.
    for (const char* order : {"ASC", "DESC"}) {
        Statement row =
            database.Prepare(Join("SELECT key, value, ", sum, " FROM prefs ORDER BY key ", order));
        for (row.Start(); row.Next();)
            ReadRow(row, rows);
        if (row.Ok()) break;
        rows.whole = false;
    }
    Statement check = database.Prepare("PRAGMA quick_check(1)");   // Rows may be missing silently.
    check.Start();
    rows.whole &= rows.damaged.empty() && check.Next() && check.Text(0) == "ok";
    return rows;
}

// What a damaged store lacks, and hasn't removed, comes from the last start.
void FillIn(const std::filesystem::path& file, Rows& rows) {
    for (const auto& [key, entry] : rows.damaged)
        kLog.Error("the entry \"", key, "\" is damaged");
    if (Files::Exists(Beside(file, kCopy))) {
        kLog.Warn("the store has lost entries; the last start's fill in");
        if (Database copy = Database::OpenToRead(Beside(file, kCopy)))
            rows.sound.merge(ReadRows(copy).sound);
    }
    rows.sound.merge(rows.damaged);   // Perhaps a part can still be read.
}

void PrepareCiphers() {
    std::vector<std::string> usual;
    for (const auto& [key, entry] : TheStore().entries) {
        // Keys that end in a digit belong to single levels and the like. There are thousands of
        // them, of which a start reads none.
        if (!std::isdigit(static_cast<unsigned char>(key.back()))) usual.push_back(key);
    }
    PrefCipher::Prepare(std::move(usual));
}

}   // namespace

bool CPlayerPrefs::Open(const std::filesystem::path& name) {
    Close();
    Store& store = TheStore();
    std::filesystem::path file = Files::PathOf(name);
    PutSavedInPlace(file);
    Database database = OpenTable(file);
    const bool writes = static_cast<bool>(database);
    if (!writes) database = Database::OpenToRead(file);
    Rows rows = database ? ReadRows(database) : Rows();
    const bool isEmpty = rows.sound.empty();
    if (!rows.whole || isEmpty) FillIn(file, rows);
    std::erase_if(rows.sound, [](auto& row) { return row.second.form == Entry::Deleted; });
    store.entries = std::move(rows.sound);
    store.frame.entries = !rows.whole || isEmpty ? store.entries : std::move(rows.withoutSum);
    if (!writes || !rows.whole) database = {};
    const bool copies = database && store.frame.Empty() && !store.entries.empty();
    store.writer = std::make_unique<Writer>(file, std::move(database), copies, !rows.whole);
    EndFrame();   // What was saved from a damaged file goes to a new one.
    PrepareCiphers();
    [[maybe_unused]] static int listening = World::onFrameEnd.Connect(EndFrame);
    return writes;
}

void CPlayerPrefs::Close() {
    SaveAndWait();
    TheStore() = {};
}

void CPlayerPrefs::EndFrame() {
    Store& store = TheStore();
    if (!store.writer || store.frame.Empty()) return;
    if (!store.frame.saved.empty()) {
        Worker::Begin();
        ++store.frame.awaited;
    }
    store.writer->Take(std::move(store.frame));
}

void CPlayerPrefs::Save() {
    TheStore().frame.sync = true;
}

void CPlayerPrefs::WhenSaved(std::function<void()> task) {
    Store& store = TheStore();
    if (!store.writer) return Worker::Post(std::move(task));
    Save();
    store.frame.saved.push_back(std::move(task));
}

void CPlayerPrefs::SaveAndWait() {
    Save();
    EndFrame();
    if (auto& writer = TheStore().writer) writer->Wait();
}

bool CPlayerPrefs::HasKey(std::string_view key) {
    return Find(key) != nullptr;
}
void CPlayerPrefs::DeleteKey(std::string_view key) {
    if (HasKey(key)) Put(key, {Entry::Deleted, ""});
}
void CPlayerPrefs::DeleteAll() {
    Store& store = TheStore();
    store.entries.clear();
    store.frame = {.all = true, .sync = true, .entries = {}};
}

void CPlayerPrefs::SetInt(std::string_view key, int value) {
    Put(key, {Entry::Clear, Join(value)});
}
int CPlayerPrefs::GetInt(std::string_view key, int defaultValue) {
    return Parse<int>(key, Read(key)).value_or(defaultValue);
}

void CPlayerPrefs::SetBool(std::string_view key, bool value) {
    SetInt(key, value);
}
bool CPlayerPrefs::GetBool(std::string_view key, bool defaultValue) {
    return GetInt(key, defaultValue) == 1;
}

void CPlayerPrefs::SetFloat(std::string_view key, float value) {
    Put(key, {Entry::Clear, Join(value)});
}
float CPlayerPrefs::GetFloat(std::string_view key, float defaultValue) {
    return Parse<float>(key, Read(key)).value_or(defaultValue);
}

void CPlayerPrefs::SetString(std::string_view key, std::string_view value) {
    Put(key, {Entry::Clear, std::string(value)});
}
std::string CPlayerPrefs::GetString(std::string_view key, std::string_view defaultValue) {
    return std::string(Read(key).value_or(defaultValue));
}

void CPlayerPrefs::SetLong(std::string_view key, int64_t value) {
    Put(key, {Entry::Clear, Join(value)});
}
int64_t CPlayerPrefs::GetLong(std::string_view key, int64_t defaultValue) {
    return Parse<int64_t>(key, Read(key, true), true).value_or(defaultValue);
}

void CPlayerPrefs::SetDouble(std::string_view key, double value) {
    Put(key, {Entry::Plain, Join(value)});
}
double CPlayerPrefs::GetDouble(std::string_view key, double defaultValue) {
    Entry* entry = Find(key);
    if (!entry) return defaultValue;
    if (entry->text.empty()) return 0;
    return Parse<double>(key, entry->text, true).value_or(defaultValue);
}

void CPlayerPrefs::SetPlainInt(std::string_view key, int value) {
    Put(key, {Entry::PlainNumber, Join(value)});
}
int CPlayerPrefs::GetPlainInt(std::string_view key, int defaultValue) {
    Entry* entry = Find(key);
    return entry ? Parse<int>(key, entry->text).value_or(defaultValue) : defaultValue;
}
