/*
 * Turns a team's stored badge numbers into pictures and tints for the layers of a badge. Shape and
 * sign numbers are clamped before they become picture names, and colour numbers in the palette
 * lookup, so -3 gives the first entry and 99 the last.
 */
#include "game/teams/badge_item.h"

#include <algorithm>

#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"

SCENE_CLASS(BadgeItem, Component, ground, figure, edge, sign, privateIcon)

namespace {

constexpr Color kColors[] = {Color::Hex(0xE4604A), Color::Hex(0x3E6FA8), Color::Hex(0x3A9A9E),
                             Color::Hex(0xFFC23D), Color::Hex(0x8E63AE), Color::Hex(0xFFF0D2),
                             Color::Hex(0x4E9E62), Color::Hex(0xF29AA0), Color::Hex(0x4A4F9E),
                             Color::Hex(0x8CC6EC), Color::Hex(0x3B3F55), Color::Hex(0xA9704A)};
static_assert(std::size(kColors) == BadgeItem::kColors);

}   // namespace

// Others may have stored anything.
Color BadgeItem::ColorOf(int number) {
    // The leading :: picks the palette above; plain kColors is the class's count, 12, so indexes
    // end at 11.
    return ::kColors[std::clamp(number, 0, kColors - 1)];
}

void BadgeItem::Init(const AvataTeam& badge, bool isPrivate) {
    const int shape = std::clamp(badge.label1, 0, kFigures - 1);
    const int front = std::clamp(badge.label2, 0, kSigns - 1);
    ground->color = ColorOf(badge.bage);
    figure->SetPicture(Join("badges/figure_", shape));
    figure->color = ColorOf(badge.color1);
    // Edge and sign share one number to match; only the sign is tinted.
    edge->SetPicture(Join("badges/sign_", front, "_edge"));
    sign->SetPicture(Join("badges/sign_", front));
    sign->color = ColorOf(badge.color2);
    privateIcon->SetActive(isPrivate);
}
