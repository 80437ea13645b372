#pragma once

#include <vector>

#include "game/meta/makeover/characters/MyCameraData.h"

struct MapObjectTasks;

// Moves the main camera of the make-over, and any others with it. A duration of 0 takes effect at once.
class CameraController final : public MyCameraData {
 public:
  static inline Ref<CameraController> instance;

  static void Describe(Description<CameraController>& type);

  Tween SetPos(Vec3 newPos, float duration) override;
  Tween SetOrthoSize(float orthoSize, float duration) override;
  Tween ResetData(float duration) override;
  void SetEase(Ease ease) override;
  // To where a thing of the room is best seen; back, for one that needs the whole room.
  void LookAt(const MapObjectTasks& thing, float duration);

  void OnCreated() override;

 private:
  std::vector<Ref<MyCameraData>> _extraCameras;
};
