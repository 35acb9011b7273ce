#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/texts.h"
#include "engine/draw/texture.h"

struct TextBlock;
struct TextRequest;

// A text on the screen. Its middle is that of the capitals, so it stands right beside a picture;
// a single letter is centred by what is drawn of it. With a width of its own it shrinks to fit;
// without one it is as large as it needs, around its pivot.
//
// Tags: <color=#RRGGBB>, <color=yellow>, <size=24>, <b>, <sprite index=2>; all but the last end
// with </color>, </size>, </b>. A no-break space never breaks a line.
class Label : public Component {
public:
    enum class Font { ExtraBold, Black };
    enum class Align { Left, Center, Right };
    enum class Valign { Top, Middle, Bottom };

    Font font = Font::ExtraBold;
    float fontSize = 30;
    Align align = Align::Center;
    Valign valign = Valign::Middle;
    bool wraps = false;          // Breaks lines at its width.
    bool shrinks = true;         // Smaller letters where the text is too large for the box.
    float lineSpacing = 1.25f;   // From line to line, in font sizes.
    float outline = 0;           // Its width outside of the letters.
    Color outlineColor{0, 0, 0, 1};
    Vec2 shadow;   // How far a copy behind is moved: `2 -3` is right and below.
    Color shadowColor{0, 0, 0, 0.3f};
    // For texts from players: shows tags as they stand, and breaks a word rather than shrink it.
    bool plain = false;
    bool capitals = false;   // Whatever the text has. Its tags don't count then.
    int shownLetters = -1;   // Types a text in: so many letters are seen. -1: all.

    Label();
    ~Label() override;

    void SetText(Text text);   // "12", or Text::Key("win_wisdom").
    void SetKey(std::string_view key) { SetText(Text::Key(key)); }
    const Text& GetText() const { return text_; }
    std::string ShownText() const;   // Without tags.

    // The pictures of <sprite index=N>; the last one stands for all higher numbers.
    void SetSprites(std::vector<PicturePath> pictures) { sprites_ = std::move(pictures); }

    // What the text needs at its full font size, in the same call. Lines break at the width that
    // the label has now, or at the one given.
    float PreferredWidth() const;
    float PreferredHeight() const;
    Vec2 PreferredSize(float width) const;
    Vec2 PreferredSize() const override { return {PreferredWidth(), PreferredHeight()}; }
    // What is drawn now, after shrinking, seen from the pivot.
    Rect TextArea() const;
    // Where a caret stands behind so many letters, seen from the pivot.
    Vec2 CaretAt(int letters) const;

    void Draw(Canvas& canvas) override;

private:
    TextRequest Request(Vec2 box, bool shrink) const;
    const TextBlock& Drawn() const;
    const TextBlock& Measured(float width) const;
    Vec2 BlockMiddle(const TextBlock& block) const;
    void DrawLetters(Canvas& canvas, const TextBlock& block, Vec2 middle, const Color* all,
                     float grown) const;

    Text text_;
    std::vector<PicturePath> sprites_;
    mutable std::unique_ptr<TextBlock> drawn_;
    mutable std::unique_ptr<TextBlock> measured_;
    float lastDensity_ = 0;     // Pixels per unit, when it was last drawn,
    float letterDensity_ = 0;   // and those that its letters were made for.
};
