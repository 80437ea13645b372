/*
 * Connects the effects of power-up pairs to the clips that play them. Each Describe publishes
 * handler names that clip events can call, and a handler passes the event on to the callback that
 * game code registered before. Turning the picture for the swap's direction goes through
 * RotateSprites and RotateParticles. When an effect's use ends, the virtual ClearAnimationActions
 * passes through the whole chain of classes, so that no callback of the last use remains.
 */
#include "game/board/powerups/relays/ComboAnimationComponents.h"

#include "engine/draw/Particles.h"
#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"

REGISTER(BombAndRocketAnimationComponent);
REGISTER(RocketAndRocketAnimationComponent);
REGISTER(MultiColorBoosterAndMultiColorBoosterAnimationComponent);

void ComboRelay::Describe(Description<ComboRelay>& type) {
  // ShakeSettings has no Describe of its own, so DescribeShake adds its seven fields to this
  // type's description.
  DescribeShake(type.Base<PowerUpRelay>())
      .Field("spritesToRotate", &ComboRelay::spritesToRotate)
      .Field("particleSystemsToRotate", &ComboRelay::particleSystemsToRotate)
      .Call("OnStartWave", &ComboRelay::OnStartWave);
}

// RotateSprites sets the particles too, so an angle meant for the particles alone must be set
// after it.
void ComboRelay::RotateParticles(float angle) {
  for (const Ref<Particles>& particles : particleSystemsToRotate) particles->SetStartRotation(angle);
}

void ComboRelay::RotateSprites(float angle) {
  for (const Ref<SpriteView>& sprite : spritesToRotate) sprite->Object().SetLocalAngle(angle);
  RotateParticles(angle);
}

// Overrides in derived classes must call this version, not PowerUpRelay's, or the wave callback
// would outlive the use.
void ComboRelay::ClearAnimationActions() {
  PowerUpRelay::ClearAnimationActions();
  startWaveEvent = nullptr;
}

void BombAndRocketAnimationComponent::Describe(Description<BombAndRocketAnimationComponent>& type) {
  using Self = BombAndRocketAnimationComponent;
  type.Base<ComboRelay>()
      .Call("OnHorizontalRocketPrimary", &Self::OnHorizontalRocketPrimary)
      .Call("OnHorizontalRocketSecondary", &Self::OnHorizontalRocketSecondary)
      .Call("OnVerticalRocketPrimary", &Self::OnVerticalRocketPrimary)
      .Call("OnVerticalRocketSecondary", &Self::OnVerticalRocketSecondary);
}

void BombAndRocketAnimationComponent::ClearAnimationActions() {
  ComboRelay::ClearAnimationActions();
  horizontalRocketPrimaryEvent = horizontalRocketSecondaryEvent = nullptr;
  verticalRocketPrimaryEvent = verticalRocketSecondaryEvent = nullptr;
}

void RocketAndRocketAnimationComponent::Describe(Description<RocketAndRocketAnimationComponent>& type) {
  type.Base<ComboRelay>().Call("OnStartRockets", &RocketAndRocketAnimationComponent::OnStartRockets);
}

void RocketAndRocketAnimationComponent::ClearAnimationActions() {
  ComboRelay::ClearAnimationActions();
  startRocketEvent = nullptr;
}

void MultiColorBoosterAndMultiColorBoosterAnimationComponent::Describe(
    Description<MultiColorBoosterAndMultiColorBoosterAnimationComponent>& type) {
  type.Base<ComboRelay>().Call("OnDestroyPhase",
                               &MultiColorBoosterAndMultiColorBoosterAnimationComponent::OnDestroyPhase);
}

void MultiColorBoosterAndMultiColorBoosterAnimationComponent::ClearAnimationActions() {
  ComboRelay::ClearAnimationActions();
  destroyPhaseEvent = nullptr;
}
