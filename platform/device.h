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
    virtual std::string OsText() const = 0;       // Holds "API-34": the level of a phone's system.
    virtual std::string Language() const = 0;     // "en", "fr" ...
    virtual std::string AppVersion() const = 0;   // "2.2.0"
    virtual std::string PackageId() const = 0;
    virtual int TotalMemoryMb() const = 0;
    virtual int AvailableMemoryMb() const = 0;           // 0 when unknown,
    virtual int GraphicsMemoryMb() const { return 0; }   // as is this one.
    virtual bool OpenUrl(const std::string& url) = 0;    // In the system's browser or store.

    // The advertising id and whether the player allows tracking; "" when there is none.
    virtual void AdvertisingId(std::function<void(std::string id, bool tracking)> done) = 0;
    virtual std::vector<std::string> InstalledPackages() const = 0;
    virtual std::vector<ExitRecord> ExitRecords(int most) const = 0;

    Signal<> onLowMemory;
};

Device& LocalDevice();

}   // namespace platform
