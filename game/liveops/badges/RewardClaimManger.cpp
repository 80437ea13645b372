#include "game/liveops/badges/RewardClaimManger.h"

#include "game/liveops/framework/register/LiveEvents.h"

bool RewardClaimManger::IsClaimAvailable(AllEvents eventName) {
  const LiveEvent* const event = LiveEvents::Find(eventName);
  return event && event->hasClaim && event->hasClaim();
}
