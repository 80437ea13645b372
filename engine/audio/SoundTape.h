#pragma once

#include <vector>

#include "engine/audio/SoundOutput.h"

// Records the game's sound for measurements. It follows the game's unscaled clock: if a minute of the game is run in a
// second, its sound is complete after that second.
class SoundTape final : public SoundOutput {
 public:
  // Left and right in turn, Feed::kRate of each a second. The reader of the list may empty it at any time.
  using Samples = std::vector<float>;

  explicit SoundTape(std::shared_ptr<Samples> samples) : samples(std::move(samples)) {}

  void Connect(std::shared_ptr<Feed> feed) override { feeds.push_back(std::move(feed)); }
  void Update() override;
  void SetPaused(bool paused) override { isPaused = paused; }

 private:
  std::shared_ptr<Samples> samples;
  std::vector<std::shared_ptr<Feed>> feeds;
  // The fraction of a sample that is left over, because a frame doesn't last a whole number of samples. The next frame
  // adds it.
  double owed = 0;
  bool isPaused = false;
};
