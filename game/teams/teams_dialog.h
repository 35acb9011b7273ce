#pragma once

#include "engine/core/texts.h"
#include "game/shell/dialog.h"

class Label;
class Plate;
class TeamTab;
class Toggle;

// The player's window on teams. Without one they join or found it; in one they chat, see who
// belongs to it, and how others do.
class TeamsDialog : public Dialog {
public:
    static inline Ref<TeamsDialog> instance;
    static inline Signal<> onClose;
    enum Tab { Join, Create, Chat, MyTeam, World, kTabs };

    Ref<Component> objNonTeamHeader;
    Ref<Component> objHasTeamHeader;
    std::vector<Ref<Toggle>> buttons;   // In the tabs' order, like these.
    std::vector<Ref<TeamTab>> tabs;
    Ref<Plate> asking;   // How many wait for the leader's answer.
    Ref<Component> LoadingOverlay;
    Ref<Component> noInternetObject;

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void Show(bool hasAnim) override;
    void Close() override;

    void Open(Tab tab);   // The nearest one of those that the player has.
    void Follow();        // The player has joined a team or asked one, whatever is seen.
    void HideLoading();

private:
    void CheckInternetConnection();
    void ShowAsking();
    void FitPanel();
    void AskForProfile();

    Tab tab_ = Join;
    float keyboard_ = 0;   // Its height in pixels, while it is open.
    bool isOnline_ = true;
    bool isStarted_ = false;
};

// Explains them.
class TeamGuide : public Component {
public:
    Ref<Label> whom;

    static Text WhomOneMeets();   // In the world that the game is connected with.

    void OnStart() override;
    void Leave() { Destroy(); }
};
