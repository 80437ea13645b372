#pragma once

#include <string_view>

#include "engine/objects/Component.h"

// The place of a further analytics service. None is connected, so nothing is sent.
class AnalyticsManager final : public Component {
 public:
  static inline Ref<AnalyticsManager> Instance;

  void LogEvent_WatchAds(int /*Number*/) {}
  void LogEvent_OrderComplete(std::string_view /*Order*/) {}
  void LogEvent() {}

  void OnCreated() override;
};
