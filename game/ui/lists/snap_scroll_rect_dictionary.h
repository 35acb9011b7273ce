#pragma once

#include "engine/ui/page_view.h"

// The pages of word definitions, as wide as the view. Whoever fills them sets `screens` and
// `indicators`, and calls `Init`.
class SnapScrollRectDictionary : public PageView {
public:
    SnapScrollRectDictionary();
};
