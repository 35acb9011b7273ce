/*
 * Packs a list into one text that CPlayerPrefs keeps under a single key. Numbers become Base64 of
 * a type byte and four bytes each; texts follow a Base64 header that holds a type byte and their
 * lengths. Reading checks the type and the lengths, and gives the whole list or an empty one,
 * which also stands for a missing key.
 */
#include "engine/store/preference_array.h"

#include "engine/core/letters.h"
#include "engine/store/pref_cipher.h"
#include "engine/store/preference_store.h"

namespace {

constexpr Log kLog{"Store"};

// The first byte of an array's header.
enum ArrayType : char { Int32 = 1, String = 3 };

// Cuts a number of UTF-16 units off the front; None when the text is shorter.
std::optional<std::string> TakeUnits(std::string_view& text, int units) {
    std::string_view rest = text;
    while (units > 0 && !rest.empty())
        units -= Letters::Units16(Letters::Next(rest));
    // Above 0 the text was too short; below 0 the cut would split a letter of two units. In both
    // cases `text` stays as it was.
    if (units != 0) return std::nullopt;
    std::string taken(text.substr(0, text.size() - rest.size()));
    text = rest;
    return taken;
}

}   // namespace

bool CPlayerPrefsArray::SetIntArray(std::string_view key, const std::vector<int>& values) {
    if (values.empty()) {
        kLog.Error("The Int32 array cannot have 0 entries when setting ", key);
        return false;
    }
    std::string bytes(1, Int32);
    for (int value : values) {
        // Lowest byte first: -2 is stored as FE FF FF FF.
        for (int shift = 0; shift < 32; shift += 8)
            bytes += static_cast<char>(value >> shift);
    }
    CPlayerPrefs::SetString(key, ToBase64(bytes));
    return true;
}

std::vector<int> CPlayerPrefsArray::GetIntArray(std::string_view key) {
    const std::string text = CPlayerPrefs::GetString(key);
    if (text.empty()) return {};
    std::string bytes = FromBase64(text).value_or("");
    // A type byte and whole numbers leave a rest of 1. Text that isn't Base64 has become empty
    // here and fails too, so there is a first byte to look at below.
    if (bytes.size() % 4 != 1) {
        kLog.Error("Corrupt preference file for ", key);
        return {};
    }
    if (bytes[0] != Int32) {
        kLog.Error(key, " is not a Int32 array");
        return {};
    }
    std::vector<int> values;
    for (size_t at = 1; at < bytes.size(); at += 4) {
        uint32_t value = 0;
        // From the highest byte down, unsigned, so that no byte's sign spreads into the others.
        for (int i = 3; i >= 0; --i)
            value = value << 8 | static_cast<uint8_t>(bytes[at + i]);
        values.push_back(static_cast<int>(value));
    }
    return values;
}

bool CPlayerPrefsArray::SetStringArray(std::string_view key,
                                       const std::vector<std::string>& values) {
    if (values.empty()) {
        kLog.Error("The string array cannot have 0 entries when setting ", key);
        return false;
    }
    std::string header(1, String), joined;
    for (const std::string& value : values) {
        int length = Letters::Units16(value);
        // A length must fit into one header byte. It counts UTF-16 units, so a letter beyond
        // 0xFFFF takes two. Nothing is written before all the texts have passed.
        if (length > 255) {
            kLog.Error("Strings cannot be longer than 255 characters when setting ", key);
            return false;
        }
        header += static_cast<char>(length);
        joined += value;
    }
    // Base64 has no bar, so the first one ends the header even when the texts contain more:
    // {"a|b", "c"} becomes "AwMB|a|bc".
    CPlayerPrefs::SetString(key, ToBase64(header) + "|" + joined);
    return true;
}

std::vector<std::string> CPlayerPrefsArray::GetStringArray(std::string_view key) {
    const std::string text = CPlayerPrefs::GetString(key);
    if (text.empty()) return {};
    const size_t bar = text.find('|');
    std::string header;
    if (bar != std::string::npos) header = FromBase64(text.substr(0, bar)).value_or("");
    // Without a bar, or with a header that isn't Base64, it is still empty.
    if (header.empty()) {
        kLog.Error("Corrupt preference file for ", key);
        return {};
    }
    if (header[0] != String) {
        kLog.Error(key, " is not a string array");
        return {};
    }
    std::vector<std::string> values;
    std::string_view rest = std::string_view(text).substr(bar + 1);
    for (char length : header.substr(1)) {
        // Through uint8_t, as lengths above 127 may be negative in a char.
        auto value = TakeUnits(rest, static_cast<uint8_t>(length));
        if (!value) {
            kLog.Error("Corrupt preference file for ", key);
            return {};
        }
        values.push_back(std::move(*value));
    }
    return values;
}
