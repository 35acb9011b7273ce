#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/object.h"

// All that waits: delayed calls, routines and named calls of every object, run in the order in
// which they were started. For the frame loop and `Object`.
class Scheduler {
public:
    static void AddTimer(Object& owner, float seconds, Object::Task task);
    static void AddFrames(Object& owner, int frames, Object::Task task);
    static void AddNamed(Object& owner, std::string_view name, float first, float period,
                         Object::Task task);
    static RoutineId AddRoutine(Object& owner, Routine routine);

    static void StopLast(Object& owner);   // The delayed call started last.
    static void StopRoutine(RoutineId id);
    static void StopWaits(const Object& owner);   // Routines and delayed calls, not named ones.
    static void StopNamed(const Object& owner, std::optional<std::string_view> name);
    static bool HasNamed(const Object& owner, std::string_view name);

    static void RunFrame();
    static void RunEndOfFrame();
    static void DropDead();   // Before removed objects are freed.
    static void Clear();
};
