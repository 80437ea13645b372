#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"

class Camera;
class GameObject;
class HitArea;

struct Box;

// Finds what is under the player's finger in the world.
class RayProvider {
 public:
  Camera* GetMainCamera();
  // Returns the finger's position on the screen, or its last one if no finger is down. Limits both coordinates to 0 to
  // 4000 pixels.
  Vec2 GetClampedVectorForMap();
  // Returns the hit area under the finger, or null. Looks only for hit areas on the channels 0 to 2.
  HitArea* FireRay();
  // Returns the hit area in the middle of the screen, or null.
  HitArea* FireRayForCam();
  // Moves the widget `answer` to the world position `place`, or as near as possible without leaving its canvas. `reach`
  // is the widget's extent around its position.
  static void PutAt(GameObject& answer, Vec2 place, const Box& reach);

 private:
  Ref<Camera> Mycamera;
  Vec2 pointer;
};
