#pragma once

#include "engine/core/component.h"

class Cell;
class GuideVeil;

// Letters for a video, on the board of whoever is stuck: shows the offer on its square, explains
// the first one, and pays.
class LetterOffers : public Component {
public:
    void OnStart() override;
    void OfferAnother();   // The last video paid nothing.
    bool Pay();            // It has been watched. False: no letter is left.

private:
    Routine Offer(Ref<Cell> cell, bool first);
    void Explain(Cell& cell);
    void EndExplanation();

    Ref<Cell> offered_;
    Ref<Cell> wanted_;   // Its offer was tapped last; another one may stand elsewhere by now.
    Ref<GuideVeil> explanation_;
};
