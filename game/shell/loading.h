#pragma once

#include "engine/core/component.h"

class Slider;

// Scene 0, the first of every run. It leads a new player by the choice of a language to the first
// level, others home. It only takes its own pauses: whatever is read or filled goes on beside it.
class Loading : public Component {
public:
    static inline Ref<Loading> instance;

    Ref<Component> titleGame;
    Ref<Component> contentLoading;   // The bar and what lives around it.
    Ref<Slider> slider;

    void OnCreate() override { instance = this; }
    void OnStart() override;

    void LoadScene();   // The language is chosen.
    void LoadGame();

private:
    Routine Start();
    Routine Leave(int scene);
    void ShowLanguages();

    bool leaves_ = false;
};
