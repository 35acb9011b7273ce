#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/play/levels/game_level.h"
#include "game/play/play_host.h"
#include "game/shell/base_controller.h"

class Animator;
class BoosterBar;
class LetterOffers;
class Plate;
class QuickBreak;
class SideOffers;

// The scene of every mode of play: all that stands around board and wheel, and the course of a
// level. A mode's own controller says which level it is, how it begins and ends, and where back
// leads; its layout extends `play_scene`.
class PlayController : public BaseController, public PlayHost {
public:
    static inline Signal<> OnStartGame;   // It is known which level comes; nothing is loaded yet.
    static inline Signal<> OnEndGame;     // The solved board has left.

    // Reads what the next main level shows at first.
    static void Prepare();

    // How far the level has come; it never goes back.
    enum class Stage {
        Loading,      // The board is being built.
        Playing,      // Words can be drawn.
        Solved,       // The full board is seen once more.
        QuickBreak,   // An ad comes in between, and coins for it.
        Hiding,       // The board leaves.
        Ending,       // What the level has brought is about to be shown.
        Over,         // It is there, or word that no levels are left.
    };

    Ref<Component> uIGamePlay;   // All that a win panel takes the place of.
    Ref<Animator> headerBlock;
    Ref<Animator> leftBlockRect;
    Ref<BoosterBar> boosters;
    Ref<Component> backHomeButton;
    Ref<SideOffers> sideOffers;
    Ref<Plate> levelNameText;
    Ref<Component> coins;
    Ref<Component> shuffleButton;
    Ref<LetterOffers> letterOffers;
    Ref<Component> guides;   // Their place, see `BlocksWheel`.
    Ref<Component> petals;
    Ref<Component> lockInputUI;   // Takes all touches while it is shown.
    Ref<QuickBreak> panelRewardInter;

    void OnCreate() override;
    void OnStart() override;
    void OnPause() override;
    void OnDestroy() override;
    void Arrange() override;
    void FitToScreen() override;

    Stage GetStage() const { return stage_; }
    bool IsWin() const { return stage_ >= Stage::Solved; }
    bool RefusesDialogs() const override;
    bool TakesBackKey() override;
    const GameLevel& Level() const { return gameLevel_; }

    void ShowHeader();
    void ShowLeftRightBlock();
    void HideLeftRightBlock();
    void HideUIGamePlay();
    void FadeUI();

    void OnBackClick();
    void OnShuffleClick();

    // For core play.
    Color FilledCell() const override { return filledCell_; }
    Color CellEmpty() const override { return cellEmpty_; }
    void AddWordPass(const std::string& word) override;
    std::vector<std::string> WordPass() const override { return wordPass_; }
    void LockInput(bool locked) override;
    bool InputLocked() const override;
    // What explains or asks something above the board stands in `guides`. While a part of it is
    // shown that blocks touches, it isn't quiet. The wheel rests, too, unless it was lifted above
    // that part.
    Component* GuidePlace() override { return guides.Get(); }
    bool IsGuiding() const;
    bool IsQuiet() const override;
    bool BlocksWheel() const override;
    void LeaveForHome(std::function<void(float seconds)> left) override;
    void LevelWon() override;
    Component* HintButton() override;
    void PulseHintLamp() override;
    Component* ShuffleButton() override { return shuffleButton.Get(); }
    void OfferHints() override;
    bool ShowHintRewardInCell() override;
    void ShowReward5SInCell() override;

protected:
    // Called by the mode's OnStart once it has its level: wheel and board come, `BeginLevel` runs.
    // Time and attempts are reported of the newest level only.
    void Play(const GameLevel& level, bool isNewest = true);
    // What the reports call a level may take several boards.
    virtual bool IsFirstBoard() const { return true; }
    virtual bool IsLastBoard() const { return true; }
    void ReportEnd();   // When the last board is full, by itself.

    // Both run from top to bottom; a mode writes its own. `EndLevel` begins in the frame that has
    // saved the full board as solved.
    virtual Routine BeginLevel();
    virtual Routine EndLevel();
    virtual void GoBack();            // The scene has faded; by default home follows.
    virtual void LeaveWinPanel() {}   // For home.

    // Parts of them.
    void OpenInput();
    void CloseInput();     // The level has ended.
    Routine Break();       // With an ad, if one is due; it pays a few coins.
    Routine HideBoard();   // It leaves, with all that stood around it.
    void ShowsEnd();       // The win panel or dialog comes now: touches and dialogs may again.
    void ShowsLoss();      // The same, quietly.
    bool StartAd(std::string_view placement);   // False: none comes.
    RoutineWait AdClosed();                     // At once when none is open.

    Color filledCell_;   // The landscape may change while this level's board is still seen.
    Color cellEmpty_;

private:
    void Report(float delay, Task report);

    Stage stage_ = Stage::Loading;
    GameLevel gameLevel_;
    std::vector<std::string> wordPass_;   // Solved or shown, and extra words.
    bool isBackHomeClicked_ = false;
    bool isAdOpen_ = false;
};
