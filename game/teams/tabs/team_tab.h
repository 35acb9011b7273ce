#pragma once

#include "engine/core/component.h"

class Button;
class Label;
class RecycleList;
class TeamFacts;
class TeamForm;
class TeamItemInTeamDL;
class TeamsDialog;
class TextField;

// One page of the teams' dialog.
class TeamTab : public Component {
public:
    bool hasMainButton = false;   // Below the panel, which is shorter then.

    virtual void Enter() = 0;            // Shown: reads everything anew.
    virtual void Return() { Enter(); }   // From a dialog that may have changed something.

protected:
    void EnterAgain();   // What it needs couldn't be read.
    TeamsDialog& Host() const;
};
