#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/powerups/relays/PowerUpRelay.h"

class FlightPaths;
class PropellerBezierWalkerComponent;
class SpriteView;
class Trail;
class TweeningShadowSpriteCompo;

// Turns the events in the take-off clip of a propeller or boomerang into callbacks.
class TakeOffRelay : public PowerUpRelay {
 public:
  static void Describe(Description<TakeOffRelay>& type);

  void RegisterStartSelfSquareShineEvent(Callback<> action) { startSelfSquareShineEvent = std::move(action); }
  void RegisterStartDestroyEvent(Callback<> action) { startDestroyEvent = std::move(action); }
  void RegisterStartFallEvent(Callback<> action) { startFallEvent = std::move(action); }
  void RegisterTakeOffEvent(Callback<> action) { takeOffEvent = std::move(action); }
  void OnStartSelfSquareShine() { Relay(startSelfSquareShineEvent); }
  void OnStartDestroy() { Relay(startDestroyEvent); }
  void OnStartFall() { Relay(startFallEvent); }
  virtual void OnTakeOff() { Relay(takeOffEvent); }
  void ClearAnimationActions() override;

  std::vector<Ref<Particles>> particlesToDisable;
  // Moves the flying object along its path.
  Ref<PropellerBezierWalkerComponent> bezierWalker;
  Ref<FlightPaths> paths;

 private:
  Callback<> startSelfSquareShineEvent;
  Callback<> startDestroyEvent;
  Callback<> startFallEvent;
  Callback<> takeOffEvent;
};

// A propeller in flight, or the two propellers of a pair that start together.
class PropellerAnimationComponent final : public TakeOffRelay, public ShakeSettings {
 public:
  static void Describe(Description<PropellerAnimationComponent>& type);

  // Shows the propeller again after DisableVisuals.
  void Reset() { SetShown(true); }
  // Hides the propeller. Particles that are already in the air fade out by themselves.
  void DisableVisuals();
  // Shows the bomb or rocket that the propeller carries. For any other type, shows nothing.
  void SetCargo(DropItemType type);

  void RegisterStartWaveEvent(WaveAction action) { startWaveEvent = std::move(action); }
  void OnStartWave() { RelayWave(startWaveEvent); }
  void ClearAnimationActions() override;
  // Puts the shadow back into this object. During the flight it hangs under another parent.
  void OnDisabled() override;

  Ref<Trail> trailRenderer;
  Ref<GameObject> PropellerObject;
  Ref<TweeningShadowSpriteCompo> tweenShadowComponent;
  Ref<SpriteView> PropellerTopSpriteRenderer;
  Ref<SpriteView> cargo;
  SpritePtr bombSprite;
  SpritePtr horizontalRocketSprite;
  SpritePtr verticalRocketSprite;
  // The seconds between the flights of a pair. The second value is for the double-propeller booster.
  float ComboNormalDelayBetween = 0.25f;
  float ComboBoosterDelayBetween = 0.15f;

 private:
  void SetShown(bool shown);

  WaveAction startWaveEvent;
};
