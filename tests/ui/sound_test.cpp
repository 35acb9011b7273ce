/*
 * Plays effects, dialog sounds and music through the shared Audio sources and reads back which
 * clip a source holds, how loud it is and whether it is muted. The sources and settings outlive a
 * single test, so the fixture quiets them before each one. Time passes by the stage's frames and
 * steps, which is how fades, queued coins and repeats within a frame are told apart. The last test
 * goes from toggles to the settings.
 */
#include "game/ui/sound.h"

#include <gtest/gtest.h>

#include "engine/audio/audio.h"
#include "engine/audio/haptics.h"
#include "engine/core/scenes.h"
#include "engine/ui/toggle.h"
#include "game/locale/data_multi_language.h"
#include "game/state/prefs_guides.h"
#include "game/ui/music.h"
#include "game/ui/setting_toggles.h"
#include "tests/test_stage.h"

namespace {

class SoundTest : public testing::Test {
protected:
    void SetUp() override {
        Sound::SetMute(false);   // The last test may have left an ad on.
        Sound::UpdateSetting();
        Audio::music.Stop();
        Audio::dialog.Stop();   // Of other tests.
    }

    TestStage stage;
};

}   // namespace

TEST_F(SoundTest, HasAFileForEveryMomentAndTrack) {
    // All clips go into one list, so that a missing file is named in the failure and the others
    // are still checked.
    std::vector<AudioClip> clips = {
        Sound::buttonClips[0],     Sound::praise,          Sound::wordRepeated,
        Sound::flightStart,        Sound::powerUpStart,    Sound::powerUpEnd,
        Sound::targetEnd,          Sound::score_count,     Sound::ui_slider_show,
        Sound::ui_slider_hide,     Sound::collectKeyAudio, Sound::collectLeafAudio,
        Sound::collectLetterAudio, Sound::collectWordAudio};
    clips.insert(clips.end(), Sound::leterSelect.begin(), Sound::leterSelect.end());
    clips.insert(clips.end(), Sound::leterDeselect.begin(), Sound::leterDeselect.end());
    clips.insert(clips.end(), Sound::coinLand.begin(), Sound::coinLand.end());
    clips.insert(clips.end(), Sound::ambience.begin(), Sound::ambience.end());
    for (const auto& row : Sound::otherClips)
        clips.push_back(row.clip);
    for (const auto& track : Music::nameMusicVip) {
        EXPECT_TRUE(DataMultiLanguage::Find(0, track.name)) << track.name;
        clips.push_back(track.clip);
    }
    for (AudioClip clip : clips)
        EXPECT_TRUE(Audio::Exists(clip)) << clip;
}

TEST_F(SoundTest, StaysSilentAfterAnAdWhenSwitchedOff) {
    Sound::SetEnabled(false);
    EXPECT_TRUE(Audio::effects.Muted());
    Sound::SetMute(false);   // An ad that never came up.
    EXPECT_TRUE(Audio::effects.Muted());
    Sound::PlayDialogSound(Sound::ui_slider_show, 1);
    EXPECT_EQ(Audio::dialog.Sound(), "");

    Sound::SetMute(true);
    Sound::SetMute(false);
    Sound::SetEnabled(true);
    Sound::SetMute(false);   // Another one that never came up.
    EXPECT_FALSE(Audio::effects.Muted());

    // Had the extra end above taken a count of mutes down to -1, this mute would bring it back to
    // 0 and the ad would not be silent.
    Sound::SetMute(true);
    EXPECT_TRUE(Audio::longer.Muted());
    Sound::SetMute(false);
    EXPECT_FALSE(Audio::longer.Muted());

    // Mutes are counted: two need two ends, so one SetMute(false) leaves the effects off. A loaded
    // scene clears what is left, which frees the sound when an end never comes.
    Sound::SetMute(true);
    Sound::SetMute(true);
    Sound::SetMute(false);
    EXPECT_TRUE(Audio::effects.Muted());
    Scenes::onLoaded(1);
    EXPECT_FALSE(Audio::effects.Muted());
}

TEST_F(SoundTest, ADialogThatReplacesAnotherIsHeardInFull) {
    Sound::DialogSoundClose();
    stage.Step(0.1f);
    // Begins 0.1 s into the fade of the closed dialog. Were that fade left running, it would pull
    // this sound down to 0 before the volume is read.
    Sound::PlayDialogSound(Sound::ui_slider_show, 1);
    stage.Step(1);
    EXPECT_EQ(Audio::dialog.Volume(), 1);
    Sound::DialogSoundClose();
    stage.Step(0.6f);
    EXPECT_EQ(Audio::dialog.Volume(), 0);
}

TEST_F(SoundTest, CoinsLandOneAfterAnother) {
    std::vector<std::pair<double, std::string>> heard;
    // Takes a clip off the source once it is noted, so that it is not counted again in the next
    // frame.
    const auto listen = [&] {
        if (Audio::effects.Sound().empty()) return;
        heard.emplace_back(Clock::RealTime(), Audio::effects.Sound());
        Audio::effects.Stop();
    };
    for (int coin = 0; coin < 30; ++coin) {   // A heap of them at once.
        Sound::Play(Sound::Others::CoinMove);
        listen();
    }
    for (int frame = 0; frame < 60; ++frame) {
        stage.Frames(1);
        listen();
    }
    EXPECT_GE(heard.size(), 5u);
    // Gaps of more than 0.033 s within 0.3 s leave room for at most 10 sounds, so many of the 30
    // coins must go unheard; playing them all would take almost a second.
    EXPECT_LT(heard.back().first - heard.front().first, 0.3);
    for (size_t i = 1; i < heard.size(); ++i) {
        EXPECT_GT(heard[i].first - heard[i - 1].first, 0.033);   // To the frame.
        EXPECT_NE(heard[i].second, heard[i - 1].second);
    }
}

TEST_F(SoundTest, WhatBeginsTogetherIsHeardAsOne) {
    // Empties the source first, so that a clip left there by an earlier call cannot pass for a new
    // one.
    const auto isHeard = [](AudioClip clip) {
        Audio::effects.Stop();
        Sound::Play(clip);
        return Audio::effects.Sound() == clip;
    };
    EXPECT_TRUE(isHeard(Sound::flightStart));
    EXPECT_FALSE(isHeard(Sound::flightStart));
    EXPECT_TRUE(isHeard(Sound::praise));
    stage.Frames(1);
    EXPECT_TRUE(isHeard(Sound::flightStart));
    // No frame passes between the last two plays of this clip, so it is StopSound that lets it be
    // heard again.
    Sound::StopSound();
    EXPECT_TRUE(isHeard(Sound::flightStart));
}

TEST_F(SoundTest, PlaysTheChosenTrackOrTheDefault) {
    struct Case {
        int chosen;
        const char* track;
        float volume;
    };
    // 12 still has a track, while 13 and -1 have none and fall back to the default one at half
    // volume.
    for (const Case& c :
         {Case{4, "sounds/music/garden-rain", 1}, Case{13, "sounds/music/play", 0.5f},
          Case{12, "sounds/music/woodland-lake", 1}, Case{-1, "sounds/music/play", 0.5f}}) {
        SCOPED_TRACE(c.chosen);
        Prefs::IndexMusicItemVipSelected = c.chosen;
        Music::PlayVipMussic();
        EXPECT_EQ(Audio::music.Sound(), c.track);
        EXPECT_EQ(Audio::music.Volume(), c.volume);
    }
}

TEST_F(SoundTest, MusicSwitchedOffAndOnAtOnceGoesOn) {
    Music::PlayVipMussic();
    Music::SetEnabled(false, true);
    EXPECT_FALSE(Audio::music.Playing());
    Music::SetEnabled(true, true);
    // Long enough for a leftover fade to show: the music must be back at the default track's 0.5.
    stage.Step(0.6f);
    EXPECT_TRUE(Audio::music.Playing());
    EXPECT_EQ(Audio::music.Volume(), 0.5f);

    Music::SetEnabled(false, true);
    stage.Step(0.1f);
    EXPECT_FALSE(Audio::music.Playing());
    Music::PlayVipMussic();
    EXPECT_FALSE(Audio::music.Playing());
}

TEST_F(SoundTest, TogglesShowTheSettingsAndChangeThem) {
    Sound::SetEnabled(false);
    Toggle& sound = stage.Add<Toggle>();
    Toggle& music = stage.Add<Toggle>();
    Toggle& haptics = stage.Add<Toggle>();
    sound.Attach<ButtonSoundToggle>();
    music.Attach<ButtonMusicToggle>();
    haptics.Attach<ButtonHapticFeedBackToggle>();
    stage.Frames(1);
    EXPECT_FALSE(sound.On());
    EXPECT_TRUE(music.On());
    EXPECT_TRUE(haptics.On());

    sound.Press();
    EXPECT_TRUE(Sound::IsEnabled());
    // The click is heard though sound was off before the press, so the setting has to change
    // before the click is played.
    EXPECT_EQ(Audio::effects.Sound(), Sound::buttonClips[0]);
    music.Press();
    EXPECT_FALSE(Music::IsEnabled());

    int before = Haptics::ticks;
    haptics.Press();   // Off: no pulse.
    EXPECT_EQ(Haptics::ticks, before);
    haptics.Press();
    EXPECT_EQ(Haptics::ticks, before + 1);
}
