/*
 * Runs timed changes of component properties and plain values. Each starting function appends an
 * entry to one list kept in order of id, and the returned handle looks its entry up again for
 * chaining, killing or asking. Two world signals drive the list: `Arrive` writes the last value of
 * entries that end in this frame, then `Step` drops dead entries, advances the others and runs
 * their callbacks. Between the two, other code may set the same property, and `Step` then leaves
 * that value alone. Callbacks may start or kill tweens at any point, so loops go by index and
 * entries are only marked as over until the next `Step`.
 */
#include "engine/anim/tween.h"

#include <numbers>

#include "engine/anim/property.h"
#include "engine/core/clock.h"
#include "engine/core/world.h"

namespace {

constexpr float kPi = std::numbers::pi_v<float>;
constexpr double kTolerance = 1e-4;   // Seconds; sums of frame times miss round numbers by less.

// One entry of the list. It acts in one of three ways: through `set`, through `swing` around
// `from`, or by blending `from` into `to`.
struct Motion {
    uint64_t id = 0;
    Ref<Object> target;
    Tweened kind = Tweened::Value;
    Ease ease = Ease::OutQuad;
    float overshoot = 1.70158f;

    double lastTime = 0;   // Of its own clock, game or real.
    double elapsed = 0;
    float delay = 0;
    float seconds = 0;
    // -1 runs for ever; otherwise at least 1.
    int runs = 1;

    bool backAndForth = false;
    bool inRealTime = false;
    bool paused = false;
    // Until this is true, `from` holds only zeros and must not be written to the target.
    bool startKnown = false;
    bool hasArrived = false;
    // Somebody else changed the property after the last value was written, so `Finish` must not
    // write it again.
    bool isOverruled = false;
    bool over = false;
    // Tells a tween that never had an owner from one whose owner is gone; `owner` is empty in both
    // cases.
    bool owned = false;

    Values from{};
    Values to{};
    Values last{};                      // Once it has arrived.
    std::function<void(float)> set;     // Takes the place of a property.
    std::function<Vec2(float)> swing;   // What it adds to the start value.
    std::function<void()> each;
    std::function<void()> then;
    Ref<Object> owner;   // Of the last two.
};

// This goes one way only: asking for Position finds an X tween, but asking for X doesn't find a
// Position tween.
bool Includes(Tweened asked, Tweened kind) {
    return asked == Tweened::All || asked == kind ||
           (asked == Tweened::Position &&
            (kind == Tweened::X || kind == Tweened::Y || kind == Tweened::World)) ||
           (asked == Tweened::Color && kind == Tweened::ColorAlpha);
}

double Now(const Motion& tween) {
    return tween.inRealTime ? Clock::RealTime() : Clock::Time();
}

}   // namespace

// All tweens in the order of their creation, so that they can be found by id. One that is over
// stays until the next step: its callbacks may be running right now.
class Tweens {
public:
    static Tween Start(Object& target, Tweened kind, const Values& to, float seconds) {
        auto tween = std::make_unique<Motion>();
        // Ids only grow and entries are appended, which keeps the list sorted for the binary
        // search in `Find`.
        tween->id = ++lastId_;
        tween->target = target;
        tween->kind = kind;
        tween->to = to;
        tween->seconds = seconds;
        tween->lastTime = Clock::Time();
        all_.push_back(std::move(tween));
        return Tween(lastId_);
    }

    // A default handle has id 0 and finds nothing, as ids begin at 1. The pointer holds until the
    // next `Step` erases entries; growth of the list moves only the owning pointers, not the
    // entries.
    static Motion* Find(Tween handle) {
        auto found = std::ranges::lower_bound(all_, handle.id_, {}, [](auto& t) { return t->id; });
        bool there = found != all_.end() && (*found)->id == handle.id_ && !(*found)->over;
        return there && (*found)->target ? found->get() : nullptr;
    }

    // Those that end in this frame take on their last value before timers and routines run: who
    // has waited as long finds it, and sets what stays.
    static void Arrive() {
        for (size_t i = 0, count = all_.size(); i < count; ++i) {
            Motion& tween = *all_[i];
            // `TimeOf` counts the time since the last step without storing it; `Advance` adds it
            // later in `Step`. With 0.29 s elapsed, 0.016 s passed and a length of 0.3 s, the
            // tween arrives now.
            if (tween.over || tween.paused || !tween.target || !EndsAt(tween, TimeOf(tween)))
                continue;
            ReadStart(tween);
            // Goes past `Apply`, so that `Each` isn't called here; `Each` and `Then` follow from
            // `Finish` in `Step`.
            ApplyShare(tween, LastShare(tween));
            tween.hasArrived = true;
            // A `set` function may have removed the target just now, so it is asked for again.
            if (tween.target) tween.last = Present(tween);
        }
    }

    static void Step() {
        std::erase_if(all_, [](auto& tween) { return tween->over || !tween->target; });
        // All comparisons come before the first `Advance`, so only writes made since `Arrive`
        // count. If two tweens arrived at one property, the earlier finds the later one's value
        // and gives way. A Value tween always counts as overruled, or `set` would get its last
        // value twice.
        for (const auto& tween : all_)
            if (tween->hasArrived)
                tween->isOverruled =
                    tween->kind == Tweened::Value || Present(*tween) != tween->last;
        // The count is taken beforehand: a tween started by a callback advances for the first time
        // in the next step.
        for (size_t i = 0, count = all_.size(); i < count; ++i)
            Advance(*all_[i]);
    }

    // Whoever is called back may start tweens, so this walks by index, up to the present last one.
    template <class Action>
    static void ForEach(const Object& target, Tweened kind, Action action) {
        for (size_t i = 0, count = all_.size(); i < count; ++i) {
            Motion& tween = *all_[i];
            if (!tween.over && Includes(kind, tween.kind) && tween.target == &target) action(tween);
        }
    }

    static void Kill(Motion& tween, bool complete) {
        if (complete) {
            Finish(tween);
            return;
        }
        tween.over = true;
        // A swing killed halfway goes back to its middle, while other kinds stay where they are.
        // Before the start is known nothing has been moved, and writing `from` would set zeros.
        if (tween.swing && tween.startKnown) WriteProperty(Target(tween), tween.kind, tween.from);
    }

    static void ApplyShare(Motion& tween, float share) {
        if (tween.set) {
            tween.set(share);
        } else if (tween.swing) {
            Vec2 offset = tween.swing(share);
            WriteProperty(Target(tween), tween.kind,
                          {tween.from[0] + offset.x, tween.from[1] + offset.y});
        } else if (tween.kind != Tweened::Value) {
            // A Value tween without `set` writes nothing and serves as a timer.
            WriteProperty(Target(tween), tween.kind, Blend(tween.from, tween.to, share));
        }
    }

private:
    // The cast holds only for kinds other than Value: those are started on a component, while a
    // Value tween may hang on any object. Callers rule out Value first.
    static Component& Target(Motion& tween) { return static_cast<Component&>(*tween.target); }

    // A place in the world also changes when its parent moves.
    static Values Present(Motion& tween) {
        if (tween.kind == Tweened::Value) return {};
        const bool isPlace = tween.kind == Tweened::World;
        // Comparing local positions keeps a moving parent from looking like somebody else's write.
        return ReadProperty(Target(tween), isPlace ? Tweened::Position : tween.kind);
    }

    // A clock that was set back counts as no time passed, so a tween never runs backwards.
    static double Passed(const Motion& tween) { return std::max(0.0, Now(tween) - tween.lastTime); }

    // Since its delay has ended.
    static double TimeOf(const Motion& tween) {
        return tween.elapsed + Passed(tween) - tween.delay;
    }

    // Without a length it ends as soon as the delay is over, even when repeated for ever; this
    // also keeps `Advance` from dividing by zero. Three runs of 0.5 s end at 1.4999 s.
    static bool EndsAt(const Motion& tween, double time) {
        if (time < -kTolerance) return false;
        return tween.seconds <= 0 ||
               (tween.runs > 0 && time >= double{tween.seconds} * tween.runs - kTolerance);
    }

    // Back and forth, an even number of runs ends at the start: 2 runs give 0, 3 give 1. An
    // endless tween that is completed by a kill gets 1.
    static float LastShare(const Motion& tween) {
        return tween.backAndForth && tween.runs % 2 == 0 ? 0.0f : 1.0f;
    }

    static void Advance(Motion& tween) {
        const double passed = Passed(tween);
        // Moves on even while paused, so that the time of a pause isn't made up for afterwards.
        // `Passed` has to be read before this.
        tween.lastTime = Now(tween);
        // A callback of an earlier tween in this same step may have killed this one or removed its
        // target.
        if (tween.over || tween.paused || !tween.target) return;
        tween.elapsed += passed;
        double time = tween.elapsed - tween.delay;
        if (time < -kTolerance) return;
        if (EndsAt(tween, time)) {
            Finish(tween);
            return;
        }
        ReadStart(tween);
        // The whole part counts finished runs, the rest is the share of the present one: 0.7 s at
        // 0.5 s a run gives 1.4, so share 0.4, or 0.6 on the way back. Time may be a hair below
        // zero within the tolerance; without the `max`, `floor` would give -1 and the share would
        // jump to almost 1.
        double run = std::max(0.0, time) / tween.seconds;
        auto share = static_cast<float>(run - std::floor(run));
        // Turned around before easing, so the way back follows the same curve in reverse.
        if (tween.backAndForth && static_cast<int64_t>(run) % 2 == 1) share = 1 - share;
        Apply(tween, Eased(tween.ease, share, tween.overshoot));
    }

    static void ReadStart(Motion& tween) {
        // Marks the start as known and returns if it already was, so a start given by `From` isn't
        // overwritten.
        if (std::exchange(tween.startKnown, true) || tween.kind == Tweened::Value) return;
        tween.from = ReadProperty(Target(tween), tween.kind);
        if (!tween.swing) return;
        // Two shakes at once swing around the same middle, or the target would drift away.
        ForEach(*tween.target, tween.kind, [&tween](Motion& other) {
            // If the first shake began at scale 1 and stands at 1.1, the second takes 1 as its
            // middle, not 1.1.
            if (&other != &tween && other.swing && other.startKnown) tween.from = other.from;
        });
    }

    static void Apply(Motion& tween, float share) {
        if (!tween.isOverruled) ApplyShare(tween, share);
        // `Each` is called for an overruled tween too. `ApplyShare` may have run a `set` that
        // ended the tween, hence the check after it.
        if (tween.each && Alive(tween)) tween.each();
    }

    static void Finish(Motion& tween) {
        // A tween completed during its delay has no start yet, and an even back-and-forth run
        // needs it to return to.
        ReadStart(tween);
        Apply(tween, LastShare(tween));
        // Asked after `Each`, which may have killed the tween, and before `over` is set, which
        // would make it false. With `over` set ahead of `then`, the callback sees the tween as
        // ended, and killing the target's tweens from there can't finish it a second time.
        bool alive = Alive(tween);
        tween.over = true;
        if (alive && tween.then) tween.then();
    }

    // Decides only about callbacks: when the owner is gone, the value still runs to its end.
    static bool Alive(const Motion& tween) {
        return !tween.over && tween.target && (!tween.owned || tween.owner);
    }

    static inline std::vector<std::unique_ptr<Motion>> all_;
    static inline uint64_t lastId_ = 0;
};

// The connection is made when this static is initialized, so no setup call is needed.
static const int kArriving = World::onBeforeWaits.Connect(Tweens::Arrive);
static const int kStepped = World::onAnimate.Connect(Tweens::Step);

Tween Tween::With(Ease ease, float overshoot) const {
    if (Motion* tween = Tweens::Find(*this)) {
        tween->ease = ease;
        tween->overshoot = overshoot;
    }
    return *this;
}

Tween Tween::After(float delaySeconds) const {
    // Counted from the tween's creation, not from this call.
    if (Motion* tween = Tweens::Find(*this)) tween->delay = std::max(0.0f, delaySeconds);
    return *this;
}

Tween Tween::From() const {
    Motion* tween = Tweens::Find(*this);
    bool plain = tween && tween->kind != Tweened::Value && !tween->set && !tween->swing;
    if (plain && !tween->startKnown) {
        auto& target = static_cast<Component&>(*tween->target);
        // The present value is read first, then takes the place of `to`, whose old value becomes
        // `from`. `FadeTo(c, 0, 1).From()` at alpha 1 writes 0 at once and rises to 1.
        tween->from = std::exchange(tween->to, ReadProperty(target, tween->kind));
        tween->startKnown = true;
        WriteProperty(target, tween->kind, tween->from);
    }
    return *this;
}

Tween Tween::Then(std::function<void()> done) const {
    Motion* tween = Tweens::Find(*this);
    if (!tween || !done) return *this;
    // Callbacks add up and run in the order they were given, whereas `Each` keeps only the last
    // one.
    if (tween->then) {
        done = [first = std::move(tween->then), second = std::move(done)] {
            first();
            second();
        };
    }
    tween->then = std::move(done);
    return *this;
}

Tween Tween::Each(std::function<void()> step) const {
    if (Motion* tween = Tweens::Find(*this)) tween->each = std::move(step);
    return *this;
}

Tween Tween::Repeat(int runs, bool backAndForth) const {
    if (Motion* tween = Tweens::Find(*this)) {
        // 0 becomes a single run, and every negative number means for ever.
        tween->runs = runs < 0 ? -1 : std::max(1, runs);
        tween->backAndForth = backAndForth;
    }
    return *this;
}

Tween Tween::InRealTime() const {
    if (Motion* tween = Tweens::Find(*this)) {
        tween->inRealTime = true;
        // The two clocks read differently. With game time at 5 and real time at 60, the old stamp
        // would count 55 seconds as passed in the first step.
        tween->lastTime = Clock::RealTime();
    }
    return *this;
}

Tween Tween::OwnedBy(Object& owner) const {
    if (Motion* tween = Tweens::Find(*this)) {
        tween->owned = true;
        tween->owner = owner;
    }
    return *this;
}

bool Tween::Running() const {
    return Tweens::Find(*this) != nullptr;
}

Tween MoveTo(Component& target, Vec2 position, float seconds) {
    return Tweens::Start(target, Tweened::Position, {position.x, position.y}, seconds);
}

Tween MoveXTo(Component& target, float x, float seconds) {
    return Tweens::Start(target, Tweened::X, {x}, seconds);
}

Tween MoveYTo(Component& target, float y, float seconds) {
    return Tweens::Start(target, Tweened::Y, {y}, seconds);
}

Tween MoveWorldTo(Component& target, Vec2 world, float seconds) {
    return Tweens::Start(target, Tweened::World, {world.x, world.y}, seconds);
}

namespace {

// A curve that can be asked for the point at a share of its length.
class Track {
public:
    // Needs at least one point. `lengths_` gets one entry for each point and never falls, which
    // the search in `At` relies on.
    explicit Track(std::span<const Vec2> points) : points_{points.front()} {
        constexpr int kPerPoint = 8;
        std::ranges::copy(SmoothPath(points, kPerPoint), std::back_inserter(points_));
        lengths_.push_back(0);
        for (size_t i = 1; i < points_.size(); ++i) {
            lengths_.push_back(lengths_.back() + Distance(points_[i - 1], points_[i]));
        }
    }

    Vec2 At(float share) const {
        float length = share * lengths_.back();
        size_t next = std::ranges::lower_bound(lengths_, length) - lengths_.begin();
        // Shares outside 0 to 1 stay at the nearer end, and 1 gives the last point itself, free of
        // rounding.
        if (next == 0) return points_.front();
        if (next == points_.size() || share >= 1) return points_.back();
        // The search finds the first length not below the one wanted, so the one before is smaller
        // and the divisor is above zero, even with doubled points. With lengths 0, 3, 7 and share
        // 0.5, 3.5 lies 0.125 into the second piece.
        float part = (length - lengths_[next - 1]) / (lengths_[next] - lengths_[next - 1]);
        return Lerp(points_[next - 1], points_[next], part);
    }

private:
    std::vector<Vec2> points_;
    std::vector<float> lengths_;   // From the start to each point.
};

}   // namespace

Tween MoveAlong(Component& target, std::span<const Vec2> points, float seconds) {
    Tween handle = Tweens::Start(target, Tweened::World, {}, seconds);
    // An entry just started is always found. The captured reference to the target relies on `set`
    // being called only while the target exists.
    Tweens::Find(handle)->set = [&target, through = std::vector(points.begin(), points.end()),
                                 track = std::optional<Track>()](float share) mutable {
        // The track is built at the first call, after any delay, so that it begins where the
        // target stands then.
        if (!track) {
            Vec2 start = target.WorldPosition();
            // A first point within 0.01 of the target isn't doubled. Without any points the start
            // goes in alone, as `Track` needs one.
            if (through.empty() || Distance(start, through.front()) > 0.01f) {
                through.insert(through.begin(), start);
            }
            track.emplace(through);
        }
        target.SetWorldPosition(track->At(share));
    };
    return handle;
}

Tween ScaleTo(Component& target, float scale, float seconds) {
    return ScaleTo(target, Vec2{scale, scale}, seconds);
}

Tween ScaleTo(Component& target, Vec2 scale, float seconds) {
    return Tweens::Start(target, Tweened::Scale, {scale.x, scale.y}, seconds);
}

Tween RotateTo(Component& target, float degrees, float seconds) {
    return Tweens::Start(target, Tweened::Rotation, {degrees}, seconds);
}

Tween SizeTo(Component& target, Vec2 size, float seconds) {
    return Tweens::Start(target, Tweened::Size, {size.x, size.y}, seconds);
}

Tween FadeTo(Component& target, float alpha, float seconds) {
    return Tweens::Start(target, Tweened::Alpha, {alpha}, seconds);
}

Tween ColorTo(Component& target, Color color, float seconds) {
    return Tweens::Start(target, Tweened::Color, {color.r, color.g, color.b, color.a}, seconds);
}

Tween ColorAlphaTo(Component& target, float alpha, float seconds) {
    return Tweens::Start(target, Tweened::ColorAlpha, {alpha}, seconds);
}

Tween ValueTo(Object& owner, float from, float to, float seconds, std::function<void(float)> set) {
    Tween handle = Tweens::Start(owner, Tweened::Value, {}, seconds);
    if (set) {
        set(from);
        // `set(from)` has just run the caller's code, which may have ended the tween or removed
        // the owner.
        if (Motion* tween = Tweens::Find(handle)) {
            tween->set = [from, to, set = std::move(set)](float share) {
                set(share == 1 ? to : Lerp(from, to, share));
            };
        }
    }
    return handle;
}

namespace {

Tween Swing(Component& target, Tweened kind, float seconds, std::function<Vec2(float)> swing) {
    Tween handle = Tweens::Start(target, kind, {}, seconds);
    Tweens::Find(handle)->swing = std::move(swing);
    // The swing functions shape their own fading from an even share; the default ease would crowd
    // the swings towards the beginning.
    return handle.With(Ease::Linear);
}

// A whole number of swings, at least one, lets the sine come back to zero at the end: 0.25 s at 10
// a second is 2.5, rounded to 3.
float Swings(float seconds, int perSecond) {
    return std::max(1.0f, std::round(seconds * static_cast<float>(perSecond)));
}

// Each swing goes out in another direction and comes back, a little less far than the last.
std::function<Vec2(float)> Shake(float strength, float swings) {
    return [=](float share) {
        // The direction changes only where the sine is zero, so there is no jump. With strength 10
        // and 4 swings, share 0.125 reaches 8.75 in direction 0, and share 0.375 reaches 6.25 in
        // direction 2.4.
        float turn = std::floor(share * swings) * 2.4f;   // The golden angle never repeats.
        float reach =
            share < 1 ? strength * (1 - share) * std::abs(std::sin(share * swings * kPi)) : 0.0f;
        return Vec2{std::cos(turn) * reach, std::sin(turn) * reach};
    };
}

}   // namespace

Tween PunchScale(Component& target, float strength, float seconds, int swingsPerSecond,
                 float elasticity) {
    float swings = Swings(seconds, swingsPerSecond);
    return Swing(target, Tweened::Scale, seconds, [=](float share) {
        // The sine keeps its sign, so swings alternate between growing and shrinking. With
        // strength 0.2, 5 swings and elasticity 0.5, share 0.1 adds 0.18, and share 0.3 gives
        // -0.14, softened to -0.07.
        float reach = share < 1 ? strength * (1 - share) * std::sin(share * swings * kPi) : 0.0f;
        // The product is negative on the side opposite to the first swing, also when `strength`
        // itself is negative.
        if (reach * strength < 0) reach *= elasticity;
        return Vec2{reach, reach};
    });
}

Tween ShakeScale(Component& target, float strength, float seconds, int swingsPerSecond) {
    return Swing(target, Tweened::Scale, seconds,
                 Shake(strength, Swings(seconds, swingsPerSecond)));
}

Tween ShakePosition(Component& target, float strength, float seconds, int swingsPerSecond) {
    return Swing(target, Tweened::Position, seconds,
                 Shake(strength, Swings(seconds, swingsPerSecond)));
}

void KillTween(Tween handle, bool complete) {
    if (Motion* tween = Tweens::Find(handle)) Tweens::Kill(*tween, complete);
}

void KillTweens(Object& target, Tweened kind, bool complete) {
    // A tween that `Then` starts on the same target during a completing kill lies beyond this walk
    // and lives on.
    Tweens::ForEach(target, kind, [complete](Motion& tween) { Tweens::Kill(tween, complete); });
}

// Paused tweens and those waiting for their delay count too.
bool HasTweens(const Object& target, Tweened kind) {
    bool any = false;
    Tweens::ForEach(target, kind, [&any](Motion&) { any = true; });
    return any;
}

void PauseTweens(Object& target, bool paused) {
    // Reaches only tweens that exist now; one started later runs even while the others are paused.
    Tweens::ForEach(target, Tweened::All, [paused](Motion& tween) { tween.paused = paused; });
}
