#pragma once

#include <vector>

#include "game/garden/garden_panel.h"

// Explains the gardens in three notes, over the first one that is opened. A touch closes it.
class GuideButterflyGardenDialog : public GardenPanel {
public:
    std::vector<Ref<Component>> blocks;
    Ref<Component> textMessage;   // "Tap to continue".

    void InitDialog();
    void Close() override;

    void OnFrame() override;
    void OnClick(const Pointer&) override { Close(); }
    Touches TakenTouches() const override { return Touches::Clicks; }

protected:
    void ComeIn() override;
};
