/*
 * Drives the change of the home background from a dropped photo to its display after a restart,
 * and tests the crop frame by itself. Dropping a file goes through the program's own drop handler,
 * and the tests then ask the dialog controller which dialog is current: the cropper after a good
 * photo, still the choice after a bad one. The saved picture and the preferences live in the
 * device's data, so a second game on the same device must find them.
 */
#include <gtest/gtest.h>

#include "engine/core/screen.h"
#include "engine/draw/label.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/settings/change_background_dialog.h"
#include "game/shell/settings/image_cropper_dialog.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_guides.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "tests/test_game.h"

namespace {

// Home of a player who has been there before, with the choice open.
struct Choice : TestGame {
    explicit Choice(const TestDevice& device) : TestGame(device.Data()) {
        Scenes::Load(Const::INDEX_SCENE_HOME);
        Step(0.5f);
        DialogController::instance->ShowDialog(DialogType::ChangeBackgroundDialog,
                                               DialogShow::STACK);
        Step(0.5f);
    }
    ChangeBackgroundDialog* Dialog() {
        return DialogController::instance->Current<ChangeBackgroundDialog>();
    }
    ImageCropperDialog* Cropper() {
        return DialogController::instance->Current<ImageCropperDialog>();
    }
    // Half a second passes before this returns, so the caller can look at once for the cropper or
    // a toast.
    void Drop(const std::filesystem::path& file) {
        Program::onDrop(file);
        Step(0.5f);
    }
};

// Gives "" when the label is absent or inactive, so a toast that never came fails a comparison
// instead of crashing.
std::string Toasted() {
    Component* label = Scenes::Persistent().Find("strip/label");
    return label && label->Active() ? label->Get<Label>()->ShownText() : "";
}

}   // namespace

TEST(ChangeBackground, ShowsThePhotoInHomesFirstFrameFromThenOn) {
    TestDevice device;
    {
        Choice choice(device);
        ConfigController::SetLevelMaxReached(40);
        CUtils::SetIDLanguage(0);   // The next start asks nothing.
        const auto photo = Files::PathOf("photo.jpg");
        Image(2000, 3000).Save(photo);
        choice.Drop(photo);
        ASSERT_TRUE(choice.Cropper());
        choice.Cropper()->OnCrop();
        choice.Step(0.5f);
        ASSERT_TRUE(choice.Dialog());
        choice.Dialog()->SaveCustomBackground();
        choice.Step(0.5f);
        EXPECT_FALSE(choice.Dialog());
        EXPECT_TRUE(Prefs::HasCustomBackground);
        const auto stored = Image::Load(AssetBundleController::CustomFile());
        ASSERT_TRUE(stored);
        // 1278 / 2272 is 0.5625, or 9:16, so the two numbers can only change together.
        EXPECT_EQ(stored->width, 1278);   // The screen's shape, no larger than a landscape.
        EXPECT_EQ(stored->height, 2272);
        device.Kill();
    }
    TestGame game(device.Data());
    auto& home = *BackGroundController::instance->assetBundleController->homeSprRen;
    // Waits at most ten seconds and stops at the first frame that shows the picture, so that
    // `centred` is judged in that very frame.
    for (int i = 0; i < 600 && !home.Active(); ++i)
        game.Step(1.0f / 60);
    ASSERT_TRUE(home.Active());
    EXPECT_TRUE(home.centred);
}

TEST(ChangeBackground, RefusesWhatIsNoPhoto) {
    TestDevice device;
    Choice choice(device);
    Files::Write("text.png", "no picture");
    // The first 100 bytes of a real PNG: it begins as a picture but ends too early.
    Files::Write("half.png", Image(300, 300).ToPng().substr(0, 100));
    for (const char* name : {"text.png", "half.png", "missing.png", "."}) {
        SCOPED_TRACE(name);
        choice.Drop(Files::PathOf(name));
        EXPECT_TRUE(choice.Dialog());
        EXPECT_EQ(Toasted(), "Error loading image.");
        // A toast still up from the last file would satisfy the next check by itself.
        choice.Step(3);
    }
    choice.Dialog()->SaveCustomBackground();
    EXPECT_FALSE(Prefs::HasCustomBackground);
    EXPECT_FALSE(Files::Exists("BG_Custom.png"));
}

TEST(CropFrame, KeepsItsShapeInsideThePhoto) {
    struct Case {
        Vec2 from, to;   // Where the finger goes.
        Rect part;
    };
    // A screen of 640 x 1136 before a photo of 640 x 568: half as wide as that.
    for (const Case& c : {Case{{0, 0}, {-400, 50}, {0, 0, 0.5f, 1}},
                          Case{{160, 284}, {0, 0}, {0.25f, 0.5f, 0.25f, 0.5f}},
                          Case{{160, 284}, {600, 600}, {0.25f, 0, 0.5f, 1}}}) {
        SCOPED_TRACE(c.to.x);
        TestDevice device;
        TestGame game(device.Data());
        Screen::Set({640, 1136});
        auto& frame = Scenes::Persistent().Add<CropFrame>();
        frame.size = {640, 568};
        frame.Arrange();
        frame.OnPress({.position = c.from});
        frame.OnDrag({.position = c.to});
        const Rect part = frame.Part();
        EXPECT_NEAR(part.x, c.part.x, 0.01f);
        EXPECT_NEAR(part.y, c.part.y, 0.01f);
        EXPECT_NEAR(part.width, c.part.width, 0.01f);
        EXPECT_NEAR(part.height, c.part.height, 0.01f);
    }
}
