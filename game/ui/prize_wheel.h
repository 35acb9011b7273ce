#pragma once

#include <functional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "game/state/currency_kinds.h"

class Label;
class Picture;

// What one sector of a wheel holds, and how likely it wins.
struct WheelSector {
    VirtualCurrencyNameType kind = VirtualCurrencyNameType::COIN;
    int amount = 0;
    int weight = 1;                  // Of the sum of all weights.
    std::string_view picture = "";   // The kind's own if empty.
    Color ink;                       // Of the amount.
    float size = 1;                  // Of the amount: the best may stand out.
};

int RollSector(std::span<const WheelSector> sectors);   // One of them, by their weights.

// Prizes that turn under a pointer. The layout draws the wheel and says what of it turns; whoever
// owns it fills in the sectors, all equally wide.
//     PrizeWheel wheel {
//         firstSector: 22.5
//         Picture turning { picture: ui/spin_face }
//         Picture { picture: ui/spin_light }
//         Component turning {}               # The prizes stand in the last one.
//         Picture pointer { picture: ui/spin_pointer  at: 0 234  pivot: 0.5 0.7 }
//     }
class PrizeWheel : public Component {
public:
    std::vector<Ref<Component>> turning;
    Ref<Component> pointer;     // Turns about its pivot when a peg pushes it.
    float firstSector = 0;      // Its middle in the picture, in degrees clockwise from the top.
    float amountRadius = 145;   // From the wheel's middle, as is the next one.
    float pictureRadius = 93;
    float fontSize = 40;
    float pictureSize = 56;

    void SetSectors(std::span<const WheelSector> sectors);   // The first one comes to the top.
    void SetAmount(int sector, int amount);

    // Turns so many times, and on until that sector stands under the pointer.
    void Spin(int sector, int turns, float seconds, std::function<void()> stopped);
    void Stop(int sector);                  // At once, without calling back.
    void Cheer(int sector);                 // It has won.
    void Improve(int sector, int amount);   // A better prize takes the place of the old one.

    Vec2 PrizePosition(int sector) const;   // In the world.

    void OnFrame() override;

private:
    struct Prize {
        Ref<Component> place;
        Ref<Label> amount;
        Ref<Picture> picture;
    };

    float Width() const { return 360 / std::max(1.0f, static_cast<float>(prizes_.size())); }
    float AngleOf(int sector) const;
    void Turn(float angle);

    std::vector<Prize> prizes_;
    float angle_ = 0;   // Anticlockwise, since the spin began.
    float lean_ = 0;    // Of the pointer.
};
