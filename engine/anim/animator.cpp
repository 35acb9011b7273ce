/*
 * On each World::onAnimate, Step moves the present clip forward: it writes the values of its
 * tracks, then calls the events that have come due, and at the end loops or goes on to the next
 * state. Start ties the tracks to their components beforehand. The list of changes outlives single
 * clips: it keeps what a property was before and what was last written, so that Reset can put
 * things back and an outside change is noticed. A called function may start another clip, so Step
 * and CallUpTo check for that before they go on with the old one.
 */
#include "engine/anim/animator.h"

#include "engine/core/clock.h"
#include "engine/core/layout_file.h"
#include "engine/core/scene_class.h"
#include "engine/core/world.h"

SCENE_CLASS(Animator, Behaviour, SetAnimation, speed, running)

namespace {

constexpr Log kLog{"Animator"};
constexpr float kTolerance = 1e-4f;   // Seconds; sums of frame times miss round numbers by less.

// The value of a track at that time. `start` stands in for a missing value at 0.
Values ValueAt(const ClipTrack& track, const Values& start, float time) {
    // Needs at least one key, and the keys in order of time, as the reader leaves them. Of two
    // keys at the same time the later one wins, which makes a jump. With `0 0.8, 0.3 1 Linear`,
    // time 0.15 has a share of 0.5 and gives 0.9.
    const ClipKey* before = nullptr;
    for (const ClipKey& key : track.keys) {
        if (key.time > time) {
            float begin = before ? before->time : 0;
            float share = Eased(key.ease, (time - begin) / (key.time - begin));
            return Blend(before ? before->values : start, key.values, share);
        }
        before = &key;
    }
    return track.keys.back().values;
}

// A member of a class takes its value as a layout would write it.
std::string TextAt(const ClipTrack& track, float time) {
    if (track.numbers > 0) {
        Values values = ValueAt(track, {}, time);
        std::string text;
        for (int i = 0; i < track.numbers; ++i) {
            if (i > 0) text += ' ';
            AppendText(text, values[i]);
        }
        return text;
    }
    // Text can't blend, so the last key at or before the time holds. From time 0 on there is one,
    // because the reader refuses such a track without a key at 0.
    auto next = std::ranges::upper_bound(track.keys, time, {}, &ClipKey::time);
    return std::prev(next)->text;
}

// The member and whose it is: the component's own, or one of its behaviours'.
struct Found {
    Object* object = nullptr;
    const Member* member = nullptr;
};

template <class Look>
Found FindMember(Component& component, Look look) {
    if (const Member* member = look(component.Class())) return {&component, member};
    for (const auto& behaviour : component.Behaviours()) {
        if (const Member* member = look(behaviour->Class())) return {behaviour.get(), member};
    }
    return {};
}

Found FindSetter(Component& component, std::string_view property) {
    return FindMember(component, [property](const ClassInfo& info) {
        const Member* member = info.FindProperty(property);
        // A property that can't be set counts as missing, so the search goes on to the behaviours.
        return member && member->set ? member : nullptr;
    });
}

// The function that an event means, from the component outwards.
Found FindFunction(Component* component, const ClipEvent& event) {
    for (; component; component = component->Parent()) {
        Found found = FindMember(*component, [&event](const ClassInfo& info) {
            const Member* member = info.Find(event.function);
            bool fits = member && (event.argument.empty() ? member->call && !member->argument
                                                          : member->set != nullptr);
            return fits ? member : nullptr;
        });
        // Without a named target the search climbs through the parents; with one it ends at that
        // component.
        if (found.member || !event.target.empty()) return found;
    }
    return {};
}

}   // namespace

void Animator::SetAnimation(std::string file) {
    clips_ = Clips::Named(file);
    // Before OnCreate the clips are only stored, and OnCreate checks them then.
    if (!created_) return;
    Check();
    Reset();
}

void Animator::OnCreate() {
    created_ = true;
    Check();
    Listen(World::onAnimate, [this] { Step(); });
}

void Animator::OnEnable() {
    Reset();
}

bool Animator::Trigger(std::string_view name) {
    if (!clips_ || !Active()) return false;
    auto clip = std::ranges::find(clips_->all, name, &Clip::trigger);
    if (clip == clips_->all.end()) return false;
    Start(*clip, 0);
    return true;
}

void Animator::SetBool(std::string_view name, bool on) {
    // Repeating the same value does nothing, so it may be set every frame without restarting the
    // clip.
    if (on == (std::ranges::find(on_, name) != on_.end())) return;
    if (on) {
        on_.emplace_back(name);
    } else {
        std::erase(on_, name);
    }
    Trigger(Join(on ? "" : "!", name));
}

void Animator::Play(std::string_view name, float from) {
    if (!clips_ || !Active()) return;
    if (const Clip* clip = clips_->Find(name)) {
        Start(*clip, from * clip->length);
    } else if (name == clips_->idle) {
        Reset();
    } else {
        kLog.Warn(clips_->file, " has no clip '", name, "'");
    }
}

void Animator::Reset() {
    for (const Change& change : changes_) {
        // A property that no longer holds what the clips wrote was changed by somebody else, and
        // keeps that value.
        if (change.target && ReadProperty(*change.target, change.kind) == change.written) {
            WriteProperty(*change.target, change.kind, change.before);
        }
    }
    changes_.clear();
    parts_.clear();
    on_.clear();
    // Start brings a clip that is still set to its end. Cleared here, the old one can't write over
    // what was just put back.
    clip_ = nullptr;
    if (!clips_) return;
    state_ = clips_->idle;
    const Clip* idle = clips_->Find(clips_->idle);
    if (idle && Active()) Start(*idle, 0);
}

float Animator::Length(std::string_view name) const {
    const Clip* clip = clips_ ? clips_->Find(name) : nullptr;
    return clip ? clip->length : 0;
}

void Animator::Step() {
    double now = Clock::Time();
    // The time of the last step moves on even while standing still, so a pause of five seconds
    // causes no jump afterwards.
    auto passed = static_cast<float>(now - std::exchange(lastStep_, now)) * speed;
    if (!clip_ || !running || !Active()) return;

    const Clip& clip = *clip_;
    time_ += std::max(0.0f, passed);
    // The tolerance lets a clip of 0.3 seconds end at 0.29995, instead of one frame late.
    bool ends = time_ >= clip.length - kTolerance;
    Apply(std::min(time_, clip.length));
    if (!CallUpTo(time_) || !ends) return;
    if (clip.loops && clip.length > 0) {
        // What runs over the end carries into the next round: with length 1, time 1.05 goes on at
        // 0.05. After a very long frame whole rounds are dropped, and their events with them. A
        // clip of length 0 goes to End instead, as it has nothing to divide by.
        time_ = std::fmod(std::max(0.0f, time_ - clip.length), clip.length);
        called_ = -1;
        Apply(time_);
        CallUpTo(time_);
    } else {
        End();
    }
}

void Animator::Start(const Clip& clip, float from) {
    // Built apart from `parts_`, which the old clip still needs for its last Apply. It also means
    // that the start values are read before the old clip jumps to its end.
    std::vector<Part> parts;
    for (const ClipTrack& track : clip.tracks) {
        Part part{.track = &track, .target = Target(track.target), .start = {}, .text = {}};
        if (part.target && track.kind) {
            const Change& change = ChangeOf(*part.target, *track.kind);
            // A track without a value at 0 begins where the property is now. Positions count as
            // offsets from the place before the clips: if that was 100 and it is now at 130, the
            // start is 30.
            part.start = change.written;
            if (track.kind == Tweened::Position) {
                part.start[0] -= change.before[0];
                part.start[1] -= change.before[1];
            }
        }
        parts.push_back(std::move(part));
    }
    if (clip_) Apply(clip_->length);   // Cut short, it leaves things as at its end.

    // Tells CallUpTo of a new start even when the same clip begins again, which `clip_` alone
    // wouldn't show.
    ++started_;
    clip_ = &clip;
    parts_ = std::move(parts);
    state_ = clip.name;
    time_ = from;
    called_ = from > 0 ? from : -1;   // Events at 0 come with the first step.
    lastStep_ = Clock::Time();
    Apply(from);
}

void Animator::End() {
    // Step has already applied the end, so the clip is cleared first to keep Start from doing it
    // again.
    const Clip& clip = *std::exchange(clip_, nullptr);
    // An idle clip that neither loops nor names a next one stops here; otherwise it would start
    // itself over and over.
    if (clip.stays || (clip.name == clips_->idle && clip.next.empty())) return;
    state_ = clip.next.empty() ? clips_->idle : clip.next;
    if (const Clip* next = clips_->Find(state_)) Start(*next, 0);
}

void Animator::Apply(float time) {
    for (Part& part : parts_) {
        if (!part.target) continue;
        const ClipTrack& track = *part.track;
        if (track.kind) {
            // Looked up anew each time, so that an offset follows a component that was moved
            // meanwhile: moved to 200, an offset of 40 puts it at 240.
            Change& change = ChangeOf(*part.target, *track.kind);
            change.written = ValueAt(track, part.start, time);
            if (track.kind == Tweened::Position) {
                change.written[0] += change.before[0];
                change.written[1] += change.before[1];
            }
            WriteProperty(*part.target, *track.kind, change.written);
            continue;
        }
        std::string text = TextAt(track, time);
        if (text == part.text) continue;
        // Remembered before it is set, so a text that doesn't fit is reported once and not at each
        // step.
        part.text = text;
        Found found = FindSetter(*part.target, track.property);
        if (found.member && !found.member->set(*found.object, {text})) {
            Complain(track.line, Join("'", text, "' doesn't fit ", track.property));
        }
    }
}

// False when a call has started another clip, or removed or hidden the component.
bool Animator::CallUpTo(float time) {
    const Clip& clip = *clip_;
    int started = started_;
    for (const ClipEvent& event : clip.events) {
        // The tolerance on both sides calls an event once: one at 0.5 comes at 0.49995, and the
        // next step finds it already covered.
        if (event.time > time + kTolerance || event.time <= called_ + kTolerance) continue;
        Call(event);
        if (started != started_ || !clip_ || !Active()) return false;
    }
    called_ = time;
    return true;
}

void Animator::Call(const ClipEvent& event) {
    Found found = FindFunction(event.target.empty() ? &Owner() : Target(event.target), event);
    // Check has reported this at creation, so it passes silently here.
    if (!found.member) return;
    if (event.argument.empty()) {
        found.member->call(*found.object, nullptr);
    } else if (!found.member->set(*found.object, {event.argument})) {
        Complain(event.line, Join("'", event.argument, "' doesn't fit ", event.function));
    }
}

Component* Animator::Target(const std::string& name) {
    return name == "self" ? &Owner() : Owner().Find(name);
}

Animator::Change& Animator::ChangeOf(Component& target, Tweened kind) {
    Values now = ReadProperty(target, kind);
    for (Change& change : changes_) {
        if (change.kind != kind || change.target != &target) continue;
        // Somebody else has moved it since: that is its place now.
        if (change.written != now) change.before = change.written = now;
        return change;
    }
    // The reference holds only until another entry is added, since the vector may then move its
    // contents.
    return changes_.emplace_back(Change{target, kind, now, now});
}

void Animator::Check() {
    if (!clips_) return;
    // Goes through all clips at once, so a mistake shows up before its clip is ever played.
    for (const Clip& clip : clips_->all) {
        for (const ClipTrack& track : clip.tracks) {
            Component* target = Target(track.target);
            if (!target) {
                if (!track.optional) {
                    Complain(track.line, Join(Owner().name, " holds no '", track.target, "'"));
                }
            } else if (!track.kind && !FindSetter(*target, track.property).member) {
                Complain(track.line,
                         Join(target->Class().name, " has no '", track.property, "' to change"));
            }
        }
        for (const ClipEvent& event : clip.events) {
            Component* from = event.target.empty() ? &Owner() : Target(event.target);
            if (!FindFunction(from, event).member) {
                Complain(event.line, Join("nothing around ", Owner().name, " has a function '",
                                          event.function, "' to call like this"));
            }
        }
    }
}

void Animator::Complain(int line, const std::string& what) const {
    ReportMistake(clips_->file, line, what);
}
