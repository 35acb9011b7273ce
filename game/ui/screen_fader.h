#pragma once

#include <functional>

#include "engine/core/service.h"

class Label;

// Covers the screen: while the game waits for an ad, a sign-in or a picture, and between scenes.
class ScreenFader : public Service<ScreenFader> {
public:
    using Task = std::function<void()>;

    static constexpr float DURATION = 0.37f;   // Of a fade, in seconds.

    // With the text it stays until `HideLoading`; without it may hide by itself.
    static void ShowLoading(bool autoHide, bool hasText, float secondsToHide = 5);
    static void HideLoading();

    static void FadeOut(Task done = nullptr);   // To the cover,
    static void FadeIn(Task done = nullptr);    // and back to the scene. Follows a load by itself.
    static void GotoScene(int scene);

    Ref<Component> loadingOverlay;
    Ref<Label> loadingText;
    Ref<Component> cover;

    void OnCreate() override;

private:
    static ScreenFader& Get();
    void AnimLoading();

    int countFrame_ = 0;
    bool isOut_ = false;
};
