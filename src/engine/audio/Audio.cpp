#include "Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cstdlib>
#include <future>
#include <optional>
#include <stdexcept>
#include <unordered_map>

#include "../Background.h"
#include "../Log.h"
#include "AudioSource.h"

namespace engine {
namespace {

bool gUseDevice = true;

// Longer sounds are decoded while they play: a minute of music would fill ten megabytes and hold up a frame. The mixer
// does that for one sound at a time.
constexpr float kLongestEffect = 10;

// Milliseconds. Music begins at once, but somewhere in its middle without a tick, and after a silence it comes back as
// softly as it went.
constexpr int kBegin = 40, kBeginInside = 200, kFade = 400;
constexpr Uint32 kAtOnce = 40;

struct Effect {
    std::future<std::vector<Mix_Chunk*>> decoding;  // valid until its takes have arrived
    std::vector<Mix_Chunk*> takes;
    size_t next = 0;
    Uint32 start = 0 - kAtOnce;  // of the last one
};

// In a great fight all sounds together come to half as much again as the loudspeaker takes. So they are mixed at half
// their volume and doubled here, where the loudest moments are bent instead of cut off.
constexpr int kFullVolume = MIX_MAX_VOLUME / 2;

void SDLCALL Amplify(void*, Uint8* bytes, int size) {
    constexpr float kMost = 32767, kBend = 0.75f * kMost, kRest = kMost - kBend;
    auto* samples = reinterpret_cast<int16_t*>(bytes);
    std::transform(samples, samples + size / 2, samples, [](int sample) {
        float loud = 2.f * float(std::abs(sample));
        if (loud > kBend) loud = kMost - kRest * kRest / (loud - kBend + kRest);
        return int16_t(sample < 0 ? -loud : loud);
    });
}

}  // namespace

struct Audio::Device {
    std::unordered_map<std::shared_ptr<const Sound>, Effect> effects;
    std::array<const AudioSource*, 32> voices{};  // who had each of the mixer's channels last
    std::unordered_map<const AudioSource*, std::shared_ptr<const Sound>> waiting;  // to be decoded, or heard

    std::shared_ptr<const Sound> streamed;  // the stream reads from it
    Mix_Music* stream = nullptr;
    const AudioSource* streamVoice = nullptr;
    struct Entry {
        std::shared_ptr<const Sound> sound;
        double second;
        int fade;
    };
    std::optional<Entry> entry;  // how it comes in, once it isn't silent and what was there before has faded away
    Uint32 fadeStart = 0;

    bool Open() {
        SDL_SetHint(SDL_HINT_AUDIO_CATEGORY, "AVAudioSessionCategoryAmbient");  // a muted iPhone stays silent
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || Mix_OpenAudio(MIX_DEFAULT_FREQUENCY, AUDIO_S16SYS, 2, 1024) != 0)
            return false;
        Mix_SetPostMix(&Amplify, nullptr);
        return Mix_AllocateChannels(int(voices.size())) > 0;
    }
    ~Device() {
        Mix_HaltMusic();
        Mix_FreeMusic(stream);
        for (auto& known : effects) {
            Effect& effect = known.second;
            if (effect.decoding.valid()) Guard([&effect] { effect.takes = effect.decoding.get(); });
            for (auto* take : effect.takes) Mix_FreeChunk(take);
        }
        Mix_CloseAudio();
        Mix_Quit();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    // Null while it is being decoded, which would hold up a frame. Where that fails it has no takes, until it is asked
    // for again.
    Effect* Decoded(const std::shared_ptr<const Sound>& sound) {
        auto& effect = effects[sound];
        if (effect.takes.empty() && !effect.decoding.valid())
            effect.decoding = std::async(std::launch::async, [sound] { return Decode(*sound); });
        if (effect.decoding.valid()) {
            if (effect.decoding.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return nullptr;
            Guard([&effect] { effect.takes = effect.decoding.get(); });
        }
        return &effect;
    }
    static std::vector<Mix_Chunk*> Decode(const Sound& sound) {
        detail::ForgetThreadAtEnd forget;
        std::vector<Mix_Chunk*> takes;
        for (auto& bytes : sound.takes)
            if (auto* take = Mix_LoadWAV_RW(Read(bytes), 1)) takes.push_back(take);
        if (takes.empty()) throw std::runtime_error(sound.path + ": " + Mix_GetError());
        return takes;
    }
    void Begin(const AudioSource& source, int volume) {
        auto begun = waiting.find(&source);
        if (begun == waiting.end()) return;
        Effect* effect = Decoded(begun->second);
        if (!effect) return;
        waiting.erase(begun);
        int channel = 0;
        while (channel < int(voices.size()) && Mix_Playing(channel)) ++channel;
        Uint32 now = SDL_GetTicks();
        if (channel == int(voices.size()) || effect->takes.empty() || now - effect->start < kAtOnce) return;
        effect->start = now;
        voices[channel] = &source;
        Mix_Volume(channel, volume);  // before the first sample
        Mix_PlayChannel(channel, effect->takes[effect->next++ % effect->takes.size()], source.loop ? -1 : 0);
    }
    void FadeOut() {
        Mix_FadeOutMusic(kFade);
        fadeStart = SDL_GetTicks();
    }
    // In the background a phone stops the loudspeaker, and with it the fade: then nobody waits for its rest.
    bool Fades() const { return Mix_PlayingMusic() && SDL_GetTicks() - fadeStart < 2 * kFade; }
    Mix_Music* OpenStream(const std::shared_ptr<const Sound>& sound) {
        Mix_HaltMusic();
        Mix_FreeMusic(stream);
        streamed = sound;
        stream = Mix_LoadMUS_RW(Read(sound->takes[0]), 1);
        if (!stream) LogError(sound->path + ": " + Mix_GetError());
        return stream;
    }
    static SDL_RWops* Read(const std::string& bytes) { return SDL_RWFromConstMem(bytes.data(), int(bytes.size())); }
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
    if (source.clip->length > kLongestEffect) {
        if (mDevice->entry || (Mix_PlayingMusic() && Mix_FadingMusic() != MIX_FADING_OUT)) return;
        mDevice->streamVoice = &source;
        mDevice->entry = {source.clip, source.Time(), source.Time() > 0 ? kBeginInside : kBegin};
    } else {
        mDevice->waiting[&source] = source.clip;
    }
    Adjust(source);
}

void Audio::Adjust(const AudioSource& source) {
    if (!mDevice) return;
    bool silent = source.IsSilent();
    int volume = int(std::clamp(source.volume, 0.f, 1.f) * float(kFullVolume));
    if (mDevice->streamVoice == &source) {
        auto& entry = mDevice->entry;
        bool waits = entry && mDevice->Fades();
        if (!waits) Mix_VolumeMusic(volume);  // before the first sample
        if (silent && !entry && Mix_PlayingMusic()) {
            entry = {mDevice->streamed, Mix_GetMusicPosition(mDevice->stream), kFade};
            mDevice->FadeOut();
        } else if (!silent && entry && !waits) {
            if (mDevice->OpenStream(entry->sound))
                Mix_FadeInMusicPos(mDevice->stream, source.loop ? -1 : 0, entry->fade, entry->second);
            entry.reset();
        }
    }
    if (!silent) mDevice->Begin(source, volume);
    auto& voices = mDevice->voices;
    if (auto voice = std::find(voices.begin(), voices.end(), &source); voice != voices.end()) {
        int channel = int(voice - voices.begin());
        if (!silent) {
            Mix_Volume(channel, volume);
            return;
        }
        Mix_FadeOutChannel(channel, kFade);
        *voice = nullptr;
        if (source.loop) mDevice->waiting[&source] = source.clip;
    }
}

void Audio::End(const AudioSource& source) {
    if (!mDevice) return;
    if (mDevice->streamVoice == &source) {
        if (!std::exchange(mDevice->entry, {})) mDevice->FadeOut();
        mDevice->streamVoice = nullptr;
    }
    mDevice->waiting.erase(&source);
    auto& voices = mDevice->voices;
    if (auto voice = std::find(voices.begin(), voices.end(), &source); voice != voices.end()) {
        Mix_HaltChannel(int(voice - voices.begin()));
        *voice = nullptr;
    }
}

}  // namespace engine
