#pragma once

#include <string>
#include <vector>

#include "game/shell/dialog.h"

class Button;
class DictionaryItem;
class Label;
class RecycleList;
class WordTiles;

// Every word that the player has ever found, in alphabetical order. After a word that was drawn
// again it opens at that one.
class WordListDialog : public Dialog {
public:
    Ref<Component> wordList;   // Gives way to a word's meaning.
    Ref<Label> numWordText;
    Ref<RecycleList> scrollViewWordList;
    Ref<Component> emptyText;
    Ref<Component> slip;         // The list's paper.
    Ref<WordTiles> letterText;   // First letter of the row in the middle.
    Ref<Button> shareButton;
    Ref<Component> dictionaryBlock;
    Ref<DictionaryItem> dictionaryItem;

    void OnStart() override;
    void OnFrame() override;

    void OnShowDictionary(const std::string& word);
    void OnHideDictionaryClick();
    void OnShareClick();

private:
    void LoadWordList();
    void ShowLetter();

    std::vector<std::string> words_;
    std::string highlightedWord_;   // Upper case.
    std::string letter_;
};
