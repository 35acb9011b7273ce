/*
 * Turns a button's place in the grid into a level of the current world and chapter, and shows
 * whether that level is finished, open or locked. The state is read once, at the start; a touch
 * passes the same place on to the controller.
 */
#include "game/shell/select_level/button_level_new.h"

#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "game/locale/data_multi_language.h"
#include "game/shell/select_level/play_sign.h"
#include "game/shell/select_level/select_level_trelvan_controller.h"
#include "game/state/config_controller.h"
#include "game/state/prefs_progress.h"
#include "game/ui/toast.h"

SCENE_CLASS(ButtonLevelNew, Component, button, play, finished, btn_ShowToastInLevel, OnButtonClick,
            ShowToastInLevelUnLock)

void ButtonLevelNew::OnStart() {
    const int index = ConfigController::GetLevelCurrent(Prefs::currentWorld, Prefs::currentSubWorld,
                                                        SiblingIndex());
    const int unlocked = ConfigController::GetLevelMaxReached();
    button->SetText(Join(DataMultiLanguage::Get("sellectLevel_text_Levels"), " ", index + 1));
    // Both numbers count from 0. With 12 unlocked, index 11 is finished, index 12 is open and
    // reads 13, and index 13 is disabled and covered by the button that explains the lock.
    button->SetEnabled(index <= unlocked);
    finished->SetActive(index < unlocked);
    btn_ShowToastInLevel->SetActive(index > unlocked);
    using State = PlaySign::State;
    play->Show(index < unlocked    ? State::Finished
               : index == unlocked ? State::Unlocked
                                   : State::Locked);
}

void ButtonLevelNew::OnButtonClick() {
    SelectLevelTrelvanController::LevelItemSelect(Prefs::currentWorld, Prefs::currentSubWorld,
                                                  SiblingIndex());
}

void ButtonLevelNew::ShowToastInLevelUnLock() {
    Toast::ShowMessage(Text::Key("sellectLevel_text_levelLock"));
}
