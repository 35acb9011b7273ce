#pragma once

#include "engine/ui/scroll_view.h"

struct LayoutValue;

// How pages grow when they stand in front.
struct ScaleItem {
    bool enabled = false;
    float scaleNormal = 1;
    float scaleTo = 1.2f;
    float time = 0.3f;   // Seconds.
};
bool ReadValue(const LayoutValue& value, ScaleItem& out);   // `scaleItem: 1.2 0.3`

// A scroll view that comes to rest on a page only. A flick leads to the next one, a slow drag to
// the nearest.
class PageView : public ScrollView {
public:
    int screens = 0;     // Pages. 0: as many as the content holds when it starts.
    float speed = 120;   // Of the glide to a page, together with `elasticity`.
    ScaleItem scaleItem;
    std::string turnSound;                    // Of `NextPage` and `PreviousPage`.
    std::vector<Ref<Component>> indicators;   // Only that of the page in front is shown.
    Signal<int> onPageChanged;

    PageView() { horizontal = true, vertical = false; }

    void Init();                  // After `screens` was set.
    void InitPoints(int count);   // Both in one.
    int Index() const { return index_; }

    void MoveToPage(int page);   // Glides there; the nearest one that exists.
    void SetPage(int page);      // Is there at once.
    void NextPage() { Turn(1); }
    void PreviousPage() { Turn(-1); }

    void OnStart() override;
    void OnFrame() override;
    void OnDragBegin(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;

protected:
    virtual void PutOnPage(float point) { SetAxis(point); }   // For `SetPage`.
    float Axis() const;   // The scroll position along the way that it scrolls.
    void SetAxis(float point);

private:
    void Choose(int page, bool glides);
    void Turn(int by);
    int NearestPage() const;
    int FlickTarget(int direction) const;

    std::vector<float> points_;   // The scroll position of each page.
    int index_ = 0;
    bool glides_ = false;
    double dragBegan_ = 0;
};
