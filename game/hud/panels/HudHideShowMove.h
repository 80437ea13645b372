#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Rect;

// One panel of the HUD. It slides between its place and a hidden one, also while the game is paused.
class HudHideShowMove : public Component {
 public:
  static void Describe(Description<HudHideShowMove>& type);

  virtual void Show();
  virtual void Hide();
  // Compares only the y position. A panel that leaves to the left or right therefore always counts as hidden.
  bool IsHidden() const;
  // Only for the left panel. While `leftUnlock` is false, the panel stays invisible once it has been hidden.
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
