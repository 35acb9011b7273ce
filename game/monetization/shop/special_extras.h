#pragma once

#include "engine/ui/box.h"

class Label;
class Picture;

// What the special sale gives beside its coins; the announcement chooses it.
class SpecialExtras : public Row {
public:
    std::vector<Ref<Picture>> icons;
    std::vector<Ref<Label>> amounts;

    void OnStart() override;
};
