/*
 * Measures how long the shop and the sale dialogs take to open, and a frame of the shop while it
 * scrolls. The date, the level reached, the predicted kind of buyer and the ends of the sales are
 * set before home is loaded, so that home and the dialogs find the sales running.
 */
#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/scenes.h"
#include "engine/ui/scroll_view.h"
#include "game/analytics/user_detect_controller.h"
#include "game/monetization/shop/shop_dialog.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"
#include "tests/bench/bench.h"
#include "tests/bench/bench_game.h"

namespace {

// With all sales running. What it costs to draw isn't in it.
Benchmark shop{
    "shop", [] {
        // The day after Thanksgiving, as the Black Friday dialog is among those opened.
        BenchGame game(DateTime::Of(2026, 11, 27, 10));
        const auto frame = [&] { game.Frame(); };
        ConfigController::SetLevelMaxReached(300);
        UserDetectController::payingPredict = UserDetectController::BUY_CONSUME;
        // Five hours ahead of the game's present time, so that no sale runs out while it is
        // measured.
        const DateTime end = Clock::Now().AddHours(5);
        CUtils::SetTimeOffDoubleGoldSale(end);
        CUtils::SetTimeEndRemoveAdsSale(end);
        CUtils::SetTimeEndBigestSale(end);
        CUtils::SetShowIntroBee();
        Scenes::Load(Const::INDEX_SCENE_HOME);
        game.Wait(120);

        for (const DialogType type :
             {DialogType::Shop, DialogType::SaleBigest, DialogType::piggyBankDialog,
              DialogType::VipDialog, DialogType::BlackFridaySaleDialog}) {
            const auto open = [&] {
                DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
                // Part of the measured time, so that what a dialog still does just after it was
                // shown is counted too.
                game.Wait(2);
            };
            double longest = 0;
            for (int i = 0; i < 5; ++i) {
                // The slowest of five openings is kept, which includes the first, when the least
                // is ready.
                longest = std::max(longest, Benchmark::Milliseconds(open, 1, 1));
                DialogController::instance->CloseCurrentDialog();
                // Lets the closing pass outside the measured time before the dialog is opened
                // again.
                game.Wait(60);
            }
            Benchmark::Print(Join("opening ", EnumName(type)), longest, "ms", 50);
        }

        DialogController::instance->ShowDialog(DialogType::Shop, DialogShow::REPLACE_CURRENT);
        game.Wait(60);
        auto* shown = DialogController::instance->Current<ShopDialog>();
        // The glide begins right before the measurement, so the frames fall into its movement.
        shown->scrollRect->GlideTo({0, 0}, 2);
        // A hundred rounds of a single frame give the median frame; one slow frame among them
        // doesn't show.
        Benchmark::Print("a frame while it scrolls", Benchmark::Milliseconds(frame, 1, 100), "ms",
                         1);
    }};

}   // namespace
