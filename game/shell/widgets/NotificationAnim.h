#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Tween.h"

// Its object pulses while it is enabled.
class NotificationAnim final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override { pulse.Kill(); }

 private:
  Tween pulse;
};
