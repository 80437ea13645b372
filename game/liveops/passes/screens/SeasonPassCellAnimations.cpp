#include "game/liveops/passes/screens/SeasonPassCellAnimations.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/liveops/passes/screens/SeasonPassRewardCellUI.h"
#include "game/liveops/passes/screens/SeasonPassRewardsClaimer.h"
#include "game/liveops/passes/screens/SeasonPassUIPanel.h"

REGISTER(MainRewardCellUIAnimation);
REGISTER(IndividualRewardCellUIAnimation);

namespace {

constexpr float kSlotOvershoot = 1.1f;
constexpr float kSlotPopSeconds = 0.5f;
constexpr float kLockTilt = 14;
constexpr float kLockRattleSeconds = 0.4f;
constexpr int kLockSwings = 6;

// Returns the parent of the slot's claim button. The animations scale the parent, because presses scale the button
// itself.
GameObject& HolderOf(const SeasonPassUICellRewardInfo& slot) { return *slot.rewardClaimButton->Object().Parent(); }

}  // namespace

void MainRewardCellUIAnimation::Describe(Description<MainRewardCellUIAnimation>& type) {
  using Self = MainRewardCellUIAnimation;
  type.Field("glowImage", &Self::glowImage)
      .Field("LockImages", &Self::LockImages)
      .Field("DiamondIcon", &Self::DiamondIcon)
      .Field("seasonPassRewardCellUI", &Self::seasonPassRewardCellUI)
      .Field("targetInAnimationTime", &Self::targetInAnimationTime);
}

void MainRewardCellUIAnimation::ResetUIAnimations() {
  Tween::KillAll(this);
  Tween::Fade(glowImage, 1, 0);
  Tween::Fade(LockImages[0], 1, 0);
  for (size_t i = 1; i < LockImages.size(); ++i) LockImages[i]->SetLocalScale(1);
  DiamondIcon->SetLocalScale(1);
  DiamondIcon->SetLocalAngle(0);
}

Tween MainRewardCellUIAnimation::MoveMarker(float from, float to) {
  constexpr float kSecondPartAt = 1;
  const float seconds = GetInOutSequenceTime();
  const Tween sequence = Tween::Sequence(this).Append(Tween::Fade(glowImage, to, seconds).From(from));
  for (size_t i = 1; i < LockImages.size(); ++i) {
    LockImages[i]->SetLocalScale({1, from, 1});
    sequence.Join(Tween::ScaleY(LockImages[i], to, seconds));
  }
  return sequence.Insert(kSecondPartAt, Tween::Fade(LockImages[0], to, seconds).From(from));
}

Tween MainRewardCellUIAnimation::OnPlayTargetInAnimation() {
  seasonPassRewardCellUI->progressParent->SetActive(true);
  return MoveMarker(0, 1);
}

Tween MainRewardCellUIAnimation::OnPlayTargetOutAnimation() {
  constexpr float kSwing = 20;
  Tween::Sequence(this)
      .Append(Tween::Scale(DiamondIcon, 1.2f, 0.2f))
      .Join(Tween::Turn(DiamondIcon, kSwing, 0.2f))
      .Append(Tween::Turn(DiamondIcon, -kSwing, 0.2f))
      .Interval(0.25f)
      .Append(Tween::Turn(DiamondIcon, 0, 0.15f))
      .Join(Tween::Scale(DiamondIcon, 1, 0.15f));
  return MoveMarker(1, 0);
}

void MainRewardCellUIAnimation::OnPlayProgressFillAnimation(const SeasonPassPanelUIData& shown) {
  constexpr float kReachedAt = 1.0f / 3;
  constexpr float kReachedScale = 1.25f;
  Tween::Sequence(this)
      .Append(Tween::Fill(seasonPassRewardCellUI->progressBarFillImage, 1, 1))
      .Insert(kReachedAt, [this, shown] { seasonPassRewardCellUI->RefreshTargetCountBG(shown); })
      .Insert(kReachedAt, Tween::Scale(DiamondIcon, kReachedScale, 0.15f).SetLoops(2, Loop::YoYo));
}

void MainRewardCellUIAnimation::OnResetClaimButtonAnimation(const Slot& slot) { HolderOf(slot).SetLocalScale(0); }

void MainRewardCellUIAnimation::OnPlayClaimButtonPopAnimation() {
  for (const Slot& slot : seasonPassRewardCellUI->seasonPassUICellRewardInfos) {
    if (!seasonPassRewardCellUI->CanClaimReward(slot)) continue;
    OnResetClaimButtonAnimation(slot);
    slot.rewardClaimButton->SetInteractable(true);
    slot.rewardClaimButton->Object().SetActive(true);
    Tween::Sequence(this).Append(Tween::Scale(HolderOf(slot), 1, kSlotPopSeconds).SetEase(Ease::OutBack));
  }
}

void IndividualRewardCellUIAnimation::Describe(Description<IndividualRewardCellUIAnimation>& type) {
  using Self = IndividualRewardCellUIAnimation;
  type.Field("lockObjAnimator", &Self::lockObjAnimator)
      .Field("lockObjAnimationID", &Self::lockObjAnimationID)
      .Field("tickObjAnimator", &Self::tickObjAnimator)
      .Field("tickAnimationID", &Self::tickAnimationID)
      .Field("burstParticles", &Self::burstParticles);
}

void IndividualRewardCellUIAnimation::OnResetBurstParticleAnimations() { burstParticles->SetActive(false); }

void IndividualRewardCellUIAnimation::OnPlayBurstParticles() { burstParticles->SetActive(true); }

void IndividualRewardCellUIAnimation::OnResetLockObjectAnimation() {
  lockOut.Kill();
  lockObjAnimator->Stop();
  lockObjAnimator->Object().SetLocalScale(1);
}

void IndividualRewardCellUIAnimation::OnPlayLockObjectAnimation() {
  if (lockObjAnimator->Object().IsActiveInTree()) lockObjAnimator->Play(lockObjAnimationID);
}

void IndividualRewardCellUIAnimation::RattleLock() {
  GameObject& lock = lockObjAnimator->Object();
  if (!lock.IsActiveInTree() || Tween::IsAnyRunning(&lock)) return;
  Tween::PunchAngle(lock, kLockTilt, kLockRattleSeconds, kLockSwings).SetUnscaled();
}

void IndividualRewardCellUIAnimation::OnPlayLockObjectOutAnimation() {
  GameObject& lock = lockObjAnimator->Object();
  if (!lock.IsActiveInTree()) return;
  OnPlayLockObjectAnimation();
  lockOut = Tween::Sequence(this)
                .Append(Tween::Scale(lock, kSlotOvershoot, kSlotPopSeconds))
                .Append(Tween::Scale(lock, 0, kSlotPopSeconds));
}

void IndividualRewardCellUIAnimation::OnPlayTickObjectAnimation() {
  tickObjAnimator->Object().SetActive(true);
  tickObjAnimator->Play(tickAnimationID);
}

void IndividualRewardCellUIAnimation::OnPlayTargetScaleAnimation() {
  Tween::Sequence(this)
      .Append(Tween::Scale(Object(), 0.9f, 0.1f))
      .Append(Tween::Scale(Object(), kSlotOvershoot, 0.1f))
      .Append(Tween::Scale(Object(), 1, 0.05f));
}

void IndividualRewardCellUIAnimation::OnPlayClaimAnimation(const std::vector<ItemAmountPair>& rewards) {
  Object().GetAbove<SeasonPassUIPanel>()->seasonPassRewardsClaimer->OnPlayClaimAnimation(rewards,
                                                                                         *Object().Get<Rect>());
  OnPlayTickObjectAnimation();
}
