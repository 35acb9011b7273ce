#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/core/component.h"

class Texture;

// What fifty puzzles fill. There is one for each fifty.
struct Constellation {
    static constexpr int kPuzzles = 50;

    struct Star {
        Vec2 at;    // From the middle of a disc 100 wide.
        int size;   // 1 to 3.
    };
    struct Line {
        int from;
        int to;
    };

    std::string name;   // Latin, in capitals.
    std::vector<Star> stars;
    std::vector<Line> lines;

    // The last one stands for all that come after it.
    static const Constellation& Of(int index);
    static std::span<const Constellation> All();
};

// Its picture: the stars, and what joins them, on a disc of night sky.
class ConstellationCover : public Component {
public:
    static void Prepare();   // Reads all their pictures before they are seen.
    void Show(int index);
    void Draw(Canvas& canvas) override;

private:
    int index_ = 0;
    std::shared_ptr<Texture> sky_;
    std::shared_ptr<Texture> star_;
    std::shared_ptr<Texture> dot_;
    std::shared_ptr<Texture> glow_;
};
