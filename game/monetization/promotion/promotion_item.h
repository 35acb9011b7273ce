#pragma once

#include "engine/ui/button.h"
#include "game/state/const_tables.h"

class Picture;

// One of our other games. It leads to where it is sold.
class PromotionItem : public Button {
public:
    Ref<Picture> img;
    Ref<Label> txt;

    void Init(const Const::PromotedGame& game, PicturePath picture);
};
