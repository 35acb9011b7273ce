#include "engine/store/preference_store.h"

#include <condition_variable>
#include <mutex>
#include <thread>
#include <unordered_set>

#include "engine/core/from_text.h"
#include "engine/core/letters.h"
#include "engine/core/worker.h"
#include "engine/core/world.h"
#include "engine/store/files.h"
#include "engine/store/pref_cipher.h"
#include "engine/store/store_files.h"

namespace {

constexpr Log kLog{"Store"};
constexpr double kPatience = 4;   // Seconds. Phones end a start that takes much longer.

// What the frames since the last commit wrote.
struct Changes {
    bool all = false;    // Everything older goes first.
    bool sync = false;   // The device must have it, not just the system.
    StoreEntries entries;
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

void TellUnsaved(bool isShut);

// Commits whole frames in order, on a thread of its own. What a commit fails to write is tried
// again with the next one, as when a full device has room again.
class Writer {
public:
    explicit Writer(StoreFiles files) : files_(std::move(files)) {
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
        std::unique_lock lock(mutex_);
        for (;;) {
            wake_.wait(lock, [this] { return ending_ || !waiting_.Empty(); });
            if (waiting_.Empty()) return;
            unwritten_.Add(std::move(waiting_));
            writing_ = true;
            lock.unlock();
            const int awaited = std::exchange(unwritten_.awaited, 0);
            if (Commit(unwritten_)) {
                unwritten_ = Tell(std::move(unwritten_.saved));
            } else {
                Worker::Post([isShut = files_.AreShut()] { TellUnsaved(isShut); });
            }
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

    bool Commit(Changes& changes) {
        for (auto& [key, entry] : changes.entries)
            if (entry.form == StoreEntry::Clear)
                entry = {StoreEntry::Sealed, PrefCipher::Encrypt(key, entry.text)};
        const bool hasMore = changes.all || !changes.entries.empty();
        if (hasMore && !files_.Write(changes.entries, changes.all)) return false;
        isSafe_ = changes.sync && files_.Sync();
        return true;
    }

    StoreFiles files_;
    bool isSafe_ = false;   // What was last committed outlives a power cut.
    std::mutex mutex_;
    std::condition_variable wake_;
    std::condition_variable idle_;
    Changes waiting_;   // Guarded, as are the next two.
    bool writing_ = false;
    bool ending_ = false;
    Changes unwritten_;   // The thread's own.
    std::thread thread_;
};

struct Store {
    StoreEntries entries;
    Changes frame;   // What this frame has written.
    std::unordered_set<std::string> reported;
    std::optional<bool> toldUnsaved;   // And whether the files are shut.
    std::unique_ptr<Writer> writer;
};

// Leaked: services that end with the program may still read it.
Store& TheStore() {
    static Store* store = new Store;
    return *store;
}

// In the loading scene nobody listens yet: then a later failure tells it.
void TellUnsaved(bool isShut) {
    if (CPlayerPrefs::onUnsaved.HasListeners() &&
        std::exchange(TheStore().toldUnsaved, isShut) != isShut)
        CPlayerPrefs::onUnsaved(isShut);
}

void Put(std::string_view key, StoreEntry entry) {
    Store& store = TheStore();
    if (store.writer) store.frame.entries.insert_or_assign(std::string(key), entry);
    if (entry.form == StoreEntry::Deleted) {
        store.entries.erase(std::string(key));
    } else {
        store.entries.insert_or_assign(std::string(key), std::move(entry));
    }
}

StoreEntry* Find(std::string_view key) {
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
    StoreEntry* entry = Find(key);
    if (!entry) return std::nullopt;
    if (entry->form == StoreEntry::Sealed) {
        auto text = PrefCipher::Decrypt(key, entry->text);
        if (!text) {
            Report(key, tellPlayer);
            return std::nullopt;
        }
        *entry = {StoreEntry::Clear, std::move(*text)};
    }
    return entry->text;
}

template <class T>
std::optional<T> Parse(std::string_view key, std::optional<std::string_view> text,
                       bool tellPlayer = false) {
    if (!text) return std::nullopt;
    T value{};
    auto [end, error] = FromChars(text->data(), text->data() + text->size(), value);
    if (error == std::errc() && end == text->data() + text->size()) return value;
    Report(key, tellPlayer);
    return std::nullopt;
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

void CPlayerPrefs::Open(const std::filesystem::path& name) {
    Close();
    Store& store = TheStore();
    StoreFiles files(Files::PathOf(name));
    store.entries = files.Read(kPatience);
    if (!files.AnyIsWhole()) store.frame = {.all = true, .entries = store.entries};
    store.frame.sync = !files.AreWhole();   // They are made whole at once.
    store.writer = std::make_unique<Writer>(std::move(files));
    EndFrame();
    PrepareCiphers();
    [[maybe_unused]] static int listening = World::onFrameEnd.Connect(EndFrame);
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
    if (HasKey(key)) Put(key, {StoreEntry::Deleted, ""});
}
void CPlayerPrefs::DeleteKeys(const std::function<bool(const std::string& key)>& isOld) {
    std::vector<std::string> old;
    for (const auto& [key, entry] : TheStore().entries)
        if (isOld(key)) old.push_back(key);
    for (const std::string& key : old)
        DeleteKey(key);
}
void CPlayerPrefs::DeleteAll() {
    Store& store = TheStore();
    store.entries.clear();
    store.frame = {.all = true, .sync = true, .entries = {}};
}

void CPlayerPrefs::SetInt(std::string_view key, int value) {
    Put(key, {StoreEntry::Clear, Join(value)});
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
    Put(key, {StoreEntry::Clear, Join(value)});
}
float CPlayerPrefs::GetFloat(std::string_view key, float defaultValue) {
    return Parse<float>(key, Read(key)).value_or(defaultValue);
}

void CPlayerPrefs::SetString(std::string_view key, std::string_view value) {
    Put(key, {StoreEntry::Clear, std::string(value)});
}
std::string CPlayerPrefs::GetString(std::string_view key, std::string_view defaultValue) {
    return std::string(Read(key).value_or(defaultValue));
}

void CPlayerPrefs::SetLong(std::string_view key, int64_t value) {
    Put(key, {StoreEntry::Clear, Join(value)});
}
int64_t CPlayerPrefs::GetLong(std::string_view key, int64_t defaultValue) {
    return Parse<int64_t>(key, Read(key, true), true).value_or(defaultValue);
}

void CPlayerPrefs::SetDouble(std::string_view key, double value) {
    Put(key, {StoreEntry::Plain, Join(value)});
}
double CPlayerPrefs::GetDouble(std::string_view key, double defaultValue) {
    StoreEntry* entry = Find(key);
    if (!entry) return defaultValue;
    if (entry->text.empty()) return 0;
    return Parse<double>(key, entry->text, true).value_or(defaultValue);
}

void CPlayerPrefs::SetPlainInt(std::string_view key, int value) {
    Put(key, {StoreEntry::PlainNumber, Join(value)});
}
int CPlayerPrefs::GetPlainInt(std::string_view key, int defaultValue) {
    StoreEntry* entry = Find(key);
    return entry ? Parse<int>(key, entry->text).value_or(defaultValue) : defaultValue;
}
