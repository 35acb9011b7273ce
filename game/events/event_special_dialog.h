#pragma once

#include <optional>

#include "game/events/event_dialog.h"
#include "game/events/special_event.h"

class Picture;

// The season's event: today's ten levels, and the gift for them.
class EventSpecialDialog : public EventDialog {
public:
    Ref<Component> portrait;   // Can be won until the player has it.
    Ref<Picture> avatarImage;
    Ref<Button> gotitButton;

    void OnStart() override;
    void InitTextByLanguage() override;
    void Close() override;

protected:
    void ShowStep() override;
    bool IsOver() const override;
    Component* ItsButton() const override;
    void OnClaimClick() override;

private:
    std::string GetCompleteMessage() const;
    void OpenGift();

    std::optional<SpecialEvent::Gift> unpacked_;   // On the panel, not taken yet,
    DateTime day_;                                 // and whose it is.
    bool isClaimed_ = false;
};
