#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Rect;

// One panel of the HUD, which slides between two anchored positions whatever the time scale.
class HudHideShowMove : public Component {
 public:
  static void Describe(Description<HudHideShowMove>& type);

  virtual void Show();
  virtual void Hide();
  // Goes by y alone.
  bool IsHidden() const;
  // While it is locked, the left panel stays invisible once it has been hidden.
  void SetCanShow(bool leftUnlock) { _canShow = !_isLeftPanel || leftUnlock; }
  void CanvasGroupState(bool shown);
  void CompleteCommonTween() { CommonTween.Complete(); }

 protected:
  Vec2 hidePos;
  Tween CommonTween;

 private:
  Ref<Rect> m_panel;
  bool _isLeftPanel = false;
  Vec2 showPos;
  bool _canShow = true;
};

// A column whose buttons slide one after another.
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
