/*
 * Shows a world's title row as locked, closed or open, and passes a touch on to ContentTrelvan.
 * Show and OnButtonClick both ask IsLocked themselves, so a touch goes by the state at that moment
 * and not by what was last drawn.
 */
#include "game/shell/select_level/trelvan_item.h"

#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "game/locale/data_multi_language.h"
#include "game/shell/select_level/content_trelvan.h"
#include "game/ui/colors.h"
#include "game/ui/toast.h"

SCENE_CLASS(TrelvanItem, Component, title, lockIcon, chevron, OnButtonClick)

namespace {

constexpr Color kUnlockColor = Color::Hex(0xFFFFFF);
constexpr Color kLockColor = Colors::Soft;

}   // namespace

void TrelvanItem::Show(int word, bool isActive) {
    wordID = word;
    const bool isLocked = ContentTrelvan::IsLocked(word);
    // Worlds count from 0, but players see them from 1.
    title->SetText(Join(DataMultiLanguage::Get("sellectLevel_text_words"), " ", word + 1));
    title->SetFace(isLocked ? "ui/world_closed" : "ui/world_open");
    title->textColor = isLocked ? kLockColor : kUnlockColor;
    lockIcon->SetActive(isLocked);
    chevron->SetActive(!isLocked);
    // A quarter turn marks the world whose road is open.
    chevron->rotation = isActive ? -90 : 0;
}

void TrelvanItem::OnButtonClick() {
    if (ContentTrelvan::IsLocked(wordID))
        return Toast::ShowMessage(Text::Key("sellectLevel_text_word_Lock"));
    ContentTrelvan::instance->ResetOnWordOpend(wordID);
}
