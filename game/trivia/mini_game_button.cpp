/*
 * Opens the trivia dialog on a click, and once a second brings the button's visibility and
 * countdown in line with the event.
 */
#include "game/trivia/mini_game_button.h"

#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "game/locale/time_text.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/trivia/mini_game_event.h"

SCENE_CLASS(MiniGameButton, Behaviour)

void MiniGameButton::OnCreate() {
    Behaviour::OnCreate();
    auto& button = static_cast<Button&>(Owner());
    Listen(button.click, [] {
        DialogController::instance->ShowDialog(DialogType::MiniGame, DialogShow::REPLACE_CURRENT);
    });
    CallEvery("Update", 0, 1, [this] { Update(); });
}

void MiniGameButton::Update() {
    auto& button = static_cast<Button&>(Owner());
    // This call also ends an event whose time is over, so it comes before the time is read;
    // without a running event that time is 0.
    button.SetActive(MiniGameEvent::HasEventMiniGame());
    const int left = static_cast<int>(MiniGameEvent::GetRemainTimeOfMinigameEvent());
    button.SetText(TimeText::FormatTimeEventButton(left));
}
