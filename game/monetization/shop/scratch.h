#pragma once

#include <vector>

#include "engine/draw/picture.h"

// A cover that the finger rubs off. What stands on it fades at the first touch; what lies under it
// is drawn before it. The list that it stands in stands still meanwhile.
//     Scratch cover { picture: ui/ticket_cover  Label { text: @shopDialog_scratch_text } }
class Scratch : public Picture {
public:
    Signal<> onBeginScratch;      // The first touch since it was whole.
    Signal<> onCompleteScratch;   // Every check point has been touched.

    void Cover();   // Whole again.

    void Draw(Canvas& canvas) override;
    void OnPress(const Pointer& pointer) override;
    void OnRelease(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    Touches TakenTouches() const override { return Touches::Drags; }

private:
    void Rub(Vec2 world);
    void Uncover(Vec2 from, Vec2 to);
    bool IsComplete() const { return !strength_.empty() && checkPoints_.empty(); }

    // How much is left at each corner of a fine grid, row by row from below. Empty: all of it.
    std::vector<float> strength_;
    int columns_ = 0;
    int rows_ = 0;
    std::vector<Vec2> checkPoints_;   // Those that are still covered.
    std::optional<Vec2> last_;        // The finger's way, seen from the pivot.
};
