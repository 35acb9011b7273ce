#include "game/shell/donot_destroy_on_load.h"

#include "engine/core/layout.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "game/ui/haptic_feedback.h"

SCENE_CLASS(DonotDestroyOnLoad, Component)

namespace {

// Whatever scene comes first, the services are there.
[[maybe_unused]] const int kCreating = Scenes::onUnloading.Connect(DonotDestroyOnLoad::Create);

}   // namespace

void DonotDestroyOnLoad::Create() {
    if (!instance) Scenes::Persistent().Add<DonotDestroyOnLoad>("services");
}

void DonotDestroyOnLoad::OnCreate() {
    Service::OnCreate();
    fill = Fill::Both;
    for (const auto& [value, layout] : Layouts::With("service"))
        Spawn<Component>(layout);
    Add<iOSHapticFeedback>("iOS Haptic Feedback");   // No layout can begin with its name.
}
