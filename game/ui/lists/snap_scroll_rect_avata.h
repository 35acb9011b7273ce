#pragma once

#include "engine/ui/page_view.h"

// A picker: pictures or colours side by side, the chosen one in front. It makes its own pages.
class SnapScrollRectAvata : public PageView {
public:
    bool useSprite = false;
    std::vector<std::string> spriteItems;   // Paths of pictures.
    bool useColor = false;
    std::vector<Color> colorItems;
    std::string itemTemplate;   // The layout of a page. Its first picture shows the item.

    SnapScrollRectAvata();

    void LoadListItem(int currentIndex);

protected:
    void PutOnPage(float point) override;

private:
    Routine ShowWhenDrawn(int page);
};
