/*
 * Turns store addresses from the platform's settings into the list of games on sale and the links
 * to them. On start and after each resume it has the device's packages read again and then raises
 * onCheckAppInstall.
 */
#include "game/monetization/promotion/promotion_controller.h"

#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "game/events/achievement_controller.h"
#include "game/monetization/promotion/detect_app_install.h"
#include "game/ui/links.h"
#include "platform/settings.h"

SCENE_CLASS(PromotionController, Component)

std::string PromotionController::StorePage(GameID game) {
    return platform::Setting(Join("storePage", EnumName(game)));
}

std::vector<Const::PromotedGame> PromotionController::Games() {
    std::vector<Const::PromotedGame> games;
    std::ranges::copy_if(
        Const::GAME_PROMOTION, std::back_inserter(games),
        [](const Const::PromotedGame& game) { return !StorePage(game.id).empty(); });
    return games;
}

void PromotionController::OpenLink(GameID game) {
    // The :: picks the free function; without it the name would mean this method, which takes a
    // GameID.
    if (const std::string address = StorePage(game); !address.empty()) ::OpenLink(address);
}

void PromotionController::OnStart() {
    InitInstallApp();
}

void PromotionController::OnResume() {
    AfterFrames(2, [this] {
        InitInstallApp();
        AchievementController::UpdateNumAchievement();
    });
}

void PromotionController::InitInstallApp() {
    DetectAppInstall::GetAllPackagesPresentDevice();
    // Raised after the set is filled, so that listeners asking HasInstall get the new answer.
    onCheckAppInstall();
}
