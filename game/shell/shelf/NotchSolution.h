#pragma once

#include "engine/math/Box.h"
#include "engine/objects/Component.h"

class Rect;

// Keeps the left and right edges of a panel inside the screen's safe area, clear of a notch.
class NotchSolution final : public Component {
 public:
  static void Describe(Description<NotchSolution>& type);

  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;

  void ResetScreen();
  void ReCalculateScreenPositionForNotch();

 private:
  bool canRepositionOnRotate = false;
  Ref<Rect> rectTransform;
  // The safe area at the last check. It changes when the player turns the device.
  Box LastOrientation;
};
