#pragma once

#include <memory>
#include <string>

#include "engine/core/component.h"
#include "engine/draw/texture.h"

// A picture on the screen, tinted by `color`. Without a size it takes the picture's own. Borders
// that the picture declares keep their size when it is stretched.
class Picture : public Component {
public:
    enum class Fit { Stretch, Inside, Cover };   // The last two keep its proportions.
    // Which part is seen when `amount` is below 1; Radial runs clockwise from the top.
    enum class Filled { FromLeft, FromRight, FromBottom, FromTop, Radial };
    enum class Mask { None, Rounded, Ellipse };

    Fit fit = Fit::Stretch;
    Filled filled = Filled::FromLeft;
    float amount = 1;
    Mask mask = Mask::None;   // Cuts the picture to a smooth shape, for portraits.
    float corner = 18;        // Of the Rounded mask.

    void SetPicture(PicturePath picture);                // "icons/coin"; empty for none.
    void SetTexture(std::shared_ptr<Texture> texture);   // One made at run time.
    const std::string& Path() const;                     // Empty for none.
    const std::shared_ptr<Texture>& GetTexture() const { return texture_; }

    Vec2 NativeSize() const;
    void SetNativeSize() { size = NativeSize(); }

    Vec2 PreferredSize() const override { return NativeSize(); }
    void Draw(Canvas& canvas) override;

private:
    void DrawRadial(Canvas& canvas, const Rect& box) const;

    std::shared_ptr<Texture> texture_;
};
