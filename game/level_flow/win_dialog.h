#pragma once

#include <vector>

#include "engine/anim/tween.h"
#include "engine/core/component.h"
#include "game/state/level_numbers.h"

enum class VideoRewardType;
class Animator;
class Button;
class Dialog;
class FeatureButton;
class GiftBox;
class Label;
class Particles;
class Plate;
class Slider;
struct Grant;

// Shows what a solved level has brought, and leads on to the next one. At a chapter's end a gift
// opens. By now the position has moved on and everything earned is the player's; the panel only
// shows it.
class WinDialog : public Component {
public:
    static inline Ref<WinDialog> instance;

    // It goes through these in order, whatever its animations do: none of them keeps the player.
    enum class Stage { Coming, Buttons, Leaving };

    Ref<Animator> content;
    Ref<Component> card;
    Ref<Plate> title;
    Ref<Component> scores;   // Until the gift takes their place.
    Ref<Component> acorn;    // The level's acorns fly to it.
    Ref<Label> textScores;
    Ref<Label> chapterName;
    Ref<Label> chapterText;   // "4/10"
    Ref<Slider> sliderWin;
    Ref<Particles> effectSliderWin;   // Sparks behind its end while it moves.
    Ref<Component> giftEndInSlider;
    Ref<GiftBox> giftEndChapter;
    Ref<Component> lavelXInGift;   // Both tell that it holds more.
    Ref<Component> lavelXGold;
    Ref<Label> textBonus;
    Ref<Component> blockButton;
    Ref<Button> continueButton;
    Ref<Button> claimButton;   // Stands in for it at a chapter's end.
    Ref<Component> homeButton;
    Ref<Component> dictionaryButton;

    // Videos that pay more.
    Ref<Component> videos;
    Ref<Component> btnX2EndLevel;
    Ref<Button> btnX2EndChapter;

    // In a row above it, each shown by its feature as on the home screen; empty places leave no
    // gap. At a chapter's end the gift stands alone.
    Ref<Component> sides;
    Ref<FeatureButton> piggyButton;
    std::vector<Ref<FeatureButton>> eventButtons;   // Of the weekdays.
    Ref<FeatureButton> eventButtonSpecial;          // Of the season.
    Ref<FeatureButton> questButton;
    Ref<FeatureButton> brainMasterButton;
    Ref<FeatureButton> wordSpellingEventButton;
    Ref<FeatureButton> btnButterGarden;
    Ref<FeatureButton> buttonButterflyTournament;

    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;

    void Prepare();   // Reads its pictures beforehand, so that its first frame isn't late.

    Stage GetStage() const { return stage_; }
    bool IsChapterEnd() const { return isChapterEnd_; }
    int GoldReward() const;                                // In the chapter's gift.
    std::vector<Grant> VideoPays(VideoRewardType) const;   // Nothing for other videos.

    void OnContinueClick();
    void NextLevel();                  // Once.
    void Leave();                      // Fades out, and takes no more touches.
    bool VideoRewarded();              // For twice the gift. False: it has been taken.
    void UpdateGoldRewardEndlevel();   // The level's video has paid.
    void OnHomeClick();
    void OnDictionaryClick();

    static std::string valueCoreShow(int score);   // "1,234,567" in English

private:
    Routine Play();
    void FlyAcorns();
    Routine ShowEffectSlider();
    void CountEvents();
    Routine OpenGift();
    void AddScore();
    void ShowTexts();
    void ShowBlockButton();
    bool OffersVideo() const;
    void MakeVideoRoom(float share);   // 1 while there is one: the offer comes and goes.
    bool HoldsContinueBack() const;
    Routine LeaveAfter(Ref<Dialog> gift);
    void LoadSceneMainDelay(float seconds);

    Stage stage_ = Stage::Coming;
    Position level_;   // The one just solved.
    bool isLastLevel_ = false;
    bool isChapterEnd_ = false;
    bool isClaimEndChapter_ = false;
    bool movesOffer_ = false;   // The next panel makes another one.
    float videoRoom_ = 0;
    Tween fitting_;
    int scoreStart_ = 0;
    int scoreUser_ = 0;
};
