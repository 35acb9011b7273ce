/*
 * Shows the word being drawn, answers its verdict with a motion or a notice, and then empties
 * itself. When a word begins, FadeIn clears what the last one left; SetText lays out the letters,
 * Judged picks the reaction, and FadeOut ends it. A plain fade leaves the bubble's alpha at 0, so
 * FadeIn has to run before the next word can be seen. The labels in letters_ are reused from word
 * to word, and their number grows but never shrinks.
 */
#include "game/play/text_preview.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/plate.h"
#include "game/locale/data_multi_language.h"
#include "game/play/board_base.h"
#include "game/play/compliment.h"
#include "game/play/letter_look.h"
#include "game/play/play_host.h"
#include "game/play/shake.h"

SCENE_CLASS(TextPreview, Component, content, background, backgroundEdge, blockBoder, contentNotify,
            numLetterForbiddenContent)

namespace {

constexpr float kWidths[] = {10, 120.7f, 185, 249.9f, 315.9f, 380.8f, 448, 512.9f};   // By letters.
constexpr float kLetterPitch = 65;
constexpr float kLetterSize = 46;
constexpr float kLetterAbove = 1.6f;   // The face's middle: below it lies the thickness.
constexpr ShakeWay kNo{.by = {5, 0}};
constexpr float kFadeSeconds = 0.25f;
constexpr float kLeaveSeconds = 0.06f;   // Of a letter that goes to its square.
constexpr float kReadingSeconds = 3;
constexpr float kMakesWay = 0.6f;

// The table covers 0 to 7 letters; from 8 on the formula takes over, giving 80 * 8 + 10 = 650. The
// result is never 0, so SetText can divide by it.
float WidthFor(int letters) {
    return letters < static_cast<int>(std::size(kWidths)) ? kWidths[letters]
                                                          : 80 * static_cast<float>(letters) + 10;
}

}   // namespace

void TextPreview::OnCreate() {
    instance = this;
    content->Hide();
    background->color = PlayHost::Current().FilledCell();
    backgroundEdge->SetActive(!PlayHost::Current().WhiteCells());
}

void TextPreview::OnStart() {
    Listen(PlayEvents::onWordBegun, [this] { FadeIn(); });
    Listen(PlayEvents::onWordDrawn, [this](const DrawnWord& drawn) { Judged(drawn); });
    Listen(PlayEvents::onExtraWord, [this](const std::string&) { FadeOut(true, 0); });
}

void TextPreview::SetText(const std::string& word) {
    word_ = word;
    const std::vector<std::string> letters = Letters::Split(word);
    const int count = static_cast<int>(letters.size());
    while (letters_.size() < letters.size()) {
        Label& label = blockBoder->Add<Label>();
        label.font = Label::Font::Black;
        letters_.push_back(label);
    }
    for (int i = 0; i < static_cast<int>(letters_.size()); ++i) {
        // SendLetter may have left this label fading or at alpha 0; both are undone before it is
        // used again.
        KillTweens(*letters_[i]);
        letters_[i]->alpha = 1;
        letters_[i]->SetActive(i < count);
        if (i >= count) continue;
        // Counted in letters from the centre: four letters get -1.5, -0.5, 0.5 and 1.5, so the
        // first stands at -97.5.
        const float middle = (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
        LetterLook::Show(*letters_[i], letters[i], kLetterSize,
                         {middle * kLetterPitch, kLetterAbove}, background->color);
    }
    const float width = WidthFor(count);
    content->size.x = width;
    // Shrinks a long word to the width of this component but never enlarges a short one: 650 in a
    // space of 520 gives 0.8.
    const float fits = std::min(1.0f, size.x / width);
    content->scale = {fits, fits};
    content->SetActive(count > 0);
}

std::optional<Vec2> TextPreview::SendLetter(int place, float delay) {
    const int count = Letters::Length(word_);
    if (place >= count) return std::nullopt;
    Label& letter = *letters_[place];
    FadeTo(letter, 0, kLeaveSeconds).After(delay);
    // The last letter takes the bubble with it after the same delay; without this an empty bubble
    // would stay.
    if (place == count - 1) FadeOut(false, delay);
    return letter.WorldPosition();
}

void TextPreview::FadeIn() {
    // A shake runs on this component, the fades and scales on content, and the extra word's letter
    // fade on blockBoder, so all three are stopped. Position and alpha are then reset, as a
    // stopped tween leaves them halfway.
    KillTweens(*this);
    KillTweens(*content);
    KillTweens(*blockBoder);
    position.x = 0;
    content->alpha = blockBoder->alpha = 1;
    contentNotify->Hide();
    numLetterForbiddenContent->Hide();
}

void TextPreview::FadeOut(bool isExtraWord, float time) {
    if (!isExtraWord) {
        FadeTo(*content, 0, kFadeSeconds).After(time).Then([this] { SetText(""); });
        return;
    }
    // It gathers into the light that flies to the jar.
    KillTweens(*content);
    content->alpha = 1;
    FadeTo(*blockBoder, 0, 0.2f);
    SizeTo(*content, {100, content->size.y}, 0.5f);
    // The two scalings take 0.1 and 0.4 seconds and so end together with the 0.5 of the narrowing.
    // SetText then restores width and scale for the next word.
    ScaleTo(*content, 1.3f, 0.1f).Then([this] {
        ScaleTo(*content, 0.3f, 0.4f).Then([this] {
            SetText("");
            blockBoder->alpha = 1;
        });
    });
}

void TextPreview::VibratePreviewText() {
    // Home is x = 0 rather than the present x, so a shake that begins during another still ends in
    // the centre.
    Shake(*this, {0, position.y}, kNo);
}

void TextPreview::AnimScaleContent() {
    // Pulses relative to the fitted scale, so a bubble shrunk to 0.8 goes to 0.96 and back to 0.8,
    // not to 1.
    const float fits = content->scale.x;
    ScaleTo(*content, fits * 1.2f, 0.1f).Then([this, fits] { ScaleTo(*content, fits, 0.1f); });
}

void TextPreview::ShowNotify(const Text& message, bool isWordLength) {
    contentNotify->SetText(message);
    contentNotify->size = isWordLength ? Vec2{560, 84} : Vec2{480, 64};
    contentNotify->Show();
    contentNotify->alpha = 0;
    // If the bubble or the sign is in this place, the notice waits 0.6 seconds for it to go.
    const bool isTaken = content->ActiveSelf() || numLetterForbiddenContent->ActiveSelf();
    KillTweens(*contentNotify);
    // The earlier notice may still be waiting in its routine; left running, it would fade this one
    // in and out at its own time.
    Stop(notifying_);
    notifying_ = Run(Notify(isTaken ? kMakesWay : 0));
}

// One thing at a time in this place. An answer's praise may begin later than the notice.
Routine TextPreview::Notify(float delay) {
    co_await Seconds(delay);
    co_await Until([] { return !Compliment::instance || !Compliment::instance->IsShown(); });
    FadeTo(*contentNotify, 1, kFadeSeconds).Then([this] {
        FadeTo(*contentNotify, 0, 0.4f).After(kReadingSeconds);
    });
}

// A sign in place of the bubble.
void TextPreview::ShowForbiddenExtraWordNoti(const Text& message) {
    SetText("");
    Plate& sign = *numLetterForbiddenContent;
    KillTweens(sign);
    sign.SetText(message);
    sign.Show();
    sign.alpha = 1;
    Shake(sign, {}, kNo).Then([&sign] {
        FadeTo(sign, 0, 0.3f).With(Ease::InQuad).Then([&sign] { sign.Hide(); });
    });
}

// Shows the sign for short words first, so that a length notice in the same judgement finds the
// place taken and waits. A short word ends there, because the sign has already emptied the bubble.
void TextPreview::Judged(const DrawnWord& drawn) {
    const bool tooShort =
        drawn.judgement.verdict == Verdict::TooShort || drawn.judgement.tellsShort;
    if (tooShort) {
        // The text gets the greatest length that is too short: if the shortest answer has 4
        // letters, it gets 3.
        const int shortest = BoardBase::current->Model().ShortestAnswerLength();
        ShowForbiddenExtraWordNoti(DataMultiLanguage::Get("play_no_short_words", shortest - 1));
    }
    if (drawn.judgement.lengthNotice)
        ShowNotify(Text::Key("mainPlay_text_required_word_length"), true);
    if (tooShort) return;
    if (drawn.judgement.verdict == Verdict::Answer) {
        ScaleTo(*content, content->scale * 1.08f, 0.12f).Repeat(2, true);
    } else if (drawn.judgement.verdict == Verdict::Repeated) {
        if (drawn.mode == PlayMode::MAIN) AnimScaleContent();
        ShowNotify(Text::Key("extrawordDialog_text_Message_Button_Extra"), false);
    } else if (drawn.judgement.verdict == Verdict::Wrong) {
        VibratePreviewText();
    }
    // Verdicts without a motion of their own come here too. The delay from the mode's rules leaves
    // the word readable for a while.
    FadeOut(false, BoardBase::current->Rules().previewSeconds);
}
