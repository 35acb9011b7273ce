#pragma once

#include "engine/core/date_time.h"
#include "game/monetization/spin/lucky_spin.h"
#include "game/shell/dialog.h"

class Button;
class Label;
class Particles;
class Picture;

// The lucky wheel. A touch decides all (`LuckySpin`); the rest only shows it.
class LuckySpinDialog : public Dialog {
public:
    Ref<PrizeWheel> wheel;
    Ref<Component> earnBonus;   // The note that tells the prize.
    Ref<Picture> goldShow;
    Ref<Label> textGoldEarn;
    Ref<Particles> confetti;

    Ref<Button> spinButton;
    Ref<Label> spinsLeftText;
    Ref<Component> blockButtonBuySpin;   // Ways to another spin when none is left.
    Ref<Button> spinVipButton;
    Ref<Label> numSpinVipText;
    Ref<Component> spinVipButtonOff;   // Takes its place until midnight.
    Ref<Label> timerSpinVip;

    Ref<Component> packs;   // Both below, and what they say.
    Ref<Component> blockBuy;
    Ref<Label> packText;
    Ref<Button> priceButton;
    Ref<Component> blockBonus;   // For two packs.
    Ref<Button> btnClaimFree;
    Ref<Label> bonusText;

    void OnStart() override;
    void InitTextByLanguage() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnPause() override;
    bool VideoRewarded(VideoRewardType kind) override;

    void UpLabelSpin();   // Shows what can be done now.
    void OnSpinClick();
    void SpinVip();
    void ClickBuyProduct();
    void AddSpinEffectWhenClaim();

private:
    void ClickSpinLucky(bool isFromAd);
    Routine TurnWheel(LuckySpin::Win win);
    void ShowPrize(VirtualCurrencyNameType kind, int amount);
    void CountDownTimer();

    bool isSpinning_ = false;   // Until all has been shown.
    bool isTurning_ = false;
    bool hasLanded_ = false;   // The prize, at the counter.
    int lastResult_ = 0;
    int ticket_ = 0;          // Of the prize, until it flies.
    DateTime endDate_;        // When members get new spins.
    float panelHeight_ = 0;   // With packs.
};
