/*
 * Shows the state of CountdownGift on a button: hidden without a gift, with the time left while it
 * counts, and glowing when it can be claimed. Each onCountDown leads to Update, which works
 * everything out anew. A key in flight calls Await and then Receive, which hold back a button that
 * isn't visible yet. The guide is only noted on arrival and opens in a later frame, once play is
 * quiet.
 */
#include "game/events/collect_event_button.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/events/countdown_gift.h"
#include "game/level_flow/level_items.h"
#include "game/level_flow/main_controller.h"
#include "game/locale/time_text.h"
#include "game/play/board_base.h"
#include "game/play/play_host.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/prefs_events.h"
#include "game/ui/feature_button.h"
#include "game/ui/guides/guide_veil.h"
#include "game/ui/sound.h"

SCENE_CLASS(CollectEventButton, Behaviour)

namespace {

constexpr float kSignFromBottom = 559;   // Of the one against short words.

}   // namespace

void CollectEventButton::OnCreate() {
    instance = this;
}

void CollectEventButton::OnStart() {
    // The owner must be a FeatureButton; the cast doesn't check it.
    auto& button = static_cast<FeatureButton&>(Owner());
    Listen(button.click, [] {
        DialogController::instance->ShowDialog(DialogType::CollectEvent,
                                               DialogShow::REPLACE_CURRENT);
    });
    Listen(CountdownGift::onCountDown, [this] { Update(); });
    Update();
}

void CollectEventButton::Await() {
    awaits_ = true;
    Update();
}

void CollectEventButton::Receive() {
    // Cleared before Update, which would otherwise keep the button hidden.
    awaits_ = false;
    Update();
    Sound::Play(Sound::Others::CountDownReward);
    PunchScale(Owner(), 0.3f, 0.5f, 5, 0.4f);
    introduces_ = !Prefs::IsShowGuideCountDown;
}

void CollectEventButton::Update() {
    auto& button = static_cast<FeatureButton&>(Owner());
    const bool isSeen = button.ActiveSelf();
    const bool isDue =
        CountdownGift::IsOnEvent() && BoardBase::current->Rules().mode == PlayMode::MAIN;
    // Waiting holds back only a button that isn't there yet; one already seen stays when another
    // key sets out.
    button.SetActive(isDue && (isSeen || !awaits_));
    if (!button.ActiveSelf()) return;
    const bool isReady = CountdownGift::State() == CountdownGift::StateCountDown::DONE;
    button.SetIcon(CountdownGift::Box());
    // glows still has the value of the last Update, so the button jumps once, when the gift
    // becomes ready.
    if (isReady && !button.glows) PunchScale(button, 0.2f, 0.5f, 5, 0.4f);
    button.glows = isReady;
    if (isReady)
        button.SetTag(Text::Key("common_claim"), FeatureButton::Tag::Claim);
    else
        button.SetTag(TimeText::FormatTimeEndDefaut(CountdownGift::GetTimeCountDownRemain()),
                      FeatureButton::Tag::Name);
}

void CollectEventButton::OnFrame() {
    if (introduces_ && PlayHost::Current().IsQuiet()) Introduce();
    BoardBase::current->MoveForbiddenContent(kSignFromBottom);
    WithholdSign(MainController::instance && MainController::instance->items->IsLeftPlaceTaken());
}

void CollectEventButton::OnDisable() {
    // The board may be gone already when the screen closes.
    if (!BoardBase::current) return;
    BoardBase::current->MoveForbiddenContent(BoardBase::kForbiddenFromBottom);
    WithholdSign(false);
}

void CollectEventButton::WithholdSign(bool withheld) {
    if (auto& sign = BoardBase::current->forbiddenContent) sign->Withhold(withheld);
}

// The first one grows out of a veil.
void CollectEventButton::Introduce() {
    // Cleared even if there is no place for the guide. The preference then stays unset, so the
    // next key tries again.
    introduces_ = false;
    Component* place = PlayHost::Current().GuidePlace();
    if (!place) return;
    Prefs::IsShowGuideCountDown = true;
    auto& veil = place->Spawn<GuideVeil>("countdown_guide");
    veil.Shine(Owner());
    veil.Touch(Owner());
    veil.Say(Text::Key("collectEventDialog_introduction"));
    veil.Listen(veil.touchedBeside, [&veil] { veil.Close(); });
    veil.Listen(static_cast<FeatureButton&>(Owner()).click, [&veil] { veil.Close(); });
    veil.Open();
}
