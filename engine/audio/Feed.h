#pragma once

#include <array>
#include <atomic>
#include <memory>
#include <span>

#include "engine/audio/Samples.h"

// Fills one channel of the mixer with a sound, at any pitch and without clicks. The main thread steers it while the
// device's thread calls Fill.
class Feed {
 public:
  static constexpr int kRate = 44100;

  struct Controls {
    float gain = 1;
    float pitch = 1;
    bool loop = false;
    bool paused = false;
  };

  Feed(std::unique_ptr<SampleReader> reader, const Controls& controls);

  void Steer(const Controls& controls);
  // Fades out within the next Fill.
  void Stop() { stopped = true; }
  bool IsFinished() const { return finished; }

  // Left and right in turn, at kRate.
  void Fill(std::span<float> stereo);

 private:
  using Frame = std::array<float, 2>;

  Frame NextFrame();

  std::atomic<float> gain;
  std::atomic<float> pitch;
  std::atomic<bool> loop;
  std::atomic<bool> paused;
  std::atomic<bool> stopped = false;
  std::atomic<bool> finished = false;

  std::unique_ptr<SampleReader> reader;
  std::span<const int16_t> block;
  bool exhausted = false;
  float lastGain;
  // The output lies `between` these two frames of the sound.
  Frame before{};
  Frame after{};
  float between = 2;
};
