#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"

class Camera;
class HitArea;

// Finds what lies under the finger in the world.
class RayProvider {
 public:
  Camera* GetMainCamera();
  // Where the finger is or was last, in pixels from 0 to 4000.
  Vec2 GetClampedVectorForMap();
  // Among the channels 0 to 2; none without a hit.
  HitArea* FireRay();
  // Through the middle of the screen.
  HitArea* FireRayForCam();

 private:
  Ref<Camera> Mycamera;
  Vec2 pointer;
};
