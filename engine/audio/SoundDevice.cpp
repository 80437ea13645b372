#include "engine/audio/SoundDevice.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <dlfcn.h>

#include "engine/audio/Feed.h"

namespace {

constexpr int kStereo = 2;
constexpr int kBufferFrames = 512;

// Every channel plays this silence in a loop. A channel's Feed is registered as an effect, which writes the real sound
// over the silence.
Mix_Chunk* Silence() {
  static std::array<float, kBufferFrames * kStereo> zeros{};
  static Mix_Chunk chunk{0, reinterpret_cast<Uint8*>(zeros.data()), sizeof zeros, MIX_MAX_VOLUME};
  return &chunk;
}

std::span<float> SamplesOf(void* stream, int bytes) { return {static_cast<float*>(stream), bytes / sizeof(float)}; }

void FillChannel(int, void* stream, int bytes, void* feed) { static_cast<Feed*>(feed)->Fill(SamplesOf(stream, bytes)); }

// Turns off the messages of the system's sound library. Without a sound card it would print a whole page, while
// Loudspeaker logs a single sentence.
void QuietenAlsa() {
  using Handler = void (*)(const char*, int, const char*, int, const char*, ...);
  const auto setHandler = reinterpret_cast<int (*)(Handler)>(dlsym(RTLD_DEFAULT, "snd_lib_error_set_handler"));
  struct Quiet {
    static void Ignore(const char*, int, const char*, int, const char*, ...) {}
  };
  if (setHandler) setHandler(&Quiet::Ignore);
}

}  // namespace

SoundDevice::SoundDevice() {
  QuietenAlsa();
  const bool started = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
  if (!started || Mix_OpenAudioDevice(Feed::kRate, AUDIO_F32SYS, kStereo, kBufferFrames, nullptr, 0) != 0) {
    error = *SDL_GetError() ? SDL_GetError() : "no device";
    if (started) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return;
  }
  Mix_AllocateChannels(kChannels);
  Mix_SetPostMix(LimitStream, nullptr);
  SDL_AddEventWatch(NoteLoss, this);
}

SoundDevice::~SoundDevice() {
  if (!error.empty()) return;
  SDL_DelEventWatch(NoteLoss, this);
  Mix_CloseAudio();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void SoundDevice::Connect(std::shared_ptr<Feed> feed) {
  const auto free = std::ranges::find(channels, nullptr);
  const int channel = int(free - channels.begin());
  if (free == channels.end() || Mix_PlayChannel(channel, Silence(), -1) < 0) return;
  *free = std::move(feed);
  Mix_RegisterEffect(channel, FillChannel, nullptr, free->get());
}

void SoundDevice::LimitStream(void*, Uint8* stream, int bytes) { Limit(SamplesOf(stream, bytes)); }

int SoundDevice::NoteLoss(void* self, SDL_Event* event) {
  // SDL also reports devices that the game hasn't opened. These have the number 0.
  const bool isOurs = event->type == SDL_AUDIODEVICEREMOVED && event->adevice.which != 0 && !event->adevice.iscapture;
  if (isOurs) static_cast<SoundDevice*>(self)->lost = true;
  return 0;
}

void SoundDevice::Update() {
  for (int channel = 0; channel < kChannels; ++channel) {
    if (!channels[channel] || !channels[channel]->IsFinished()) continue;
    Mix_HaltChannel(channel);
    channels[channel].reset();
  }
}

void SoundDevice::SetPaused(bool paused) { paused ? Mix_Pause(-1) : Mix_Resume(-1); }
