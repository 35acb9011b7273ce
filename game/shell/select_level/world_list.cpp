/*
 * Spawns a row for each chapter of its world and scrolls to the current chapter's row, if there is
 * one at that place.
 */
#include "game/shell/select_level/world_list.h"

#include "engine/core/scene_class.h"
#include "engine/ui/box.h"
#include "game/shell/select_level/content_trelvan.h"
#include "game/shell/select_level/world_item.h"
#include "game/state/prefs_progress.h"

SCENE_CLASS(WorldList, ScrollView)

void WorldList::OnStart() {
    const int world = SiblingIndex();
    for (int i = 0; i < ContentTrelvan::ChapterCount(world); ++i)
        content->Spawn<WorldItem>("world_item").Init(world, i);
    // ScrollTo goes by the rows' places, so they are arranged first.
    content->Get<Column>()->ArrangeNow();
    if (Prefs::currentSubWorld < content->ChildCount())
        ScrollTo(*content->Child(Prefs::currentSubWorld));
}
