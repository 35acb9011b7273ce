/*
 * Each button first lets the base class handle the click, then does its own part: it loads a
 * scene, asks for a rating, or opens a page whose address is looked up in the platform settings at
 * the moment of the click.
 */
#include "game/spare/buttons.h"

#include "engine/core/scene_class.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/ui/links.h"
#include "platform/settings.h"

SCENE_CLASS(ButtonPlay, MyButton, gotoIndex)
SCENE_CLASS(ButtonRate, MyButton)
SCENE_CLASS(ButtonMoreGames, MyButton)
SCENE_CLASS(ButtonFacebookPage, MyButton)

namespace {

constexpr Log kLog{"Buttons"};

void OpenPage(std::string_view setting) {
    const std::string address = platform::Setting(setting);
    kLog.Info("opens ", setting, ' ', address);
    // An empty address opens nothing, though the line above is logged all the same.
    if (!address.empty()) OpenLink(address);
}

}   // namespace

void ButtonPlay::OnButtonClick() {
    MyButton::OnButtonClick();
    CUtils::LoadScene(gotoIndex);
}

void ButtonRate::OnButtonClick() {
    MyButton::OnButtonClick();
    CUtils::RateGame();
}

void ButtonMoreGames::OnButtonClick() {
    MyButton::OnButtonClick();
    OpenPage("moreGamesPage");
}

void ButtonFacebookPage::OnButtonClick() {
    MyButton::OnButtonClick();
    OpenPage("socialPage");
}
