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
    Sides padding;   // Above the first row and below the last one.

    std::function<void(Component& row, int index)> fillRow;
    std::function<float(int index)> heightOf;   // For rows that differ.

    void SetCount(int count);   // Fills the rows in sight anew and stays where it is.
    int Count() const { return count_; }
    void Refresh() { SetCount(count_); }
    void JumpTo(int index, float seconds = 0);   // To the middle of the view.
    Component* RowAt(int index) const;           // Null while it is out of sight.

    void OnCreate() override;
    void Arrange() override;

protected:
    Rect ContentArea() const override;
    void MoveContent(Vec2 by) override;
    void Measure() override {}

private:
    struct Shown {
        Ref<Component> row;
        int index = -1;   // -1: waits to be used again.
    };
    double TopOf(
        int index) const;   // From the list's upper end; of `count` it is the whole height.
    int IndexAt(double depth) const;
    void ShowRows();

    int count_ = 0;
    float rowHeight_ = 0;
    std::vector<double> tops_;   // Only for rows that differ.
    double scrolled_ = 0;        // How far the upper end lies above the view's. Long lists need the
                                 // precision.
    std::vector<Shown> rows_;
};
