/*
 * Downloads files from the content server and stores the pictures among them under local names.
 * Load works through its list by calling itself: it takes the first file off, and that file's
 * result, good or bad, starts the rest.
 */
#include "game/ui/backgrounds/remote_pictures.h"

#include "engine/core/clock.h"
#include "game/ui/backgrounds/asset_bundle_controller.h"
#include "platform/services.h"

namespace {

constexpr Log kLog{"REMOTE"};

}   // namespace

void RemotePictures::Load(Object& owner, std::vector<File> files, std::function<void(bool)> done) {
    // The end of the recursion; an empty list counts as success.
    if (files.empty()) return done(true);
    const File file = files.front();
    files.erase(files.begin());
    AssetBundleController::DeleteFile(file.name);
    // The others come whatever becomes of this one.
    const std::function<void(bool)> goOn = owner.IfAlive([&owner, files, done](bool isHere) {
        // One failure makes the whole result false: after true, false, true `done` gets false.
        Load(owner, files, [isHere, done](bool others) { done(isHere && others); });
    });
    Download(owner, file.path, [&owner, file, goOn](const std::optional<std::string>& bytes) {
        // Download has already logged the reason.
        if (!bytes) return goOn(false);
        // Decoding only tests that the bytes are a picture; what gets stored is the bytes as they
        // came.
        Texture::Decode(*bytes, owner.IfAlive([file, bytes, goOn](const Sprite& picture) {
            if (picture) return AssetBundleController::WriteBgFromFile(file.name, *bytes, goOn);
            Refused(file.path, "no picture");
            goOn(false);
        }));
    });
}

void RemotePictures::Download(Object& owner, const std::string& path,
                              std::function<void(std::optional<std::string>)> done) {
    // No old copy. Not by `Random`: these come by themselves, and would change the player's luck.
    const std::string address = Join(path, "?p=", Clock::UtcNow().UnixSeconds() % 1'000'000);
    const auto answered = [path, done](const HttpAnswer& answer) {
        if (answer.Ok()) return done(answer.body);
        Refused(path, answer.error);
        done(std::nullopt);
    };
    platform::services.content->Get(address, owner.IfAlive(answered));
}

void RemotePictures::Refused(const std::string& path, const std::string& error) {
    kLog.Warn(path, ": ", error);
}
