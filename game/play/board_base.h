#pragma once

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
// and how its level ends.
class BoardBase : public Component {
public:
    static inline Ref<BoardBase> current;   // Of the running scene, whatever its mode.

    virtual const ModeRules& Rules() const = 0;

    const GameLevel& Level() const { return level_; }
    const BoardModel& Model() const { return model_; }
    Cell& CellAt(int number) const;
    const std::vector<Ref<Cell>>& Cells() const { return cells_; }
    const std::string& Answer(int answer) const { return model_.answers[answer]; }
    float ScaleCell() const { return scaleCell_; }   // Against squares of 80.
    bool LevelComplete() const { return levelComplete_; }

    void Load(const GameLevel& level);

    // True when the word was taken as a new answer or as an extra word.
    bool CheckAnswer(std::string_view word);
    void HintClick();
    void ShowAnswer(int answer);
    void VibrateCells(int answer);
    // After letters were shown by anything but a drawn answer: hints, boosters, videos.
    void BuildDictionaryAsync();   // Notes the words that are now shown in full.
    void CheckGameComplete();      // Saves, and ends a full board.

    // The bubble leaves; as an extra word it shrinks into the jar.
    void WaitingFadeOutTextPreview(float seconds, bool isExtraWord);

    void SaveLevelProgress();

protected:
    virtual std::string StoredProgress() const { return {}; }
    virtual void StoreProgress(const std::string& /*progress*/) {}
    virtual void ClearLevelProgress() {}
    virtual void EndLevel() {}   // The full board has been seen for `levelEndDelay`.

    GameLevel level_;
    BoardModel model_;
    std::vector<Ref<Cell>> cells_;
    float scaleCell_ = 1;
    bool levelComplete_ = false;
};
