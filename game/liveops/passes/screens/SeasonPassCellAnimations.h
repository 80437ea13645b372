#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Animator;
class SeasonPassRewardCellUI;
struct SeasonPassPanelUIData;
struct SeasonPassUICellRewardInfo;

// The motions of a step: the marker of the latest one comes and goes, its stretch of the rail fills, its buttons pop.
class MainRewardCellUIAnimation final : public Component {
 public:
  using Slot = SeasonPassUICellRewardInfo;

  static void Describe(Description<MainRewardCellUIAnimation>& type);

  // Ends all that moves here.
  void ResetUIAnimations();
  Tween OnPlayTargetInAnimation();
  Tween OnPlayTargetOutAnimation();
  float GetInOutSequenceTime() const { return targetInAnimationTime; }
  void OnPlayProgressFillAnimation(const SeasonPassPanelUIData& shown);
  void OnResetClaimButtonAnimation(const Slot& slot);
  // Of the slots that can be claimed.
  void OnPlayClaimButtonPopAnimation();

 private:
  Tween MoveMarker(float from, float to);

  Ref<GameObject> glowImage;
  // The first fades, the others stretch upright.
  std::vector<Ref<GameObject>> LockImages;
  Ref<GameObject> DiamondIcon;
  Ref<SeasonPassRewardCellUI> seasonPassRewardCellUI;
  float targetInAnimationTime = 1;
};

// The motions of one slot.
class IndividualRewardCellUIAnimation final : public Component {
 public:
  static void Describe(Description<IndividualRewardCellUIAnimation>& type);

  void OnResetBurstParticleAnimations();
  void OnPlayBurstParticles();
  void OnResetLockObjectAnimation();
  // The lock's animations do nothing for a slot that shows no lock. A tapped one stays shut.
  void RattleLock();
  void OnPlayLockObjectAnimation();
  void OnPlayLockObjectOutAnimation();
  void OnPlayTickObjectAnimation();
  void OnPlayTargetScaleAnimation();
  // The items float up, and the tick comes.
  void OnPlayClaimAnimation(const std::vector<ItemAmountPair>& rewards);

 private:
  Ref<Animator> lockObjAnimator;
  std::string lockObjAnimationID;
  Ref<Animator> tickObjAnimator;
  std::string tickAnimationID;
  Ref<GameObject> burstParticles;
  Tween lockOut;
};
