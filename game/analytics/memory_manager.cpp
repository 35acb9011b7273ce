/*
 * Judges whether the device and its player should go without ads or without the game, and reacts
 * when memory runs low. Built-in limits on system and memory come first, then the lists stored in
 * Prefs::DataRemoteDeviceCrash. Init takes the verdict once into isDeviceCash_, and
 * FetchDeviceCrash stores new lists without taking it again. IsUserBlockAll and
 * ActiveRemoteDeviceCrash read the stored lists on each call, so they see new ones at once.
 */
#include "game/analytics/memory_manager.h"

#include <charconv>
#include <ranges>

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/texture.h"
#include "game/analytics/analytics.h"
#include "game/analytics/device_crash_config.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/analytics/user_detect_controller.h"
#include "game/online/realtime_db_controller.h"
#include "game/play/play_mode.h"
#include "game/state/config_controller.h"
#include "game/state/prefs_reports.h"
#include "game/ui/device_type_checker.h"
#include "platform/services.h"

SCENE_CLASS(MemoryManager, Component)

namespace {

constexpr Log kLog{"Device"};
constexpr float kBetweenWarnings = 60;   // Seconds.
constexpr int kOldestAPI = 24;

// Parses the stored text on every call. Empty or unreadable text gives a config with enable off
// and nobody listed.
DeviceCrashConfig Lists() {
    const std::string stored = Prefs::DataRemoteDeviceCrash;
    if (stored.empty()) return {};
    return FromJson<DeviceCrashConfig>(stored).value_or(DeviceCrashConfig{});
}

bool Holds(const std::vector<std::string>& ids, const std::string& id) {
    return std::ranges::find(ids, id) != ids.end();
}

DeviceCrash ThisDevice() {
    return {platform::services.device->Model(), MemoryManager::GetAPILevel(),
            MemoryManager::GetTotalMemory()};
}

std::string ModelName(const std::string& model) {
    return Letters::Lower(Letters::Trimmed(model));
}

// The listed model need only be part of the device's name, without regard to case or outer spaces:
// "abc 12" fits "Maker ABC 123". The API level and the memory must match exactly.
bool IsListed(const DeviceCrash& device, const DeviceCrash& listed) {
    return ModelName(device.deviceModel).find(ModelName(listed.deviceModel)) != std::string::npos &&
           device.apiLv == listed.apiLv && device.memory == listed.memory;
}

// Without asking the lists.
bool IsDeviceCrashIgnoreRemote() {
    const int smallest = MemoryManager::IsTablet() ? 1024 : 1536;
    // An unknown API level is 0 and so counts as too old. The memory limit itself is included: a
    // tablet with 1024 MB is too small, one with 1025 is not.
    return MemoryManager::GetAPILevel() < kOldestAPI || MemoryManager::GetTotalMemory() <= smallest;
}

bool IsDeviceCrash() {
    // The built-in limits decide without parsing the lists. The lists' enable isn't looked at
    // here; ActiveRemoteDeviceCrash answers for it.
    if (IsDeviceCrashIgnoreRemote()) return true;
    const DeviceCrashConfig lists = Lists();
    return std::ranges::any_of(lists.devices,
                               [device = ThisDevice()](const DeviceCrash& listed) {
                                   return IsListed(device, listed);
                               }) ||
           Holds(lists.userBlockAds, GameAnalyticsController::GetAfUserId());
}

void CheckSendEventIsDeviceCrash() {
    const std::string user = GameAnalyticsController::GetAfUserId();
    // Read from the lists as they are stored now, while IsDeviceCash still holds the verdict from
    // the start. A player blocked from the game is reported on any device, and block_all wins when
    // both apply.
    const bool isBlocked = MemoryManager::IsUserBlockAll(user);
    if (!isBlocked && !MemoryManager::IsDeviceCash()) return;
    const DeviceCrash device = ThisDevice();
    Analytics::SendEvent("device_crash", {{"device_model", device.deviceModel},
                                          {"api_lv", device.apiLv},
                                          {"memory", device.memory},
                                          {"userId", user},
                                          {"type", isBlocked ? "block_all" : "block_ads"}});
}

int MainLevel() {
    return ConfigController::instance.playMode == PlayMode::MAIN
               ? Analytics::GetCurrentLevelName()
               : ConfigController::GetLevelCurrent() + 1;
}

}   // namespace

int MemoryManager::GetAPILevel() {
    constexpr std::string_view kBefore = "API-";
    const std::string system = platform::services.device->OsText();
    const size_t found = system.find(kBefore);
    int level = 0;
    // A text with "API-33 (" gives 33, as from_chars stops at the first character that is no
    // digit. Without the marker, or without digits after it, the level stays 0.
    if (found != std::string::npos)
        std::from_chars(system.data() + found + kBefore.size(), system.data() + system.size(),
                        level);
    return level;
}

int MemoryManager::GetTotalMemory() {
    return platform::services.device->TotalMemoryMb();
}

bool MemoryManager::IsDeviceRemoteLockInitAds() {
    // Wider limits than those for crashes, and a player who has bought something is exempt
    // whatever the memory.
    return !UserDetectController::IsUserBuyIAP() && GetTotalMemory() <= (IsTablet() ? 3072 : 2048);
}

bool MemoryManager::IsTablet() {
    return DeviceTypeChecker::GetDeviceType() == DeviceType::TABLET;
}

bool MemoryManager::ActiveRemoteDeviceCrash() {
    // Devices under the built-in limits stay covered even when the server has switched its lists
    // off.
    return IsDeviceCrashIgnoreRemote() || Lists().enable;
}

bool MemoryManager::IsUserBlockAll(const std::string& userId) {
    return Holds(Lists().userBlockAll, userId);
}

void MemoryManager::FetchDeviceCrash() {
    RealtimeDBController::GetListDeviceCrash([](const DeviceCrashConfig* lists) {
        // A null result keeps the lists stored before, and the check below then runs against
        // those.
        if (lists) Prefs::DataRemoteDeviceCrash = ToJson(*lists);
        CheckSendEventIsDeviceCrash();
    });
}

void MemoryManager::OnCreate() {
    Service::OnCreate();
    // A further copy that isn't the instance must not run Init, or each memory warning would be
    // heard twice.
    if (instance.Get() == this) Init();
}

void MemoryManager::Init() {
    // The flag is static and outlasts the object, so a new one has to clear it.
    onLowMemory = false;
    isDeviceCash_ = IsDeviceCrash();
    Listen(platform::services.device->onLowMemory, [this] { LowMemMory(); });
    if (isDeviceCash_) kLog.Warn("tends to crash: ", ToJson(ThisDevice()));
}

void MemoryManager::LowMemMory() {
    kLog.Warn("memory is low");
    // While the flag is set, more warnings are only logged: they send no event and release no
    // textures.
    if (onLowMemory) return;
    onLowMemory = true;
    CancelCalls("ResetLowMem");   // A new session may have reset it before.
    CallLater("ResetLowMem", kBetweenWarnings, [] { onLowMemory = false; });
    const auto& device = *platform::services.device;
    Analytics::SendEvent("low_memory", {{"system_memory_size", device.TotalMemoryMb()},
                                        {"graphics_memory_size", device.GraphicsMemoryMb()},
                                        {"level", MainLevel()},
                                        {"memory_state", "Low"}});
    Texture::ReleaseUnseen();
}
