/*
 * Describes a desktop computer through the interface that a phone would fill as well. Facts come
 * from SDL, the build and /proc, while what a computer lacks gets an empty answer. Opening
 * addresses is left to the launcher service and sharing to the clipboard.
 */
#include "platform/device.h"

#include <SDL.h>

#include <fstream>

#include "engine/core/worker.h"
#include "engine/input/clipboard.h"
#include "engine/program.h"
#include "platform/services.h"

namespace platform {

namespace {

class Computer : public Device {
public:
    Computer() {
        Program::onLowMemory.Connect([this] { onLowMemory(); });
    }

    std::string Model() const override { return Join(SDL_GetPlatform(), " computer"); }
    // The level is a constant, not asked of the system: on Linux this is "Linux API-34".
    std::string OsText() const override { return Join(SDL_GetPlatform(), " API-34"); }
    std::string Language() const override {
        SDL_Locale* locales = SDL_GetPreferredLocales();
        // The first locale is the one preferred most. Its text is copied before the list is freed,
        // and a missing list gives "en".
        std::string language = locales && locales->language ? locales->language : "en";
        SDL_free(locales);
        return language;
    }
    std::string Region() const override {
        SDL_Locale* locales = SDL_GetPreferredLocales();
        std::string region = locales && locales->country ? locales->country : "";
        SDL_free(locales);
        return region;
    }
    std::string AppVersion() const override { return TRELVAN_VERSION; }
    std::string PackageId() const override { return "trelvan"; }
    int TotalMemoryMb() const override { return SDL_GetSystemRAM(); }
    int AvailableMemoryMb() const override {
        std::ifstream file("/proc/meminfo");
        std::string name, unit;
        // Each line is a name, a number and perhaps a unit, which `getline` skips with the rest of
        // the line. "MemAvailable: 8388608 kB" gives 8192. Without that line, or without the file,
        // the answer is 0 for unknown.
        for (int64_t kilobytes = 0; file >> name >> kilobytes; std::getline(file, unit)) {
            if (name == "MemAvailable:") return static_cast<int>(kilobytes / 1024);
        }
        return 0;
    }
    void OpenUrl(const std::string& url, std::function<void(bool)> done) override {
        // `done` may be empty, and calling an empty function throws, so the launcher gets this
        // wrapper.
        auto answer = [done = std::move(done)](bool opened) {
            if (done) done(opened);
        };
        if (url.starts_with("https://") || url.starts_with("mailto:")) {
            services.launcher->Open(url, answer);
        } else {
            Worker::Post([answer] { answer(false); });   // Others may start any program.
        }
    }
    Shared Share(const std::string& text) override {
        return Clipboard::Copy(text) ? Shared::Copied : Shared::No;
    }
    void AdvertisingId(std::function<void(std::string, bool)> done) override {
        Worker::Post([done = std::move(done)] { done("", false); });
    }
    std::vector<std::string> InstalledPackages() const override { return {}; }
    std::vector<ExitRecord> ExitRecords(int) const override { return {}; }
};

}   // namespace

Device& LocalDevice() {
    static Computer device;
    return device;
}

}   // namespace platform
