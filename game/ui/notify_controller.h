#pragma once

#include <deque>
#include <functional>
#include <string>

#include "engine/core/component.h"
#include "engine/core/texts.h"

class Button;
class Label;
class Picture;

// A banner that slides down from the upper edge for a few seconds, in play or when a quest is done.
// Banners wait for one another; the player may swipe one away. They end with their scene.
//     NotifyController::Show(Text::Key("toast_swipe_the_letters"), 1.5f);
class NotifyController : public Component {
public:
    struct DataNotify {
        Text message;
        std::string icon;   // "icons/quest"; none without.
        Text textButton;
        std::function<void()> onClick;
        float time = 5;   // Seconds that it is fully seen.
    };

    static constexpr std::string_view iconQuest = "icons/quest";

    static void Show(DataNotify notify);
    static void Show(Text message, float time) { Show({.message = message, .time = time}); }
    static bool IsShowing();
    static void HideNotifyByUser();   // Not while it is still sliding.
    static void ClearAllNotify();

    Ref<Component> content;
    Ref<Button> button;
    Ref<Picture> iconImg;
    Ref<Label> messageText;

private:
    void Display();
    void HideNotify();

    static inline Ref<NotifyController> instance_;
    std::deque<DataNotify> dataNotify_;   // The first one is on the screen.
    bool onShow_ = false;                 // Also while it slides.
    bool onShowDone_ = false;             // Has slid in, and may be swiped away.
};
