/*
 * Fills one column with the numbers of a saved game and shows whether it is the chosen one. A
 * click plays a sound and raises clicked; the owner then decides and calls SetOn.
 */
#include "game/online/saves/save_column.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/locale/data_multi_language.h"
#include "game/online/saves/user_saved_game.h"
#include "game/ui/sound.h"

SCENE_CLASS(SaveColumn, Component, whenOff, whenOn, off, on, title, values, SetTitle)

void SaveColumn::SetTitle(Text text) {
    title->SetText(std::move(text));
}

void SaveColumn::Show(const UserSavedGame& save) {
    // Levels are counted from 0, so a stored 0 is shown as 1.
    const auto level = [](int reached) {
        return Join(DataMultiLanguage::Get("create_team_level"), ' ', reached + 1);
    };
    // The order must match that of the labels in values, as they are paired by index.
    const std::string texts[] = {
        level(save.level_max), Join(save.score),   Join(save.gold),
        Join(save.hint),       Join(save.pick_up), Join(save.bee),
        Join(save.spin),       Join(save.rocket),  level(save.level_max_vip)};
    for (size_t i = 0; i < values.size() && i < std::size(texts); ++i)
        values[i]->SetText(texts[i]);
}

void SaveColumn::SetOn(bool isOn) {
    whenOff->SetActive(!isOn);
    off->SetActive(!isOn);
    whenOn->SetActive(isOn);
    on->SetActive(isOn);
}

void SaveColumn::OnClick(const Pointer&) {
    Sound::PlayButton();
    clicked();
}
