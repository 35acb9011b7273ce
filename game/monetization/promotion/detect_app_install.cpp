/*
 * Keeps the packages found on the device as a set and matches a game against it by the package in
 * its store address. HasInstall answers from the last look, so GetAllPackagesPresentDevice has to
 * run before it.
 */
#include "game/monetization/promotion/detect_app_install.h"

#include "game/monetization/promotion/promotion_controller.h"
#include "platform/services.h"

namespace {

constexpr Log kLog{"Promotion"};

// Store pages end in "?id=" and the game's package.
std::string PackageOf(GameID game) {
    constexpr std::string_view kId = "?id=";
    const std::string address = PromotionController::StorePage(game);
    const size_t id = address.find(kId);
    // An address that ends in "?id=com.a.b" gives "com.a.b"; without the marker the result is
    // empty.
    return id == address.npos ? "" : address.substr(id + kId.size());
}

}   // namespace

void DetectAppInstall::GetAllPackagesPresentDevice() {
    const std::vector<std::string> all = platform::services.device->InstalledPackages();
    PackagesPresentDevice = {all.begin(), all.end()};
    kLog.Info("PackagesPresentDevice: ", PackagesPresentDevice.size());
}

bool DetectAppInstall::HasInstall(GameID game) {
    return PackagesPresentDevice.contains(PackageOf(game));
}
