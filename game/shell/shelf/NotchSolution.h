#pragma once

#include "engine/math/Box.h"
#include "engine/objects/Component.h"

class Rect;

// Keeps a panel's left and right edges inside the safe area.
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
  // The safe area as it lay on the screen: turning the device moves it.
  Box LastOrientation;
};
