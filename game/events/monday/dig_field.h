#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/events/monday/carrot_bed.h"

class Picture;

// Shows a bed: carrots and bees, and the blocks that still hide them.
class DigField : public Component {
public:
    Signal<int> tapped;   // A block.

    void Show(const CarrotBed& bed);   // Anew, as it is.
    void Open(int block);              // The earth flies.
    float OpenAll();                   // One after the other; how long it takes.
    Component* Carrot(int number) const;
    Component* Bee(int number) const;
    Component* Block(int number) const { return blocks_[number].Get(); }

    Vec2 PlaceOf(int block) const;   // In the world.
    float BlockSize() const { return size.x / static_cast<float>(side_); }

    void OnClick(const Pointer& pointer) override;
    Touches TakenTouches() const override { return Touches::Clicks; }

private:
    Vec2 Middle(const std::vector<int>& blocks) const;
    Picture& AddPicture(std::string_view picture, const std::vector<int>& blocks, Vec2 size);

    int side_ = 3;
    std::vector<Ref<Component>> carrots_;
    std::vector<Ref<Component>> bees_;
    std::vector<Ref<Component>> blocks_;   // Those that were dug are gone.
};
