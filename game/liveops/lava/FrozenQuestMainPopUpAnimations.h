#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class FrozenQuestMainPopUp;
class FrozenQuestPlayerUI;

// Plays the animations on the lava quest's board: the climb after a won level, and the fall after a lost one.
class FrozenQuestMainPopUpAnimations final : public Component {
 public:
  static constexpr int numberOfPlayersToThrowOut = 3;
  static void Describe(Description<FrozenQuestMainPopUpAnimations>& type);

  void OnPlayerPlayerTraslateToNextCheckpointAnimation(int from, int to);
  void OnPlayPlayerLoseEventAnimation(int currentReachedLevel);
  void ResetParticleSystems();

  // For developers: these two play the animations after a second.
  void Tst_PlayerTranslateToNextCheckpoint(int from, int to);
  void Tst_PlayerLoseEventAnimation(int checkpoint);

 private:
  Routine Climb();
  void ResetAnimationPositionsOfPlayer();
  Tween PlayPlayersTranslateAnimation();
  Tween PlayThrowOtherPlayersOutAnimation();
  Tween PlayTextAnimations();

  // Two tweens for a player's pin. Jump ends when the pin lands, Throw when it has sunk into the lava.
  Tween Jump(FrozenQuestPlayerUI& figure, Vec2 target);
  Tween Throw(FrozenQuestPlayerUI& figure, Vec2 target);
  void PlayThrowParticleSystem(const FrozenQuestPlayerUI& playerUI);
  // Enlarges a counter, plays `change`, and shrinks the counter again with a particle effect. `effect` is an index in
  // textParticleSystem.
  Tween PulseCounter(GameObject& counter, const Tween& change, int effect);

  Ref<FrozenQuestMainPopUp> frozenQuestMainPopupUI;
  std::vector<Ref<GameObject>> throwParticleSystem;
  // The effect at the counter of wins, and the one at the counter of players.
  std::vector<Ref<GameObject>> textParticleSystem;
  int lastReachedCheckpoint = 0;
  int currentReachedCheckpoint = 0;
};
