#pragma once

#include <vector>

#include "game/hud/panels/HudHideShowMove.h"

class Rect;

// A panel of the HUD whose buttons slide in and out one after the other.
class HudHideShowMove_Buttons final : public HudHideShowMove {
 public:
  static void Describe(Description<HudHideShowMove_Buttons>& type);

  void Show() override { Slide(true); }
  void Hide() override { Slide(false); }

  void OnEnabled() override;

 private:
  void Slide(bool in);

  std::vector<Ref<Rect>> m_buttons;
  std::vector<Vec2> m_showPosition;
  Ease m_customEase_In = Ease::InSine;
  Ease m_customEase_Out = Ease::OutSine;
};
