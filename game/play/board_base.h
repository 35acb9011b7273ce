#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "game/play/board_model.h"
#include "game/play/levels/game_level.h"
#include "game/play/mode_rules.h"
#include "game/play/play_events.h"
#include "game/play/word_judge.h"
#include "game/state/level_numbers.h"

class Cell;

// The crossword board of every mode: builds the squares, judges drawn words, reveals letters, gives
// hints, keeps the progress, and ends the level. A mode's own class says where its progress lies
// and how its level begins and ends.
class BoardBase : public Component {
public:
    static inline Ref<BoardBase> current;   // Of the running scene, whatever its mode.
    static constexpr float kGap = 6;        // Between two squares.

    Ref<Component> forbiddenContent;         // Says that short words don't count here.
    bool isHintNotSubtractionCoin = false;   // The test mode fills the board by itself.
    int CountSwipeWrong = 0;                 // Since the last answer or offer of a letter.

    virtual const ModeRules& Rules() const = 0;

    const GameLevel& Level() const { return level_; }
    const BoardModel& Model() const { return model_; }
    const std::string& Answer(int answer) const { return model_.answers[answer]; }
    bool LevelComplete() const { return levelComplete_; }
    float ScaleCell() const { return scaleCell_; }   // Against squares of 80.
    float Pitch() const;                             // From one square to the next.

    const std::vector<Ref<Cell>>& Cells() const { return cells_; }
    Cell& CellAt(int number) const;
    Cell* CellIn(int row, int column) const;       // Null where there is no square.
    Vec2 CornerPlace(int row, int column) const;   // The upper left one of that square.

    void OnCreate() override;
    virtual void Load(const GameLevel& level);     // With what was found before.
    virtual Routine Enter();                       // All squares come, then what lies on them.
    void Leave();                                  // Less than a second.
    virtual void FitToScreen();                    // As it stands, also while it is played.
    void MoveForbiddenContent(float fromBottom);   // Where something else stands for a while.
    static constexpr float kForbiddenFromBottom = 306;

    // True when the word was taken as a new answer or as an extra word.
    bool CheckAnswer(const std::string& word);
    void HintClick();
    // Hidden squares whose letter can still come: none once the level has ended. What shows
    // letters asks here before it is paid.
    std::vector<int> MissingCells() const;

    void ShowAnswer(int answer, bool isGuide = false);   // A guide also shows known letters anew.
    void ShowAnimFinishAnswer(int answer);               // Its last letter has come.
    void VibrateCells(int answer);
    // A hidden square whose letter is now on offer for a video. Null when there is none.
    Cell* CellHasReward();

    // After letters were shown by anything but a drawn answer: hints, boosters, videos.
    void BuildDictionaryAsync();   // Notes the words that are now shown in full.
    // Saves, and ends a full board. Its last letters may still be on their way for so many seconds.
    void CheckGameComplete(float underWay = 0);
    float SecondsToEnd() const {
        return Rules().levelEndDelay + underWay_;
    }   // It is seen so long.
    void SaveLevelProgress();
    // Counts as lying there, although it will be seen later, by `Cell::InitState`.
    void Lay(const std::vector<int>& squares, TypeCell badge);

protected:
    friend class Cell;
    friend class WheelBase;

    // Where the mode keeps its half-played board. What it returns fits this board, or is empty.
    virtual std::string StoredProgress() { return {}; }
    virtual void StoreProgress(const std::string& /*progress*/) {}
    virtual void ClearLevelProgress() {}
    // And the order of the wheel's letters, until the player shuffles them.
    virtual std::vector<int> StoredOrder() const { return {}; }
    virtual void StoreOrder(const std::vector<int>& /*order*/) {}
    virtual Position LevelPosition() const { return {}; }

    virtual void ResetSavedGame() {}   // Nothing is left to play.
    virtual void LettersShown() {}     // All that came at once; the progress is saved next.
    virtual void OnFull() {}           // In the frame in which the progress goes.

    GameLevel level_;
    BoardModel model_;
    std::vector<Ref<Cell>> cells_;
    float scaleCell_ = 1;
    bool restored_ = false;   // A half-played board has come back.
    bool levelComplete_ = false;
    bool hasItem_ = false;   // Shown by the answer that is being taken: it deserves praise.

private:
    void TellShortWords();
    void BuildCells();
    void RestoreProgress();
    float EntranceSeconds() const;
    void TakeAnswer(int answer, const std::string& word);
    FoundAnswer Found(int answer) const;
    void Cheer(float delay);
    std::vector<int> TakeCompleted(const BoardCell& cell);
    bool PayHint();
    void CheckShowSuggestVideoDialog();   // After each wrong word.

    bool leaves_ = false;
    WordJudge judge_;
    int answersInRow_ = 2;         // Without a wrong word between them. Three are a combo.
    std::vector<int> numbers_;     // Of the square at each place of the grid; -1 for none.
    std::set<int> lineWordShow_;   // Answers whose completion has been told.
    float forbiddenFromBottom_ = kForbiddenFromBottom;
    float underWay_ = 0;   // Seconds from the full board to its last letter.
};
