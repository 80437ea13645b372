/*
 * Declares the component that owns the ring pool, and the static calls that let other code spawn a
 * ring without holding a reference to it.
 */
#pragma once

#include "engine/draw/Drawable.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Template.h"
#include "game/minigames/kit/pool/Pool.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/shelf/Duo.h"

namespace tilematch {

// Shows rings that grow and change their colour. The root of `ringEffectTemplate` must draw the ring.
class RingEffectController final : public Component {
 public:
  static void Describe(Description<RingEffectController>& type);

  // Uses defaultGradient of the stored controller and passes on to the overload below.
  static TweenPtr SpawnEffect(Vec3 position, float targetSize, float time, Ease::Type easing);
  static TweenPtr SpawnEffect(Vec3 position, const Gradient& gradient, float targetSize, float time, Ease::Type easing);

  void OnCreated() override;

 private:
  // Set by OnCreated, so a controller that is created later takes the place of the earlier one.
  static inline Ref<RingEffectController> ringEffectController;
  TemplatePtr ringEffectTemplate;
  Gradient defaultGradient;
  PoolGeneric<Drawable> ringEffectPool;
};

}  // namespace tilematch
