/*
 * Fills the dialog with a page and a dot for each word, then opens the last page. The words come
 * from the touched square or from the level in progress, as a flag in ConfigController says.
 */
#include "game/play/found/dictionary_dialog.h"

#include <algorithm>

#include "engine/core/scene_class.h"
#include "engine/ui/box.h"
#include "game/play/found/dictionary_item.h"
#include "game/play/play_host.h"
#include "game/state/config_controller.h"
#include "game/ui/lists/snap_scroll_rect_dictionary.h"

SCENE_CLASS(DictionaryDialog, Dialog, snapScrollRectDictionary, indicatorsBlock, emptyText)

void DictionaryDialog::OnStart() {
    Dialog::OnStart();
    const ConfigController& config = ConfigController::instance;
    const std::vector<std::string> words =
        config.isShowDicByClickCell ? config.listWordPass : PlayHost::Current().WordPass();
    emptyText->SetActive(words.empty());

    SnapScrollRectDictionary& pages = *snapScrollRectDictionary;
    for (const std::string& word : words) {
        pages.content->Spawn<DictionaryItem>("dictionary_item").LoadDictionary(word);
        pages.indicators.push_back(indicatorsBlock->Spawn("page_dot").Find("inFront"));
    }
    const float wide = indicatorsBlock->PreferredSize().x;
    // Shrinks the dots to the pages' width but never enlarges them: 900 of dots on 600 of pages
    // gives 0.67.
    const float fitting = std::min(1.0f, pages.Size().x / std::max(wide, 1.0f));
    indicatorsBlock->scale = {fitting, fitting};
    indicatorsBlock->SetActive(words.size() > 1);
    if (words.empty()) return;
    pages.InitPoints(static_cast<int>(words.size()));
    // Needs the early return above: without words this would ask for page -1.
    pages.SetPage(static_cast<int>(words.size()) - 1);
}

void DictionaryDialog::Close() {
    // Left set, it would limit the next opening to the touched square's words.
    ConfigController::instance.isShowDicByClickCell = false;
    Dialog::Close();
}
