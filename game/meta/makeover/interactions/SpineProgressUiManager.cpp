/*
 * Turns progress events into a fraction of the task's total and passes it to the bar. Assign must
 * set the total before Increase has any effect, and Hide sets it back to 0.
 */
#include "game/meta/makeover/interactions/SpineProgressUiManager.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/interactions/SpineProgressBar.h"

REGISTER(SpineProgressUiManager);

void SpineProgressUiManager::Describe(Description<SpineProgressUiManager>& type) {
  type.Field("progressBar", &SpineProgressUiManager::progressBar);
}

void SpineProgressUiManager::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
}

void SpineProgressUiManager::OnEnabled() {
  progressBar->Object().SetActive(false);
  GameDelegates::onAssignSlotSpineAnimationProgressBar.AddWhileEnabled(this, &SpineProgressUiManager::Assign);
  GameDelegates::onShowSpineAnimationProgressBar.AddWhileEnabled(this, &SpineProgressUiManager::Show);
  GameDelegates::onIncreaseSpineAnimationProgressBar.AddWhileEnabled(this, &SpineProgressUiManager::Increase);
  GameDelegates::onHideSpineAnimationProgressBar.AddWhileEnabled(this, &SpineProgressUiManager::Hide);
}

void SpineProgressUiManager::Assign(int total) {
  totalSlot = total;
  currentProgressCount = 0;
}

void SpineProgressUiManager::Show() { progressBar->ShowProgressBar(); }

void SpineProgressUiManager::Increase(float amount) {
  // A total of 0 means that no task is counting. This drops late reports and avoids dividing by
  // zero.
  if (totalSlot == 0 || amount == 0) return;
  currentProgressCount += amount;
  // With a total of 4, a count of 1 and an amount of 2, the bar goes to 0.75. Only the fraction is
  // clamped, not the count.
  progressBar->IncreaseProgress(Clamp01(currentProgressCount / float(totalSlot)));
}

void SpineProgressUiManager::Hide() {
  Assign(0);
  progressBar->HideProgressBar();
}
