#include "game/liveops/boosterevents/BoosterRushCrowns.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Strings.h"

void PlayBoosterRushCrown(Animator& animator, int tier) {
  if (tier < 1) return;
  animator.SetEnabled(true);
  animator.Play(Concat("Crown_BoosterRush", tier));
}
