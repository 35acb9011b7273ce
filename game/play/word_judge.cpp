/*
 * Weighs a drawn word: answers of the board come first, then words of the dictionary, and what is
 * left is wrong. Judge keeps nothing between calls, while CountsAsLostTouch remembers the run of
 * single letters.
 */
#include "game/play/word_judge.h"

#include "engine/core/letters.h"

namespace {

constexpr int kShortestExtraWord = 3;

bool ExtraWordsCount(const ModeRules& rules, const WordJudge::Facts& facts) {
    return rules.extraWords == ModeRules::ExtraWords::Always ||
           (rules.extraWords == ModeRules::ExtraWords::AfterFirstLevel && facts.firstLevelPassed);
}

}   // namespace

Judgement WordJudge::Judge(std::string_view word, const BoardModel& board, const ModeRules& rules,
                           const Facts& facts) {
    const int length = Letters::Length(word);
    if (length == 0) return {};

    Judgement judgement{.verdict = Verdict::Wrong, .answer = board.ContainAnswer(word)};
    if (judgement.answer >= 0) {
        judgement.verdict =
            board.CheckLineWordIsShow(judgement.answer) ? Verdict::Repeated : Verdict::Answer;
        return judgement;
    }
    // Needs a word unknown to the dictionary, so it can only go with the verdict Wrong.
    judgement.lengthNotice = length >= 2 && length <= rules.longestNoticedWord &&
                             facts.level >= rules.lengthNoticeFromLevel && !facts.inDictionary &&
                             !board.HasAnswerOfLength(length);
    // If the shortest answer has five letters, this holds for words of three or four, but not of
    // two.
    const bool belowShortest =
        length >= kShortestExtraWord && length < board.ShortestAnswerLength();
    if (length >= kShortestExtraWord && facts.inDictionary && ExtraWordsCount(rules, facts)) {
        judgement.verdict = belowShortest ? Verdict::TooShort : Verdict::Extra;
    } else {
        // A dictionary word also lands here while extra words don't count yet, and stays Wrong.
        judgement.tellsShort = belowShortest && rules.tellsShortWords;
    }
    return judgement;
}

bool WordJudge::CountsAsLostTouch(std::string_view word, bool noticeShows) {
    // An empty or longer word, or a notice on show, breaks the row.
    if (Letters::Length(word) != 1 || noticeShows) {
        singleLetters_ = 0;
        return false;
    }
    if (++singleLetters_ < 3) return false;
    singleLetters_ = 0;
    return true;
}
