#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Drawable;

namespace Dovrane {

class DovraneMask;

// Fades out the rest of a cover when the player has rubbed off enough of it (DovraneMask::IsRevealed). Belongs on the
// same object as the cover's mask.
class DovraneMaskUIDissolve final : public Component {
 public:
  static void Describe(Description<DovraneMaskUIDissolve>& type);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void OnProgress(float progress, bool isRevealed);

  float duration = 0.5f;
  Ref<Drawable> image;
  Ref<DovraneMask> mask;
  Tween dissolveRoutine;
  bool wasRevealed = false;
};

}  // namespace Dovrane
