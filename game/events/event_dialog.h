#pragma once

#include "game/shell/dialog.h"
#include "game/state/const_tables.h"

class Button;
class EventProgress;
class Plate;
class PrizePanel;

// What the dialogs of all events of a day share: the time left, the way to the gift, and the gift.
// Closed, they shrink into their button; "Let's go" leads on to the next level.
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

protected:
    virtual void ShowStep() = 0;                // As things stand now.
    virtual bool IsOver() const = 0;            // The day has ended: it closes.
    virtual Component* ItsButton() const = 0;   // Where it shrinks to; null for none.
    virtual void OnClaimClick() = 0;

    void Pay(const Const::Reward& reward, std::string_view event);

private:
    void UpdateTime();

    bool goesOn_ = false;
};
