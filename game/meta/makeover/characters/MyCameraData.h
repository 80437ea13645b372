#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Camera;

// A camera that can move, zoom and return to where it started. A new move or zoom stops the one before.
class MyCameraData : public Component {
 public:
  static void Describe(Description<MyCameraData>& type);

  virtual Tween SetPos(Vec3 newPos, float duration);
  virtual Tween SetOrthoSize(float orthoSize, float duration);
  // Moves the camera back to its first position and zoom. Returns the tween of the zoom.
  virtual Tween ResetData(float duration);
  // Sets the easing of the move and the zoom that are running. Call it right after they have started.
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
