#pragma once

#include "engine/objects/Component.h"

class Text;

// Shows the frame rate of the last half second. It is green from `good` frames per second on, yellow from `caution` on,
// and red below.
class FrameRateMonitor final : public Component {
 public:
  struct Thresholds {
    int good = 60;
    int caution = 45;
  };

  static void Describe(Description<FrameRateMonitor>& type);

  void OnEnabled() override;
  void OnUpdate() override;

  Thresholds thresholds;

 private:
  Ref<Text> label;
  double countedSince = 0;
  int frames = 0;
};
