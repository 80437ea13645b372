#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Shakes the board's camera, for example when a bomb explodes or a hammer strikes.
class CameraShakeController final : public Component {
 public:
  static inline Ref<CameraShakeController> instance;

  static void Describe(Description<CameraShakeController>& type);

  void StoreCameraPosition();
  void ResetCameraPosition();
  // First ends whatever else moves the camera. Otherwise two shakes at the same time would add up.
  void ShakeCamera();

  void OnCreated() override { instance = this; }

 private:
  Ref<GameObject> cameraToShake;
  Vec3 orignalPosition;
  float CameraShakeDuration = 0.8f;
  Vec3 CameraShakeStrength{0.25f, 0.2f, 0};
  int CameraShakeVibrato = 13;
};
