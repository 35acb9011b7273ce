/*
 * Fetches the announced sale's config and keeps its three pictures at hand. Received stores the
 * config, throws away the old sale's pictures when the id has changed, and then either reads the
 * new ones from the device's files into memory or downloads them first. The getters go through
 * PictureOf, which takes from memory, then from a file. Devices low on memory skip all of that and
 * use the pictures that come with the game.
 */
#include "game/monetization/sales/banner_sale.h"

#include <map>

#include "engine/core/scenes.h"
#include "engine/store/own_file.h"
#include "game/analytics/memory_manager.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_offers.h"
#include "game/ui/backgrounds/asset_bundle_controller.h"
#include "game/ui/backgrounds/remote_pictures.h"
#include "platform/services.h"

namespace {

constexpr Log kLog{"REMOTE BANNER"};
constexpr int kFromLevel = 15;

// Their names on the server, on the device, and among the pictures that the game brings along.
constexpr std::string_view kInShop = "special_sale_in_shop_x2";
constexpr std::string_view kInDialog = "special_sale_in_dialog_x2";
constexpr std::string_view kIcon = "icon_special_sale";
constexpr std::string_view kNames[] = {kInShop, kInDialog, kIcon};
const OwnFile kFiles{"special_sale_in_*_x2.png"}, kIconFile{"icon_special_sale.png"};

// Set for as long as a download runs, which keeps a second one from starting; the callback empties
// it.
Ref<Component> loading;   // Who waits for the pictures.

// Leaked on purpose: what textures need is gone before a static is.
std::map<std::string_view, Sprite>& Held() {
    static auto* held = new std::map<std::string_view, Sprite>;
    return *held;
}

std::string Folder() {
    const bool isTest = ConfigController::instance.finalTestMode;
    return Join("/iap_sale/word_game/trelvan/", isTest ? "test/" : "");
}

// All three must be there: a sale with one picture missing doesn't count as ready.
bool IsReady() {
    return std::ranges::all_of(kNames, [](std::string_view name) {
        return AssetBundleController::HasFile(std::string(name));
    });
}

// What the old sale has left: its pictures, and how long it was to run.
void ClearBannerSale() {
    kLog.Info("Clear all banner");
    for (std::string_view name : kNames)
        AssetBundleController::DeleteFile(std::string(name));
    // The names are the same for each sale, so a picture left here would be shown for the next
    // one.
    Held().clear();
    CUtils::ClearDataSpecialSale();
}

// Else the shop would open late: they are large.
void ReadAhead() {
    for (std::string_view name : kNames) {
        if (Held()[name]) continue;
        // The id is remembered with the request: if another sale has begun by the time the picture
        // arrives, it is dropped. So is one that PictureOf has read in the meantime.
        const auto read = [name, id = Prefs::idCurrentBannerSale.Get()](Sprite picture) {
            Sprite& held = Held()[name];
            if (!held && id == Prefs::idCurrentBannerSale) held = std::move(picture);
        };
        AssetBundleController::ReadBgFromFile(std::string(name), read);
    }
}

void LoadBannerSale() {
    if (!platform::services.content->Reachable()) return kLog.Info("No Internet Connection!");
    if (loading) return kLog.Info("Banner sale on progress Load!");
    loading = Scenes::Persistent();
    std::vector<RemotePictures::File> files;
    for (std::string_view name : kNames)
        files.push_back({Join(Folder(), name, ".png"), std::string(name)});
    // The result passed in is ignored; whether the files exist decides.
    RemotePictures::Load(*loading, std::move(files), [](bool) {
        loading = {};
        BannerSale::picturesReady = IsReady();
        if (BannerSale::picturesReady) ReadAhead();
    });
}

// Takes "#F0C040" but neither "F0C040" nor "#FC0": a hash and exactly six hex digits.
bool IsColor(std::string_view text) {
    return text.size() == 7 && text[0] == '#' &&
           text.find_first_not_of("0123456789abcdefABCDEF", 1) == text.npos;
}

void Received(std::optional<BannerSaleConfig> found) {
    if (!found) return kLog.Info("Error file config");
    // A malformed color is treated like none, and the rest of the config still counts.
    if (!IsColor(found->color)) found->color.clear();
    // Copied first, as the next line moves the config away.
    const int id = found->id;
    BannerSale::config = std::move(found);
    if (id >= 0 && MemoryManager::IsDeviceLevelLow()) {
        BannerSale::picturesReady = true;   // The game brings them along.
        return;
    }
    // A negative id also gets here: it clears the old sale, and then nothing is loaded for it.
    if (id != Prefs::idCurrentBannerSale) {
        ClearBannerSale();
        Prefs::idCurrentBannerSale = id;
    }
    BannerSale::picturesReady = id >= 0 && IsReady();
    if (id >= 0) BannerSale::picturesReady ? ReadAhead() : LoadBannerSale();
}

Sprite PictureOf(std::string_view name) {
    if (MemoryManager::IsDeviceLevelLow())
        return Texture::Get(Join("Sprite/Dialog/SpecialSale/", name));
    Sprite& picture = Held()[name];
    // Reached when the reading ahead hasn't delivered yet; the picture is then read on the spot
    // and kept.
    if (!picture) picture = AssetBundleController::ReadFile(std::string(name));
    return picture;
}

}   // namespace

void BannerSale::FetchBannerSale() {
    // Below this level nothing is requested, and the config stays as it was.
    if (ConfigController::GetLevelMaxReached() < kFromLevel)
        return kLog.Info("Cancel FetchBannerSale level < 15");
    RemotePictures::Fetch<BannerSaleConfig>(Scenes::Persistent(), Folder() + "config.json",
                                            Prefs::BannerSaleConfig, Received);
}

std::shared_ptr<Texture> BannerSale::GetIconSpecialSale() {
    return PictureOf(kIcon);
}

std::shared_ptr<Texture> BannerSale::GetBannerSaleInShop() {
    return PictureOf(kInShop);
}

std::shared_ptr<Texture> BannerSale::GetBannerSaleInDialog() {
    return PictureOf(kInDialog);
}
