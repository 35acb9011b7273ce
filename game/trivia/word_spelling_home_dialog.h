#pragma once

#include <vector>

#include "game/shell/dialog.h"

class GapSentence;

enum class WordSpellingDialogStatus { HOME, MAIN, GUILDE };

// The grammar quiz: one sentence after the other while some wait, then at which level the next one
// comes. Every answer uses its sentence up; a right one pays a few coins.
class WordSpellingHomeDialog : public Dialog {
public:
    static inline Ref<WordSpellingHomeDialog> instance;   // Set when one is made.

    Ref<Component> mainHolder;   // A question.
    Ref<Label> header;           // The very first one says what this is.
    Ref<GapSentence> questionTxt;
    std::vector<Ref<Button>> answerBtns;
    Ref<Component> guilde;   // Word that none is left.
    Ref<Label> guideTxt;
    Ref<Button> buttonOK;

    static void ShowDialogWordSpelling(WordSpellingDialogStatus status, bool isFirstLaunch);
    void Init(WordSpellingDialogStatus status, bool isFirstLaunch);

    void OnCreate() override;
    void Close() override;

    void OnAnswer(int option);

private:
    void ShowQuestion(bool isFirstLaunch);
    void ShowGuide(bool isFirstLaunch);
    Routine GoOn(float after);

    bool isCompleted_ = true;   // The question that is shown has been answered.
    int answer_ = 0;
};
