#include "game/liveops/badges/FreeRewardPanelNotification.h"

#include "engine/objects/GameObject.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/services/monetisation/freerewards/FreeCoinLogic.h"

REGISTER(FreeRewardPanelNotification);

// This row is here because the code of the free coins is in game/services, which can't include live events.
const LiveEvents::Row kFreeCoins({.id = AllEvents::Free_coin, .claimReached = &LiveEvents::OwesNothing, .hasClaim = [] {
                                    return FreeCoinLogic::CanClaimFreeCoin() &&
                                           MyDB::GetIntData(DBKeys::Level) > DBKeys::adsVisibleAfterThisLevel;
                                  }});

void FreeRewardPanelNotification::Describe(Description<FreeRewardPanelNotification>& type) {
  type.Field("panelExclamationMark", &FreeRewardPanelNotification::panelExclamationMark);
}

void FreeRewardPanelNotification::OnEnabled() {
  ExclamationIconManager::RecheckEventRaised.AddWhileEnabled(this, &FreeRewardPanelNotification::RecheckEvent);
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
