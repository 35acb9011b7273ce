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
    void Pay();            // It has been watched.

private:
    void Offer(Cell& cell, bool first);
    void Explain();
    void EndExplanation();

    Ref<Cell> cell_;
    Ref<GuideVeil> explanation_;
};
