#pragma once

#include <string_view>

// The second, smaller stream of reports. Nothing is reported yet.
class GAController {
public:
    static void Init() {}
    static void SendEventProgressionStart(std::string_view /*puzzleName*/, int /*level*/) {}
};
