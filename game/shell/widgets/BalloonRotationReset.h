#pragma once

#include "engine/objects/Component.h"

// Lets the clips of a balloon piece stand it upright again.
class BalloonRotationReset final : public Component {
 public:
  static void Describe(Description<BalloonRotationReset>& type);

  void BalloonDestroyed() { balloonDestroyed = true; }
  void ResetMainRootRotation();
  void ResetScale();

  void OnEnabled() override { balloonDestroyed = false; }

  Ref<GameObject> rotationRoot;
  // While it is set, the piece's view stops turning its sprites.
  bool balloonDestroyed = false;
};
