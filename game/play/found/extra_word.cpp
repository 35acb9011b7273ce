/*
 * Takes in dictionary words that are no answers here, and shows how full the jar is. A new word is
 * stored at once and flies afterwards; the count on the jar is read from the store again when it
 * lands. A word found before only brings up a message. A full jar opens its dialog as soon as the
 * host is quiet.
 */
#include "game/play/found/extra_word.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/effect_hint.h"
#include "game/play/found/word_list_controller.h"
#include "game/play/play_events.h"
#include "game/play/play_host.h"
#include "game/play/text_preview.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_progress.h"
#include "game/ui/sound.h"

SCENE_CLASS(ExtraWord, Component, jar, progress, numExtraWordText, lightOpenEffect, imageClaim,
            existMessage)

namespace {

constexpr float kAside = 200;
constexpr float kReadingSeconds = 3;

int Count() {
    return static_cast<int>(WordListController::GetExtraWord().size());
}

}   // namespace

int ExtraWord::Target() {
    // At least 1, because UpdateUI and the dialog divide by it.
    return std::max(Prefs::extraTarget.Get(), 1);
}

bool ExtraWord::IsFull() {
    return Count() >= Target();
}

void ExtraWord::OnCreate() {
    instance = this;
    // Hidden until the first extra word has been collected; SlideIn then brings it in.
    jar->SetActive(!Prefs::FirstCollectExtraWord || Prefs::isShowNoXLettersWord);
    existMessage->Hide();
}

void ExtraWord::OnStart() {
    UpdateUI();
}

void ExtraWord::ProcessWorld(const std::string& word) {
    if (DictionaryManager::CheckExtraWordByLanguage(word))
        AddNewExtraWord(word);
    else
        ShowMessage(word);
}

void ExtraWord::AddNewExtraWord(const std::string& word) {
    const Position at = Prefs::CurrentPosition();
    WordListController::Note({.word = word,
                              .isExtraWord = true,
                              .level = at.level,
                              .subworld = at.subWorld,
                              .world = at.world});
    std::vector<std::string> ofLevel = Prefs::GetExtraWords(at.world, at.subWorld, at.level);
    ofLevel.push_back(word);
    Prefs::SetExtraWords(at.world, at.subWorld, at.level, ofLevel);
    ++Prefs::totalExtraAdded;

    // Kept until a flight lands. A second word found meanwhile sees the stored flag already
    // cleared, and must not reset this one.
    isFirst_ |= Prefs::FirstCollectExtraWord;
    if (isFirst_) Prefs::FirstCollectExtraWord = false;

    Sound::Play(Sound::Others::ExtraWord);
    PlayEvents::onExtraWord(word);
    After(0.2f, [this] { Fly(); });
}

void ExtraWord::Fly() {
    if (!jar->ActiveSelf()) SlideIn();
    const Vec2 from = TextPreview::instance ? TextPreview::instance->WorldPosition() : Vec2{};
    EffectHint::StartEffectExtraWord(from, *jar, IfAlive([this] { OnTextMoveToComplete(); }));
}

void ExtraWord::SlideIn() {
    jar->Show();
    // The tween runs from the shifted place to the jar's own: with x at 300 it starts at 100.
    MoveXTo(*jar, jar->position.x - kAside, 0.8f).From().With(Ease::OutBack, 1);
}

void ExtraWord::OnTextMoveToComplete() {
    UpdateUI();
    // Cleared as it is read, so two words in flight report the first one once.
    if (std::exchange(isFirst_, false)) PlayEvents::onFirstExtraWord();
}

void ExtraWord::ShowMessage(const std::string& word) {
    if (TextPreview::instance) {
        TextPreview::instance->VibratePreviewText();
        TextPreview::instance->AnimScaleContent();
    }
    const std::string upper = Letters::Upper(word);
    const std::vector<std::string> inJar = WordListController::GetExtraWord();
    const bool isInJar = std::ranges::find(inJar, upper, Letters::Upper) != inJar.end();
    // Set only for words that have left the jar; one still in it is in the dialog's list anyway.
    ExtraWordAlready = isInJar ? "" : upper;

    // The same word drawn again while its message shows does not start the animation anew.
    if (std::exchange(messageWord_, upper) == upper) return;   // It stays as it is.
    // Otherwise the earlier word's closing steps would hide the new message too soon.
    KillTweens(*existMessage);
    existMessage->SetText(upper);
    existMessage->Show();
    existMessage->scale = {};
    ScaleTo(*existMessage, 1, 0.3f).With(Ease::OutBack).Then([this] {
        ScaleTo(*existMessage, 0, 0.3f).With(Ease::InBack).After(kReadingSeconds).Then([this] {
            existMessage->Hide();
            // From here on the same word can bring the message up again.
            messageWord_.clear();
        });
    });
}

void ExtraWord::UpdateUI() {
    const int count = Count();
    numExtraWordText->SetText(std::to_string(count));
    // 7 words of 10 fill 0.7 of the ring; 13 of 10 stay at 1.
    const float part = std::min(static_cast<float>(count) / static_cast<float>(Target()), 1.0f);
    ValueTo(*this, progress->amount, part, 0.2f, [this](float value) { progress->amount = value; });

    const bool isFull = count >= Target();
    lightOpenEffect->SetActive(isFull);
    imageClaim->SetActive(isFull);
    // Every update drops the opening that still waits, so several updates cannot pile up dialogs,
    // and a jar that has just paid no longer opens one.
    Stop(opening_);
    if (isFull) opening_ = Run(OpenDialog());
}

Routine ExtraWord::OpenDialog() {
    co_await PlayHost::Quiet();
    DialogController::instance->ShowDialog(DialogType::ExtraWord, DialogShow::REPLACE_CURRENT);
}
