/*
 * Fills a row with a word and its number, and resets all that the row's previous word left behind.
 */
#include "game/play/found/word_element.h"

#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "game/play/found/dictionary_item.h"

SCENE_CLASS(WordElement, Button, numberText, wordText, highlight, chevron)

void WordElement::Load(int number, const std::string& word, bool isHighlighted) {
    word_ = word;
    numberText->SetText(Join(number, "."));
    wordText->SetText(Letters::Upper(word));
    interactable = DictionaryItem::HasLanguage();
    chevron->SetActive(interactable);
    highlight->SetActive(isHighlighted);
    // The row may be reused in the middle of a blink: without these two steps the new word would
    // start half faded or go on blinking.
    highlight->alpha = 1;
    KillTweens(*highlight);
    if (isHighlighted) FadeTo(*highlight, 0.3f, 0.45f).With(Ease::InOutSine).Repeat(6, true);
}
