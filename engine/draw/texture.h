#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"
#include "engine/draw/image.h"
#include "engine/draw/sheet.h"

// A picture named by a layout, which reports one that doesn't exist. It still has its place there.
struct PicturePath {
    static constexpr bool isTakenAnyway = true;

    std::string path;

    PicturePath() = default;
    PicturePath(std::string path) : path(std::move(path)) {}
    PicturePath(std::string_view path) : path(path) {}
    PicturePath(const char* path) : path(path) {}
};
struct LayoutValue;
struct PictureSource;
struct Raster;
bool ReadValue(const LayoutValue& value, PicturePath& out);
bool ReadValue(const LayoutValue& value, std::vector<PicturePath>& out);   // Separated by blanks.

// Something that can be drawn, with what the picture table says of it. Its pixels are there while
// it is seen, and for a while after: then they go, and are read again once they are needed.
class Texture : public std::enable_shared_from_this<Texture> {
public:
    // By resource path ("icons/coin"), shared. A missing or damaged picture is logged once and
    // gives a transparent one, as large as the table says. Never null.
    static std::shared_ptr<Texture> Get(std::string_view path);
    static std::shared_ptr<Texture> From(const Image& image);   // Two pixels a canvas unit.
    // Makes one beside the main thread, or decodes a picture file there. Null when that gives none.
    using Done = std::function<void(std::shared_ptr<Texture>)>;
    static void Make(std::function<Image()> make, Done done);
    // A photo that will stand that wide, in canvas units, has no more pixels than the screen shows.
    static void Decode(std::string bytes, Done done, float width = 0);
    static bool Exists(std::string_view path);
    // Reads pictures in the frames before they are drawn, so that their first one isn't late. They
    // stay as long as the scene.
    static void Prepare(const std::vector<std::string>& paths);
    static void PrepareFor(int scene);   // What it will show at first, as far as one can know.
    // Lets go of the pixels that nobody has seen for so many seconds. Done now and then
    // as a frame ends.
    static void ReleaseUnseen(double seconds = 0);
    static void TidySheets();   // A little in each frame.

    Texture();
    ~Texture();

    const std::string& Path() const { return path_; }
    Vec2 Size() const { return size_; }             // Canvas units, without the padding.
    const Sides& Slice() const { return slice_; }   // Borders that don't stretch; canvas units.
    const Sides& Pad() const { return pad_; }       // How far shadow and glow reach beyond the box.
    bool Transparent() const { return empty_; }
    // Where all of it lies, with the padding, when its own box is stretched to this one.
    Rect WithPad(const Rect& box) const;

    void Keep();   // As if it were seen, though something covers it: reads it beside the game.

    // Its pixels for drawing, `pixelsPerUnit` large on the screen: smaller copies serve smaller
    // sizes. Null when there are none, or none yet: `LoadMissing` then reads them. For a graphics
    // card it is enough that the card has them. Who can wait leaves halving a large one to workers.
    const Patch* Pixels(float pixelsPerUnit, bool forCard, bool canWait = false);
    // Reads, on several cores, all that was asked for and not there. False when there was nothing.
    static bool LoadMissing();
    // The same beside the game. False when there was nothing.
    static bool ReadMissing();

private:
    struct Loading;

    // A copy of it, half as large as the one before. Those that are drawn stay.
    struct Level {
        Patch patch;   // Without a sheet when it isn't there.
        double seen;   // Real time.
    };

    static std::shared_ptr<Texture> Made(Raster raster,
                                         std::shared_ptr<const PictureSource> source);
    void SetPixels(Raster raster);
    Level Kept(Patch copy) const;
    bool MakeLevel(size_t level, bool forCard, bool canWait);
    static bool IsInTable(const std::string& path);
    static void ForgetUnheld();

    // Who reads it, and when: texture_reading.cpp.
    void Ask(float shown);   // Pixels wide.
    void AskAgain();         // All its copies were dropped.
    void Miss(float shown);
    bool IsAhead() const;   // Prepared for this scene.
    void Load();
    static void Settle(std::shared_ptr<Texture> texture, std::shared_ptr<Loading> loading);
    void Drop(double seenBefore);
    static void ReadAhead(std::vector<std::shared_ptr<Texture>> textures);   // One a frame.

    std::string path_;
    Vec2 size_;
    Sides slice_;
    Sides pad_;
    bool empty_ = false;
    std::shared_ptr<const PictureSource> source_;   // None for what was made at run time.
    int width_ = 0;                                 // Pixels; 0 until it was read.
    int height_ = 0;
    float fullWidth_ = 0;   // That its file has, when the screen can't show as many.
    std::vector<Level> levels_;
    std::shared_ptr<Loading> loading_;   // Until the pixels are there.
    int preparedIn_ = -1;                // The scene, counted from the start.
};
