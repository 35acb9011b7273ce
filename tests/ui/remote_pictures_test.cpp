/*
 * Checks pictures and sale settings fetched from a content server, here a folder that the tests
 * fill. A fixture points the server at that folder and opens the screen whose controller holds the
 * pictures; each test then serves files, fetches, lets half a second pass for the answers and
 * looks at what was kept. Versions are remembered in Prefs, and the checks turn on when such a
 * version may count.
 */
#include "game/ui/backgrounds/remote_pictures.h"

#include <gtest/gtest.h>

#include "game/monetization/sales/banner_sale.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_reports.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "tests/test_stage.h"

namespace {

// A content server that has only what a test puts there.
struct Announcements : TestStage {
    Announcements() {
        server.offline = false;
        server.folder = Files::PathOf("server");
        Open("back_ground_controller");
        ConfigController::SetLevelMaxReached(15);
        for (std::string_view name : kSale)
            Serve(Join("/iap_sale/word_game/trelvan/", name, ".png"), Image(4, 4).ToPng());
    }
    // The server outlives the fixture, so it gets its former folder back; the member was filled
    // before the constructor's body changed it.
    ~Announcements() { server.folder = before; }

    void Serve(const std::string& path, std::string_view bytes) {
        // Drops the leading slash, since joining an absolute path would replace the folder instead
        // of adding to it.
        const auto file = server.folder / path.substr(1);
        std::filesystem::create_directories(file.parent_path());
        Files::Write(file, bytes);
    }
    void Sale(std::string_view config) {
        Serve("/iap_sale/word_game/trelvan/config.json", config);
        BannerSale::FetchBannerSale();
        Step(0.5f);
    }

    static constexpr std::string_view kSale[] = {"special_sale_in_shop_x2",
                                                 "special_sale_in_dialog_x2", "icon_special_sale"};
    platform::LocalContentServer& server = platform::LocalContent();
    const std::filesystem::path before = server.folder;
};

// Needs the controller's instance, so an Announcements has to be set up first.
AssetBundleController& Pictures() {
    return *BackGroundController::instance->assetBundleController;
}

}   // namespace

TEST(RemotePictures, ANewSaleReplacesTheOldOneOnce) {
    Announcements game;
    CUtils::SetTimeEndSpecialSale(DateTime::Of(2026, 12, 30));
    game.Sale(R"({"id":7,"eventName":"Seven","color":"#3E6FA8","option":"many"})");
    EXPECT_TRUE(BannerSale::picturesReady);
    EXPECT_TRUE(BannerSale::GetIconSpecialSale());
    EXPECT_EQ(BannerSale::config->option, 0);   // No number.
    // A sale with a new id clears the end time kept for the one before.
    EXPECT_EQ(CUtils::GetTimeEndSpecialSale(), DateTime{});

    // The same sale leaves its own time alone; what can't be read leaves the last good one.
    CUtils::SetTimeEndSpecialSale(DateTime::Of(2026, 12, 30));
    // The first text has the known id and is taken over, but "blue" is no colour it can read and
    // leaves an empty one. The second can't be read at all, so the name and the empty colour stay
    // as they were.
    for (std::string_view text : {R"({"id":7,"eventName":"Seven","color":"blue"})", "damaged"}) {
        game.Sale(text);
        EXPECT_EQ(BannerSale::config->eventName, "Seven");
        EXPECT_EQ(BannerSale::config->color, "");
        EXPECT_TRUE(BannerSale::picturesReady);
        EXPECT_NE(CUtils::GetTimeEndSpecialSale(), DateTime{});
    }

    game.Serve("/iap_sale/word_game/trelvan/icon_special_sale.png", "damaged");
    game.Sale(R"({"id":8,"eventName":"Eight"})");
    EXPECT_FALSE(BannerSale::picturesReady);
    game.Serve("/iap_sale/word_game/trelvan/icon_special_sale.png", Image(4, 4).ToPng());
    // The id is already known, yet the pictures are tried again because they were not complete.
    game.Sale(R"({"id":8,"eventName":"Eight"})");
    EXPECT_TRUE(BannerSale::picturesReady);
    // Static state, cleared so that the next test doesn't start with this sale.
    BannerSale::config.reset();
    BannerSale::picturesReady = false;
}

TEST(RemotePictures, AVersionCountsWhileItsPictureIsThere) {
    Announcements game;
    game.Serve("/trelvan/loading/bg_loading.jpg", Image(8, 8).ToJpeg());
    // Each name tells how the picture is missing when its round starts. The second and third
    // rounds begin with version 1 already stored, and still have to show the built-in picture and
    // fetch again.
    for (const char* lost : {"never there", "removed", "damaged"}) {
        SCOPED_TRACE(lost);
        EXPECT_EQ(Pictures().GetBgLoading()->Path(), "landscapes/home");
        Pictures().FetchBgLoading();
        game.Step(0.5f);
        EXPECT_EQ(Pictures().GetBgLoading()->Size().x, 4);
        EXPECT_EQ(Prefs::LoadingRefeshId, 1);
        AssetBundleController::DeleteFile("bg_loading");
        // Prepares the third round: a file is there, but it is no picture.
        if (std::string_view(lost) == "removed") Files::Write("bg_loading.png", "damaged");
    }
}

TEST(RemotePictures, ASetOfPortraitsIsCompletedPieceByPiece) {
    Announcements game;
    const auto path = [](int id) {
        return Join("/trelvan/tournament/tournament_portrait_", id, ".png");
    };
    for (int id : {0, 1, 2, 4})
        game.Serve(path(id), Image(4, 4).ToPng());
    Pictures().FetchTournamentPortrait();
    game.Step(0.5f);
    // The version is stored when the five are complete; storing it now would keep portrait 3 from
    // being fetched later.
    EXPECT_EQ(Prefs::TournamentRefreshId, 0);   // One is missing: the next start tries again.
    EXPECT_FALSE(Pictures().GetTournamentPortait(3));

    game.Serve(path(3), Image(4, 4).ToPng());
    Pictures().FetchTournamentPortrait();
    game.Step(0.5f);
    EXPECT_EQ(Prefs::TournamentRefreshId, 1);
    EXPECT_TRUE(Pictures().GetTournamentPortait(3));
    EXPECT_TRUE(Pictures().GetTournamentPortraitCurrent());
}
