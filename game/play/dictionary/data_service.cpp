/*
 * Keeps the dictionary in SQLite, one table for each language, and marks there which words are
 * found. Questions run on the caller's thread; what goes through `Change` runs one by one on
 * `thread_`, in the order asked. `databaseMutex_` guards the database and its prepared statements,
 * `mutex_` the queue, `marking_` and `ending_`; each is released before the other is taken.
 * `MarkFound` notes a word in `marking_` first and writes it later, and `GetWord` joins both.
 * Transactions belong in tasks: a write from another thread could slip into one that is open.
 */
#include "game/play/dictionary/data_service.h"

#include <unordered_map>

#include "engine/core/log.h"
#include "engine/core/worker.h"

namespace {

constexpr Log kLog{"SQLite"};
constexpr std::string_view kTables[DataService::kLanguages] = {"WordEN", "WordFR", "WordDE"};
constexpr std::string_view kColumns = "Word, IdWorld, IdSubWorld, IdLevel, State";
constexpr size_t kWordsAtOnce = 2000;   // Between them the main thread may ask.
constexpr size_t kMostLost = 20;        // Words that a killed run may have marked too early.

// Puts the language's table in the place of "@".
std::string For(int idLanguage, std::string_view query) {
    std::string text;
    for (char letter : query) {
        if (letter == '@')
            text += kTables[idLanguage];
        else
            text += letter;
    }
    return text;
}

// Has the database during a long task, and lets the main thread ask now and then.
class Turns {
public:
    explicit Turns(std::mutex& mutex) : lock_(mutex) {}

    void Pass() {
        // Counts over all loops of one task: the calls 2000, 4000 and so on let go of the lock,
        // the others cost only an addition.
        if (++words_ % kWordsAtOnce != 0) return;
        lock_.unlock();
        // A mutex promises no turn to those who wait. Without the pause this thread could take it
        // back before the main thread wakes.
        std::this_thread::sleep_for(std::chrono::microseconds(50));
        lock_.lock();
    }

private:
    std::unique_lock<std::mutex> lock_;
    size_t words_ = 0;
};

// The column numbers follow the order of `kColumns`, so both must change together.
DictionaryWord ReadWord(const Statement& row) {
    return {.word = row.Text(0),
            .idWorld = static_cast<int>(row.Int(1)),
            .idSubWorld = static_cast<int>(row.Int(2)),
            .idLevel = static_cast<int>(row.Int(3)),
            .isFound = row.Int(4) == 1};
}

}   // namespace

DataService::DataService(std::filesystem::path file)
    : file_(std::move(file)), database_(Database::Open(file_)) {
    // Tried before the statements below are prepared, since they need some open database.
    if (!database_) database_ = Database::OpenToRead(file_);
    kLog.Info("Final PATH: ", file_.string());
    database_.Run("CREATE TABLE IF NOT EXISTS List (IdLanguage INTEGER PRIMARY KEY, Sum INTEGER)");
    for (int id = 0; id < kLanguages; ++id) {
        database_.Run(For(id,
                          "CREATE TABLE IF NOT EXISTS @ (Id INTEGER PRIMARY KEY AUTOINCREMENT, "
                          "Word TEXT, IdWorld INTEGER, IdSubWorld INTEGER, IdLevel INTEGER, "
                          "State INTEGER)"));
        database_.Run(For(id, "CREATE INDEX IF NOT EXISTS @_Word ON @ (Word)"));
        // Holds only the found words, already sorted, so counting and listing them need not walk
        // through the whole table.
        database_.Run(For(id, "CREATE INDEX IF NOT EXISTS @_Found ON @ (Word) WHERE State = 1"));
        tables_[id].find = database_.Prepare(
            For(id, Join("SELECT ", kColumns, " FROM @ WHERE Word = ? ORDER BY Id LIMIT 1")));
        // `State = 0` is what keeps the first position: a word that is already marked matches no
        // row. The position comes before the word when the values are bound.
        tables_[id].mark =
            database_.Prepare(For(id,
                                  "UPDATE @ SET State = 1, IdWorld = ?, IdSubWorld = ?, "
                                  "IdLevel = ? WHERE Word = ? AND State = 0"));
    }
    // Started last, because a task may use the tables and statements at once.
    thread_ = std::thread([this] { Loop(); });
}

DataService::~DataService() {
    {
        // Set under the lock, or the thread could check `ending_`, miss the change and then sleep
        // through the wake-up. `Loop` leaves only with an empty queue, so the join waits for all
        // tasks.
        std::lock_guard lock(mutex_);
        ending_ = true;
    }
    wake_.notify_one();
    thread_.join();
}

// `idLanguage` is an index that isn't checked: 0 to 2. If the table were asked before `marking_`,
// the mark could be written and erased between the two, and a found word would pass for a new one.
std::optional<DictionaryWord> DataService::GetWord(int idLanguage, const std::string& word) {
    bool isMarking = false;   // Asked first: once it is written it waits no more.
    {
        std::lock_guard lock(mutex_);
        isMarking = marking_.contains({idLanguage, word});
    }
    std::lock_guard lock(databaseMutex_);
    std::optional<DictionaryWord> found;
    Statement& find = tables_[idLanguage].find;
    // One row at most, but stepped to its end: SQLite keeps a read open while a statement rests on
    // a row, and this one is used again.
    for (find.Start(word); find.Next();)
        found = ReadWord(find);
    Heed(find);
    // Only the mark is ahead of the table; the position is still the one that was read.
    if (found && isMarking) found->isFound = true;
    return found;
}

int DataService::GetCountDictionary(int idLanguage) {
    return Count("SELECT COUNT(*) FROM @", idLanguage);
}

int DataService::GetCountWordPass(int idLanguage) {
    return Count("SELECT COUNT(*) FROM @ WHERE State = 1", idLanguage);
}

std::vector<DictionaryWord> DataService::GetListWordPass(int idLanguage, TypeOrder order) {
    return Read(order == TypeOrder::ASC ? "WHERE State = 1 ORDER BY Word"
                                        : "WHERE State = 1 ORDER BY Word DESC",
                idLanguage);
}

// No index has `IdWorld`, so this reads the whole table with the database locked.
std::vector<DictionaryWord> DataService::GetListWord(int idLanguage, int idWorld) {
    return Read("WHERE IdWorld = ?", idLanguage, idWorld);
}

void DataService::MarkFound(int idLanguage, const std::string& word, int idWorld, int idSubWorld,
                            int idLevel) {
    {
        std::lock_guard lock(mutex_);
        marking_.insert({idLanguage, word});
    }
    // The word is captured as a copy, since the caller's may be gone when the task runs.
    Change([=](DataService& service) {
        {
            std::lock_guard lock(service.databaseMutex_);
            Statement& mark = service.tables_[idLanguage].mark;
            const bool isWritten = mark.Run(idWorld, idSubWorld, idLevel, word);
            service.Heed(mark);
            if (!isWritten) return;   // It stays in `marking_`.
        }
        // Erased only after the write, so that at each moment the table or `marking_` knows the
        // word.
        std::lock_guard lock(service.mutex_);
        service.marking_.erase({idLanguage, word});
    });
}

void DataService::Change(std::function<void(DataService&)> task) {
    // Each task has one `Begin` here and one `End` in `Loop`.
    Worker::Begin();
    {
        std::lock_guard lock(mutex_);
        tasks_.push_back(std::move(task));
    }
    wake_.notify_one();
}

std::vector<std::string> DataService::FollowFound(int idLanguage,
                                                  const std::vector<std::string>& words) {
    std::set<std::string> marked;
    // Read before the lock below, because the call takes the same mutex, which can't be locked
    // twice.
    for (DictionaryWord& word : GetListWordPass(idLanguage, TypeOrder::ASC))
        marked.insert(std::move(word.word));
    std::lock_guard lock(databaseMutex_);
    database_.Run("BEGIN IMMEDIATE");
    Statement add =
        database_.Prepare(For(idLanguage, Join("INSERT INTO @ (", kColumns,
                                               ") SELECT ?1, -1, -1, -1, 1 WHERE NOT "
                                               "EXISTS (SELECT 1 FROM @ WHERE Word = ?1)")));
    for (const std::string& word : words) {
        if (marked.erase(word) > 0) continue;
        // Of these two the first marks a word that has a row, the second adds one that has none. A
        // word that is repeated in the list changes nothing the second time.
        tables_[idLanguage].mark.Run(-1, -1, -1, word);
        add.Run(word);   // Today's list may lack it.
    }
    std::vector<std::string> more(marked.begin(), marked.end());
    // With 3 marks that the list lacks, all 3 are taken back and nothing is returned. With 21 they
    // stay, and the caller gets them to complete its list.
    if (more.size() <= kMostLost) {
        Statement forget = database_.Prepare(
            For(idLanguage,
                "UPDATE @ SET State = 0, IdWorld = -1, IdSubWorld = -1, IdLevel = -1 "
                "WHERE Word = ?"));
        for (const std::string& word : std::exchange(more, {}))
            forget.Run(word);
    }
    database_.Run("COMMIT");
    return more;
}

void DataService::ForgetFound(int idLanguage) {
    std::lock_guard lock(databaseMutex_);
    database_.Run(For(idLanguage,
                      "UPDATE @ SET State = 0, IdWorld = -1, IdSubWorld = -1, IdLevel = -1 "
                      "WHERE State = 1"));
}

// Adding cat and emu to a table of cat and dog: cat is known and skipped, emu is inserted. With a
// `listSum` dog leaves too, unless it is found; without one it stays.
int DataService::InsertAllDB(int idLanguage, const std::vector<std::string_view>& words,
                             int64_t listSum) {
    Turns turns(databaseMutex_);
    std::unordered_map<std::string, bool> known;   // Whether `words` has it.
    Statement rows = database_.Prepare(For(idLanguage, "SELECT Word FROM @"));
    for (rows.Start(); rows.Next(); turns.Pass())
        known.emplace(rows.Text(0), false);
    if (!rows.Ok()) return -1;   // Else words that are there would be added again.
    const bool isEmpty = known.empty();

    Statement insert = database_.Prepare(
        For(idLanguage, Join("INSERT INTO @ (", kColumns, ") VALUES (?, -1, -1, -1, 0)")));
    int count = 0;
    bool isSound = database_.Run("BEGIN IMMEDIATE");
    for (size_t i = 0; i < words.size() && isSound; ++i, turns.Pass()) {
        // In an empty table nothing can be known, which spares a lookup for each word of a first
        // fill.
        if (!isEmpty) {
            const auto [word, isNew] = known.try_emplace(std::string(words[i]), true);
            word->second = true;
            if (!isNew) continue;
        }
        isSound = insert.Run(words[i]);
        ++count;
    }
    if (listSum != 0) {
        Statement remove =
            database_.Prepare(For(idLanguage, "DELETE FROM @ WHERE Word = ? AND State = 0"));
        for (const auto& [word, isListed] : known) {
            if (isListed || !isSound) continue;
            isSound = remove.Run(word);
            turns.Pass();
        }
        // In the same transaction as the words, so a stored sum tells that its whole list went in.
        isSound = isSound &&
                  database_.Run("INSERT OR REPLACE INTO List VALUES (?, ?)", idLanguage, listSum);
    }
    isSound = isSound && database_.Run("COMMIT");
    if (!isSound) database_.Run("ROLLBACK");
    return isSound ? count : -1;
}

int64_t DataService::GetListSum(int idLanguage) {
    std::lock_guard lock(databaseMutex_);
    Statement row = database_.Prepare("SELECT Sum FROM List WHERE IdLanguage = ?");
    row.Start(idLanguage);
    // 0 can't be mistaken for a stored sum, as `InsertAllDB` stores none that is 0.
    return row.Next() ? row.Int(0) : 0;
}

void DataService::Loop() {
    std::unique_lock lock(mutex_);
    for (;;) {
        wake_.wait(lock, [this] { return ending_ || !tasks_.empty(); });
        // Reached with an empty queue only when ending; tasks that still wait are run first.
        if (tasks_.empty()) return;
        const auto task = std::move(tasks_.front());
        tasks_.pop_front();
        // A task may take `mutex_` itself, as that of `MarkFound` does, and `Change` must not wait
        // for a long one.
        lock.unlock();
        task(*this);
        Worker::End();
        lock.lock();
    }
}

// `condition` becomes part of the SQL text; only `values` are bound, one for each "?".
template <class... Values>
std::vector<DictionaryWord> DataService::Read(std::string_view condition, int idLanguage,
                                              const Values&... values) {
    std::lock_guard lock(databaseMutex_);
    Statement rows =
        database_.Prepare(For(idLanguage, Join("SELECT ", kColumns, " FROM @ ", condition)));
    std::vector<DictionaryWord> words;
    for (rows.Start(values...); rows.Next();)
        words.push_back(ReadWord(rows));
    Heed(rows);
    return words;
}

int DataService::Count(std::string_view query, int idLanguage) {
    std::lock_guard lock(databaseMutex_);
    Statement row = database_.Prepare(For(idLanguage, query));
    row.Start();
    const int count = row.Next() ? static_cast<int>(row.Int(0)) : 0;
    Heed(row);
    return count;
}

void DataService::Heed(const Statement& statement) {
    // The exchange lets only the first damage through. Callers hold `databaseMutex_` here, so
    // `onDamaged` must not use the service directly, but leave that for later.
    if (statement.Damaged() && !isDamaged_.exchange(true) && onDamaged) onDamaged();
}
