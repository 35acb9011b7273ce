#include "tools/levelgen/level_picker.h"

#include <algorithm>
#include <stdexcept>

#include "tools/levelgen/letter_order.h"

namespace {

constexpr int kWindow = 1000;   // Levels over which a word's share is counted.
constexpr int kRest = 8;        // Levels until a word may return.
constexpr int kOrderTries = 60;
constexpr int kBoardTries = 5;   // Enough to know that there is one.

}   // namespace

LevelPicker::LevelPicker(const Lexicon& lexicon, Course course, int64_t seed)
    : lexicon_(lexicon),
      course_(course),
      random_(seed),
      lastUse_(lexicon.Answers().size(), -1000),
      uses_(lexicon.Answers().size()),
      window_(kWindow) {
    for (int letters = 0; letters <= 7; ++letters) {
        if (letters < 3)
            wheels_.emplace_back();
        else if (course == Course::Pack)
            wheels_.push_back(FindPackWheels(lexicon, letters));
        else
            wheels_.push_back(FindWheels(lexicon, letters));
        auto& wheels = wheels_.back();
        for (int i = static_cast<int>(wheels.size()) - 1; i > 0; --i) {
            std::swap(wheels[i], wheels[random_.Next(i + 1)]);
        }
    }
}

PickedLevel LevelPicker::Next() {
    LevelGoal goal = GoalOf(course_, index_, static_cast<int>(lexicon_.Answers().size()));
    PickedLevel level;
    for (;; --goal.answers) {
        if (goal.answers < 2)
            throw std::runtime_error("no words left for level " + std::to_string(index_ + 1));
        auto& wheels = wheels_[goal.wheel];
        // Any of the wheels that have waited longest, then the others.
        const int first = random_.Next(std::max<int>(1, wheels.size() / 4));
        for (size_t i = first; i < wheels.size(); ++i) {
            if (!Pick(wheels[i], goal, level)) continue;
            std::rotate(wheels.begin() + i, wheels.begin() + i + 1, wheels.end());
            Remember(picked_);
            ++index_;
            return level;
        }
    }
}

bool LevelPicker::Pick(const Wheel& wheel, const LevelGoal& goal, PickedLevel& level) {
    if (!PickAnswers(wheel, goal)) return false;
    std::ranges::sort(picked_);
    std::string key;
    for (int answer : picked_)
        key += std::to_string(answer) + ' ';
    if (answerSets_.contains(key)) return false;

    level.answers.clear();
    for (int answer : picked_)
        level.answers.push_back(lexicon_.Answers()[answer].letters);
    std::ranges::stable_sort(level.answers, std::ranges::greater(), &std::string::size);
    level.pieces = wheel.pieces;
    if (!HideAnswers(level)) return false;
    level.board = layout_.Find(level.answers, kBoardTries, random_);
    if (!level.board) return false;
    answerSets_.insert(std::move(key));
    return true;
}

bool LevelPicker::PickAnswers(const Wheel& wheel, const LevelGoal& goal) {
    const auto& words = lexicon_.Answers();
    const auto MayCome = [&](int answer) {
        return answer < goal.rank && index_ - lastUse_[answer] > kRest;
    };
    candidates_.clear();
    for (int answer : wheel.whole) {
        if (MayCome(answer)) candidates_.push_back({answer, WeightOf(answer)});
    }
    if (candidates_.empty()) return false;
    picked_.clear();
    int shortAnswers = 0;
    for (;;) {
        int64_t sum = 0;
        for (const auto& candidate : candidates_)
            sum += candidate.weight;
        if (sum == 0) return false;
        auto draw = static_cast<int64_t>(random_.NextUInt64() % static_cast<uint64_t>(sum));
        auto chosen = candidates_.begin();
        for (; draw >= chosen->weight; ++chosen)
            draw -= chosen->weight;
        const int answer = chosen->answer;
        picked_.push_back(answer);
        if (static_cast<int>(picked_.size()) == goal.answers) return true;

        if (picked_.size() == 1) {
            candidates_.clear();
            for (int other : wheel.answers) {
                if (MayCome(other)) candidates_.push_back({other, WeightOf(other)});
            }
        }
        shortAnswers += words[answer].letters.size() == 3;
        std::erase_if(candidates_, [&](const Candidate& candidate) {
            return candidate.answer == answer ||
                   (shortAnswers == goal.shortAnswers &&
                    words[candidate.answer].letters.size() == 3) ||
                   std::ranges::count(words[answer].kin, candidate.answer) > 0;
        });
        if (candidates_.size() + picked_.size() < static_cast<size_t>(goal.answers)) return false;
    }
}

bool LevelPicker::HideAnswers(PickedLevel& level) {
    const int count = static_cast<int>(level.pieces.size());
    const auto& arrangements = FirstArrangements(course_, index_, count);
    for (int i = 0; i < kOrderTries; ++i) {
        for (int n = count - 1; n > 0; --n) {
            std::swap(level.pieces[n], level.pieces[random_.Next(n + 1)]);
        }
        if (std::ranges::none_of(arrangements, [&](const auto& arrangement) {
                return ShowsAnswer(level.pieces, arrangement, level.answers);
            })) {
            return true;
        }
    }
    return count == 3;   // Three letters show every word, whatever their order.
}

int64_t LevelPicker::WeightOf(int answer) const {
    // Falls steeply once the word's share comes near 2 %.
    constexpr int64_t kHalf = 100;
    const int64_t share = int64_t{uses_[answer]} * kHalf * 50 / kWindow;
    return 1 + 1000 * kHalf * kHalf * kHalf * kHalf /
                   (kHalf * kHalf * kHalf * kHalf + share * share * share * share);
}

void LevelPicker::Remember(const std::vector<int>& answers) {
    auto& oldest = window_[index_ % kWindow];
    for (int answer : oldest)
        --uses_[answer];
    oldest = answers;
    for (int answer : answers) {
        ++uses_[answer];
        lastUse_[answer] = index_;
    }
}
