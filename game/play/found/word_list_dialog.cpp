/*
 * Shows all words found so far in a list that reuses its rows, with a tile for the first letter of
 * the row in the middle. OnStart reads the words once into words_; the rows are filled from there
 * by index as the list moves. A touched row gives way to its meaning, and closing that brings the
 * list back as it was.
 */
#include "game/play/found/word_list_dialog.h"

#include <algorithm>

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/recycle_list.h"
#include "game/locale/data_multi_language.h"
#include "game/online/qz_social.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/found/dictionary_item.h"
#include "game/play/found/extra_word.h"
#include "game/play/found/word_element.h"
#include "game/play/found/word_list_controller.h"
#include "game/play/found/word_tiles.h"

SCENE_CLASS(WordListDialog, Dialog, wordList, numWordText, slip, scrollViewWordList, emptyText,
            letterText, shareButton, dictionaryBlock, dictionaryItem, OnHideDictionaryClick,
            OnShareClick)

void WordListDialog::OnStart() {
    Dialog::OnStart();
    words_ = WordListController::GetListWordPass();
    numWordText->SetText(DataMultiLanguage::Get("wordlist_collect_word", words_.size(),
                                                DictionaryManager::GetNumAllWord(idLanguage)));
    LoadWordList();
}

void WordListDialog::OnFrame() {
    // The back key first closes an open meaning, and only then the dialog.
    if (Input::BackPressed() && dictionaryBlock->Active()) return OnHideDictionaryClick();
    Dialog::OnFrame();
}

void WordListDialog::LoadWordList() {
    emptyText->SetActive(words_.empty());
    slip->SetActive(!words_.empty());
    if (ExtraWord::instance)
        highlightedWord_ = std::exchange(ExtraWord::instance->ExtraWordAlready, "");

    RecycleList& list = *scrollViewWordList;
    // Reads words_ whenever a row is needed, so a change of words_ needs a new SetCount as well.
    list.fillRow = [this](Component& row, int index) {
        const std::string& word = words_[index];
        WordElement& element = static_cast<WordElement&>(row);
        element.Load(index + 1, word, Letters::Upper(word) == highlightedWord_);
        // The word is copied into the click handler, and each refill of the row replaces the
        // handler.
        element.SetClick(*this, [this, word] { OnShowDictionary(word); });
    };
    list.SetCount(static_cast<int>(words_.size()));
    if (!highlightedWord_.empty()) {
        // Both sides are compared in upper case. A word that is not in the list leaves it at its
        // start.
        const auto found = std::ranges::find(words_, highlightedWord_, Letters::Upper);
        if (found != words_.end()) list.JumpTo(static_cast<int>(found - words_.begin()));
    }
    Listen(list.changed, [this](Vec2) { ShowLetter(); });
    // Called once by hand, for the letter has to be there before the list first moves.
    ShowLetter();
}

// Of long lists only: short ones are seen at a glance.
void WordListDialog::ShowLetter() {
    const RecycleList& list = *scrollViewWordList;
    const float middle = list.WorldArea().Middle().y;
    const auto isNearer = [middle](const WordElement* a, const WordElement* b) {
        return std::abs(a->WorldArea().Middle().y - middle) <
               std::abs(b->WorldArea().Middle().y - middle);
    };
    const std::vector<WordElement*> rows = list.GetInChildren<WordElement>();
    const auto central = std::ranges::min_element(rows, isNearer);
    // Only the rows that exist are counted: 200 words on 12 rows show the letter, 8 words on 8
    // rows do not.
    letterText->SetActive(list.Count() > static_cast<int>(rows.size()));
    // An empty list has no middle row to read from.
    if (central == rows.end()) return;
    // Split by letters and not by bytes, so an Ä stays whole.
    const std::string letter = Letters::Split((*central)->Word()).front();
    // SetWord builds its squares anew, so it is called only when the letter changes and not at
    // every step of the scrolling.
    if (std::exchange(letter_, letter) != letter) letterText->SetWord(letter);
}

void WordListDialog::OnShowDictionary(const std::string& word) {
    wordList->Hide();
    dictionaryBlock->Show();
    dictionaryItem->LoadDictionary(word);
}

void WordListDialog::OnHideDictionaryClick() {
    dictionaryBlock->Hide();
    wordList->Show();
}

void WordListDialog::OnShareClick() {
    Venmora::QZSocial::ShareOneLink();
}
