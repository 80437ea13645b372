#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Camera;

// A camera that moves, zooms and finds back to where it started. A new move ends the last.
class MyCameraData : public Component {
 public:
  static void Describe(Description<MyCameraData>& type);

  virtual Tween SetPos(Vec3 newPos, float duration);
  virtual Tween SetOrthoSize(float orthoSize, float duration);
  // Gives the zoom.
  virtual Tween ResetData(float duration);
  // For the moves that have just begun.
  virtual void SetEase(Ease ease);

  void OnStart() override;

 protected:
  Ref<Camera> _myCamera;
  Vec3 initialPos;
  float initialOrthoSize = 0;

 private:
  Tween move;
  Tween zoom;
};
