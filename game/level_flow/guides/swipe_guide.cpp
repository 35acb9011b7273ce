/*
 * Sets up the idle hand on early main levels and, for a player who hasn't had the first lesson,
 * asks for one word after another. Finding an answer closes the current request, and once the
 * answer is shown the next one is made. OpenGuide has to come before TeachFirstWords, which uses
 * the controller that OnWheel creates.
 */
#include "game/level_flow/guides/swipe_guide.h"

#include "engine/core/scene_class.h"
#include "game/level_flow/guides/guide_controller_qz.h"
#include "game/level_flow/guides/word_guide.h"
#include "game/play/board_base.h"
#include "game/play/play_host.h"
#include "game/state/cutils_play.h"

SCENE_CLASS(SwipeGuide, Behaviour)

namespace {

constexpr int kHandUntilLevel = 5;
constexpr int kIdleSeconds = 6;
constexpr int kIdleSecondsOfOldHands = 10;   // Of those who know the daily puzzle, too.
constexpr int kIdleAtFirst = 4;              // So long the first word counts as idle already.
constexpr float kWordIsRead = 0.5f;          // Seconds from a found word to the next one.
constexpr float kHandFollows = 0.3f;

}   // namespace

void SwipeGuide::OnStart() {
    if (BoardBase::current->Rules().mode != PlayMode::MAIN ||
        PlayHost::Current().LevelNumber() > kHandUntilLevel)
        return;
    const bool isFirst = !CUtils::GetIsShowGuideLevelOne();
    GuideControllerQZ::OnWheel().OpenGuide(
        isFirst || !CUtils::IsFirstPlayDaily() ? kIdleSeconds : kIdleSecondsOfOldHands,
        isFirst ? GuideControllerQZ::kFirstWords : GuideControllerQZ::kReminder);
    if (isFirst) TeachFirstWords();
}

void SwipeGuide::TeachFirstWords() {
    // With a limit of 6 seconds and 4 already counted, the hand comes to the first word after two
    // idle ticks.
    GuideControllerQZ::Instance->time = kIdleAtFirst;
    Listen(PlayEvents::onBoardEntered, [this] { Run(AskForNext(0)); });
    Listen(PlayEvents::onAnswerFound, [this](const FoundAnswer&) {
        // Counted when the word is found, before AskForNext looks at it to tell the second request
        // from the others.
        ++answersFound_;
        if (guide_) guide_->Close();
    });
    Listen(PlayEvents::onAnswerShown, [this](const FoundAnswer&) { Run(AskForNext(kWordIsRead)); });
}

Routine SwipeGuide::AskForNext(float delay) {
    co_await Seconds(delay);
    co_await PlayHost::Quiet();
    const BoardModel& board = BoardBase::current->Model();
    const int answer = board.FirstOpenAnswer();
    // One answer found means that the second is being asked for. Only this request sends the hand
    // without waiting for idleness; the others leave it to the idle counter.
    const bool isSecond = answersFound_ == 1;
    if (!guide_) guide_ = Owner().Spawn<WordGuide>("word_guide");
    guide_->Ask(answer, isSecond ? "main_guideSwipe1" : "main_guideSwipe");
    if (!isSecond) co_return;
    co_await Seconds(kHandFollows);
    // The player may have found the word during the last 0.3 seconds, which closes the guide.
    if (guide_->IsOpen())
        GuideControllerQZ::Instance->Guide(board.answers[answer], GuideControllerQZ::kFirstWords);
}
