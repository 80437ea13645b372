/*
 * Passes the events of a take-off clip on to registered callbacks and controls what can be seen of
 * a propeller. TakeOffRelay holds the part that propellers and boomerangs share, and the propeller
 * adds its wave event, trail, shadow and cargo. Callbacks are registered for a flight and dropped
 * by ClearAnimationActions, where each class clears its own and calls its base for the rest.
 */
#include "game/board/powerups/propeller/PropellerAnimationComponent.h"

#include "engine/draw/Particles.h"
#include "engine/draw/SpriteView.h"
#include "engine/draw/Trail.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/goals/TweeningShadow.h"
#include "game/board/powerups/propeller/FlightPaths.h"
#include "game/board/powerups/propeller/PropellerBezierWalkerComponent.h"

REGISTER(PropellerAnimationComponent);

void TakeOffRelay::Describe(Description<TakeOffRelay>& type) {
  type.Base<PowerUpRelay>()
      .Field("particlesToDisable", &TakeOffRelay::particlesToDisable)
      .Field("bezierWalker", &TakeOffRelay::bezierWalker)
      .Field("paths", &TakeOffRelay::paths)
      .Call("OnStartSelfSquareShine", &TakeOffRelay::OnStartSelfSquareShine)
      .Call("OnStartDestroy", &TakeOffRelay::OnStartDestroy)
      .Call("OnStartFall", &TakeOffRelay::OnStartFall)
      .Call("OnTakeOff", &TakeOffRelay::OnTakeOff);
}

void TakeOffRelay::ClearAnimationActions() {
  PowerUpRelay::ClearAnimationActions();
  startSelfSquareShineEvent = startDestroyEvent = startFallEvent = takeOffEvent = nullptr;
}

void PropellerAnimationComponent::Describe(Description<PropellerAnimationComponent>& type) {
  using Self = PropellerAnimationComponent;
  // Builds on the base description, so the shared fields and clip events of TakeOffRelay are
  // available here too.
  DescribeShake(type.Base<TakeOffRelay>())
      .Field("trailRenderer", &Self::trailRenderer)
      .Field("PropellerObject", &Self::PropellerObject)
      .Field("tweenShadowComponent", &Self::tweenShadowComponent)
      .Field("PropellerTopSpriteRenderer", &Self::PropellerTopSpriteRenderer)
      .Field("cargo", &Self::cargo)
      .Field("bombSprite", &Self::bombSprite)
      .Field("horizontalRocketSprite", &Self::horizontalRocketSprite)
      .Field("verticalRocketSprite", &Self::verticalRocketSprite)
      .Field("ComboNormalDelayBetween", &Self::ComboNormalDelayBetween)
      .Field("ComboBoosterDelayBetween", &Self::ComboBoosterDelayBetween)
      .Call("OnStartWave", &Self::OnStartWave);
}

// The shadow is switched off here but not switched on again by Reset. AnimatePropeller does that
// at take-off.
void PropellerAnimationComponent::DisableVisuals() {
  SetShown(false);
  if (tweenShadowComponent) tweenShadowComponent->Object().SetActive(false);
}

void PropellerAnimationComponent::SetShown(bool shown) {
  if (PropellerTopSpriteRenderer) PropellerTopSpriteRenderer->SetEnabled(shown);
  if (trailRenderer) {
    // Empties the trail both when hiding and when showing, so that a reused propeller does not
    // draw a line from where it last flew.
    trailRenderer->Clear();
    trailRenderer->Object().SetActive(shown);
  }
  SetEmission(particlesToDisable, shown);
}

void PropellerAnimationComponent::SetCargo(DropItemType type) {
  switch (type) {
    case DropItemType::Bomb: return cargo->SetSprite(bombSprite);
    case DropItemType::RocketHorizontal: return cargo->SetSprite(horizontalRocketSprite);
    case DropItemType::RocketVertical: return cargo->SetSprite(verticalRocketSprite);
    // An empty sprite removes the cargo that an earlier flight may have left on this object.
    default: return cargo->SetSprite(SpritePtr());
  }
}

void PropellerAnimationComponent::ClearAnimationActions() {
  TakeOffRelay::ClearAnimationActions();
  startWaveEvent = nullptr;
}

void PropellerAnimationComponent::OnDisabled() {
  if (tweenShadowComponent) tweenShadowComponent->Reset();
}
