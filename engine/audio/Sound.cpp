/*
 * Passes each call on to the voice with this id and looks it up anew every time, so a handle whose
 * sound has ended finds no voice, and the call does nothing or returns false or 0.
 */
#include "engine/audio/Sound.h"

#include "engine/audio/Mixer.h"

namespace {

// An id of 0 stands for no sound, so an empty handle doesn't need the Mixer.
Voice* VoiceOf(uint64_t id) { return id == 0 ? nullptr : Mixer::Get().Find(id); }

}  // namespace

bool Sound::IsPlaying() const {
  const Voice* const voice = VoiceOf(id);
  return voice && !voice->paused;
}

bool Sound::IsPaused() const {
  const Voice* const voice = VoiceOf(id);
  return voice && voice->paused;
}

float Sound::Time() const {
  const Voice* const voice = VoiceOf(id);
  return voice ? float(voice->time) : 0;
}

float Sound::Volume() const {
  const Voice* const voice = VoiceOf(id);
  return voice ? voice->volume.value : 0;
}

void Sound::Stop(float fade) {
  if (Voice* const voice = VoiceOf(id)) voice->Stop(fade);
}

void Sound::SetPaused(bool paused) {
  if (Voice* const voice = VoiceOf(id)) voice->paused = paused;
}

void Sound::SetVolume(float volume, float fade) {
  if (Voice* const voice = VoiceOf(id)) voice->volume.MoveTo(std::max(volume, 0.0f), fade);
}

void Sound::SetPitch(float pitch) {
  // The random variation is a separate factor, so it survives this change.
  if (Voice* const voice = VoiceOf(id)) voice->pitch = pitch;
}

void Sound::SetLoop(bool loop) {
  if (Voice* const voice = VoiceOf(id)) voice->loop = loop;
}
