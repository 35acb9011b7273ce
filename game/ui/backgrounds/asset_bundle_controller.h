#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/core/log.h"
#include "engine/core/service.h"
#include "engine/store/json.h"
#include "game/ui/backgrounds/backdrop.h"

// The tournament's portraits, numbered from 0. The names are the server's.
struct TournamentConfig {
    int refesh_id = 0;   // Of the set; a new one replaces all. Negative: never complete.
    int num_portrait = 0;
    int current_portrait = 0;   // For who has none yet.
    JSON_FIELDS(refesh_id, num_portrait, current_portrait)
};

// The game's picture service: brings landscapes from the content server, keeps them as files, and
// shows them behind the boards, or the home picture over them. Where a picture has not arrived or
// is damaged, one that the game brings along stands in.
class AssetBundleController : public Service<AssetBundleController> {
public:
    Ref<Backdrop> mainBgSprRen;      // Behind the boards.
    Ref<Backdrop> homeSprRen;        // Over it; holds what lives on the home screen.
    Ref<Backdrop> loadingBgSprRen;   // Over both.
    std::vector<Ref<Component>> homeContent;

    void OnCreate() override;
    void Arrange() override;

    // Levels 1 to 5 have a landscape, 6 to 10 another one, and so has every later chapter.
    static int GetCurIdBG();
    static int GetIdBGVip();   // A new one every 50 levels of the packs.
    // The server's picture for these: beyond its last one, one by chance that stays.
    static int CurPicture();
    static int CurPictureVip();

    // Each scene's load does what it needs of these.
    void FetchBG();       // Shows the landscape of the level being played, as soon as it's there.
    void FetchBgVip();    // Only seen in the packs' play scene.
    void FetchBgNext();   // Has the next chapter's stored.
    void GetSpriteNext(std::function<void(Sprite)> done);   // Reads it.
    void ShowHideBGHome(bool isShow);
    void ShowHideBGLoading(bool isShow);
    static std::string GetWeekdayEventPortrait(int avatar);   // Its picture; "" when there is none.

    void FadeColorContentHome(float alpha, float timeFade);   // What lives in the home picture.

    // The player's own picture at home.
    static std::filesystem::path CustomFile();   // `MonoUtils` writes it.
    static bool HasCustomBackground();
    void SetCustomBackground();
    void SetDefaultBackground();
    // Null when there is none. Read when it isn't held.
    void ReadCustomBackground(std::function<void(Sprite)> done);
    void CustomBackground(Sprite picture) { customBackground_ = std::move(picture); }

    // What small files on the server announce, in `asset_bundle_controller_remote.cpp`.
    void FetchTournamentPortrait();
    void FetchBgLoading();   // The one of the next start.
    Sprite GetBgLoading();
    Sprite GetTournamentPortait(int id);   // Null when there is none.
    Sprite GetTournamentPortraitCurrent();
    std::optional<TournamentConfig> tournamentConfig;

    // Stored pictures, by their name without folder and ending. A damaged one is removed when it
    // is read, unless it is the player's own.
    static bool HasFile(const std::string& fileName);
    static Sprite ReadFile(const std::string& fileName);
    static void ReadBgFromFile(const std::string& fileName, std::function<void(Sprite)> done);
    // Unless it exists.
    static void WriteBgFromFile(const std::string& name, std::string data,
                                std::function<void(bool written)> done = nullptr);
    static void DeleteFile(const std::string& fileName);

private:
    struct CacheBG {
        int idBg = -1;
        Sprite sprite;
        bool Loaded(int id) const { return idBg == id && sprite; }
    };
    // What the landscapes of chapters and of packs have alike.
    struct Landscapes {
        std::string_view fileName;   // Of the stored pictures, without the id.
        std::string_view standIn;    // The picture that the game brings along.
        Log log;
        int wanted = -1;   // The id of what is being played.
        CacheBG shown = {};
        CacheBG next = {};   // Read before its chapter begins.
        std::set<int> downloading = {};

        std::string FileOf(int id) const { return Join(fileName, id); }
    };

    void Follow(int scene);
    static void PrepareHome();
    void Fetch(Landscapes& kind, int id);
    void LoadBG(Landscapes& kind, int id);
    void Read(Landscapes& kind, int id);
    void Download(Landscapes& kind, int id);
    void Received(Landscapes& kind, int id, const std::string& bytes, Sprite sprite);
    std::string Address(const Landscapes& kind, int id) const;
    bool IsSeen(const Landscapes& kind) const;
    std::string StandIn(const Landscapes& kind) const;
    void SetTransitionBG(const Landscapes& kind);
    void ShowHome(Sprite picture, bool isCustom);
    void LoadPortraits();

    Landscapes chapter_{"background_", "BG/Default/bg_main", Log{"REMOTE BG"}};
    Landscapes pack_{"backgroundVip_", "BG/Default/bg_vip", Log{"REMOTE BG VIP"}};
    Sprite customBackground_;
    std::map<int, Sprite> portraits_;
};
