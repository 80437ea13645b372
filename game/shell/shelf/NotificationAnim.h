#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

// Has its object pulse while it is enabled.
class NotificationAnim final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override { pulse.Kill(); }

 private:
  Tween pulse;
};
