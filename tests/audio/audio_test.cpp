/*
 * Plays sounds through the game's static audio channels and asks SDL_mixer itself what came of it.
 * A test calls Play, Pause or a fade, lets the stage run some frames or seconds, and compares the
 * mixer's channels and volumes with what should be heard. The frames matter, since a sound that is
 * new starts after one and fades move on with them. The channels outlive a test, so the fixture
 * puts them back before and after it.
 */
#include "engine/audio/audio.h"

#include <SDL2/SDL_mixer.h>
#include <gtest/gtest.h>

#include "tests/packaged_files.h"
#include "tests/test_stage.h"

namespace {

// The real mixer on a device that nobody hears.
class AudioTest : public testing::Test {
protected:
    void SetUp() override {
        // SDL looks at this variable when its audio starts, so it has to be set before
        // Audio::Open(). The 1 replaces a driver that the shell may have chosen.
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Forget();   // What the game has set in other tests.
        Audio::Open();
    }
    void TearDown() override {
        Audio::Close();
        Forget();
    }

    // Runs before Open() and after Close(), so these calls have to work without a device too.
    static void Forget() {
        for (AudioChannel* channel : {&Audio::effects, &Audio::dialog, &Audio::longer}) {
            channel->Stop();
            channel->SetVolume(1);
            channel->Mute(false);
        }
        Audio::music.Stop();
        Audio::music.Resume();
    }

    TestStage stage;
};

constexpr const char* kEffect = "sounds/effects/hint";
constexpr const char* kTrack = "sounds/music/home";

}   // namespace

TEST_F(AudioTest, PlaysSixteenEffectsAndCutsNone) {
    // Four more than fit: 16 effects, one dialog and one longer sound make the 18 below. The two
    // calls on `longer` leave a single sound playing.
    for (int i = 0; i < 20; ++i)
        Audio::effects.Play(kEffect);
    Audio::dialog.Play(kEffect);
    Audio::longer.Play(kEffect);
    Audio::longer.Play(kEffect);
    EXPECT_EQ(Mix_Playing(-1), 0);   // Being read.
    stage.Frames(1);
    EXPECT_EQ(Mix_Playing(-1), 18);

    Audio::effects.Stop();
    EXPECT_EQ(Mix_Playing(-1), 2);
    Audio::effects.Play(kEffect);   // Known by now.
    EXPECT_EQ(Mix_Playing(-1), 3);
}

TEST_F(AudioTest, StoppedSoundsDoNotComeLate) {
    Audio::effects.Play(kEffect);
    Audio::effects.Stop();
    Audio::music.Play(kTrack);
    Audio::music.Stop();
    stage.Frames(1);
    EXPECT_EQ(Mix_Playing(-1), 0);
    EXPECT_FALSE(Mix_PlayingMusic());
}

TEST_F(AudioTest, KeepsVolumesAndMutesApart) {
    // From volume 1 down to 0 in half a second: 0.5 after 0.25 s, and exactly 0 once 0.55 s have
    // passed.
    Audio::dialog.FadeTo(0, 0.5f);
    Audio::effects.SetVolume(0.5f);
    Audio::longer.Mute(true);
    stage.Step(0.25f);
    EXPECT_NEAR(Audio::dialog.Volume(), 0.5f, 0.01f);
    stage.Step(0.3f);
    EXPECT_EQ(Audio::dialog.Volume(), 0);
    // A volume of -1 asks without changing anything. Mixer channel 0 belongs to the effects and
    // channel 20 to `longer`.
    EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 2);
    EXPECT_EQ(Mix_Volume(20, -1), 0);
    Audio::longer.Mute(false);
    EXPECT_EQ(Mix_Volume(20, -1), MIX_MAX_VOLUME);
}

TEST_F(AudioTest, MusicIsNeverCutInMidAir) {
    const auto volume = [] { return Mix_VolumeMusic(-1); };
    Audio::music.Play(kTrack);
    stage.Frames(2);
    EXPECT_TRUE(Mix_PlayingMusic());
    EXPECT_LT(volume(), MIX_MAX_VOLUME / 10);
    stage.Step(0.6f);
    EXPECT_EQ(volume(), MIX_MAX_VOLUME);

    struct Case {
        const char* what;
        std::function<void()> cut, goOn;
    };
    // Each case starts at full volume and has to end there, as the next one relies on it. Another
    // track needs no `goOn`: the change completes by itself.
    const Case cases[] = {
        {"an ad", [] { Audio::music.Pause(); }, [] { Audio::music.Resume(); }},
        {"switched off", [] { Audio::music.Stop(); }, [] { Audio::music.Play(kTrack); }},
        {"another track", [] { Audio::music.Play("sounds/music/play"); }, [] {}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        c.cut();
        stage.Frames(2);
        EXPECT_FALSE(Mix_PausedMusic());
        EXPECT_GT(volume(), 0);
        EXPECT_LT(volume(), MIX_MAX_VOLUME);
        stage.Frames(3);   // It sinks in steps that nobody hears.
        EXPECT_GT(volume(), MIX_MAX_VOLUME / 4);
        stage.Step(0.08f);
        EXPECT_LT(volume(), MIX_MAX_VOLUME / 10);
        // After the fade the music may be paused, halted or already on its next track, depending
        // on the case.
        EXPECT_TRUE(Mix_PausedMusic() || !Mix_PlayingMusic() || Audio::music.Playing());
        c.goOn();
        // The way back is a fade as well: not yet full after 0.2 s, full after 0.7 s.
        stage.Step(0.2f);
        EXPECT_LT(volume(), MIX_MAX_VOLUME);
        stage.Step(0.5f);
        EXPECT_EQ(volume(), MIX_MAX_VOLUME);
        EXPECT_TRUE(Mix_PlayingMusic() && !Mix_PausedMusic());
    }
}

TEST_F(AudioTest, MusicPausesAlthoughAnAdHoldsTheGameStill) {
    Audio::music.Play(kTrack);
    stage.Step(0.6f);
    Audio::music.Pause();
    auto& ad = stage.Add();
    // The game's own time stands still from here, yet the fade has to reach its end and pause the
    // music.
    World::Current()->StandStillFor(ad);
    stage.Step(0.15f);
    EXPECT_TRUE(Mix_PausedMusic());
    ad.Destroy();
    Audio::music.Resume();
    stage.Step(0.6f);
    EXPECT_FALSE(Mix_PausedMusic());
    EXPECT_EQ(Mix_VolumeMusic(-1), MIX_MAX_VOLUME);
}

TEST_F(AudioTest, RestsWithTheGame) {
    Audio::music.Play(kTrack);
    Audio::longer.Play(kEffect);
    stage.Step(0.6f);
    // A fade would need frames, so both the music and the longer sound have to pause within this
    // call.
    Audio::Rest();   // No frame comes now.
    EXPECT_TRUE(Mix_PausedMusic());
    EXPECT_TRUE(Mix_Paused(20));
    Audio::Wake();
    EXPECT_FALSE(Mix_PausedMusic() || Mix_Paused(20));
    // The music is running again but starts from silence, and the next frames raise it.
    EXPECT_EQ(Mix_VolumeMusic(-1), 0);
    stage.Step(0.6f);
    EXPECT_EQ(Mix_VolumeMusic(-1), MIX_MAX_VOLUME);

    Audio::music.Pause();   // An ad stands over the game when it is left.
    stage.Step(0.1f);
    Audio::Rest();
    // Waking must not undo a pause that was there before the rest.
    Audio::Wake();
    stage.Step(0.1f);
    EXPECT_TRUE(Mix_PausedMusic());
}

TEST_F(AudioTest, StaysSilentWithADamagedOrMissingFileOrWithoutADevice) {
    const PackagedFiles files;
    files.Add("assets/damaged.ogg", "OggS and then nothing that makes sense");
    for (bool device : {true, false}) {
        // TearDown() closes once more, so Close() has to bear a second call.
        if (!device) Audio::Close();
        for (const char* sound : {"damaged", "missing"}) {
            Audio::effects.Play(sound);
            Audio::music.Play(sound);
            stage.Frames(1);
            // By now the first attempt has failed, so this asks again for a sound that could not
            // be read.
            Audio::effects.Play(sound);
            stage.Frames(1);
        }
    }
    // The name last asked for is kept although nothing could be played.
    EXPECT_EQ(Audio::music.Sound(), "missing");
}
