#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Group;
class Rect;

// Plays the animations with which a panel opens and closes. The panel can be a popup or something else. Templates can
// set all public members.
class PopupEffector final : public Component {
 public:
  static void Describe(Description<PopupEffector>& type);

  // If an animation of this panel is still running, these two first complete it and call its callback.
  void PlayPopOpenEffect(Callback<> callback = {});
  // Has no visible effect. Ignores presses on the panel for a moment, and then calls `finishCall`, which must hide the
  // panel.
  void PlayPopCloseEffect(Callback<> finishCall = {});
  void ForceCompleteCurrentRunning();

  void OnEnabled() override { TakeParts(); }

  // If true, both animations follow the game's time scale, so they stop while the game is paused.
  bool EditEffectForThisPanel = false;
  // If true, the panel opens with one elastic swing instead of the five steps below. The swing always follows the time
  // scale.
  bool IsNewEffect = false;
  float PopOpenNew1Duration = 0.1333333f;
  float PopOpenNew2Duration = 0.06666667f;
  float PopOpenNew3Duration = 0.1f;
  float PopOpenNews4Duration = 0.2333333f;
  float PopOpenNews5Duration = 0.1333333f;
  float PopOpenNewStep1Scale = 1.07f;
  float PopOpenNewStep2Scale = 1.1f;
  float PopOpenNewStep3Scale = 0.96f;
  float PopOpenStepNew4Scale = 1.02f;
  float PopOpenStepNew5Scale = 1;

 private:
  void TakeParts();

  Ref<Group> MyCanvasGroup;
  Ref<Rect> MyPanel;
  Tween s1;
};
