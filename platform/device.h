#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/signal.h"

namespace platform {

// How an earlier run of the game ended, as the system recorded it.
struct ExitRecord {
    int reason = 0;   // 6: it did not respond.
    DateTime at;      // UTC.
};

// The phone or computer that the game runs on, and what its system can do for it.
class Device {
public:
    virtual ~Device() = default;

    virtual std::string Model() const = 0;
    virtual std::string OsText() const = 0;     // Holds "API-34": the level of a phone's system.
    virtual std::string Language() const = 0;   // "en", "fr" ...
    virtual std::string Region() const { return ""; }   // "FR"; "" when it has none.
    virtual std::string AppVersion() const = 0;         // "2.2.0"
    virtual std::string PackageId() const = 0;
    virtual int TotalMemoryMb() const = 0;
    virtual int AvailableMemoryMb() const = 0;           // 0 when unknown,
    virtual int GraphicsMemoryMb() const { return 0; }   // as is this one.
    // In the system's browser, store or mail program. No other address opens anything.
    virtual void OpenUrl(const std::string& url, std::function<void(bool opened)> done = {}) = 0;

    // Hands a text to whom the player likes. A computer copies it, for them to paste.
    enum class Shared { BySheet, Copied, No };
    virtual Shared Share(const std::string& text) = 0;

    // The advertising id and whether the player allows tracking; "" when there is none.
    virtual void AdvertisingId(std::function<void(std::string id, bool tracking)> done) = 0;
    virtual std::vector<std::string> InstalledPackages() const = 0;
    virtual std::vector<ExitRecord> ExitRecords(int most) const = 0;

    Signal<> onLowMemory;
};

Device& LocalDevice();

}   // namespace platform
