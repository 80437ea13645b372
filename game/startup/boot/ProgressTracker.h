#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Ref.h"

class Signals;

// The weighted progress of named steps, functions and other trackers. It is also the signal that tells of a change.
class ProgressTracker {
 public:
  explicit ProgressTracker(std::string name = {}) : TrackerName(std::move(name)) {}

  // A key is added once; its step begins at 0.
  void AddProgress(std::string_view key, float weight);
  void AddProgress(std::function<float()> progressGetter, float weight);
  void AddProgress(std::shared_ptr<const ProgressTracker> subTracker, float weight);
  void UpdateProgress(std::string_view key, float progress);
  // From 0 to 1; 0 while nothing has a weight.
  float GetProgress() const;
  // From now on every change of a step fires this tracker there.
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
