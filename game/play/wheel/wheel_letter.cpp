/*
 * Shows one piece of the wheel with its ring, its event mark and, for several letters, its golden
 * face. Select notes who holds the piece and starts the change; ShowRing puts the ring's presence,
 * from 0 to 1, into ring_ and fits the label to it; Draw reads ring_ for the pictures. OnCreate
 * has to run before Begin, which replaces the resting colour of a piece of several letters.
 */
#include "game/play/wheel/wheel_letter.h"

#include "engine/anim/animator.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/label.h"
#include "engine/draw/outline.h"
#include "game/play/letter_look.h"
#include "game/play/play_host.h"
#include "game/ui/colors.h"

SCENE_CLASS(WheelLetter, Component, text)

namespace {

constexpr float kGrown = 1.1f;       // Of a selected letter.
constexpr float kFaceAbove = 1.8f;   // The ring's face lies so much above its middle.
constexpr float kMarkRadius = 33.6f;
constexpr Vec2 kThingPlace{26, 27};
constexpr Vec2 kThingSize{36, 36};
constexpr float kLeaveSeconds = 0.12f;

// Of several letters: their size, and the width that their golden face has for them, in rings.
constexpr float kTogether = 0.5f;
constexpr float kFaceWidth = 0.74f;
constexpr float kGlow = 2.1f;   // While a guide speaks of it, in ring widths.
constexpr Color kGold = Colors::Glow;
constexpr Vec2 kStar{0.344f, 0.389f};   // At the ring's upper right, in ring widths.
constexpr float kStarSize = 0.422f;

}   // namespace

void WheelLetter::OnCreate() {
    const PlayHost& host = PlayHost::Current();
    resting_ = Color::Hex(host.WhiteCells() ? 0x000000 : 0xFFFFFF);
    filled_ = host.FilledCell();
    shadow_ = Texture::Get("ui/ring_shadow");
    face_ = Texture::Get("ui/ring");
    // Stays null on white boards, and Draw leaves the edge out then.
    if (!host.WhiteCells()) edge_ = Texture::Get("ui/ring_edge");
}

void WheelLetter::Begin(std::string_view letter, float fontSize, float ringRadius) {
    letter_ = letter;
    fontSize_ = fontSize;
    ringRadius_ = ringRadius;
    if (Letters::Length(letter) > 1) {
        golden_ = Texture::Get("ui/starred_face");
        star_ = Texture::Get("icons/star");
        resting_ = Color::Hex(0x000000);
        // A piece with font size 46 and ring radius 33.75 gets size 23 and a text width of about
        // 50.
        fontSize_ *= kTogether;
        text->size = {2 * ringRadius * kFaceWidth, 0};
    }
    text->SetText(letter);
    ShowRing(0);
}

void WheelLetter::Mark(PicturePath thing) {
    thing_ = thing.path.empty() ? nullptr : Texture::Get(thing.path);
    // Worked out anew from all three causes, so that taking a mark away brings back the right
    // colour. The ring is then shown as far as it was, since the mark can change while the letter
    // is held.
    const bool isDark = thing_ || golden_ || PlayHost::Current().WhiteCells();
    resting_ = Color::Hex(isDark ? 0x000000 : 0xFFFFFF);
    ShowRing(ring_);
}

// Caught, it answers in the same frame; only the overshoot takes time.
void WheelLetter::Select(bool selected, By by) {
    // Only a change of both flags together counts: when the finger leaves a letter that the hand
    // still holds, nothing moves.
    const bool before = Selected();
    selected_[static_cast<size_t>(by)] = selected;
    if (Selected() == before || (golden_ && by == By::Hand)) return;   // It shines already.
    // A ring still fading would otherwise go on writing lower values over the full one.
    KillTween(leaving_);
    if (selected) {
        ShowRing(1);
        Get<Animator>()->Play("caught");
    } else {
        leaving_ = ValueTo(*this, 1, 0, kLeaveSeconds, [this](float ring) { ShowRing(ring); });
    }
}

void WheelLetter::ScaleLetter() {
    Get<Animator>()->Play("leave");
}

// Size and outline go by Selected(), so the flags must be set before this call; the colour goes by
// presence. A released letter is thus back at its size at once while its colour still fades. A
// selected size 46 becomes 50, rounded down from 50.6.
void WheelLetter::ShowRing(float presence) {
    ring_ = presence;
    const Vec2 middle{0, kFaceAbove * (golden_ ? 1 : presence)};
    if (Selected()) {
        LetterLook::Show(*text, letter_, std::floor(fontSize_ * kGrown), middle, filled_);
    } else {
        text->fontSize = fontSize_;
        text->position = middle;
        text->outline = 0;
    }
    text->color = Lerp(resting_, Color{}, presence);
}

void WheelLetter::Draw(Canvas& canvas) {
    const float width = 2 * ringRadius_;
    // The disc comes before the early return because a marked letter shows it without a ring as
    // well.
    if (thing_) {
        const Vec2 size{2 * kMarkRadius, 2 * kMarkRadius};
        Outline::Ellipse(canvas, Rect::Around({}, size)).Fill(canvas, [](Vec2) {
            return Color::Hex(0xFFE3A6);
        });
    }
    const float ring = golden_ ? 1 : ring_;
    if (ring <= 0) return;
    const Rect box = Rect::Around({}, face_->Size() * (width / face_->Size().x));
    if (shines_) {
        canvas.Picture(*Texture::Get("effects/glow"), Rect::Around({}, Vec2{width, width} * kGlow),
                       kGold);
    }
    canvas.Picture(*shadow_, box, Color{}.WithAlpha(ring));
    canvas.Picture(*face_, box, filled_.WithAlpha(ring));
    if (edge_) canvas.Picture(*edge_, box, Color{}.WithAlpha(ring));
    if (!golden_) return;
    // Lies over the coloured face and fades as that one comes: at ring_ 0 it covers it, at 1 it is
    // gone.
    canvas.Picture(*golden_, box, Color{}.WithAlpha(1 - ring_));
    canvas.Picture(*star_, Rect::Around(kStar * width, Vec2{1, 1} * kStarSize * width), Color{});
}

// Doesn't depend on ring_, so the thing stays in view while the letter is held.
void WheelLetter::DrawOver(Canvas& canvas) {
    if (thing_) canvas.Picture(*thing_, Rect::Around(kThingPlace, kThingSize), Color{});
}
