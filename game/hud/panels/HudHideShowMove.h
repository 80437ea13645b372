#pragma once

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
