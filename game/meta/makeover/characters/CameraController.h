#pragma once

#include <vector>

#include "game/meta/makeover/characters/MyCameraData.h"

// Moves the main camera of the make-over, and any others with it. A duration of 0 takes effect at once.
class CameraController final : public MyCameraData {
 public:
  static inline Ref<CameraController> instance;

  static void Describe(Description<CameraController>& type);

  Tween SetPos(Vec3 newPos, float duration) override;
  Tween SetOrthoSize(float orthoSize, float duration) override;
  Tween ResetData(float duration) override;

  void OnCreated() override;

 private:
  std::vector<Ref<MyCameraData>> _extraCameras;
};
