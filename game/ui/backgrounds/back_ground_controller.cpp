/*
 * Derives a board's colours from the current picture's theme, keeps living details in front of the
 * landscape, and times the changes to the next landscape or to home. The pictures belong to
 * `AssetBundleController`; this class tells it when to read, show or fade them. The themes depend
 * on whether the content server can be reached, and fall back to defaults when it can't.
 * `FaderInBG` and `FadeUI` hand their callback to a timer, so the caller goes on when the
 * transition has gone far enough.
 */
#include "game/ui/backgrounds/back_ground_controller.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/play/board_base.h"
#include "game/play/play_host.h"
#include "game/state/prefs_progress.h"
#include "game/ui/backgrounds/effects/effect_background.h"
#include "platform/services.h"

SCENE_CLASS(BackGroundController, Component, assetBundleController, backgroundEffects)

namespace {

constexpr float kChapterChange = 1.6f;   // Seconds.
constexpr float kLastCorners = 0.65f;    // Of them: nobody waits for these.
constexpr float kFadeIn = 0.5f;
constexpr int kNearNextChapter = 2;   // The newest level's place in its chapter, from 0.

// What lives in the server's first pictures: layouts, without the end of their names.
constexpr std::string_view kEffects[] = {
    "birds",      "birds clouds",    "",      "",      "birds", "birds clouds",
    "dusk_birds", "birds moon_rays", "birds", "birds", "birds", "",
    "birds",      "birds",           "",      "birds", "birds", "water",
    "birds",      "birds fireworks",
};
constexpr float kEffectComes = 4;   // Seconds.
constexpr float kEffectLeaves = 0.3f;

bool IsConnected() {
    return platform::services.content->Reachable();
}

}   // namespace

Theme BackGroundController::ChapterTheme() {
    return IsConnected() ? Themes::Chapter(AssetBundleController::CurPicture())
                         : Themes::kChapterDefault;
}

Theme BackGroundController::PackTheme() {
    return IsConnected() ? Themes::Pack(AssetBundleController::CurPictureVip())
                         : Themes::kPackDefault;
}

Color BackGroundController::EmptyColour(Theme theme) {
    return Color::Hex(theme.Dark() ? 0x000000 : 0xFFFFFF);
}

Color BackGroundController::HexToColor(std::string_view hex) {
    if (hex.starts_with('#')) hex.remove_prefix(1);
    uint32_t rgb = 0;
    const auto read = std::from_chars(hex.data(), hex.data() + hex.size(), rgb, 16);
    // The length is checked too, because "fff" alone would be read as 0x000FFF. "#12345g" stops at
    // the g and gives white.
    const bool isColour = hex.size() == 6 && read.ptr == hex.data() + hex.size();
    return Color::Hex(isColour ? rgb : 0xFFFFFF);
}

void BackGroundController::FetchBGNext() {
    // Counts in tens: level 11 gives 1 and stores nothing yet, while 12 to 19 do.
    if (Prefs::unlockedLevel % 10 >= kNearNextChapter) assetBundleController->FetchBgNext();
}

void BackGroundController::LoadEffectBackground(int picture) {
    // A number outside the table, such as -1, counts as a picture without effects, so what lives
    // now is cleared.
    const bool hasSome = picture >= 0 && picture < static_cast<int>(std::size(kEffects));
    const std::string_view names = hasSome ? kEffects[picture] : "";
    // Pictures 0 and 4 both have "birds", so going from one to the other lets the same birds fly
    // on.
    if (currentEffect_ == names) return;
    ClearEffectBackground();
    // Set after the clearing, which empties it.
    currentEffect_ = names;
    // "birds moon_rays" spawns the layouts "birds_effect" and "moon_rays_effect".
    for (std::string_view name : LayoutValue{names}.Words())
        backgroundEffects->Spawn<EffectBackground>(Join(name, "_effect")).OnEffect(kEffectComes);
}

void BackGroundController::ClearEffectBackground() {
    // Forgotten at once, so that loading the same names again spawns them anew.
    currentEffect_ = {};
    for (auto* effect : backgroundEffects->GetInChildren<EffectBackground>()) {
        effect->OffEffect(kEffectLeaves);
        // As long as the fade takes; until then the old effects may overlap with new ones.
        effect->DestroyAfter(kEffectLeaves);
    }
}

void BackGroundController::FaderInBG(std::function<void()> callBack, bool isChangeBG) {
    Backdrop& landscape = *assetBundleController->mainBgSprRen;
    if (!isChangeBG) {
        FadeTo(landscape, 0, kFadeIn).From();
        return CallLater("FaderInBG", kFadeIn, std::move(callBack));
    }
    ClearEffectBackground();
    // The dawn and its timer both start when the picture has been read, so a slow read delays the
    // callback too. It then comes after 1.6 - 0.65 = 0.95 seconds, while the dawn still runs.
    assetBundleController->GetSpriteNext([this, callBack = std::move(callBack)](Sprite next) {
        assetBundleController->mainBgSprRen->DawnTo(std::move(next), kChapterChange);
        CallLater("FaderInBG", kChapterChange - kLastCorners, callBack);
    });
}

void BackGroundController::FadeUI(std::function<void()> callBack) {
    // Without a board nothing happens, and `callBack` isn't called.
    if (!BoardBase::current) return;
    // Read now, since the board may be gone when the function below runs.
    const bool isPack = BoardBase::current->Rules().mode == PlayMode::VIP_PUZZLE;
    PlayHost::Current().LeaveForHome([this, isPack, callBack = std::move(callBack)](float seconds) {
        CallLater("FadeUI", seconds, callBack);
        if (isPack) return;   // Goes to its map.
        assetBundleController->ShowHideBGHome(true);
        FadeTo(*assetBundleController->homeSprRen, 0, seconds).From();
    });
}
