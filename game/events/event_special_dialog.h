#pragma once

#include "game/events/event_dialog.h"

class Picture;

// The season's event: today's ten levels, and the gift for them.
class EventSpecialDialog : public EventDialog {
public:
    Ref<Component> portrait;   // Can be won until the player has it.
    Ref<Picture> avatarImage;
    Ref<Button> gotitButton;

    void OnStart() override;
    void InitTextByLanguage() override;

protected:
    void ShowStep() override;
    std::optional<Gift> TakeGift() override;
    bool IsOver() const override;
    Component* ItsButton() const override;

private:
    std::string GetCompleteMessage() const;

    bool isClaimed_ = false;
};
