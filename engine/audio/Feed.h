#pragma once

#include <array>
#include <atomic>
#include <memory>
#include <span>

#include "engine/audio/Samples.h"

// Produces the samples of one playing sound, at any pitch and without clicks. The device's thread calls Fill, while the
// main thread changes the volume and pitch with Steer.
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
  // Fades the sound out in the next Fill, and ends it.
  void Stop() { stopped = true; }
  bool IsFinished() const { return finished; }

  // Writes the next samples: left and right in turn, `kRate` of each a second.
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
  // Fill calculates each sample from two neighbours in the file, `before` and `after`. `between` is the position
  // between them, from 0 to 1. From 1 on, the next one must be read.
  Frame before{};
  Frame after{};
  float between = 2;
};
