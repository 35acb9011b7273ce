#include "game/play/cell.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "game/play/board_base.h"
#include "game/play/letter_look.h"
#include "game/play/play_host.h"
#include "game/play/shake.h"

SCENE_CLASS(Cell, Component, letterText)

namespace {

constexpr float kLetterSize = 0.72f * 80;
constexpr Vec2 kLetterMiddle{0.6f, 1.8f};   // The face's middle: below it lies the thickness.
constexpr float kFillSeconds = 0.4f;
constexpr float kOvershoot = 1.37f;    // The filled square grows to 1.07,
constexpr float kLetterPeak = 1.16f;   // its letter to this.

}   // namespace

BoardBase& Cell::Board() const {
    return static_cast<BoardBase&>(*Parent());
}

const BoardCell& Cell::Data() const {
    return Board().Model().cells[number];
}

void Cell::OnCreate() {
    const PlayHost& host = PlayHost::Current();
    color_ = host.FilledCell();
    face_ = Texture::Get("ui/square");
    emptyFace_ = Texture::Get(host.WhiteCells() ? "ui/square_empty" : "ui/square_empty_dark");
    if (!host.WhiteCells()) edge_ = Texture::Get("ui/square_edge");
}

void Cell::Begin(int number, Vec2 home, float scale) {
    this->number = number;
    position = home_ = home;
    this->scale = {scale, scale};
    LetterLook::Show(*letterText, Data().letter, kLetterSize, kLetterMiddle, color_);
}

void Cell::Fill() {
    filled_ = 1;
    letterText->Show();
}

void Cell::Draw(Canvas& canvas) {
    const Rect box = Area();
    if (filled_ < 1) canvas.Picture(*emptyFace_, box, Color{});
    if (filled_ <= 0) return;
    const Rect grown = Rect::Around(box.Middle(), box.Size() * filled_);
    canvas.Picture(*face_, grown, Lerp(color_, Color{}, flash_));
    if (edge_) canvas.Picture(*edge_, grown, Color{});
}

void Cell::AnimateLetter(std::vector<int> completed) {
    letterText->Show();
    letterText->scale = {};
    ScaleTo(*letterText, kLetterPeak, kFillSeconds / 2).With(Ease::OutQuad).Then([this] {
        ScaleTo(*letterText, 1, kFillSeconds / 2).With(Ease::InOutQuad);
    });
    ValueTo(*this, 0, 1, kFillSeconds, [this](float value) { filled_ = value; })
        .With(Ease::OutBack, kOvershoot)
        .Then([this, completed] {
            for (int answer : completed)
                Board().ShowAnimFinishAnswer(answer);
        });
}

void Cell::Vibrate(Vec2 by) {
    Shake(*this, home_, {.by = by});
    ValueTo(*this, 0, 1, 0.25f, [this](float value) { flash_ = value; }).Repeat(2, true);
}

void Cell::ShowAnswer(float delay) {
    Board().model_.cells[number].shown = true;
    std::vector<int> completed = Board().TakeCompleted(Data());
    if (delay > 0)
        After(delay, [this, completed] { AnimateLetter(completed); });
    else
        AnimateLetter(std::move(completed));
}
