/*
 * Plays one piece of music on a fixed source and sounds on child objects. A sound's child is kept
 * after it has played, so that PlaySound can start it again without loading; stopping a sound
 * removes the child. Clips that have to be loaded arrive in a callback, after the call has
 * returned. The two switches are read in Started and saved only by SetMusicVoice.
 */
#include "AudioManager.h"

#include <algorithm>
#include <cmath>

#include "PlayerPrefsEx.h"
#include "ResourceManager.h"
#include "core/helpers/Crc32.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/object/Register.h"

COMPONENT(AudioManager)

namespace {

// The same path gives the same name, which is how a sound's children are found again.
std::string SoundName(const std::string& audioPath) { return fmt::format("Sound_{}", Crc32::GetCrc32(audioPath)); }

bool ReadSwitch(const std::string& key) {
    bool on;
    // A switch that was never saved counts as on; text that can't be read as one throws.
    if (!ParseText(PlayerPrefsEx::GetString(key, "True"), on)) throw std::runtime_error(key + " is no switch");
    return on;
}

// Both pieces of music can begin anew every so many seconds.
constexpr float kPart = 30;

// It stays until the end of the frame, but nobody finds it any more.
void Remove(Object* sound) {
    sound->name.clear();
    sound->SetActive(false);
    Destroy(sound);
}

}  // namespace

void AudioManager::Created() { KeepAlive(object); }

void AudioManager::Started() {
    Input::Instance().buttonPressed.Add(On(this, [this] { PlayDefaultClickSound(); }));
    SetBgmEnable(ReadSwitch(SAVE_KEY_GAME_BGM));
    mSoundEnable = ReadSwitch(SAVE_KEY_GAME_SOUND);
}

void AudioManager::SetBgmEnable(bool enable) {
    mBgmEnable = enable;
    // Switched off, the music isn't stopped but given pitch 0, so it keeps its clip and its place.
    mBgmAudioSource->pitch = enable ? 1 : 0;
}

void AudioManager::SetMusicVoice() {
    PlayerPrefsEx::SetString(SAVE_KEY_GAME_BGM, mBgmEnable ? "True" : "False");
    PlayerPrefsEx::SetString(SAVE_KEY_GAME_SOUND, mSoundEnable ? "True" : "False");
}

void AudioManager::PlayBgMusic(const std::string& audioPath, bool loop, float volume) {
    if (audioPath.empty()) return;
    StopBgMusic();
    // Must follow StopBgMusic, which files the old music's place under the old path and then
    // clears it.
    mCurBgmPath = audioPath;
    auto play = [=, this](const std::shared_ptr<const Sound>& clip) {
        if (!clip) {
            LogWarning("Clip not found:" + audioPath);
            mCurBgmPath.clear();
            return;
        }
        // Other music may have been asked for in the meantime.
        if (mBgmAudioSource->IsPlaying() || mCurBgmPath != audioPath) return;
        mBgmAudioSource->clip = clip;
        mBgmAudioSource->volume = volume;
        mBgmAudioSource->loop = loop;
        // A path not played before has no entry yet and begins at 0.
        mBgmAudioSource->Play(mNextPart[audioPath]);
    };
    ResourceManager::LoadResourceAsync<Sound>(audioPath, On(this, play));
}

void AudioManager::StopBgMusic() {
    auto& music = *mBgmAudioSource;
    if (music.IsPlaying())
        mNextPart[mCurBgmPath] = std::fmod(std::ceil(music.Time() / kPart) * kPart, music.clip->length);
    music.Stop();
    mCurBgmPath.clear();
}

void AudioManager::PauseMusic() { mBgmAudioSource->Pause(); }
void AudioManager::ResumePause() { mBgmAudioSource->Resume(); }

void AudioManager::PlaySound(const std::string& audioPath, bool isDuplicate, float volume) {
    if (!mSoundEnable || audioPath.empty()) return;
    std::string name = SoundName(audioPath);
    auto plays = [&](const Object* child) { return child->name == name && child->Get<AudioSource>()->IsPlaying(); };
    auto& children = object->Children();
    // Without isDuplicate, a sound that is still playing makes the new request drop out.
    if (!isDuplicate && std::any_of(children.begin(), children.end(), plays)) return;
    // The child's name comes from the path, so it already holds the right clip and only the volume
    // has to be set.
    if (auto* idle = GetAudioSource(name)) {
        idle->volume = volume;
        idle->Play();
        return;
    }
    auto play = [=, this](const std::shared_ptr<const Sound>& clip) {
        if (!clip) {
            LogWarning("Clip not found:" + audioPath);
            return;
        }
        auto* source = Object::Make(name, object)->Add<AudioSource>();
        source->clip = clip;
        source->volume = volume;
        source->Play();
    };
    ResourceManager::LoadResourceAsync<Sound>(audioPath, On(this, play));
}

void AudioManager::StopSound(const std::string& audioPath) {
    if (audioPath.empty()) return;
    // Takes one child of that name; if duplicates are playing, the others go on.
    if (auto* sound = object->Find(SoundName(audioPath))) Remove(sound);
}

void AudioManager::StopAllSound() {
    // The prefix spares children that aren't sounds. Remove leaves the list itself alone until the
    // end of the frame, so it can be walked directly.
    for (auto* child : object->Children())
        if (child->name.starts_with("Sound_")) Remove(child);
}

// Wants the finished name as SoundName makes it, not a path, and also finds a child that has
// stopped playing.
bool AudioManager::HasDuplicateSound(const std::string& soundName) const { return object->Find(soundName); }

AudioSource* AudioManager::GetAudioSource(const std::string& soundName) const {
    for (auto* child : object->Children())
        if (child->name == soundName)
            if (auto* source = child->Get<AudioSource>(); source && !source->IsPlaying()) return source;
    return nullptr;
}
