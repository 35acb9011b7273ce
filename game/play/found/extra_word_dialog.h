#pragma once

#include <string>

#include "game/shell/dialog.h"

class Button;
class Column;
class DictionaryItem;
class Grid;
class Picture;
class Plate;

// The extra words in the jar. A full one pays, and can only be left that way.
class ExtraWordDialog : public Dialog {
public:
    Ref<Picture> honey;
    Ref<Plate> progressText;
    Ref<Component> foundWords;   // All about them; gives way to a word's meaning.
    Ref<Column> facts;
    Ref<Component> text_GoldEarn;   // What a full one pays.
    Ref<Plate> extraWordMessage;    // The word drawn last was found long ago.
    Ref<Component> wordsTitle;
    Ref<Component> list;
    Ref<Grid> container;
    Ref<Button> claimButton;
    Ref<Button> rewardedButton;
    Ref<Button> wordListButton;
    Ref<Component> dictionaryBlock;
    Ref<DictionaryItem> dictionaryItem;

    void OnStart() override;
    void OnFrame() override;
    void Close() override;
    bool VideoRewarded(VideoRewardType kind) override;

    void ShowDictionary(const std::string& word);
    void OnCloseDic();
    void OnClaimClick();
    void OnClickWordList();

private:
    void Claim(bool isX2);
    void UpdateTarget();
    void UpdateUI();
    void ShowListExtraWord();
    void Fit();   // The panel is as high as what stands on it.

    float highest_ = 0;   // Of the panel; a word's meaning needs all of it.
};
