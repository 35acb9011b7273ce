/*
 * Checks how text is shaped, measured, wrapped, shrunk and drawn, from single letters up to whole
 * labels. Label tests set fields and text, then ask for ShownText, PreferredWidth or TextArea,
 * which must follow the fields as they stand. Typeface tests look at the glyph, advance and byte
 * offset that Shape returns for each letter. Screen and Texts::source are shared state, so the
 * code that changes them puts them back.
 */
#include "engine/draw/label.h"

#include <gtest/gtest.h>

#include "engine/core/letters.h"
#include "engine/core/screen.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text_block.h"
#include "engine/draw/typeface.h"
#include "tests/test_stage.h"

namespace {

// What is drawn of a label that stands in the middle of the screen, seen from there. Four pixels
// for each canvas unit.
Rect Ink(TestStage& stage) {
    // 640 by 1136 times four, so the edges are found to a quarter of a unit.
    Screen::Set({2560, 4544});
    Canvas canvas;
    canvas.DrawTree(stage.TheWorld().Root());
    Image image = canvas.Capture();
    // The bounds start inside out, so the first bright pixel sets all four; right and bottom lie
    // one past the last.
    int left = image.width, right = 0, top = image.height, bottom = 0;
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            if (image.At(x, y)[0] < 128) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = std::max(bottom, y + 1);
        }
    }
    Screen::Set({640, 1136});
    // Rows count downwards and units upwards, so the lowest row gives the rectangle's y: bottom
    // 2304 becomes 568 - 576 = -8.
    return {left / 4.0f - 320, 568 - bottom / 4.0f, (right - left) / 4.0f, (bottom - top) / 4.0f};
}

TEST(Label, CentresByCapitalsAndSingleLettersByWhatIsDrawn) {
    for (const char* text : {"H", "E", "J", "L"}) {
        SCOPED_TRACE(text);
        TestStage stage;
        Label& label = stage.Add<Label>();
        label.fontSize = 60;
        label.SetText(text);
        Rect ink = Ink(stage);
        EXPECT_NEAR(ink.Middle().x, 0, 0.5);
        EXPECT_NEAR(ink.Middle().y, 0, 0.8);
    }
}

// Players write their names as they like.
TEST(Typeface, FindsLettersInOtherFonts) {
    Typeface& face = Typeface::Named("fonts/Nunito-Black");
    for (const char* text : {"Łukasz ğş", "Юля", "A🦊b", "小明 はな 민수"}) {
        // Starts below the first offset, 0. Byte offsets must grow strictly, so no two letters
        // claim the same byte.
        int last = -1;
        for (const Typeface::Letter& letter : face.Shape(text)) {
            EXPECT_NE(letter.glyph, 0u) << text;
            EXPECT_GT(letter.advance, 0) << text;
            EXPECT_GT(letter.byte, last) << text;
            last = letter.byte;
        }
    }
    // An accent that stands on its letter, and is none to the caret.
    EXPECT_GT(face.Shape("ễ")[0].glyph, 0u);
    // Six letters have seven caret places, one of them after the last.
    EXPECT_EQ(TextBlock({.text = "Nguyễn", .font = "fonts/Nunito-Black"}).carets.size(), 7u);
    const auto thumb = face.Shape("👍🏽!");   // With its colour.
    // The thumb, its colour and the exclamation mark make three; the colour takes no width of its
    // own.
    ASSERT_EQ(thumb.size(), 3u);
    EXPECT_EQ(thumb[1].advance, 0);
    // Never a box: a dot stands for what no font has, from whichever side it is read.
    const uint32_t dot = face.Shape("·")[0].glyph;
    for (const char* text : {"\xEE\x80\x80", "علي"}) {
        for (const Typeface::Letter& letter : face.Shape(text))
            EXPECT_EQ(letter.glyph, dot) << text;
    }
}

// Scripts that run from right to left have no font here: their dots would turn the rest around.
TEST(Typeface, ReadsFromLeftToRightWhateverBeginsTheLine) {
    Typeface& face = Typeface::Named("fonts/Nunito-Black");
    for (const char* text : {"שלום to all", "علي, 12 more", "Юля to all"}) {
        const auto letters = face.Shape(text);
        EXPECT_TRUE(std::ranges::is_sorted(letters, {}, &Typeface::Letter::byte)) << text;
    }
}

TEST(Label, ReadsTags) {
    struct Case {
        const char *text, *shown;
        bool plain = false;
    };
    // Known tags vanish, even unpaired ones, and the sprite leaves the blanks on both sides of it.
    // An unknown tag or a colour that cannot be read stays as text, and plain turns the reading of
    // tags off.
    for (const Case& c : {
             Case{"<color=#fff94d>BAMBOO</color>\nTRAIL", "BAMBOO\nTRAIL"},
             Case{"Go to <sprite index=0> <b>Privacy</b>", "Go to  Privacy"},
             Case{"<size=40><color=yellow>9</color></size>!", "9!"},
             Case{"a < b > c <3 <what>", "a < b > c <3 <what>"},
             Case{"</b></color>open <b>end", "open end"},
             Case{"<color=nonsense>x", "<color=nonsense>x"},
             Case{"<b>me</b>", "<b>me</b>", true},
         }) {
        SCOPED_TRACE(c.text);
        TestStage stage;
        Label& label = stage.Add<Label>();
        label.plain = c.plain;
        label.SetText(c.text);
        EXPECT_EQ(label.ShownText(), c.shown);
        EXPECT_GT(label.PreferredWidth(), 0);
    }
}

TEST(Label, ShowsCapitalsWhateverTheTextHas) {
    TestStage stage;
    Label& label = stage.Add<Label>();
    label.SetText("À suivre <b>bientôt</b>");
    // Set after the text, so the width must be worked out from the field as it stands now and not
    // as it stood in SetText.
    label.capitals = true;
    Label& written = stage.Add<Label>();
    written.SetText("À SUIVRE BIENTÔT");
    EXPECT_EQ(label.PreferredWidth(), written.PreferredWidth());
}

TEST(Label, FitsItsBox) {
    struct Case {
        const char* text;
        Vec2 box;
        bool wraps;
        int lines;
        bool smaller;
    };
    // A zero side sets no limit. The words that take three lines in {120, 0} get 60 units of
    // height in the fifth row and must shrink to fit.
    const Case cases[] = {
        {"Weiterspielen", {400, 60}, false, 1, false},
        {"Weiterspielen", {100, 60}, false, 1, true},
        {"one two three four", {120, 0}, true, 3, false},
        {"one two three\u00A0four", {120, 0}, true, 3, true},   // These two stay together.
        {"one two three four", {120, 60}, true, 2, true},
        {"one\ntwo\n\nfour", {0, 0}, false, 4, false},
        {"", {100, 100}, true, 1, false},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(&c - cases);
        TestStage stage;
        Label& label = stage.Add<Label>();
        label.wraps = c.wraps;
        label.size = c.box;
        label.SetText(c.text);
        Rect area = label.TextArea();
        EXPECT_LE(area.width, c.box.x > 0 ? c.box.x + 0.1f : 1000);
        float line = label.fontSize * label.lineSpacing;
        // Shrunk text is recognised by its height: lower than its lines would be at the label's
        // own font size.
        EXPECT_EQ(area.height < line * static_cast<float>(c.lines) - 0.1f, c.smaller);
        if (c.smaller) continue;
        EXPECT_NEAR(label.PreferredHeight(), line * static_cast<float>(c.lines), 0.1);
    }
}

// What players write stays legible: without blanks it is broken at the edge.
TEST(Label, BreaksWordsOnlyInWhatPlayersWrite) {
    std::string letters(200, 'a'), chinese;
    for (int i = 0; i < 40; ++i)
        chinese += "你";
    for (const std::string& text : {letters, chinese}) {
        SCOPED_TRACE(text);
        TestStage stage;
        Label& label = stage.Add<Label>();
        label.wraps = label.plain = true;
        label.size = {330, 0};
        label.SetText(text);
        EXPECT_LE(label.TextArea().width, 330.1f);
        // Equal heights mean that the text was broken and kept its size. Without plain it is
        // shrunk instead, so TextArea falls below the preferred height.
        EXPECT_EQ(label.TextArea().height, label.PreferredHeight());
        label.plain = false;
        EXPECT_LT(label.TextArea().height, label.PreferredHeight());
    }
}

TEST(Label, FollowsTheLanguage) {
    TestStage stage;
    Label& label = stage.Add<Label>();
    // Kept to be put back at the end, since the source outlives this test.
    auto before = std::exchange(Texts::source, [](std::string_view) { return "Ja"; });
    label.SetKey("yes");
    float narrow = label.PreferredWidth();
    Texts::source = [](std::string_view) { return "Natürlich"; };
    // The label keeps its key and looks the text up again, without another SetKey.
    EXPECT_EQ(label.ShownText(), "Natürlich");
    EXPECT_GT(label.PreferredWidth(), narrow * 2);
    Texts::source = before;
}

TEST(Letters, CountByLetterInsteadOfByte) {
    struct Case {
        const char *text, *upper, *lower, *first;
        int length;
    };
    // The ß stays as it is in capitals, so the number of letters doesn't change. A byte that is no
    // valid UTF-8 counts as one letter and passes through.
    for (const Case& c :
         {Case{"été", "ÉTÉ", "été", "é", 3}, Case{"Straße", "STRAßE", "straße", "S", 6},
          Case{"ŒUF", "ŒUF", "œuf", "Œ", 3}, Case{"", "", "", "", 0},
          Case{"a\xFFz", "A\xFFZ", "a\xFFz", "a", 3}}) {
        SCOPED_TRACE(c.text);
        EXPECT_EQ(Letters::Upper(c.text), c.upper);
        EXPECT_EQ(Letters::Lower(c.text), c.lower);
        EXPECT_EQ(Letters::First(c.text), c.first);
        EXPECT_EQ(Letters::Length(c.text), c.length);
        EXPECT_EQ(std::ssize(Letters::Split(c.text)), c.length);
    }
}

}   // namespace
