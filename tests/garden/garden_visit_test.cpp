/*
 * Plays visits to the garden through its dialogs and checks what the player has at the end. State
 * such as claims, cocoons and harvest times is set first, then a dialog is opened and its buttons
 * are pressed. Counts that the controllers keep are mostly read right after a press, while what a
 * dialog shows is read after the stage has stepped on. Several tests call a handler twice or close
 * a dialog at once, since one tap must not count as two or lose anything.
 */
#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "engine/draw/canvas.h"
#include "engine/ui/button.h"
#include "engine/ui/text_field.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_control.h"
#include "game/garden/butterfly_figure.h"
#include "game/garden/butterfly_garden_collection_dialog.h"
#include "game/garden/butterfly_harvest_controller.h"
#include "game/garden/butterfly_move.h"
#include "game/garden/gardens_menu.h"
#include "game/garden/guide_butterfly_garden_dialog.h"
#include "game/garden/hatch_dialog.h"
#include "game/garden/merge_dialog.h"
#include "game/garden/personalize_dialog.h"
#include "game/play/items/icon_event.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/const.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_garden.h"
#include "tests/test_stage.h"

namespace {

using Garden = ButterfliesGardenController;

// Home on a Friday, with a garden that has been opened before.
struct VisitStage : TestStage {
    // HarvestsAllGardensAtOnce writes 08:00 of this same day as the last harvest, two hours before
    // this start. Whoever moves the one must move the other.
    VisitStage() : TestStage(DateTime::Of(2026, 12, 25, 10)) {
        ConfigController::SetLevelMaxReached(40);
        // Off before the garden is opened. ReadsTheGuideBesideTheGame deletes this value again to
        // bring the guide back.
        Prefs::FirstOpenGarden = false;
        Prefs::FirstShowButterCollection = false;
        Garden::BeginWeek();
        Prefs::IsShowIntroButterflyGarden = true;
        Scenes::Load(Const::INDEX_SCENE_HOME);
        Frames(2);
    }
    // Returns after a second, when the hatch or merge dialog on top of the garden can already be
    // tested. The garden must be the current dialog by then, as the result is dereferenced
    // unchecked.
    ButterflyGardenCollectionDialog& OpenGarden() {
        DialogController::instance->ShowDialog(DialogType::ButterflyGardenDialog,
                                               DialogShow::REPLACE_CURRENT);
        Step(1);
        return *DialogController::instance->Current<ButterflyGardenCollectionDialog>();
    }
};

}   // namespace

TEST(GardenVisit, OffersWhatWaitsOneAfterTheOther) {
    VisitStage stage;
    Garden::UpdateCocoonCollect(7 * Garden::kCocoonsOfButterfly);
    // Four alike merge into two and those into one: 4, 2, 1. That is two steps up, hence the 2
    // expected of GetLargest below.
    for (int i = 0; i < 4; ++i)
        Garden::AddListClaim(2);
    auto& garden = stage.OpenGarden();
    EXPECT_TRUE(garden.hatchDialog->ActiveSelf());
    garden.hatchDialog->btnHatch->Press();
    // Calls the handler directly, so it arrives even where the button would no longer take a
    // press. The count below is read after both calls.
    garden.hatchDialog->HatchClick();   // A second finger.
    EXPECT_EQ(Garden::GetNumWaiting(), 2);
    stage.Step(3);
    EXPECT_TRUE(garden.hatchDialog->ActiveSelf());
    garden.hatchDialog->hatchAllBtn->Press();
    EXPECT_EQ(Garden::GetNumWaiting(), 0);
    stage.Step(3);

    EXPECT_TRUE(garden.mergeDialog->ActiveSelf());
    garden.mergeDialog->mergeAllButton->Press();
    EXPECT_EQ(Garden::GetNumButterMerge(), 0);
    EXPECT_EQ(Garden::GetLargest(2), 2);
    stage.Step(4);
    EXPECT_FALSE(garden.mergeDialog->ActiveSelf());
    EXPECT_EQ(garden.GetInChildren<ButterflyMove>().size(),
              Garden::GetListButterShowInGarden().size());
}

TEST(GardenVisit, ShowsTheSecondPairAsTheFirst) {
    VisitStage stage;
    // Four, so that one merge uses up two and leaves a second pair to be offered.
    for (int i = 0; i < 4; ++i)
        Garden::AddListClaim(2);
    MergeDialog& merge = *stage.OpenGarden().mergeDialog;
    // The tuple holds copies, so the first look keeps its values while the same figures are moved
    // and scaled by the merge.
    const auto look = [&merge] {
        const ButterflyFigure& merged = *merge.merged;
        return std::tuple(merge.pair[0]->position, merge.pair[1]->position, merged.scale,
                          merged.beats, merged.folds);
    };
    ASSERT_TRUE(merge.ActiveSelf());
    const auto first = look();
    merge.mergeButton->Press();
    stage.Step(4);
    ASSERT_TRUE(merge.ActiveSelf());
    EXPECT_EQ(look(), first);
}

TEST(GardenVisit, CanEndAtAnyTime) {
    const NoPrompts quiet;
    VisitStage stage;
    Garden::UpdateCocoonCollect(3 * Garden::kCocoonsOfButterfly);
    auto& garden = stage.OpenGarden();
    garden.hatchDialog->btnHatch->Press();
    // Pressed with no step after the hatch, so nothing of it has had time to play. Of three
    // butterflies two must still wait, and the next visit offers them.
    garden.closeButton->Press();
    stage.Step(1);
    EXPECT_FALSE(DialogController::instance->IsDialogShowing());
    EXPECT_EQ(Garden::GetNumWaiting(), 2);
    EXPECT_TRUE(stage.OpenGarden().hatchDialog->ActiveSelf());
}

// The first garden's guide comes half a second after it, and shows a dozen more pictures.
TEST(GardenVisit, ReadsTheGuideBesideTheGame) {
    VisitStage stage;
    // Has to follow the stage's constructor, which writes false here.
    Prefs::FirstOpenGarden.Delete();
    Canvas canvas;
    DialogController::instance->ShowDialog(DialogType::ButterflyGardenDialog,
                                           DialogShow::REPLACE_CURRENT);
    for (int i = 0; i < 80; ++i) {
        stage.Frames(1);
        auto& garden = *DialogController::instance->Current<ButterflyGardenCollectionDialog>();
        Component& guide = *garden.guideButterflyGardenDialog;
        // An active guide that is still fully transparent may be unready. From the first frame
        // with some alpha its pictures must be there, and this is asked before the frame is drawn.
        const bool isSeen = guide.ActiveSelf() && guide.alpha > 0;
        EXPECT_TRUE(!isSeen || Canvas::IsReady(guide));
        canvas.DrawTree(stage.TheWorld().Root());
    }
}

TEST(GardenVisit, LeavesEachButterflyAPlaceAwayFromTheButtons) {
    // Height over width is about 1.78, 2.17 and 1.33 for these three.
    for (const Vec2 screen : {Vec2{640, 1138}, Vec2{640, 1387}, Vec2{852, 1136}}) {
        for (int garden = 0; garden < 7; ++garden) {
            SCOPED_TRACE(Join(garden, " on ", screen.y));
            TestStage stage;
            auto& room = stage.Add();
            room.size = screen;
            auto& butterflies = room.Spawn<ButterflyControl>("butterfly_control");
            butterflies.Init(garden);
            EXPECT_GE(butterflies.Points().size(), 24);
            for (const Vec2 point : butterflies.Points()) {
                // Points are measured from the middle of the screen. At a height of 1138 these two
                // checks leave y between -229 and 399, and the next keeps 95 units around (0,
                // -184) free.
                EXPECT_GT(point.y + screen.y / 2, 340);
                EXPECT_LT(point.y, screen.y / 2 - 170);
                EXPECT_GT(Distance(point, {0, 385 - screen.y / 2}), 95);
            }
        }
    }
}

TEST(GardenVisit, NamesLargeButterflies) {
    struct Case {
        const char* typed;
        const char* name;
        bool closes;
    };
    TestStage stage;
    auto& dialog = stage.Open<PersonalizeDialog>("personalize_dialog");
    // The order matters, as the rows share one dialog and one butterfly. "Jo" is refused and
    // leaves the dialog open, so the name is still "Ann" from the row before. Blanks are accepted
    // and give "Tide Dancer".
    for (const Case& c : {Case{"  Ann ", "Ann", true}, Case{" Jo ", "Ann", false},
                          Case{"  ", "Tide Dancer", true}}) {
        SCOPED_TRACE(c.typed);
        dialog.ShowDialog(2, 0);
        dialog.inputField->SetText(c.typed);
        dialog.Confirm();
        stage.Step(0.5f);
        EXPECT_EQ(Garden::GetName(2, 0), c.name);
        EXPECT_EQ(dialog.ActiveSelf(), !c.closes);
    }
}

TEST(GardensMenu, HarvestsAllGardensAtOnce) {
    VisitStage stage;
    for (int garden : {0, 3, 5})
        Garden::AddListClaim(0, garden);
    for (int garden = 0; garden < 7; ++garden)
        Prefs::LastButterflyCollect[garden] = "2026-12-25 08:00:00";
    // Comes after the claims and times above, so that it finds them.
    ButterflyHarvestController::CheckHarvest();
    auto& menu = stage.Open<GardensMenu>("gardens_menu");
    stage.Step(0.5f);
    const int score = CUtils::GetScoreUser();
    // An offline press must add no score and must also leave the harvest in place for the next
    // press.
    Http::offline = true;
    menu.selectAllButton->Press();
    EXPECT_EQ(CUtils::GetScoreUser(), score);
    Http::offline = false;
    menu.selectAllButton->Press();
    menu.OnHarvestAllClick();   // A second finger.
    // The three gardens with a butterfly bring 15 together; a second harvest by the second finger
    // would show up as more.
    EXPECT_EQ(CUtils::GetScoreUser(), score + 15);
    stage.Step(3);
    EXPECT_EQ(menu.harvestLabel->block->label->ShownText(), "15");
    EXPECT_FALSE(menu.selectAllButton->ActiveSelf());
}
