#pragma once

#include <cstdint>

// One playing of a sound. Dropping the handle does not stop it; one that has ended ignores every call.
class Sound {
 public:
  Sound() = default;
  explicit Sound(uint64_t id) : id(id) {}

  // Follows from start, length and pitch on the unscaled clock, never from the device. False while paused.
  bool IsPlaying() const;
  explicit operator bool() const { return IsPlaying(); }
  // Seconds into the clip.
  float Time() const;

  void Stop(float fade = 0);
  void SetPaused(bool paused);
  bool IsPaused() const;
  void SetVolume(float volume, float fade = 0);
  float Volume() const;
  void SetPitch(float pitch);
  void SetLoop(bool loop);

  bool operator==(const Sound&) const = default;

 private:
  uint64_t id = 0;
};
