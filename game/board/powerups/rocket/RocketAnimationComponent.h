#pragma once

#include <cstdint>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/powerups/relays/PowerUpRelay.h"

class EffectReduceChangeOnLevelComplete;
class Particles;
class SpriteView;
class Trail;

// One half of a rocket. The events in its clip contain the number of each square that it hits, and later of each square
// that may be refilled. After an event OnStartAuto.. it goes on counting by itself at the same pace. When it is
// switched off, it reports all squares that are left.
class RocketAnimationComponent final : public PowerUpRelay {
 public:
  // Gets a square's index, and the direction of this half: 1 for right and up, -1 for left and down. The index is
  // negative for a half that flies to the left or down.
  using PhaseAction = Callback<int, int>;

  static void Describe(Description<RocketAnimationComponent>& type);

  void SetDirection(DropItemType type);
  // Makes this the half that flies to the left or down.
  void RevertIndexes() { dir = -dir; }
  // Hides the rocket after an obstacle has stopped it. The events still come.
  void FailRocket();
  void Reset();

  void RegisterDestroyPhaseEvent(PhaseAction action) { destroyPhases.event = std::move(action); }
  void RegisterGravityCheckPhaseEvent(PhaseAction action) { gravityCheckPhases.event = std::move(action); }
  void OnDestroyPhase(int index);
  void OnStartAutoDestroy();
  void OnGravityCheckPhase(int index) { Send(gravityCheckPhases, index); }
  void OnStartAutoGravityCheck();

  void ClearAnimationActions() override;
  void OnDisabled() override;

  std::vector<Ref<Trail>> trailRenderers;
  std::vector<Ref<SpriteView>> spritesToDisable;
  std::vector<Ref<Particles>> particlesToDisable;
  std::vector<Ref<Trail>> trailsToDisable;
  bool isNotInRocket = false;
  Ref<GameObject> horizontalParticles;
  Ref<GameObject> verticalParticle;
  Ref<EffectReduceChangeOnLevelComplete> EffectReducer;

 private:
  struct Phases {
    PhaseAction event;
    int64_t lastFrame = 0;
    int lastIndex = 0;
    bool isAutomatic = false;
  };

  void Send(Phases& phases, int index);
  Routine SendGradually(Phases* phases);
  void Flush(Phases& phases);
  void SetShown(bool shown);

  Phases destroyPhases;
  Phases gravityCheckPhases;
  int dir = 1;
  DropItemType _dropItemType = DropItemType::None;
};
