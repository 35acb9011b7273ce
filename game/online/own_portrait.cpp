/*
 * Shows the player's portrait at the start and after each change of the profile.
 */
#include "game/online/own_portrait.h"

#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/ui/plate.h"
#include "game/online/leader_board_controller.h"
#include "game/online/realtime_db_controller.h"

SCENE_CLASS(OwnPortrait, Behaviour)

void OwnPortrait::OnStart() {
    ShowPortrait();
    Listen(RealtimeDBController::Player().onChangeUserProfile,
           [this](const UserModel&) { ShowPortrait(); });
}

void OwnPortrait::ShowPortrait() {
    // A Plate shows it on its icon. Any other owner has to be a Picture, since the static_cast
    // doesn't check it.
    auto* button = dynamic_cast<Plate*>(&Owner());
    LeaderBoardController::ShowAvatar(button ? *button->icon : static_cast<Picture&>(Owner()),
                                      RealtimeDBController::Player().user.avatar);
}
