#pragma once

#include "engine/objects/Component.h"

// Lets the animation clips of a balloon, a piece on the board, turn it upright again.
class BalloonRotationReset final : public Component {
 public:
  static void Describe(Description<BalloonRotationReset>& type);

  void BalloonDestroyed() { balloonDestroyed = true; }
  void ResetMainRootRotation();
  void ResetScale();

  void OnEnabled() override { balloonDestroyed = false; }

  Ref<GameObject> rotationRoot;
  // While this is true, BalloonDropView doesn't rotate the balloon's sprites.
  bool balloonDestroyed = false;
};
