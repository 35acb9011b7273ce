/*
 * Shows a face with up to four parts in a row on it: sign, text, icon and amount. The setters keep
 * their values, and parts are made from them when first needed, but not before `OnCreate`.
 * `Arrange` has `Measure` style the parts and add up their widths, then narrows the texts if they
 * don't fit and places everything. Parts that are hidden or not there take no room.
 */
#include "engine/ui/plate.h"

#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/picture.h"

SCENE_CLASS(Plate, Component, font, fontSize, capitals, textColor, signColor, signSize, iconSize,
            spacing, fromLeft, padding, minWidth, label, amount, sign, icon, SetFace, SetText,
            SetSign, SetIcon, SetAmount)

void Plate::SetFace(PicturePath picture) {
    face_ = picture.path.empty() ? nullptr : Texture::Get(picture.path);
    // A height that is already set stays, also when the face changes later.
    if (face_ && size.y == 0) size.y = face_->Size().y;
}

void Plate::SetText(Text text) {
    text_ = std::move(text);
    ShowText(label, text_, TextPart);
}

void Plate::SetSign(PicturePath picture) {
    signPath_ = std::move(picture);
    ShowPicture(sign, signPath_, SignPart);
}

void Plate::SetIcon(PicturePath picture) {
    iconPath_ = std::move(picture);
    ShowPicture(icon, iconPath_, IconPart);
}

void Plate::SetAmount(Text text) {
    amountText_ = std::move(text);
    ShowText(amount, amountText_, AmountPart);
}

void Plate::OnCreate() {
    // Must come first, as `ShowText` and `ShowPicture` make nothing before it is set.
    created_ = true;
    ShowPicture(sign, signPath_, SignPart);
    // An empty text would blank and hide a label that is already there.
    if (text_ != Text()) ShowText(label, text_, TextPart);
    ShowPicture(icon, iconPath_, IconPart);
    if (amountText_ != Text()) ShowText(amount, amountText_, AmountPart);
}

void Plate::Arrange() {
    Widths widths = Measure();
    // As long as the width is the one given here last time, it follows the content; any other is
    // kept.
    if (size.x == fitted_ && fill == Fill::None) {
        fitted_ = size.x = std::max(minWidth, widths.all + padding.left + padding.right);
    }
    float room = Size().x - padding.left - padding.right;
    // Pictures and gaps keep their widths, so the texts bear the whole lack. With a room of 200,
    // parts of 240 and 160 of these being texts, the factor is 1 - 40 / 160 = 0.75.
    float shrink = widths.texts > 0 ? (room - widths.all) / widths.texts + 1 : 1;
    shrink = std::clamp(shrink, 0.1f, 1.0f);

    // What is left after shrinking: 200 - 240 + 40 = 0 in that case. A `minWidth` above the
    // content leaves some over, half of which goes before the first part.
    float spare = room - widths.all + widths.texts * (1 - shrink);
    float left = padding.left - Size().x / 2 + (fromLeft ? 0 : spare / 2);
    for (int i = 0; i < kParts; ++i) {
        // Also guards `parts_[i]`, which may be empty where nothing was measured.
        if (widths.part[i] == 0) continue;
        Component& part = *parts_[i];
        float width = widths.part[i];
        if (i == SignPart || i == IconPart) {
            part.size = i == SignPart ? signSize : iconSize;
        } else {
            width *= shrink;
            part.size = {shrink < 1 ? width : 0, 0};
        }
        part.alpha = paleness_;
        // Counted from the middle of the plate. A padding of 10 below and 4 above lifts the parts
        // by 3.
        part.position = {left + width / 2, (padding.bottom - padding.top) / 2};
        left += width + spacing;
    }
}

void Plate::Draw(Canvas& canvas) {
    if (face_) canvas.Picture(*face_, Area(), color.WithAlpha(color.a * paleness_));
}

Vec2 Plate::PreferredSize() const {
    return {std::max(minWidth, Measure().all + padding.left + padding.right), size.y};
}

Plate::Widths Plate::Measure() const {
    Widths widths;
    for (int i = 0; i < kParts; ++i) {
        Component* part = parts_[i].Get();
        if (!part || !part->ActiveSelf()) continue;
        if (i == SignPart) {
            widths.part[i] = signSize.x;
            part->color = signColor;
        } else if (i == IconPart) {
            widths.part[i] = iconSize.x;
        } else {
            // `ShowText` puts labels in these two places, which the cast relies on. The font
            // settings have to be in place before the text is measured.
            auto& text = static_cast<Label&>(*part);
            text.font = font;
            text.fontSize = fontSize;
            text.capitals = capitals;
            text.color = TextColor();
            widths.part[i] = text.PreferredSize(0).x;
            widths.texts += widths.part[i];
        }
        // The gap goes before a part, if something precedes it: 30 and 100 with a spacing of 8
        // make 138.
        widths.all += widths.part[i] + (widths.all > 0 ? spacing : 0);
    }
    return widths;
}

void Plate::ShowText(Ref<Label>& shown, const Text& text, Part part) {
    if (!shown) {
        if (!created_ || text == Text()) return;
        shown = Add<Label>(part == TextPart ? "label" : "amount");
        parts_[part] = shown;
    }
    shown->SetText(text);
    // An emptied label is kept but hidden, so `Measure` passes over it and the others close up.
    shown->SetActive(text != Text());
}

void Plate::ShowPicture(Ref<Picture>& shown, const PicturePath& path, Part part) {
    if (!shown) {
        // Nothing is lost by leaving here: the setter has kept the path, and `OnCreate` calls
        // again.
        if (!created_ || path.path.empty()) return;
        shown = Add<Picture>(part == SignPart ? "sign" : "icon");
        shown->fit = Picture::Fit::Inside;
        parts_[part] = shown;
    }
    shown->SetPicture(path);
    shown->SetActive(!path.path.empty());
}
