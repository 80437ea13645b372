/*
 * Replays a purchase or the latest key on the panel: it draws an earlier snapshot, then plays
 * timed steps towards the present one. Each of the two entry methods calls Stop first and keeps
 * its routine in s1, so only one replay runs at a time. Both routines finish in OnAnimationOver,
 * which draws the present progress and gives the input back. Stop alone doesn't redraw, so whoever
 * interrupts a replay on an open panel has to draw it again, as ChangeTo does.
 */
#include "game/liveops/passes/screens/SeasonPassUIPanelAnimation.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/liveops/passes/screens/SeasonPassCellAnimations.h"
#include "game/liveops/passes/screens/SeasonPassCoinChestUI.h"
#include "game/liveops/passes/screens/SeasonPassRewardCellUI.h"
#include "game/liveops/passes/screens/SeasonPassRewardsVerticleRecyclableScrollView.h"
#include "game/liveops/passes/screens/SeasonPassUIPanel.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"

REGISTER(SeasonPassUIPanelAnimation);

namespace {

using PassSlot = SeasonPassUICellRewardInfo;

// Two loops of YoYo grow the object to 1.5 in 0.3 s and shrink it back in another 0.3 s, so it
// ends at its old scale.
Tween SwellOnce(GameObject& object) { return Tween::Scale(object, 1.5f, 0.3f).SetLoops(2, Loop::YoYo); }

}  // namespace

void SeasonPassUIPanelAnimation::Describe(Description<SeasonPassUIPanelAnimation>& type) {
  type.Field("seasonPassUIPanel", &SeasonPassUIPanelAnimation::seasonPassUIPanel);
}

// Can be called at any time and repeatedly. The exchange clears the flag, so the input is released
// once, and only if this component has blocked it.
void SeasonPassUIPanelAnimation::Stop() {
  s1.Stop();
  Tween::KillAll(this);
  if (std::exchange(blocksInput, false) && ProcessInputBlocker::Instance) {
    ProcessInputBlocker::Instance->BlockUiInteraction(false);
  }
}

std::vector<Ref<SeasonPassRewardCellUI>> SeasonPassUIPanelAnimation::AllCells() const {
  // This is a copy, so adding the initial cell in front leaves the scroll view's own list
  // unchanged.
  std::vector<Ref<SeasonPassRewardCellUI>> cells = seasonPassUIPanel->rewardsScrollView->cellRewardViews;
  cells.insert(cells.begin(), seasonPassUIPanel->seasonPassInitialRewardCellUI);
  return cells;
}

// Steps count from 1 and target indexes from 0, so step 5 is the cell with index 4. Returns null
// if no cell has that number.
Ref<SeasonPassRewardCellUI> SeasonPassUIPanelAnimation::CellOfStep(int number) const {
  for (const Ref<SeasonPassRewardCellUI>& cell : AllCells()) {
    if (cell->GetRewardDataTargetIndex() + 1 == number) return cell;
  }
  return nullptr;
}

void SeasonPassUIPanelAnimation::OnPlayPassClaimAnimations() {
  Stop();
  // A default snapshot holds the present progress, so only the purchase flag differs from what is
  // true now.
  Snapshot notPurchasedSeasonPassData;
  notPurchasedSeasonPassData.isSeasonPassPurchased = false;
  seasonPassUIPanel->rewardsScrollView->SnapToZero();
  seasonPassUIPanel->SetUI(notPurchasedSeasonPassData);
  // SetUI has just drawn the pass as not bought, which can bring the purchase button back, so it
  // is hidden again.
  seasonPassUIPanel->DeactivateAllPassPurchaseButtons();
  // Store the present snapshot again, without drawing it. If a cell scrolls into view during the animation, it then
  // shows the pass as bought.
  seasonPassUIPanel->SetSeasonPassPanelData();
  s1 = Run(Celebrate());
}

// The locks open at 0.2 s, the slots swell at 0.4 s, the claims play at 0.6 s, and the end comes
// at 1.2 s.
Routine SeasonPassUIPanelAnimation::Celebrate() {
  constexpr float kBeat = 0.2f;
  constexpr float kLastBeat = 0.6f;
  const std::vector<Ref<SeasonPassRewardCellUI>> cells = seasonPassUIPanel->rewardsScrollView->cellRewardViews;
  // The slot of the reward that the purchase itself has paid.
  const PassSlot& featured = *seasonPassUIPanel->seasonPassInitialRewardCellUI->SlotOf(SeasonPassState::PURCHASED);
  // The featured slot has to be first, because slots.front() below picks it for the claim
  // animation.
  std::vector<PassSlot> slots = {featured};
  for (const Ref<SeasonPassRewardCellUI>& cell : cells)
    slots.insert(slots.end(), cell->seasonPassUICellRewardInfos.begin(), cell->seasonPassUICellRewardInfos.end());
  featured.tickObject->SetActive(false);
  for (const Ref<SeasonPassRewardCellUI>& cell : cells) {
    for (const PassSlot& slot : cell->seasonPassUICellRewardInfos)
      cell->rewardCellUIAnimation->OnResetClaimButtonAnimation(slot);
  }
  co_await Seconds(kBeat);
  AudioManager::Play(UIAudioClipEnum::NewItems);
  for (const PassSlot& slot : slots) slot.individualRewardCellUIAnimation->OnPlayLockObjectOutAnimation();
  co_await Seconds(kBeat);
  for (const PassSlot& slot : slots) {
    slot.individualRewardCellUIAnimation->OnPlayTargetScaleAnimation();
    slot.individualRewardCellUIAnimation->OnPlayBurstParticles();
  }
  co_await Seconds(kBeat);
  slots.front().individualRewardCellUIAnimation->OnPlayClaimAnimation(
      SeasonPassController::instance->CurrentPassData().passPurchaseSelfRewardsData.giveRewards);
  // The initial cell is not among these cells. Its reward is already paid and gets the claim
  // animation instead of a button.
  for (const Ref<SeasonPassRewardCellUI>& cell : cells) cell->rewardCellUIAnimation->OnPlayClaimButtonPopAnimation();
  co_await Seconds(kLastBeat);
  OnAnimationOver();
}

void SeasonPassUIPanelAnimation::OnPlayKeyClaimAnimation() {
  Stop();
  // With 12 keys collected, this is the state at 11. The player must have at least one key.
  const Snapshot keyMinusData(SeasonPassController::instance->GetTotalCollectedKeys() - 1);
  seasonPassUIPanel->SetUI(keyMinusData);
  seasonPassUIPanel->rewardsScrollView->SnapToCurrentOpenLevel(keyMinusData);
  // Set together with the block, and after the Stop above, so that the next Stop knows it has to
  // release the input.
  blocksInput = true;
  ProcessInputBlocker::Instance->BlockUiInteraction(true);
  s1 = Run(ReplayKey(keyMinusData, {}));
}

// Takes the snapshots by value, because the routine outlives the call that starts it and
// references to the caller's locals would dangle.
Routine SeasonPassUIPanelAnimation::ReplayKey(Snapshot keyMinusData, Snapshot defaultData) {
  const Ref<SeasonPassUIPanel> panel = seasonPassUIPanel;
  // Counts against the old target, so a step of 5 keys goes from 4/5 to 5/5 before the next goal
  // appears.
  const auto countKey = [panel, keyMinusData] {
    AudioManager::Play(UIAudioClipEnum::CollectingTargets);
    panel->ShowProgress(keyMinusData.seasonPassProgress + 1, keyMinusData.nextSeasonPassProgressTarget);
  };
  const auto nameNextStep = [panel, defaultData] {
    panel->ShowProgress(defaultData.seasonPassProgress, defaultData.nextSeasonPassProgressTarget);
    panel->RefreshPassTargetUI(defaultData);
  };
  // The bar fills from 0.5 s to 2.5 s. The texts swell from 1.8 s, and the new goal replaces the
  // old one at 2.1 s, when they are largest.
  const Tween bar = Tween::Sequence(this)
                        .Insert(0.5f, Tween::Fill(panel->seasonPassProgressFill, 1, 2))
                        .Insert(1, countKey)
                        .Insert(1.8f, SwellOnce(panel->currentPassProgressText->Object()))
                        .Insert(1.8f, SwellOnce(*panel->seasonPassIndexTextParent))
                        .Insert(2.1f, nameNextStep);
  co_await bar;
  // The full bar belonged to the completed step, so it is emptied before the marker moves on.
  panel->seasonPassProgressFill->SetFill(0);
  co_await Seconds(0.5);
  co_await OnKeyAnimationOver(keyMinusData, defaultData);
  OnAnimationOver();
}

Routine SeasonPassUIPanelAnimation::OnKeyAnimationOver(Snapshot keyMinusData, Snapshot defaultData) {
  constexpr float kGlideSeconds = 1;
  const Ref<SeasonPassRewardCellUI> previous = CellOfStep(keyMinusData.currentSeasonPassRewardIndex);
  const Ref<SeasonPassRewardCellUI> current = CellOfStep(defaultData.currentSeasonPassRewardIndex);
  // After the last step, a key goes into the chest, and the marker stays where it is.
  if (current && current != previous) {
    // The previous cell can be missing, for example if no cell has that number. The current one
    // then still plays its arrival.
    if (previous) previous->rewardCellUIAnimation->OnPlayTargetOutAnimation();
    current->rewardCellUIAnimation->OnPlayProgressFillAnimation(defaultData);
    co_await Seconds(kGlideSeconds / 2);
    AudioManager::Play(UIAudioClipEnum::TaskComplete);
    current->rewardCellUIAnimation->OnPlayClaimButtonPopAnimation();
    seasonPassUIPanel->rewardsScrollView->SnapToCurrentOpenLevel(defaultData, kGlideSeconds);
    const Tween arrival = current->rewardCellUIAnimation->OnPlayTargetInAnimation();
    co_await arrival;
  } else {
    co_await Seconds(0.5);
  }
  // Stands after both branches, so the chest also reacts when the marker hasn't moved.
  if (defaultData.isSeasonPassCoinsChestActive) {
    seasonPassUIPanel->seasonPassCoinChestUI->seasonPassCoinChestUIAnimations->OnPlayChestActiveAnimation();
  }
}

// Draws the present state before releasing the input. Stop also ends the routine that is calling
// this, so the call has to remain its last step.
void SeasonPassUIPanelAnimation::OnAnimationOver() {
  seasonPassUIPanel->SetUI();
  Stop();
}
