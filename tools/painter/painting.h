#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/ui/themes.h"
#include "tools/painter/picture.h"

namespace Painting {

// Landscapes of cut paper for the play boards: a world's chapters share a kind of place, and each
// has its own hour, weather and details. The same number and theme give the same picture.
//
// A picture shows 860 canvas units across, unscaled, at the bottom centre of the screen: the middle
// 640 are always seen, the wings on wide screens, the upper sky on tall ones.
inline constexpr int kWidth = 1280, kHeight = 2272;

Picture Chapter(int number, Theme theme, int width = kWidth);
Picture Pack(int number, Theme theme, int width = kWidth);
Picture PackMap(int width = kWidth);   // Behind the way through all packs.

std::string Jpeg(const Picture& picture);
std::string Jpeg(const std::vector<uint8_t>& pixels, int width, int height);   // As `Render`.

// The file that the content server has at this path, such as "/bg_12.jpg" or "/dunmarsh/vip/1.jpg";
// empty for a path it doesn't know. Takes about a tenth of a second.
std::string Served(std::string_view path);

// Paths of all that can be served: chapters in their order, then packs.
std::vector<std::string> Paths();

}   // namespace Painting
