#pragma once

#include <span>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/draw/rasterizer.h"
#include "engine/draw/texture.h"

struct SDL_Renderer;
struct SDL_Texture;

struct Vertex {
    Vec2 position;
    Color color;
    Vec2 uv;   // From the picture's upper left corner, 0 to 1.
};

// Where components draw. Positions are those of the component being drawn; its transform, alpha,
// clipping and place in the draw order are applied here. What is drawn becomes a few large batches
// of triangles, sorted by layer, order and tree.
class Canvas {
public:
    // Into a window, or into memory without one.
    explicit Canvas(SDL_Renderer* renderer = nullptr);
    ~Canvas();

    // Triangles with colours; a smooth edge is one whose outer corners have alpha 0.
    void Mesh(std::span<const Vertex> vertices, std::span<const int> indices,
              Texture* texture = nullptr);
    void Fill(const Rect& area, Color color);
    // The whole picture into the box, its padding outside of it, its slices kept.
    void Picture(Texture& texture, const Rect& box, Color color);
    // A part of the picture, in fractions of it from the upper left corner.
    void Part(Texture& texture, const Rect& box, const Rect& part, Color color);
    // Pixels of a sheet, into a box on the screen in pixels: for letters, which know their place.
    void Pixels(const Patch& patch, const Rect& box, const Transform& toPixels, Color color);

    // Keeps what is drawn from now on to one side of a line: that of `inside`. `Uncut` ends the
    // last one.
    void Cut(Vec2 from, Vec2 to, Vec2 inside);
    void Uncut() { cuts_.pop_back(); }

    float Alpha() const { return alpha_; }
    const Transform& ToWorld() const { return toWorld_; }
    const Transform& ToPixels() const { return toPixels_; }   // From the upper left, y down.
    float PixelsPerUnit() const { return density_; }
    bool InMemory() const { return !renderer_; }
    bool Repeats() const { return repeats_; }   // What a window shows already.

    // For the frame loop: draws a whole tree, and lets the window show it.
    void DrawTree(Component& root);
    void ShowAgain() { isSeen_ = false; }   // The window has lost its picture.
    Image Capture() const;                  // The picture drawn last, where it is in memory.
    Image Presented() const;                // The window's, read back from it.
    // Whether all that a component shows can be drawn at once, as if it were opaque. What is
    // missing is read beside the game. Where no frames are drawn, nothing has to be.
    static bool IsReady(Component& shown);
    static Image Shoot(Component& inTree);   // The whole screen as it is now, for features.

    // What was drawn last, for measuring.
    std::vector<TriangleRun> Runs() const;

private:
    struct Bounds {   // Pixels.
        float left, top, right, bottom;
    };
    struct Side {   // Inside is where a x + b y + c is positive.
        float a, b, c;
        float At(const Corner& corner) const { return a * corner.x + b * corner.y + c; }
    };
    struct Run {
        std::shared_ptr<Sheet> sheet;
        size_t begin;   // Its first index.
    };
    struct Group {   // All that is drawn at one place of the draw order.
        Sorting sorting;
        std::vector<Corner> corners;
        std::vector<int> indices;
        std::vector<Run> runs;
    };

    const Patch* PixelsOf(Texture& texture, float enlarged) const;
    void Collect(Component& root);
    void Begin();
    void DrawComponent(Component& component);
    void DrawShown(Component& component);
    void SetTransform(const Transform& toWorld);
    size_t GroupAt(const Sorting& sorting);
    void ClipTo(const Rect& area);
    void FadeWithin(const Rect& area, const Sides& widths);
    bool Outside(std::span<const Corner> corners, bool& touchesEdge) const;
    void Add(const std::shared_ptr<Sheet>& sheet, std::span<const Corner> corners,
             std::span<const int> indices);
    void AddClipped(Group& group, const Corner& a, const Corner& b, const Corner& c);
    void AddFaded(Group& group, const std::vector<Corner>& shape, size_t fade = 0);
    static void Keep(const Side& side, const std::vector<Corner>& shape, std::vector<Corner>& kept);
    void Present();
    void PresentInSoftware();

    SDL_Renderer* renderer_;
    SDL_Texture* screen_ = nullptr;   // Only where the window's renderer is a software one.
    bool inSoftware_ = true;
    bool isTrial_ = false;   // It only asks what is missing.
    bool repeats_ = false;
    ChangingPicture picture_;
    bool isSeen_ = false;      // The window still shows what was drawn last.
    bool isRefused_ = false;   // The card has refused some of it, which is said once.
    int width_ = 0;
    int height_ = 0;

    std::vector<Group> groups_;
    size_t group_ = 0;
    Transform toScreen_;   // From the canvas' middle to pixels.
    Transform toWorld_;
    Transform toPixels_;
    float density_ = 1;
    float alpha_ = 1;
    Bounds clip_{};
    std::vector<Side> cuts_;
    std::vector<Side> fades_;   // From 0 at an edge to 1 where nothing fades any more.
};
