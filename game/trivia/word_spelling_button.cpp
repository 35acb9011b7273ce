/*
 * Keeps the quiz button up to date: it is drawn anew when made and at each change of the quiz.
 */
#include "game/trivia/word_spelling_button.h"

#include "engine/core/scene_class.h"
#include "game/state/config_controller.h"
#include "game/trivia/word_spelling_quiz.h"
#include "game/ui/feature_button.h"
#include "game/ui/progress_ring.h"

SCENE_CLASS(WordSpellingButton, Behaviour, isLevelEnd)

void WordSpellingButton::OnCreate() {
    Behaviour::OnCreate();
    Listen(static_cast<FeatureButton&>(Owner()).click, [] { WordSpellingQuiz::Open(); });
    Listen(WordSpellingQuiz::onChanged, [this] { Update(); });
    Update();
}

void WordSpellingButton::Update() {
    // At a level's end the next one has been reached already.
    const int reached = ConfigController::GetLevelMaxReached() - isLevelEnd;
    Owner().SetActive(WordSpellingQuiz::IsOffered(reached));
    const int waiting = WordSpellingQuiz::Waiting();
    // Waiting questions fill the ring, whatever the progress to the next level.
    Owner().Get<ProgressRing>()->Show(
        {.share = waiting > 0 ? 1 : WordSpellingQuiz::Progress(), .gifts = waiting});
}
