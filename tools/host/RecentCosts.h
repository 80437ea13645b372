#pragma once

#include <mutex>
#include <optional>

#include "engine/objects/Strings.h"

// The dearest that each has lately asked for, in whatever unit. What a request costs shows only once it is done, but
// who comes with a dear one mostly comes with such again.
class RecentCosts {
 public:
  void Note(const std::string& whose, double cost) {
    constexpr size_t kMostKnown = 100'000;
    const std::scoped_lock lock(mutex);
    if (costs.size() >= kMostKnown) costs.clear();
    double& last = costs[whose];
    last = std::max(cost, last - last / 8);
  }

  // None where nothing is known.
  std::optional<double> Of(const std::string& whose) {
    const std::scoped_lock lock(mutex);
    const auto known = costs.find(whose);
    return known == costs.end() ? std::nullopt : std::optional(known->second);
  }

 private:
  std::mutex mutex;
  StringMap<double> costs;
};
