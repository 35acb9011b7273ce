/*
 * Takes the place of the platform's device from its construction to its destruction and answers
 * with fixed or settable values. Tests fill `exits` and `region` before the game asks, and read in
 * `opened` which pages it wanted to show.
 */
#pragma once

#include "platform/services.h"

// A phone of any kind, in use as long as this lives.
struct FakePhone : platform::Device {
    explicit FakePhone(int memory = 4096, int api = 34) : memory(memory), api(api) {}
    // Puts back what was there before, so phones within phones must end in reverse order.
    ~FakePhone() override { platform::services.device = before; }

    std::string Model() const override { return "Maker Pocket 7 Lite"; }
    // The only place where `api` shows: the game has to read it out of this text.
    std::string OsText() const override { return Join("Phone OS 12 / API-", api, " (build 7)"); }
    std::string Language() const override { return "en"; }
    std::string Region() const override { return region; }
    std::string AppVersion() const override { return "2.2.0"; }
    std::string PackageId() const override { return "trelvan"; }
    int TotalMemoryMb() const override { return memory; }
    int AvailableMemoryMb() const override { return memory / 2; }
    void OpenUrl(const std::string& url, std::function<void(bool)> done) override {
        opened.push_back(url);
        if (done) done(true);
    }
    Shared Share(const std::string&) override { return Shared::BySheet; }
    // Answers within the call, before it returns.
    void AdvertisingId(std::function<void(std::string, bool)> done) override { done("ad-1", true); }
    std::vector<std::string> InstalledPackages() const override { return {}; }
    std::vector<platform::ExitRecord> ExitRecords(int) const override { return exits; }

    int memory;
    int api;
    std::string region;
    std::vector<platform::ExitRecord> exits;
    std::vector<std::string> opened;
    // Declared last, so the phone comes into use when its other members are ready.
    platform::Device* const before = std::exchange(platform::services.device, this);
};
