// The pictures that small files on the content server announce.
#include "engine/store/own_file.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_reports.h"
#include "game/ui/backgrounds/asset_bundle_controller.h"
#include "game/ui/backgrounds/remote_pictures.h"
#include "platform/services.h"

namespace {

constexpr Log kPortraits{"REMOTE TOURNAMENT"};
constexpr Log kLoading{"REMOTE LOADING"};

struct LoadingConfig {
    int refesh_id = 0;   // Of the picture.
    JSON_FIELDS(refesh_id)
};

constexpr int kMostPortraits = 100;   // A larger number is an error.
constexpr std::string_view kBuiltIn = "landscapes/home";
const std::string kLoadingPicture = "bg_loading";
const OwnFile kPortraitFiles{"tournament_portrait_[0-9]*.png"}, kLoadingFile{"bg_loading.png"};

// The same name serves for the server's path and the stored file: id 7 gives
// "tournament_portrait_7". It has to keep matching the pattern in `kPortraitFiles`.
std::string PortraitFile(int id) {
    return Join("tournament_portrait_", id);
}

}   // namespace

void AssetBundleController::FetchTournamentPortrait() {
    RemotePictures::Fetch<TournamentConfig>(
        *this, "/trelvan/tournament/tournament_config.json", Prefs::TournamentConfig,
        [this](std::optional<TournamentConfig> found) {
            // An earlier config, if there is one, stays in use.
            if (!found) return kPortraits.Info("Error file config");
            // Bounds the loop in `LoadPortraits`: -3 becomes 0, and 250 becomes 100.
            found->num_portrait = std::clamp(found->num_portrait, 0, kMostPortraits);
            tournamentConfig = found;
            LoadPortraits();
        });
}

// Needs `tournamentConfig` to be set, as it reads it without asking.
void AssetBundleController::LoadPortraits() {
    const int set = tournamentConfig->refesh_id;
    // A negative id never counts as new, so stored portraits stay and just the missing ones are
    // loaded.
    const bool isNew = set >= 0 && set != Prefs::TournamentRefreshId;
    // `GetTournamentPortait` looks here first, so the former set's pictures would hide the new
    // files.
    if (isNew) portraits_.clear();
    std::vector<RemotePictures::File> missing;
    for (int id = 0; id < tournamentConfig->num_portrait; ++id) {
        const std::string file = PortraitFile(id);
        // Must come before the check below, or a file of the former set would pass for one of the
        // new set.
        if (isNew) DeleteFile(file);
        if (!HasFile(file)) missing.push_back({Join("/trelvan/tournament/", file, ".png"), file});
    }
    // A new set goes on even with nothing missing, as when it has 0 portraits, because its id is
    // only kept in the callback below.
    if (missing.empty() && !isNew) return kPortraits.Info("Tournament is ready");
    if (!platform::services.content->Reachable()) return kPortraits.Info("No Internet Connection!");
    // `set` is copied, so the id that is kept belongs to these files even if `tournamentConfig`
    // changes meanwhile.
    RemotePictures::Load(*this, std::move(missing), [set](bool all) {
        kPortraits.Info("Check Load All Portrait -> ", all ? "Done" : "Error");
        if (all) Prefs::TournamentRefreshId = set;   // Else the next start tries again.
    });
}

Sprite AssetBundleController::GetTournamentPortait(int id) {
    if (!tournamentConfig) return nullptr;
    if (const auto held = portraits_.find(id); held != portraits_.end()) return held->second;
    Sprite portrait = HasFile(PortraitFile(id)) ? ReadFile(PortraitFile(id)) : nullptr;
    // Null is not held, so a portrait that arrives later is found by a later call.
    if (portrait) portraits_[id] = portrait;
    return portrait;
}

Sprite AssetBundleController::GetTournamentPortraitCurrent() {
    if (!tournamentConfig) return nullptr;
    // -1 means that no avatar is chosen yet. The config's choice is stored, so a later config
    // doesn't change it.
    if (Prefs::CurrentAvatarTournament == -1)
        Prefs::CurrentAvatarTournament = tournamentConfig->current_portrait;
    return GetTournamentPortait(Prefs::CurrentAvatarTournament);
}

void AssetBundleController::FetchBgLoading() {
    kLoading.Info("Start FetchBGLoading");
    const auto load = [this](int version) {
        const std::string path = Join("/trelvan/loading/", kLoadingPicture, ".jpg");
        // The version is kept only once the picture is here. After a failure the old number stays,
        // and the next fetch tries again.
        RemotePictures::Load(*this, {{path, kLoadingPicture}}, [version](bool isHere) {
            if (!isHere) return;
            Prefs::LoadingRefeshId = version;
            kLoading.Info("Download: refesh_id = ", version, " success");
        });
    };
    // The callback holds its own copy of `load`, since it may run after this method has returned.
    RemotePictures::Fetch<LoadingConfig>(
        *this, "/trelvan/loading/loading_config.json", Prefs::LoadingConfig,
        [load](const std::optional<LoadingConfig>& found) {
            if (!found) return kLoading.Info("FetchBGLoading: LoadingConfig = NULL");
            const int version = found->refesh_id;
            // Both must hold: with version 3 stored and 3 announced, a missing file is still
            // loaded again.
            const bool isHere = version == Prefs::LoadingRefeshId && HasFile(kLoadingPicture);
            if (!isHere) return load(version);
            kLoading.Info("FetchBGLoading: refesh_id = ", version, " is ready");
        });
}

// At once: the first frame of all shows it.
Sprite AssetBundleController::GetBgLoading() {
    Sprite picture = HasFile(kLoadingPicture) ? ReadFile(kLoadingPicture) : nullptr;
    return picture ? picture : Texture::Get(kBuiltIn);
}
