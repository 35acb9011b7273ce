/*
 * Presses the button of a paying notice twice and compares the coin balance with the one before,
 * so that a double press can't pay double. The reminder offer is shown through the dialog
 * controller in a loaded home scene, the version notice is opened alone on a bare stage.
 */
#include <gtest/gtest.h>

#include "engine/ui/button.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/home/new_version_update.h"
#include "game/shell/settings/allow_notification_dialog.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_progress.h"
#include "platform/services.h"
#include "tests/test_game.h"
#include "tests/test_stage.h"

TEST(AllowNotification, PaysOnceForRemindersThatMayCome) {
    TestDevice device;
    TestGame game(device.Data());
    Scenes::Load(Const::INDEX_SCENE_HOME);
    game.Step(1);
    const int before = CurrencyController::GetBalance();
    struct Case {
        bool allowed;
        int coins;   // So far.
    };
    // The passes share one game, so coins add up: 0 after the refusal, 25 after the first consent,
    // and still 25 after the third pass, although the switch was turned off again in between. A
    // refused offer stays open and is replaced by the next pass.
    for (const Case& c : {Case{false, 0}, Case{true, 25}, Case{true, 25}}) {
        SCOPED_TRACE(c.coins);
        platform::LocalNotifications().allowed = c.allowed;
        Prefs::IsAllowNotification = false;   // The player's own switch.
        DialogController::instance->ShowDialog(DialogType::AllowNotification,
                                               DialogShow::REPLACE_CURRENT);
        game.Step(0.6f);
        auto* offer = DialogController::instance->Current<AllowNotificationDialog>();
        ASSERT_TRUE(offer);
        offer->buttonOpenSetting->Press();
        offer->buttonOpenSetting->Press();
        game.Step(4);
        EXPECT_EQ(Prefs::IsAllowNotification, c.allowed);
        EXPECT_EQ(CurrencyController::GetBalance() - before, c.coins);
        EXPECT_EQ(DialogController::instance->IsDialogShowing(), !c.allowed);
    }
}

TEST(NewVersionUpdate, MakesFiveCoinsOfOne) {
    // 120 must become 600, where a second conversion would make it 3000. With 0 coins there is
    // nothing to multiply, but the flag must be set all the same.
    for (int balance : {120, 0}) {
        SCOPED_TRACE(balance);
        TestStage stage;
        CurrencyController::SetBalance(balance);
        auto& notice = stage.Open<NewVersionUpdate>("new_version_update");
        stage.Step(0.6f);
        notice.Agree();
        notice.Agree();
        EXPECT_EQ(CurrencyController::GetBalance(), balance * 5);
        EXPECT_TRUE(Prefs::IsConvertNewVersion);
    }
}
