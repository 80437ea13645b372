/*
 * Holds the settings of a component and copies them to the sound it started last. The setters
 * store a value first and then send the settings on through Apply, so the same values also serve
 * the next Play. Both game code and OnEnabled start sounds through Play, which ends the previous
 * sound before it asks Audio for a new one.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/Audio.h"
#include "engine/objects/GameObject.h"

REGISTER(AudioSource);

void AudioSource::Describe(Description<AudioSource>& type) {
  type.Field("clip", &AudioSource::clip)
      .Field("loop", &AudioSource::loop)
      .Field("volume", &AudioSource::volume)
      .Field("pitch", &AudioSource::pitch)
      .Field("mute", &AudioSource::mute)
      .Field("vary", &AudioSource::vary)
      .Field("playOnEnable", &AudioSource::playOnEnable)
      .AfterChange(&AudioSource::Apply)
      .Call("Play", &AudioSource::Play)
      .Call("Stop", &AudioSource::Stop);
}

void AudioSource::SetClip(SoundClipPtr other) {
  // Compares before the move, because `other` is empty afterwards. Setting the same clip again
  // doesn't interrupt the sound.
  if (other != clip) Stop();
  clip = std::move(other);
}

void AudioSource::SetClip(std::string_view name) { SetClip(Audio::RequireClip(name)); }

void AudioSource::Play() {
  Stop();
  // Checked after Stop, so a call on an inactive object still ends the old sound.
  if (!IsEnabled() || !Object().IsActiveInTree()) return;
  sound = Audio::Play(clip, {.volume = mute ? 0 : volume, .pitch = pitch, .loop = loop, .owner = this, .vary = vary});
}

void AudioSource::Stop() { sound.Stop(); }

void AudioSource::SetLoop(bool value) {
  loop = value;
  Apply();
}

void AudioSource::SetVolume(float value) {
  volume = Clamp01(value);
  Apply();
}

void AudioSource::SetPitch(float value) {
  pitch = value;
  Apply();
}

void AudioSource::SetMuted(bool muted) {
  mute = muted;
  Apply();
}

void AudioSource::OnEnabled() {
  if (playOnEnable) Play();
}

void AudioSource::Apply() {
  // Muting sets the volume to 0 instead of stopping, so the position in the clip moves on.
  sound.SetVolume(mute ? 0 : volume);
  sound.SetPitch(pitch);
  sound.SetLoop(loop);
}
