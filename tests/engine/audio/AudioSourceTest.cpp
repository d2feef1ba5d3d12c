/*
 * Sources are tested in two ways. Without a device, Engine::Step alone moves time on, so the tests
 * can say to a tenth of a second when a clip ends. With SDL's disk driver the mixed sound lands in
 * a file, whose 16-bit stereo samples are read back while the mixer goes on writing. There the
 * mixer runs on its own clock, so those tests wait for sound or silence instead of counting steps.
 */
#include "engine/audio/AudioSource.h"

#include <gtest/gtest.h>
#include <stdlib.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

#include "TempFolder.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/audio/Audio.h"

using namespace engine;

namespace {

class AudioSourceTest : public testing::Test {
  protected:
    AudioSourceTest() { Audio::UseDevice(false); }
    ~AudioSourceTest() { EndSingletons(); }

    static AudioSource* Make(std::string_view path) {
        auto* source = Object::Make("source")->Add<AudioSource>();
        source->clip = LoadAsset<Sound>(path);
        return source;
    }
    // Steps of a tenth of a second, one after the other, so that a source sees time pass as it
    // would over several frames.
    static void Run(int tenths) {
        while (tenths-- > 0) Engine::Instance().Step(0.1f);
    }
};

TEST_F(AudioSourceTest, SoundsAreFoundByTheirStemAndKnowTheirLength) {
    auto sound = LoadAsset<Sound>("Sound/GetGold.mp3");
    ASSERT_TRUE(sound);
    EXPECT_NEAR(sound->length, 0.726, 0.001);
    // Both names lead to the same shared Sound, so the ending asked for doesn't matter.
    EXPECT_EQ(sound, LoadAsset<Sound>("Sound/GetGold.wav"));
    EXPECT_NEAR(LoadAsset<Sound>("Sound/SailBgm.mp3")->length, 160, 0.001);
    EXPECT_FALSE(LoadAsset<Sound>("Sound/NoSuchSound.mp3"));
}

// The mixer stands still while it decodes Ogg Vorbis, and frames wait for it.
TEST_F(AudioSourceTest, EffectsAreWaveFiles) {
    // The two sides must agree: up to 10 seconds a sound has to be a .wav, and a longer one must
    // not be.
    for (auto& path : ContentBelow("Sound"))
        EXPECT_EQ(path.ends_with(".wav"), LoadAsset<Sound>(path)->length <= 10) << path;
}

TEST_F(AudioSourceTest, EndsAfterTheLengthOfItsClip) {
    auto* once = Make("Sound/GetGold.mp3");
    auto* endless = Make("Sound/GetGold.mp3");
    endless->loop = true;
    Run(1);
    once->Play();
    endless->Play();
    // The clip lasts 0.726 seconds: after 0.7 it still plays, after 0.8 it has ended.
    Run(7);
    EXPECT_TRUE(once->IsPlaying());
    Run(1);
    EXPECT_FALSE(once->IsPlaying());
    once->Play();
    Run(5);
    // Half a second before and half after make 1.0, more than the clip has. It still plays below
    // only because this call starts it over.
    once->Play();  // from the beginning again
    Run(5);
    EXPECT_TRUE(once->IsPlaying());
    Run(50);
    EXPECT_TRUE(endless->IsPlaying());
    endless->Stop();
    EXPECT_FALSE(endless->IsPlaying());
}

TEST_F(AudioSourceTest, KeepsItsPlaceWhilePausedOrAtPitchZero) {
    auto* source = Make("Sound/GetGold.mp3");
    Run(1);
    source->Play();
    // 0.5 seconds are used up here. The 2 seconds paused and the 2 at pitch 0 must not count, so
    // 0.2 more make 0.7, still playing, and another 0.1 makes 0.8, the end.
    Run(5);
    source->Pause();
    EXPECT_FALSE(source->IsPlaying());
    Run(20);
    source->Resume();
    source->pitch = 0;
    Run(20);
    EXPECT_TRUE(source->IsPlaying());
    source->pitch = 1;
    Run(2);
    EXPECT_TRUE(source->IsPlaying());
    Run(1);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioSourceTest, AnInactiveObjectIsSilent) {
    auto* source = Make("Sound/SailBgm.mp3");
    source->Play();
    source->SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    // Play on an inactive object is dropped, not kept for later: waking the object up starts
    // nothing.
    source->Play();
    source->SetActive(true);
    EXPECT_FALSE(source->IsPlaying());
}

// Hears what would go to the loudspeaker: SDL writes it into a file, much faster than it would sound.
class LoudspeakerTest : public AudioSourceTest {
  protected:
    LoudspeakerTest() {
        Audio::UseDevice(true);
        // SDL reads these when it opens the audio, so they are set before the body of a test runs.
        // The delay is the wait in milliseconds between two writes.
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", mFile.c_str(), 1);
        setenv("SDL_DISKAUDIODELAY", "1", 1);
    }
    ~LoudspeakerTest() {
        // The engine has to let go of the device while the variables and the folder with its file
        // still exist. The members are destroyed after this body, and the base class comes last.
        EndSingletons();
        for (auto* name : {"SDL_AUDIODRIVER", "SDL_DISKAUDIOFILE", "SDL_DISKAUDIODELAY"}) unsetenv(name);
    }

    // The loudest sample of the next second of sound.
    int Loudness() {
        // The file must exist by now. A stream that couldn't be opened has no end to find, so the
        // loop below would use up its 20 seconds and the check after it would fail.
        std::ifstream file(mFile, std::ios::binary);
        // What the mixer was just at work on may still be of before.
        file.seekg(0, std::ios::end);
        // A frame is 4 bytes, two channels of 16 bits. Rounding down keeps the channels in step:
        // an end at 10006 becomes 10004. The 16384 bytes on top skip 4096 frames, about 93
        // milliseconds.
        auto start = file.tellg() / 4 * 4 + std::streamoff(16384);
        std::vector<int16_t> samples(2 * 44100);
        auto size = std::streamoff(samples.size() * sizeof(int16_t));
        auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        // Seeking to the end again in each round finds how far the file has grown. The limit keeps
        // a stalled mixer from hanging the test.
        while (file.seekg(0, std::ios::end).tellg() < start + size && std::chrono::steady_clock::now() < limit)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        file.seekg(start).read(reinterpret_cast<char*>(samples.data()), size);
        EXPECT_TRUE(file) << "the loudspeaker stands still";
        int loudest = 0;
        for (int sample : samples) loudest = std::max(loudest, std::abs(sample));
        return loudest;
    }

    // Fading takes a while, so this looks at one second after another until one holds nothing but
    // zeros.
    bool FallsSilent() {
        for (int tries = 0; tries < 100; ++tries)
            if (Loudness() == 0) return true;
        return false;
    }
    // A short sound is decoded in the background when it is first asked for.
    int LoudnessOnceHeard() {
        for (int tries = 0; tries < 100; ++tries) {
            // The step is tiny, so that hardly any game time passes while the decoder works.
            Engine::Instance().Step(0.001f);
            // Measured a second time, because the sound may have begun late in the first second
            // and not reached its peak there.
            if (Loudness() > 0) return Loudness();
        }
        return 0;
    }

    // The same sound again and again, so far apart that none is left out.
    static std::vector<AudioSource*> PlayLoops(std::string_view path, int count) {
        std::vector<AudioSource*> sources;
        for (int i = 0; i < count; ++i) {
            // This is real time, not game time; 33 sources take at least 1.35 seconds to start.
            std::this_thread::sleep_for(std::chrono::milliseconds(41));
            sources.push_back(Make(path));
            sources.back()->loop = true;
            sources.back()->Play();
        }
        return sources;
    }

    // Must stay above mFile, which is built from its path.
    TempFolder mFolder;
    std::string mFile = mFolder.path + "/sound";
};

TEST_F(LoudspeakerTest, FollowsTheSource) {
    // A short sound is decoded at once, a long one while it plays.
    for (auto* path : {"Sound/GetGold.mp3", "Sound/BattleBgm.mp3"}) {
        SCOPED_TRACE(path);
        auto* source = Make(path);
        source->loop = true;
        source->pitch = 0;
        source->Play();
        Run(2);
        EXPECT_EQ(Loudness(), 0);
        // No Run is needed after this, as LoudnessOnceHeard steps the engine itself and so passes
        // the new pitch on.
        source->pitch = 1;
        int loud = LoudnessOnceHeard();
        EXPECT_GT(loud, 1000);
        source->volume = 0.1f;
        Run(1);
        int quiet = Loudness();
        EXPECT_GT(quiet, 0);
        EXPECT_LT(quiet, loud / 2);
        source->Pause();
        Run(1);
        EXPECT_TRUE(FallsSilent());
        source->Resume();
        Run(1);
        EXPECT_GT(Loudness(), 0);
        // Destroying the object while its loop plays has to end the sound just as Pause did.
        Destroy(source->object);
        Run(1);
        EXPECT_TRUE(FallsSilent());
    }
}

TEST_F(LoudspeakerTest, LeavesOutWhatFindsNoVoice) {
    auto* first = PlayLoops("Sound/GetGold.mp3", 1)[0];
    EXPECT_GT(LoudnessOnceHeard(), 0);
    auto others = PlayLoops("Sound/GetGold.mp3", 33);
    // Those without a voice must not take one away from the others, nor leave one behind.
    for (size_t i = others.size(); i-- > 0;) others[i]->Stop();
    EXPECT_GT(Loudness(), 0);
    first->Stop();
    EXPECT_EQ(Loudness(), 0);
}

TEST_F(LoudspeakerTest, ManyAtOnceSoundLikeOne) {
    auto* first = Make("Sound/GetGold.mp3");
    first->loop = true;
    first->Play();
    int one = LoudnessOnceHeard();
    first->Stop();
    // These start without a pause between them, unlike in PlayLoops. Ten equal waves simply added
    // up would peak far above the 1.2 times allowed here.
    for (int i = 0; i < 10; ++i) {
        auto* source = Make("Sound/GetGold.mp3");
        source->loop = true;
        source->Play();
    }
    EXPECT_LT(Loudness(), one * 1.2f);
}

TEST_F(LoudspeakerTest, ManyLoudSoundsAreNotCutOff) {
    PlayLoops("Sound/cannon.mp3", 1);
    EXPECT_GT(LoudnessOnceHeard(), 0);
    PlayLoops("Sound/cannon.mp3", 31);
    int loudest = Loudness();
    // 32 loops must come close to the top of the 16-bit range without touching it: a peak that was
    // cut off would read 32767.
    EXPECT_GT(loudest, 25000);
    EXPECT_LT(loudest, 32767);
}

TEST_F(LoudspeakerTest, TheNextMusicWaitsUntilTheLastHasFadedAway) {
    auto* sail = Make("Sound/SailBgm.mp3");
    sail->Play(30);
    EXPECT_GT(Loudness(), 1000);
    sail->Stop();
    auto* battle = Make("Sound/BattleBgm.mp3");
    // Muted from the start, so that the silence awaited below depends on the fading of the other
    // piece alone. Turning it up afterwards shows that the waiting music wasn't lost.
    battle->volume = 0;
    battle->Play(60);
    EXPECT_TRUE(FallsSilent());
    battle->volume = 1;
    Run(1);
    EXPECT_GT(Loudness(), 1000);
}

TEST_F(LoudspeakerTest, MusicBeginsInItsMiddleWithoutATick) {
    Make("Sound/BattleBgm.mp3")->Play(90);
    int loud = Loudness(), first = 0;
    std::ifstream file(mFile, std::ios::binary);
    int16_t sample = 0;
    auto next = [&] { return bool(file.read(reinterpret_cast<char*>(&sample), sizeof sample)); };
    // Skips the silence written before the music, up to the first sample that isn't zero.
    while (next() && sample == 0) {
    }
    // 2048 samples are 1024 stereo frames, about 23 milliseconds. They must stay below an eighth
    // of the full loudness, which a start at full volume would exceed.
    for (int i = 0; i < 2048 && next(); ++i) first = std::max(first, std::abs(sample));
    EXPECT_GT(first, 0);
    EXPECT_LT(first, loud / 8);
}

TEST_F(LoudspeakerTest, MusicGoesAndComesBackSoftly) {
    auto* music = Make("Sound/BattleBgm.mp3");
    music->Play(30);
    int loud = Loudness();
    // Remembers where the loud part stands, on a whole frame, so that both fades can be read again
    // at the end.
    auto start = std::filesystem::file_size(mFile) / 4 * 4;
    music->pitch = 0;
    Run(1);
    EXPECT_TRUE(FallsSilent());
    music->pitch = 1;
    Run(1);
    EXPECT_GT(Loudness(), 1000);
    Engine::Instance().FocusChanged(false);
    EXPECT_TRUE(FallsSilent());
    Engine::Instance().FocusChanged(true);
    Run(1);
    EXPECT_GT(Loudness(), 1000);

    // In hundredths of a second: no jump into silence, nor out of it.
    std::ifstream file(mFile, std::ios::binary);
    file.seekg(std::streamoff(start));
    // 441 frames of two channels, 10 milliseconds at 44100 frames a second.
    std::array<int16_t, 882> samples;
    int before = loud, jumps = 0;
    while (file.read(reinterpret_cast<char*>(samples.data()), sizeof samples)) {
        int now = 0;
        for (int sample : samples) now = std::max(now, std::abs(sample));
        // Counts a silent block next to one above a fifth of the loudness, in either order. If
        // loud is 10000, going from 0 to 2500 is a jump, from 0 to 1500 is not.
        jumps += std::min(before, now) == 0 && std::max(before, now) > loud / 5;
        before = now;
    }
    EXPECT_EQ(jumps, 0);
}

TEST_F(LoudspeakerTest, WhatCannotBeDecodedIsTriedAgainWhenItNextPlays) {
    // A copy, so that spoiling its takes doesn't spoil the Sound that LoadAsset hands out to
    // others.
    auto sound = std::make_shared<Sound>(*LoadAsset<Sound>("Sound/GetGold.mp3"));
    auto takes = std::exchange(sound->takes, {"this is no sound"});
    auto* source = Object::Make("source")->Add<AudioSource>();
    source->clip = sound;
    source->loop = true;
    int errors = 0;
    ListenToLog([&](LogLevel, const std::string&) { ++errors; });
    source->Play();
    // Decoding goes on in the background, so the error may take some time to arrive. The ten steps
    // after it show that a source that keeps looping doesn't report it again.
    for (int tries = 0; tries < 10000 && errors == 0; ++tries) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Run(1);
    }
    Run(10);
    ListenToLog({});
    EXPECT_EQ(errors, 1);
    sound->takes = takes;
    source->Play();
    EXPECT_GT(LoudnessOnceHeard(), 0);
}

TEST_F(LoudspeakerTest, OneWarningWhenThereIsNone) {
    // Replaces the disk driver set by the constructor, before a source has asked for sound.
    setenv("SDL_AUDIODRIVER", "no such driver", 1);
    int warnings = 0;
    ListenToLog([&](LogLevel, const std::string&) { ++warnings; });
    auto* source = Make("Sound/GetGold.mp3");
    for (int i = 0; i < 3; ++i) {
        source->Play();
        // A second outlasts the clip of 0.726, so each Play in this loop is a new start and could
        // warn again.
        Run(10);
        EXPECT_FALSE(source->IsPlaying());
    }
    ListenToLog({});
    EXPECT_EQ(warnings, 1);
}

}  // namespace
