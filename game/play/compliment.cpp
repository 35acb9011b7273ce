/*
 * Listens to the play events and puts a word of praise on a banner. Depending on the mode's rules,
 * praise comes at once or through `ShowRandom`, which waits a moment and passes over the first
 * answer after a mistake. The banner's animator tells whether praise is on view, so no flag is
 * kept for that.
 */
#include "game/play/compliment.h"

#include "engine/anim/animator.h"
#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"
#include "game/locale/data_multi_language.h"
#include "game/play/board_base.h"
#include "game/play/levels/game_level_loader.h"
#include "game/play/text_preview.h"
#include "game/play/wheel/drawer_base.h"
#include "game/play/wheel/pan.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/ui/sound.h"

SCENE_CLASS(Compliment, Component, contentText)

namespace {

constexpr float kRandomDelay = 0.7f;

}   // namespace

void Compliment::OnCreate() {
    instance = this;
}

void Compliment::OnStart() {
    Listen(PlayEvents::onPraise, [this] {
        if (BoardBase::current->Rules().praise == ModeRules::Praise::EveryAnswer)
            ShowRandom();
        else
            ShowCompliment();
    });
    Listen(PlayEvents::onWordDrawn, [this](const DrawnWord& drawn) {
        const Verdict verdict = drawn.judgement.verdict;
        // A repeated word costs the praise just as a wrong one does.
        if (verdict == Verdict::Wrong || verdict == Verdict::Repeated) stateCompliment_ = false;
    });
    Listen(PlayEvents::onWordBegun, [this] {
        auto& banner = *contentText->Get<Animator>();
        if (!banner.IsIdle()) banner.Play("leave");
    });
}

void Compliment::ShowCompliment() {
    auto& banner = *contentText->Get<Animator>();
    // A banner still on view is left to finish, and this praise is dropped, not queued.
    if (!banner.IsIdle()) return;
    contentText->SetText(Word());
    banner.Play("show");
    Sound::Play(Sound::praise);
    TextPreview::instance->FadeOut(false, 0);
    // Some scenes may have no pan, so the effect is optional.
    if (Pan::instance) Pan::instance->ShowComplimentEffect();
}

void Compliment::ShowRandom() {
    const bool first = !std::exchange(hasPraised_, true);
    // The flag is set even when this answer goes without praise. After a mistake, the next answer
    // returns here and the one after it is praised.
    if (!std::exchange(stateCompliment_, true) && !first) return;
    After(kRandomDelay, [this] {
        // Asked after the delay, since the player may have begun a new word by then, and the
        // banner would cover its preview.
        if (!DrawerBase::current->IsDragging()) ShowCompliment();
    });
}

bool Compliment::IsShown() const {
    return !contentText->Get<Animator>()->IsIdle();
}

std::string Compliment::Word() {
    const std::string all = DataMultiLanguage::Get("compliment_words");
    const auto words = SplitLevelText(all);
    if (CUtils::GetIDLanguage() != 0) return std::string(CUtils::GetRandom(words));
    // Drawn once and kept as long as this object lives; other languages draw anew for each praise.
    if (textShowInLevel_.empty()) textShowInLevel_ = CUtils::GetRandom(words);
    return textShowInLevel_;
}
