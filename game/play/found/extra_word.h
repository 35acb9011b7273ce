#pragma once

#include <string>

#include "engine/core/component.h"

class Button;
class Picture;
class Plate;

// The jar beside the wheel, of every mode. Words of the dictionary that are no answers fly into it;
// a full one opens its dialog, where it pays. It comes to the screen with the player's first extra
// word.
class ExtraWord : public Component {
public:
    static inline Ref<ExtraWord> instance;

    Ref<Button> jar;
    Ref<Picture> progress;   // The ring.
    Ref<Plate> numExtraWordText;
    Ref<Component> lightOpenEffect;   // Both are seen while it is full.
    Ref<Component> imageClaim;
    Ref<Plate> existMessage;   // "You have this one."

    // The last word that was drawn, if it was found long ago; upper case. Dialogs point at it.
    std::string ExtraWordAlready;

    static int Target();   // Words that fill it.
    static bool IsFull();

    void OnCreate() override;
    void OnStart() override;

    // A word of the dictionary that is no answer here.
    void ProcessWorld(const std::string& word);
    void UpdateUI();   // Shows how full it is. A full one opens the dialog.

private:
    void AddNewExtraWord(const std::string& word);
    void Fly();
    void OnTextMoveToComplete();
    void ShowMessage(const std::string& word);
    void SlideIn();
    Routine OpenDialog();

    std::string messageWord_;   // What the message shows.
    bool isFirst_ = false;      // The player's first one flies.
    RoutineId opening_ = 0;
};
