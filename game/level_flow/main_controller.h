#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/play/levels/game_level.h"
#include "game/play/play_host.h"
#include "game/shell/base_controller.h"

class Animator;
class BoosterBar;
class Picture;
class Plate;
class WordRegion;

// One main level, from its load to the panel that ends it. Each level is a new scene.
class MainController : public BaseController, public PlayHost {
public:
    static inline Ref<MainController> instance;
    static inline Signal<> OnStartGame;   // The position is known, the level not loaded yet.
    static inline Signal<> OnEndGame;     // The solved board has left.

    // How far the level has come; it never goes back.
    enum class Stage {
        Loading,      // The board is being built.
        Playing,      // Words can be drawn.
        Hiding,       // Full: seen once more, then it leaves. The position moves on.
        QuickBreak,   // An ad comes in between, and coins for it.
        Ending,       // The board has left.
        Over,         // The win panel is there, or word that no levels are left.
    };

    Ref<Picture> background;
    Ref<WordRegion> board;
    Ref<Animator> headerBlock;
    Ref<Animator> leftBlockRect;
    Ref<BoosterBar> boosters;
    Ref<Component> lockInputUI;   // Takes all touches while it is shown.
    Ref<Component> backHomeButton;
    Ref<Component> shuffleButton;
    Ref<Plate> levelNameText;

    int currentPlayingLevel = 1;   // As the player reads it.

    void OnCreate() override;
    void OnStart() override;

    Stage GetStage() const { return stage_; }
    bool IsWin() const { return stage_ >= Stage::Hiding; }
    bool IsGameComplete() const { return stage_ >= Stage::Ending; }
    bool IsWinShowing() const override { return IsWin() && stage_ != Stage::Over; }

    void ShowHeader();
    void ShowLeftRightBlock();

    void OnBackClick();

    // For core play.
    Color FilledCell() const override;
    Color CellEmpty() const override;
    int LevelNumber() const override { return currentPlayingLevel; }
    void AddWordPass(const std::string& word) override;
    std::string GetDefinitions(const std::string& word) const override;
    void AddWordDefinitions(const std::string& word, const std::string& text) override;
    void LockInput(bool locked) override;
    bool InputLocked() const override;
    Component* MainCanvas() override { return mainCanvasGroup.Get(); }
    Component* HintButton() override;
    Component* ShuffleButton() override { return shuffleButton.Get(); }
    void HideHeader(float delay) override;
    void RefressNumBerAllItem() override;
    void WordRegionLoadDone(bool hasBee) override;
    void LevelWon() override;
    void OnComplete() override;

private:
    void CheckShowDialog();

    Stage stage_ = Stage::Loading;
    bool isBackHomeClicked_ = false;
    std::vector<std::string> wordPass_;                   // Solved or shown, and extra words.
    std::map<std::string, std::string> dataDefinitios_;   // By word, fetched in this level.
};
