#pragma once

#include <memory>
#include <vector>

#include "engine/core/component.h"
#include "engine/draw/canvas.h"

// The one soft shadow below all squares of a board. It is cut out under them, so that empty ones
// stay clear.
class BoardShadow : public Component {
public:
    void OnCreate() override;
    void Draw(Canvas& canvas) override;

private:
    std::shared_ptr<Texture> tiles_;
    std::vector<Vertex> vertices_;
    std::vector<int> indices_;
};
