#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <functional>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/store/database.h"

enum class TypeOrder { ASC, DESC };

// A word of the dictionary, and where the player first found it.
struct DictionaryWord {
    std::string word;
    int idWorld = -1;
    int idSubWorld = -1;
    int idLevel = -1;
    bool isFound = false;
};

// The database of all words, one table for each language id. Questions are answered at once;
// changes wait in line for a thread of their own, and count in `GetWord` from the moment they are
// asked for.
class DataService {
public:
    static constexpr int kLanguages = 3;   // English, French, German.

    explicit DataService(std::filesystem::path file);
    ~DataService();   // Ends the changes that wait.
    DataService(const DataService&) = delete;

    const std::filesystem::path& File() const { return file_; }
    // Called once, from any thread, when a part of the file turns out to be damaged.
    std::function<void()> onDamaged;

    // Of lower-case words; other ones are not found.
    std::optional<DictionaryWord> GetWord(int idLanguage, const std::string& word);
    int GetCountDictionary(int idLanguage);
    int GetCountWordPass(int idLanguage);
    // The found ones.
    std::vector<DictionaryWord> GetListWordPass(int idLanguage, TypeOrder order);
    std::vector<DictionaryWord> GetListWord(int idLanguage, int idWorld);

    // A word that was found before keeps its first position.
    void MarkFound(int idLanguage, const std::string& word, int idWorld, int idSubWorld,
                   int idLevel);
    // Runs beside the main thread, after all changes before it.
    void Change(std::function<void(DataService&)> task);

    // For tasks: makes the marks follow this list. What more than a few marks have is believed and
    // returned: then it is the list that is incomplete.
    std::vector<std::string> FollowFound(int idLanguage, const std::vector<std::string>& words);
    void ForgetFound(int idLanguage);   // For tasks.
    // For tasks: adds the words that the table lacks, all or none. Returns how many; -1 if it
    // failed. Given the sum of a whole list, the table follows it: other words leave, except for
    // those that the player has found.
    int InsertAllDB(int idLanguage, const std::vector<std::string_view>& words,
                    int64_t listSum = 0);
    int64_t GetListSum(int idLanguage);   // Of the last list that it followed, or 0.

private:
    // What is in use all the time is prepared once.
    struct Table {
        Statement find;
        Statement mark;
    };

    void Loop();
    template <class... Values>
    std::vector<DictionaryWord> Read(std::string_view condition, int idLanguage,
                                     const Values&... values);
    int Count(std::string_view query, int idLanguage);
    void Heed(const Statement& statement);   // After it ran: was it stopped by damage?

    const std::filesystem::path file_;
    std::atomic<bool> isDamaged_ = false;
    std::mutex databaseMutex_;
    Database database_;
    Table tables_[kLanguages];

    std::mutex mutex_;   // For what follows.
    std::condition_variable wake_;
    std::deque<std::function<void(DataService&)>> tasks_;
    std::set<std::pair<int, std::string>> marking_;   // Found, but not yet written.
    bool ending_ = false;
    std::thread thread_;
};
