#include "game/ui/backgrounds/asset_bundle_controller.h"

#include "engine/anim/tween.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/store/files.h"
#include "engine/store/own_file.h"
#include "game/analytics/memory_manager.h"
#include "game/online/leader_board_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/file_manager.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_modes.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "platform/services.h"

SCENE_CLASS(AssetBundleController, Component, mainBgSprRen, homeSprRen, loadingBgSprRen,
            homeContent)

namespace {

constexpr Log kLog{"REMOTE BG"};
constexpr std::string_view kHome = "landscapes/home";
constexpr std::string_view kPackMap = "BG/Default/bg_map_vip";
const std::string kCustom = "BG_Custom";
const OwnFile kChapters{"background_[0-9]*.png"}, kPacks{"backgroundVip_[0-9]*.png"},
    kCustomFile{"BG_Custom.png"};
constexpr float kFirstPicture = 0.1f;   // Seconds: the loading picture comes before all else.
constexpr float kHomeComes = 0.3f;
constexpr float kArrival = 0.5f;   // Seconds in which a late landscape comes over the present one.

int PictureByChance(int last) {
    return Random::Range(0, last + 1);
}

// Asked before a download only: a picture that is already stored is read all the same.
bool SparesMemory() {
    if (MemoryManager::onLowMemory) {
        kLog.Info("LoadBG cancel by OnLowMemory= true");
        return true;
    }
    if (!MemoryManager::ActiveRemoteDeviceCrash() || !MemoryManager::IsDeviceCash()) return false;
    kLog.Info("LoadBG cancel by IsDeviceCash= true");
    return true;
}

std::filesystem::path PathOf(std::string_view fileName) {
    return Files::PathOf(Join(fileName, ".png"));   // Whatever the content's format.
}

// The player's own picture can't be fetched again: perhaps a later version reads it.
void Damaged(const std::string& fileName) {
    kLog.Warn(fileName, " is damaged");
    if (fileName != kCustom) AssetBundleController::DeleteFile(fileName);
}

}   // namespace

void AssetBundleController::OnCreate() {
    Service::OnCreate();
    Listen(Scenes::onLoaded, [this](int scene) { Follow(scene); });
}

void AssetBundleController::Arrange() {
    // What a change of scene shows is there at once.
    for (const auto& landscape : {homeSprRen, mainBgSprRen})
        if (landscape->GetTexture()) landscape->GetTexture()->Keep();
    // From front to back: the loading picture may cover home, and either may cover the main one,
    // so home's flag has to be settled first.
    homeSprRen->isCovered = loadingBgSprRen->CoversAll();
    mainBgSprRen->isCovered = homeSprRen->isCovered || homeSprRen->CoversAll();
}

void AssetBundleController::Follow(int scene) {
    // Has to be read before the next call, which makes the home picture active.
    const bool comesHome = scene == Const::INDEX_SCENE_HOME && !homeSprRen->Active();
    ShowHideBGHome(scene == Const::INDEX_SCENE_HOME);
    // Comes after ShowHideBGHome(), which ends the picture's tweens and would end this one too.
    if (comesHome) FadeTo(*homeSprRen, 0, kHomeComes).From();
    ShowHideBGLoading(scene == Const::INDEX_SCENE_LOADING);
    switch (scene) {
        case Const::INDEX_SCENE_LOADING:
            if (HasCustomBackground())   // Home's first frame shows it.
                ReadCustomBackground([this](Sprite own) { customBackground_ = std::move(own); });
            return CallLater("FetchBG", kFirstPicture, [this] {
                PrepareHome();
                FetchBG();
            });
        case Const::INDEX_SCENE_HOME:
            if (Prefs::IsShowIntrolVipPuzzle) Texture::Prepare({std::string(kPackMap)});
            FetchBgVip();
            return FetchBG();
        case Const::INDEX_SCENE_MAIN:
        case Const::INDEX_SCENE_SELECT_LEVEL:
        case Const::INDEX_SCENE_DAILY:
        case Const::INDEX_SCENE_MINI_GAME:
            pack_.shown = {};   // Spares the memory.
            PrepareHome();
            return FetchBG();
        case Const::INDEX_SCENE_MAIN_VIP_PUZZLE:
            // A chapter picture read ahead is let go here; GetSpriteNext() reads it again when it
            // is needed.
            chapter_.next = {};
            Texture::Prepare({std::string(kPackMap)});   // All ways lead there.
            return FetchBgVip();
        case Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE:
            // No landscape is fetched for this scene: IsSeen() turns both kinds away, so the map
            // stays.
            return mainBgSprRen->ChangeTo(Texture::Get(kPackMap), 0);
    }
}

void AssetBundleController::PrepareHome() {
    Texture::PrepareFor(Const::INDEX_SCENE_HOME);
    if (!HasCustomBackground()) Texture::Prepare({std::string(kHome)});
}

int AssetBundleController::GetCurIdBG() {
    const int level = ConfigController::GetLevelCurrent();
    // The first ten levels, from 0, change pictures every 5, later ones every 10: level 7 gives 1,
    // level 10 gives 2 and level 37 gives 4.
    return level < 10 ? level / 5 : level / 10 + 1;
}

int AssetBundleController::GetIdBGVip() {
    // One picture for 50 levels: 120 gives 2.
    return ConfigController::GetLevelMaxReachedVip() / 50;
}

int AssetBundleController::CurPicture() {
    const int id = GetCurIdBG();
    if (id <= Const::MAX_BG) return id;
    // Drawn once and stored, so that past the last picture the choice stays the same from call to
    // call.
    if (!Prefs::RandomBGCurr.Exists()) Prefs::RandomBGCurr = PictureByChance(Const::MAX_BG);
    return Prefs::RandomBGCurr;
}

int AssetBundleController::CurPictureVip() {
    const int id = GetIdBGVip();
    // Past the last picture it is the one that Address() drew for the download.
    return id <= Const::MAX_VIP_BG ? id : Prefs::RandomVipBGCurr.Get();
}

void AssetBundleController::FetchBG() {
    Fetch(chapter_, GetCurIdBG());
}

void AssetBundleController::FetchBgVip() {
    Fetch(pack_, GetIdBGVip());
}

void AssetBundleController::FetchBgNext() {
    // Brings the next file into storage and no more: LoadBG() doesn't read a number that isn't
    // wanted, and Received() stops once it is written.
    LoadBG(chapter_, chapter_.wanted + 1);
}

void AssetBundleController::GetSpriteNext(std::function<void(Sprite)> done) {
    const int id = chapter_.wanted + 1;
    if (chapter_.next.Loaded(id)) return done(chapter_.next.sprite);
    ReadBgFromFile(chapter_.FileOf(id), IfAlive([this, id, done](Sprite sprite) {
                       // Kept, so that Fetch() can take it over without another read when this
                       // number becomes the wanted one.
                       if (sprite) chapter_.next = {id, sprite};
                       done(sprite ? sprite : Texture::Get(StandIn(chapter_)));
                   }));
}

void AssetBundleController::Fetch(Landscapes& kind, int id) {
    // Set before anything is loaded, because Read() and Received() measure their results against
    // it.
    kind.wanted = id;
    // The picture moves over and `next` is left empty, so one picture isn't held twice.
    if (kind.next.Loaded(id)) kind.shown = std::exchange(kind.next, {});
    if (!kind.shown.Loaded(id)) LoadBG(kind, id);
    // A stored picture is there in a moment; what has to come from afar is stood in for.
    if (kind.shown.Loaded(id) || !HasFile(kind.FileOf(id))) SetTransitionBG(kind);
}

void AssetBundleController::LoadBG(Landscapes& kind, int id) {
    if (HasFile(kind.FileOf(id))) {
        if (id == kind.wanted) Read(kind, id);   // Another one waits for its chapter.
        return;
    }
    if (SparesMemory()) return;
    if (!platform::services.content->Reachable()) return kind.log.Info("No Internet Connection!");
    kind.log.Info("Start Load BG: ", id);
    Download(kind, id);
}

void AssetBundleController::Read(Landscapes& kind, int id) {
    const std::string file = kind.FileOf(id);
    ReadBgFromFile(file, IfAlive([this, &kind, id, file](Sprite sprite) {
                       if (id != kind.wanted) return;   // The player is elsewhere by now.
                       if (sprite) kind.shown = {id, std::move(sprite)};
                       // ReadBgFromFile() has deleted a damaged file by now, so LoadBG() finds
                       // none and goes on to download it.
                       if (!HasFile(file)) LoadBG(kind, id);   // It was damaged.
                       SetTransitionBG(kind);
                   }));
}

void AssetBundleController::Download(Landscapes& kind, int id) {
    // The set lets one download run for each number; a second request ends here.
    if (!kind.downloading.insert(id).second) return kind.log.Info("BG on process Load!");
    const std::string address = Address(kind, id);
    kind.log.Info("Start Download Background from server,bannerUrl: ", address);
    platform::services.content->Get(
        address, IfAlive([this, &kind, id](const HttpAnswer& answer) {
            if (!answer.Ok()) {
                kind.log.Warn("Download background failed: ", answer.error);
                // Without this the number would count as under way, and no later request could try
                // it again.
                kind.downloading.erase(id);
                return;
            }
            // The closure takes its own copy of the bytes, since `answer` is only a reference and
            // decoding ends later. They are stored as they came, not as decoded.
            Texture::Decode(answer.body,
                            IfAlive([=, this, &kind, bytes = answer.body](Sprite sprite) {
                                Received(kind, id, bytes, std::move(sprite));
                            }),
                            Backdrop::kWidth);
        }));
}

void AssetBundleController::Received(Landscapes& kind, int id, const std::string& bytes,
                                     Sprite sprite) {
    // Before the check, so that a picture that can't be decoded may be requested again too.
    kind.downloading.erase(id);
    if (!sprite) return kind.log.Warn("Download background failed: no picture");
    WriteBgFromFile(kind.FileOf(id), bytes);
    // Clears the two pictures before the wanted one: with 7 wanted, 6 and 5 go; with 1 wanted,
    // only 0.
    for (int old : {kind.wanted - 1, kind.wanted - 2})
        if (old >= 0) DeleteFile(kind.FileOf(old));
    // A picture fetched ahead ends here, as a file; it is read when its turn comes.
    if (id != kind.wanted) return;
    kind.shown = {id, std::move(sprite)};
    SetTransitionBG(kind);
}

std::string AssetBundleController::Address(const Landscapes& kind, int id) const {
    // A changing number in the query keeps a cache from answering with an older picture.
    const int cacheBreaker = Random::Range(0, 1'000'000);
    if (&kind == &pack_) {
        // Drawn anew for each download past the last picture, and stored for CurPictureVip().
        if (id > Const::MAX_VIP_BG) Prefs::RandomVipBGCurr = PictureByChance(Const::MAX_VIP_BG);
        const int picture = id > Const::MAX_VIP_BG ? Prefs::RandomVipBGCurr.Get() : id;
        // Pack files count from 1, ids from 0: picture 0 is 1.jpg. Chapter files below use the id
        // itself.
        return Join("/dunmarsh/vip/", picture + 1, ".jpg?p=", cacheBreaker);
    }
    int picture = id;
    // Past the last picture, the current chapter keeps its stored choice, while one fetched ahead
    // gets a fresh draw, noted in `RandomBGNext`.
    if (id > Const::MAX_BG && id == GetCurIdBG()) {
        picture = CurPicture();
    } else if (id > Const::MAX_BG) {
        picture = PictureByChance(Const::MAX_BG);
        Prefs::RandomBGNext = picture;
    }
    return Join("/bg_", picture, ".jpg?p=", cacheBreaker);
}

// Each play scene shows its own kind, whatever arrives for the other.
bool AssetBundleController::IsSeen(const Landscapes& kind) const {
    const int scene = Scenes::Current();
    // Two yes-or-no answers have to agree: the pack's play scene with the pack kind, or any other
    // scene with the chapter kind.
    return scene != Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE &&
           (scene == Const::INDEX_SCENE_MAIN_VIP_PUZZLE) == (&kind == &pack_);
}

// By night where the board is a dark one.
std::string AssetBundleController::StandIn(const Landscapes& kind) const {
    const bool isDark = &kind == &chapter_ && BackGroundController::ChapterTheme().Dark();
    return Join(kind.standIn, isDark ? "_night" : "");
}

void AssetBundleController::SetTransitionBG(const Landscapes& kind) {
    if (!IsSeen(kind)) return;
    auto& controller = *BackGroundController::instance;
    const bool isChapter = &kind == &chapter_;
    if (!kind.shown.Loaded(kind.wanted)) {
        mainBgSprRen->ChangeTo(Texture::Get(StandIn(kind)), kArrival);
        return controller.ClearEffectBackground();
    }
    mainBgSprRen->ChangeTo(kind.shown.sprite, kArrival);
    const int scene = Scenes::Current();
    const bool isCovered = scene == Const::INDEX_SCENE_HOME || scene == Const::INDEX_SCENE_LOADING;
    // Only a chapter's picture outside home and loading passes its number; otherwise -1 goes in.
    controller.LoadEffectBackground(isChapter && !isCovered ? CurPicture() : -1);
    // Reached only with the wanted picture on show, so the next one is not fetched ahead of it.
    CallLater("FetchBGNext", 1, [] { BackGroundController::instance->FetchBGNext(); });
}

void AssetBundleController::ShowHideBGHome(bool isShow) {
    if (!isShow) {
        // Hidden only once the fade has ended, so the main picture appears from behind it.
        FadeTo(*homeSprRen, 0, kArrival).Then([this] { homeSprRen->Hide(); });
        return;
    }
    // A fade-out may still be running from the last change of scene, and its end would hide the
    // picture again.
    KillTweens(*homeSprRen);
    homeSprRen->Show();
    HasCustomBackground() ? SetCustomBackground() : SetDefaultBackground();
}

void AssetBundleController::ShowHideBGLoading(bool isShow) {
    loadingBgSprRen->SetActive(isShow);
    loadingBgSprRen->SetTexture(isShow ? GetBgLoading() : nullptr);   // Needed once a run.
    KillTweens(*loadingBgSprRen);
    loadingBgSprRen->alpha = 1;
}

void AssetBundleController::FadeColorContentHome(float alpha, float timeFade) {
    for (auto& content : homeContent)
        FadeTo(*content, alpha, timeFade);
}

std::filesystem::path AssetBundleController::CustomFile() {
    return PathOf(kCustom);
}

bool AssetBundleController::HasCustomBackground() {
    return Prefs::HasCustomBackground;
}

// Three steps: the picture in memory, then the file, and if that can't be read, the default.
void AssetBundleController::SetCustomBackground() {
    if (customBackground_) return ShowHome(customBackground_, true);
    ReadCustomBackground([this](Sprite picture) {
        if (picture) return ShowHome(customBackground_ = std::move(picture), true);
        // Cleared so that later visits to home don't try the file again. Damaged() leaves the file
        // itself alone.
        Prefs::HasCustomBackground = false;
        SetDefaultBackground();
    });
}

void AssetBundleController::SetDefaultBackground() {
    customBackground_ = nullptr;
    ShowHome(Texture::Get(kHome), false);
}

void AssetBundleController::ShowHome(Sprite picture, bool isCustom) {
    KillTweens(*homeSprRen);
    homeSprRen->alpha = 1;
    homeSprRen->centred = isCustom;
    homeSprRen->ChangeTo(std::move(picture), 0);
    for (auto& content : homeContent) {
        // Only fades are stopped; other tweens of the content go on.
        KillTweens(*content, Tweened::Alpha);
        content->alpha = 1;
        // The content belongs to the default picture and is hidden over the player's own.
        content->SetActive(!isCustom);
    }
}

void AssetBundleController::ReadCustomBackground(std::function<void(Sprite)> done) {
    // Doesn't store what it reads: each caller puts the picture into `customBackground_` itself.
    if (customBackground_) return done(customBackground_);
    ReadBgFromFile(kCustom, IfAlive(std::move(done)));
}

bool AssetBundleController::HasFile(const std::string& fileName) {
    return Files::Exists(PathOf(fileName));
}

// Reads and decodes before it returns, unlike ReadBgFromFile(). A missing file and a damaged one
// both give null, but only the damaged one goes to Damaged().
Sprite AssetBundleController::ReadFile(const std::string& fileName) {
    const auto bytes = Files::Read(PathOf(fileName));
    const auto image = bytes ? Image::Decode(*bytes) : std::nullopt;
    if (image) return Texture::From(*image);
    if (bytes) Damaged(fileName);
    return nullptr;
}

void AssetBundleController::ReadBgFromFile(const std::string& fileName,
                                           std::function<void(Sprite)> done) {
    FileManager::ReadFile(PathOf(fileName), [fileName, done](std::optional<std::string> bytes) {
        if (!bytes) return done(nullptr);
        const auto read = [fileName, done](Sprite sprite) {
            // Has to come before `done`: Read() looks there whether the file still exists and
            // takes its absence as the sign to download.
            if (!sprite) Damaged(fileName);
            done(std::move(sprite));
        };
        Texture::Decode(std::move(*bytes), read, Backdrop::kWidth);
    });
}

void AssetBundleController::WriteBgFromFile(const std::string& name, std::string data,
                                            std::function<void(bool)> done) {
    // A stored file is never overwritten: the new data is dropped and success reported. To replace
    // one, delete it first.
    if (!HasFile(name))
        return FileManager::WriteFile(PathOf(name), std::move(data), std::move(done));
    if (done) done(true);
}

void AssetBundleController::DeleteFile(const std::string& fileName) {
    Files::Delete(PathOf(fileName));
}

std::string AssetBundleController::GetWeekdayEventPortrait(int avatar) {
    const std::string event = LeaderBoardController::GetWeekdayEventName(avatar);
    // In order of preference: the event's own portrait, then the general one for this avatar.
    for (const std::string& picture :
         {Join("avatars/avatar_", event, '_', avatar), Join("avatars/other_", avatar)})
        if (Texture::Exists(picture)) return picture;
    return "";
}
