#include "game/trivia/word_spelling_button.h"

#include "engine/core/scene_class.h"
#include "game/state/config_controller.h"
#include "game/trivia/word_spelling_quiz.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(WordSpellingButton, Behaviour)

namespace {

constexpr int kMostShown = 9;

}   // namespace

void WordSpellingButton::OnCreate() {
    Behaviour::OnCreate();
    Listen(static_cast<FeatureButton&>(Owner()).click, [] { WordSpellingQuiz::Open(); });
    Listen(WordSpellingQuiz::onChanged, [this] { Update(); });
    Update();
}

void WordSpellingButton::Update() {
    auto& button = static_cast<FeatureButton&>(Owner());
    button.SetActive(WordSpellingQuiz::IsOffered(ConfigController::GetLevelMaxReached()));
    const int waiting = WordSpellingQuiz::Waiting();
    button.ShowNews(waiting > 0, waiting > kMostShown ? Join(kMostShown, '+') : Join(waiting));
}
