#pragma once

#include <vector>

#include "game/shell/dialog.h"

class AvatarItem;
class ScrollView;
class TextField;

// The player chooses a name and a portrait, which everybody sees.
class ProfileSettingDialog : public Dialog {
public:
    Ref<TextField> textName;
    Ref<ScrollView> selectAvatar;
    Ref<Component> avatarParentScrollView;

    void OnStart() override;

    void ButtonOkClick();

private:
    void AddAvatar(int id, bool isNew);
    void SetSelected(int id);
    void Changed(bool isStored);

    std::vector<Ref<AvatarItem>> avatars_;
    int selected_ = 0;
    bool isSending_ = false;
};
