/*
 * Runs the background controller against a local content server and checks which picture is seen,
 * which files stay on disk and which colours the board gets. Each test builds a Landscapes, whose
 * constructor resets the server and opens a controller; Play sets the player's position and asks
 * for the background, Step lets time pass for the answer, and Seen and Stored read the outcome.
 * The server and the low-memory flag outlive a test, so the fixture resets the one at both ends,
 * and the test that sets the other clears it again.
 */
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "game/analytics/memory_manager.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_progress.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "tests/test_stage.h"

namespace {

constexpr std::string_view kStandIn = "BG/Default/bg_main";

// Wide as its number: "/bg_12.jpg" is 112 pixels across.
std::string Served(std::string_view path) {
    // The number begins after the four characters of "/bg_". atoi stops at the dot, so the view
    // needs no terminator as long as an extension follows.
    if (!path.starts_with("/bg_")) return "";
    Image picture(100 + std::atoi(path.data() + 4), 90);
    for (size_t i = 0; i < picture.pixels.size(); ++i)
        picture.pixels[i] = static_cast<uint8_t>(i * i >> 3);   // Hard to make small.
    return picture.ToJpeg();
}

// The persistent root of a game whose content server can be switched.
struct Landscapes : TestStage {
    platform::LocalContentServer& server = platform::LocalContent();
    Ref<BackGroundController> controller;

    Landscapes() {
        // The server is set up before Restart, so that the controller never opens against what
        // another test left behind.
        server = {};
        server.folder = Files::PathOf("nothing painted");
        server.make = Served;
        Restart();
    }
    ~Landscapes() { server = {}; }

    void Restart() {
        // In the constructor there is no controller yet and just the frame runs. Later on the old
        // one is gone before the next is opened; files and preferences are left as they are, which
        // is what makes this a restart.
        if (controller) controller->Destroy();
        Frames(1);
        controller = &Open<BackGroundController>("back_ground_controller");
    }
    // The first level before this landscape begins.
    void Play(int id) {
        // Numbers 0 and 1 lie five levels apart and the later ones ten: 1 gives level 5, 2 gives
        // 10 and 12 gives 110.
        Prefs::SetCurrentPosition(Position::At(id < 2 ? id * 5 : (id - 1) * 10));
        controller->FetchBG();
    }
    // The number of the server's picture that is seen; -1 for the one that stands in.
    int Seen() const {
        const Sprite& picture = controller->assetBundleController->mainBgSprRen->GetTexture();
        // No picture at all has a value of its own, so that a blank background never passes for
        // the one that stands in.
        if (!picture) return -2;
        // A sprite's size is half its pixels: 112 pixels give 56, and 56 * 2 - 100 is 12 again.
        return picture->Path().starts_with(kStandIn)
                   ? -1
                   : static_cast<int>(picture->Size().x * 2) - 100;
    }
    // The name goes without its extension; on the disk the file is "background_12.png".
    static bool Stored(int id) { return AssetBundleController::HasFile(Join("background_", id)); }
};

}   // namespace

TEST(Backgrounds, ShowAGoodPictureWhateverTheServerDoes) {
    struct Case {
        const char* what;
        std::function<void(platform::LocalContentServer&)> spoil;
    };
    // Some of these fail as a request, others answer with a body that is no whole picture. In each
    // case the one that stands in must show and no file may be left, or the next Play would find
    // it instead of asking again.
    for (const Case& c : {
             Case{"no network", [](auto& server) { server.offline = true; }},
             {"error", [](auto& server) { server.failure = 500; }},
             {"silence", [](auto& server) { server.delay = 1000; }},
             {"unknown path", [](auto& server) { server.make = nullptr; }},
             {"no picture", [](auto& server) { server.make = [](auto) { return "<html>"; }; }},
             {"broken off",
              [](auto& server) {
                  // What is cut after 4000 bytes still begins like a good JPEG, so a look at its
                  // first bytes would not do to reject it.
                  server.make = [](auto path) { return Served(path).substr(0, 4000); };
              }},
         }) {
        SCOPED_TRACE(c.what);
        Landscapes game;
        // Spoiled after the constructor, which would have reset it.
        c.spoil(game.server);
        game.Play(12);
        // With a delay of 1000 the silent server has not answered by now, yet the Play below has
        // to get its picture within a tenth of a second.
        game.Step(11);
        EXPECT_EQ(game.Seen(), -1);
        EXPECT_FALSE(game.Stored(12));

        game.server.make = Served;
        game.server.offline = false;
        game.server.failure = 0;
        game.server.delay = 0;
        game.Play(12);   // The next level.
        game.Step(0.1f);
        EXPECT_EQ(game.Seen(), 12);
        EXPECT_TRUE(game.Stored(12));
    }
}

TEST(Backgrounds, SpareTheMemoryOfAWeakDevice) {
    Landscapes game;
    game.Play(12);
    game.Step(0.1f);
    // The flag is static and would reach into later tests. The checks below are EXPECTs, which do
    // not leave the test, so the line that clears it is reached even if they fail.
    MemoryManager::onLowMemory = true;
    game.Play(13);
    game.Step(1);
    EXPECT_EQ(game.Seen(), -1);
    EXPECT_FALSE(game.Stored(13));
    game.Play(12);   // What is stored costs nothing.
    game.Step(1);
    EXPECT_EQ(game.Seen(), 12);
    MemoryManager::onLowMemory = false;
}

// An older file goes when a newer picture has come, not when it is merely asked for: in the test
// above, 12 is still stored after the vain Play(13).
TEST(Backgrounds, GoWhenTheNextChapterHasCome) {
    Landscapes game;
    for (int id : {7, 8, 9, 10}) {
        game.Play(id);
        game.Step(0.1f);
    }
    EXPECT_TRUE(game.Stored(10));
    EXPECT_FALSE(game.Stored(9) || game.Stored(8) || game.Stored(7));
}

TEST(Backgrounds, AreThereAgainAfterARestart) {
    Landscapes game;
    game.Play(12);
    game.Step(0.1f);
    // Without a network the picture can come from nowhere but the disk.
    game.server.offline = true;
    game.Restart();
    game.Play(12);
    game.Step(0.1f);
    EXPECT_EQ(game.Seen(), 12);

    for (const char* damage : {"", "rubbish"}) {
        // Written before the restart, so that the new controller has to read the damaged file and
        // cannot go by what the old one held.
        Files::Write("background_12.png", damage);
        game.Restart();
        game.server.offline = true;
        game.Play(12);
        game.Step(0.1f);
        EXPECT_EQ(game.Seen(), -1);
        // The damaged file has to go, or it would keep the good picture away once the server is
        // back.
        EXPECT_FALSE(game.Stored(12));
        game.server.offline = false;
        game.Play(12);
        game.Step(0.1f);
        EXPECT_EQ(game.Seen(), 12);
    }
}

// The limit on a file's size stands in for a full disk.
TEST(Backgrounds, NeedNoRoomOnTheDisk) {
    Landscapes game;
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    rlimit tight = before;
    // Lowering the soft limit alone lets the process raise it again without special rights.
    tight.rlim_cur = 1000;
    // A write beyond the limit raises SIGXFSZ, which ends the process by default. Ignored, it lets
    // the write fail with an error that the game can handle.
    auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &tight);
    game.Play(12);
    game.Step(0.1f);
    // The limit holds for the whole process, so it is lifted before the checks, whose output may
    // go to a file too.
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);
    EXPECT_EQ(game.Seen(), 12);
    EXPECT_FALSE(game.Stored(12));
}

TEST(Backgrounds, FollowThePlayerWhoGoesOnBeforeTheyArrive) {
    Landscapes game;
    // The answer for 12 is due at 2 seconds, that for 13, asked for at 1, at 3. The checks fall at
    // 1.5, 2.2 and 3.2.
    game.server.delay = 2;
    game.Play(12);
    game.Step(1);
    game.Play(13);
    game.Step(0.5f);
    EXPECT_EQ(game.Seen(), -1);
    game.Step(0.7f);
    EXPECT_EQ(game.Seen(), -1);   // The first one has come, too late.
    game.Step(1);
    EXPECT_EQ(game.Seen(), 13);
    game.Play(14);
    game.Play(13);   // And back, while the next is being read.
    game.Step(5);
    EXPECT_EQ(game.Seen(), 13);
}

TEST(Backgrounds, ArriveBeforeTheirChapter) {
    Landscapes game;
    Prefs::unlockedLevel = 1;
    game.Play(12);
    game.Step(2);
    // The neighbour is fetched ahead from an unlockedLevel of 2 on, not at 1.
    EXPECT_FALSE(game.Stored(13));
    Prefs::unlockedLevel = 2;
    game.Play(12);
    game.Step(2);
    EXPECT_TRUE(game.Stored(13));

    // From here on 13 can only be the picture that was fetched ahead.
    game.server.offline = true;
    bool changed = false;
    game.controller->FaderInBG([&] { changed = true; }, true);
    game.Step(3);
    EXPECT_TRUE(changed);
    EXPECT_EQ(game.Seen(), 13);
    game.Play(13);
    // One frame has to do: the picture is already on show, and asking for it again must not bring
    // back the one that stands in.
    game.Frames(1);
    EXPECT_EQ(game.Seen(), 13);
}

// Beyond the server's last picture one comes by chance, and stays.
TEST(Backgrounds, GoOnBeyondTheLastPicture) {
    Landscapes game;
    game.Play(865);
    Prefs::unlockedLevel = 5;
    game.Step(2);
    EXPECT_EQ(game.Seen(), 865);
    // Copied before the change, so that the check below does not depend on what RandomBGNext holds
    // by then.
    const int next = Prefs::RandomBGNext;
    game.controller->FaderInBG([] { Prefs::RandomBGCurr = Prefs::RandomBGNext; }, true);
    game.Step(3);
    // Served would paint an 866 as well, so it is the game that knows where the pictures end.
    game.Play(866);
    game.Step(2);
    EXPECT_EQ(game.Seen(), next);
    // The board's colours follow the picture drawn by chance, not the number 866.
    EXPECT_EQ(BackGroundController::FilledCell(),
              BackGroundController::HexToColor(Themes::Chapter(next).FilledColour()));
}

TEST(Backgrounds, GiveTheBoardItsColours) {
    Landscapes game;
    struct Case {
        int level;   // From 0.
        uint32_t empty;
        uint32_t filled;
    };
    for (const Case& c : {Case{0, 0x000000, 0x2B5492}, Case{7, 0xFFFFFF, 0x5485F3},
                          Case{41, 0xFFFFFF, 0xC95235}, Case{61, 0x000000, 0xF3B22E}}) {
        SCOPED_TRACE(c.level);
        Prefs::SetCurrentPosition(Position::At(c.level));
        // The round before ended offline. The colours answer to the server's state at once, with
        // no Play or Step between.
        game.server.offline = false;
        EXPECT_EQ(BackGroundController::CellEmpty(), Color::Hex(c.empty));
        EXPECT_EQ(BackGroundController::FilledCell(), Color::Hex(c.filled));
        game.server.offline = true;   // The picture that stands in is a light one.
        EXPECT_EQ(BackGroundController::CellEmpty(), Color::Hex(0xFFFFFF));
        EXPECT_EQ(BackGroundController::FilledCell(), Color::Hex(0x5485F3));
    }
    for (const char* text : {"#c95235", "c95235"})
        EXPECT_EQ(BackGroundController::HexToColor(text), Color::Hex(0xC95235));
    // Nothing but six hex digits will do, with or without the hash; all else gives white. "-95235"
    // has the right length, but a number parser would take its sign.
    for (const char* text : {"", "#", "#c9523", "#c952355", "#c9523x", "-95235"})
        EXPECT_EQ(BackGroundController::HexToColor(text), Color::Hex(0xFFFFFF)) << text;
}

TEST(Backgrounds, OfThePacksChangeEveryFiftyLevels) {
    Landscapes game;
    std::string asked;
    // Notes the path and always answers with a good picture, as Served knows no paths of this
    // kind.
    game.server.make = [&](std::string_view path) {
        asked = path;
        return Served("/bg_1.jpg");
    };
    struct Case {
        int newest;   // From 0.
        const char* path;
        Theme theme;
    };
    // The number in the path is newest / 50 + 1: 99 gives 2 and 4500 gives 91.
    for (const Case& c :
         {Case{0, "/dunmarsh/vip/1.jpg", {1, 2}}, Case{99, "/dunmarsh/vip/2.jpg", {1, 3}},
          Case{4500, "/dunmarsh/vip/91.jpg", {2, 7}}}) {
        SCOPED_TRACE(c.newest);
        ConfigController::SetLevelMaxReachedVip(c.newest);
        game.controller->FetchBGVip();
        game.Step(0.1f);
        EXPECT_EQ(asked, c.path);
        EXPECT_EQ(BackGroundController::FilledCellVip(),
                  BackGroundController::HexToColor(c.theme.FilledColour()));
        EXPECT_EQ(BackGroundController::CellEmptyVip() == Color::Hex(0), c.theme.Dark());
    }
}

TEST(Backgrounds, KeepThePlayersOwnPictureWhatever) {
    Landscapes game;
    auto& pictures = *game.controller->assetBundleController;
    for (bool damaged : {false, true}) {
        // Set anew in each round, because a picture that cannot be read clears it.
        Prefs::HasCustomBackground = true;
        if (damaged) Files::Write("BG_Custom.png", "from a later version");
        pictures.ShowHideBGHome(true);
        game.Step(0.1f);
        EXPECT_FALSE(Prefs::HasCustomBackground);
        EXPECT_EQ(pictures.homeSprRen->Path(), "landscapes/home");
        // Where there was no file there is still none, but an unreadable one is kept, unlike a
        // damaged background, which is deleted.
        EXPECT_EQ(AssetBundleController::HasFile("BG_Custom"), damaged);
    }
    // The bytes are a JPEG in spite of the file's name. Its 120 pixels make a sprite 60 wide.
    Files::Write("BG_Custom.png", Served("/bg_20.jpg"));
    Prefs::HasCustomBackground = true;
    pictures.ShowHideBGHome(true);
    game.Step(0.1f);
    EXPECT_EQ(pictures.homeSprRen->GetTexture()->Size().x, 60);
}
