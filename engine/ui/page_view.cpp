/*
 * Gives each page a scroll position from 0 to 1 and brings the view to rest on one of them. Every
 * change of page goes through `Choose`, which either jumps there or leaves the way to `OnFrame`. A
 * drag stops the glide, and its end picks a new page by how long it took. Until `Init` has filled
 * `points_`, choosing a page does nothing.
 */
#include "engine/ui/page_view.h"

#include "engine/audio/audio.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"

SCENE_CLASS(PageView, ScrollView, screens, speed, scaleItem, turnSound, indicators, onPageChanged,
            NextPage, PreviousPage, MoveToPage)

namespace {

constexpr double kFlick = 0.15;       // Seconds; a longer drag is a slow one.
constexpr float kFlickDelay = 0.1f;   // Seconds that a flicked view may glide before it decides.
constexpr float kThrow = 3;           // Pages a second.
constexpr float kNear = 0.2f;         // Of the way between two pages.

}   // namespace

bool ReadValue(const LayoutValue& value, ScaleItem& out) {
    Vec2 numbers;
    if (!ReadValue(value, numbers)) return false;
    // `out` is replaced as a whole, so `scaleNormal` goes back to its default.
    out = {.enabled = true, .scaleTo = numbers.x, .time = numbers.y};
    return true;
}

void PageView::InitPoints(int count) {
    screens = count;
    Init();
}

void PageView::Init() {
    // Five pages stand at 0, 0.25, 0.5, 0.75 and 1. A single one stands at 0, and the lower limit
    // of 1 avoids a division by zero.
    float last = static_cast<float>(std::max(1, screens - 1));
    points_.clear();
    for (int i = 0; i < screens; ++i)
        points_.push_back(static_cast<float>(i) / last);
}

void PageView::OnStart() {
    if (screens > 0 || !content || content->ChildCount() == 0) return;
    InitPoints(content->ChildCount());
    SetPage(index_);
}

float PageView::Axis() const {
    return horizontal ? ScrollPosition().x : ScrollPosition().y;
}

void PageView::SetAxis(float point) {
    Vec2 scroll = ScrollPosition();
    (horizontal ? scroll.x : scroll.y) = point;
    SetScrollPosition(scroll);
}

void PageView::MoveToPage(int page) {
    Choose(page, true);
}
void PageView::SetPage(int page) {
    Choose(page, false);
}

void PageView::Turn(int by) {
    MoveToPage(index_ + by);
    if (!turnSound.empty()) Audio::effects.Play(turnSound);
}

// A page out of range becomes the first or the last. The signal comes at the end, when index,
// indicators and scales are already set, and also when the page stays the same.
void PageView::Choose(int page, bool glides) {
    if (points_.empty()) return;
    index_ = std::clamp(page, 0, screens - 1);
    glides_ = glides;
    if (!glides) PutOnPage(points_[index_]);
    for (size_t i = 0; i < indicators.size(); ++i) {
        if (indicators[i]) indicators[i]->SetActive(static_cast<int>(i) == index_);
    }
    if (scaleItem.enabled && content) {
        auto pages = content->Children();
        for (size_t i = 0; i < pages.size(); ++i) {
            bool inFront = static_cast<int>(i) == index_;
            float grown = inFront ? scaleItem.scaleTo : scaleItem.scaleNormal;
            // A tween still running from the last change would work against the new scale.
            KillTweens(*pages[i], Tweened::Scale);
            if (glides) {
                ScaleTo(*pages[i], grown, scaleItem.time);
            } else {
                pages[i]->scale = {grown, grown};
            }
        }
    }
    onPageChanged(index_);
}

void PageView::OnFrame() {
    ScrollView::OnFrame();
    if (!glides_ || points_.empty()) return;
    float target = points_[index_], now = Axis();
    // Covers a share of what is left: with 0.2, a way of 0.5 shrinks to 0.4, then 0.32. The limit
    // of 1 keeps a long frame from overshooting.
    float part = std::clamp(elasticity * speed * Clock::Delta(), 0.0f, 1.0f);
    float next = now + (target - now) * part;
    // Such steps only come ever closer, so the last bit is jumped and the glide ends.
    if (std::abs(target - next) < 1e-4f) {
        next = target;
        glides_ = false;
    }
    SetAxis(next);
}

void PageView::OnDragBegin(const Pointer& pointer) {
    ScrollView::OnDragBegin(pointer);
    // Otherwise `OnFrame` would go on pulling the view away from the finger.
    glides_ = false;
    dragBegan_ = Clock::Time();
}

void PageView::OnDragEnd(const Pointer& pointer) {
    ScrollView::OnDragEnd(pointer);
    if (Clock::Time() - dragBegan_ > kFlick) return MoveToPage(NearestPage());
    float& thrown = horizontal ? velocity.x : velocity.y;
    // Content thrown towards higher coordinates brings back an earlier page.
    int direction = thrown > 0 ? -1 : 1;
    // However fast it is thrown, it turns one page.
    Vec2 hidden = ContentArea().Size() - Area().Size();
    // The length of one page step: content of 2000 in a view of 400 hides 1600, which for five
    // pages makes 400, and a limit of 1200 a second.
    float page = (horizontal ? hidden.x : hidden.y) / static_cast<float>(std::max(1, screens - 1));
    thrown = std::clamp(thrown, -kThrow * page, kThrow * page);
    After(kFlickDelay, [this, direction] {
        // A new drag within the delay takes over, and decides on its own end.
        if (!Dragged()) MoveToPage(FlickTarget(direction));
    });
}

int PageView::NearestPage() const {
    if (!horizontal && !vertical) return index_;
    float now = Axis();
    auto nearer = [now](float a, float b) { return std::abs(a - now) < std::abs(b - now); };
    // Halfway between two pages the earlier one wins.
    return static_cast<int>(std::ranges::min_element(points_, nearer) - points_.begin());
}

// The first page in that direction that the view has as good as reached, or that lies ahead.
int PageView::FlickTarget(int direction) const {
    float now = Axis(), near = screens > 1 ? kNear * (points_[1] - points_[0]) : 0;
    // With five pages, `near` is 0.05. Flicked forward from page 1 at 0.25, a view at 0.28 returns
    // to page 1, as it is 0.03 past it; at 0.32 it goes on to page 2.
    for (int page = index_; page >= 0 && page < screens; page += direction) {
        float ahead = (points_[page] - now) * static_cast<float>(direction);
        if (ahead > 0 || (std::abs(page - index_) <= 1 && std::abs(ahead) < near)) return page;
    }
    return direction > 0 ? screens - 1 : 0;
}
