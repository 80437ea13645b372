#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Ref.h"

class Signals;

// Adds up the progress of several steps, functions and other trackers, each with a weight. The tracker is also the
// signal that reports a change of its progress.
class ProgressTracker {
 public:
  explicit ProgressTracker(std::string name = {}) : TrackerName(std::move(name)) {}

  // Adds a step, which begins at 0. Each key can be added only once.
  void AddProgress(std::string_view key, float weight);
  void AddProgress(std::function<float()> progressGetter, float weight);
  void AddProgress(std::shared_ptr<const ProgressTracker> subTracker, float weight);
  void UpdateProgress(std::string_view key, float progress);
  // Returns the total progress, from 0 to 1.
  float GetProgress() const;
  // From now on, fires this tracker on `signalBus` whenever one of its steps changes.
  void BroadcastToSignalBus(Signals* signalBus);

  std::string TrackerName;

 private:
  struct Step {
    float progress = 0;
    float weight = 0;
  };

  Ref<Signals> _signalBus;
  std::map<std::string, Step, std::less<>> _loadingProgress;
  std::vector<std::pair<std::function<float()>, float>> _progressGetters;
  std::vector<std::pair<std::shared_ptr<const ProgressTracker>, float>> _subTrackers;
};
