// meanings: looks up what the game's English words mean, for the dictionary that works offline.
#include <fstream>
#include <iostream>
#include <map>
#include <set>
#include <stdexcept>

#include "engine/store/database.h"
#include "tools/meanings/word_net.h"

namespace {

namespace fs = std::filesystem;

// Adds a meaning, or those of another entry, to that part of speech.
void Merge(std::vector<Entry>& entries, Entry more) {
    // Word and part of speech make an entry. If there is one already, it keeps its own form and
    // uses, and those of the new one are dropped.
    const auto same = std::ranges::find_if(entries, [&](const Entry& entry) {
        return entry.word == more.word && entry.partOfSpeech == more.partOfSpeech;
    });
    if (same == entries.end()) return entries.push_back(std::move(more));
    // Appending leaves the earlier meanings in front, which is how Make gets ours before those of
    // WordNet.
    std::ranges::move(more.meanings, std::back_inserter(same->meanings));
}

// Meanings of our own: word, part of speech and text, one a line.
std::map<std::string, std::vector<Entry>> ReadOwn(const fs::path& file) {
    std::ifstream lines(file);
    if (!lines) throw std::runtime_error("can't read " + file.string());
    std::map<std::string, std::vector<Entry>> own;
    // A line needs both its tabs, since the reads that look for them don't stop at a line's end.
    // Lines with the same word and part end up in one entry.
    for (std::string word, part, text; std::getline(lines, word, '\t') &&
                                       std::getline(lines, part, '\t') &&
                                       std::getline(lines, text);) {
        Merge(own[word], {.word = word, .partOfSpeech = part, .meanings = {{text, true}}});
    }
    return own;
}

class MeaningsFile {
public:
    explicit MeaningsFile(const fs::path& file) : database_(Database::Open(file)) {
        // The first table leads from a word to its base words, in order of place. The second holds
        // the texts of a base once, however many words lead to it. Neither may exist yet, so Make
        // deletes the old file first.
        Run("CREATE TABLE form(word TEXT, place INTEGER, base TEXT, part TEXT, formPart TEXT, "
            "text TEXT, PRIMARY KEY(word, place)) WITHOUT ROWID");
        Run("CREATE TABLE meaning(base TEXT, part TEXT, place INTEGER, text TEXT, "
            "isOurs INTEGER, PRIMARY KEY(base, part, place)) WITHOUT ROWID");
        // One transaction for all rows: without it, SQLite would commit after each insert.
        Run("BEGIN");
        addForm_ = database_.Prepare("INSERT INTO form VALUES(?, ?, ?, ?, ?, ?)");
        addMeaning_ = database_.Prepare("INSERT INTO meaning VALUES(?, ?, ?, ?, ?)");
    }

    // The places count from 0 in the order given, and so keep the ranking of WordNet::Find. A word
    // without entries leaves no row.
    void Add(const std::string& word, const std::vector<Entry>& entries) {
        int place = 0;
        for (const Entry& entry : entries) {
            Check(addForm_.Run(word, place++, entry.word, entry.partOfSpeech,
                               entry.form.partOfSpeech, entry.form.text));
            AddMeanings(entry);
        }
    }

    void AddMeanings(const Entry& entry) {
        // The first call for a word and part wins, and later ones write nothing. Make relies on
        // this.
        if (!written_.insert(entry.word + ' ' + entry.partOfSpeech).second) return;
        int meaning = 0;
        for (const auto& [text, isOurs] : entry.meanings)
            Check(addMeaning_.Run(entry.word, entry.partOfSpeech, meaning++, text, isOurs));
    }

    void Finish() {
        Run("COMMIT");
        Run("PRAGMA journal_mode=DELETE");   // One file, which nobody writes any more.
    }

private:
    void Run(std::string_view sql) { Check(database_.Run(sql)); }
    static void Check(bool isDone) {
        if (!isDone) throw std::runtime_error("can't write the meanings");
    }

    // Declared before the statements, and so destroyed after them.
    Database database_;
    Statement addForm_;
    Statement addMeaning_;
    std::set<std::string> written_;
};

void Make(const fs::path& wordNetFolder, const fs::path& words, const fs::path& ownMeanings,
          const fs::path& out) {
    // Both sources are read before the old output is removed, so it survives if one of them can't
    // be read.
    const WordNet wordNet(wordNetFolder);
    auto own = ReadOwn(ownMeanings);
    fs::remove(out);
    MeaningsFile file(out);
    std::ifstream list(words);
    // Ours come first, also where another word leads to them, as "lay" does to "lie".
    for (auto& [word, entries] : own) {
        for (Entry& entry : wordNet.Find(word))
            Merge(entries, std::move(entry));
        // Goes through all our words before the first Add. "Lay" sorts before "lie", so adding it
        // in this loop could store WordNet's meanings of "lie" before ours are reached.
        for (const Entry& entry : entries)
            if (entry.word == word) file.AddMeanings(entry);
    }
    for (const auto& [word, entries] : own)
        file.Add(word, entries);
    for (std::string word; std::getline(list, word);) {
        // Our words have their rows by now, and a second set would break the primary key.
        if (!own.contains(word)) file.Add(word, wordNet.Find(word));
    }
    file.Finish();
}

}   // namespace

int main(int argc, char** argv) {
    if (argc != 5) {
        std::cerr << "meanings WORDNET WORDS OWN OUTPUT\n";
        return 2;
    }
    try {
        Make(argv[1], argv[2], argv[3], argv[4]);
    } catch (const std::exception& error) {
        std::cerr << "meanings: " << error.what() << '\n';
        return 1;
    }
}
