#pragma once

#include "game/shell/dialog.h"

// Offers a few coins for a video. The shop leads here.
class WatchDialog : public Dialog {
public:
    Ref<Component> offer;
    Ref<Component> dontHasVideoObj;   // In its place when there is no video.
    Ref<Component> textInstalling;

    void OnStart() override;
    void InitTextByLanguage() override;
    bool ShowDontHasVideo() override;
    std::vector<Grant> VideoPays(VideoRewardType kind) const override;
    void CallOffDontHasVideo();
};
