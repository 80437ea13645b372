#pragma once

#include "engine/objects/Component.h"

class Text;

// Shows the frames of the last half second, in the colour of their threshold.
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
