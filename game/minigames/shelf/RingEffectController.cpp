/*
 * Plays rings that grow and change colour. SpawnEffect takes a ring from the pool and starts a
 * RingEffectCase on it, which sets colour and size from one shared progress value and deactivates
 * the ring at the end. OnCreated must have run first, because it builds the pool and stores the
 * controller that the static methods use.
 */
#include "game/minigames/shelf/RingEffectController.h"

#include <memory>

#include "engine/objects/GameObject.h"

namespace tilematch {

namespace {

class RingEffectCase final : public TweenCase {
 public:
  RingEffectCase(Drawable& ring, Gradient gradient, float size)
      : ring(&ring), targetSize(size), targetGradient(std::move(gradient)) {
    ring.SetColor(targetGradient.Evaluate(0));
  }

  bool Validate() override { return ring; }
  void Invoke(float) override { Show(Interpolate(State())); }
  void DefaultComplete() override {
    // Sets the exact final size and colour before the ring is switched off.
    Show(1);
    ring->Object().SetActive(false);
  }

 private:
  static constexpr float kFirstSize = 0.1f;

  void Show(float share) {
    ring->SetColor(targetGradient.Evaluate(share));
    // With a target size of 2.1, a share of 0.5 gives a scale of 1.1.
    ring->Object().SetLocalScale(Lerp(kFirstSize, targetSize, share));
  }

  Ref<Drawable> ring;
  float targetSize;
  Gradient targetGradient;
};

}  // namespace

REGISTER(RingEffectController);

void RingEffectController::Describe(Description<RingEffectController>& type) {
  type.Field("ringEffectTemplate", &RingEffectController::ringEffectTemplate)
      .Field("defaultGradient", &RingEffectController::defaultGradient);
}

void RingEffectController::OnCreated() {
  ringEffectController = this;
  ringEffectPool = PoolGeneric<Drawable>({ringEffectTemplate, 1, true});
}

TweenPtr RingEffectController::SpawnEffect(Vec3 position, float targetSize, float time, Ease::Type easing) {
  return SpawnEffect(position, ringEffectController->defaultGradient, targetSize, time, easing);
}

TweenPtr RingEffectController::SpawnEffect(Vec3 position, const Gradient& gradient, float targetSize, float time,
                                           Ease::Type easing) {
  // The ring is placed with no size, so it stays unseen until the tween first scales it.
  Drawable* const ring =
      ringEffectController->ringEffectPool.GetPooledComponent({.position = position, .localScale = Vec3()});
  // Callers must expect null when the pool gives no ring.
  if (!ring) return nullptr;
  return std::make_shared<RingEffectCase>(*ring, gradient, targetSize)->SetEasing(easing)->Start(time);
}

}  // namespace tilematch
