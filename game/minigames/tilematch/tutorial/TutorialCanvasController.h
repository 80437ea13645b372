#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class GameObject;

namespace tilematch {

// The pointing hand, and its mirror image for what stands at the right edge.
class TutorialCanvasController final : public Component {
 public:
  static void Describe(Description<TutorialCanvasController>& type);

  void Initialise();
  // In the world.
  static void ActivatePointer(Vec3 position, bool flipX = false);
  static void ResetPointer();

 private:
  static inline Ref<TutorialCanvasController> instance;
  Ref<GameObject> pointerAnimator;
  Ref<GameObject> pointerAnimatorFlix;
};

}  // namespace tilematch
