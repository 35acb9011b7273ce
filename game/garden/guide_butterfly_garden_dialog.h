#pragma once

#include <vector>

#include "engine/core/component.h"

// Explains the gardens in three notes, over the first one that is opened. A touch closes it.
class GuideButterflyGardenDialog : public Component {
public:
    std::vector<Ref<Component>> blocks;
    Ref<Component> textMessage;   // "Tap to continue".

    void InitDialog();
    void Close();

    void OnFrame() override;
    void OnClick(const Pointer&) override { Close(); }
    Touches TakenTouches() const override { return Touches::Clicks; }
};
