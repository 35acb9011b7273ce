/*
 * Covers a dialog with an earned gift: the other children of the parent fade out, the closed box
 * pops in, shakes and opens, and the prize rises from it. Both forms of Open end in the same
 * Unpack routine, which shows the claim button last. Nothing here ends the show but Leave, which
 * fades the panel away and brings the siblings back.
 */
#include "game/events/prize_panel.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(PrizePanel, Component, rays, box, prize, thing, amount, claimButton)

namespace {

constexpr float kFade = 0.25f;
constexpr float kBoxComes = 0.35f;
constexpr float kPrizeComes = 0.4f;
constexpr float kPrizeBelow = 210;   // It rises out of the box.
constexpr float kLeaves = 0.3f;

}   // namespace

void PrizePanel::Open(const std::string& closedBox, const Const::Reward& reward) {
    const bool isCoins = reward.kind == VirtualCurrencyNameType::COIN;
    Open(closedBox, isCoins ? "icons/coin" : MonoUtils::ChooseMaterial(reward.kind),
         Join('x', reward.amount));
}

void PrizePanel::Open(const std::string& closedBox, PicturePath picture, const std::string& text) {
    Show();
    SetSiblingIndex(Parent()->ChildCount() - 1);   // Also over what a day's own layout has added.
    // Leave has faded this to 0 and locked the button, so a second opening must undo both.
    alpha = 1;
    thing->SetPicture(std::move(picture));
    amount->SetText(text);
    claimButton->interactable = true;
    FadeDialog(0);
    Run(Unpack(closedBox));
}

// The name is taken by value, as the routine runs on after Open has returned.
Routine PrizePanel::Unpack(std::string closedBox) {
    box->SetPicture(closedBox);
    // From() plays from the given value to the present one, hence the scale is first put back to
    // 1.
    box->scale = {1, 1};
    ScaleTo(*box, 0.4f, kBoxComes).From().With(Ease::OutBack);
    rays->alpha = prize->alpha = 0;
    claimButton->Hide();
    co_await Seconds(kBoxComes);
    ShakeScale(*box, 0.1f, 0.3f);
    co_await Seconds(0.3f);

    Sound::Play(Sound::Others::OpenGift);
    box->SetPicture(closedBox + "_open");
    FadeTo(*rays, 1, kPrizeComes);
    prize->alpha = 1;
    prize->scale = {1, 1};
    ScaleTo(*prize, 0.2f, kPrizeComes).From().With(Ease::OutBack);
    MoveYTo(*prize, prize->position.y - kPrizeBelow, kPrizeComes).From().With(Ease::OutBack, 1);
    claimButton->Show();
    claimButton->scale = {1, 1};
    ScaleTo(*claimButton, 0.6f, 0.3f).From().With(Ease::OutBack);
}

void PrizePanel::Leave() {
    claimButton->interactable = false;
    FadeTo(*this, 0, kLeaves).Then([this] { Hide(); });
    FadeDialog(1);
}

void PrizePanel::FadeDialog(float alpha) {
    for (Component* part : Parent()->Children())
        if (part != this) FadeTo(*part, alpha, kFade);
}
