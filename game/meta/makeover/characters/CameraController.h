#pragma once

#include <vector>

#include "game/meta/makeover/characters/MyCameraData.h"

struct MapObjectTasks;

// Moves and zooms the main camera during make-overs, and `_extraCameras` with it. A duration of 0 takes effect at once.
class CameraController final : public MyCameraData {
 public:
  static inline Ref<CameraController> instance;

  static void Describe(Description<CameraController>& type);

  Tween SetPos(Vec3 newPos, float duration) override;
  Tween SetOrthoSize(float orthoSize, float duration) override;
  Tween ResetData(float duration) override;
  void SetEase(Ease ease) override;
  // Zooms in on a thing of the room. Shows the whole room if the thing has no camera position of its own.
  void LookAt(const MapObjectTasks& thing, float duration);

  void OnCreated() override;

 private:
  std::vector<Ref<MyCameraData>> _extraCameras;
};
