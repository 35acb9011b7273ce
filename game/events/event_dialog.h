#pragma once

#include <optional>
#include <string>

#include "engine/core/date_time.h"
#include "game/shell/dialog.h"
#include "game/state/const_tables.h"

class Button;
class EventProgress;
class Plate;
class PrizePanel;

// What the dialogs of all events of a day share: the time left, the way to the gift, and the gift.
// Closed, they shrink into their button; "Let's go" leads on to the next level.
//
// A full gift is the player's from the frame that shows it: the tap on it only lets it fly. So it
// is paid however the dialog closes, and whatever day it is by then.
class EventDialog : public Dialog {
public:
    Ref<Plate> timeLabel;
    Ref<EventProgress> collecting;
    Ref<Button> letGoButton;
    Ref<PrizePanel> claimPanel;

    void OnStart() override;
    void Close() override;
    void OnDialogCompleteClosed() override;

    void OnLetGoClick();

    static void PlayOn();   // The newest level from home, the next one from a win panel.

protected:
    struct Gift {
        std::string box;
        Const::Reward reward;
        int avatar = -1;     // Instead of the reward, the id of a portrait that the player has now.
        std::string event;   // In reports.
    };
    virtual void ShowStep() = 0;                  // As things stand now.
    virtual std::optional<Gift> TakeGift() = 0;   // The full one, which counts as taken then.
    virtual bool IsOver() const;                  // The day has ended: it closes.
    virtual Component* ItsButton() const = 0;     // Where it shrinks to; null for none.
    bool HasGift() const { return gift_.has_value(); }

private:
    void ShowAndTake();
    void OpenGift();
    void OnClaimClick();
    void HandOver(bool isTapped);
    void UpdateTime();

    DateTime day_;               // On which it was opened.
    std::optional<Gift> gift_;   // On the panel, or about to come there.
    int ticket_ = 0;
    bool goesOn_ = false;
};
