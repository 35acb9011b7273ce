/*
 * Prepares the game behind the loading picture and then changes to home or to the first level.
 * `Start` runs the setup in order and ends either in `LoadGame` or in the choice of a language,
 * whose answer reaches `LoadGame` through `LoadScene`. From there `Leave` fills the bar, fades the
 * screen out and loads the next scene.
 */
#include "game/shell/loading.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/store/preference_store.h"
#include "engine/ui/slider.h"
#include "game/analytics/ga_controller.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/analytics/memory_manager.h"
#include "game/analytics/notification_controler.h"
#include "game/level_flow/play_controller.h"
#include "game/locale/select_language_dialog.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/online/realtime_db_controller.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/data_backup_ios.h"
#include "game/state/prefs_modes.h"
#include "game/ui/backgrounds/back_ground_controller.h"

SCENE_CLASS(Loading, Component, titleGame, contentLoading, slider)

namespace {

constexpr Log kLog{"Loading"};

constexpr float kBeforeLanguages = 1;   // Seconds.
constexpr float kBeforeLeaving = 2;
constexpr float kFade = 0.75f;
constexpr float kBar = 0.2f;              // It makes room for the languages.
constexpr float kLoadingBegins = 0.75f;   // Of the bar.

// Once for players of older versions: how far they would have come in the spelling game.
void UpdateWordSpelling() {
    if (Prefs::IsUpdateWordSpelling) return;
    // Set before the work, so that later runs skip it.
    Prefs::IsUpdateWordSpelling = true;
    DataBackupIOS::ResetWordSpellingProgress(ConfigController::GetLevelMaxReached());
}

}   // namespace

void Loading::OnStart() {
    Run(Start());
}

void Loading::LoadScene() {
    LoadGame();
}

void Loading::LoadGame() {
    // Only the first call leaves; another one would set up the ads again and load a second scene.
    if (std::exchange(leaves_, true)) return;
    GAController::Init();
    AdsController::InitAds();
    // Level 0 as the highest reached means that the first level is still to be played, so the way
    // goes straight into it.
    bool isHome = ConfigController::GetLevelMaxReached() != 0;
    CPlayerPrefs::SetBool("from_loading", isHome);
    Run(Leave(isHome ? Const::INDEX_SCENE_HOME : Const::INDEX_SCENE_MAIN));
}

Routine Loading::Start() {
    co_await EndOfFrame();   // The picture comes first.

    bool isNewUser = ConfigController::instance.isNewUser;
    isNewUser ? ConfigController::SetABGroup() : RealtimeDBController::InitGroup();
    GameAnalyticsController::Init();
    NotificationControler::Init(isNewUser);
    std::string userId = GameAnalyticsController::GetAfUserId();
    kLog.Info("userId: ", userId);
    if (MemoryManager::IsUserBlockAll(userId)) {
        kLog.Info("IsUserBlockAll = true");
        // A blocked user stays on this screen: neither the languages nor the next scene are ever
        // asked for.
        co_return;
    }

    DictionaryManager::Init();
    if (CUtils::IsFirstInitDictionary()) {
        DictionaryManager::LogDic();
    } else {
        // Nothing waits for the extra words; the empty callback ignores their arrival.
        DictionaryManager::UpdateExtraWord([] {});
    }
    UpdateWordSpelling();
    ConfigController::CheckUpdateNewLevel();
    auto& pictures = *BackGroundController::instance->assetBundleController;
    pictures.FetchTournamentPortrait();
    if (!MemoryManager::IsDeviceLevelLow()) pictures.FetchBgLoading();

    // Also asked again when the game ended before the answer.
    if (CUtils::IsLanguageChosen()) {
        ConfigController::InitLanguage();
        LoadGame();
    } else {
        // The bar fills to three quarters here, and `Leave` goes on from the same value. With a
        // language already chosen this part is skipped, and the bar starts at three quarters.
        ValueTo(*this, 0, kLoadingBegins, kBeforeLanguages,
                [this](float value) { slider->SetValue(value); });
        co_await Seconds(kBeforeLanguages);
        ShowLanguages();
    }
}

Routine Loading::Leave(int scene) {
    KillTweens(*contentLoading);   // The language may be chosen before it has gone.
    contentLoading->Show();
    FadeTo(*contentLoading, 1, kBar);
    ValueTo(*this, kLoadingBegins, 1, kBeforeLeaving,
            [this](float value) { slider->SetValue(value); });
    const bool toHome = scene == Const::INDEX_SCENE_HOME;
    // Done before the pause, so that the level is prepared while the bar still fills.
    if (!toHome) PlayController::Prepare();
    co_await Seconds(kBeforeLeaving);
    FadeTo(*contentLoading, 0, kFade);
    auto& pictures = *BackGroundController::instance->assetBundleController;
    pictures.ShowHideBGHome(toHome);
    if (!toHome) FadeTo(*titleGame, 0, kFade);   // Home has it too.
    FadeTo(*pictures.loadingBgSprRen, 0, kFade);
    co_await Seconds(kFade);
    // Comes after the fade, so that the change isn't seen: 2.75 seconds of pauses after `Leave`
    // began.
    CUtils::LoadScene(scene);
}

void Loading::ShowLanguages() {
    ConfigController::DetectLanguageNewUser();
    FadeTo(*contentLoading, 0, kBar).Then([this] { contentLoading->Hide(); });
    auto& languages = Scenes::Root()->Spawn<SelectLanguageDialog>("select_language_dialog");
    // The dialog hangs on the root and not on this component, so its answer is guarded in case
    // this one is gone by then.
    languages.ShowFirst(titleGame.Get(), IfAlive([this] { LoadScene(); }));
}
