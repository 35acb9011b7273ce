/*
 * One fader, spawned on first use, runs two separate covers: a loading overlay that belongs to the
 * component that raised it, and a plain cover that fades between scenes. GotoScene fades out, then
 * loads; the load's signal finds isOut_ set and fades back in, so callers needn't do that
 * themselves.
 */
#include "game/ui/screen_fader.h"

#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/input/input.h"
#include "game/locale/data_multi_language.h"
#include "game/state/cutils.h"

SCENE_CLASS(ScreenFader, Component, loadingOverlay, loadingText, cover)

ScreenFader& ScreenFader::Get() {
    if (!instance) Scenes::Persistent().Spawn<ScreenFader>("screen_fader");
    return *instance;
}

void ScreenFader::ShowLoading(Component& owner, bool autoHide, bool hasText, float secondsToHide) {
    ScreenFader& fader = Get();
    // Drops the previous owner and its pending calls first; a leftover HideLoading timer would
    // otherwise end this new overlay too early.
    fader.Uncover();
    fader.loadsFor_ = owner;
    fader.loadingOverlay->Show();
    Input::HoldBackFor(*fader.loadingOverlay);   // What lies behind can't be left.
    fader.loadingText->SetActive(hasText);
    if (hasText) {
        fader.countFrame_ = 0;
        fader.loadingText->SetText(DataMultiLanguage::Get("common_loading") + "...");
        fader.CallEvery("AnimLoading", 0, 1, [&fader] { fader.AnimLoading(); });
    } else if (autoHide) {
        // Reached only without the text: with it, autoHide and secondsToHide have no effect, and
        // the overlay stays until its owner hides it or is no longer active.
        fader.CallLater("HideLoading", secondsToHide, [&fader] { fader.Uncover(); });
    }
}

void ScreenFader::HideLoading(const Component& owner) {
    if (instance && instance->loadsFor_ == &owner) instance->Uncover();
}

void ScreenFader::FadeOut(Task done) {
    ScreenFader& fader = Get();
    // Set as the fade starts, not when it ends, so a scene that loads in between is still faded
    // in.
    fader.isOut_ = true;
    fader.cover->Show();
    fader.cover->alpha = 0;
    FadeTo(*fader.cover, 1, DURATION);
    fader.After(DURATION, [done = std::move(done)] {
        if (done) done();
    });
}

void ScreenFader::FadeIn(Task done) {
    ScreenFader& fader = Get();
    fader.isOut_ = false;
    FadeTo(*fader.cover, 0, DURATION);
    fader.After(DURATION, [&fader, done = std::move(done)] {
        // Hidden only once the fade's time is over; hiding it earlier would cut the fade short.
        fader.cover->Hide();
        if (done) done();
    });
}

void ScreenFader::GotoScene(int scene) {
    FadeOut([scene] { CUtils::LoadScene(scene); });
}

void ScreenFader::OnCreate() {
    Service::OnCreate();
    Listen(Scenes::onLoaded, [this](int) {
        if (isOut_) FadeIn();
    });
}

void ScreenFader::OnFrame() {
    if (loadingOverlay->ActiveSelf() && !(loadsFor_ && loadsFor_->Active())) Uncover();
}

void ScreenFader::AnimLoading() {
    // The text keeps its place while its dots come one by one.
    loadingText->shownLetters = Letters::Length(loadingText->ShownText()) - 2 + countFrame_;
    // For "Loading...", ten letters long, 8, 9 and 10 letters are shown in turn, then 8 again: one
    // dot, two, three.
    countFrame_ = (countFrame_ + 1) % 3;
}

void ScreenFader::Uncover() {
    CancelCalls("HideLoading");
    CancelCalls("AnimLoading");
    loadingOverlay->Hide();
    loadsFor_ = {};
}
