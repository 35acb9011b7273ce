/*
 * Shows the quiz as a loop: ShowQuestion() fills the note, OnAnswer() marks the buttons and books
 * the answer, and GoOn() waits, fades and calls Init() again, with a further question or with the
 * guide. The question stays the quiz's own: this dialog keeps only the index of the right answer
 * and whether one was given.
 */
#include "game/trivia/word_spelling_home_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/locale/data_multi_language.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/prefs_modes.h"
#include "game/trivia/gap_sentence.h"
#include "game/trivia/word_spelling_quiz.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(WordSpellingHomeDialog, Dialog, mainHolder, header, questionTxt, answerBtns, guilde,
            guideTxt, buttonOK, OnAnswer)

namespace {

constexpr float kRightIsRead = 1.4f;   // Seconds, as are all below.
constexpr float kWrongIsRead = 2.2f;   // The right answer wants to be learned.
constexpr float kChanges = 0.25f;
constexpr float kSlides = 60;   // Units.
constexpr float kPale = 0.45f;

}   // namespace

void WordSpellingHomeDialog::OnCreate() {
    Dialog::OnCreate();
    if (!instance) instance = this;
}

void WordSpellingHomeDialog::ShowDialogWordSpelling(WordSpellingDialogStatus status,
                                                    bool isFirstLaunch) {
    // ShowDialog() is expected to make the dialog, whose OnCreate() sets `instance`; hence the
    // second check before it is used.
    if (!instance) {
        DialogController::instance->ShowDialog(DialogType::MiniGameWordSpellingHomeDialog,
                                               DialogShow::STACK);
    }
    if (instance) instance->Init(status, isFirstLaunch);
}

void WordSpellingHomeDialog::Init(WordSpellingDialogStatus status, bool isFirstLaunch) {
    // HOME matches neither branch and leaves the dialog as it is.
    if (status == WordSpellingDialogStatus::MAIN)
        ShowQuestion(isFirstLaunch);
    else if (status == WordSpellingDialogStatus::GUILDE)
        ShowGuide(isFirstLaunch);
}

void WordSpellingHomeDialog::ShowQuestion(bool isFirstLaunch) {
    const WordSpellingQuiz::Question* question = WordSpellingQuiz::Next();
    // Without a question there is nothing to show, so the dialog closes instead of standing empty.
    if (!question) return Close();
    guilde->Hide();
    mainHolder->Show();
    // Opens the question for one answer; until here OnAnswer() turns every touch away.
    isCompleted_ = false;
    answer_ = question->answerIndex;
    const bool isFirst = Prefs::CurrentWordSpellingLevel == 0;
    header->SetText(Text::Key(isFirst ? "wordSpelling_introduction" : "wordSpelling_header"));
    questionTxt->SetSentence(question->question);
    // The buttons index `answerOptions`, which holds three, so there may be no more than three of
    // them.
    for (int i = 0; i < static_cast<int>(answerBtns.size()); ++i) {
        Button& button = *answerBtns[i];
        button.SetFace({"ui/row"});
        button.SetText(question->answerOptions[i]);
        button.interactable = true;
        button.alpha = 1;
        button.Find("right")->Hide();
        button.Find("wrong")->Hide();
    }
    if (isFirstLaunch) return;
    // GoOn() left the holder at alpha 0. A dialog that has just opened skips this.
    FadeTo(*mainHolder, 1, kChanges);
    MoveXTo(*mainHolder, kSlides, kChanges).From();
}

void WordSpellingHomeDialog::OnAnswer(int option) {
    // Sets the flag and tests its old value in one step, so a second touch can't use up another
    // question or pay twice.
    if (std::exchange(isCompleted_, true)) return;
    // Read before Answer() below, which moves Next() on to the following question.
    const WordSpellingQuiz::Question& question = *WordSpellingQuiz::Next();
    const bool isRight = option == answer_;
    Sound::Play(isRight ? Sound::Others::Match : Sound::Others::MatchFail);
    questionTxt->Fill(question.answerOptions[answer_]);
    for (int i = 0; i < static_cast<int>(answerBtns.size()); ++i) {
        Button& button = *answerBtns[i];
        button.interactable = false;
        if (i == answer_) {
            button.SetFace({"ui/row_chosen"});
            button.Find("right")->Show();
        } else if (i == option) {
            button.SetFace({"ui/row_wrong"});
            button.Find("wrong")->Show();
        } else {
            FadeTo(button, kPale, kChanges);
        }
    }
    const int ticket = WordSpellingQuiz::Answer(isRight);
    WordSpellingQuiz::onChanged();
    // A wrong answer gives ticket 0, and then no coins fly. Otherwise they start from the button
    // that was touched.
    if (ticket) MonoUtils::MoveReward(ticket, {.from = answerBtns[option]->WorldPosition()});
    Run(GoOn(isRight ? kRightIsRead : kWrongIsRead));
}

Routine WordSpellingHomeDialog::GoOn(float after) {
    co_await Seconds(after);
    FadeTo(*mainHolder, 0, kChanges);
    co_await Seconds(kChanges);
    // Waiting() is asked only now, with the answer already booked, so the last question leads to
    // the guide.
    Init(WordSpellingQuiz::Waiting() > 0 ? WordSpellingDialogStatus::MAIN
                                         : WordSpellingDialogStatus::GUILDE,
         false);
}

void WordSpellingHomeDialog::ShowGuide(bool isFirstLaunch) {
    mainHolder->Hide();
    guilde->Show();
    if (!isFirstLaunch) FadeTo(*guilde, 0, kChanges).From();
    const bool isComplete = WordSpellingQuiz::IsComplete();
    guideTxt->SetText(isComplete ? Text::Key("wordspelling_complete")
                                 : Text(DataMultiLanguage::Get("wordSpelling_message",
                                                               WordSpellingQuiz::NextLevel())));
    buttonOK->SetText(Text::Key(isComplete ? "common_close" : "common_ok"));
}

void WordSpellingHomeDialog::Close() {
    Dialog::Close();
    // Listeners such as the quiz button redraw themselves after the dialog has gone.
    WordSpellingQuiz::onChanged();
}
