#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Animator;
class SeasonPassRewardCellUI;
struct SeasonPassPanelUIData;
struct SeasonPassUICellRewardInfo;

// The animations of one step: its marker appears and disappears, its part of the rail fills, and its claim buttons pop
// up.
class MainRewardCellUIAnimation final : public Component {
 public:
  using Slot = SeasonPassUICellRewardInfo;

  static void Describe(Description<MainRewardCellUIAnimation>& type);

  // Stops these animations and shows the step as it usually looks.
  void ResetUIAnimations();
  Tween OnPlayTargetInAnimation();
  Tween OnPlayTargetOutAnimation();
  float GetInOutSequenceTime() const { return targetInAnimationTime; }
  void OnPlayProgressFillAnimation(const SeasonPassPanelUIData& shown);
  void OnResetClaimButtonAnimation(const Slot& slot);
  // Lets the claim buttons pop up, but only those of rewards that can be claimed.
  void OnPlayClaimButtonPopAnimation();

 private:
  Tween MoveMarker(float from, float to);

  Ref<GameObject> glowImage;
  // Parts of the marker, despite their name. The first one fades in and out. The others grow and shrink in height.
  std::vector<Ref<GameObject>> LockImages;
  Ref<GameObject> DiamondIcon;
  Ref<SeasonPassRewardCellUI> seasonPassRewardCellUI;
  float targetInAnimationTime = 1;
};

// The animations of one slot, which shows a step's reward on one track.
class IndividualRewardCellUIAnimation final : public Component {
 public:
  static void Describe(Description<IndividualRewardCellUIAnimation>& type);

  void OnResetBurstParticleAnimations();
  void OnPlayBurstParticles();
  void OnResetLockObjectAnimation();
  // These three animate the slot's lock, and do nothing if it has none. RattleLock is for a tap on a locked slot: the
  // lock shakes but stays closed.
  void RattleLock();
  void OnPlayLockObjectAnimation();
  void OnPlayLockObjectOutAnimation();
  void OnPlayTickObjectAnimation();
  void OnPlayTargetScaleAnimation();
  // Lets the reward's items float up, and shows the tick.
  void OnPlayClaimAnimation(const std::vector<ItemAmountPair>& rewards);

 private:
  Ref<Animator> lockObjAnimator;
  std::string lockObjAnimationID;
  Ref<Animator> tickObjAnimator;
  std::string tickAnimationID;
  Ref<GameObject> burstParticles;
  Tween lockOut;
};
