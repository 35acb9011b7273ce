#pragma once

#include <optional>

#include "engine/core/service.h"
#include "game/state/const_tables.h"

enum class TYPE_BUTTERFLY;

// The gift of a caught key. It opens after some minutes in the game, in whatever scene, and is lost
// to who leaves a ready one for long. The rarer the key, the longer it takes, and the more it
// holds.
class CountdownGift : public Service<CountdownGift> {
public:
    enum class StateCountDown { OFF, ON, DONE };
    static constexpr int TIME_OUT_RESET_EVENT = 300;   // Seconds away.

    static inline Signal<> onCountDown;   // Each second, and when it begins, is ready or has gone.
    static inline Signal<> onTaken;       // In the step that takes it.

    static StateCountDown State();
    static bool IsOnEvent() { return State() != StateCountDown::OFF; }   // It waits, or is ready.
    static int GetTimeCountDownRemain();                                 // Seconds.
    static TYPE_BUTTERFLY GetTypeKeyOpenGift();
    static Const::Reward Contents();
    static int TournamentItems();    // Butterflies beside them, while a tournament runs.
    static std::string_view Box();   // Its picture; "_open" shows it open.

    static void AddEvent(TYPE_BUTTERFLY key);   // Only one at a time.
    // Whoever calls pays it in the same frame. None when it isn't ready.
    static std::optional<Const::Reward> TakeGift();

    void OnStart() override;
    void OnPause() override;
    void OnResume() override;

private:
    void PingTime();
    void Store(int time);
    void OffCountDown();
    void LoseIfAwayLong();

    int time_ = 0;   // Seconds since it began.
};
