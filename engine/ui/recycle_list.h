#pragma once

#include "engine/ui/scroll_view.h"

// A list of any length: only the rows in sight exist, and are filled anew when others come in.
//   RecycleList words { row: word_row  spacing: 12 }
//   words->fillRow = [this](Component& row, int index) { ... };
//   words->SetCount(37007);
class RecycleList : public ScrollView {
public:
    std::string row;   // The layout of a row. Its height counts for all, unless `heightOf` is set.
    float spacing = 0;
    Sides padding;     // Above the first row and below the last one.
    float reach = 0;   // How far rows are seen beyond their own box.
    bool keepsMiddle = false;   // At a new height, or the end that it shows; else the top.

    std::function<void(Component& row, int index)> fillRow;
    // For rows that differ.
    std::function<float(int index)> heightOf;
    std::function<std::string_view(int index)> layoutOf;   // In place of `row`.

    void SetCount(int count);   // Fills the rows in sight anew and stays where it is.
    int Count() const { return count_; }
    void Refresh() { SetCount(count_); }
    void JumpTo(int index, float seconds = 0);   // To the middle of the view.
    // Puts what lies so far below the row's upper edge so far below the view's, if the ends allow.
    void JumpTo(int index, float depth, float place);
    Component* RowAt(int index) const;   // Null while it is out of sight.
    float PlaceOf(int index) const;      // How far a row's upper edge lies below the view's.

    void OnCreate() override;
    void OnFrame() override;
    void Arrange() override;

protected:
    Rect ContentArea() const override;
    void MoveContent(Vec2 by) override;
    void Measure() override {}

private:
    struct Shown {
        Ref<Component> row;
        std::string layout;
        int index = -1;   // -1: waits to be used again.
    };
    Shown& RowFor(int index, bool& isNew);
    // From the list's upper end; that of `count` is the whole height.
    double TopOf(int index) const;
    int IndexAt(double depth) const;
    void ShowRows();

    int count_ = 0;
    float rowHeight_ = 0;
    std::vector<double> tops_;   // Only for rows that differ.
    // How far the upper end lies above the view's. Long lists need the precision.
    double scrolled_ = 0;
    float height_ = 0;   // Of the view, in the last frame.
    std::vector<Shown> rows_;
};
