/*
 * Computes a weighted average over keyed steps, getter functions and nested trackers. Steps hold a
 * value that UpdateProgress pushes in, while getters and nested trackers are asked anew on each
 * GetProgress call. So a signal is fired for a changed step, but not for a change in the other
 * two.
 */
#include "game/startup/boot/ProgressTracker.h"

#include <cmath>
#include <limits>

#include "engine/inject/Signals.h"
#include "engine/objects/Strings.h"

namespace {

bool AreAboutEqual(float a, float b) {
  constexpr float kShare = 0.000001f;
  // Near zero the relative share shrinks to nothing. Without this minimum, two zeros would not
  // count as equal, because the comparison is strict.
  constexpr float kMin = 8 * std::numeric_limits<float>::denorm_min();
  return std::abs(a - b) < std::max(kShare * std::max(std::abs(a), std::abs(b)), kMin);
}

}  // namespace

void ProgressTracker::AddProgress(std::string_view key, float weight) {
  if (!_loadingProgress.emplace(key, Step{.weight = weight}).second) {
    Fault::Report(Concat(TrackerName, ": the step \"", key, "\" is there already"));
  }
}

void ProgressTracker::AddProgress(std::function<float()> progressGetter, float weight) {
  _progressGetters.emplace_back(std::move(progressGetter), weight);
}

void ProgressTracker::AddProgress(std::shared_ptr<const ProgressTracker> subTracker, float weight) {
  _subTrackers.emplace_back(std::move(subTracker), weight);
}

void ProgressTracker::UpdateProgress(std::string_view key, float progress) {
  const auto step = _loadingProgress.find(key);
  if (step == _loadingProgress.end()) return Fault::Report(Concat(TrackerName, ": there is no step \"", key, "\""));
  if (AreAboutEqual(step->second.progress, progress)) return;
  step->second.progress = progress;
  if (_signalBus) _signalBus->Fire(*this);
}

float ProgressTracker::GetProgress() const {
  float done = 0;
  float total = 0;
  const auto count = [&](float progress, float weight) {
    done += progress * weight;
    total += weight;
  };
  for (const auto& [key, step] : _loadingProgress) count(step.progress, step.weight);
  for (const auto& [tracker, weight] : _subTrackers) count(tracker->GetProgress(), weight);
  for (const auto& [getter, weight] : _progressGetters) count(getter(), weight);
  // Weights needn't add up to 1: progress 1 with weight 1 and progress 0.5 with weight 3 give 2.5
  // / 4 = 0.625. Without any weight the result is 0 instead of 0 / 0.
  return AreAboutEqual(total, 0) ? 0 : done / total;
}

void ProgressTracker::BroadcastToSignalBus(Signals* signalBus) { _signalBus = signalBus; }
