#pragma once

#include <concepts>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

// One statement of a `Database`, prepared once and run many times. Values go in as parameters (?),
// never as a part of the text.
class Statement {
public:
    // Runs it to its end. False, with a log line, when the database refuses.
    template <class... Values>
    bool Run(const Values&... values) {
        Start(values...);
        while (Next()) {
        }
        return ok_;
    }
    // For rows: Start, then Next until it is false.
    template <class... Values>
    void Start(const Values&... values) {
        Reset();
        int index = 0;
        (Bind(++index, values), ...);
    }
    bool Next();
    bool Ok() const { return ok_; }
    bool Damaged() const { return damaged_; }   // It failed because the file is damaged.

    std::string Text(int column) const;
    int64_t Int(int column) const;
    bool IsNull(int column) const;
    bool IsInt(int column) const;

private:
    friend class Database;

    void Reset();
    void Bind(int index, std::string_view text);
    void Bind(int index, const char* text) { Bind(index, std::string_view(text)); }
    void Bind(int index, const std::string& text) { Bind(index, std::string_view(text)); }
    void Bind(int index, int64_t number);
    void Bind(int index, std::nullptr_t);
    template <std::integral Number>
    void Bind(int index, Number number) {
        Bind(index, static_cast<int64_t>(number));
    }

    std::shared_ptr<sqlite3_stmt> statement_;
    bool ok_ = true;
    bool damaged_ = false;
};

// A SQLite file. One thread at a time.
class Database {
public:
    // What is there but no database is put aside. None when the device takes no writes: it may be
    // full. `setUp` is run before the file is first read.
    static Database Open(const std::filesystem::path& file, std::string_view setUp = {});
    static Database OpenToRead(const std::filesystem::path& file);   // Works on a full device too.
    // False only where surely nothing is: a disk that doesn't answer may have it.
    static bool MayExist(const std::filesystem::path& file);
    // Renames it to "<name>.damaged", so that a new one can take its place.
    static void PutAside(const std::filesystem::path& file);
    explicit operator bool() const { return db_ != nullptr; }

    // Unread: the disk doesn't answer, or another program has the file. That tells nothing of it.
    enum State { Sound, Damaged, Unread };
    State Check();   // Reads all of it.
    // Replaces all that the other one holds, in one step, also while other programs have it open.
    bool CopyTo(Database& other);
    // Returns when all that was committed outlives a power cut, too.
    bool Sync();
    Statement Prepare(std::string_view sql);
    template <class... Values>
    bool Run(std::string_view sql, const Values&... values) {
        return Prepare(sql).Run(values...);
    }

private:
    std::shared_ptr<sqlite3> db_;
    bool isNone_ = false;   // It didn't open, as the file is no database.
};
