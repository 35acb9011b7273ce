#include "game/level_flow/main_controller.h"

#include <algorithm>

#include "engine/anim/animator.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/level_flow/booster_bar.h"
#include "game/locale/data_multi_language.h"
#include "game/play/drawer_base.h"
#include "game/play/levels/game_level_loader.h"
#include "game/play/word_region.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/prefs_progress.h"
#include "game/ui/music.h"
#include "game/ui/resolution_fixed3d.h"

SCENE_CLASS(MainController, BaseController, background, board, headerBlock, leftBlockRect, boosters,
            lockInputUI, backHomeButton, shuffleButton, levelNameText, OnBackClick)

namespace {

constexpr Log kLog{"MainController"};

}   // namespace

void MainController::OnCreate() {
    BaseController::OnCreate();
    instance = this;
}

void MainController::OnStart() {
    BaseController::OnStart();
    currentPlayingLevel = ConfigController::GetLevelCurrent() + 1;
    OnStartGame();
    Music::PlayVipMussic();

    const auto level =
        GameLevelLoader::LoadMain(Prefs::currentWorld, Prefs::currentSubWorld, Prefs::currentLevel);
    if (!level) {
        kLog.Error("level ", currentPlayingLevel, " can't be played");
        CUtils::LoadScene(Const::INDEX_SCENE_SELECT_LEVEL);
        return;
    }
    levelNameText->SetText(
        Join(DataMultiLanguage::Get("mainPlay_text_level_name"), " ", currentPlayingLevel));
    backHomeButton->SetActive(ConfigController::GetLevelMaxReached() > 0);
    ResolutionFixed3D::FixButton(leftBlockRect->Owner(), *boosters);
    LockInput(true);
    board->Load(*level, false, false);
    ShowHeader();
    ShowLeftRightBlock();
}

void MainController::ShowHeader() {
    headerBlock->Play("ShowBlockHeader");
}

void MainController::HideHeader(float delay) {
    After(delay, [this] { headerBlock->Trigger("hide"); });
}

void MainController::ShowLeftRightBlock() {
    leftBlockRect->Play("ShowLeftBlock");
    boosters->Get<Animator>()->Play("ShowRightBlock");
}

void MainController::OnBackClick() {
    if (std::exchange(isBackHomeClicked_, true)) return;
    CUtils::LoadScene(Const::INDEX_SCENE_HOME);
}

Color MainController::FilledCell() const {
    return Color::Hex(0x2B5492);
}

Color MainController::CellEmpty() const {
    return Color::Hex(0xFFFFFF);
}

void MainController::AddWordPass(const std::string& word) {
    if (std::ranges::find(wordPass_, word) == wordPass_.end()) wordPass_.push_back(word);
}

std::string MainController::GetDefinitions(const std::string& word) const {
    auto found = dataDefinitios_.find(word);
    return found == dataDefinitios_.end() ? "" : found->second;
}

void MainController::AddWordDefinitions(const std::string& word, const std::string& text) {
    dataDefinitios_.emplace(word, text);
}

void MainController::LockInput(bool locked) {
    lockInputUI->SetActive(locked);
}

bool MainController::InputLocked() const {
    return lockInputUI->ActiveSelf();
}

Component* MainController::HintButton() {
    return boosters->buttonHint.Get();
}

void MainController::RefressNumBerAllItem() {
    boosters->RefressNumBerAllItem();
}

void MainController::WordRegionLoadDone(bool hasBee) {
    stage_ = Stage::Playing;
    LockInput(hasBee);
    if (DrawerBase::current) DrawerBase::current->isTouch = true;
    CheckShowDialog();
}

// What may open with the level: guides, offers, then the bees.
void MainController::CheckShowDialog() {
    board->CheckBuildBee();
}

void MainController::LevelWon() {
    stage_ = Stage::Hiding;
}

void MainController::OnComplete() {
    stage_ = Stage::Ending;
    OnEndGame();
    After(0.7f, [this] {
        stage_ = Stage::Over;
        CUtils::LoadScene(Const::INDEX_SCENE_MAIN);
    });
}
