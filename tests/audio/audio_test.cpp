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
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Forget();   // What the game has set in other tests.
        Audio::Open();
    }
    void TearDown() override {
        Audio::Close();
        Forget();
    }

    static void Forget() {
        for (AudioChannel* channel :
             {&Audio::effects, &Audio::dialog, &Audio::longer, &Audio::music}) {
            channel->Stop();
            channel->Resume();
            channel->SetVolume(1);
            channel->Mute(false);
        }
    }

    TestStage stage;
};

constexpr const char* kEffect = "sounds/effects/hint";
constexpr const char* kTrack = "sounds/music/home";

}   // namespace

TEST_F(AudioTest, PlaysSixteenEffectsAndCutsNone) {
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
    Audio::dialog.FadeTo(0, 0.5f);
    Audio::effects.SetVolume(0.5f);
    Audio::music.Mute(true);
    stage.Step(0.25f);
    EXPECT_NEAR(Audio::dialog.Volume(), 0.5f, 0.01f);
    stage.Step(0.3f);
    EXPECT_EQ(Audio::dialog.Volume(), 0);
    EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 2);
    EXPECT_EQ(Mix_VolumeMusic(-1), 0);
    Audio::music.Mute(false);
    EXPECT_EQ(Mix_VolumeMusic(-1), MIX_MAX_VOLUME);
}

TEST_F(AudioTest, MusicGoesOnUntilStopped) {
    Audio::music.Play(kTrack);
    stage.Frames(1);
    EXPECT_TRUE(Mix_PlayingMusic());
    Audio::music.Pause();
    EXPECT_FALSE(Audio::music.Playing());
    Audio::music.Resume();
    EXPECT_TRUE(Audio::music.Playing());
    Audio::music.Stop();
    EXPECT_FALSE(Audio::music.Playing());
    EXPECT_FALSE(Mix_PlayingMusic());
}

TEST_F(AudioTest, StaysSilentWithADamagedOrMissingFileOrWithoutADevice) {
    const PackagedFiles files;
    files.Add("assets/damaged.ogg", "OggS and then nothing that makes sense");
    for (bool device : {true, false}) {
        if (!device) Audio::Close();
        for (const char* sound : {"damaged", "missing"}) {
            Audio::effects.Play(sound);
            Audio::music.Play(sound);
            stage.Frames(1);
            Audio::effects.Play(sound);
            stage.Frames(1);
        }
    }
    EXPECT_EQ(Audio::music.Sound(), "missing");
}
