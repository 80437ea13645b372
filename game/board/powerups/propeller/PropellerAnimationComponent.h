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

// Relays the events of a take-off, be it a propeller's or a boomerang's.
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
  // On the object that flies.
  Ref<PropellerBezierWalkerComponent> bezierWalker;
  Ref<FlightPaths> paths;

 private:
  Callback<> startSelfSquareShineEvent;
  Callback<> startDestroyEvent;
  Callback<> startFallEvent;
  Callback<> takeOffEvent;
};

// A propeller in the air, or the two that whirl up as a pair.
class PropellerAnimationComponent final : public TakeOffRelay, public ShakeSettings {
 public:
  static void Describe(Description<PropellerAnimationComponent>& type);

  // The whole look again, after DisableVisuals.
  void Reset() { SetShown(true); }
  // What it has emitted fades by itself.
  void DisableVisuals();
  // Shows the bomb or rocket that it carries; any other kind shows none.
  void SetCargo(DropItemType type);

  void RegisterStartWaveEvent(WaveAction action) { startWaveEvent = std::move(action); }
  void OnStartWave() { RelayWave(startWaveEvent); }
  void ClearAnimationActions() override;
  // Fetches its shadow back.
  void OnDisabled() override;

  Ref<Trail> trailRenderer;
  Ref<GameObject> PropellerObject;
  Ref<TweeningShadowSpriteCompo> tweenShadowComponent;
  Ref<SpriteView> PropellerTopSpriteRenderer;
  Ref<SpriteView> cargo;
  SpritePtr bombSprite;
  SpritePtr horizontalRocketSprite;
  SpritePtr verticalRocketSprite;
  // Seconds between the flights of a pair; the second with the double-propeller booster.
  float ComboNormalDelayBetween = 0.25f;
  float ComboBoosterDelayBetween = 0.15f;

 private:
  void SetShown(bool shown);

  WaveAction startWaveEvent;
};
