/*
 * Checks how a picture's address becomes a file name in the cache, and that loading answers with a
 * texture or with null.
 */
#include "game/spare/cutils_picture.h"

#include <gtest/gtest.h>

#include "engine/draw/texture.h"
#include "engine/net/http.h"
#include "engine/store/files.h"
#include "tests/test_stage.h"

TEST(Pictures, AreDeliveredWhenTheyDecode) {
    TestStage stage;
    // Offline, only the cached file can supply a picture. That is why the second case finds one
    // although it asks not to use the cache.
    Http::offline = true;
    std::string url = "https://example.org/a/photo.png?size=2";
    auto file = CUtils::GetLocalPath(url);
    EXPECT_EQ(file.filename(), "photo.png");
    EXPECT_TRUE(CUtils::GetLocalPath("https://example.org").empty());
    EXPECT_TRUE(CUtils::GetLocalPath("https://example.org/a/..").empty());

    struct Case {
        std::string cached;
        bool useCached, found;
    };
    for (const Case& c :
         {Case{Image(4, 2).ToPng(), true, true}, Case{Image(4, 2).ToPng(), false, true},
          Case{"not a picture", true, false}, Case{"", true, false}}) {
        Files::Write(file, c.cached);
        // The optional tells an answer of null, for a damaged file, from no answer.
        std::optional<std::shared_ptr<Texture>> answer;
        CUtils::LoadPicture(
            url, [&answer](auto texture) { answer = texture; }, c.useCached);
        stage.Frames(5);
        ASSERT_TRUE(answer.has_value());
        EXPECT_EQ(*answer != nullptr, c.found);
    }
}
