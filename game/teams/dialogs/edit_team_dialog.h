#pragma once

#include "game/shell/dialog.h"

class TeamForm;

// The owner changes the team's name, text, badge and entry.
class EditTeamDialog : public Dialog {
public:
    Ref<TeamForm> form;
    Ref<Button> saveButton;

    static void Open(std::function<void()> saved);

    void OnStart() override;
    void Save();

private:
    static inline std::function<void()> saved_;
};
