/*
 * Shows one portrait and reports its number when clicked. It doesn't mark itself as chosen:
 * whoever holds the items does that through CheckOnBgAvatar, so that the earlier choice can be
 * unmarked too.
 */
#include "game/online/profile/avatar_item.h"

#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/online/leader_board_controller.h"
#include "game/ui/sound.h"

SCENE_CLASS(AvatarItem, Component, backgroundAvt, chosen, imageAVT, newLabel)

void AvatarItem::Init(int id, bool isNew) {
    id_ = id;
    LeaderBoardController::ShowAvatar(*imageAVT, id);
    newLabel->SetActive(isNew);
}

void AvatarItem::CheckOnBgAvatar(bool isOn) {
    backgroundAvt->SetActive(isOn);
    chosen->SetActive(isOn);
}

void AvatarItem::OnClick(const Pointer&) {
    Sound::PlayButton();
    clicked(id_);
}
