#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/anim/clips.h"

// Plays the clips of an `.anim` file on the component that it is attached to and on what stands
// in it: `Dialog panel + Animator { animation: dialog }`. One clip, its state, plays at a time.
//
// It begins in its idle state, and returns there when a clip ends and when its component is hidden
// and shown again; the latter also puts back what the clips have changed. Hidden, it takes no
// triggers. `docs/clips.md` has the format.
class Animator : public Behaviour {
public:
    float speed = 1;
    bool running = true;   // False: it stands still.

    void SetAnimation(std::string file);

    // Starts the clip that waits for this trigger: the one of that name, unless it says otherwise.
    // False when there is none.
    bool Trigger(std::string_view name);
    // Turned on it triggers "name", turned off "!name".
    void SetBool(std::string_view name, bool on);
    void Play(std::string_view clip, float from = 0);   // 0 its start, 1 its end.
    void Reset();

    const std::string& State() const { return state_; }
    bool IsIdle() const { return clips_ && state_ == clips_->idle; }
    // Seconds at speed 1; 0 when there is no such clip.
    float Length(std::string_view clip) const;

    void OnCreate() override;
    void OnEnable() override;

private:
    // A property that clips have changed.
    struct Change {
        Ref<Component> target;
        Tweened kind;
        Values before;
        Values written;
    };
    // A track of the present clip.
    struct Part {
        const ClipTrack* track;
        Ref<Component> target;
        Values start;       // For a track without a value at 0.
        std::string text;   // The last one set.
    };

    void Step();
    void Start(const Clip& clip, float from);
    void End();
    void Apply(float time);
    bool CallUpTo(float time);
    void Call(const ClipEvent& event);
    Component* Target(const std::string& name);
    Change& ChangeOf(Component& target, Tweened kind);
    void Check();
    void Complain(int line, const std::string& what) const;

    const Clips* clips_ = nullptr;
    const Clip* clip_ = nullptr;   // None when nothing moves.
    std::string state_;
    std::vector<Part> parts_;
    std::vector<Change> changes_;
    std::vector<std::string> on_;   // Bools that are true.
    float time_ = 0;
    float called_ = 0;      // Events up to this time have been called.
    double lastStep_ = 0;   // Game time.
    int started_ = 0;       // How many clips so far.
    bool created_ = false;
};
