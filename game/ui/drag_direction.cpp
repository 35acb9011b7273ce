/*
 * Sorts a swipe by its longer axis and hides the notification banner after an upward one; y grows
 * upwards.
 */
#include "game/ui/drag_direction.h"

#include "engine/core/scene_class.h"
#include "game/ui/notify_controller.h"

SCENE_CLASS(DragDirection, Component)

DragDirection::DraggedDirection DragDirection::Of(Vec2 drag) {
    if (std::abs(drag.x) > std::abs(drag.y)) {
        return drag.x > 0 ? DraggedDirection::Right : DraggedDirection::Left;
    }
    // Equal lengths count as vertical, and no movement as Down.
    return drag.y > 0 ? DraggedDirection::Up : DraggedDirection::Down;
}

void DragDirection::OnDragEnd(const Pointer& pointer) {
    if (Of(pointer.position - pointer.start) == DraggedDirection::Up) {
        NotifyController::HideNotifyByUser();
    }
}
