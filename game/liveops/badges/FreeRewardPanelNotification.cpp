#include "game/liveops/badges/FreeRewardPanelNotification.h"

#include "engine/objects/GameObject.h"
#include "game/liveops/badges/RewardClaimManger.h"

REGISTER(FreeRewardPanelNotification);

void FreeRewardPanelNotification::Describe(Description<FreeRewardPanelNotification>& type) {
  type.Field("panelExclamationMark", &FreeRewardPanelNotification::panelExclamationMark);
}

void FreeRewardPanelNotification::OnEnabled() {
  ExclamationIconManager::RecheckEventRaised.Add(this, &FreeRewardPanelNotification::RecheckEvent);
  if (ExclamationIconManager::instance) CheckAllForClaimableReward();
}

void FreeRewardPanelNotification::CheckAllForClaimableReward() {
  for (const ExclamationMark& mark : panelExclamationMark)
    mark.Show(RewardClaimManger::IsClaimAvailable(mark.eventName));
}

void FreeRewardPanelNotification::RecheckEvent(AllEvents eventType) {
  for (const ExclamationMark& mark : panelExclamationMark) {
    if (mark.eventName == eventType) mark.Show(RewardClaimManger::IsClaimAvailable(eventType));
  }
}
