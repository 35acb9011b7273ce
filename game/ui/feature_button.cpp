/*
 * Shows feature buttons with their state, news badge and name tag, and lays them out in rows. A
 * button draws its own glow unless a FeatureColumn has marked it in OnStart; then the column draws
 * it. A FeatureRow works in two steps: OnFrame withholds the buttons that give way when enough
 * others are active, and Arrange places those that remain.
 */
#include "game/ui/feature_button.h"

#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/picture.h"
#include "game/ui/colors.h"

SCENE_CLASS(FeatureButton, Button, tag, lock, offline, badge, tagRoom, givesWay)
SCENE_CLASS(FeatureColumn, Column)
SCENE_CLASS(FeatureRow, Component, pitch, closePitch, most)

namespace {

constexpr float kPale = 0.45f;   // The picture of what can't be entered.
constexpr float kDot = 0.6f;     // As large as a badge with a number.
constexpr float kNamesApart = 8;
constexpr float kReach = 308;   // Of a row to each side: 12 short of the edge.

struct TagLook {
    std::string_view face;
    Label::Font font;
    float fontSize;
    Color color;
};
// In the order of `FeatureButton::Tag`, whose value is the index.
constexpr TagLook kTags[] = {{"ui/name", Label::Font::ExtraBold, 22, Colors::Ink},
                             {"ui/name", Label::Font::Black, 26, Colors::Green},
                             {"ui/price", Label::Font::ExtraBold, 22, Colors::Ink}};

void DrawGlow(Canvas& canvas, const Rect& area) {
    canvas.Picture(*Texture::Get("ui/glow_round"), area, Color{});
}

}   // namespace

void FeatureButton::SetState(State state) {
    state_ = state;
    lock->SetActive(state == State::Closed);
    offline->SetActive(state == State::Offline);
    if (icon) icon->color.a = state == State::Open ? 1 : kPale;
}

void FeatureButton::ShowNews(bool any, Text count) {
    badge->SetActive(any);
    // Compared here because `count` is moved away below.
    const float size = count == Text() ? kDot : 1;
    badge->scale = {size, size};
    badge->SetText(std::move(count));
}

void FeatureButton::SetTag(Text text, Tag look) {
    const TagLook& tagLook = kTags[static_cast<size_t>(look)];
    SetText(std::move(text));
    label->font = tagLook.font;
    label->fontSize = tagLook.fontSize;
    // Measured once text, font and size are set, as the width depends on them. With a `tagRoom` of
    // 200, a name 250 wide goes from size 22 to 17.6.
    label->fontSize *= std::min(1.f, tagRoom / label->PreferredWidth());
    label->color = tagLook.color;
    tag->Find<Picture>("face")->SetPicture(tagLook.face);
}

void FeatureButton::OnCreate() {
    Button::OnCreate();
    if (icon) icon->SetSiblingIndex(0);   // Below the badge and whatever a layout puts on it.
}

void FeatureButton::Arrange() {
    // An inactive tag also drops out of the width that a row reserves for the button.
    tag->SetActive(label->GetText() != Text());
    Plate::Arrange();
}

void FeatureButton::Draw(Canvas& canvas) {
    if (glows && !inColumn_) DrawGlow(canvas, Area());
    Button::Draw(canvas);
}

void FeatureColumn::OnStart() {
    for (FeatureButton* button : GetInChildren<FeatureButton>())
        button->inColumn_ = true;
}

void FeatureColumn::Draw(Canvas& canvas) {
    for (const FeatureButton* button : GetInChildren<FeatureButton>()) {
        if (!button->glows || !button->Active()) continue;
        const Vec2 middle = FromWorld(button->WorldArea().Middle());
        DrawGlow(canvas, Rect::Around(middle, button->Size() * button->scale.x));
    }
}

void FeatureRow::OnFrame() {
    const std::vector<FeatureButton*> buttons = GetInChildren<FeatureButton>();
    // Leaves out the buttons that give way, so withholding one can't change the count and bring it
    // back in the next frame.
    const auto others = std::ranges::count_if(
        buttons, [](FeatureButton* button) { return !button->givesWay && button->ActiveSelf(); });
    for (FeatureButton* button : buttons)
        if (button->givesWay) button->Withhold(others >= most);
}

void FeatureRow::Arrange() {
    std::vector<FeatureButton*> shown = GetInChildren<FeatureButton>();
    std::erase_if(shown, [](FeatureButton* button) { return !button->ActiveSelf(); });
    const auto width = [](FeatureButton& button) {
        return std::max(button.size.x, button.tag->ActiveSelf() ? button.tag->size.x : 0);
    };
    const float apart = shown.size() > 4 ? closePitch : pitch;
    float x = 0;
    for (size_t i = 0; i < shown.size(); ++i) {
        // Names 120 and 100 wide need 110 + 8, so these two stand 118 apart even if the pitch is
        // 91.
        if (i > 0)
            x += std::max(apart, (width(*shown[i - 1]) + width(*shown[i])) / 2 + kNamesApart);
        shown[i]->position.x = x;
    }
    if (shown.empty()) return;
    // A long name at one end moves the whole row off that edge.
    const auto beyond = [&](FeatureButton& end) {
        return std::max(0.0f, (x + width(end)) / 2 - kReach);
    };
    // Half of `x` centres the row. If `x` is 500 and the last name 140 wide, that end would reach
    // 320, so everything moves 12 further left.
    const float middle = x / 2 + beyond(*shown.back()) - beyond(*shown.front());
    for (FeatureButton* button : shown)
        button->position.x -= middle;
}
