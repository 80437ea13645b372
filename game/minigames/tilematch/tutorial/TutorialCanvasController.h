#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class GameObject;

namespace tilematch {

// Shows a pointing hand. For things at the right edge of the screen there is a mirrored one.
class TutorialCanvasController final : public Component {
 public:
  static void Describe(Description<TutorialCanvasController>& type);

  void Initialise();
  // `position` is in the world. `flipX` chooses the mirrored hand.
  static void ActivatePointer(Vec3 position, bool flipX = false);
  static void ResetPointer();

 private:
  static inline Ref<TutorialCanvasController> instance;
  Ref<GameObject> pointerAnimator;
  Ref<GameObject> pointerAnimatorFlix;
};

}  // namespace tilematch
