#pragma once

#include <string_view>

// How a play board looks over a background picture: 2_1 is style 2, colour 1. The picture behind it
// is painted to fit, so a change here also repaints that picture.
struct Theme {
    int style = 2;    // 1: black empty squares on a dark picture, else white ones on a light one.
    int colour = 1;   // Of the filled squares, 1 to 7.

    bool Dark() const { return style == 1; }
    std::string_view FilledColour() const;   // "#5485f3"
};

namespace Themes {

inline constexpr int kChapterPictures = 866;   // Numbered from 0.
inline constexpr int kPackPictures = 91;       // From 0 too, though number 0 has the default theme.
inline constexpr Theme kChapterDefault{2, 1};   // Also without a network.
inline constexpr Theme kPackDefault{1, 2};

Theme Chapter(int picture);
Theme Pack(int picture);

}   // namespace Themes
