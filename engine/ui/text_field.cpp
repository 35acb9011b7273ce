/*
 * Edits a text with caret and selection, in one line or many. `caret_` and `anchor_` count letters
 * and enclose the selection, while `text_` holds bytes, so ByteOf stands between them. While the
 * field has the focus, OnFrame passes typed events to Insert and Press, then Show hands the text
 * to the label and `changed` is sent. Arrange scrolls the label until the caret is in sight, and
 * the drawing asks PlaceOf where letters stand.
 */
#include "engine/ui/text_field.h"

#include "engine/core/clock.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/label.h"
#include "engine/input/clipboard.h"
#include "engine/input/input.h"
#include "engine/input/keyboard.h"

SCENE_CLASS(TextField, Component, limit, digitsOnly, manyLines, selectsAll, padding, selectionColor,
            caretColor, label, placeholder, changed, submitted, SetText, SetPlaceholder, SetFace,
            SetFocusedFace)

namespace {

using Key = InputEvent::Key;

constexpr double kBlink = 0.55;   // Seconds that the caret is seen, and isn't.
constexpr float kCaretWidth = 3.4f;

// Where a letter begins in the text's bytes.
size_t ByteOf(std::string_view text, int letter) {
    std::string_view rest = text;
    // A letter may take several bytes: if the second of three takes two and the others one, letter
    // 2 begins at byte 3. A number past the end gives the text's size.
    while (letter-- > 0 && !rest.empty())
        Letters::Next(rest);
    return text.size() - rest.size();
}

}   // namespace

void TextField::SetText(std::string text) {
    text_.clear();
    caret_ = anchor_ = 0;
    // Insert applies the limit and the filters to text set by code as well; `changed` is not sent
    // for it.
    Insert(text);
    Show();
}

void TextField::SetPlaceholder(Text text) {
    // Kept because it may come before OnCreate, which then hands it to the label.
    placeholderText_ = std::move(text);
    if (placeholder) placeholder->SetText(placeholderText_);
}

void TextField::SetFace(PicturePath picture) {
    face_ = picture.path.empty() ? nullptr : Texture::Get(picture.path);
}

void TextField::SetFocusedFace(PicturePath picture) {
    focusedFace_ = picture.path.empty() ? nullptr : Texture::Get(picture.path);
}

void TextField::Focus() {
    if (Focused() || !Active()) return;
    // The other field goes first: its Unfocus closes the keyboard, which must not happen after
    // Open.
    if (focused) focused->Unfocus();
    focused = this;
    touched_ = Clock::RealTime();
    Keyboard::Open(WorldArea());
}

void TextField::Unfocus() {
    if (!Focused()) return;
    focused = nullptr;
    anchor_ = caret_;
    Keyboard::Close();
}

void TextField::OnCreate() {
    window_ = Add("window");
    window_->fill = Fill::Both;
    window_->margins = padding;
    window_->clips = true;
    auto make = [this](Ref<Label>& part, std::string_view partName) {
        if (part) {
            // A label that the layout brought moves into the window, so that it is clipped inside
            // the padding like one made here.
            part->SetParent(*window_, false);
        } else {
            part = window_->Add<Label>(partName);
        }
        part->shrinks = part == placeholder && !manyLines;
        part->wraps = manyLines;
        if (manyLines) part->valign = Label::Valign::Top;
    };
    make(placeholder, "placeholder");
    make(label, "label");
    label->plain = true;
    if (placeholderText_ != Text()) placeholder->SetText(placeholderText_);
    Show();
}

void TextField::OnFrame() {
    if (!Focused()) return;
    Keyboard::Follow(WorldArea());
    // Fields grow for the finger, but only one can have been meant.
    if (Touch::Began() && Input::TopAt(Touch::Position()) != this) return Unfocus();
    // Goes through a copy, so handlers called from the loop can't disturb the list under it.
    for (const InputEvent& event : std::vector(Input::Typed().begin(), Input::Typed().end())) {
        // A listener of `changed` may have taken the focus away; the remaining events are then no
        // longer for this field.
        if (!Focused()) return;
        touched_ = Clock::RealTime();
        std::string before = text_;
        if (event.kind == InputEvent::Kind::Text) {
            Insert(event.text);
        } else if (event.key == Key::Enter && manyLines) {
            Insert("\n");
        } else if (event.key == Key::Enter) {
            // The focus is given up before the signal, so a listener can focus this field or
            // another one and have it last.
            Unfocus();
            return submitted(text_);
        } else {
            Press(event);
        }
        Show();
        if (text_ != before) changed(text_);
    }
}

void TextField::OnDisable() {
    Unfocus();
}

void TextField::OnPress(const Pointer& pointer) {
    // Read before Focus changes it: the first press may select everything, later ones place the
    // caret.
    const bool isFirst = !Focused();
    Focus();
    caret_ = anchor_ = LetterAt(FromWorld(pointer.position));
    if (isFirst && selectsAll) {
        anchor_ = 0;
        caret_ = Letters::Length(text_);
    }
    touched_ = Clock::RealTime();
}

// Between the two letters that are nearest to it, in the nearest line.
int TextField::LetterAt(Vec2 place) const {
    const auto distance = [&](int letter) {
        const Vec2 away = PlaceOf(letter) - place;
        // Pairs compare the line first and the distance along it second. Rounding lets letters of
        // one line tie in height, so that x decides.
        return std::pair(std::round(std::abs(away.y)), std::abs(away.x));
    };
    int nearest = 0;
    for (int i = 1, count = Letters::Length(text_); i <= count; ++i) {
        if (distance(i) < distance(nearest)) nearest = i;
    }
    return nearest;
}

void TextField::MoveLine(int by, bool selects) {
    const float line = label->fontSize * label->lineSpacing;
    // y grows upwards, so a line down is subtracted. Past the first or last line, the nearest
    // letter is found in that line again.
    caret_ = LetterAt(PlaceOf(caret_) - Vec2{0, static_cast<float>(by) * line});
    if (!selects) anchor_ = caret_;
}

void TextField::Press(const InputEvent& event) {
    int count = Letters::Length(text_);
    auto move = [&](int to) {
        // Shift leaves the anchor where it is, which extends the selection; otherwise both move
        // together and nothing stays selected.
        caret_ = std::clamp(to, 0, count);
        if (!event.shift) anchor_ = caret_;
    };
    bool selected = caret_ != anchor_;
    size_t begin = ByteOf(text_, Begin()), end = ByteOf(text_, End());
    switch (event.key) {
        case Key::Left:
            // With letters 2 to 5 selected, Left goes to 2 and Right to 5, without a further step.
            return move(selected && !event.shift ? Begin() : caret_ - 1);
        case Key::Right:
            return move(selected && !event.shift ? End() : caret_ + 1);
        case Key::Up:
        case Key::Down:
            return MoveLine(event.key == Key::Up ? -1 : 1, event.shift);
        case Key::Home:
            return move(0);
        case Key::End:
            return move(count);
        case Key::SelectAll:
            anchor_ = 0;
            caret_ = count;
            return;
        case Key::Backspace:
            // A lone caret first selects the letter before it, and Insert with nothing to insert
            // removes it. At the start both stay 0 and nothing is erased.
            if (!selected) anchor_ = std::max(0, caret_ - 1);
            return Insert({});
        case Key::Delete:
            if (!selected) anchor_ = std::min(count, caret_ + 1);
            return Insert({});
        case Key::Copy:
        case Key::Cut:
            if (!selected) return;
            Clipboard::Copy(text_.substr(begin, end - begin));
            if (event.key == Key::Cut) Insert({});
            return;
        case Key::Paste:
            return Insert(Clipboard::Text());
        default:
            return;
    }
}

// In place of what is selected, as much of it as there is room for.
void TextField::Insert(std::string_view text) {
    size_t begin = ByteOf(text_, Begin()), end = ByteOf(text_, End());
    text_.erase(begin, end - begin);
    // Begin() still depends on the old pair here. The byte offset `begin` stays valid too, since
    // only what lay behind it was erased.
    caret_ = anchor_ = Begin();
    // Counted after erasing, so replaced text makes room. With limit 5 and "bc" selected in
    // "abcd", typing "xyzw" leaves 2 units, takes x, y and z, and gives "axyzd" with the caret at
    // 4.
    int units = Letters::Units16(text_);
    std::string fitting;
    while (!text.empty()) {
        char32_t letter = Letters::Next(text);
        const bool isNewLine = letter == '\n' && manyLines;
        if ((letter < 32 && !isNewLine) || letter == 127) continue;
        if (digitsOnly && (letter < '0' || letter > '9')) continue;
        units += Letters::Units16(letter);
        // Ends at the first letter without room, so that no shorter one behind it slips in.
        if (limit > 0 && units > limit) break;
        Letters::Append(fitting, letter);
        anchor_ = ++caret_;
    }
    text_.insert(begin, fitting);
}

void TextField::Show() {
    // SetText may run before the labels exist; OnCreate calls this again.
    if (!label) return;
    label->SetText(text_);
    label->SetActive(!text_.empty());
    placeholder->SetActive(text_.empty());
}

Vec2 TextField::PlaceOf(int letter) const {
    // An empty text has its label switched off, so the caret takes its place from the start of the
    // placeholder.
    const Label& shown = text_.empty() ? *placeholder : *label;
    return FromWorld(shown.ToWorld().Apply(shown.CaretAt(text_.empty() ? 0 : letter)));
}

// The text keeps its own alignment until it is too long; then the caret stays in sight.
void TextField::Arrange() {
    if (!label) return;
    if (manyLines) return ArrangeLines();
    for (Label* part : {label.Get(), placeholder.Get()}) {
        float side = part->align == Label::Align::Left    ? 0
                     : part->align == Label::Align::Right ? 1
                                                          : 0.5f;
        // The alignment also picks the side from which `position.x` counts, so 0 is the aligned
        // place when the text fits.
        part->anchor = part->pivot = {side, 0.5f};
    }
    float room = window_->Size().x, width = label->PreferredWidth();
    placeholder->size.x = room;
    if (width <= room) {
        label->position.x = 0;
        return;
    }
    float left = Area().x + padding.left, right = left + room - kCaretWidth;
    float caret = PlaceOf(caret_).x;
    // Works from where the label stands now: with room from 0 to 196.6 and the caret at 230 it
    // moves by -33.4. A caret already in sight moves nothing by itself.
    float by = std::max(0.0f, left - caret) - std::max(0.0f, caret - right);
    by += std::max(0.0f, right - PlaceOf(Letters::Length(text_)).x - by);   // No gap at its end.
    label->position.x += by;
}

// The text is as high as it needs; the caret's line stays in sight.
void TextField::ArrangeLines() {
    const Vec2 room = window_->Size();
    for (Label* part : {label.Get(), placeholder.Get()}) {
        part->anchor = part->pivot = {0.5f, 1};
        // The sizes come first, since PlaceOf below depends on how the lines break and where the
        // label hangs.
        part->size = {room.x, part->PreferredSize(room.x).y};
    }
    const float half = label->fontSize * label->lineSpacing / 2;
    const float bottom = Area().y + padding.bottom, top = bottom + room.y;
    const float caret = PlaceOf(caret_).y;
    float& scroll = label->position.y;
    // The caret's place is the middle of its line, so half a line is added on both sides to bring
    // all of it into view.
    scroll += std::max(0.0f, bottom - caret + half) - std::max(0.0f, caret + half - top);
    // A text 500 high in a room of 300 scrolls from 0 to 200; one that fits stays at 0.
    scroll = std::clamp(scroll, 0.0f, std::max(0.0f, label->size.y - room.y));
}

void TextField::Draw(Canvas& canvas) {
    if (const auto& face = Focused() && focusedFace_ ? focusedFace_ : face_)
        canvas.Picture(*face, Area(), color);
    if (!Focused() || caret_ == anchor_) return;
    const Rect area = Area();
    const Rect room{area.x + padding.left, area.y + padding.bottom,
                    area.width - padding.left - padding.right,
                    area.height - padding.top - padding.bottom};
    const float height = label->fontSize * 1.2f;
    for (int from = Begin(), to = from; from < End(); from = to) {   // A piece for each line.
        const Vec2 begin = PlaceOf(from);
        // Letters belong to a piece while their height differs by less than a unit from its first
        // one.
        while (to < End() && std::abs(PlaceOf(to + 1).y - begin.y) < 1)
            ++to;
        const Rect piece{begin.x, begin.y - height / 2, PlaceOf(to).x - begin.x, height};
        canvas.Fill(piece.Cut(room), selectionColor);
        // The next letter stands in another line, so the piece is empty. Without this step the
        // loop would never go on.
        if (to == from) ++to;   // It ends there.
    }
}

void TextField::DrawOver(Canvas& canvas) {
    // Seen for the first 0.55 of every 1.1 seconds, counted from the last touch or key, so it
    // shows at once while someone types.
    bool seen = std::fmod(Clock::RealTime() - touched_, 2 * kBlink) < kBlink;
    if (!Focused() || !seen) return;
    float height = label->fontSize * 1.1f;
    // A caret that has been scrolled out of the field is not drawn over its neighbours.
    if (!Area().Holds(PlaceOf(caret_))) return;
    canvas.Fill(Rect::Around(PlaceOf(caret_), {kCaretWidth, height}), caretColor);
}
