#pragma once

#include <span>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/draw/texture.h"

struct SDL_Renderer;
struct SDL_Texture;

struct Vertex {
    Vec2 position;
    Color color;
    Vec2 uv;   // From the texture's upper left corner, 0 to 1.
};

// Where components draw. Positions are those of the component being drawn; its transform, colour
// alpha, clipping and place in the draw order are applied here. What is drawn becomes a few large
// batches of triangles, sorted by layer, order and tree.
class Canvas {
public:
    explicit Canvas(SDL_Renderer* renderer) : renderer_(renderer) {}

    // Triangles with colours; a smooth edge is one whose outer corners have alpha 0.
    void Mesh(std::span<const Vertex> vertices, std::span<const int> indices,
              const Texture* texture = nullptr);
    void Fill(const Rect& area, Color color);
    // The whole picture into the box, its padding outside of it, its slices kept.
    void Picture(const Texture& texture, const Rect& box, Color color);
    // A part of the picture, in fractions of it from the upper left corner.
    void Part(const Texture& texture, const Rect& box, const Rect& part, Color color);

    float Alpha() const { return alpha_; }
    const Transform& ToWorld() const { return transform_; }

    // For the frame loop: draws a whole tree.
    void DrawTree(Component& root);
    int TrianglesDrawn() const { return triangles_; }

private:
    struct Batch {
        SDL_Texture* texture = nullptr;
        Rect clip;
        std::vector<Vertex> vertices;   // In pixels of the screen by now.
        std::vector<int> indices;
    };
    struct Group {   // All that is drawn at one place of the draw order.
        Sorting sorting;
        std::vector<Batch> batches;
    };

    void DrawComponent(Component& component, size_t group);

    SDL_Renderer* renderer_;
    std::vector<Group> groups_;
    size_t group_ = 0;
    Transform transform_;
    Rect clip_;
    float alpha_ = 1;
    int triangles_ = 0;
};
