#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

// Makes its object shrink and grow slowly, again and again.
class BoosterBagpackEffects final : public Component {
 public:
  static void Describe(Description<BoosterBagpackEffects>& type);

  void OnEnabled() override { Breathe(); }
  void OnDisabled() override { breath.Kill(); }

 private:
  void Breathe();

  float scaleMin = 0.8f;
  float scaleMax = 1;
  float m_time = 2;
  Tween breath;
};
