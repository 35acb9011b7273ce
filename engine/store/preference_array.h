#pragma once

#include <string>
#include <string_view>
#include <vector>

// Lists of numbers or short texts under one key. A refused write is logged, returns false and
// leaves the old list.
class CPlayerPrefsArray {
public:
    static bool SetIntArray(std::string_view key, const std::vector<int>& values);
    static std::vector<int> GetIntArray(std::string_view key);
    static bool SetStringArray(std::string_view key, const std::vector<std::string>& values);
    static std::vector<std::string> GetStringArray(std::string_view key);
};
