#pragma once

#include "engine/core/component.h"
#include "engine/draw/texture.h"

class Picture;

// A butterfly, head up, whose wings beat while its body stays:
//     butterfly_figure { picture: butterflies/wings_2_2  size: 112 112 }
class ButterflyFigure : public Component {
public:
    Ref<Picture> wings;
    float beats = 0.35f;   // A second.
    float folds = 0.14f;   // How far the wings close, as a part of their width.

    void SetPicture(PicturePath picture);
    void SetKind(int garden, int type);   // Both from 0.
    static std::string Wings(int garden, int type);

    void OnCreate() override;
    void OnFrame() override;

private:
    PicturePath picture_;
    float phase_ = 0;   // Of a beat, 0 to 1.
};

// Lights as many stars of a `size_stars` as a butterfly of that size has: 0 is a small one.
void ShowStars(Component& stars, int tier);
