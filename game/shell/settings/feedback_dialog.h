#pragma once

#include "game/shell/dialog.h"

class TextField;

// A word to the makers: a topic, some lines, and an address for their answer. It goes to their
// server, or by the player's mail program where the settings name none.
class FeedbackDialog : public Dialog {
public:
    static bool CanOpen();   // There is somebody to write to.
    static void Open();

    Ref<Component> form;
    Ref<Component> topics;   // The list, in the form's place.
    Ref<Button> topic;
    Ref<TextField> describe;
    Ref<TextField> email;
    Ref<Button> send;

    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override;

    void OnTopic() { ShowForm(false); }
    void OnTopicChosen(int index);
    void OnSend();

private:
    void ShowForm(bool shown);
    void Sent(bool left);

    int topic_ = -1;
};
