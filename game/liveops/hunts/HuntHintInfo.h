#pragma once

#include "game/liveops/panel/HintInfo.h"

// The page that explains a hunt. It darkens the screen, and its four cards slide into their places.
class HuntHintInfo final : public HintInfo {
 public:
  static void Describe(Description<HuntHintInfo>& type);

  void StartAnimation() override;
  void CloseHint() override;

 private:
  CornerMotion MotionOf(int corner, float restY) const override;

  Ref<GameObject> blackBg;
};
