#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/routine.h"

class Component;
enum class TypeCell;

// What play asks of the scene that it runs in. The scene's controller implements what its mode has;
// the rest answers quietly, as does a scene without a controller.
class PlayHost {
public:
    PlayHost() { current_ = this; }
    virtual ~PlayHost() {
        if (current_ == this) current_ = nullptr;
    }
    PlayHost(const PlayHost&) = delete;
    static PlayHost& Current();

    // The theme. White empty squares come with a paper wheel and dark letters.
    virtual Color FilledCell() const { return Color::Hex(0x5485F3); }
    virtual Color CellEmpty() const { return Color::Hex(0xFFFFFF); }
    bool WhiteCells() const { return CellEmpty() == Color::Hex(0xFFFFFF); }
    // "ui/wheel" or "ui/wheel_dark".
    std::string Themed(std::string_view picture) const { return Themed(picture, CellEmpty()); }
    static std::string Themed(std::string_view picture, Color emptyCell) {
        return Join(picture, emptyCell == Color::Hex(0xFFFFFF) ? "" : "_dark");
    }

    // The level.
    virtual int LevelNumber() const { return 1; }   // As the player reads it.
    virtual int ReportedLevel() const { return LevelNumber(); }
    virtual int LevelLanguage() const;   // Of its words; else that of the texts.
    virtual void AddWordPass(const std::string& /*word*/) {}   // Solved in this level; once each.
    virtual std::vector<std::string> WordPass() const { return {}; }

    // Input. The lock covers the screen; the wheel has its own switch besides.
    virtual void LockInput(bool /*locked*/) {}
    virtual bool InputLocked() const { return false; }
    virtual bool BlocksWheel() const { return false; }   // A guide or a booster is at work.

    // Whatever comes by itself interrupts nobody: `co_await PlayHost::Quiet();` goes on when no
    // finger is down, nothing else is open or being explained, and the board isn't full yet. What
    // it wanted to say may be out of date by then.
    static RoutineWait Quiet();
    virtual bool IsQuiet() const;

    // Parts of the scene that play moves or flies to; null where a mode has none.
    virtual Component* HintButton() { return nullptr; }      // Hinted letters start here.
    virtual Component* ShuffleButton() { return nullptr; }   // Hides while a word is drawn.
    virtual Component* BeeButton() { return nullptr; }
    virtual Component* GuidePlace() { return nullptr; }   // Above all of play and its locks.
    virtual void PulseHintLamp() {}
    virtual void SetNumBee(bool /*shown*/, bool /*animated*/) {}
    virtual void AddAcorn(int /*count*/) {}

    // Items that fly to a counter of their own: shows it and tells where it is, then counts one.
    virtual Component* ShowItemCounter(TypeCell /*badge*/) { return nullptr; }
    virtual void AddItem(TypeCell /*badge*/) {}

    // The board's course.
    virtual void LevelWon() {}   // It is full, and stored as solved: the scene takes over.
    // The player goes home: all of play leaves, and tells in how many seconds it has gone.
    virtual void LeaveForHome(std::function<void(float seconds)> /*left*/) {}

    virtual void OfferHints() {}   // The player can't pay one.

private:
    static inline PlayHost* current_ = nullptr;
};
