/*
 * Takes a won level from its score to the loading of the next scene. OnStart books the score and
 * sets the texts to their old values, Play then animates them to the new ones, and the buttons may
 * appear before it has finished. `stage_` settles the races: ShowBlockButton and NextLevel may be
 * called from several places, and the first call wins. A level that ends a chapter adds a gift,
 * paid through ChapterGift's ticket. A watched video leads through RewardedVideoDialog to the same
 * NextLevel as the plain buttons.
 */
#include "game/level_flow/win_dialog.h"

#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/analytics/analytics_play.h"
#include "game/analytics/user_detect_controller.h"
#include "game/events/achievement_controller.h"
#include "game/events/ladder/brain_master_button.h"
#include "game/events/special_event_button.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/events/weekday/event_button.h"
#include "game/garden/button_butter_garden.h"
#include "game/level_flow/chapter_gift.h"
#include "game/level_flow/gift_box.h"
#include "game/level_flow/level_items.h"
#include "game/level_flow/main_controller.h"
#include "game/level_flow/rewards/reward_button_controler.h"
#include "game/level_flow/rewards/ui_rewarded_button.h"
#include "game/level_flow/win_prompts.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/rewarded_button.h"
#include "game/monetization/shop/store_flow.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/tournament/button_butterfly_tournament.h"
#include "game/play/items/icon_event.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_guides.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "game/ui/feature_button.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(WinDialog, Component, content, title, scores, acorn, textScores, chapterName,
            chapterText, sliderWin, effectSliderWin, giftEndInSlider, giftEndChapter, lavelXInGift,
            lavelXGold, textBonus, blockButton, continueButton, claimButton, homeButton,
            dictionaryButton, card, videos, btnX2EndLevel, btnX2EndChapter, sides, piggyButton,
            eventButtons, eventButtonSpecial, questButton, brainMasterButton,
            wordSpellingEventButton, btnButterGarden, buttonButterflyTournament, OnContinueClick,
            OnHomeClick, OnDictionaryClick)

namespace {

constexpr Log kLog{"WinDialog"};
constexpr float kArrival = 0.25f;   // Seconds until the first acorn lands, and counts.
constexpr float kCounting = 0.4f;
constexpr float kClaim = 0.9f;   // Until a chapter's gift can be taken, also before it has opened.
constexpr float kLongestCounting = 2;
constexpr float kLeaving = 0.3f;
constexpr float kPetalsLeave = 1;   // While the next chapter's landscape dawns.

constexpr int kMostAcorns = 6;   // That are seen to fly.
constexpr float kAcornFlight = 0.26f;
constexpr float kBetweenAcorns = 0.05f;

constexpr float kVideoRoom = 99;      // That the paper has for a video's button,
constexpr float kButtonsLower = 26;   // and how far the others step down.
constexpr float kFitting = 0.2f;      // Seconds in which it follows.
constexpr int kOfferMovesFrom = 12;   // Levels.

// Beside a video that pays more, the plain way on comes later for those who might watch it.
constexpr int kHoldsBackFromLevel = 51;
constexpr float kHeldBack = 1.5f;

}   // namespace

void WinDialog::OnCreate() {
    // The first dialog stays the instance; a second one removes itself and leaves the pointer
    // alone.
    if (instance && instance.Get() != this) return Destroy();
    instance = this;
}

void WinDialog::Prepare() {
    std::vector<std::string> pictures;
    for (const Picture* picture : GetInChildren<Picture>())
        pictures.push_back(picture->Path());
    Texture::Prepare(pictures);
}

void WinDialog::OnEnable() {
    if (MainController::instance) MainController::instance->HideUIGamePlay();
}

void WinDialog::OnStart() {
    auto& level = *MainController::instance;
    level_ = level.position;
    isLastLevel_ = level.isLastLevel;
    // Both must hold. A level that closes a chapter but isn't the last one is treated as an
    // ordinary level, without a gift. The texts, the timer and Play below all depend on this, so
    // it is settled first.
    isChapterEnd_ = isLastLevel_ && ChapterGift::EndsWith(level_);
    if (isChapterEnd_) MonoUtils::SetIndicatorGold_PlayerUp(*this);   // For the gift's coins.
    ++DialogControllerNew::instance->NumLevelPassOnSession;
    ++ConfigController::instance.numLevelPassThisSession;
    DialogController::instance->CloseCurrentDialog();

    // Has to precede ShowTexts and Play, which use the old and new scores it stores.
    AddScore();
    if (isLastLevel_) {
        CUtils::SetSendEventStartLevelCurrent(false);
        RealtimeDBController::PostLevelMaxProfileToDB();
        RealtimeDBController::CheckGameDataHasBeenInServer();
        RealtimeDBController::SynDataUSerModel();
    }
    CUtils::SetShowDialogRewardBee(false);
    AchievementController::UpdateNumAchievement();
    ShowTexts();
    Run(Play());
    // A second way to the buttons beside Play, which needs 0.25 + 0.4 + 0.5 or 1 second, so 1.15
    // or 1.65, before it shows them. An ordinary level has them at once, a chapter's end after 0.9
    // s. With a prompt due, Play is normally first and the 2 s here are a fallback.
    CallLater("ShowButtons", isChapterEnd_ ? kClaim : 0, [this] {
        if (isChapterEnd_ || !IsWinPromptDue(*this)) return ShowBlockButton();
        // What comes after the counting would never be seen by quick hands: this once they wait.
        CallLater("ShowButtons", kLongestCounting, [this] { ShowBlockButton(); });
    });
}

void WinDialog::AddScore() {
    const int ofLevel = CUtils::GetScoreThisLevel();
    scoreStart_ = CUtils::GetScoreUser();
    // The sum is stored before anything is animated, so leaving early costs no points. With 950
    // points and 70 from the level, the display later counts towards 1020.
    scoreUser_ = scoreStart_ + ofLevel;
    CUtils::SetScoreUser(scoreUser_);
    // Emptied once added, so the same points can't be added again.
    CUtils::SetScoreThisLevel(0);
    AchievementController::UpdateProgressQuestDaily(QuestEventDaily::CollectCalmness, ofLevel);
}

void WinDialog::ShowTexts() {
    const int number = level_.Index() + 1;
    const int place = ChapterGift::Place(level_), size = ChapterGift::Size(level_);
    title->SetText(DataMultiLanguage::Get("winDialogChapter_text_levelComplete", number));
    textScores->SetText(valueCoreShow(scoreStart_));
    chapterName->SetText(ChapterGift::Range(ChapterGift::First(level_), size));
    // Still the state before this level: the third of five starts at 2/5, and ShowEffectSlider
    // moves it to 3/5.
    chapterText->SetText(Join(place - 1, "/", size));
    sliderWin->max = static_cast<float>(size);
    sliderWin->steps = size;
    sliderWin->SetValue(static_cast<float>(place - 1));

    lavelXInGift->SetActive(ChapterGift::isTriple);
    lavelXGold->SetActive(ChapterGift::isTriple);
    textBonus->SetText(DataMultiLanguage::Get("winDialogChapter_text_bonus", GoldReward()));
    claimButton->SetText(DataMultiLanguage::Get("common_claim_amount", GoldReward()));
    // `number` is the level just won, counted from 1, so index 11 is level 12 and the button says
    // 13.
    continueButton->SetText(Join(DataMultiLanguage::Get("common_level"), " ", number + 1));
    claimButton->SetActive(isChapterEnd_);
    continueButton->SetActive(!isChapterEnd_);
    homeButton->SetActive(!isChapterEnd_ && number >= 2);
    dictionaryButton->SetActive(!isChapterEnd_ && ConfigController::GetLevelMaxReached() >= 2 &&
                                CUtils::GetIDLanguage() == 0);
    blockButton->Hide();
    sides->SetActive(!isChapterEnd_);

    btnX2EndLevel->SetActive(!isChapterEnd_);
    // A gift that is already tripled isn't offered for doubling.
    btnX2EndChapter->SetActive(isChapterEnd_ && !ChapterGift::isTriple);
    btnX2EndChapter->SetText(DataMultiLanguage::Get("common_claim_amount", 2 * GoldReward()));
    for (const Component* button :
         {btnX2EndLevel.Get(), static_cast<Component*>(btnX2EndChapter.Get())}) {
        auto& video = *button->Get<RewardedButton>();
        // Before Listen, so that a change made here isn't animated; MakeVideoRoom below sets the
        // first layout in one step.
        video.UpdateButton();
        Listen(video.onChanged, [this] {
            // A button may change again while the card is still adapting. The new tween starts
            // from the share reached so far, so nothing jumps.
            KillTween(fitting_);
            fitting_ = ValueTo(*this, videoRoom_, OffersVideo() ? 1 : 0, kFitting,
                               [this](float share) { MakeVideoRoom(share); });
        });
    }
    MakeVideoRoom(OffersVideo() ? 1 : 0);
    const bool isBees = MainController::instance->items->IsEarnedBeeEndLevel;
    // Decided now, as the video button may have gone by the time the player leaves. The offer
    // moves on only if it was really on show: with bees or a chapter's gift,
    // RewardButtonControler's offer wasn't.
    movesOffer_ =
        OffersVideo() && isLastLevel_ && !isChapterEnd_ && !isBees && number >= kOfferMovesFrom;
}

bool WinDialog::OffersVideo() const {
    return btnX2EndLevel->ActiveSelf() || btnX2EndChapter->ActiveSelf();
}

void WinDialog::MakeVideoRoom(float share) {
    // Works with the difference to the last share, so repeated or interrupted calls don't add up.
    // From 0 to 0.5 the card grows by 49.5, its position drops by 24.75 and the buttons by 13;
    // going back to 0 undoes exactly that.
    const float more = share - std::exchange(videoRoom_, share);
    card->size.y += more * kVideoRoom;
    card->position.y -= more * kVideoRoom / 2;
    blockButton->position.y -= more * kButtonsLower;
}

Routine WinDialog::Play() {
    content->Play("show");
    Sound::PlayDialogSound(Sound::ui_slider_show, 1);
    FlyAcorns();
    for (const auto& button : {homeButton, dictionaryButton})
        ScaleTo(*button, 0, 0.3f).From().With(Ease::OutBack).After(0.1f);
    co_await Seconds(kArrival);
    co_await ShowEffectSlider();
    // The buttons come after 0.9 s, so the gift may have been claimed before the counting ended;
    // then the box stays shut.
    if (isChapterEnd_ && stage_ != Stage::Leaving) co_await OpenGift();
    // Does nothing if the timer from OnStart was faster.
    ShowBlockButton();
    if (!IsWinPromptDue(*this)) co_return;
    co_await Until([] { return DialogController::instance->HasRoom(); });
    // The wait for room can be long, and a player who has left meanwhile gets no prompt.
    if (stage_ == Stage::Buttons) OpenWinPrompt(*this);
}

// In an arc from the counter at the screen's edge, which has just gone.
void WinDialog::FlyAcorns() {
    const Vec2 from = MainController::instance->items->iconEventRight->WorldPosition();
    // With a score of 0 none fly. Six start 0.05 s apart, the last after 0.25 s, and it lands at
    // 0.51 s, while the number is already counting.
    for (int i = 0; i < std::min(scoreUser_ - scoreStart_, kMostAcorns); ++i) {
        const float delay = kBetweenAcorns * static_cast<float>(i);
        Picture& flying = scores->Add<Picture>("flying");
        flying.SetPicture("icons/acorn");
        flying.size = {52, 52};
        flying.anchor = acorn->anchor;
        flying.SetWorldPosition(from);
        // The arc comes from the two easings: height changes fast at first and slowly at the end,
        // the sideways way just the reverse. Both take equally long, so the end of one stands for
        // both.
        MoveYTo(flying, acorn->position.y, kAcornFlight).With(Ease::OutSine).After(delay);
        MoveXTo(flying, acorn->position.x, kAcornFlight)
            .With(Ease::InSine)
            .After(delay)
            .Then([this, &flying] {
                PunchScale(*acorn, 0.15f, 0.15f, 6, 0);
                flying.Destroy();
            });
    }
}

Routine WinDialog::ShowEffectSlider() {
    Sound::Play(Sound::score_count);
    // The first acorn has just landed, so counting starts one above the old score. The minimum
    // keeps it from passing the end when the level brought nothing.
    const auto start = static_cast<float>(std::min(scoreStart_ + 1, scoreUser_));
    ValueTo(*textScores, start, static_cast<float>(scoreUser_), kCounting, [this](float score) {
        textScores->SetText(valueCoreShow(static_cast<int>(std::lround(score))));
    });
    PunchScale(*textScores, 0.12f, kCounting, 3, 0);
    co_await Seconds(kCounting);

    const int place = ChapterGift::Place(level_), size = ChapterGift::Size(level_);
    // Five levels make wide steps on the slider, which get twice the time.
    const float seconds = size == 5 ? 1.0f : 0.5f;
    ValueTo(*sliderWin, static_cast<float>(place - 1), static_cast<float>(place), seconds,
            [this](float value) { sliderWin->SetValue(value); });
    effectSliderWin->Play();
    co_await Seconds(seconds);
    effectSliderWin->Stop();
    PunchScale(*giftEndInSlider, 0.1f, 0.3f, 6, 0.5f);
    chapterText->SetText(Join(place, "/", size));
    // At the very end, so the event buttons start counting when score and slider are done.
    CountEvents();
}

// What the level has brought for the events of the day.
void WinDialog::CountEvents() {
    for (const auto& button : eventButtons)
        button->Get<EventButton>()->CountLevel();
    eventButtonSpecial->Get<SpecialEventButton>()->CountLevel();
    btnButterGarden->Get<ButtonButterGarden>()->CountLevel();
    brainMasterButton->Get<BrainMasterButton>()->CountLevel();
    buttonButterflyTournament->Get<ButtonButterflyTournament>()->CountLevel();
    // Cleared after the buttons had their turn, so that the items aren't counted for a later
    // level.
    CollectEventManager::WeekdayEventItemCollectThisLevel = 0;
}

Routine WinDialog::OpenGift() {
    giftEndInSlider->Hide();
    FadeTo(*scores, 0, 0.2f);
    giftEndChapter->Show();
    // The box starts where the slider's small gift was just hidden, so it looks like the same one
    // growing.
    giftEndChapter->ComeFrom(giftEndInSlider->WorldPosition());
    // The bonus text has to wait until the box is open.
    co_await giftEndChapter->Open();
    textBonus->Show();
    ScaleTo(*textBonus, 0, 0.3f).From().With(Ease::OutBack);
}

void WinDialog::ShowBlockButton() {
    // Relies on the order of the stages: Leaving lies beyond Buttons, so a late timer can't bring
    // the buttons back to a dialog that is leaving.
    if (stage_ >= Stage::Buttons) return;
    stage_ = Stage::Buttons;
    const auto come = [](Component& buttons) {
        buttons.Show();
        ScaleTo(buttons, 0.6f, 0.3f).From().With(Ease::OutBack);
        FadeTo(buttons, 0, 0.15f).From();
    };
    come(*videos);
    if (!HoldsContinueBack()) return come(*blockButton);
    blockButton->Show();
    // Just the button that leads on is delayed; what else stands in the block is there at once. It
    // fades in 1.5 s later.
    Button& button = isChapterEnd_ ? *claimButton : *continueButton;
    button.Hide();
    CallLater("ShowContinue", kHeldBack, [&button] {
        button.Show();
        FadeTo(button, 0, 0.5f).From();
    });
}

bool WinDialog::HoldsContinueBack() const {
    const Component& video =
        isChapterEnd_ ? static_cast<const Component&>(*btnX2EndChapter) : *btnX2EndLevel;
    // The video must be on show and playable, as waiting for nothing would only annoy. It applies
    // from level 51, index 50, and spares buyers and VIPs.
    return video.Active() && video.Get<RewardedButton>()->CanPlay() &&
           level_.Index() + 1 >= kHoldsBackFromLevel && !UserDetectController::IsUserBuyIAP() &&
           !StoreFlow::IsVipActive();
}

int WinDialog::GoldReward() const {
    return ChapterGift::coins;
}

std::vector<Grant> WinDialog::VideoPays(VideoRewardType kind) const {
    // The whole doubled sum, not the extra half: for a gift of 40 both the button and this say 80.
    // RewardedVideoDialog passes the chapter's ticket along with it.
    if (kind == VideoRewardType::END_CHAPTER) return {{.amount = 2 * GoldReward()}};
    if (kind != VideoRewardType::END_LEVEL) return {};
    // Bees earned in this level go before the regular offer, until UpdateGoldRewardEndlevel clears
    // the mark.
    if (MainController::instance->items->IsEarnedBeeEndLevel)
        return {{.kind = VirtualCurrencyNameType::BEE, .amount = Const::BEE_REWARD_END_LEVEL}};
    const auto& offer = RewardButtonControler::instance->current;
    return {{.kind = offer.kind, .amount = offer.amount}};
}

void WinDialog::OnContinueClick() {
    // One that opens by itself in this very moment would flash by.
    if (DialogController::instance->IsDialogShowing()) return;
    kLog.Info("OnContinueClick");
    Sound::PlayButton();
    iOSHapticFeedback::Instance().UseHaptic();
    continueButton->interactable = false;
    claimButton->interactable = false;
    // The mark is set by the first click, so the level is reported and the gift sent off once.
    if (stage_ == Stage::Leaving || std::exchange(isClaimEndChapter_, true)) return;
    Analytics::LevelUp(!isLastLevel_);
    if (isChapterEnd_) {
        // Claimed early, the box may not have appeared yet; the coins then start from the small
        // gift on the slider.
        const Vec2 gift = giftEndChapter->ActiveSelf() ? giftEndChapter->WorldPosition()
                                                       : giftEndInSlider->WorldPosition();
        giftEndChapter->Empty();
        MonoUtils::MoveGolds(ChapterGift::ticket, {.from = gift});
    }
    NextLevel();
}

void WinDialog::NextLevel() {
    // Reached from the buttons and from LeaveAfter. The exchange lets one of them through, so the
    // offer moves on and the scene loads once.
    if (std::exchange(stage_, Stage::Leaving) == Stage::Leaving) return;
    CUtils::SetPumpkinProgress(-1);
    if (movesOffer_) RewardButtonControler::instance->NextState();
    Leave();
    if (!isChapterEnd_) {
        MainController::instance->FadeUI();
        // 0.55 s outlast the 0.3 s in which the dialog fades.
        return LoadSceneMainDelay(0.55f);
    }
    // The coin counter stays a little longer, to be read.
    FadeTo(*MainController::instance->petals, 0, kPetalsLeave);
    BackGroundController::instance->FaderInBG(IfAlive([this] {
                                                  // The next background becomes the current one before
                                                  // the scene loads, so that the new scene finds it in
                                                  // the preferences.
                                                  if (Prefs::RandomBGNext.Exists())
                                                      Prefs::RandomBGCurr = Prefs::RandomBGNext;
                                                  LoadSceneMainDelay(0.05f);
                                              }),
                                              true);
}

void WinDialog::LoadSceneMainDelay(float seconds) {
    CallLater("LoadSceneMain", seconds, [] { CUtils::LoadScene(Const::INDEX_SCENE_MAIN); });
}

void WinDialog::Leave() {
    interactable = false;
    // Also needed here, because the player can leave before CountEvents has run.
    CollectEventManager::WeekdayEventItemCollectThisLevel = 0;   // However far it has counted.
    FadeTo(*this, 0, kLeaving).With(Ease::InOutSine);
    ScaleTo(content->Owner(), 0.94f, kLeaving).With(Ease::InQuad);
}

bool WinDialog::VideoRewarded() {
    // The level is already on its way out, so the reward is turned down and the caller told so.
    if (stage_ == Stage::Leaving) return false;
    videos->Hide();
    // With the buttons gone, nobody can continue while the reward is being shown; LeaveAfter takes
    // over that part.
    blockButton->Hide();
    giftEndChapter->Empty();
    Run(LeaveAfter(DialogController::instance->ShowDialog(DialogType::RewardedVideo,
                                                          DialogShow::REPLACE_CURRENT)));
    return true;
}

// It has the chapter's coins, however it closes.
Routine WinDialog::LeaveAfter(Ref<Dialog> gift) {
    co_await Gone(gift);
    NextLevel();
}

void WinDialog::UpdateGoldRewardEndlevel() {
    bool& paysBees = MainController::instance->items->IsEarnedBeeEndLevel;
    // Called by RewardedVideoDialog when it books the gift. The bees are used up with this, and if
    // there were none, nothing needs redrawing.
    if (!std::exchange(paysBees, false)) return;
    CUtils::SetLevelVideoRewardBee(-1);
    // VideoPays now answers with the regular offer, and the button has to show that instead of the
    // bees.
    btnX2EndLevel->Get<UIRewardedButton>()->UpdateUI();
}

void WinDialog::OnHomeClick() {
    MainController::instance->OnBackHome();
}

void WinDialog::OnDictionaryClick() {
    iOSHapticFeedback::Instance().UseHaptic();
    DialogController::instance->ShowDialog(DialogType::dictionary, DialogShow::REPLACE_CURRENT);
}

std::string WinDialog::valueCoreShow(int score) {
    if (score < 1000) return Join(score);
    // Adding 1000 and cutting the first digit keeps leading zeros: 12034 leaves 34, which becomes
    // 1034 and then \"034\". The part before it, 12, goes through the same function, so 1234567 is
    // split into 1, 234 and 567.
    const std::string rest = std::to_string(1000 + score % 1000).substr(1);
    return DataMultiLanguage::Get("number_thousands", valueCoreShow(score / 1000), rest);
}
