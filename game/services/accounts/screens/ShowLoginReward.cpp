/*
 * Passes the gift for signing in to the shared RewardPopController, which shows it at the object
 * that the button hands over.
 */
#include "game/services/accounts/screens/ShowLoginReward.h"

#include "engine/objects/GameObject.h"
#include "game/services/accounts/signin/FBRewardHolder.h"
#include "game/services/monetisation/shows/RewardPopController.h"

REGISTER(ShowLoginReward);

void ShowLoginReward::Describe(Description<ShowLoginReward>& type) {
  type.Field("viewAnchor", &ShowLoginReward::viewAnchor)
      .Call("ShowLoginRewardOnClick", &ShowLoginReward::ShowLoginRewardOnClick);
}

void ShowLoginReward::ShowLoginRewardOnClick(GameObject* popupSpawnTransform) {
  // Without a controller or an object to show the bubble at, the press does nothing.
  if (!RewardPopController::instance || !popupSpawnTransform) return;
  RewardPopController::instance->ViewRewardsInfo(FBRewardHolder::boosterInfos, *popupSpawnTransform, viewAnchor);
}
