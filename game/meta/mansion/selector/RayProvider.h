#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"

class Camera;
class GameObject;
class HitArea;

struct Box;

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
  // Puts a widget that answers the finger at this place in the world, or where no edge of its canvas cuts it off.
  // `reach` is how far it extends from there.
  static void PutAt(GameObject& answer, Vec2 place, const Box& reach);

 private:
  Ref<Camera> Mycamera;
  Vec2 pointer;
};
