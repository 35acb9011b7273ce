#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/signal.h"

// The player's state: one entry for each readable key, encrypted on the device, read from memory.
// Key tables (`Pref<T>`) are the usual way in. Main thread only.
//
// What one frame writes is committed whole or not at all: a kill never keeps half of a step.
class CPlayerPrefs {
public:
    // A read gives the default when the key is missing, or its entry cannot be read.
    static void SetInt(std::string_view key, int value);
    static int GetInt(std::string_view key, int defaultValue = 0);
    static void SetBool(std::string_view key, bool value);
    static bool GetBool(std::string_view key, bool defaultValue = false);
    static void SetFloat(std::string_view key, float value);
    static float GetFloat(std::string_view key, float defaultValue = 0);
    static void SetString(std::string_view key, std::string_view value);
    static std::string GetString(std::string_view key, std::string_view defaultValue = "");
    static void SetLong(std::string_view key, int64_t value);
    static int64_t GetLong(std::string_view key, int64_t defaultValue = 0);
    static void SetDouble(std::string_view key, double value);   // Kept as plain text.
    static double GetDouble(std::string_view key, double defaultValue = 0);
    static void SetPlainInt(std::string_view key, int value);   // Kept as a plain number.
    static int GetPlainInt(std::string_view key, int defaultValue = 0);

    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    static void DeleteKeys(const std::function<bool(const std::string& key)>& isOld);
    static void DeleteAll();

    // Asks that what this frame and those before it wrote also outlives a power cut. Returns at
    // once.
    static void Save();
    // The same, and calls back in a later frame when it is so: on a full device perhaps never.
    static void WhenSaved(std::function<void()> task);
    static void SaveAndWait();   // For pause and quit: returns when all is on the device.

    // An entry could not be read, told once a run for each key. `tellPlayer` is set for times and
    // totals, without which the game may look broken. The entry stays until the key is written.
    static inline Signal<std::string, bool> onUnreadable;

    // The device takes no writes: it is full, or the folder is somebody else's. Told once a run.
    // When `isShut`, the files didn't open at the start, and hold more than this run knows: they
    // stay as they are, and only the next start can go on with them.
    static inline Signal<bool> onUnsaved;   // isShut

    // Until a file is opened, and in most tests, the values live in memory alone. When the device
    // takes no writes, what is there is read, and each later frame tries to write again.
    static void Open(const std::filesystem::path& file = "player.db");
    static void Close();      // Waits as SaveAndWait, then forgets.
    static void EndFrame();   // For the frame loop.
};
