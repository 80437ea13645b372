#pragma once

#include <cstdint>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/powerups/relays/PowerUpRelay.h"

class EffectReduceChangeOnLevelComplete;
class Particles;
class SpriteView;
class Trail;

// One half of a rocket. Its clip numbers the first squares that it passes and frees; from an "auto" event on it counts
// by itself at the same pace, and when it is switched off it delivers all that is left.
class RocketAnimationComponent final : public PowerUpRelay {
 public:
  // Takes the signed index of a square, and the half's direction: 1 or -1.
  using PhaseAction = Callback<int, int>;

  static void Describe(Description<RocketAnimationComponent>& type);

  void SetDirection(DropItemType type);
  // Makes it the half that flies to the left or down.
  void RevertIndexes() { dir = -dir; }
  // The rocket is no longer seen, but its phases go on.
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
