/*
 * Raises the butterfly counter to the UI2 layer while the dialog exists and puts it back
 * afterwards, provided there is a counter.
 */
#include "game/daily/daily_collect_dialog.h"

#include "engine/core/scene_class.h"
#include "game/daily/daily_ui_process.h"

SCENE_CLASS(DailyCollectDialog, Dialog)

void DailyCollectDialog::OnStart() {
    Dialog::OnStart();
    if (auto& counter = DailyUIProcess::instance) counter->Raise(Layer::UI2, 0);
}

void DailyCollectDialog::OnDestroy() {
    Dialog::OnDestroy();
    if (auto& counter = DailyUIProcess::instance) counter->PutBack();
}
