/*
 * Shows the honey, the count and the words of the jar, and pays when it is full. UpdateUI chooses
 * the buttons by whether the jar is full, and ShowListExtraWord builds the rows. Fit then sets the
 * panel's height from what is visible, so it has to run after each such change. Claim books the
 * coins, takes the paid words out and draws everything again. A touched word puts its meaning in
 * place of the list.
 */
#include "game/play/found/extra_word_dialog.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/input/input.h"
#include "engine/ui/box.h"
#include "engine/ui/button.h"
#include "game/analytics/analytics_remote.h"
#include "game/monetization/ads/rewarded_button.h"
#include "game/play/found/dictionary_item.h"
#include "game/play/found/extra_word.h"
#include "game/play/found/word_list_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_progress.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(ExtraWordDialog, Dialog, honey, progressText, foundWords, facts, text_GoldEarn,
            extraWordMessage, wordsTitle, list, container, claimButton, rewardedButton,
            wordListButton, dictionaryBlock, dictionaryItem, OnCloseDic, OnClaimClick,
            OnClickWordList)

namespace {

// Of the honey's picture that is seen in an empty and in a full jar.
constexpr float kEmpty = 0.04f;
constexpr float kFull = 0.69f;
constexpr float kLowestButton = 69;   // Above the panel's lower edge, as is the next one.
constexpr float kSecondButton = 169;
constexpr float kAboveButton = 71;   // From a button's middle to the list.
constexpr float kFactsAt = 276;      // Below the panel's upper edge.
constexpr float kBelowFacts = 14;

}   // namespace

void ExtraWordDialog::OnStart() {
    Dialog::OnStart();
    // Comes first, since the count, the buttons and the honey all depend on the target.
    UpdateTarget();
    const std::string already = ExtraWord::instance ? ExtraWord::instance->ExtraWordAlready : "";
    extraWordMessage->SetActive(!already.empty());
    extraWordMessage->SetText(already);
    honey->amount = kEmpty;
    // Read before the first Fit, which may shrink the panel.
    highest_ = panel->size.y;
    // The claim button's place depends on whether this one is seen, so a change of it moves the
    // list and the panel too.
    Listen(rewardedButton->Get<RewardedButton>()->onChanged, [this] { Fit(); });
    UpdateUI();
    ShowListExtraWord();
}

void ExtraWordDialog::OnFrame() {
    // With a meaning open, the back key returns to the list and leaves the dialog open.
    if (Input::BackPressed() && dictionaryBlock->Active()) return OnCloseDic();
    // The close button is hidden while the jar is full, so then the back key cannot leave either.
    if (closeButton->ActiveSelf()) Dialog::OnFrame();   // The back key does the same.
}

void ExtraWordDialog::Close() {
    // The hint holds for one visit.
    if (ExtraWord::instance) ExtraWord::instance->ExtraWordAlready.clear();
    Dialog::Close();
}

// A jar that is full stays so until it has paid.
void ExtraWordDialog::UpdateTarget() {
    const int target = Analytics::NumWordExtraCollect;
    if (target >= 1 && !ExtraWord::IsFull()) Prefs::extraTarget = target;
}

void ExtraWordDialog::UpdateUI() {
    const int count = static_cast<int>(WordListController::GetExtraWord().size());
    const int target = ExtraWord::Target();
    const bool isFull = count >= target;
    closeButton->SetActive(!isFull);
    wordListButton->SetActive(!isFull);
    claimButton->SetActive(isFull);
    rewardedButton->SetActive(isFull);
    text_GoldEarn->SetActive(!isFull);   // The button says it.
    progressText->SetText(Join(count, "/", target));
    const float part = std::min(static_cast<float>(count) / static_cast<float>(target), 1.0f);
    // Starts from the amount shown now, which OnStart has set to the empty jar's. Half full ends
    // at 0.04 + 0.65 * 0.5 = 0.365.
    ValueTo(*this, honey->amount, Lerp(kEmpty, kFull, part), 0.6f,
            [this](float amount) { honey->amount = amount; });
    if (ExtraWord::instance) ExtraWord::instance->UpdateUI();
}

void ExtraWordDialog::ShowListExtraWord() {
    const std::vector<std::string> words = WordListController::GetExtraWord();
    wordsTitle->SetActive(!words.empty());
    container->DestroyChildren();
    for (const std::string& word : words) {
        Button& row = container->Spawn<Button>("extra_word_row");
        row.SetText(Letters::Upper(word));
        row.SetClick(*this, [this, word] { ShowDictionary(word); });
        row.interactable = DictionaryItem::HasLanguage();
        if (!row.interactable) row.SetFace("ui/band");   // Nothing to open.
    }
    Fit();
}

void ExtraWordDialog::Fit() {
    // Laid out now, because the sizes are read just below.
    facts->ArrangeNow();
    container->ArrangeNow();
    // Moves up to make room for the rewarded button below it.
    claimButton->position.y = rewardedButton->Active() ? kSecondButton : kLowestButton;
    list->margins.top = kFactsAt + facts->Size().y + kBelowFacts;
    list->margins.bottom = claimButton->position.y + kAboveButton;
    // With facts 100 high, words 200 high and one button: 390 + 200 + 140 = 730, unless the
    // panel's first height is less.
    const float needed = list->margins.top + container->Size().y + list->margins.bottom;
    panel->size.y = dictionaryBlock->ActiveSelf() ? highest_ : std::min(needed, highest_);
}

void ExtraWordDialog::OnClaimClick() {
    Claim(false);
}

bool ExtraWordDialog::VideoRewarded(VideoRewardType) {
    // A video that ends when the jar is no longer full pays nothing.
    if (!ExtraWord::IsFull()) return false;
    Claim(true);
    return true;
}

void ExtraWordDialog::Claim(bool isX2) {
    if (!ExtraWord::IsFull()) return;
    const int coins = Const::GOLD_EXTRA_WORD * (isX2 ? 2 : 1);
    // The sum is booked before the words go; its ticket is handed on to the flying coins.
    const int ticket =
        CurrencyController::Owe({.amount = coins, .from = VirtualCurrencyFrom::EXTRA_WORD});
    WordListController::ClearAllExtraWordProcess();
    // The jar has paid, so a changed target can take effect now, before UpdateUI shows it.
    UpdateTarget();
    Sound::Play(Sound::Others::ClaimExtraWord);
    MonoUtils::MoveGolds(ticket, {.from = honey->WorldPosition()});
    UpdateUI();
    ShowListExtraWord();
}

void ExtraWordDialog::OnClickWordList() {
    // The word list takes the hinted word over and clears it in ExtraWord, so the message here
    // would be out of date on return.
    extraWordMessage->Hide();
    DialogController::instance->ShowDialog(DialogType::WordList, DialogShow::STACK);
}

void ExtraWordDialog::ShowDictionary(const std::string& word) {
    foundWords->Hide();
    dictionaryBlock->Show();
    // After the block is shown: Fit gives the panel its full height only then.
    Fit();
    dictionaryItem->LoadDictionary(word);
}

void ExtraWordDialog::OnCloseDic() {
    dictionaryBlock->Hide();
    Fit();
    foundWords->Show();
}
