#pragma once

#include "engine/draw/picture.h"

class Label;
class RunBar;
struct MiniGameQuestion;

// What is asked, and where in the run it stands.
class QuestionNote : public Picture {
public:
    Ref<Picture> landmark;
    Ref<Label> numQuestion;
    Ref<RunBar> runBar;
    Ref<Label> questionMiniGame;

    void Show(const MiniGameQuestion& question);
};
