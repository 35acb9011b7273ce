#pragma once

#include <functional>

#include "engine/core/component.h"
#include "engine/core/texts.h"

class Label;

// Asks before something that can't be taken back.
//     Spawn<TeamQuestion>("team_question").Ask(Text::Key("leave_team_message"), [this] { Leave();
//     });
class TeamQuestion : public Component {
public:
    Ref<Component> note;
    Ref<Label> question;

    void Ask(Text text, std::function<void()> yes);
    void Yes();
    void No();

private:
    std::function<void()> yes_;
};
