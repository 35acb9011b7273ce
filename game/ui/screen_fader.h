#pragma once

#include <functional>

#include "engine/core/service.h"

class Label;

// Covers the screen: while the game waits for an ad, a sign-in or a picture, and between scenes.
class ScreenFader : public Service<ScreenFader> {
public:
    using Task = std::function<void()>;

    static constexpr float DURATION = 0.37f;   // Of a fade, in seconds.

    // It goes with whoever raised it: when that calls `HideLoading`, isn't seen any more or has
    // gone. Without the text it may also hide by itself.
    static void ShowLoading(Component& owner, bool autoHide, bool hasText, float secondsToHide = 5);
    static void HideLoading(const Component& owner);   // Another one's cover stays.

    static void FadeOut(Task done = nullptr);   // To the cover,
    static void FadeIn(Task done = nullptr);    // and back to the scene. Follows a load by itself.
    static void GotoScene(int scene);

    Ref<Component> loadingOverlay;
    Ref<Label> loadingText;
    Ref<Component> cover;

    void OnCreate() override;
    void OnFrame() override;

private:
    static ScreenFader& Get();
    void AnimLoading();
    void Uncover();

    Ref<Component> loadsFor_;
    int countFrame_ = 0;
    bool isOut_ = false;
};
