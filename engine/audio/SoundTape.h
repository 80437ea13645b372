#pragma once

#include <vector>

#include "engine/audio/SoundOutput.h"

// Keeps what would be heard, for whoever measures it. It runs with the game's unscaled clock, so a minute of sound
// takes no longer than the game takes for it.
class SoundTape final : public SoundOutput {
 public:
  // Left and right in turn, at Feed::kRate. The listener may empty it at any time.
  using Samples = std::vector<float>;

  explicit SoundTape(std::shared_ptr<Samples> samples) : samples(std::move(samples)) {}

  void Connect(std::shared_ptr<Feed> feed) override { feeds.push_back(std::move(feed)); }
  void Update() override;
  void SetPaused(bool paused) override { isPaused = paused; }

 private:
  std::shared_ptr<Samples> samples;
  std::vector<std::shared_ptr<Feed>> feeds;
  // What the last frame was short of a whole sample.
  double owed = 0;
  bool isPaused = false;
};
