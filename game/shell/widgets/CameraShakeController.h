#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Shakes the board's camera for bombs and hammers.
class CameraShakeController final : public Component {
 public:
  static inline Ref<CameraShakeController> instance;

  static void Describe(Description<CameraShakeController>& type);

  void StoreCameraPosition();
  void ResetCameraPosition();
  // Whatever moves the camera is completed first, so shakes never add up.
  void ShakeCamera();

  void OnCreated() override { instance = this; }

 private:
  Ref<GameObject> cameraToShake;
  Vec3 orignalPosition;
  float CameraShakeDuration = 0.8f;
  Vec3 CameraShakeStrength{0.25f, 0.2f, 0};
  int CameraShakeVibrato = 13;
};
