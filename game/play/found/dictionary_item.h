#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/core/texts.h"

class Column;
class Label;
class ScrollView;
class WordTiles;

// What an English word means: the word in squares and its definitions below.
class DictionaryItem : public Component {
public:
    Ref<WordTiles> _title_word;
    Ref<ScrollView> scroll;
    Ref<Label> _contentText;
    Ref<Column> column;         // Holds it.
    Ref<Component> loadPanel;   // Turns while the service is asked.

    static bool HasLanguage();   // Only English words have meanings.

    void LoadDictionary(const std::string& word);

private:
    void Setcontent(const Text& content);

    std::string word_;   // The one asked for last, lower case.
};
