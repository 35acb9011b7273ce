#pragma once

#include <memory>
#include <vector>

#include "engine/core/component.h"
#include "engine/draw/texture.h"

// Clouds that begin at the right edge of this component's box and drift through it to the left.
// They swell and fade, and hurry and linger, each in its own time.
class CloudSpawn : public Component {
public:
    std::vector<PicturePath> spritesDisplay;   // One by chance for each cloud.
    int most = 5;                              // Then the oldest begins anew.
    int startObjectOnScene = 3;                // Are there at first, anywhere in the box.
    float timeInit = 3;                        // Seconds from one new cloud to the next.
    float speed = 10;                          // Canvas units a second,
    float rangeOfSpeed = 20;                   // give or take so many percent.
    float opacityMin = 0;
    float opacityMax = 1;
    float scaleItem = 1;

    void OnStart() override;
    void OnFrame() override;
    void Draw(Canvas& canvas) override;

private:
    struct Cloud {
        std::shared_ptr<Texture> picture;
        Vec2 place;
        float age;
    };

    void Spawn(float x);

    std::vector<Cloud> clouds_;   // The oldest first.
    float untilNext_ = 0;
};
