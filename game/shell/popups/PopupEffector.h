#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Group;
class Rect;

// The open and close motion of a panel, be it a popup's or not. All its public members are fields.
class PopupEffector final : public Component {
 public:
  static void Describe(Description<PopupEffector>& type);

  // The opening and the closing effect first complete the one that is running, with its callback.
  void PlayPopOpenEffect(Callback<> callback = {});
  // A short wait in which the panel takes no presses; the caller takes it away.
  void PlayPopCloseEffect(Callback<> finishCall = {});
  void ForceCompleteCurrentRunning();

  void OnEnabled() override { TakeParts(); }

  // The five steps and the close follow the time scale.
  bool EditEffectForThisPanel = false;
  // One elastic swing, which follows the time scale, in place of the five steps.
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
