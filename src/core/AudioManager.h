#pragma once
// The game's music and sound effects, and the player's switches for both. There is one piece of music at a time;
// effects play over each other, each on a child object that is used again once it has fallen silent.

#include <map>

#include "Prelude.h"
#include "engine/audio/AudioSource.h"

class AudioManager : public Component, public SingleComponent<AudioManager> {
  public:
    static constexpr char SAVE_KEY_GAME_BGM[] = "SAVE_KEY_GAME_BGM";
    static constexpr char SAVE_KEY_GAME_SOUND[] = "SAVE_KEY_GAME_SOUND";

    bool mSoundEnable = true;
    // Music that is off goes on from where it was when it is on again.
    bool BgmEnable() const { return mBgmEnable; }
    void SetBgmEnable(bool enable);
    // Saves both switches.
    void SetMusicVoice();

    // In place of the music so far, once the clip is loaded. What has played before goes on with its next part, so that
    // short fights and short voyages don't always bring the same bars.
    void PlayBgMusic(const std::string& audioPath, bool loop, float volume);
    void StopBgMusic();
    const std::string& BgMusic() const { return mCurBgmPath; }  // the one last asked for; "": none
    // Also what is asked for in between waits.
    void PauseMusic();
    void ResumePause();

    // Unless isDuplicate is set, a sound that has a source already is left out.
    void PlaySound(const std::string& audioPath, bool isDuplicate, float volume);
    void PlayDefaultClickSound() { PlaySound("Sound/defaultButton.mp3", true, 1); }
    void StopSound(const std::string& audioPath);
    void StopAllSound();
    // Whether there is a source of that name, playing or not.
    bool HasDuplicateSound(const std::string& soundName) const;
    // The first one of that name that is not playing, or null.
    AudioSource* GetAudioSource(const std::string& soundName) const;

    void Created() override;
    void Started() override;

    FIELDS(mBgmAudioSource)

  private:
    Ref<AudioSource> mBgmAudioSource;
    std::string mCurBgmPath;                 // the music last asked for
    std::map<std::string, float> mNextPart;  // the second at which each goes on
    bool mBgmEnable = true;
};
