/*
 * Ties moments of the game to the resource paths of their clips, as constants that exist at
 * compile time; nothing here plays a sound. A clip can be reached in three ways: by an `Others`
 * value through `otherClips`, by index in an array, or directly by a named constant. `Sound`
 * inherits from this struct, so callers write all these names with `Sound::` in front. The paths
 * are views of string literals, which live as long as the program, so they can be kept and passed
 * on without copying.
 */
#pragma once

#include <string_view>

using AudioClip = std::string_view;   // A resource's path.

// Which sound belongs to which moment. Moments that mean the same share one; what each says is
// told in docs/sound.md. All are made to be played at volume 1.
struct SoundTable {
    // Values count up from 0 without gaps, and `otherClips` has its rows in this same order:
    // `Hint` is 6 and so is its row. A new moment needs a row as well, best put at the same place
    // in both.
    enum class Others {
        Match,
        Win,
        MatchFail,
        // Has the clip of `leterSelect[0]`, the first note of the melody, as `TouchSub` has that
        // of `leterDeselect[0]`.
        TouchAdd,
        TouchSub,
        // Sounds like a coin landing. The path that ends in coin-move belongs to `FlyingItem`.
        CoinMove,
        Hint,
        Spin,
        SpinFinish,
        ExtraWord,
        SrceenShot,
        shuffle,
        ClaimExtraWord,
        touchBox,
        openBox,
        OpenGift,
        CountDownReward,
        CandyOpen,
        CandyClaim,
        MatchCompliment,
        QuestPreview,
        Confetti,
        SpinEffectUpgrade,
        StarConnect,
        FootStep,
        BunnyTalk,
        RewardPopUp,
        RewardOpen,
        Digging,
        FlyingItem,
        CollectItem,
        FillingBlock,
        Congratulation,
        PageSwipeLeft,
        PageSwipeRight,
    };
    // Carries the moment beside its clip, so a row says by itself what it is for, whatever its
    // place in the table.
    struct Row {
        Others moment;
        AudioClip clip;
    };
    // A path may stand in several rows: gift-open serves `OpenGift`, `CandyOpen` and `RewardOpen`.
    // Replacing the sound behind a path changes all its moments, while a new path in one row
    // changes that moment alone.
    static constexpr Row otherClips[] = {
        {Others::Match, "sounds/effects/word-found"},
        {Others::Win, "sounds/effects/level-complete"},
        {Others::MatchFail, "sounds/effects/word-wrong"},
        {Others::TouchAdd, "sounds/effects/letter-1"},
        {Others::TouchSub, "sounds/effects/letter-back-1"},
        {Others::CoinMove, "sounds/effects/coin-land-1"},   // And the others of `coinLand`.
        {Others::Hint, "sounds/effects/hint"},
        {Others::Spin, "sounds/effects/spin-tick"},
        {Others::SpinFinish, "sounds/effects/reward"},
        {Others::ExtraWord, "sounds/effects/word-extra"},
        {Others::SrceenShot, "sounds/effects/screenshot"},
        {Others::shuffle, "sounds/effects/shuffle"},
        {Others::ClaimExtraWord, "sounds/effects/extra-claim"},
        {Others::touchBox, "sounds/effects/button"},
        {Others::openBox, "sounds/effects/chapter-gift"},
        {Others::OpenGift, "sounds/effects/gift-open"},
        {Others::CountDownReward, "sounds/effects/butterfly"},
        {Others::CandyOpen, "sounds/effects/gift-open"},
        {Others::CandyClaim, "sounds/effects/extra-claim"},
        {Others::MatchCompliment, "sounds/effects/word-found-bright"},
        {Others::QuestPreview, "sounds/effects/preview"},
        {Others::Confetti, "sounds/effects/confetti"},
        {Others::SpinEffectUpgrade, "sounds/effects/power-up"},
        {Others::StarConnect, "sounds/effects/item-collect"},
        {Others::FootStep, "sounds/effects/footsteps"},
        {Others::BunnyTalk, "sounds/effects/bunny-talk"},
        {Others::RewardPopUp, "sounds/effects/preview"},
        {Others::RewardOpen, "sounds/effects/gift-open"},
        {Others::Digging, "sounds/effects/dig"},
        {Others::FlyingItem, "sounds/effects/coin-move"},
        {Others::CollectItem, "sounds/effects/item-collect"},
        {Others::FillingBlock, "sounds/effects/shuffle"},
        {Others::Congratulation, "sounds/effects/praise"},
        {Others::PageSwipeLeft, "sounds/effects/page"},
        {Others::PageSwipeRight, "sounds/effects/page"},
    };

    // `Default` is 0, which is also the place of its clip in `buttonClips`. Another kind of button
    // needs another clip there, in the same order.
    enum class Button { Default };
    static constexpr AudioClip buttonClips[] = {"sounds/effects/button"};

    // By the number of letters in the line: a word is a small melody.
    static constexpr std::array<AudioClip, 9> leterSelect = {
        "sounds/effects/letter-1", "sounds/effects/letter-2", "sounds/effects/letter-3",
        "sounds/effects/letter-4", "sounds/effects/letter-5", "sounds/effects/letter-6",
        "sounds/effects/letter-7", "sounds/effects/letter-8", "sounds/effects/letter-9",
    };
    // As long as `leterSelect` and numbered alike: entry i is clip i + 1, so index 2 gives
    // letter-back-3. Valid indices are 0 to 8, and `[]` doesn't check them, so a count of letters
    // has to be lowered by one and kept within that range.
    static constexpr std::array<AudioClip, 9> leterDeselect = {
        "sounds/effects/letter-back-1", "sounds/effects/letter-back-2",
        "sounds/effects/letter-back-3", "sounds/effects/letter-back-4",
        "sounds/effects/letter-back-5", "sounds/effects/letter-back-6",
        "sounds/effects/letter-back-7", "sounds/effects/letter-back-8",
        "sounds/effects/letter-back-9",
    };

    // In turn: copies of one sound would add up, or cancel each other.
    static constexpr std::array<AudioClip, 3> coinLand = {
        "sounds/effects/coin-land-1", "sounds/effects/coin-land-2", "sounds/effects/coin-land-3"};

    static constexpr AudioClip praise = "sounds/effects/praise";   // Over MatchCompliment.
    // Has no `Others` value, so it is played as a clip.
    static constexpr AudioClip wordRepeated = "sounds/effects/word-repeated";
    // The same clip as `Others::FlyingItem`.
    static constexpr AudioClip flightStart = "sounds/effects/coin-move";

    // Shared with `Others::SpinEffectUpgrade`.
    static constexpr AudioClip powerUpStart = "sounds/effects/power-up";
    static constexpr AudioClip powerUpEnd = "sounds/effects/hint";   // Letters land after 0.5 s.
    static constexpr AudioClip targetEnd = "sounds/effects/target-hit";   // After 0.3 s.
    static constexpr AudioClip score_count = "sounds/effects/score-count";
    // These two are a pair, for coming and going.
    static constexpr AudioClip ui_slider_show = "sounds/effects/dialog-open";
    static constexpr AudioClip ui_slider_hide = "sounds/effects/dialog-close";
    // The four clips for collecting are borrowed from moments above: `Hint`, `Digging`,
    // `BunnyTalk` and `CollectItem`. A change to one of those paths there doesn't reach these.
    static constexpr AudioClip collectWordAudio = "sounds/effects/hint";
    static constexpr AudioClip collectLeafAudio = "sounds/effects/dig";
    static constexpr AudioClip collectLetterAudio = "sounds/effects/bunny-talk";
    static constexpr AudioClip collectKeyAudio = "sounds/effects/item-collect";
    static constexpr std::array<AudioClip, 3> ambience = {
        "sounds/ambience/blackbird", "sounds/ambience/robin", "sounds/ambience/leaves"};
};
