#pragma once

#include <array>
#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// Why a word has the meanings of another one.
struct WordForm {
    std::string partOfSpeech;
    std::string text;   // "Plural of “mouse”"; empty for the word itself.
};

struct Meaning {
    std::string text;
    bool isOurs = false;   // And not of WordNet.
};

// A word of the dictionary, as one part of speech.
struct Entry {
    std::string word;
    std::string partOfSpeech;
    std::vector<Meaning> meanings;   // The most used ones first.
    int uses = 0;
    WordForm form;
};

// The files of WordNet, and how English words change.
class WordNet {
public:
    // Throws std::runtime_error for a missing file.
    explicit WordNet(const std::filesystem::path& folder);

    // What a word may be or be a form of, the most used first.
    std::vector<Entry> Find(const std::string& word) const;

private:
    struct Word {
        std::vector<size_t> places;   // Of its meanings, in the part's data.
        size_t met = 0;               // So many of them were met in the texts that were counted,
        int uses = 0;                 // and so often.
    };
    // One of the four parts of speech.
    struct Part {
        std::string name;
        std::string data;
        std::unordered_map<std::string, Word> words;
        std::unordered_map<std::string, std::vector<std::string>> irregular;   // "went": "go"
    };

    void ReadUses(const std::filesystem::path& file);
    void Add(size_t part, const std::string& word, WordForm form, std::vector<Entry>& found) const;
    void AddForms(size_t part, const std::string& word, std::vector<Entry>& found) const;
    void AddDerived(const std::string& word, std::vector<Entry>& found) const;

    std::array<Part, 4> parts_;
};
