/*
 * Adapts the common ad row to the star reward: AddStarManager decides whether the row is allowed,
 * and a watched ad is announced through GameDelegates before the base class gives its reward.
 */
#include "game/meta/quests/screens/TaskWatchAdStar.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/services/monetisation/freerewards/AddStarManager.h"

REGISTER(TaskWatchAdStar);

void TaskWatchAdStar::Describe(Description<TaskWatchAdStar>& type) {
  type.Base<TaskAdRow>()
      .Field("RemainnigButton", &TaskWatchAdStar::RemainnigButton)
      .Field("RemainnigButtonText", &TaskWatchAdStar::RemainnigButtonText)
      .Field("RemainnigButtonText_UI", &TaskWatchAdStar::RemainnigButtonText_UI);
}

void TaskWatchAdStar::OnEnabled() {
  // Done each time the row is enabled, with both buttons' objects and both texts handed over
  // together.
  buttons.Follow(this, TaskButton->Object(), RemainnigButton->Object(), {RemainnigButtonText, RemainnigButtonText_UI});
}

bool TaskWatchAdStar::IsAllowed() const { return AddStarManager::AreAdsOffered(); }

void TaskWatchAdStar::SetShown(bool shown) { Object().SetActive(shown); }

void TaskWatchAdStar::GiveAdWatchReward() {
  GameDelegates::RaiseOnStarWatchAd();
  TaskAdRow::GiveAdWatchReward();
}
