#pragma once

#include "engine/audio/Sound.h"
#include "engine/audio/SoundClip.h"
#include "engine/objects/Component.h"

// A component that plays a sound. It only plays while it is enabled and its object is active.
// Fields: clip, loop, volume, pitch, mute, vary, playOnEnable. Operations: Play, Stop.
class AudioSource final : public Component {
 public:
  static void Describe(Description<AudioSource>& type);

  // Changes the clip. If it is a different one, the sound that is playing stops.
  void SetClip(SoundClipPtr clip);
  void SetClip(std::string_view name);
  const SoundClipPtr& Clip() const { return clip; }

  // Plays the clip from the beginning.
  void Play();
  void Stop();
  void Pause() { sound.SetPaused(true); }
  void Resume() { sound.SetPaused(false); }
  bool IsPlaying() const { return sound.IsPlaying(); }
  bool IsPaused() const { return sound.IsPaused(); }
  float Time() const { return sound.Time(); }

  void SetLoop(bool loop);
  void SetVolume(float volume);
  float Volume() const { return volume; }
  void SetPitch(float pitch);
  float Pitch() const { return pitch; }
  // A muted source goes on silently.
  void SetMuted(bool muted);
  bool IsMuted() const { return mute; }

  void OnEnabled() override;
  void OnDisabled() override { Stop(); }

  bool playOnEnable = false;
  bool vary = true;

 private:
  void Apply();

  SoundClipPtr clip;
  Sound sound;
  float volume = 1;
  float pitch = 1;
  bool loop = false;
  bool mute = false;
};
