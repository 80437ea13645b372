#pragma once

#include <cstdint>

// A handle to one playing sound. The sound goes on if you drop the handle. Once it has ended, all calls do nothing.
class Sound {
 public:
  Sound() = default;
  explicit Sound(uint64_t id) : id(id) {}

  // False while the sound is paused. Calculated from the start, length and pitch, so the result is the same without a
  // sound device.
  bool IsPlaying() const;
  explicit operator bool() const { return IsPlaying(); }
  // The position in the clip, in seconds.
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
