/*
 * Fills the list with a mute row and one row for each track, marks the stored choice, and applies
 * a new one as soon as it is made.
 */
#include "game/vip/vip_music_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/ui/box.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/toggle.h"
#include "game/state/prefs_guides.h"
#include "game/ui/music.h"

SCENE_CLASS(VipMusicDialog, Dialog, scrollRect)

void VipMusicDialog::OnStart() {
    Dialog::OnStart();
    Component& list = *scrollRect->content;
    list.Spawn<Toggle>("item_vip_music").SetText(Text::Key("vipMusicDialog_mute"));
    for (const Music::Track& track : Music::nameMusicVip)
        list.Spawn<Toggle>("item_vip_music").SetText(Text::Key(track.name));
    // The rows need their places before ScrollTo can bring the chosen one into sight.
    list.Get<Column>()->ArrangeNow();

    const int tracks = static_cast<int>(Music::nameMusicVip.size());
    const int stored = Prefs::IndexMusicItemVipSelected;
    // Row 0 is mute, so track 2 stands in row 3. A stored index outside the tracks falls back to
    // row 1.
    const int chosen = Music::IsMuted() ? 0 : 1 + (stored >= 0 && stored < tracks ? stored : 0);
    auto& group = *list.Get<ToggleGroup>();
    group.Choose(chosen);
    scrollRect->ScrollTo(*list.Child(chosen));
    // Connected after the opening choice, which therefore neither stores anything nor switches the
    // music.
    Listen(group.changed, [this](int row) { Choose(row); });
}

void VipMusicDialog::Choose(int row) {
    // Muting leaves the stored track as it was.
    if (row == 0) return Music::SetEnabled(false, true);
    Prefs::IndexMusicItemVipSelected = row - 1;
    Music::SetEnabled(true, true);
}
