/*
 * Checks music, sounds and saved switches of the AudioManager without a sound device. The fixture
 * builds a manager from a small prefab, and the tests step the engine by hand, since clips arrive
 * some frames after they are asked for. Music is judged by its one AudioSource, sounds by the
 * child objects they leave below the manager. Settings live in a temporary folder that outlasts
 * the manager, so calling Start again acts like a restart of the program.
 */
#include "core/AudioManager.h"

#include <gtest/gtest.h>

#include "TempFolder.h"
#include "core/PlayerPrefsEx.h"
#include "core/ResourceManager.h"
#include "core/helpers/Crc32.h"
#include "engine/Engine.h"
#include "engine/audio/Audio.h"
#include "engine/object/Prefab.h"

namespace {

constexpr char kClick[] = "Sound/defaultButton.mp3";  // 0.16 s
constexpr char kSail[] = "Sound/SailBgm.mp3";
constexpr char kBattle[] = "Sound/BattleBgm.mp3";

class AudioManagerTest : public testing::Test {
  protected:
    AudioManagerTest() {
        Audio::UseDevice(false);
        // Must come before Start, where the manager reads its saved switches.
        PlayerPrefsEx::SetFolder(mFolder.path);
        ListenToLog([this](LogLevel level, const std::string& text) {
            if (level == LogLevel::Warning) mWarnings.push_back(text);
        });
        Start();
    }
    ~AudioManagerTest() {
        // The listener holds a pointer to this fixture, so it goes before the members it writes
        // to.
        ListenToLog({});
        EndSingletons();
    }

    // May be called again within a test. It ends the old singletons first and points mAudio and
    // mMusic at the new ones, so pointers kept from before are stale.
    void Start() {
        EndSingletons();
        Object::Make("ResourceManager")->Add<ResourceManager>();
        auto prefab = std::make_shared<Prefab>();
        prefab->file = ParseElements("test", R"(<AudioManager><AudioSource bind="mBgmAudioSource"/></AudioManager>)");
        prefab->root = RootOf(*prefab->file);
        mAudio = Instantiate(prefab)->Get<AudioManager>();
        // At this point the music's source is the one source below the manager; those of sounds
        // are added later.
        mMusic = mAudio->object->GetBelow<AudioSource>();
        Run(1);
    }
    static void Run(int tenths) {
        while (tenths-- > 0) Engine::Instance().Step(0.1f);
    }
    // Sources of that sound.
    int Count(const std::string& path) {
        // The manager names a sound's object by the checksum of its path, so sources can be
        // counted without asking the manager.
        std::string name = "Sound_" + std::to_string(Crc32::GetCrc32(path));
        int count = 0;
        for (auto* child : mAudio->object->Children()) count += child->name == name;
        return count;
    }

    TempFolder mFolder;
    std::vector<std::string> mWarnings;
    AudioManager* mAudio = nullptr;
    AudioSource* mMusic = nullptr;
};

TEST_F(AudioManagerTest, OnlyTheMusicLastAskedForPlays) {
    mAudio->PlayBgMusic(kSail, true, 0.5f);
    // Asked for in the same frame as the piece before, so neither clip has come yet; the earlier
    // one must not take over when it does.
    mAudio->PlayBgMusic(kBattle, true, 0.25f);
    Run(3);
    EXPECT_TRUE(mMusic->IsPlaying());
    EXPECT_EQ(mMusic->clip, LoadAsset<Sound>(kBattle));
    EXPECT_EQ(mMusic->volume, 0.25f);
    EXPECT_TRUE(mMusic->loop);

    // An empty path changes nothing: the music plays on.
    mAudio->PlayBgMusic("", true, 1);
    EXPECT_TRUE(mMusic->IsPlaying());
    mAudio->PauseMusic();
    EXPECT_FALSE(mMusic->IsPlaying());
    mAudio->ResumePause();
    EXPECT_TRUE(mMusic->IsPlaying());

    // Stopped before its clip has come.
    mAudio->PlayBgMusic("Sound/BattleWin.mp3", false, 1);
    mAudio->StopBgMusic();
    Run(3);
    EXPECT_FALSE(mMusic->IsPlaying());
}

TEST_F(AudioManagerTest, MusicGoesOnWithItsNextPart) {
    // Gives the place of the music 0.3 s after it was asked for, then lets it play for the rest of
    // the time. The tolerance of 0.4 covers those first steps.
    auto play = [this](const char* path, int tenths) {
        mAudio->PlayBgMusic(path, true, 1);
        Run(3);
        float start = mMusic->Time();
        Run(tenths - 3);
        return start;
    };
    EXPECT_NEAR(play(kSail, 400), 0, 0.4);
    EXPECT_NEAR(play(kBattle, 1000), 0, 0.4);
    // The calls build on each other. Sail was left at about 40 s and comes back at 60, neither at
    // its beginning nor where it stopped.
    EXPECT_NEAR(play(kSail, 900), 60, 0.4);
    EXPECT_NEAR(play(kBattle, 10), 15, 0.4);  // round its end
    EXPECT_NEAR(play(kSail, 10), 20, 0.4);
}

TEST_F(AudioManagerTest, MusicThatIsOffWaitsInItsPlace) {
    mAudio->SetBgmEnable(false);
    mAudio->PlayBgMusic(kSail, false, 1);
    Run(700);
    EXPECT_TRUE(mMusic->IsPlaying());
    EXPECT_TRUE(mMusic->IsSilent());
    mAudio->SetBgmEnable(true);
    EXPECT_FALSE(mMusic->IsSilent());
    // With the 70 s before, 229 s have passed and the piece still plays; at 231 s it has ended. So
    // the silent time counted as played.
    Run(1590);
    EXPECT_TRUE(mMusic->IsPlaying());
    Run(20);
    EXPECT_FALSE(mMusic->IsPlaying());
}

TEST_F(AudioManagerTest, SoundsPlayOverEachOtherAndReuseIdleSources) {
    auto click = [this](bool isDuplicate) {
        mAudio->PlaySound(kClick, isDuplicate, 1);
        // Only 0.03 s pass, so a click of 0.16 s is still sounding at the next call.
        for (int i = 0; i < 3; ++i) Engine::Instance().Step(0.01f);
        return Count(kClick);
    };
    EXPECT_EQ(click(true), 1);
    EXPECT_EQ(click(true), 2);
    Run(5);
    // Both sources fell idle during the half second, so this click and the next take them over,
    // and the count stays 2.
    EXPECT_EQ(click(true), 2);
    EXPECT_EQ(click(true), 2);
    // Without duplicates no source is added though both are busy; the next click with duplicates
    // finds none idle and makes a third.
    EXPECT_EQ(click(false), 2);
    EXPECT_EQ(click(true), 3);
    Run(5);
    auto playing = [this] {
        int count = 0;
        // Also counts the music's source, which is silent here because no music was asked for.
        for (auto* source : mAudio->object->GetAllBelow<AudioSource>()) count += source->IsPlaying();
        return count;
    };
    for (int i = 0; i < 2; ++i) {
        click(false);
        EXPECT_EQ(playing(), 1);
    }
}

TEST_F(AudioManagerTest, StoppedSoundsAreGone) {
    mAudio->PlayBgMusic(kSail, true, 1);
    for (auto* path : {kClick, "Sound/GetGold.mp3", "Sound/GetWood.mp3"}) mAudio->PlaySound(path, true, 1);
    Run(3);
    // Neither an empty path nor a sound that was never played may stop anything.
    mAudio->StopSound("");
    mAudio->StopSound("Sound/GetFood.mp3");
    mAudio->StopSound(kClick);
    EXPECT_EQ(Count(kClick), 0);
    mAudio->PlayDefaultClickSound();  // in the same frame: must not use the source that is about to go
    Run(1);
    EXPECT_EQ(Count(kClick), 1);
    EXPECT_EQ(Count("Sound/GetGold.mp3"), 1);
    mAudio->StopAllSound();
    Run(1);
    // The child that is left is the music's, which StopAllSound doesn't touch.
    EXPECT_EQ(mAudio->object->Children().size(), 1u);
    EXPECT_TRUE(mMusic->IsPlaying());
}

TEST_F(AudioManagerTest, SwitchesAreKept) {
    mAudio->SetBgmEnable(false);
    mAudio->mSoundEnable = false;
    mAudio->PlayDefaultClickSound();
    Run(3);
    EXPECT_EQ(Count(kClick), 0);
    mAudio->SetMusicVoice();
    EXPECT_EQ(PlayerPrefsEx::GetString("SAVE_KEY_GAME_BGM", ""), "False");
    // Odd capitals show that the saved word is read without regard to case.
    PlayerPrefsEx::SetString("SAVE_KEY_GAME_SOUND", "tRUE");
    Start();
    EXPECT_FALSE(mAudio->BgmEnable());
    EXPECT_TRUE(mMusic->IsSilent());
    EXPECT_TRUE(mAudio->mSoundEnable);
}

TEST_F(AudioManagerTest, WarnsOfMissingClips) {
    mAudio->PlaySound("Sound/none.mp3", true, 1);
    mAudio->PlayBgMusic("Sound/nothing.mp3", true, 1);
    Run(3);
    // Exactly one warning for each clip, though several frames have passed.
    for (std::string text : {"Clip not found:Sound/none.mp3", "Clip not found:Sound/nothing.mp3"})
        EXPECT_EQ(std::count(mWarnings.begin(), mWarnings.end(), text), 1) << text;
}

}  // namespace
