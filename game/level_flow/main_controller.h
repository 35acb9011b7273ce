#pragma once

#include <string>

#include "game/level_flow/play_controller.h"
#include "game/state/level_numbers.h"

class LevelItems;
class WinDialog;
class WordRegion;

// One main level, from its load to the panel that ends it. Each level is a new scene.
class MainController : public PlayController {
public:
    static inline Ref<MainController> instance;

    Ref<WordRegion> board;
    Ref<LevelItems> items;
    Ref<WinDialog> dialogWinV2;

    int currentPlayingLevel = 1;   // As the player reads it.
    Position position;             // Being played. The stored one moves on at the end.
    bool isLastLevel = false;      // It is the newest one.

    void OnCreate() override;
    void OnStart() override;
    bool WinVideoRewarded() override;
    std::vector<Grant> VideoPays(VideoRewardType) const override;
    bool IsWinPanelOpen() const override;
    void OnBackHome();   // Of the win panel's home button.

    // For core play.
    int LevelNumber() const override { return currentPlayingLevel; }
    Component* BeeButton() override;
    void SetNumBee(bool shown, bool animated) override;
    void AddAcorn(int count) override;
    Component* ShowItemCounter(TypeCell badge) override;
    void AddItem(TypeCell badge) override;

protected:
    Routine BeginLevel() override;
    Routine EndLevel() override;
    void LeaveWinPanel() override;

private:
    Routine AnnounceFirstAd();
    void InitUI();
    void SendMilestone() const;
};
