#pragma once

#include <cmath>
#include <memory>
#include <span>

class Feed;

// Mixes feeds and passes the result on: SoundDevice to the loudspeakers, SoundTape to a list.
class SoundOutput {
 public:
  virtual ~SoundOutput() = default;

  // Plays the feed until it has finished. If all channels are in use, the feed isn't heard.
  virtual void Connect(std::shared_ptr<Feed> feed) = 0;
  // Call this in every frame.
  virtual void Update() = 0;
  virtual void SetPaused(bool paused) = 0;
  // True if the machine has taken the device away. Nothing is heard any more until a new one is opened.
  virtual bool IsLost() const { return false; }

 protected:
  // Rounds off samples that are too loud. Otherwise many loud sounds together would crackle.
  static void Limit(std::span<float> samples) {
    constexpr float kKnee = 0.8f;
    for (float& sample : samples) {
      const float excess = std::abs(sample) - kKnee;
      if (excess > 0) sample = std::copysign(kKnee + (1 - kKnee) * std::tanh(excess / (1 - kKnee)), sample);
    }
  }
};
