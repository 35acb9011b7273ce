#pragma once

#include "engine/core/component.h"
#include "engine/core/texts.h"
#include "engine/draw/label.h"
#include "engine/draw/texture.h"

class Picture;

// A face with something on it: a ribbon, a price, the look of a button.
//
// `sign`, `text`, `icon` and `amount` stand on it side by side, centred as one. Texts shrink when
// there is no room; without a width of its own the plate is as wide as they need. Any other child
// keeps the place that the layout gives it, and a child called `label` shows the text in its own.
class Plate : public Component {
public:
    // Of the parts.
    Label::Font font = Label::Font::Black;
    float fontSize = 36;
    bool capitals = false;
    Color textColor;
    Color signColor;   // Signs are white by themselves.
    Vec2 signSize{46, 46};
    Vec2 iconSize{56, 56};
    float spacing = 14;
    bool fromLeft = false;   // Begins at the left instead of the middle.
    Sides padding;   // Kept free around them; `bottom` is also the thickness below the face.
    float minWidth = 0;

    Ref<Label> label;
    Ref<Label> amount;
    Ref<Picture> sign;
    Ref<Picture> icon;

    void SetFace(PicturePath picture);
    void SetText(Text text);
    void SetSign(PicturePath picture);   // Before the text.
    void SetIcon(PicturePath picture);   // Behind it.
    void SetAmount(Text text);           // Behind the icon.

    void OnCreate() override;
    void Arrange() override;
    void Draw(Canvas& canvas) override;
    Vec2 PreferredSize() const override;
    virtual Color TextColor() const { return textColor; }

protected:
    float paleness_ = 1;   // Alpha of the face and the parts.
    std::shared_ptr<Texture> face_;

private:
    // Those that it made itself, from the left.
    enum Part { SignPart, TextPart, IconPart, AmountPart, kParts };
    struct Widths {
        float part[kParts] = {};   // 0: not there.
        float texts = 0;
        float all = 0;   // With the spacing.
    };
    Widths Measure() const;
    void ShowText(Ref<Label>& shown, const Text& text, Part part);
    void ShowPicture(Ref<Picture>& shown, const PicturePath& path, Part part);

    Text text_;
    Text amountText_;
    PicturePath signPath_;
    PicturePath iconPath_;
    Ref<Component> parts_[kParts];
    float fitted_ = 0;   // The width that it gave itself.
    bool created_ = false;
};
