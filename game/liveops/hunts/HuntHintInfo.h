#pragma once

#include "game/liveops/panel/HintInfo.h"

// A hunt's hint page: it darkens the screen, and its corners spread from the middle. Field: blackBg.
class HuntHintInfo final : public HintInfo {
 public:
  static void Describe(Description<HuntHintInfo>& type);

  void StartAnimation() override;
  void CloseHint() override;

 private:
  CornerMotion MotionOf(int corner, float restY) const override;

  Ref<GameObject> blackBg;
};
