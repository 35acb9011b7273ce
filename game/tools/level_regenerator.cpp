/*
 * Draws new answers for a level until they pass every test. `TryGenerate` reads the shape of the
 * old level as slots of length and popularity, and `TryWithSlots` repeats the attempts: pick
 * answers, build the wheel, compare it with nearby levels, lay out the grid. The attempts share
 * one random generator, so their order and number decide what later calls draw. The key indexes
 * change only after a success.
 */
#include "game/tools/level_regenerator.h"

#include <algorithm>
#include <limits>

#include "engine/core/letters.h"
#include "engine/core/to_text.h"
#include "game/tools/crossword_placer.h"

namespace {

constexpr int kMostAnswers = 10;
constexpr int kAttemptsOfOtherLength = 100;

// The nearest wheel lengths first, the shorter of two before the longer.
std::vector<int> LengthsNear(int length) {
    std::vector<int> lengths;
    // A length of 6 gives 5, 7, 4, 8, 3, 9 and 10; the 2 is left out as too short for a wheel.
    for (int offset = 1; offset <= 4; ++offset) {
        for (int near : {length - offset, length + offset}) {
            if (near >= 3 && near <= WordBank::MaxLength) lengths.push_back(near);
        }
    }
    return lengths;
}

std::string JoinAnswers(const std::vector<std::string>& answers) {
    std::string text;
    for (const auto& answer : answers) {
        if (!text.empty()) text += '|';
        text += answer;
    }
    return text;
}

}   // namespace

// What stays the same for all attempts of one call. It holds references to the caller's objects,
// so it mustn't outlive `TryGenerate`; the indexes are const here, as attempts only look things
// up.
struct LevelRegenerator::Request {
    int levelNumber;
    int distance;
    const LevelKeyIndex& wordKeys;
    const LevelKeyIndex& answerKeys;
    DeterministicRandom& random;
};

std::optional<RegeneratedLevel> LevelRegenerator::TryGenerate(
    int levelNumber, int distance, const std::string& oldWord,
    const std::vector<std::string>& oldAnswers, LevelKeyIndex& wordKeys, LevelKeyIndex& answerKeys,
    DeterministicRandom& random, bool allowDifferentLength, std::string& failure,
    std::string* inEnglish) {
    // Each failed attempt overwrites this, so after other lengths were tried it tells of the last
    // of those and not of the old length.
    Failure last;
    const auto fail = [&] {
        failure = last.text;
        if (inEnglish) *inEnglish = last.english;
        return std::nullopt;
    };
    const int count = static_cast<int>(oldAnswers.size());
    if (count < 1 || count > kMostAnswers) {
        last = {Join("số answer ", count, " ngoài khoảng 1-10"),
                Join("the old level has ", count, " answers, and not 1 to 10")};
        return fail();
    }
    std::vector<Slot> slots;
    for (const auto& answer : oldAnswers) {
        const int length = Letters::Length(answer);
        if (length < WordBank::MinLength || length > WordBank::MaxLength) {
            last = {"có answer dài ngoài khoảng 2-10 ký tự",
                    "an old answer has fewer than 2 or more than 10 letters"};
            return fail();
        }
        slots.push_back({length, bank_.IsPopular(answer)});
    }

    // The longest must come first: `PickAnswers` takes the wheel's letters from the first slot's
    // word, and the others have to fit into it.
    std::ranges::stable_sort(slots, std::ranges::greater(), &Slot::length);

    const Request request{levelNumber, distance, wordKeys, answerKeys, random};
    const int wordLength = Letters::Length(oldWord);
    auto draft = TryWithSlots(request, slots, wordLength, MaxAttempts, last);
    if (!draft && allowDifferentLength) {
        for (int length : LengthsNear(wordLength)) {
            auto otherSlots = slots;
            // No answer can be longer than the wheel, and the first one uses all of it. Old
            // lengths 6, 5, 3 become 5, 5, 3 for a wheel of 5, and 7, 5, 3 for one of 7.
            // Popularity stays with its slot.
            for (Slot& slot : otherSlots)
                slot.length = std::min(slot.length, length);
            otherSlots.front().length = length;
            std::ranges::stable_sort(otherSlots, std::ranges::greater(), &Slot::length);
            draft = TryWithSlots(request, otherSlots, length, kAttemptsOfOtherLength, last);
            if (draft) break;
        }
    }
    if (!draft) return fail();

    failure.clear();
    // The old keys go and the new ones come, so that later calls compare with the level as it is
    // now. A failed call has returned before this and leaves both indexes alone. The keys are
    // built before the draft's strings are moved out below.
    wordKeys.Remove(WordKey(oldWord), levelNumber);
    wordKeys.Add(WordKey(draft->word), levelNumber);
    answerKeys.Remove(AnswerKey(oldAnswers), levelNumber);
    answerKeys.Add(AnswerKey(draft->answers), levelNumber);
    return RegeneratedLevel{std::move(draft->word), JoinAnswers(draft->answers),
                            std::move(draft->dataGrid)};
}

// Sorted small letters, so the order on the wheel and the case don't matter: "Tea" and "EAT" both
// give "aet". Splitting into letters first keeps the bytes of an ä together.
std::string LevelRegenerator::WordKey(std::string_view word) {
    auto letters = Letters::Split(Letters::Lower(word));
    std::ranges::sort(letters);
    std::string key;
    for (const auto& letter : letters)
        key += letter;
    return key;
}

// Case, order and spaces around an answer don't matter: "Tea", "at" and "AT ", "tea" both give
// "at|tea".
std::string LevelRegenerator::AnswerKey(const std::vector<std::string>& answers) {
    std::vector<std::string> words;
    for (std::string_view answer : answers)
        words.push_back(Letters::Lower(Letters::Trimmed(answer, " ")));
    std::ranges::sort(words);
    return JoinAnswers(words);
}

// Takes for each letter the highest count in a single answer, not the sum, since answers are
// spelled one at a time. "otto" and "toll" give "oottll".
std::string LevelRegenerator::BuildWord(const std::vector<std::string>& answers) {
    struct Letter {
        std::string text;
        int count;
    };
    std::vector<Letter> word;   // In the order of their first use.
    for (const auto& answer : answers) {
        const auto letters = Letters::Split(answer);
        for (const auto& letter : letters) {
            // A repeated letter is counted again with the same result, which the maximum below
            // absorbs.
            const int count = static_cast<int>(std::ranges::count(letters, letter));
            const auto known = std::ranges::find(word, letter, &Letter::text);
            if (known == word.end())
                word.push_back({letter, count});
            else
                known->count = std::max(known->count, count);
        }
    }
    std::string text;
    for (const Letter& letter : word) {
        for (int i = 0; i < letter.count; ++i)
            text += letter.text;
    }
    return text;
}

std::optional<LevelRegenerator::Draft> LevelRegenerator::TryWithSlots(
    const Request& request, const std::vector<Slot>& slots, int wordLength, int attempts,
    Failure& failure) const {
    // The tests run from cheap to dear, with the search for a layout last. Each failure notes its
    // reason and starts over with newly drawn answers.
    for (int attempt = 0; attempt < attempts; ++attempt) {
        Draft draft{.answers = PickAnswers(slots, request.random, failure)};
        if (draft.answers.empty()) continue;
        draft.word = BuildWord(draft.answers);
        // Later answers use only letters of the first, so the wheel is as long as the first
        // answer. It misses `wordLength` when the old wheel had letters that its longest answer
        // didn't use.
        if (const int length = Letters::Length(draft.word); length != wordLength) {
            failure = {Join("word tạo ra có ", length, " ký tự, level cũ có ", wordLength),
                       Join("the new wheel has ", length, " letters, the old one ", wordLength)};
            continue;
        }
        // The level's own entry is passed over, so its old letters don't rule out a draft.
        if (request.wordKeys.HasOtherLevelNear(WordKey(draft.word), request.levelNumber,
                                               request.distance)) {
            failure = {"word mới trùng với level lân cận", "a level nearby has the new letters"};
            continue;
        }
        if (request.answerKeys.HasOtherLevelNear(AnswerKey(draft.answers), request.levelNumber,
                                                 request.distance)) {
            failure = {"bộ answer mới trùng với level lân cận",
                       "a level nearby has the new answers"};
            continue;
        }
        // The layout search gets its own generator from a single draw. However many numbers it
        // uses, the next attempt continues from the same point.
        const int seed = request.random.Next(std::numeric_limits<int>::max());
        auto rows = CrosswordPlacer::TryBuild(draft.answers, DeterministicRandom(seed));
        if (!rows) {
            failure = {"không xếp được grid", "the words can't be laid out"};
            continue;
        }
        draft.dataGrid = std::move(*rows);
        return draft;
    }
    return std::nullopt;
}

std::vector<std::string> LevelRegenerator::PickAnswers(const std::vector<Slot>& slots,
                                                       DeterministicRandom& random,
                                                       Failure& failure) const {
    std::vector<const WordBank::Entry*> picked;
    std::vector<const WordBank::Entry*> candidates;
    for (const Slot& slot : slots) {
        candidates.clear();
        for (const auto& entry : bank_.GetWords(slot.popular, slot.length)) {
            // The wheel has the letters of the first answer, and no more.
            const bool fits =
                picked.empty() || entry.counts.IsBuildableFrom(picked.front()->counts);
            // `picked` points into `bank_`, which is const, so the pointers stay valid and
            // comparing addresses is enough to keep an entry from being picked twice.
            if (fits && !std::ranges::count(picked, &entry)) candidates.push_back(&entry);
        }
        // Has to come before the draw, as `Next(0)` would divide by zero. Another attempt may
        // still succeed, because another first word lets other words fit.
        if (candidates.empty()) {
            const char* kind = slot.popular ? "popular" : "not popular";
            failure = {
                Join("không có từ ", slot.length, " ký tự (", kind, ") khớp với từ đầu tiên"),
                Join("no word of ", slot.length, " letters (", kind, ") fits the first word")};
            return {};
        }
        picked.push_back(candidates[random.Next(static_cast<int>(candidates.size()))]);
    }
    std::vector<std::string> answers;
    for (const auto* entry : picked)
        answers.push_back(entry->text);
    return answers;
}
