#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

// Makes its object pulse as long as this component is enabled.
class NotificationAnim final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override { pulse.Kill(); }

 private:
  Tween pulse;
};
