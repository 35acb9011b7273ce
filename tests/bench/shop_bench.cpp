#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/scenes.h"
#include "engine/program.h"
#include "engine/store/files.h"
#include "engine/ui/scroll_view.h"
#include "game/analytics/user_detect_controller.h"
#include "game/monetization/shop_dialog.h"
#include "game/shell/dialog_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"
#include "tests/bench/bench.h"

namespace {

// With all sales running. What it costs to draw isn't in it.
Benchmark shop{
    "shop", [] {
        const auto data = std::filesystem::temp_directory_path() / "trelvan-shop-bench";
        Files::Delete(data);
        Program program({.data = data,
                         .window = false,
                         .now = DateTime::Of(2026, 11, 27, 10),   // A Black Friday.
                         .seed = 1});
        const auto frame = [&] {
            program.Frame(1.0 / 60);
            program.EndFrame();
        };
        const auto wait = [&](int frames) {
            for (int i = 0; i < frames; ++i)
                frame();
        };
        ConfigController::SetLevelMaxReached(300);
        UserDetectController::payingPredict = UserDetectController::BUY_CONSUME;
        const std::string end = CUtils::ConvertDateTimeToString(Clock::Now().AddHours(5));
        CUtils::SetTimeOffDoubleGoldSale(end);
        CUtils::SetTimeEndRemoveAdsSale(end);
        CUtils::SetTimeEndBigestSale(end);
        CUtils::SetShowIntroBee();
        Scenes::Load(Const::INDEX_SCENE_HOME);
        wait(120);

        for (const DialogType type :
             {DialogType::Shop, DialogType::SaleBigest, DialogType::piggyBankDialog,
              DialogType::VipDialog, DialogType::BlackFridaySaleDialog}) {
            const auto open = [&] {
                DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
                wait(2);
            };
            double longest = 0;
            for (int i = 0; i < 5; ++i) {
                longest = std::max(longest, Benchmark::Milliseconds(open, 1, 1));
                DialogController::instance->CloseCurrentDialog();
                wait(60);
            }
            Benchmark::Print(Join("opening ", EnumName(type)), longest, "ms", 50);
        }

        DialogController::instance->ShowDialog(DialogType::Shop, DialogShow::REPLACE_CURRENT);
        wait(60);
        auto* shown = DialogController::instance->Current<ShopDialog>();
        shown->scrollRect->GlideTo({0, 0}, 2);
        Benchmark::Print("a frame while it scrolls", Benchmark::Milliseconds(frame, 1, 100), "ms",
                         1);
        Files::Delete(data);
    }};

}   // namespace
