#pragma once

#include <string>
#include <vector>

#include "game/play/levels/game_level.h"
#include "game/play/play_host.h"
#include "game/shell/base_controller.h"
#include "game/state/level_numbers.h"

class Animator;
class BoosterBar;
class LevelItems;
class Pan;
class Plate;
class QuickBreak;
class WinDialog;
class WordRegion;

// One main level, from its load to the panel that ends it. Each level is a new scene.
class MainController : public BaseController, public PlayHost {
public:
    static inline Ref<MainController> instance;
    static inline Signal<> OnStartGame;   // The position is known, the level not loaded yet.
    static inline Signal<> OnEndGame;     // The solved board has left.

    // How far the level has come; it never goes back. The player's position moves on as Solved
    // ends.
    enum class Stage {
        Loading,      // The board is being built.
        Playing,      // Words can be drawn.
        Solved,       // The full board is seen once more.
        QuickBreak,   // An ad comes in between, and coins for it.
        Hiding,       // The board leaves.
        Ending,       // The win panel is about to come.
        Over,         // The win panel is there, or word that no levels are left.
    };

    Ref<WordRegion> board;
    Ref<Pan> wheel;
    Ref<Animator> headerBlock;
    Ref<Animator> leftBlockRect;
    Ref<BoosterBar> boosters;
    Ref<LevelItems> items;
    Ref<Component> backHomeButton;
    Ref<Component> coins;
    Ref<Component> shuffleButton;
    Ref<Plate> levelNameText;
    Ref<Component> uIGamePlay;    // All that the win panel takes the place of.
    Ref<Component> lockInputUI;   // Takes all touches while it is shown.
    Ref<QuickBreak> panelRewardInter;
    Ref<Component> petals;
    Ref<WinDialog> dialogWinV2;

    int currentPlayingLevel = 1;   // As the player reads it.
    Position position;             // Being played. The stored one moves on at the end.
    bool isLastLevel = false;      // It is the newest one.

    void OnCreate() override;
    void OnStart() override;
    void OnPause() override;
    void OnResume() override;
    void OnDestroy() override;
    void Arrange() override;
    void WinVideoRewarded() override;

    Stage GetStage() const { return stage_; }
    bool IsWin() const { return stage_ >= Stage::Solved; }
    bool IsWinShowing() const override { return IsWin() && stage_ != Stage::Over; }
    bool IsWinPanelOpen() const override;

    const GameLevel& Level() const { return gameLevel_; }

    void ShowHeader();
    void HideLeftRightBlock();
    void ShowLeftRightBlock();
    void EffectHideUI();
    void HideUIGamePlay();
    void FadeUI();

    // After the notice that ads begin.
    void FirstShowInterstitial();

    void OnBackClick();   // Of the play screen's home button,
    void OnBackHome();    // and of the win panel's.
    void OnShuffleClick();

    // For core play.
    Color FilledCell() const override;
    Color CellEmpty() const override;
    int LevelNumber() const override { return currentPlayingLevel; }
    void AddWordPass(const std::string& word) override;
    std::vector<std::string> WordPass() const override { return wordPass_; }
    void LockInput(bool locked) override;
    bool InputLocked() const override;
    void LeaveForHome(std::function<void(float seconds)> left) override;
    Component* MainCanvas() override { return mainCanvasGroup.Get(); }
    Component* HintButton() override;
    void PulseHintLamp() override;
    Component* ShuffleButton() override { return shuffleButton.Get(); }
    void HideHeader(float delay) override;
    void RefressNumBerAllItem() override;
    Component* BeeButton() override;
    void SetNumBee(bool shown, bool animated) override;
    void AddAcorn(int count) override;
    void WordRegionLoadDone(bool hasBee) override;
    Component* ShowItemCounter(TypeCell badge) override;
    void AddItem(TypeCell badge) override;
    void LevelWon() override { stage_ = Stage::Solved; }
    void IncreaseLevel() override;
    bool ShowInterstitialEndLevel() override;
    void OnComplete() override;
    void OfferHints() override;
    void ShowNoXLettersWord() override;
    void ShowIntroReward5S(Cell& cell) override;
    void ShowReward5SInCell(Cell& cell) override;
    void ShowReward5SInCell() override;
    void ShowHintRewardInCell() override;
    void HideIntrolRewardInCell() override;

private:
    void InitUI();
    void CheckShowDialog();
    void CheckBuildBee() override;
    void SendMilestone() const;
    void PushEventStartLevel();
    void ShowInterstitial();
    void InterstitialAdsClosed();
    void ShowEnd();

    Stage stage_ = Stage::Loading;
    Color filledCell_;   // The landscape may change while this level's board is still seen.
    Color cellEmpty_;
    bool isBackHomeClicked_ = false;
    bool showDialogFromStartMain_ = false;   // The bees wait until it closes.
    GameLevel gameLevel_;
    std::vector<std::string> wordPass_;   // Solved or shown, and extra words.
};
