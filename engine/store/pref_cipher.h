#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// How an entry's text is kept on the device. Each key has a cipher of its own, which takes more
// than a millisecond to prepare, once a run. Any thread.
class PrefCipher {
public:
    static std::string Encrypt(std::string_view key, std::string_view text);
    static std::optional<std::string> Decrypt(std::string_view key, std::string_view stored);

    // Prepares many keys on all cores, and returns at once. `done` follows in a later frame.
    static void Prepare(
        std::vector<std::string> keys, std::function<void()> done = [] {});
};

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);   // None when it isn't Base64.
