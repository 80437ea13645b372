#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class FrozenQuestMainPopUp;
class FrozenQuestPlayerUI;

// What moves on the lava quest's board: the climb after a won level, and the fall after a lost one.
class FrozenQuestMainPopUpAnimations final : public Component {
 public:
  static constexpr int numberOfPlayersToThrowOut = 3;
  static void Describe(Description<FrozenQuestMainPopUpAnimations>& type);

  void OnPlayerPlayerTraslateToNextCheckpointAnimation(int from, int to);
  void OnPlayPlayerLoseEventAnimation(int currentReachedLevel);
  void ResetParticleSystems();

  // For developers: each plays a second later.
  void Tst_PlayerTranslateToNextCheckpoint(int from, int to);
  void Tst_PlayerLoseEventAnimation(int checkpoint);

 private:
  Routine Climb();
  void ResetAnimationPositionsOfPlayer();
  Tween PlayPlayersTranslateAnimation();
  Tween PlayThrowOtherPlayersOutAnimation();
  Tween PlayTextAnimations();

  // Each ends with the landing, or with the sinking.
  Tween Jump(FrozenQuestPlayerUI& figure, Vec2 target);
  Tween Throw(FrozenQuestPlayerUI& figure, Vec2 target);
  void PlayThrowParticleSystem(const FrozenQuestPlayerUI& playerUI);
  // The counter grows, `change` plays, and it shrinks with its effect.
  Tween Stress(GameObject& counter, const Tween& change, int effect);

  Ref<FrozenQuestMainPopUp> frozenQuestMainPopupUI;
  std::vector<Ref<GameObject>> throwParticleSystem;
  // Of the wins, and of the players.
  std::vector<Ref<GameObject>> textParticleSystem;
  int lastReachedCheckpoint = 0;
  int currentReachedCheckpoint = 0;
};
