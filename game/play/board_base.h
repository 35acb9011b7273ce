#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "game/play/board_model.h"
#include "game/play/levels/game_level.h"
#include "game/play/mode_rules.h"
#include "game/play/word_judge.h"

class Cell;

// The crossword board of every mode: builds the squares, judges drawn words, reveals letters, gives
// hints, keeps the progress, and ends the level. A mode's own class says where its progress lies
// and how its level begins and ends.
class BoardBase : public Component {
public:
    static inline Ref<BoardBase> current;   // Of the running scene, whatever its mode.
    static constexpr float kGap = 6;        // Between two squares.

    virtual const ModeRules& Rules() const = 0;

    const GameLevel& Level() const { return level_; }
    const BoardModel& Model() const { return model_; }
    const std::string& Answer(int answer) const { return model_.answers[answer]; }
    bool LevelComplete() const { return levelComplete_; }
    float ScaleCell() const { return scaleCell_; }   // Against squares of 80.

    const std::vector<Ref<Cell>>& Cells() const { return cells_; }
    Cell& CellAt(int number) const;
    Cell* CellIn(int row, int column) const;       // Null where there is no square.
    Vec2 CornerPlace(int row, int column) const;   // The upper left one of that square.

    void OnCreate() override;
    void Load(const GameLevel& level);

    // True when the word was taken as a new answer or as an extra word.
    bool CheckAnswer(const std::string& word);
    void HintClick();
    void ShowAnswer(int answer, bool isGuide);
    void ShowAnimFinishAnswer(int answer);   // Its last letter has come.
    void VibrateCells(int answer);
    // After letters were shown by anything but a drawn answer: hints, boosters, videos.
    void BuildDictionaryAsync();   // Notes the words that are now shown in full.
    void CheckGameComplete();      // Saves, and ends a full board.

    // The bubble leaves; as an extra word it shrinks into the jar.
    void WaitingFadeOutTextPreview(float seconds, bool isExtraWord);

    void SaveLevelProgress();

protected:
    friend class Cell;

    virtual std::string StoredProgress() const { return {}; }
    virtual void StoreProgress(const std::string& /*progress*/) {}
    virtual void ClearLevelProgress() {}
    virtual void OnShown() {}    // The squares have come.
    virtual void EndLevel() {}   // The full board has been seen for `levelEndDelay`.

    void Enter(std::function<void()> done);
    Routine Leave(float seconds);
    float EntranceSeconds() const;

    GameLevel level_;
    BoardModel model_;
    std::vector<Ref<Cell>> cells_;
    float scaleCell_ = 1;
    bool levelComplete_ = false;

private:
    void BuildCells();
    std::vector<int> TakeCompleted(const BoardCell& cell);

    std::vector<int> numbers_;     // Of the square at each place of the grid; -1 for none.
    std::set<int> lineWordShow_;   // Answers whose completion has been told.
};
