/*
 * Holds the callbacks that the effects of pairs relay from their clips to the board. Game code
 * registers an action, the clip event calls the matching On... method, and that method relays to
 * the stored action. There is one slot per event, so registering again replaces the earlier
 * action. The wave is shared by the three pairs through ComboRelay, while the launch and destroy
 * events belong to the single pairs.
 */
#pragma once

#include <vector>

#include "game/board/powerups/relays/PowerUpRelay.h"

class SpriteView;

// The base of the effects of pairs. Their pictures are drawn for one direction of the swap, and are turned for the
// others.
class ComboRelay : public PowerUpRelay, public ShakeSettings {
 public:
  static void Describe(Description<ComboRelay>& type);

  void RegisterStartWaveEvent(WaveAction action) { startWaveEvent = std::move(action); }
  // The wave's numbers are read from the ShakeSettings fields at this moment, so a change made
  // before the event still counts.
  void OnStartWave() { RelayWave(startWaveEvent); }
  // These two set the angle in degrees; they don't add to it. RotateSprites also turns the particles.
  void RotateParticles(float angle);
  void RotateSprites(float angle);
  void ClearAnimationActions() override;

  std::vector<Ref<SpriteView>> spritesToRotate;
  std::vector<Ref<Particles>> particleSystemsToRotate;

 private:
  WaveAction startWaveEvent;
};

// One event for each step of the launch. RocketConsumer's actions of the same names start the
// middle row, the two outer rows, the middle column and the two outer columns: 1 + 2 + 1 + 2 = 6
// rockets.
class BombAndRocketAnimationComponent final : public ComboRelay {
 public:
  static void Describe(Description<BombAndRocketAnimationComponent>& type);

  void RegisterHorizontalRocketPrimaryEvent(Callback<> action) { horizontalRocketPrimaryEvent = std::move(action); }
  void RegisterHorizontalRocketSecondaryEvent(Callback<> action) { horizontalRocketSecondaryEvent = std::move(action); }
  void RegisterVerticalRocketPrimaryEvent(Callback<> action) { verticalRocketPrimaryEvent = std::move(action); }
  void RegisterVerticalRocketSecondaryEvent(Callback<> action) { verticalRocketSecondaryEvent = std::move(action); }
  void OnHorizontalRocketPrimary() { Relay(horizontalRocketPrimaryEvent); }
  void OnHorizontalRocketSecondary() { Relay(horizontalRocketSecondaryEvent); }
  void OnVerticalRocketPrimary() { Relay(verticalRocketPrimaryEvent); }
  void OnVerticalRocketSecondary() { Relay(verticalRocketSecondaryEvent); }
  void ClearAnimationActions() override;

 private:
  Callback<> horizontalRocketPrimaryEvent;
  Callback<> horizontalRocketSecondaryEvent;
  Callback<> verticalRocketPrimaryEvent;
  Callback<> verticalRocketSecondaryEvent;
};

// One event is enough, because both rockets of the cross start from a single action.
class RocketAndRocketAnimationComponent final : public ComboRelay {
 public:
  static void Describe(Description<RocketAndRocketAnimationComponent>& type);

  void RegisterStartRocketsEvent(Callback<> action) { startRocketEvent = std::move(action); }
  void OnStartRockets() { Relay(startRocketEvent); }
  void ClearAnimationActions() override;

 private:
  Callback<> startRocketEvent;
};

class MultiColorBoosterAndMultiColorBoosterAnimationComponent final : public ComboRelay {
 public:
  static void Describe(Description<MultiColorBoosterAndMultiColorBoosterAnimationComponent>& type);

  void RegisterDestroyPhaseEvent(Callback<> action) { destroyPhaseEvent = std::move(action); }
  void OnDestroyPhase() { Relay(destroyPhaseEvent); }
  void ClearAnimationActions() override;

 private:
  Callback<> destroyPhaseEvent;
};
