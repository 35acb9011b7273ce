/*
 * Puts one question on the note: its landmark, its text, its place in the run and the bar of the
 * run.
 */
#include "game/trivia/question_note.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/locale/data_multi_language.h"
#include "game/trivia/mini_game_event.h"
#include "game/trivia/run_bar.h"

SCENE_CLASS(QuestionNote, Picture, landmark, numQuestion, runBar, questionMiniGame)

void QuestionNote::Show(const MiniGameQuestion& question) {
    const int answered = MiniGameEvent::Answered(), all = MiniGameEvent::QuestionsInRun();
    landmark->SetPicture({Join("icons/landmark_", question.landmark)});
    // Answered() is the count before this question: with 3 answered of 10, the label ends in 4/10.
    numQuestion->SetText(
        Join(DataMultiLanguage::Get("trivia_question"), ' ', answered + 1, '/', all));
    runBar->Show(answered, all, true);
    questionMiniGame->SetText(question.question);
}
