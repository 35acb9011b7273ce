/*
 * Makes the levels of a course in order, drawing by weight from a generator with a fixed seed.
 * Next takes the given words for the first main levels; for others Pick goes through answer
 * counts, wheel sizes and wheels until one yields answers that Finish can hide and lay out.
 * `picked_` carries the answer numbers between these steps, up to Remember, which records them for
 * the levels to come. `index_` is the level in work, counted from 0, and all waiting times are
 * measured from it.
 */
#include "tools/levelgen/level_picker.h"

#include <algorithm>
#include <array>
#include <numeric>
#include <stdexcept>

#include "tools/levelgen/letter_order.h"
#include "tools/levelgen/word_rest.h"

namespace {

constexpr int kMostPieces = 7;
// So far back that an unused wheel passes any rest, even at level 0.
constexpr int kNever = -1'000'000;
constexpr int kWheelRest = 1000;
constexpr int kPieceRest = 10;   // Packs until a long piece may return.
constexpr int kCountedLevels = 1000;
constexpr int kMostUses = 26;    // Of one word within so many levels.
constexpr int kBoardTries = 8;   // Enough to know that there is one.

}   // namespace

LevelPicker::LevelPicker(const Lexicon& lexicon, Course course)
    : lexicon_(lexicon),
      course_(course),
      random_(0),
      pools_(kMostPieces + 1),
      longPieces_(kPieceRest),
      counted_(kCountedLevels),
      levelsOf_(lexicon.Answers().size()) {
    // Common words come more often, and long ones.
    constexpr int64_t kHalfRank = 4000;
    for (const auto& word : lexicon.Answers()) {
        const auto length = static_cast<int64_t>(word.letters.size());
        // The weight grows with the length and halves at rank 4000: five letters at that rank give
        // 1000 * 5 * 4000 / 8000 = 2500, at rank 0 they give 5000.
        wordWeights_.push_back(1000 * length * kHalfRank / (kHalfRank + word.rank));
    }
    for (int size = 3; size <= kMostPieces; ++size) {
        WheelPool& pool = pools_[size];
        pool.wheels =
            course == Course::Pack ? FindPackWheels(lexicon, size) : FindWheels(lexicon, size);
        pool.lastUse.assign(pool.wheels.size(), kNever);
        pool.order.resize(pool.wheels.size());
        std::iota(pool.order.begin(), pool.order.end(), 0);
        random_.Shuffle(pool.order);
    }
}

PickedLevel LevelPicker::Next() {
    const auto& first = lexicon_.FirstLevels();
    PickedLevel level;
    if (course_ == Course::Main && index_ < static_cast<int>(first.size()))
        TakeChosen(first[index_], level);
    else
        Pick(level);
    // Remember files the level under `index_`, so it has to run before the count moves on.
    Remember(level);
    ++index_;
    return level;
}

void LevelPicker::Pick(PickedLevel& level) {
    LevelGoal goal = GoalOf(course_, index_);
    // All sizes are tried before one answer is given up. With fewer than two answers left to ask
    // for, the search ends in the exception.
    for (; goal.answers >= 2; --goal.answers) {
        // A language that is short of such wheels takes longer ones before it takes fewer answers.
        for (int size = goal.wheel; size <= goal.longestWheel; ++size) {
            if (PickWheel(size, goal, level)) return;
        }
    }
    throw std::runtime_error("no words left for level " + std::to_string(index_ + 1));
}

void LevelPicker::TakeChosen(const std::vector<int>& answers, PickedLevel& level) {
    // Takes the place of PickAnswers: Finish and Remember both read `picked_`.
    picked_ = answers;
    // The longest word takes all letters.
    const int longest = *std::ranges::max_element(
        answers, {}, [&](int answer) { return lexicon_.Answers()[answer].letters.size(); });
    WheelPool& pool = pools_[lexicon_.Answers()[longest].letters.size()];
    const auto wheel = std::ranges::find_if(
        pool.wheels, [&](const Wheel& any) { return std::ranges::count(any.whole, longest) > 0; });
    const bool isSpelled = std::ranges::all_of(
        answers, [&](int answer) { return std::ranges::count(wheel->answers, answer) > 0; });
    if (!isSpelled || !Finish(*wheel, level)) {
        throw std::runtime_error("the words chosen for " + lexicon_.Language() + " level " +
                                 std::to_string(index_ + 1) + " make none");
    }
    // Noted so that PickWheel lets this wheel rest too.
    pool.lastUse[wheel - pool.wheels.begin()] = index_;
}

bool LevelPicker::PickWheel(int size, const LevelGoal& goal, PickedLevel& level) {
    WheelPool& pool = pools_[size];
    const int count = static_cast<int>(pool.order.size());
    // Where there are few wheels, they return earlier.
    const int rest = std::min(kWheelRest, count / 2);
    // Starts at random in about the first quarter, among those that have waited longest, so the
    // wheels don't come round in a fixed cycle. The index wraps, so each wheel is looked at once
    // at most.
    const int start = random_.Next(count / 4 + 1);
    for (int tried = 0; tried < count; ++tried) {
        const int i = (start + tried) % count;
        const int wheel = pool.order[i];
        if (index_ - pool.lastUse[wheel] < rest) continue;
        if (!PickFrom(pool.wheels[wheel], goal, level)) continue;
        pool.lastUse[wheel] = index_;
        // Moves the used wheel to the end and the later ones up by one: 4, 7, 2, 9 with i = 1
        // becomes 4, 2, 9, 7.
        std::rotate(pool.order.begin() + i, pool.order.begin() + i + 1, pool.order.end());
        return true;
    }
    return false;
}

bool LevelPicker::PickFrom(const Wheel& wheel, const LevelGoal& goal, PickedLevel& level) {
    if (static_cast<int>(wheel.answers.size()) < goal.answers) return false;
    if (course_ == Course::Pack && std::ranges::count(longPieces_, wheel.pieces.front())) {
        return false;
    }
    // The order matters: PickAnswers fills `picked_`, which the other two read.
    return PickAnswers(wheel, goal) && !RepeatsALevel() && Finish(wheel, level);
}

bool LevelPicker::Finish(const Wheel& wheel, PickedLevel& level) {
    // Sorting makes the key the same whatever the order of picking: 7, 3 and 3, 7 both give "3 7
    // ". The spaces keep 1, 23 apart from 12, 3.
    std::ranges::sort(picked_);
    std::string key;
    for (int answer : picked_) {
        key += std::to_string(answer);
        key += ' ';
    }
    if (answerSets_.contains(key)) return false;

    level.answers.clear();
    for (int answer : picked_)
        level.answers.push_back(lexicon_.Answers()[answer].letters);
    std::ranges::stable_sort(level.answers, std::ranges::greater(), &std::string::size);
    level.pieces = wheel.pieces;
    if (!HideAnswers(level.pieces, level.answers, course_, index_, random_)) return false;
    level.board = layout_.Find(level.answers, kBoardTries, random_);
    if (!level.board) return false;
    // Only a finished level leaves its key, so answers that failed here may be tried again with
    // another wheel.
    answerSets_.insert(std::move(key));
    return true;
}

bool LevelPicker::PickAnswers(const Wheel& wheel, const LevelGoal& goal) {
    const auto& words = lexicon_.Answers();
    picked_.clear();
    candidates_.clear();
    AddCandidates(wheel.whole, goal);   // One answer takes all letters.
    int shortAnswers = 0;
    while (!candidates_.empty()) {
        int64_t sum = 0;
        for (const auto& candidate : candidates_)
            sum += candidate.weight;
        // A draw by weight: with 5, 3 and 2 the sum is 10, and a draw of 6 passes the first,
        // leaves 1 and stops at the second. `draw` is below the sum, so the loop ends within the
        // list.
        auto draw = static_cast<int64_t>(random_.NextUInt64() % static_cast<uint64_t>(sum));
        auto chosen = candidates_.begin();
        for (; draw >= chosen->weight; ++chosen)
            draw -= chosen->weight;
        const int answer = chosen->answer;
        picked_.push_back(answer);
        if (static_cast<int>(picked_.size()) == goal.answers) return true;

        if (picked_.size() == 1) {
            // Only the first answer had to use all letters; the rest come from everything that the
            // wheel spells.
            candidates_.clear();
            AddCandidates(wheel.answers, goal);
        }
        shortAnswers += words[answer].letters.size() == 3;
        // Removes the word itself, its kin and, when the count of three-letter answers has reached
        // the goal, the others of that length.
        std::erase_if(candidates_, [&](const Candidate& other) {
            return other.answer == answer || std::ranges::count(words[answer].kin, other.answer) ||
                   (shortAnswers == goal.shortAnswers && words[other.answer].letters.size() == 3);
        });
        // Gives up early: two picked and two candidates can't make five.
        if (candidates_.size() + picked_.size() < static_cast<size_t>(goal.answers)) return false;
    }
    return false;
}

void LevelPicker::AddCandidates(const std::vector<int>& answers, const LevelGoal& goal) {
    // A word comes less often the nearer it is to 2 % of the levels.
    static constexpr auto kWeights = [] {
        constexpr int64_t kHalf = kCountedLevels / 50;
        constexpr int64_t kHalf4 = kHalf * kHalf * kHalf * kHalf;
        std::array<int64_t, kMostUses> weights{};
        for (int64_t uses = 0; uses < kMostUses; ++uses) {
            // The fourth power keeps the weight high at first and then lets it fall fast: 941 for
            // 10 uses, 500 for 20, 290 for 25.
            weights[uses] = 1000 * kHalf4 / (kHalf4 + uses * uses * uses * uses);
        }
        return weights;
    }();
    // The first levels count for more: there are few of them yet.
    const int counted = std::clamp(index_, 100, kCountedLevels);
    for (int answer : answers) {
        // Leaves at the first number that is too high, so the list has to be in ascending order.
        if (answer >= goal.rank) break;
        const auto& levels = levelsOf_[answer];
        const int uses = static_cast<int>(levels.size());
        if (uses >= kMostUses || (uses > 0 && index_ - levels.back() <= kWordRest)) continue;
        // Uses scaled to 1000 levels: at index 50 `counted` is 100, so 3 uses make a share of 30
        // and 4 shut the word out. Shares from 25 to 39 all weigh as 25.
        const int share = uses * kCountedLevels / counted;
        if (share >= 40) continue;
        candidates_.push_back(
            {answer, wordWeights_[answer] * kWeights[std::min(share, kMostUses - 1)]});
    }
}

bool LevelPicker::RepeatsALevel() const {
    std::array<size_t, kLevelRest> shared{};   // Answers with each of the last levels.
    for (int answer : picked_) {
        const auto& levels = levelsOf_[answer];
        // The levels of a word are in ascending order, so the walk goes from the newest and can
        // stop at the first that is too old.
        for (auto level = levels.rbegin(); level != levels.rend(); ++level) {
            if (index_ - *level > kLevelRest) break;
            const size_t size = std::min(picked_.size(), counted_[*level % kCountedLevels].size());
            // More than half of the smaller set is too much: with four answers each, two in common
            // pass and three don't.
            if (2 * ++shared[*level % kLevelRest] > size) return true;
        }
    }
    return false;
}

void LevelPicker::Remember(const PickedLevel& level) {
    // A ring: at index 1200 this slot holds the answers of level index 200. That is the oldest
    // entry in the list of each of them, so the first one is erased.
    auto& oldest = counted_[index_ % kCountedLevels];
    for (int answer : oldest)
        levelsOf_[answer].erase(levelsOf_[answer].begin());
    oldest = picked_;
    for (int answer : picked_)
        levelsOf_[answer].push_back(index_);
    if (course_ != Course::Pack) return;
    // Also a ring, which keeps the longest piece of each of the last ten packs for PickFrom.
    longPieces_[index_ % kPieceRest] =
        *std::ranges::max_element(level.pieces, {}, &std::string::size);
}
