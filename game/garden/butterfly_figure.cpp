/*
 * Draws a butterfly as one picture of wings that is squeezed in width, frame after frame, to look
 * like beating. The picture may be set before the wings exist, so it is kept and applied again on
 * creation.
 */
#include "game/garden/butterfly_figure.h"

#include <cmath>
#include <numbers>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"

SCENE_CLASS(ButterflyFigure, Component, wings, beats, folds, SetPicture)

void ButterflyFigure::SetPicture(PicturePath picture) {
    picture_ = std::move(picture);
    if (wings) wings->SetPicture(picture_);
}

void ButterflyFigure::SetKind(int garden, int type) {
    SetPicture(Wings(garden, type));
}

std::string ButterflyFigure::Wings(int garden, int type) {
    return Join("butterflies/wings_", garden + 1, '_', type + 1);
}

void ButterflyFigure::OnCreate() {
    if (wings && !picture_.path.empty()) wings->SetPicture(picture_);
    // A random start, so that several butterflies don't beat in step.
    phase_ = Random::Value();
}

void ButterflyFigure::OnFrame() {
    phase_ = std::fmod(phase_ + beats * Clock::Delta(), 1.0f);
    // Runs smoothly from 0 at phase 0 to 1 at 0.5 and back; with folds at 0.14 the wings narrow to
    // 0.86.
    const float closed = 0.5f - 0.5f * std::cos(2 * std::numbers::pi_v<float> * phase_);
    if (wings) wings->scale.x = 1 - folds * closed;
}

void ShowStars(Component& stars, int tier) {
    for (int i = 0; Component* star = stars.Child(i); ++i)
        static_cast<Picture*>(star)->SetPicture(i <= tier ? "icons/star" : "icons/star_empty");
}
