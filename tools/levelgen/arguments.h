#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "tools/levelgen/level_sets.h"
#include "tools/levelgen/level_wish.h"

// The words behind `levelgen`, taken one after the other. What can't be used ends the command:
// std::runtime_error with a sentence that names it. `what` is how the help calls a word.
class Arguments {
public:
    explicit Arguments(std::vector<std::string> words) : words_(std::move(words)) {}

    bool Skip(std::string_view word);   // If it comes next.
    const std::string& Take(std::string_view what);
    int TakeNumber(std::string_view what, int least, int most);
    // FIRST and LAST.
    struct Range {
        int first, last;
    };
    Range TakeRange(int levels);

    bool HasFolder() const;   // Next, and no word of a level.
    bool HasNumber() const;
    const Content& TakeFolder();
    const Content& TakeChangeable();   // Packs can only be listed.

    LevelWish TakeWish();                                      // All that are left.
    std::vector<std::string> TakeAll(std::string_view what);   // At least one.
    void End() const;                                          // None may be left.

private:
    std::string_view Next() const {
        return next_ < words_.size() ? std::string_view(words_[next_]) : "";
    }

    const std::vector<std::string> words_;
    size_t next_ = 0;
};
