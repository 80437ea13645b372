#pragma once

#include <vector>

#include "engine/draw/Curve.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Particles;

// Turns the wheel to a slot that has been drawn already.
class SpinWheelControllerScript final : public Component {
 public:
  static void Describe(Description<SpinWheelControllerScript>& type);

  // Calls `action(true)` a second after the wheel has stopped. If the wheel is still turning from an earlier call,
  // calls `action(false)` at once.
  void StartSpinner(int rewardIndex, Callback<bool> action);
  int SlotUnderPointer() const;

 private:
  Routine AnimateSpin(float spinTime, int rewardIndex, Callback<bool> action);
  void TurnTo(float degrees);

  std::vector<Ref<GameObject>> wheelItems;
  Ref<GameObject> spinObj;
  Ref<GameObject> pointer;
  Ref<Particles> cheer;
  std::vector<Curve> spinCurves;
  Ref<GameObject> m_inputBlocker;
  bool m_isSpinnerRunning = false;
  float angle = 0;
  Tween flick;
};

// When the player changes the tab, lets the parts of the window pop in one after another.
class AnimateSpinWheel final : public Component {
 public:
  static void Describe(Description<AnimateSpinWheel>& type);

  void AnimatePanelObjects();
  void SetPanelObjectsSizeZero();

 private:
  std::vector<Ref<GameObject>> PanelObjectsForAnimation;
  Ease CustomEase = Ease::Linear;
};
