/*
 * Moves a content box behind a view by finger, wheel, throw and tween. During a drag OnDrag places
 * the content and OnFrame measures its speed; otherwise OnFrame runs TurnWheel and GlideOn. Moves
 * pass through MoveBy to MoveContent, and TellChange reports the new place. ContentArea,
 * MoveContent and Measure can be overridden, and the rest relies on what they say. y grows
 * upwards, which is why the upper end is scroll position 1.
 */
#include "engine/ui/scroll_view.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/input/input.h"
#include "engine/ui/box.h"

SCENE_CLASS(ScrollView, Component, content, horizontal, vertical, inertia, deceleration, elasticity,
            fades, changed, dragBegin, drag, dragEnd, ScrollToTop, ScrollToBottom)

namespace {

constexpr float kWheelStep = 110;   // Canvas units for a notch.
constexpr float kThrown = 150;   // Canvas units a second: a finger then means the list, not a row.
constexpr float kOverhang = 12;
constexpr size_t kTrail = 7;      // Frames that tell the speed at which the finger leaves.
constexpr float kUnseen = 0.3f;   // Canvas units. Long lists cannot be told more exactly.

// How far it gives way when it is pulled past its end: less and less, never more than the view.
float Yield(float pull, float view) {
    // In a view of 1000 a pull of 100 gives 1 - 1 / 1.055, about 0.052 of the view, so the content
    // moves 52.
    return std::copysign((1 - 1 / (std::abs(pull) * 0.55f / view + 1)) * view, pull);
}
// The pull that has brought it so far.
float PullFor(float yielded, float view) {
    // The inverse of Yield: 52 in a view of 1000 leads back to about 100. The cap keeps 1 - part
    // away from zero.
    float part = std::min(std::abs(yielded) / view, 0.95f);
    return std::copysign((1 / (1 - part) - 1) * view / 0.55f, yielded);
}

// How far a stretch is off its place: short ones keep to where they hang, long ones cover the view.
float Off(float begin, float length, float viewBegin, float view, float hangs) {
    float off = begin + hangs * length - viewBegin - hangs * view;
    if (length > view) {
        // Positive for a gap before the content, negative for one behind it; a long stretch can't
        // have both. From -450 with length 1000 it ends at 550, so in a view from 0 to 600 it is
        // off by -50.
        off = std::max(0.0f, begin - viewBegin) + std::min(0.0f, begin + length - viewBegin - view);
    }
    return std::abs(off) < kUnseen ? 0 : off;
}

// A critically damped spring: on its way to 0 in about `time` seconds, never past it.
float Spring(float from, float& speed, float time, float seconds) {
    float omega = 2 / std::max(time, 0.0001f), x = omega * seconds;
    // A polynomial close to exp(-x), which stays between 0 and 1 for long frames too, so the
    // spring can't blow up.
    float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    float pull = (speed + omega * from) * seconds;
    speed = (speed - omega * pull) * decay;
    float now = (from + pull) * decay;
    // Having crossed 0 or come near enough, it rests there, and the speed goes too, or it would
    // set out again.
    if (now * from > 0 && std::abs(now) > kUnseen) return now;
    speed = 0;
    return 0;
}

}   // namespace

void ScrollView::OnCreate() {
    if (!content) content = Child(0);
    if (!content) {
        Box& made = vertical ? static_cast<Box&>(Add<Column>("content")) : Add<Row>("content");
        made.spacing = {};
        content = made;
    }
    // It hangs from where reading begins, so that it stays there when it grows.
    if (content->pivot == Vec2{0.5f, 0.5f} && content->anchor == Vec2{0.5f, 0.5f}) {
        content->pivot = content->anchor = {horizontal ? 0 : 0.5f, vertical ? 1 : 0.5f};
    }
}

Rect ScrollView::ContentArea() const {
    // Without content the view stands for it, so nothing is hidden and nothing is off its place.
    if (!content) return Area();
    Rect area = content->Area();
    Transform place = content->ToParent();
    return {place.x + area.x * place.a, place.y + area.y * place.d, area.width * place.a,
            area.height * place.d};
}

void ScrollView::MoveContent(Vec2 by) {
    if (content) content->position += by;
}

void ScrollView::Measure() {
    // The scroll position depends on the content's size, so a box with changes still to arrange
    // does it before anything is computed from it.
    if (auto* box = content ? content->Get<Box>() : nullptr) box->ArrangeNow();
}

Vec2 ScrollView::Beyond(const Rect& whole) const {
    Rect view = Area();
    Vec2 hangs = content ? content->pivot : Vec2{0, 1};
    return {Off(whole.x, whole.width, view.x, view.width, hangs.x),
            Off(whole.y, whole.height, view.y, view.height, hangs.y)};
}

Vec2 ScrollView::ScrollPosition() const {
    Rect view = Area(), whole = ContentArea();
    // An axis with nothing hidden has no range to divide by and reports where reading begins: 0
    // for x, 1 for y.
    Vec2 hidden = whole.Size() - view.Size();
    return {hidden.x > 0 ? (view.x - whole.x) / hidden.x : 0,
            hidden.y > 0 ? (view.y - whole.y) / hidden.y : 1};
}

void ScrollView::Put(Vec2 scroll) {
    Rect view = Area(), whole = ContentArea();
    Vec2 hidden = whole.Size() - view.Size();
    // An axis on which the content fits ignores `scroll` and just returns to its place.
    Vec2 by = -Beyond(whole);
    if (hidden.x > 0) by.x = view.x - hidden.x * std::clamp(scroll.x, 0.0f, 1.0f) - whole.x;
    if (hidden.y > 0) by.y = view.y - hidden.y * std::clamp(scroll.y, 0.0f, 1.0f) - whole.y;
    MoveBy(by);
}

void ScrollView::Halt() {
    KillTween(glide_);
    velocity = wheel_ = {};
}

void ScrollView::SetScrollPosition(Vec2 scroll) {
    Halt();
    Measure();
    Put(scroll);
}

void ScrollView::GlideTo(Vec2 scroll, float seconds) {
    Halt();
    Measure();
    Vec2 from = ScrollPosition();
    // Put reads the sizes at each step, so the glide still ends at `scroll` when the content grows
    // on the way.
    auto put = [this, from, scroll](float way) { Put(Lerp(from, scroll, way)); };
    glide_ = ValueTo(*this, 0, 1, seconds, put);
}

void ScrollView::ScrollTo(const Component& child, float seconds) {
    Measure();
    Rect view = Area(), whole = ContentArea();
    Vec2 middle = FromWorld(child.ToWorld().Apply(child.Area().Middle()));
    Vec2 hidden = whole.Size() - view.Size();
    // With the child's middle 1300 above the content's lower edge and a view of 600, the view's
    // lower edge belongs at 1000; of 1400 hidden that is about 0.71.
    Vec2 seen = middle - Vec2{whole.x, whole.y} - view.Size() / 2;   // The view's corner in it.
    Vec2 scroll{hidden.x > 0 ? seen.x / hidden.x : 0, hidden.y > 0 ? seen.y / hidden.y : 1};
    scroll = {std::clamp(scroll.x, 0.0f, 1.0f), std::clamp(scroll.y, 0.0f, 1.0f)};
    if (seconds > 0) {
        GlideTo(scroll, seconds);
    } else {
        SetScrollPosition(scroll);
    }
}

void ScrollView::OnFrame() {
    float seconds = Clock::Delta();
    if (dragged_) {
        Rect whole = ContentArea();
        trail_.push_back({whole.x, whole.y});
        if (trail_.size() > kTrail) trail_.erase(trail_.begin());
        // Fewer than three steps count as three, so a short jerk throws less: 30 units in a single
        // frame of 1/60 second give 600 a second, not 1800.
        float frames = std::max(3.0f, static_cast<float>(trail_.size() - 1));
        // A stopped clock keeps the last speed instead of dividing by zero.
        if (seconds > 0) velocity = (trail_.back() - trail_.front()) / (frames * seconds);
    } else {
        TurnWheel(seconds);
        GlideOn(seconds);
    }
    TellChange();
}

void ScrollView::GlideOn(float seconds) {
    Vec2 off = Beyond(ContentArea());
    auto along = [&](bool scrolls, float beyond, float& speed) -> float {
        if (!scrolls) return speed = 0;
        if (beyond != 0) {
            // Spring returns what is left of the distance, so the difference is the step to take.
            // Without elasticity the whole way back is one step.
            return elasticity > 0 ? Spring(beyond, speed, elasticity, seconds) - beyond : -beyond;
        }
        // A power of the time makes the loss independent of the frame rate: at 0.135 a speed of
        // 1000 is about 367 after half a second.
        speed *= inertia ? std::pow(deceleration, seconds) : 0;
        if (std::abs(speed) < 1) speed = 0;
        return speed * seconds;
    };
    MoveBy({along(horizontal, off.x, velocity.x), along(vertical, off.y, velocity.y)});
    // The step just taken may itself have passed an end.
    if (elasticity <= 0) MoveBy(-Beyond(ContentArea()));
}

void ScrollView::TurnWheel(float seconds) {
    Vec2 turned = Input::WheelOver(*this) * kWheelStep;
    // A list that only scrolls sideways also follows the ordinary up and down of the wheel.
    if (!vertical) turned = {turned.x - turned.y, 0};
    if (!horizontal) turned.x = 0;
    wheel_ -= turned;
    if (wheel_ == Vec2{}) return;
    velocity = {};
    // A share of the rest in each frame, so the move starts fast and ends softly: at 60 frames a
    // second 0.3 of it, or 33 of the first 110.
    Vec2 step = wheel_ * std::min(1.0f, seconds * 18);
    wheel_ -= step;
    if (wheel_.Length() < 1) wheel_ = {};
    MoveBy(step);
    // The wheel stops hard at an end. What is left is dropped, or it would have to be used up
    // before turning back took effect.
    Vec2 off = Beyond(ContentArea());
    MoveBy(-off);
    if (off != Vec2{}) wheel_ = {};
}

void ScrollView::MoveBy(Vec2 by) {
    if (by == Vec2{}) return;
    MoveContent(by);
    TellChange();
}

void ScrollView::TellChange() {
    Rect now = ContentArea();
    if (now == told_) return;
    // Noted before the signal, so a listener that causes another call here doesn't get the same
    // place told again.
    told_ = now;
    changed(ScrollPosition());
}

void ScrollView::OnDisable() {
    // Left set, it would keep OnFrame from gliding once the view is enabled again.
    dragged_ = false;
}
void ScrollView::OnPress(const Pointer&) {
    // The speed has to be read before Halt clears it.
    if (velocity.Length() > kThrown) Input::ForgetClick();
    Halt();
}

void ScrollView::OnDragBegin(const Pointer& pointer) {
    Rect view = Area(), whole = ContentArea();
    Vec2 off = Beyond(whole);
    // The corner as it would be if nothing gave way. Caught 52 past its end in a view of 1000, it
    // counts as pulled by 100, which OnDrag turns into 52 again, so the content doesn't jump under
    // the finger.
    grabbed_ =
        Vec2{whole.x + PullFor(off.x, view.width), whole.y + PullFor(off.y, view.height)} - off;
    grabbedAt_ = FromWorld(pointer.position - pointer.delta);   // A flick may be all of one frame.
    trail_ = {{whole.x, whole.y}};
    dragged_ = true;
    dragBegin();
}

void ScrollView::OnDrag(const Pointer& pointer) {
    Rect view = Area(), whole = ContentArea();
    Vec2 corner{whole.x, whole.y};
    // Taken from the start of the drag and not added up event by event, so neither rounding nor
    // the yielding at an end lets the content drift from the finger.
    Vec2 way = FromWorld(pointer.position) - grabbedAt_;
    Rect pulled = whole;
    if (horizontal && whole.width > view.width) pulled.x = grabbed_.x + way.x;
    if (vertical && whole.height > view.height) pulled.y = grabbed_.y + way.y;
    Vec2 off = Beyond(pulled);
    Vec2 target = Vec2{pulled.x, pulled.y} - off;
    if (elasticity > 0) target += {Yield(off.x, view.width), Yield(off.y, view.height)};
    MoveBy(target - corner);
    drag();
}

void ScrollView::OnDragEnd(const Pointer&) {
    // `velocity` keeps what OnFrame measured last, and GlideOn goes on from it.
    dragged_ = false;
    dragEnd();
}

Component::Touches ScrollView::TakenTouches() const {
    if (horizontal && vertical) return Touches::Drags;
    if (horizontal) return Touches::DragsX;
    return vertical ? Touches::DragsY : Touches::None;
}

// What fills the view from side to side keeps its frame and shadow there.
Rect ScrollView::ClipArea() const {
    Rect area = Area();
    float x = horizontal ? 0 : kOverhang, y = vertical ? 0 : kOverhang;
    return {area.x - x, area.y - y, area.width + 2 * x, area.height + 2 * y};
}

Sides ScrollView::ClipFades() const {
    const Rect view = Area(), whole = ContentArea();
    const auto fade = [](float width, float beyond) {
        // Never wider than what is hidden there: a fade of 40 with 15 still to come is 15, and it
        // is gone at the end.
        return std::min(width, std::max(0.0f, beyond));
    };
    return {fade(fades.left, view.x - whole.x), fade(fades.top, whole.Top() - view.Top()),
            fade(fades.right, whole.Right() - view.Right()), fade(fades.bottom, view.y - whole.y)};
}
