#pragma once

#include <string_view>

#include "engine/objects/Component.h"

// For another analytics service. None is connected at present, so these functions do nothing.
class AnalyticsManager final : public Component {
 public:
  static inline Ref<AnalyticsManager> Instance;

  void LogEvent_WatchAds(int /*Number*/) {}
  void LogEvent_OrderComplete(std::string_view /*Order*/) {}
  void LogEvent() {}

  void OnCreated() override;
};
