#pragma once

#include "engine/core/component.h"
#include "engine/core/texts.h"
#include "engine/draw/texture.h"

class Label;

// What the player types: one line, or several. It takes the keyboard when it is touched, and leaves
// it when something else is, or with Enter.
class TextField : public Component {
public:
    int limit = 0;   // UTF-16 units, as stored names are counted; 0: none.
    bool digitsOnly = false;
    bool manyLines = false;    // Enter begins a new one.
    bool selectsAll = false;   // By the first touch: what is typed then takes its place.
    Sides padding{20, 0, 20, 0};
    Color selectionColor{0.96f, 0.65f, 0.14f, 0.35f};
    Color caretColor{0, 0, 0, 1};

    Ref<Label> label;         // Both are made here, unless the layout has them.
    Ref<Label> placeholder;   // Seen while there is no text.

    Signal<std::string> changed;     // By the player. Setting it by code is silent.
    Signal<std::string> submitted;   // Enter.

    void SetText(std::string text);
    const std::string& GetText() const { return text_; }
    void Clear() { SetText({}); }
    void SetPlaceholder(Text text);
    void SetFace(PicturePath picture);
    void SetFocusedFace(PicturePath picture);   // While it has the keyboard.

    void Focus();
    void Unfocus();
    bool Focused() const { return focused == this; }
    static inline Ref<TextField> focused;

    void OnCreate() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnPress(const Pointer& pointer) override;
    void Arrange() override;
    void Draw(Canvas& canvas) override;
    void DrawOver(Canvas& canvas) override;
    Touches TakenTouches() const override { return Touches::Clicks; }
    Rect TouchArea() const override { return Area().AtLeast(88); }

private:
    // Letters between which the caret and the other end of what is selected stand.
    int Begin() const { return std::min(caret_, anchor_); }
    int End() const { return std::max(caret_, anchor_); }
    void Insert(std::string_view text);
    void Press(const struct InputEvent& event);
    void MoveLine(int by, bool selects);
    int LetterAt(Vec2 place) const;
    void ArrangeLines();
    void Show();
    Vec2 PlaceOf(int letter) const;

    std::shared_ptr<Texture> face_;
    std::shared_ptr<Texture> focusedFace_;
    std::string text_;
    Text placeholderText_;
    Ref<Component> window_;   // Cuts a long text off.
    int caret_ = 0;
    int anchor_ = 0;
    double touched_ = 0;   // When the caret last moved; it blinks from then on.
};
