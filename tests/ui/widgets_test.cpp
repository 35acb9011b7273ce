/*
 * Lays out boxes and works buttons, toggles, sliders and text fields with simulated fingers and
 * keys, then compares places, values and signals. A change made by code or touch needs a frame, or
 * ArrangeNow for a box, before its layout is read. Listeners write into a string, so that one
 * comparison shows which signals came and in what order. Places are measured from the middle of
 * the parent, with y upwards.
 */
#include <gtest/gtest.h>

#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/input/keyboard.h"
#include "engine/ui/box.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text_field.h"
#include "engine/ui/toggle.h"
#include "tests/ui/finger.h"

namespace {

using Key = InputEvent::Key;

Component& AddBox(Component& parent, Vec2 size) {
    Component& box = parent.Add();
    box.size = size;
    return box;
}

// Gives the middle of each child in the parent's coordinates. The way through the world takes in
// the child's own scale and position, so children of different sizes can be compared.
std::string Places(const Component& parent) {
    std::string places;
    for (Component* child : parent.Children()) {
        Vec2 at = parent.FromWorld(child->ToWorld().Apply(child->Area().Middle()));
        places += Join(at.x, ",", at.y, " ");
    }
    return places;
}

}   // namespace

TEST(Box, PlacesItsChildren) {
    TestStage stage;
    struct Case {
        const char* name;
        std::function<Box&(Component&)> make;
        const char* places;
        Vec2 size;
    };
    // The plain row is 40 + 10 + 40 + 10 + 50 = 150 wide, so it starts at -75 and its first middle
    // is -75 + 20 = -55. The third box counts with its own 50, not doubled by its scale, and the
    // hidden one takes no room.
    const Case cases[] = {
        {"a row as large as its content",
         [](Component& c) -> Box& { return c.Add<Row>(); },
         "-55,0 -5,0 50,0 ",
         {150, 40}},
        {"in a larger one, to the upper left",
         [](Component& c) -> Box& {
             // Inside the padding the content starts at -150 + 10 = -140 and 50 - 20 = 30, so the
             // first box, 40 by 20, has its middle at -120,20.
             Row& row = c.Add<Row>();
             row.size = {300, 100};
             row.align = Place::TopLeft;
             row.padding = {10, 20, 0, 0};
             return row;
         },
         "-120,20 -70,10 -15,15 ",
         {300, 100}},
        {"a column",
         [](Component& c) -> Box& { return c.Add<Column>(); },
         "0,45 0,5 0,-40 ",
         {50, 110}},
        {"a grid",
         [](Component& c) -> Box& {
             // Cells keep their 60 by 50 whatever the boxes measure: two each way with a gap make
             // 130 by 110, and the third box opens the lower line at the left.
             Grid& grid = c.Add<Grid>();
             grid.columns = 2;
             grid.cell = {60, 50};
             return grid;
         },
         "-35,30 35,30 -35,-30 ",
         {130, 110}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        Box& box = c.make(stage.Add());
        box.spacing = {10, 10};
        AddBox(box, {40, 20});
        AddBox(box, {40, 40});
        AddBox(box, {50, 30}).scale = {2, 2};
        AddBox(box, {500, 500}).Hide();
        box.ArrangeNow();
        // Goes after the arranging, so that it could have taken room but is not in the list of
        // places.
        box.Child(3)->Destroy();
        EXPECT_EQ(Places(box), c.places);
        EXPECT_EQ(box.Size(), c.size);
    }
}

TEST(Box, FollowsItsContent) {
    TestStage stage;
    Column& outer = stage.Add<Column>();
    outer.spacing = {};
    Row& inner = outer.Add<Row>();
    AddBox(inner, {100, 30});
    AddBox(outer, {20, 20});
    stage.Frames(1);
    EXPECT_EQ(outer.Size(), (Vec2{100, 50}));
    // The row's default gap shows here: 100 + 12 + 100 = 212. Arranging the outer box has to bring
    // the inner one up to date first, or the width would still be 100.
    AddBox(inner, {100, 60});
    outer.ArrangeNow();
    EXPECT_EQ(outer.Size(), (Vec2{212, 80}));
    inner.Hide();
    outer.ArrangeNow();
    EXPECT_EQ(outer.Size(), (Vec2{20, 20}));
}

TEST(Button, CentresItsPartsAsOne) {
    TestStage stage;
    Button& button = stage.Add<Button>();
    button.size = {400, 96};
    button.padding = {30, 0, 30, 8};
    button.SetText("DOUBLE");
    button.SetSign("icons/video");
    button.SetAmount("25");
    stage.Frames(1);
    auto left = [](Component& part) { return part.position.x - part.PreferredSize().x / 2; };
    auto right = [](Component& part) { return part.position.x + part.PreferredSize().x / 2; };
    // Sign, label and amount stand in this order and are centred as one group, so the sign's left
    // end mirrors the amount's right end.
    EXPECT_NEAR(-(button.sign->position.x - button.signSize.x / 2), right(*button.amount), 0.1f);
    EXPECT_NEAR(left(*button.label), button.sign->position.x + button.signSize.x / 2 + 14, 0.1f);
    // The lower padding of 8 lifts the middle by half of it.
    EXPECT_EQ(button.label->position.y, 4);

    // A long word shrinks, and never leaves the button.
    button.SetText("HERUNTERLADEN UND VERDOPPELN");
    stage.Frames(1);
    // Padding of 30 on both sides leaves -170 to 170 for the three parts, and the label gives way;
    // 172 allows for small differences in measuring.
    EXPECT_LT(button.label->TextArea().width, button.label->PreferredWidth() * 0.8f);
    EXPECT_LE(button.amount->position.x + button.amount->TextArea().width / 2, 172);
    EXPECT_NEAR(button.sign->position.x - button.signSize.x / 2, -170, 0.5f);
}

TEST(Button, SinksAndClicks) {
    TestStage stage;
    Button& button = stage.Add<Button>();
    button.size = {200, 60};
    Component& onIt = AddBox(button, {10, 10});
    int clicks = 0;
    button.click.Connect([&] { ++clicks; });

    Send(Kind::Down);
    stage.Frames(2);
    EXPECT_TRUE(button.Pressed());
    EXPECT_EQ(onIt.WorldPosition(), (Vec2{0, -button.sink}));
    Send(Kind::Up);
    stage.Frames(2);
    EXPECT_EQ(onIt.WorldPosition(), Vec2{});
    EXPECT_EQ(clicks, 1);

    button.SetEnabled(false);
    TapOn(stage, button);
    button.Press();
    EXPECT_EQ(clicks, 1);

    button.SetEnabled(true);
    int others = 0;
    // Takes the place of the listener connected before: the first counter stays at 1, while this
    // one hears both the call and the touch.
    button.SetClick(button, [&] { ++others; });
    button.Press();
    Tap(stage, {0, 40});   // Within the finger's field of 88.
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(others, 2);
}

TEST(Toggle, LeavesOneOfItsGroupOn) {
    TestStage stage;
    Row& row = stage.Add<Row>();
    auto& group = row.Attach<ToggleGroup>();
    std::string heard;
    std::vector<Toggle*> toggles;
    for (int i = 0; i < 3; ++i) {
        Toggle& toggle = row.Add<Toggle>();
        toggle.size = {100, 100};
        toggle.changed.Connect([&heard, i](bool on) { heard += Join(i, on ? "on " : "off "); });
        toggles.push_back(&toggle);
    }
    group.changed.Connect([&heard](int chosen) { heard += Join("=", chosen, " "); });
    // A choice made by code sends no signal, neither from the toggles nor from the group.
    group.Choose(1);
    EXPECT_EQ(heard, "");
    stage.Frames(1);
    TapOn(stage, *toggles[2]);
    // While the group has to keep one on, a second tap on the chosen toggle changes nothing and
    // adds nothing to the text.
    TapOn(stage, *toggles[2]);
    EXPECT_EQ(heard, "1off 2on =2 ");
    group.mayBeAllOff = true;
    TapOn(stage, *toggles[2]);
    EXPECT_EQ(heard, "1off 2on =2 2off =-1 ");
}

TEST(Slider, ShowsAndTakesItsValue) {
    TestStage stage;
    Slider& slider = stage.Add<Slider>();
    slider.size = {208, 36};
    slider.bar = slider.Add();
    slider.max = 10;
    std::string heard;
    slider.changed.Connect([&heard](float value) { heard += Join(value, " "); });
    struct Case {
        float value;
        float width;
    };
    // The full bar is 200, so 5 of 10 gives 100. 0.5 would give 10, but the bar keeps 28, and 99
    // is held at the maximum. The second 99 changes nothing and is not heard.
    for (const Case& c : {Case{5, 100}, Case{0.5f, 28}, Case{99, 200}, Case{99, 200}}) {
        slider.SetValue(c.value);
        stage.Frames(1);
        EXPECT_EQ(slider.bar->size.x, c.width);
    }
    EXPECT_EQ(heard, "5 0.5 10 ");
    slider.movable = slider.whole = true;
    // -62 is about a fifth of the way along, which gives 2 of 10 as a whole number.
    Tap(stage, {-62, 0});
    EXPECT_EQ(slider.Value(), 2);
    Drag(stage, {{}, {20, 0}, {900, 0}});
    EXPECT_EQ(slider.Value(), 10);
}

TEST(TextField, EditsOneLine) {
    struct Case {
        const char* name;
        std::vector<InputEvent> events;
        const char* text;
    };
    auto text = [](const char* typed) { return InputEvent{.kind = Kind::Text, .text = typed}; };
    auto key = [](Key pressed, bool shift = false) {
        return InputEvent{.kind = Kind::Key, .key = pressed, .shift = shift};
    };
    // The limit counts UTF-16 units: Zoë has 3 and 12 adds 2, which leaves one, too few for a face
    // of two. It is dropped whole instead of being cut in half.
    const Case cases[] = {
        {"at the end", {text("é"), text("a")}, "Zoëéa"},
        {"whole letters go", {key(Key::Backspace), key(Key::Backspace)}, "Z"},
        {"before the last", {key(Key::Left), text("x"), key(Key::Delete)}, "Zox"},
        {"over what is chosen", {key(Key::Home), key(Key::Right, true), text("N")}, "Noë"},
        {"over all", {key(Key::SelectAll), text("Io")}, "Io"},
        {"no more than 6 units", {text("1234")}, "Zoë123"},
        {"a face has two units", {text("12😀😀")}, "Zoë12"},
        {"one line", {text("\n\tb")}, "Zoëb"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        TestStage stage;
        TextField& field = stage.Add<TextField>();
        field.size = {300, 64};
        field.limit = 6;
        std::string heard;
        field.changed.Connect([&heard](const std::string& now) { heard = now; });
        field.SetText("Zoë");
        EXPECT_EQ(heard, "");
        // Near the right end of the field, past the text, so the caret starts after the last
        // letter.
        Tap(stage, {140, 0});
        for (const InputEvent& event : c.events)
            Input::Push(event);
        stage.Frames(1);
        EXPECT_EQ(field.GetText(), c.text);
        EXPECT_EQ(heard, c.text);
        EXPECT_EQ(field.label->ShownText(), c.text);
    }
}

TEST(TextField, HasTheKeyboardWhileItIsMeant) {
    TestStage stage;
    TextField& first = stage.Add<TextField>("first");
    TextField& second = stage.Add<TextField>("second");
    first.size = second.size = {300, 64};
    second.position.y = 200;
    std::string sent;
    first.submitted.Connect([&](const std::string& text) { sent = text; });
    first.SetPlaceholder("Name");
    stage.Frames(1);
    EXPECT_TRUE(first.placeholder->Active());
    TapOn(stage, first);
    Input::Push({.kind = Kind::Text, .text = "<b>A"});
    stage.Frames(1);
    EXPECT_FALSE(first.placeholder->Active());
    // The keyboard has to follow a field that moves while it is edited; an area noted when it was
    // touched would be out of date.
    first.position.y = 100;   // Its dialog makes room.
    stage.Frames(1);
    EXPECT_EQ(Keyboard::Field(), first.WorldArea());
    EXPECT_EQ(first.label->ShownText(), "<b>A");   // No tags of a player's.
    TapOn(stage, second);
    EXPECT_TRUE(second.Focused());
    EXPECT_FALSE(first.Focused());
    Tap(stage, {0, -300});
    EXPECT_FALSE(TextField::focused);
    first.Focus();
    Input::Push({.kind = Kind::Key, .key = Key::Enter});
    stage.Frames(1);
    EXPECT_EQ(sent, "<b>A");
    EXPECT_FALSE(first.Focused());
    first.Focus();
    // A hidden field must give up the focus, or the shared pointer would still name it.
    first.Hide();
    EXPECT_FALSE(TextField::focused);

    second.selectsAll = true;   // Once: the next touch sets the caret.
    second.SetText("user_1234");
    TapOn(stage, second);
    // The first touch chooses all, so An replaces user_1234; the later one sets the caret, so n is
    // added and 3 letters remain. Where the caret lands does not matter, hence the length is
    // compared and not the text.
    for (const char* typed : {"An", "n"}) {
        Input::Push({.kind = Kind::Text, .text = typed});
        stage.Frames(1);
        TapOn(stage, second);
    }
    EXPECT_EQ(second.GetText().size(), 3u);
}
