#pragma once

#include <cmath>
#include <memory>
#include <span>

class Feed;

// Where feeds are mixed and go: the machine's loudspeakers, or a tape.
class SoundOutput {
 public:
  virtual ~SoundOutput() = default;

  // Plays the feed until it is finished. It stays unheard when all channels are taken.
  virtual void Connect(std::shared_ptr<Feed> feed) = 0;
  // In every frame.
  virtual void Update() = 0;
  virtual void SetPaused(bool paused) = 0;

 protected:
  // Many loud sounds together are rounded off instead of crackling.
  static void Limit(std::span<float> samples) {
    constexpr float kKnee = 0.8f;
    for (float& sample : samples) {
      const float excess = std::abs(sample) - kKnee;
      if (excess > 0) sample = std::copysign(kKnee + (1 - kKnee) * std::tanh(excess / (1 - kKnee)), sample);
    }
  }
};
