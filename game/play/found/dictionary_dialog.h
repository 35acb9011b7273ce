#pragma once

#include "game/shell/dialog.h"

class Row;
class SnapScrollRectDictionary;

// What the words of the level mean: a page for each, the last one first. After a touch on a square
// of the board only its words.
class DictionaryDialog : public Dialog {
public:
    Ref<SnapScrollRectDictionary> snapScrollRectDictionary;
    Ref<Row> indicatorsBlock;
    Ref<Component> emptyText;

    void OnStart() override;
    void Close() override;
};
