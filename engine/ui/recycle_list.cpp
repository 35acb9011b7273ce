/*
 * Scrolls through a list with components for the rows near the view alone. `scrolled_` says where
 * the list stands: MoveContent changes it, ShowRows places the rows by it, and ContentArea makes
 * up from it the box that ScrollView works with, though no component has that size. TopOf and
 * IndexAt turn rows into depths and back. `heightOf`, `layoutOf` and `fillRow` belong before
 * SetCount, which works out the tops and fills the rows.
 */
#include "engine/ui/recycle_list.h"

#include "engine/core/scene_class.h"

SCENE_CLASS(RecycleList, ScrollView, row, spacing, padding, reach, keepsMiddle, SetCount)

void RecycleList::OnCreate() {
    if (!content) content = Add("content");   // Not a column: the rows stand where they belong.
    ScrollView::OnCreate();
    content->fill = Fill::Both;
}

void RecycleList::SetCount(int count) {
    count_ = std::max(0, count);
    tops_.clear();
    // With `heightOf` the tops are worked out here alone, so a height that changes later moves the
    // rows below it only after another SetCount.
    if (heightOf) {
        double top = padding.top;
        for (int i = 0; i < count_; ++i) {
            tops_.push_back(top);
            top += heightOf(i) + spacing;
        }
        tops_.push_back(top);
    }
    // Without an index they count as waiting, so RowFor calls them new and `fillRow` runs again.
    for (Shown& shown : rows_)
        shown.index = -1;
    ShowRows();
}

double RecycleList::TopOf(int index) const {
    index = std::clamp(index, 0, count_);   // Who asks may know of another length already.
    double top = heightOf && !tops_.empty() ? tops_[index]
                                            : padding.top + double(index) * (rowHeight_ + spacing);
    // No row follows the last gap, so the lower padding replaces it: three rows of 100, spacing 12
    // and paddings of 10 and 20 give 346 - 12 + 20 = 354.
    return index == count_ && count_ > 0 ? top - spacing + padding.bottom : top;
}

int RecycleList::IndexAt(double depth) const {
    if (!tops_.empty()) {
        auto next = std::ranges::upper_bound(tops_, depth);
        return std::clamp(static_cast<int>(next - tops_.begin()) - 1, 0, count_ - 1);
    }
    double step = std::max(1.0f, rowHeight_ + spacing);
    return std::clamp(static_cast<int>((depth - padding.top) / step), 0, count_ - 1);
}

Rect RecycleList::ContentArea() const {
    Rect view = Area();
    float height = static_cast<float>(TopOf(count_));
    return {view.x, static_cast<float>(view.Top() + scrolled_ - height), view.width, height};
}

void RecycleList::MoveContent(Vec2 by) {
    scrolled_ += by.y;
    ShowRows();
}

void RecycleList::OnFrame() {
    const float before = std::exchange(height_, Area().height);
    // Say a list of 3000 has its view shrink from 1000 to 600. At the lower end 2000 becomes 2400,
    // the new end; at 800 it becomes 1000, and depth 1300 stays in the middle. This comes before
    // the base's OnFrame, which would pull back from an old place.
    if (keepsMiddle && before > 0 && before != height_) {
        const double lower = TopOf(count_) - before;
        const double part = scrolled_ >= lower - 1 ? 1 : scrolled_ > 1 ? 0.5 : 0;
        scrolled_ = std::clamp(scrolled_ + part * (before - height_), 0.0,
                               std::max(0.0, lower + before - height_));
    }
    ScrollView::OnFrame();
}

void RecycleList::Arrange() {
    ShowRows();   // The view may have another size.
}

void RecycleList::JumpTo(int index, float seconds) {
    if (count_ == 0) return;
    index = std::clamp(index, 0, count_ - 1);
    double view = Area().height, hidden = TopOf(count_) - view;
    double middle = (TopOf(index) + TopOf(index + 1)) / 2;
    float way = hidden > 0 ? static_cast<float>((middle - view / 2) / hidden) : 0;
    Vec2 scroll{0, 1 - std::clamp(way, 0.0f, 1.0f)};
    if (seconds > 0) {
        GlideTo(scroll, seconds);
    } else {
        SetScrollPosition(scroll);
    }
}

void RecycleList::JumpTo(int index, float depth, float place) {
    if (count_ == 0) return;
    Halt();
    const double hidden = std::max(0.0, TopOf(count_) - Area().height);
    // A point 30 below a row's top of 1000, wanted 200 below the view's, gives 830.
    const double target = TopOf(std::clamp(index, 0, count_ - 1)) + depth - place;
    MoveContent({0, static_cast<float>(std::clamp(target, 0.0, hidden) - scrolled_)});
}

Component* RecycleList::RowAt(int index) const {
    auto found = std::ranges::find(rows_, index, &Shown::index);
    return found == rows_.end() || index < 0 ? nullptr : found->row.Get();
}

float RecycleList::PlaceOf(int index) const {
    return static_cast<float>(TopOf(index) - scrolled_);
}

void RecycleList::ShowRows() {
    if (!content) return;
    std::erase_if(rows_, [](const Shown& shown) { return !shown.row; });
    // The height is unknown until a row exists. This one keeps index -1, so the loop below takes
    // it and fills it.
    if (count_ > 0 && rows_.empty() && !heightOf) {
        rows_.push_back({content->Spawn(row), row});
        rowHeight_ = rows_[0].row->Size().y;
    }
    double view = Area().height;
    int first = count_ > 0 ? IndexAt(scrolled_ - reach) : 0;
    int last = count_ > 0 ? IndexAt(scrolled_ + view + reach) : -1;
    // Rows that left are freed before any is sought, or RowFor would spawn more than needed.
    for (Shown& shown : rows_) {
        if (shown.index < first || shown.index > last) shown.index = -1;
    }
    for (int i = first; i <= last; ++i) {
        bool isNew = false;
        Component& shown = *RowFor(i, isNew).row;
        if (heightOf) shown.size.y = heightOf(i);
        shown.anchor.y = 1;
        // Counted from the view's upper edge, downwards negative: scrolled 100, top 340, pivot 0.5
        // and height 80 give -240 - 40 = -280.
        shown.position.y =
            static_cast<float>(scrolled_ - TopOf(i)) - (1 - shown.pivot.y) * shown.size.y;
        shown.Show();
        if (isNew && fillRow) fillRow(shown, i);
    }
    for (Shown& shown : rows_) {
        if (shown.index < 0) shown.row->Hide();
    }
}

// The one that shows it already, one that waits, or another.
RecycleList::Shown& RecycleList::RowFor(int index, bool& isNew) {
    auto found = std::ranges::find(rows_, index, &Shown::index);
    isNew = found == rows_.end();
    if (!isNew) return *found;
    const std::string_view layout = layoutOf ? layoutOf(index) : row;
    found = std::ranges::find_if(
        rows_, [layout](const Shown& shown) { return shown.index < 0 && shown.layout == layout; });
    // An insertion may move the elements of `rows_`, so a Shown& must not be kept over the next
    // call.
    if (found == rows_.end())
        found = rows_.insert(found, {content->Spawn(layout), std::string(layout)});
    found->index = index;
    return *found;
}
