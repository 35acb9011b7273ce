#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/anim/property.h"

struct LayoutNode;

// What an `.anim` file says. `docs/clips.md` has the format.
struct ClipKey {
    float time = 0;              // Seconds from the clip's start.
    Ease ease = Ease::OutQuad;   // On the way to this key.
    Values values{};
    std::string text;   // Of a value that doesn't blend.
};

struct ClipTrack {
    std::string target;   // A component's name; `self` is the animator's own.
    std::string property;
    std::optional<Tweened> kind;   // None: a member of the component's class.
    int numbers = 0;               // In each value; 0: it doesn't blend.
    std::vector<ClipKey> keys;
    bool optional = false;   // Its target may be missing.
    int line = 0;
};

struct ClipEvent {
    float time = 0;
    std::string target;   // Empty: whatever stands nearest around the animator.
    std::string function;
    std::string argument;
    int line = 0;
};

struct Clip {
    std::string name;
    std::string trigger;
    std::string next;   // The state that follows it.
    float length = 0;
    bool loops = false;
    bool stays = false;   // At its end the state remains, instead of going on to the next one.
    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events;
};

struct Clips {
    std::string file;
    std::string idle = "Idle";
    std::vector<Clip> all;

    const Clip* Find(std::string_view name) const;

    // By the file's name without folder and ending; null, with a message, when there is none.
    static const Clips* Named(std::string_view name);
    static std::vector<std::string> AllNames();
    static Clips From(const LayoutNode& root, const std::string& file);
};
