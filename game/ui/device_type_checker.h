#pragma once

#include "engine/core/screen.h"

enum class DeviceType { TABLET, PHONE };

class DeviceTypeChecker {
public:
    // By shape and size: long screens and small ones are phones. So is one of unknown size.
    static DeviceType GetDeviceType() { return TypeOf(Screen::Pixels(), Screen::Dpi()); }
    static DeviceType TypeOf(Vec2 pixels, float dpi) {
        const float longer = std::max(pixels.x, pixels.y), shorter = std::min(pixels.x, pixels.y);
        const bool isPhone = dpi <= 0 || longer >= 2 * shorter || pixels.Length() / dpi <= 6.5f;
        return isPhone ? DeviceType::PHONE : DeviceType::TABLET;
    }
};
