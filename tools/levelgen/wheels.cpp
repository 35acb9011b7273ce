/*
 * Finds the wheels that the answers of a lexicon can give. Each answer becomes a Rest with its
 * letters counted, AddWheels makes one wheel for each different set of letters of the wanted size,
 * and then collects all answers that can be built from it. For packs a piece of two or three
 * letters is first cut out of every word that holds it, and the same search runs on what is left,
 * once for each piece.
 */
#include "tools/levelgen/wheels.h"

#include <algorithm>
#include <map>

namespace {

// A word, or what is left of it beside a pack's long piece.
struct Rest {
    std::string letters;
    LetterCounts counts;
    int answer;
    // The shift needs letter indexes below 32, as do the 32 counters.
    uint32_t kinds = 0;   // One bit for each letter, for a first look.

    Rest(std::string rest, int rank) : letters(std::move(rest)), answer(rank) {
        for (char letter : letters) {
            ++counts.of[static_cast<uint8_t>(letter)];
            kinds |= uint32_t{1} << letter;
        }
    }
};

// One wheel for each set of `letters` that a rest is made of.
void AddWheels(const std::vector<Rest>& rests, int letters, const std::string& longPiece,
               std::vector<Wheel>& wheels) {
    // Anagrams share an entry: EAT opens a wheel, and TEA only joins its whole list. The value is
    // a place in wheels, which may already hold those of other pieces and moves its elements as it
    // grows.
    std::map<std::array<uint8_t, 32>, size_t> known;
    for (const Rest& rest : rests) {
        if (static_cast<int>(rest.letters.size()) != letters) continue;
        const auto [entry, isNew] = known.try_emplace(rest.counts.of, wheels.size());
        if (isNew) {
            Wheel& wheel = wheels.emplace_back();
            if (!longPiece.empty()) wheel.pieces.push_back(longPiece);
            for (char letter : rest.letters)
                wheel.pieces.emplace_back(1, letter);
            for (const Rest& other : rests) {
                // Drops words with a letter that the wheel lacks. TEST passes this for the wheel
                // SET, and only the counts below refuse its second T.
                if (other.kinds & ~rest.kinds) continue;
                if (other.counts.IsBuildableFrom(rest.counts))
                    wheel.answers.push_back(other.answer);
            }
        }
        wheels[entry->second].whole.push_back(rest.answer);
    }
}

}   // namespace

std::vector<Wheel> FindWheels(const Lexicon& lexicon, int letters) {
    std::vector<Rest> words;
    for (const auto& word : lexicon.Answers())
        words.emplace_back(word.letters, word.rank);
    std::vector<Wheel> wheels;
    AddWheels(words, letters, "", wheels);
    return wheels;
}

std::vector<Wheel> FindPackWheels(const Lexicon& lexicon, int pieces) {
    std::map<std::string, std::vector<Rest>> byPiece;
    for (const auto& word : lexicon.Answers()) {
        // STAND without AND leaves ST, so with three pieces it gives the wheel AND, S, T.
        for (size_t length : {2, 3}) {
            for (size_t at = 0; at + length <= word.letters.size(); ++at) {
                const std::string piece = word.letters.substr(at, length);
                std::string rest = word.letters;
                rest.erase(at, length);
                // A word that holds the piece twice would be spelled in two ways.
                if (rest.empty() || word.letters.find(piece) != word.letters.rfind(piece)) continue;
                byPiece[piece].emplace_back(std::move(rest), word.rank);
            }
        }
    }
    std::vector<Wheel> wheels;
    for (const auto& [piece, rests] : byPiece)
        AddWheels(rests, pieces - 1, piece, wheels);
    std::erase_if(wheels, [](const Wheel& wheel) { return wheel.answers.size() < 3; });
    return wheels;
}
