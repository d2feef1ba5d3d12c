#include "Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <unordered_map>

#include "../Log.h"
#include "AudioSource.h"

namespace engine {
namespace {

bool gUseDevice = true;

// Longer sounds are decoded while they play: a minute of music would fill ten megabytes and hold up a frame. The mixer
// does that for one sound at a time.
constexpr float kLongestEffect = 10;

}  // namespace

struct Audio::Device {
    std::unordered_map<std::shared_ptr<const Sound>, Mix_Chunk*> effects;
    std::array<const AudioSource*, 32> voices{};  // who had each of the mixer's channels last

    std::shared_ptr<const Sound> streamed;  // the stream reads from it
    Mix_Music* stream = nullptr;
    const AudioSource* streamVoice = nullptr;

    bool Open() {
        SDL_SetHint(SDL_HINT_AUDIO_CATEGORY, "AVAudioSessionCategoryAmbient");  // a muted iPhone stays silent
        return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
               Mix_OpenAudio(MIX_DEFAULT_FREQUENCY, MIX_DEFAULT_FORMAT, 2, 1024) == 0 &&
               Mix_AllocateChannels(int(voices.size())) > 0;
    }
    ~Device() {
        Mix_FreeMusic(stream);
        for (auto& [sound, effect] : effects) Mix_FreeChunk(effect);
        Mix_CloseAudio();
        Mix_Quit();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    Mix_Chunk* Decode(const std::shared_ptr<const Sound>& sound) {
        auto [effect, isNew] = effects.try_emplace(sound);
        if (isNew) {
            effect->second = Mix_LoadWAV_RW(Read(*sound), 1);
            if (!effect->second) Broken(*sound);
        }
        return effect->second;
    }
    Mix_Music* OpenStream(const std::shared_ptr<const Sound>& sound) {
        Mix_FreeMusic(stream);
        streamed = sound;
        stream = Mix_LoadMUS_RW(Read(*sound), 1);
        if (!stream) Broken(*sound);
        return stream;
    }
    static SDL_RWops* Read(const Sound& sound) {
        return SDL_RWFromConstMem(sound.bytes.data(), int(sound.bytes.size()));
    }
    static void Broken(const Sound& sound) { LogError(sound.path + ": " + Mix_GetError()); }
};

Audio::Audio() {
    if (!gUseDevice) return;
    mDevice = std::make_unique<Device>();
    if (mDevice->Open()) return;
    LogWarning(std::string("there is no sound: ") + SDL_GetError());
    mDevice.reset();
}

Audio::~Audio() = default;

void Audio::UseDevice(bool use) { gUseDevice = use; }

void Audio::Start(const AudioSource& source) {
    if (!mDevice) return;
    End(source);
    int repeats = source.loop ? -1 : 0;
    // The volume has to be there before the first sample, and only what plays can be paused: hence adjusted twice.
    if (source.clip->length > kLongestEffect) {
        if (Mix_PlayingMusic() || !mDevice->OpenStream(source.clip)) return;
        mDevice->streamVoice = &source;
        Adjust(source);
        Mix_PlayMusic(mDevice->stream, repeats);
    } else {
        auto& voices = mDevice->voices;
        int channel = 0;
        while (channel < int(voices.size()) && Mix_Playing(channel)) ++channel;
        Mix_Chunk* effect = mDevice->Decode(source.clip);
        if (channel == int(voices.size()) || !effect) return;
        voices[channel] = &source;
        Adjust(source);
        Mix_PlayChannel(channel, effect, repeats);
    }
    Adjust(source);
}

void Audio::Adjust(const AudioSource& source) {
    if (!mDevice) return;
    bool silent = source.IsSilent();
    int volume = silent ? 0 : int(std::clamp(source.volume, 0.f, 1.f) * MIX_MAX_VOLUME);
    if (mDevice->streamVoice == &source) {
        Mix_VolumeMusic(volume);
        silent ? Mix_PauseMusic() : Mix_ResumeMusic();
    }
    auto& voices = mDevice->voices;
    if (auto voice = std::find(voices.begin(), voices.end(), &source); voice != voices.end()) {
        int channel = int(voice - voices.begin());
        Mix_Volume(channel, volume);
        silent ? Mix_Pause(channel) : Mix_Resume(channel);
    }
}

void Audio::End(const AudioSource& source) {
    if (!mDevice) return;
    if (mDevice->streamVoice == &source) {
        Mix_HaltMusic();
        mDevice->streamVoice = nullptr;
    }
    auto& voices = mDevice->voices;
    if (auto voice = std::find(voices.begin(), voices.end(), &source); voice != voices.end()) {
        Mix_HaltChannel(int(voice - voices.begin()));
        *voice = nullptr;
    }
}

}  // namespace engine
