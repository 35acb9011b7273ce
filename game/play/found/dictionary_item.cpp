/*
 * Shows one word in squares with its definitions, or a message in their place. Each way through
 * LoadDictionary ends in Setcontent: at once if the language or the connection rules a question
 * out, otherwise when the answer comes.
 */
#include "game/play/found/dictionary_item.h"

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/box.h"
#include "engine/ui/scroll_view.h"
#include "game/play/found/word_tiles.h"
#include "game/play/found/wordnik_manager.h"
#include "game/state/cutils_play.h"
#include "platform/services.h"

SCENE_CLASS(DictionaryItem, Component, _title_word, scroll, _contentText, column, loadPanel)

namespace {

constexpr float kToText = 24;   // From the slip's upper edge.
constexpr float kToMiddle = 250;

}   // namespace

bool DictionaryItem::HasLanguage() {
    return CUtils::GetIDLanguage() == 0;
}

void DictionaryItem::LoadDictionary(const std::string& word) {
    word_ = Letters::Lower(word);
    _title_word->SetWord(word_);
    if (!HasLanguage()) return Setcontent(Text::Key("wordlist_not_support_dictionary"));
    if (!platform::services.definitions->Reachable())
        return Setcontent(Text::Key("dictionaryDialog_error_message_1"));

    // Old text goes and the panel shows before the question is asked: a remembered word is
    // answered within the call, and its Setcontent must hide the panel last.
    Setcontent({});
    loadPanel->Show();
    WordnikManager::WNDefinitions(
        word_, IfAlive([this, asked = word_](const std::string& text) {
            if (asked != word_) return;   // Another word has been opened since.
            if (!text.empty()) return Setcontent(text);
            // An empty text stands for a failed request as well as for a word without definitions,
            // so the connection is looked at again to choose the message.
            Setcontent(Text::Key(platform::services.definitions->Reachable()
                                     ? "dictionaryDialog_error_message_0"
                                     : "dictionaryDialog_error_message_1"));
        }));
}

void DictionaryItem::Setcontent(const Text& content) {
    loadPanel->Hide();
    _contentText->SetText(content);
    // Our own messages stand in the middle, definitions begin at the upper left.
    const bool isMessage = !content.key.empty();
    // Only texts made from a key count as messages.
    _contentText->align = isMessage ? Label::Align::Center : Label::Align::Left;
    column->padding.top = isMessage ? kToMiddle : kToText;
    scroll->ScrollToTop();
}
